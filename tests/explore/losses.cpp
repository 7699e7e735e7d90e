#include "explore/CampRest.h"
#include "explore/RoadLosses.h"

#include "engine/core/Random.h"
#include "runstate/TestRun.h"

#include <gtest/gtest.h>

// A band with a fallen swordsman, some followers and perhaps somebody with a say in what becomes of it.
class Band : public TestRun
{
public:
    Band()
    {
        tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "fatigueMax": 20, "warning_Fatigue": 10,
            "nextStage_healRatio": 0.1, "nextStage_Damage_healRatio": 0.2}])");
        tables.BuiltIn("UnitTable", R"([{"id": "sword", "name": "Ada", "hp": 100, "enum_type": "MILITIA"},
            {"id": "saint", "name": "Saint", "hp": 100, "enum_type": "MILITIA", "nextStage_subUnitDeadProb": 0.5,
             "abilityText2": "{0} lives", "abilityText4": "{0} is gone"},
            {"id": "cook", "hp": 100, "enum_type": "MILITIA", "nextStage_healRatio": 0.1, "abilityText": "Soup!"},
            {"id": "pedlar", "hp": 100, "enum_type": "MILITIA", "nextStage_addFatigue": 3, "abilityText": "So heavy"}])");
        tables.BuiltIn("BattleSlotTable", R"([{"id": "people", "text": "villagers", "exitCountInBattles":
            [1, 5, 1, 1, 3, 8, 2, 2]}, {"id": "pilgrims", "text": "pilgrims", "exitCountInBattles": [1, 99, 1, 1]},
            {"id": "loyal", "text": "monks", "exitCountInBattles": [1, 99, 0, 0]},
            {"id": "called", "accumulate": false, "maxCount": 3, "exitCountInBattles": [1, 99, 1, 1]}])");
        tables.BuiltIn("LanguageTable", R"([{"id": "text_dead_hero", "Korean": "{0} died"},
            {"id": "text_exit_battleslot", "Korean": "left: {0}"},
            {"id": "text_exit_battleslot2", "Korean": "{1} {0}."}])");
        Start();
    }
};

TEST(RoadLosses, TakeTheFallenUnlessSomebodySavesThem)
{
    Band band;
    band.Add("sword", 1);
    auto fallen = band.Add("sword", 0);
    RoadLosses losses = RoadLosses::Draw();
    EXPECT_EQ(losses.DeathText(), "Ada died");
    EXPECT_EQ(band.run->unitList.size(), 2u) << "nobody goes before the march has begun";

    band.Add("saint", 5);
    int spared = 0;
    for (int i = 0; i < 400; ++i)
    {
        losses = RoadLosses::Draw();
        EXPECT_EQ(losses.DeathText(), losses.dead.empty() ? "Ada lives" : "Ada is gone");
        spared += static_cast<int>(losses.spared.size());
    }
    EXPECT_NEAR(spared, 200, 50);

    losses.dead = {fallen};
    losses.TakeDead();
    EXPECT_FALSE(band.run->GetUnitData(fallen->uniqueID));
    EXPECT_EQ(band.run->spiritUnitList, std::vector<std::string>{"sword"});
}

TEST(RoadLosses, TakeFollowersOnlyOfAWornOutBand)
{
    struct Case
    {
        int fatigue;
        const char* slot;
        int size, left;
        const char* text;
    };
    for (const Case& c : {Case{19, "people", 4, 4, ""},
                          {20, "people", 4, 3, "left: 1 villagers."},
                          {20, "people", 7, 5, "left: 2 villagers."},
                          {20, "loyal", 7, 7, "text_exit_0_battleslot"},
                          {20, "called", 2, 2, ""}})
    {
        Band band;
        band.run->SetFatigue(c.fatigue);
        band.run->AddBattleSlotUnitAndCallCount(c.slot, c.size);
        const RoadLosses losses = RoadLosses::Draw();
        losses.TakeLeavers();
        EXPECT_EQ(losses.LeaveText(), c.text) << c.slot << c.size;
        EXPECT_EQ(band.run->GetBattleSlotUnitAndCallCount(c.slot), c.left) << c.slot << c.size;
        EXPECT_EQ(band.run->GetTagCount(std::string("$killbattleslot:") + c.slot), c.size - c.left) << c.slot;
    }
    Band band;
    band.run->SetFatigue(20);
    for (const char* slot : {"people", "pilgrims"})
        band.run->AddBattleSlotUnitAndCallCount(slot, 1);
    EXPECT_EQ(RoadLosses::Draw().LeaveText(), "left: 1 villagers., 1 pilgrims.");
}

TEST(CampRest, HealsOrHarmsAndWarns)
{
    struct Case
    {
        std::vector<const char*> with;
        int fatigueBefore, fatigue, followers;
        int hp; // of a swordsman who had 50
        const char* message;
    };
    for (const Case& c : {
             Case{{}, 0, 5, 0, 60, "text_camping_healHP"},
             {{}, 5, 12, 0, 60, "text_camping_healHP\ntext_camping_warning_Fatigue2"},
             {{}, 5, 12, 2, 60, "text_camping_healHP\ntext_camping_warning_Fatigue1"},
             {{}, 19, 20, 2, 60, "text_camping_healHP\ntext_camping_fatigueMax"},
             {{}, 20, 20, 0, 30, "text_camping_MinusHP\ntext_camping_warning_Fatigue2"},
             {{"cook"}, 0, 5, 0, 70, "Soup!"},
             {{"pedlar"}, 0, 8, 0, 60, "So heavy\ntext_camping_healHP\ntext_camping_warning_Fatigue2"},
         })
    {
        Band band;
        auto wounded = band.Add("sword", 50), fallen = band.Add("sword", 0);
        for (const char* unit : c.with)
            band.Add(unit, 100);
        band.run->AddBattleSlotUnitAndCallCount("people", c.followers);
        band.run->SetFatigue(c.fatigue);
        const CampRest rest = CampRest::Take(c.fatigueBefore);
        EXPECT_EQ(rest.message, c.message);
        EXPECT_EQ(wounded->hp(), c.hp) << c.message;
        EXPECT_EQ(fallen->hp(), 0);
        EXPECT_TRUE(rest.healthChanged);
        EXPECT_EQ(band.run->fatigue(), c.fatigue + 3 * static_cast<int>(rest.tiring.size()));
    }
}
