/*
 * Checks what upgrades cost, whom they reach and how their values combine. Each row of
 * UpgradeTable holds parallel lists: entries at the same position in stat_types, stat_targets,
 * stat_statnames and stat_values form one effect. Upgrade() sets the level, and the values of
 * soldiers, skills, projectiles and the run then follow from it. The tests compare before and
 * after, with numbers chosen so that rounding and adding in the wrong order would show.
 */
#include "TestRun.h"
#include "runstate/UserData_Projectile.h"
#include "runstate/UserData_Skill.h"
#include "runstate/UserData_UnitSkill.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;
static constexpr auto kDefault = eUnitState_Type::DEFAULT, kAll = eUnitState_Type::ALL;

TEST(Upgrades, AddUpByAimAndStance)
{
    TestRun game;
    // Each value has its own decimal digit, so the sum shows which effects were counted. The
    // fourth effect is aimed at the group "guards" instead of a type or a unit.
    game.tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "drill", "level": 1,
        "stat_types": ["MILITIA", "MILITIA", "UNITID", "guards", "UNITID"],
        "stat_targets": ["DEFAULT", "ALL", "sword", "ALL", "sword"],
        "stat_statnames": ["attack_add", "attack_add", "attack_add", "attack_add", "buff"],
        "stat_values": ["1", "10", "100", "1000", "brave"]}])");
    UserDataManager& run = game.Start();
    run.Upgrade("drill", 1, true, true);
    auto sum = [&](eUnitState_Type state, bool noGetAllState) {
        return run.GetUpgradeStat(eUnit_Type::MILITIA, state, "sword", "guards", eUpgradeStatName::attack_add,
                                  noGetAllState);
    };
    EXPECT_EQ(sum(kDefault, false), 1111);
    // Leaves out what is meant for ALL stances, which are the 10 and the 1000. The 100 for the
    // sword has no stance and is counted in each of the three sums.
    EXPECT_EQ(sum(kDefault, true), 101);
    EXPECT_EQ(sum(kAll, true), 1110);
    EXPECT_EQ(run.GetUpgradeStat_Str(eUnit_Type::MILITIA, kDefault, "sword", "guards", eUpgradeStatName::buff),
              (Texts{"brave"}));
}

TEST(Upgrades, ArePaidAndStrengthenThoseOnTheirFeet)
{
    TestRun game;
    game.tables.BuiltIn("UpgradeTable", R"([
        {"upgradeName": "bread", "level": 1, "powderPrcie": 20, "stat_types": ["UNITID"], "stat_targets": ["sword"],
         "stat_statnames": ["hp"], "stat_values": ["10.9"]},
        {"upgradeName": "bread", "level": 2, "stat_types": ["UNITID", "MILITIA"], "stat_targets": ["sword", "ALL"],
         "stat_statnames": ["hp", "hp"], "stat_values": ["25", "1"], "condition1_Tag": ["mill"]},
        {"upgradeName": "wine", "level": 1, "ableUpgrade": false}])");
    UserDataManager& run = game.Start(); // with 20 powder
    auto hurt = game.Add("sword", 50), fallen = game.Add("sword", 0), other = game.Add("mage", 50);
    EXPECT_TRUE(run.AbleUpgrade());
    // With the third argument false the price is paid, here the whole 20 powder.
    run.Upgrade("bread", 1, false, false);
    EXPECT_EQ(run.powder(), 0);
    // 10.9 is cut to 10. A soldier gains as much hp as his maximum grows, but one at 0 must not be
    // raised by it.
    EXPECT_EQ(hurt->hp(), 60);
    EXPECT_EQ(hurt->maxHP(), 110);
    EXPECT_EQ(fallen->hp(), 0);
    EXPECT_EQ(other->hp(), 50);
    EXPECT_TRUE(run.AllUpgradeComplete()) << "the other one can't be had";

    // The second level needs the tag "mill", which is given next.
    EXPECT_FALSE(run.AbleUpgrade("bread", true));
    run.OnTag("mill");
    EXPECT_TRUE(run.AbleUpgrade("bread", true));
    run.Upgrade("bread", 2, false, false);
    // The maximum goes from 110 to 126, so he gains 16: 60 + 16 = 76.
    EXPECT_EQ(hurt->hp(), 76); // 25 instead of 10, and 1 for all of his kind
    // Makes level 1 available again; at 0 powder Upgrade() itself has to refuse, without a check
    // by the caller.
    run.UpgradeLvDict.clear();
    run.Upgrade("bread", 1, false, false);
    EXPECT_EQ(run.GetUpgradeLv("bread"), 0) << "there is no powder left";
}

TEST(Upgrades, BringTheArrowsTheyPromise)
{
    TestRun game;
    game.tables.BuiltIn("UpgradeTable", R"([
        {"upgradeName": "quiver", "level": 1, "stat_types": ["SKILL"], "stat_targets": ["skill03"],
         "stat_statnames": ["start_count_add"], "stat_values": ["1"]},
        {"upgradeName": "quiver", "level": 2, "stat_types": ["SKILL"], "stat_targets": ["skill03"],
         "stat_statnames": ["start_count_add"], "stat_values": ["3"]}])");
    UserDataManager& run = game.Start();
    // Emptied first, so that what is counted below comes from the upgrade alone.
    run.SetArrow_fire(0);
    for (int arrows : {1, 1, 3}) // the same level twice gives nothing more
    {
        // Level 2 stands for 3 arrows altogether, of which one was given with level 1, so it
        // brings two more.
        run.Upgrade("quiver", arrows == 3 ? 2 : 1, true, false);
        EXPECT_EQ(run.arrow_fire(), arrows);
    }
}

TEST(Upgrades, OfASoldierAreForAllOfHisKindToCome)
{
    TestRun game;
    game.tables.BuiltIn("UnitTable", R"([{"id": "sword", "hp": 100, "upgradeCostPowder": 20,
        "upgrade_AddLvUpgrade": ["steel"]}, {"id": "mage", "hp": 50}])");
    // The price of 99 isn't asked when a soldier brings the upgrade; his own cost of 20 is, and
    // that is what the run has.
    game.tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "steel", "level": 1, "powderPrcie": 99,
        "stat_types": ["UNITID"], "stat_targets": ["sword"], "stat_statnames": ["hp"], "stat_values": ["20"]}])");
    UserDataManager& run = game.Start(); // with 20 powder
    auto sword = game.Add("sword", 10);
    EXPECT_FALSE(game.Add("mage", 50)->UpgradeUnit()) << "the table has no price for him";
    EXPECT_TRUE(sword->UpgradeUnit());
    EXPECT_EQ(run.powder(), 0);
    // The maximum grows from 100 to 120, so 10 becomes 30.
    EXPECT_EQ(sword->hp(), 30);
    EXPECT_TRUE(sword->warningView()); // a quarter of 120
    sword->SetHP(31);
    EXPECT_FALSE(sword->warningView());
    // There is enough powder again, so the refusals below come from "steel" having no second
    // level. A new sword shares that level, and nothing is paid for a refused upgrade.
    run.SetPowder(20);
    EXPECT_FALSE(sword->UpgradeUnit());
    EXPECT_FALSE(run.CreateUnit("sword")->ableUpgrade());
    EXPECT_EQ(run.powder(), 20);
}

TEST(Upgrades, AddToTheValuesOfTheRun)
{
    TestRun game;
    game.tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "unitRevivalHP": 0.3, "lighting_damage1": 1,
        "nextStage_healRatio": 0.5, "statusEffect_Fire_Explosion_Range": 9}])");
    game.tables.BuiltIn("UnitTable", R"([{"id": "monk", "hp": 100, "unitRevivalHP": 0.2, "nextStage_healRatio": 0.25,
        "nextStage_subUnitDeadProb": 0.5, "nextStage_addFatigue": 2}])");
    game.tables.BuiltIn("UpgradeTable", R"([
        {"upgradeName": "a", "level": 1, "stat_types": ["PLAYERDATA", "PLAYERDATA", "PLAYERDATA"],
         "stat_targets": ["", "", ""], "stat_statnames": ["lighting_damage1_add", "unitrevivalhp_add", "fire_explosion_range"],
         "stat_values": ["2.7", "0.1", "3"]},
        {"upgradeName": "b", "level": 1, "stat_types": ["PLAYERDATA", "PLAYERDATA"], "stat_targets": ["", ""],
         "stat_statnames": ["lighting_damage1_add", "fire_explosion_range"], "stat_values": ["2.7", "4"]}])");
    UserDataManager& run = game.Start();
    EXPECT_EQ(run.statusEffect_Fire_Explosion_Range(), 9);
    // "b" is bought before "a", against their order in the table, to show that the order of buying
    // decides. The range is replaced, not added up: 4, neither 7 nor 16.
    run.Upgrade("b", 1, true, false);
    run.Upgrade("a", 1, true, false);
    auto fallen = game.Add("monk", 0);
    game.Add("monk", 100);
    EXPECT_EQ(run.lighting_damage1(), 5) << "whole steps: 1, 2 and 2";
    EXPECT_EQ(run.statusEffect_Fire_Explosion_Range(), 4) << "of the upgrade that came first";
    EXPECT_FALSE(run.statusEffect_Fire_Explosion());
    // 0.5 of the run and 0.25 of the one monk who stands. These fractions are exact in binary, so
    // they can be compared without a tolerance.
    EXPECT_EQ(run.nextStage_healRatio(), 0.75f) << "the fallen help nobody";
    EXPECT_EQ(run.nextStage_addFatigue(), 2);
    EXPECT_EQ(run.nextStage_subUnitDeadProb(), 1);
    EXPECT_EQ(run.nextStage_KillBattleSlotUnit(), 1);
    // Both monks count for a revival, also the one who lies there: 0.3 + 0.1 + 0.2 + 0.2 is 0.8 of
    // 100.
    run.UnitRevival(*fallen, false);
    EXPECT_EQ(fallen->hp(), 80); // 0.3, 0.1 and twice 0.2
    EXPECT_EQ(run.nextStage_healRatio(), 1) << "until they stand again";
}

TEST(Upgrades, ChangeWhatIsSeenOfARow)
{
    TestRun game;
    game.tables.BuiltIn("SkillTable", R"([{"id": "shot", "coolTime": 10.5, "damage": 5, "stunTime": 1, "range": 7,
        "callLightingCount": [1, 2]}])");
    game.tables.BuiltIn("ProjectileTable", R"([{"id": "shot", "parryingRadius": 3, "splashRadius": 3}])");
    game.tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "bow", "level": 1,
        "stat_types": ["SKILL", "SKILL", "SKILL", "SKILL", "PROJECTILE", "SKILL"],
        "stat_targets": ["shot", "shot", "shot", "shot", "shot", "other"],
        "stat_statnames": ["coolTime_add", "damage_add", "stuntime_add", "calllighting_max_add", "parryingRadius_add",
                           "damage_add"],
        "stat_values": ["-1.5", "-2.9", "0.25", "2", "0.5", "99"]}])");
    UserDataManager& run = game.Start();
    // Taken before the upgrade on purpose: the same object must show the new values afterwards, so
    // they can't be fixed when it is made.
    auto skill = run.GetSkillData("shot", true);
    EXPECT_EQ(skill->damage(), 5);
    run.Upgrade("bow", 1, true, false);
    // -2.9 is cut to -2 before it is added, giving 3; cutting the sum of 2.1 would give 2. The 99
    // is aimed at another skill.
    EXPECT_EQ(skill->damage(), 3);
    // Here too just the whole step counts, -1 of the -1.5, while stunTime below takes its 0.25 in
    // full.
    EXPECT_EQ(skill->coolTime(), 9.5f);
    EXPECT_EQ(skill->stunTime(), 1.25f);
    EXPECT_EQ(skill->range(), 7);
    EXPECT_EQ(skill->value_callLighting().iMin, 1);
    // The upgrade raises the upper end by 2 and leaves the lower one at 1.
    EXPECT_EQ(skill->value_callLighting().iMax, 4);
    // Asking again gives the same object, so holders of it and later callers see the same values.
    EXPECT_EQ(run.GetSkillData("shot", true), skill);
    auto projectile = run.GetProjectileData("shot", true);
    EXPECT_EQ(projectile->parryingRadius(), 3.5f);
    EXPECT_EQ(projectile->splashRadius(), 3);
    EXPECT_FALSE(run.GetUnitSkillData("shot", false));
}
