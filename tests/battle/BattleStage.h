#pragma once

#include "SourceFolder.h"
#include "TestFolder.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/Register.h"
#include "enemies/Register.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/scene/Layout.h"
#include "framework/Register.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "projectiles/Register.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunTables.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "units/Register.h"
#include "units/Unit.h"

#include <map>
#include <memory>

// Battles on the headless host, over the game's own tables and the rows that are added to them. It stands in for the
// run controller and notes what it is told.
class BattleStage : public BattleHost
{
public:
    BattleStage() : host(std::make_unique<Host>(HostOptions()))
    {
        SetBattleHost(this);
        RunTables::Connect();
        RegisterFramework();
        RegisterUnits();
        RegisterEnemies();
        RegisterProjectiles();
        RegisterBattle();
        Explore() = {};
        Tutorial() = {};
        UserDataManager::playerDataID = "player";
    }
    ~BattleStage() override
    {
        SetBattleHost(nullptr);
        run.reset();
        host.reset();
    }

    // Adds rows to a table of the game: {"id": …}, {"id": …}. Before StartRun.
    void PutRows(const std::string& table, const std::string& rows)
    {
        std::string text = *ReadFile(folders.content / "tables" / (table + ".json"));
        text.erase(text.rfind(']'));
        addedRows[table] += "," + rows;
        FileHelper::writeStringToGamedataFile(text + addedRows[table] + "]", table + ".txt");
    }

    UserDataManager& StartRun(const std::vector<std::string>& party)
    {
        GameDataManager::Instance().AllLoadGameDataTable(true);
        run = std::make_unique<UserDataManager>();
        run->unitList.clear();
        run->battleSlotDict.clear();
        for (const std::string& id : party)
        {
            auto unit = std::make_shared<PlayData_Unit>(id);
            unit->militiaPos = unit->originalGameData->type == eUnit_Type::MILITIA;
            run->unitList.push_back(unit);
        }
        battle = withScreen ? Layouts::Build("GameProcess")->Get<GameProcess>()
                            : &Object::Create("GameProcess")->Add<GameProcess>();
        battle->object->SetActive(false);
        battle->Init();
        return *run;
    }

    // As the run controller does it. The soldiers stand in their places at once.
    void StartBattle(std::string_view stage, std::uint64_t seed = 1)
    {
        RuleRandom().Seed(seed);
        battle->object->SetActive(true);
        battle->PreStartStage();
        host->Step();
        battle->StartBattle(stage, true, run->unitList, true);
    }
    // Until the fighters act by themselves; false if they never do.
    bool StartFight(std::string_view stage, std::uint64_t seed = 1)
    {
        StartBattle(stage, seed);
        return host->StepUntil([this] { return !battle->pause(); });
    }
    // False if it goes on for longer.
    bool StepToEnd(float seconds = 300)
    {
        std::size_t before = outcomes.size();
        return host->StepUntil([=, this] { return outcomes.size() > before; }, seconds);
    }

    // What was handed over: soldiers as "name:health".
    struct Outcome
    {
        std::string stage;
        bool win;
        std::vector<std::string> left, fled, fallen, lost;
    };
    std::vector<Outcome> outcomes;

    void EndBattle(const BattleOutcome& outcome) override
    {
        auto names = [](const std::vector<Unit*>& units) {
            std::vector<std::string> list;
            for (const Unit* unit : units)
                list.push_back(unit->originalUnitDataID + ":" + std::to_string(unit->hp));
            return list;
        };
        outcomes.push_back({outcome.stageID, outcome.win, names(outcome.unitList), names(outcome.runaway_unitList),
                            names(outcome.deadunitList), names(outcome.deadAndKillUnitList)});
        if (onEnd)
            onEnd();
    }
    std::function<void()> onEnd;
    void ShowConfig_InBattle() override { ++menus; }
    int menus = 0;
    bool IsStoryShown() const override { return isStoryShown; }
    bool isStoryShown = false;

    bool withScreen = false; // with the widgets of the layout
    TestFolder own;
    const Folders folders{SourceFolder() / "content", own.path, own.path / "cache"};
    std::unique_ptr<Host> host;
    std::unique_ptr<UserDataManager> run;
    GameProcess* battle = nullptr;

private:
    std::map<std::string, std::string> addedRows;

    Host::Options HostOptions() const
    {
        Host::Options options;
        options.folders = folders;
        return options;
    }
};
