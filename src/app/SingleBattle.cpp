/*
 * Leads the scene in which a battle is fought without a journey, or chosen from a list in view
 * mode. OnCreate loads the tables, the language and a run of its own; OnStart then picks one of
 * two routines. coBattle starts the battle, waits until its object goes inactive and has the
 * aftermath shown. In between, the battle host hands the outcome to EndBattle, which passes it to
 * that same aftermath.
 */
#include "app/SingleBattle.h"

#include "app/BattleAftermath.h"
#include "app/GameHosts.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "framework/Localize.h"
#include "framework/SoundManager.h"
#include "framework/WindowManager.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "screens/GraphicsSettings.h"
#include "screens/Panel_BattleView.h"
#include "screens/WeatherView.h"
#include "screens/WindowSpeedCheck.h"
#include "screens/band/EditPlayerUnit.h"

// Both are defined here, where UserDataManager is a complete type, as an owning pointer needs for
// deleting it.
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
    // If another instance has registered itself in the meantime, its entry is left alone.
    if (sInstance == this)
        sInstance = nullptr;
}

void SingleBattle::OnStart()
{
    LetButtonsBeHeard();
    ProcesSpecConfig();
    StartRoutine(Explore().battleViewMode ? coBattleView() : coBattle());
}

Routine SingleBattle::coBattle()
{
    if (stageID.empty())
        stageID = "moor_01";
    if (GameSettings().GetInt("autoConfig") == 0) // never measured: the game would look its poorest
    {
        WindowSpeedCheck::sInstance->Show();
        // Holds the battle back until the measuring window is closed.
        co_await While([] { return IsShown<WindowSpeedCheck>(); });
    }
    GameProcess& battle = *GameProcess::sInstance;
    battle.object->SetActive(true);
    battle.Init();
    WeatherView::sInstance->Show(Explore().weather);
    battle.PreStartStage();
    co_await NextFrame();
    // Has to come before StartBattle: the losses shown afterwards are counted from the state noted
    // here.
    aftermath->Prepare();
    battle.StartBattle(stageID, true, run->unitList, false);
    battle.PlayMusic();
    // The battle object going inactive is the sign that it is over. The outcome must have arrived
    // through EndBattle by then, as Show reads what was noted there.
    co_await While([] { return GameProcess::sInstance->object->IsActive(); });
    aftermath->Show(stageID);
}

Routine SingleBattle::coBattleView()
{
    GameProcess& battle = *GameProcess::sInstance;
    Panel_BattleView& panel = *Panel_BattleView::sInstance;
    battle.Init();
    battle.PreStartStage();
    panel.Init();
    panel.Show();
    if (EditPlayerUnit::sInstance)
        EditPlayerUnit::sInstance->Start();
    co_await NextFrame();
    panel.label_SelectStage->SetText(stageID);
    // Stands in for a press of the panel's button, once the label names the stage.
    panel.OnClickLoadAndStart();
}

void SingleBattle::EndBattle(const BattleOutcome& outcome) { aftermath->TakeBack(outcome); }

void RegisterSingleBattle()
{
    RegisterComponent<SingleBattle>("SingleBattle");
    RegisterComponent<BattleAftermath>("BattleAftermath");
    RegisterScene("battle", [] {
        auto& leader = Object::Create("SingleBattle")->Add<SingleBattle>();
        leader.aftermath = Instantiate("BattleAftermath", &Canvas())->Get<BattleAftermath>();
        Object::Create("weather", &Canvas())->Add<WeatherView>();
        Instantiate("GameProcess", &Canvas());
        Instantiate("Panel_BattleView", &Canvas());
        // A reference to the manager's own list. View mode puts its screens in first and the
        // insert below appends, so the result and message windows come after them.
        auto& windows = Object::Create("windows", &Canvas())->Add<WindowManager>().windows;
        if (Explore().battleViewMode)
            windows = {"UpgradeScreen", "UnitPosScreen", "UnitListScreen",
                       "EditPlayerUnit"}; // over the list of battles
        windows.insert(windows.end(),
                       {"WindowBattleResult", "WindowBattleSlotInfo", "WindowRelicInfo", "WindowConfig_InBattle",
                        "WindowConfigSpeed", "WindowSpeedCheck", "WindowMessageBox"});
    });
}
