#include "TestRun.h"
#include "area/PlayData_SiteInArea.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;
using Timing = eDynamicCallStoryEncounterTiming;

static Texts Able(const UserDataManager& run, Timing timing, const PlayData_SiteInArea* site = nullptr)
{
    Texts ids;
    for (const auto& call : run.GetCheckCondition_DynamicCallStoryEncounter(site, timing, false, false))
        ids.push_back(call->encounterID());
    return ids;
}

static void Select(UserDataManager& run, std::string_view id)
{
    for (const auto& call : run.dynamcCallStoryEncounterList)
        if (call->encounterID() == id)
            return run.SelectDynamicCallStoryEncounter(*call);
}

TEST(StoryCalls, ComeByGradeAndOncePerWindow)
{
    TestRun game;
    game.tables.BuiltIn("DynamicCallStoryEncounterTable", R"([
        {"encounterID": "first", "enum_timing": "MOVE_BEFORE", "grade": 1, "checkGradeUp": 3},
        {"encounterID": "second", "enum_timing": "MOVE_BEFORE", "grade": 2, "ableRepeatThisCondition": true},
        {"encounterID": "third", "enum_timing": "MOVE_BEFORE", "grade": 3, "ableRepeatThisCondition": true,
         "ableRepeatExecute": true, "breakCall": true},
        {"encounterID": "rich", "enum_timing": "MOVE_BEFORE", "grade": 9, "conditionRange_Gold": [50, 0]},
        {"encounterID": "camp", "enum_timing": "ENCOUNTER_END"}])");
    UserDataManager& run = game.Start();
    EXPECT_EQ(Able(run, Timing::MOVE_BEFORE), (Texts{"first", "second", "third"}));
    Select(run, "first");
    EXPECT_EQ(Able(run, Timing::MOVE_BEFORE), (Texts{"third"}));
    Select(run, "third");
    run.SetGold(50);
    EXPECT_EQ(Able(run, Timing::MOVE_BEFORE), Texts{}) << "after a call that breaks, nothing follows";

    run.ResetDynamicCallStoryEncounter();
    Explore().playedEncounterDict["second"] = 1;
    EXPECT_EQ(Able(run, Timing::MOVE_BEFORE), (Texts{"third", "rich"}));
}

TEST(StoryCalls, WaitForMovesAndForEncounters)
{
    TestRun game;
    game.tables.BuiltIn("DynamicCallStoryEncounterTable", R"([
        {"encounterID": "later", "enum_timing": "MOVE_BEFORE", "wait_MoveCount": 2},
        {"encounterID": "echo", "enum_timing": "CHECKENCOUNTER", "condition_CheckEncounters": ["inn"],
         "wait_BeforeProbCheck": 1},
        {"encounterID": "never", "enum_timing": "MOVE_BEFORE", "prob": -1}])");
    UserDataManager& run = game.Start();
    run.ProcessMoveCount_DynamicCallStoryEncounter();
    EXPECT_EQ(Able(run, Timing::MOVE_BEFORE), Texts{});
    run.ProcessMoveCount_DynamicCallStoryEncounter();
    EXPECT_EQ(Able(run, Timing::MOVE_BEFORE), (Texts{"later"}));

    auto echoes = [&](const Texts& played) {
        return run.GetCheckCondition_DynamicCallStoryEncounter_CheckEncounter(nullptr, played).size();
    };
    run.ProcessCount_DynamicCallStoryEncounter(nullptr, Timing::CHECKENCOUNTER, {"ford"});
    EXPECT_EQ(echoes({"inn"}), 0u);
    run.ProcessCount_DynamicCallStoryEncounter(nullptr, Timing::CHECKENCOUNTER, {"inn"});
    EXPECT_EQ(echoes({"ford"}), 0u);
    EXPECT_EQ(echoes({"inn"}), 1u);
}

TEST(StoryCalls, FitTheirSite)
{
    TestRun game;
    game.tables.BuiltIn("DynamicCallStoryEncounterTable", R"([
        {"encounterID": "quiet", "enum_timing": "ONLYCONDITIONCHECK_INSITE", "conditionRange_forkRoadCount": 1},
        {"encounterID": "bridge", "enum_timing": "ONLYCONDITIONCHECK_INSITE",
         "condition_HasLabels_InSite": ["river"], "condition_HasNotLabels_InSite": ["burnt"]},
        {"encounterID": "tower", "enum_timing": "ONLYCONDITIONCHECK_INSITE", "condition_AbleCreateStatic": true}])");
    UserDataManager& run = game.Start();
    auto fits = [&](std::string_view id, const PlayData_SiteInArea* site) {
        return run.GetCheckCondition_DynamicCallStoryEncounter(id, site, Timing::ONLYCONDITIONCHECK_INSITE, true, true,
                                                               false);
    };
    PlayData_SiteInArea site, up, down;
    site.routeType = eSiteRouteType::MAIN;
    site.subRoute_Up = &up;
    EXPECT_TRUE(fits("quiet", &site));
    EXPECT_FALSE(fits("quiet", &up)) << "a side route";
    site.subRoute_Down = &down;
    EXPECT_FALSE(fits("quiet", &site));
    EXPECT_FALSE(fits("bridge", &site));
    site.labelList = {"river"};
    EXPECT_TRUE(fits("bridge", &site));
    site.labelList.push_back("burnt");
    EXPECT_FALSE(fits("bridge", &site));
    EXPECT_FALSE(fits("tower", nullptr));
    EXPECT_TRUE(fits("unknown", &site));
}

TEST(Encounters, ABattleOfThisAreaComesAgainOnlyIfNothingElseIsLeft)
{
    TestRun game;
    game.tables.BuiltIn("StageTable", R"([{"id": "fought", "wave1List": ["wolves"]},
        {"id": "late", "storyEncounterPackageCondition_Chapter": [2, 3]}])");
    UserDataManager& run = game.Start();
    Explore().playedStageSpawnIDInThisAreaDict["wolves"] = 1;
    auto pick = [&](const Texts& ids, bool once = false) { return run.SelectStageEncounter_ConditionCheck(ids, once); };
    EXPECT_EQ(pick({"fought", "late", "story"}), "story");
    EXPECT_EQ(pick({"fought", "late"}), "fought");
    EXPECT_EQ(pick({"late"}), "");
    Explore().playedEncounterDict["story"] = 1;
    EXPECT_EQ(pick({"story"}), "story");
    EXPECT_EQ(pick({"story"}, true), "");
}

TEST(Encounters, WaitAtTheirLocation)
{
    TestRun game;
    UserDataManager& run = game.Start();
    run.RegisterEncounter("Old Mill ", "ghost");
    run.RegisterEncounter("old mill", "miller");
    run.RegisterEncounter("@here", "fox");
    run.ResetLocalRegisterEncounter();
    EXPECT_EQ(run.GetRegisterEncounter(" OLD MILL"), "miller");
    EXPECT_EQ(run.GetRegisterEncounter("@here"), "");
    run.UnRegisterEncounter("Old Mill");
    EXPECT_EQ(run.GetRegisterEncounter("old mill"), "");
}
