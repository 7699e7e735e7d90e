/*
 * Checks how a run's party, health, supplies and battle slots change through calls on
 * UserDataManager. Apart from the formation test, which needs no run, each test builds a TestRun,
 * replaces tables where it wants other rows, and takes the run from the Start() that follows.
 * Steps within a test build on one another: who came or left earlier decides which row has room,
 * so a line put in between shifts the later numbers.
 */
#include "TestRun.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_BattleSlot.h"

#include <gtest/gtest.h>

TEST(Party, SoldiersFindTheirRow)
{
    TestRun game;
    UserDataManager& run = game.Start();
    EXPECT_TRUE(run.CreateUnit("sword")->militiaPos);
    EXPECT_FALSE(run.CreateUnit("Bow")->militiaPos);
    // The rows are level at one each here, and then the front is taken.
    EXPECT_TRUE(run.CreateUnit("mage")->militiaPos); // where fewer stand
    EXPECT_FALSE(run.CreateUnit("unknown"));
    for (int i = 0; i < 2; ++i)
        run.CreateUnit("sword");
    EXPECT_FALSE(run.CreateUnit("sword")->militiaPos); // four swords are enough
    EXPECT_TRUE(run.CreateUnit("mage")->militiaPos);   // a fifth in the row, as its weapon wants it
    for (int i = 0; i < 2; ++i)
        run.CreateUnit("Bow");

    // Nine are in the party now, five in front and four behind, so neither row has room for
    // another sword.
    std::size_t before = run.unitList.size();
    // Coming back as a spirit would use up this entry. He finds no place, so it must still be
    // there afterwards.
    run.spiritUnitList = {"sword"};
    // A unit is returned even without room; it waits in discardUnit, so a non-null result doesn't
    // mean a place in the party.
    auto tooMany = run.CreateUnit("sword");
    EXPECT_EQ(run.discardUnit, std::vector{tooMany});
    EXPECT_EQ(run.unitList.size(), before);
    EXPECT_EQ(run.spiritUnitList.size(), 1u);
    EXPECT_EQ(run.hadUnitList, (std::vector<std::string>{"sword", "Bow", "mage"}));

    EXPECT_EQ(run.CreateUnit("sword"), tooMany) << "he was called again while he waits";
    EXPECT_EQ(run.discardUnit, std::vector{tooMany});
    // Two have to go: with one gone the front would still hold four, which is enough.
    for (int i = 0; i < 2; ++i)
        run.RemoveUnit("sword"); // of the five in front
    EXPECT_EQ(run.CreateUnit("sword"), tooMany);
    EXPECT_EQ(run.unitList.back(), tooMany);
    EXPECT_TRUE(run.discardUnit.empty());
}

TEST(Party, TheFallenComeBackAsSpirits)
{
    TestRun game;
    UserDataManager& run = game.Start();
    // The flag decides whether the loss counts in reviveUnitCnt: true adds one, false adds
    // nothing, and a number that nobody has is ignored.
    run.RemoveUnit(run.CreateUnit("sword")->uniqueID, true);
    run.RemoveUnit(run.CreateUnit("sword")->uniqueID, false);
    run.RemoveUnit(-1, true);
    EXPECT_EQ(run.reviveUnitCnt, 1);
    EXPECT_TRUE(run.spiritUnitList.empty());

    run.spiritUnitList = {"sword", "mage", "sword"};
    // front() is a reference into the list, and the call erases that very entry, so a name
    // received by reference must not be read after the erase. One sword leaves, the second stays.
    run.CreateUnit(run.spiritUnitList.front()); // given out of the list that it leaves
    EXPECT_EQ(run.spiritUnitList, (std::vector<std::string>{"mage", "sword"}));
    EXPECT_EQ(run.hadUnitList, (std::vector<std::string>{"sword"}));
}

TEST(Party, WhoComesBackAndFindsNoPlaceIsNotLost)
{
    TestRun game;
    game.tables.BuiltIn("UnitTable", R"([{"id": "mage"}, {"id": "Bow"}, {"id": "a"}, {"id": "b"}, {"id": "c"},
        {"id": "d"}, {"id": "e"}, {"id": "f"}, {"id": "g"}, {"id": "h"}])");
    UserDataManager& run = game.Start();
    const int fallen = run.CreateUnit("mage")->uniqueID, away = run.CreateUnit("Bow")->uniqueID;
    run.RemoveUnit(fallen, true);
    run.AddMissingUnit("Bow");
    run.RemoveUnit(away, false);
    for (const char* other : {"a", "b", "c", "d", "e", "f", "g", "h"})
        run.CreateUnit(other);
    ASSERT_TRUE(run.IsPartyFull());
    ASSERT_EQ(run.GetTagCount("$killhero"), 2);
    // "stranger" has no row in the table, so null comes back and there is nobody to turn away.
    for (const char* back : {"mage", "Bow", "stranger"})
        if (const auto waiting = run.CreateUnit(back))
            run.TurnAway(waiting);
    // Being called back settles the count, even for those who got no place.
    EXPECT_EQ(run.GetTagCount("$killhero"), 0);
    EXPECT_TRUE(run.spiritUnitList.empty() && run.discardUnit.empty());
    run.RemoveUnit("a");
    run.RemoveUnit("b");
    run.CreateUnit("Bow");
    EXPECT_EQ(run.GetTagCount("$killhero"), 2) << "he may come once more";
}

TEST(Party, TheFormationIsCentredAndNeverTooSmall)
{
    using Place = FormationPlace;
    // Pairs of x and y: four places in the column at -10, then a single one at -60.
    std::vector<int> places = {-10, 0, -10, 1, -10, 2, -10, 3, -60, 7};
    auto at = [&](int index, int count) { return UserDataManager::GetPos_OtherUnit(index, count, places, true); };
    // Half the column's count, rounded down, is taken from y: with four, 0 becomes -2 and 3
    // becomes 1; with three, 2 becomes 1.
    EXPECT_EQ(at(0, 4), (Place{-10, -2}));
    EXPECT_EQ(at(3, 4), (Place{-10, 1}));
    EXPECT_EQ(at(2, 3), (Place{-10, 1}));
    // He is alone in his column, so its middle is his place and the 7 doesn't count.
    EXPECT_EQ(at(4, 5), (Place{-60, 0}));
    EXPECT_EQ(at(6, 7), (Place{-120, 0})); // two too many stand behind the last place
    EXPECT_EQ(UserDataManager::GetPos_OtherUnit(4, 5, places, false), (Place{-60, 7}));
    // With no places there is no last one to stand behind, so the default place is returned.
    EXPECT_EQ(UserDataManager::GetPos_OtherUnit(0, 1, {}, true), (Place{}));
}

TEST(Health, PotionsAndRevivalHelpWhomTheyCan)
{
    TestRun game;
    UserDataManager& run = game.Start();
    auto hurt = game.Add("Bow", 5), fallen = game.Add("sword", 0);
    run.UseHealAllUnit();
    EXPECT_EQ(run.potion(), 3) << "somebody would stay lying: it asks first";
    game.question();
    EXPECT_EQ(run.potion(), 2);
    EXPECT_EQ(hurt->hp(), 16); // 30 % of 37, cut
    EXPECT_EQ(fallen->hp(), 0);

    PlayData_Unit copy = *fallen; // as screens hold one
    // Two potions are left, so this isn't refused for want of one: Bow still stands.
    EXPECT_FALSE(run.UseHeal2(*hurt));
    // The copy only says who is meant; the run's own unit must get the 30 hp.
    EXPECT_TRUE(run.UseHeal2(copy));
    EXPECT_EQ(fallen->hp(), 30);
    run.SetPotion(0);
    fallen->SetHP(0);
    EXPECT_FALSE(run.UseHeal2(*fallen));

    // Bow gets half of 37, cut: 16 + 18 = 34. The fallen sword gets nothing.
    run.AllUnitHealAndDamage(0.5f);
    EXPECT_EQ(fallen->hp(), 0);
    EXPECT_EQ(hurt->hp(), 34);
    run.AllUnitSetHPPercent_NoHeal(0.5f);
    EXPECT_EQ(hurt->hp(), 18);
    EXPECT_EQ(fallen->hp(), 0);
    // 0.9 of 37 is more than the 18 he has, so he stops at 0.
    run.AllUnitHealAndDamage(-0.9f);
    EXPECT_EQ(hurt->hp(), 0);
    run.AllUnitRevival();
    EXPECT_EQ(hurt->hp(), 11);
    run.UnitRevival(*hurt, true);
    EXPECT_EQ(hurt->hp(), 37);
    hurt->SetHP(999);
    EXPECT_EQ(hurt->hp(), 37);
}

TEST(Resources, PotionsAndArrowsAreUsesOfSkills)
{
    TestRun game;
    UserDataManager& run = game.Start();
    run.SetGold(-5);
    run.SetPowder(-5);
    run.SetFatigue(500);
    EXPECT_EQ(run.gold(), 0);
    EXPECT_EQ(run.powder(), 0);
    EXPECT_EQ(run.fatigue(), 100);
    EXPECT_EQ(run.totalArrow(), 6);
    // The thunder arrows take up a change first. From 4 fire and 2 thunder, a total of 9 gives 4
    // and 5; a total of 3 then takes all 5 and one fire arrow.
    run.SetTotalArrow(9);
    EXPECT_EQ(run.arrow_fire(), 4);
    EXPECT_EQ(run.arrow_thunder(), 5);
    run.SetTotalArrow(3); // more than the thunder arrows can pay
    EXPECT_EQ(run.arrow_fire(), 3);
    EXPECT_EQ(run.arrow_thunder(), 0);

    game.tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "shareSkill2Count": true, "skills": ["skill04"]}])");
    UserDataManager& shared = game.Start();
    shared.SetArrow_fire(3);
    EXPECT_EQ(shared.skillRemainCountDict["skill03"], 3);
    // Both kinds draw on one count here, which must not be added twice.
    EXPECT_EQ(shared.totalArrow(), 3);
    EXPECT_EQ(shared.costPowder_arrow_fire(), 7);
    EXPECT_EQ(shared.potion(), 0);
}

TEST(BattleSlots, GatherSoldiersOrCalls)
{
    TestRun game;
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "guard", "accumulate": true, "maxCount": 5},
        {"id": "horn", "accumulate": false, "maxCount": 4}])");
    UserDataManager& run = game.Start();
    const auto dead = [&run](const char* slot) { return run.GetTagCount(std::string("$killbattleslot:") + slot); };
    run.RemoveBattleSlotUnitAndCallCount("guard", 1); // not held
    run.AddBattleSlotUnitAndCallCount("guard", 4);
    run.AddBattleSlotUnitAndCallCount("guard", 3);
    // 4 + 3 is cut to the slot's maxCount of 5.
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("AllUnit"), 5);
    EXPECT_EQ(run.GetAbleAddBattleSlotUnitAndCallCount("guard"), 0);
    run.AddBattleSlotUnitAndCallCount("guard", -1);
    run.RemoveBattleSlotUnitAndCallCount("guard", 10);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("guard"), 0);
    EXPECT_EQ(dead("guard"), 0) << "who leaves is alive";

    run.AddBattleSlotUnitAndCallCount("horn", 2);
    // Without accumulate the slot counts calls, and maxCount is the number of soldiers. Two calls
    // therefore don't fill it, and many more may be added.
    EXPECT_EQ(run.battleSlotDict["horn"]->unitCount(), 4);
    EXPECT_EQ(run.GetAbleAddBattleSlotUnitAndCallCount("horn"), kNoLimit - 2);
    run.RemoveBattleSlotUnitAndCallCount("horn", 5);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("horn"), 0);
    EXPECT_EQ(dead("horn"), 0);
    EXPECT_EQ(run.GetAllBattleSlotUnitCount(), 0);
}
