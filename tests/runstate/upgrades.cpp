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
    run.Upgrade("bread", 1, false, false);
    EXPECT_EQ(run.powder(), 0);
    EXPECT_EQ(hurt->hp(), 60);
    EXPECT_EQ(hurt->maxHP(), 110);
    EXPECT_EQ(fallen->hp(), 0);
    EXPECT_EQ(other->hp(), 50);
    EXPECT_TRUE(run.AllUpgradeComplete()) << "the other one can't be had";

    EXPECT_FALSE(run.AbleUpgrade("bread", true));
    run.OnTag("mill");
    EXPECT_TRUE(run.AbleUpgrade("bread", true));
    run.Upgrade("bread", 2, false, false);
    EXPECT_EQ(hurt->hp(), 76); // 25 instead of 10, and 1 for all of his kind
    run.UpgradeLvDict.clear();
    run.Upgrade("bread", 1, false, false);
    EXPECT_EQ(run.GetUpgradeLv("bread"), 0) << "there is no powder left";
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
    auto skill = run.GetSkillData("shot", true);
    EXPECT_EQ(skill->damage(), 5);
    run.Upgrade("bow", 1, true, false);
    EXPECT_EQ(skill->damage(), 3);
    EXPECT_EQ(skill->coolTime(), 9.5f);
    EXPECT_EQ(skill->stunTime(), 1.25f);
    EXPECT_EQ(skill->range(), 7);
    EXPECT_EQ(skill->value_callLighting().iMin, 1);
    EXPECT_EQ(skill->value_callLighting().iMax, 4);
    EXPECT_EQ(run.GetSkillData("shot", true), skill);
    auto projectile = run.GetProjectileData("shot", true);
    EXPECT_EQ(projectile->parryingRadius(), 3.5f);
    EXPECT_EQ(projectile->splashRadius(), 3);
    EXPECT_FALSE(run.GetUnitSkillData("shot", false));
}
