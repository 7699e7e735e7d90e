#pragma once

#include "gamedata/TestTables.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <memory>

// A run over a few rows, to which a test adds its own, and what the run tells the rest of the game.
class TestRun : public RunHost
{
public:
    TestRun()
    {
        SetRunHost(this);
        RunTables::Connect();
        Explore() = {};
        GameModes::ModeList.clear();
        PlayData_Unit::Reset();
        UserDataManager::playerDataID = "player";
        UserDataManager::playerDataID_origin = UserDataManager::playerDataID2 = "";
        tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "skills": ["skill02"], "skills2": ["skill03", "skill04"],
            "gold": 10, "powder": 20, "fatigueMax": 100, "unitRevivalHP": 0.3}])");
        tables.BuiltIn("SkillTable", R"([{"id": "skill02", "start_count": 3, "heal2": 0.3},
            {"id": "skill03", "start_count": 4, "costPowder": 5}, {"id": "skill04", "start_count": 2, "costPowder": 7}])");
        tables.BuiltIn("UnitTable", R"([
            {"id": "sword", "hp": 100, "enum_type": "MILITIA", "recommendType_Sword": true, "group2": "Battle"},
            {"id": "Bow", "hp": 37, "enum_type": "ARCHER", "recommendType_Archer": true},
            {"id": "mage", "hp": 50, "enum_type": "MAGICIAN"}])");
    }
    ~TestRun() override { SetRunHost(nullptr); }

    // Loads what the test wrote, and begins a run.
    UserDataManager& Start(std::vector<std::string> modes = {})
    {
        tables.Load();
        run = std::make_unique<UserDataManager>();
        if (!modes.empty())
            run->Init(std::move(modes));
        return *run;
    }
    std::shared_ptr<PlayData_Unit> Add(std::string_view unit, int hp)
    {
        auto added = run->CreateUnit(unit);
        added->SetHP(hp);
        return added;
    }

    bool GetAchievement_Clear(std::string_view id) const override { return id == clearedAchievement; }
    void Show_YesNo(const std::string&, std::function<void()> yes) override { question = std::move(yes); }

    TestTables tables;
    std::unique_ptr<UserDataManager> run;
    std::string clearedAchievement;
    std::function<void()> question;
};
