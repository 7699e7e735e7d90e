#include "app/SingleBattle.h"

#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "framework/Localize.h"
#include "framework/SoundManager.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"
#include "screens/GraphicsSettings.h"
#include "units/Unit.h"

#include <algorithm>

SingleBattle::SingleBattle() = default;
SingleBattle::~SingleBattle() = default;

// The rest of the scene reads the run from its start.
void SingleBattle::OnCreate()
{
    sInstance = this;
    SoundManager::instance().Init();
    GameDataManager::Instance().AllLoadGameDataTable(false);
    ChangeLanguage(LanguageAtStart());
    run = std::make_unique<UserDataManager>();
}

void SingleBattle::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}

void SingleBattle::OnStart()
{
    ProcesSpecConfig();
    StartRoutine(coBattle());
}

Routine SingleBattle::coBattle()
{
    GameProcess& battle = *GameProcess::sInstance;
    battle.object->SetActive(true);
    battle.Init();
    battle.PreStartStage();
    co_await NextFrame();
    battle.StartBattle(stageID, true, run->unitList, false);
    co_await While([] { return GameProcess::sInstance->object->IsActive(); });
    AskForAnother();
}

void SingleBattle::EndBattle(const BattleOutcome& outcome)
{
    const char* text = outcome.win ? "text_singlebattle_won" : "text_singlebattle_lost";
    const auto living = std::ranges::count_if(outcome.allList, [](const Unit* unit) { return unit->hp > 0; });
    result = Format(GameDataManager::Instance().GetText(text), living, outcome.allList.size());
}

void SingleBattle::AskForAnother()
{
    auto again = [this] {
        run->Reset();
        StartRoutine(coBattle());
    };
    WindowMessageBox::sInstance->Show_YesNo(result, again, [] { LoadScene("title"); });
}

void RegisterSingleBattle()
{
    RegisterComponent<SingleBattle>("SingleBattle");
    RegisterScene("battle", [] {
        Object::Create("SingleBattle")->Add<SingleBattle>();
        Instantiate("GameProcess", &Canvas());
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {"WindowBattleSlotInfo", "WindowRelicInfo",
                                                                              "WindowConfig_InBattle",
                                                                              "WindowConfigSpeed", "WindowMessageBox"};
    });
}
