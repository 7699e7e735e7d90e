#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_UnitSkill.h"
#include "projectiles/Arrow.h"
#include "units/SoldierFixture.h"

#include "engine/draw/Figure.h"
#include "engine/draw/SpriteRenderer.h"
#include "framework/SpriteRange.h"

#include <algorithm>

// What soldiers do by themselves: blows, charges and skills.

using State = eUnitState_Type;

class Blows : public SoldierFixture
{
protected:
    std::vector<int> FoeHealth()
    {
        host->Step(2); // they take their damage in their own step
        std::vector<int> health;
        for (const Enemy* enemy : battle->enemyList)
            health.push_back(enemy->hp);
        return health;
    }
};

TEST_F(Blows, HeWalksToTheNearestFoeAndStrikesInTime)
{
    Unit& unit = Begin(R"(, "moveSpeed": 100)", "", FoeAt(300, 0) + "," + FoeAt(200, 0));
    Enemy& near = *battle->enemyList.at(1);
    ASSERT_TRUE(host->StepUntil([&] { return unit.meetTarget; }, 10));
    EXPECT_EQ(unit.target, &near);
    EXPECT_NEAR(near.GetDistance(unit.object->LocalPosition()), 40, 3);
    const int before = unit.attackCount;
    Seconds(5);
    EXPECT_NEAR(unit.attackCount - before, 5, 1);
    EXPECT_EQ(FoeHealth()[0], 500);
    EXPECT_NEAR(FoeHealth()[1], 500 - 50, 10);
}

struct FirstBlow
{
    const char* name;
    const char* row;
    float after; // seconds since he has met his foe
};
class FirstBlows : public Blows, public testing::WithParamInterface<FirstBlow>
{};

TEST_P(FirstBlows, FallsInItsTime)
{
    Unit& unit = Begin(std::string(R"(, "moveSpeed": 100)") + GetParam().row, "", FoeAt(300, 0));
    ASSERT_TRUE(host->StepUntil([&] { return unit.meetTarget; }, 10));
    float time = 0;
    for (; !unit.attackTargetThisFrame && time < 3; time += 0.02f)
        host->Step();
    EXPECT_NEAR(time, GetParam().after, 0.07f);
}
INSTANTIATE_TEST_SUITE_P(, FirstBlows,
                         testing::Values(FirstBlow{"AtOnce", "", 0},
                                         FirstBlow{"WhenHeHasTakenAim", R"(, "waitFirstAttack": true)", 1},
                                         FirstBlow{"WhenHisRaisedWeaponComesDown",
                                                   R"(, "AttackReady_Move_WaitTime": 0.4, "anim_AttackTiming": 0.5)",
                                                   0.4f}),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(Blows, WhoChargesCantBeMetByHand)
{
    PutRows("EnemyStateTable", R"({"enemyID": "Enemy_Still", "enum_state": "RUSH"})");
    Begin("", "", FoeAt(-105, 0));
    Enemy& foe = *battle->enemyList.at(0);
    foe.SetState(eEnemyState_Type::RUSH);
    const int before = FoeHealth()[0];
    for (int i = 0; i < 100 && foe.state == eEnemyState_Type::RUSH; ++i)
    {
        EXPECT_EQ(foe.hp, before);
        host->Step();
    }
    foe.SetState(eEnemyState_Type::DEFAULT);
    Seconds(1.5f);
    EXPECT_LT(FoeHealth()[0], before);
}

// He shoots until somebody stands before him, strikes then, and shoots again.
TEST_F(Blows, AnArcherWhoIsReachedFightsByHand)
{
    PutRows("UnitStateTable", R"({"unitID": "Unit_Test", "animSkinName": "default", "enum_state": "DEFAULT_NEARBY"})");
    PutRows("EnemyTable", R"({"id": "Enemy_Comes", "prefab": "Enemy", "animSkeleton": "raider", "hp": 40, "size": 40,
                              "range": 30, "moveSpeed": 200})");
    PutRows("EnemyStateTable", R"({"enemyID": "Enemy_Comes", "enum_state": "DEFAULT"})");
    Unit& unit = Begin(R"(, "enum_type": "ARCHER", "projectile": "Arrow", "range": 300)", "",
                       R"({"id": "foes", "enemyID": "Enemy_Comes", "x": 50, "y": 0}, )" + FoeAt(0, 150));
    ASSERT_TRUE(host->StepUntil([&] { return unit.state == State::DEFAULT_NEARBY; }, 5));
    Enemy* near = battle->enemyList.at(0);
    EXPECT_LT(unit.attackTime, 0.1f) << "he begins anew";
    Seconds(0.8f); // his arrows arrive
    ASSERT_TRUE(host->StepUntil([&] { return unit.attackTargetThisFrame; }, 1));
    EXPECT_EQ(unit.target, near);
    EXPECT_TRUE(battle->arrowList.empty());
    ASSERT_TRUE(host->StepUntil([&] { return battle->enemyList.size() == 1; }, 5));
    host->Step(2);
    ASSERT_TRUE(host->StepUntil([&] { return unit.attackTargetThisFrame; }, 3));
    EXPECT_EQ(unit.state, State::DEFAULT);
    EXPECT_FALSE(battle->arrowList.empty());
}

TEST_F(Blows, WhoIsHeldUpStrikesFromFartherAway)
{
    Unit& unit = Begin(R"(, "moveSpeed": 100, "range2": 150)", "", FoeAt(0, 0));
    float time = 0;
    for (; !unit.meetTarget && time < 10; time += 0.02f)
    {
        unit.object->SetLocalPosition({-160, 0}); // 140 from the foe's edge
        host->Step();
    }
    EXPECT_NEAR(time, 1.4f * battle->range2TimeCheckScale + battle->range2TimeCheckAddTime, 0.1f);
    unit.object->SetLocalPosition({-170, 0}); // he gets on
    host->Step(2);
    EXPECT_FALSE(unit.meetTarget);
}

TEST_F(Blows, ASkillAnswersDanger)
{
    PutRows("UnitSkillTable", R"({"id": "help", "enum_coditionType": "CHECK_WARNIGUNIT", "coditionVal": 1,
                                  "enum_targetType": "UNIT_CHECKLAST", "heal": 50, "waitCoolTime": 100})");
    Unit& unit = Begin(R"(, "skills": ["help"])");
    unit.SetDamage(30, nullptr, true);
    Seconds(0.2f);
    EXPECT_EQ(unit.hp, 70);
    unit.SetDamage(65, nullptr, true);
    Seconds(0.2f);
    EXPECT_EQ(unit.hp, 55);
}

// A buff that shows when he hits somebody is still while he only waits for a foe.
TEST_F(Blows, NoBlowNoEffect)
{
    PutRows("UnitBuffTable", R"({"id": "sparks", "changeValueNames": ["viewEffect_Unit_ByHitEnemy"],
                                 "changeValueOverlaps": ["REPLACE"], "changeStrValue": ["buff_up"]})");
    Unit& unit = Begin("", "", FoeAt(100, 0));
    unit.AddBuff("sparks", 0);
    const int before = PoolInUse("Effect");
    Seconds(2);
    EXPECT_EQ(PoolInUse("Effect"), before);
    unit.object->SetLocalPosition({60, 0});
    ASSERT_TRUE(host->StepUntil([&] { return unit.attackTargetThisFrame; }, 3));
    EXPECT_GT(PoolInUse("Effect"), before);
}

TEST_F(Blows, ABlowReachesThoseWithinItsAngle)
{
    // He stands at the left; the target is straight to his right, others above, behind him and near it.
    Unit& unit =
        Begin("", R"(, "attackAngle": 90, "attackAngleRange": 100, "attackAngle_attackMul": 0.5)",
              FoeAt(0, 0) + "," + FoeAt(0, 50) + "," + FoeAt(-60, 90) + "," + FoeAt(-170, 0) + "," + FoeAt(200, 0));
    for (Enemy* enemy : battle->enemyList)
        EXPECT_EQ(enemy->hp, 500);
    unit.object->SetLocalPosition({-60, 0});
    ASSERT_TRUE(host->StepUntil([&] { return unit.attackTargetThisFrame; }, 3));
    EXPECT_EQ(unit.target, battle->enemyList.at(0));
    EXPECT_EQ(FoeHealth(), (std::vector<int>{490, 495, 500, 500, 500}));
    const auto* fan = unit.Sprite_AttackRange->object->Get<SpriteRenderer>();
    EXPECT_LT(fan->SortingOrder(), unit.anim2->SortingOrder()) << "it lies on the ground";
}

TEST_F(Blows, TheFallenStrikeNobodyAndNeedNoHelp)
{
    PutRows("UnitSkillTable", R"({"id": "last", "enum_coditionType": "HIT", "coditionVal": 1, "damage": 30,
                                  "enum_targetType": "ENEMY_ALL", "splashAngle": 0})");
    Unit& unit = Begin(R"(, "skills": ["last"])", "", FoeAt(0, 0));
    unit.object->SetLocalPosition({-40, 0});
    host->Step(2);
    ASSERT_TRUE(unit.meetTarget);
    unit.attackTime = 5;
    unit.SetDamage(500, battle->enemyList.at(0), true);
    EXPECT_EQ(FoeHealth(), std::vector<int>{500});
    EXPECT_EQ(battle->UnitSkill_CheckStatusDict[eUnitSkill_ConditionType::CHECK_WARNIGUNIT], 0);
}

TEST_F(Blows, WhoHasWaitedShootsAtOnce)
{
    Unit& unit = Begin(R"(, "enum_type": "ARCHER", "projectile": "Arrow", "range": 300, "attackSpeed": 5,
                   "attackSpeed_First": 0.2)");
    Seconds(1);
    EXPECT_TRUE(battle->arrowList.empty());
    battle->enemyList.at(0)->object->SetLocalPosition(unit.object->LocalPosition() + Vec3(250, 0));
    Seconds(0.1f);
    EXPECT_EQ(battle->arrowList.size(), 1u);
}

TEST_F(Blows, LightningFollowsHisShotsAsItFollowsHisBlows)
{
    Explore().weather = eWeather::RAIN;
    for (const char* shoots : {"", R"(, "enum_type": "ARCHER", "projectile": "Arrow")"})
    {
        const Unit& unit = Begin(R"(, "attack": 0, "range": 300, "callLightingCount": [1, 1])" + std::string(shoots));
        battle->enemyList.at(0)->object->SetLocalPosition(unit.object->LocalPosition() + Vec3(250, 0));
        OriginalGameData_Stage wet = *battle->currentBattleStagedata;
        wet.allowRain = true;
        battle->currentBattleStagedata = std::make_shared<OriginalGameData_Stage>(wet);
        Seconds(4);
        EXPECT_LT(FoeHealth()[0], 490) << shoots;
    }
}

TEST_F(Blows, AChargeEndsWithTheFirstWhomItMeets)
{
    Unit& unit = Begin(R"(, "moveSpeed": 200)", "", FoeAt(150, 0));
    unit.SetState(State::RUSH, true);
    ASSERT_TRUE(host->StepUntil([&] { return unit.state == State::DEFAULT; }, 5));
    EXPECT_EQ(FoeHealth(), std::vector<int>{490});
}

TEST_F(Blows, WhoIsToldToChargeAgainAndAgainStrikesNoSooner)
{
    Unit& unit = Begin(R"(, "moveSpeed": 200)", "", FoeAt(0, 0));
    unit.object->SetLocalPosition({-50, 0});
    for (int i = 0; i < 25; ++i) // five times a second
    {
        unit.SetState(State::RUSH, true);
        Seconds(0.2f);
    }
    EXPECT_NEAR(FoeHealth()[0], 500 - 50, 10) << "a blow a second";
}

// Meanwhile he doesn't stand about: he fights on, also if he was behind his shield.
TEST_F(Blows, WhoMayNotChargeAgainYetFightsUntilHeMay)
{
    Unit& unit =
        Begin(R"(, "moveSpeed": 200, "attackSpeed": 2)", R"(, "attackSpeedMul": 0.2, "attackMul": 0.1)", FoeAt(0, 0));
    unit.object->SetLocalPosition({-50, 0});
    unit.SetState(State::RUSH, true);
    EXPECT_EQ(FoeHealth()[0], 490);
    for (const State before : {State::DEFAULT, State::SHIELD})
    {
        const int health = FoeHealth()[0];
        unit.SetState(before, true);
        unit.SetState(State::RUSH, true);
        Seconds(1.7f);
        EXPECT_EQ(unit.state, State::DEFAULT);
        EXPECT_NEAR(health - FoeHealth()[0], 4, 1) << "a blow each 0.4 seconds";
        Seconds(0.4f);
        EXPECT_GE(health - FoeHealth()[0], 10 + 3) << "his charge";
    }
}

// Two skills that take their time overlap. Each reaches those whom it chose, and nobody who came in his place.
TEST_F(Blows, DelayedSkillsKeepTheirTargets)
{
    PutRows("UnitSkillTable", R"(
        {"id": "near", "enum_coditionType": "STARTBATTLE", "enum_targetType": "ENEMY_NEAR", "targetMaxCount": 1,
         "damage": 30, "delayTime1": 0.5, "splashAngle": 0},
        {"id": "far", "enum_coditionType": "STARTBATTLE", "enum_targetType": "ENEMY_FAR", "targetMaxCount": 1,
         "damage": 70, "delayTime1": 0.5, "splashAngle": 0})");
    Unit& unit = Begin(R"(, "attackSpeed": 0, "skills_limited": ["near", "far", "near"])", "",
                       FoeAt(100, 0) + "," + FoeAt(300, 0));
    Seconds(0.3f);
    EXPECT_EQ(FoeHealth(), (std::vector<int>{500, 500}));
    Seconds(0.4f);
    EXPECT_EQ(FoeHealth(), (std::vector<int>{470, 430}));
    Seconds(0.1f); // the second use of the first one is on its way
    unit.Kill(true);
    Seconds(1);
    EXPECT_EQ(FoeHealth(), (std::vector<int>{470, 430}));
}

// Nobody wastes one on a foe who still stands outside of the picture.
TEST_F(Blows, SkillsWaitForTheFightAndForFoesWhoAreSeen)
{
    PutRows("UnitSkillTable", R"({"id": "first", "enum_coditionType": "STARTBATTLE", "enum_targetType": "ENEMY_NEAR",
                                  "waitCoolTime": 9, "projectilePrefab": "Arrow", "attackProjectileSpeed": 100})");
    Unit& unit = Begin(R"(, "skills_limited": ["first"])");
    Seconds(1);
    EXPECT_TRUE(battle->arrowList.empty());
    battle->enemyList[0]->spawnScreenOut = false;
    Seconds(0.1f);
    ASSERT_EQ(battle->arrowList.size(), 1u);
    EXPECT_NEAR(battle->arrowList[0]->object->LocalPosition().x, unit.object->LocalPosition().x, 60);
}

TEST_F(Blows, SkillsAnswerHits)
{
    PutRows("UnitSkillTable", R"(
        {"id": "third", "enum_coditionType": "HIT", "coditionVal": 3, "enum_targetType": "THIS", "heal": 50,
         "waitCoolTime": 0.1},
        {"id": "hurt", "enum_coditionType": "CHECK_DAMAGE_MYHP", "coditionVal": 0.5, "enum_targetType": "THIS",
         "buffs": ["mark"], "bufftimes": [0]})");
    PutRows("UnitBuffTable", R"({"id": "mark", "changeValueNames": ["armor"], "changeValueOverlaps": ["REPLACE"],
                                 "changeValue": [77]})");
    Unit& unit = Begin(R"(, "skills": ["third", "hurt"])");
    unit.SetHP(40);
    unit.ResetStat();
    Seconds(0.1f);
    EXPECT_NE(unit.armor(), 77) << "he came so, and nobody has hit him";
    unit.SetHP(100);
    Enemy* foe = battle->enemyList.at(0);
    auto hit = [&](int damage, Enemy* attacker) {
        unit.SetDamage(damage, attacker, true);
        Seconds(0.2f);
        return unit.hp;
    };
    EXPECT_EQ(hit(10, foe), 90);
    EXPECT_EQ(hit(10, nullptr), 80); // arrows don't count
    EXPECT_EQ(hit(10, foe), 70);
    EXPECT_NE(unit.armor(), 77);
    EXPECT_EQ(hit(25, foe), 95); // heals, and doesn't notice that he was hurt: he was above half of his health
    EXPECT_EQ(hit(50, nullptr), 45);
    EXPECT_EQ(unit.armor(), 77);
}

// What he would answer may come while he is pushed or stunned. Wounds are still there when he can act; an order or a
// stun is of that moment.
struct Missed
{
    const char* name;
    const char* condition;
    int armour; // afterwards: his answer gives him some
    void (*happens)(BattleStage& stage, Unit& unit);
};
class MissedMoments : public Blows, public testing::WithParamInterface<Missed>
{};

TEST_P(MissedMoments, AreAnsweredLaterIfTheyLast)
{
    PutRows("UnitSkillTable", R"({"id": "answer", "coditionVal": 0.5, "enum_targetType": "THIS", "buffs": ["mark"],
                                  "bufftimes": [0], "enum_coditionType": ")" +
                                  std::string(GetParam().condition) + "\"}");
    PutRows("UnitBuffTable", R"({"id": "mark", "changeValueNames": ["armor"], "changeValueOverlaps": ["ADD"],
                                 "changeValue": [70]})");
    Unit& unit = Begin(R"(, "skills": ["answer"], "armorDamageMul": 0, "armor": 0)");
    unit.KnockBackAndStun({}, 0.3f, 0);
    GetParam().happens(*this, unit);
    Seconds(0.2f);
    EXPECT_EQ(unit.armor(), 0);
    Seconds(0.3f);
    EXPECT_EQ(unit.armor(), GetParam().armour);
    unit.SetDamage(5, nullptr, true);
    Seconds(0.2f);
    EXPECT_EQ(unit.armor(), GetParam().armour) << "once is enough";
}
INSTANTIATE_TEST_SUITE_P(, MissedMoments,
                         testing::Values(Missed{"Hurt", "CHECK_DAMAGE_MYHP", 70,
                                                [](BattleStage&, Unit& unit) {
                                                    unit.SetDamage(60, nullptr, true);
                                                    unit.SetDamage(10, nullptr, true);
                                                    unit.SetHeal(5);
                                                }},
                                         Missed{"ShieldsOrdered", "USERORDER_SHIELD", 0,
                                                [](BattleStage& stage, Unit&) {
                                                    stage.battle->GiveOrder(eUnit_Type::MILITIA,
                                                                            eUnitState_Type::SHIELD);
                                                }},
                                         Missed{"AFoeStunned", "CHECKENEMY_STUN", 0,
                                                [](BattleStage& stage, Unit&) {
                                                    stage.battle->enemyList[0]->KnockBackAndStun({}, 2, 0, false);
                                                }}),
                         [](const auto& info) { return std::string(info.param.name); });

// Each use heals one point of health.
TEST_F(Blows, AnUpgradeChangesHowOftenHeMayUseASkill)
{
    PutRows("UnitSkillTable", R"({"id": "rest", "enum_coditionType": "STARTBATTLE", "enum_targetType": "THIS",
                                  "heal": 1, "waitCoolTime": 0.1})");
    const std::string twice = R"("hp": 100, "skills_limited": ["rest", "rest"])";
    PutRows("UnitTable", R"({"id": "more", "upgrade_SkillLimited_Add": ["rest"], )" + twice +
                             R"(}, {"id": "none", "upgrade_SkillLimited_Change": [], )" + twice +
                             R"(}, {"id": "always", "skills": ["rest"], )" + twice + "}");
    PutRows("UnitStateTable", R"({"unitID": "more", "enum_state": "DEFAULT"},
        {"unitID": "none", "enum_state": "DEFAULT"}, {"unitID": "always", "enum_state": "DEFAULT"})");
    Unit& unit = Begin();
    auto uses = [&](const char* id, bool upgraded) {
        unit.Init(id, State::DEFAULT, 0, upgraded, "");
        unit.SetHP(10);
        Seconds(1);
        return unit.hp - 10;
    };
    EXPECT_EQ(uses("more", false), 2);
    EXPECT_EQ(uses("more", true), 3);
    EXPECT_EQ(uses("none", false), 2);
    EXPECT_EQ(uses("none", true), 0);
    EXPECT_GE(uses("always", true), 8);
}
