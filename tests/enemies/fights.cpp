#include "enemies/EnemyField.h"

#include "engine/ui/Label.h"

// What a foe does to soldiers, and how it falls.

using Stance = eEnemyState_Type;
using UnitStance = eUnitState_Type;

class EnemyFights : public EnemyField
{
protected:
    Unit& Soldier() { return *battle->battleUnitList.at(0); }
};

TEST_F(EnemyFights, AChargeEndsWithItsBlowAndAShieldThrowsItBack)
{
    PutFoe("rusher", R"("attack": 20, "attackSpeed": 3, "moveSpeed": 200, "range": 10, "disperseTarget": true)",
           {{"DEFAULT", ""}, {"RUSH", R"("condition_noShield": true, "knockbackDistance": 400, "stunTime": 1,
                                         "attackAngle": 360, "attackAngleRange": 60)"}});
    Begin({"Unit_Swordsman", "Unit_Swordsman"});
    Unit &struck = *battle->battleUnitList[0], &beside = *battle->battleUnitList[1];
    for (bool shields : {false, true})
    {
        SCOPED_TRACE(shields);
        struck.currentStunTime = 0;
        struck.object->SetLocalPosition({-100, 0});
        beside.object->SetLocalPosition({-100, shields ? 300.0f : 30.0f});
        struck.SetState(shields ? UnitStance::SHIELD : UnitStance::DEFAULT, false);
        const int before = struck.hp, besideBefore = beside.hp;
        Enemy& enemy = Put("rusher", 100, 0, {"RUSH"});
        ASSERT_TRUE(host->StepUntil([&] { return enemy.state == Stance::DEFAULT; }, 5));
        EXPECT_LT(struck.hp, before);
        EXPECT_EQ(beside.hp < besideBefore, !shields);
        EXPECT_EQ(struck.isStun(), !shields);
        EXPECT_EQ(enemy.isKnockBack(), shields);
        enemy.Kill(true, true, false);
    }
}

TEST_F(EnemyFights, WhoWasHeldBackRaisesItsWeaponBeforeItStrikes)
{
    PutFoe("foe", R"("attack": 1, "attackSpeed": 1, "range": 50, "minWaitAttackTime": 0.4)");
    PutRows("EnemyBuffTable", R"({"id": "held", "changeValueNames": ["attackSpeed_LastMul"],
        "changeValueOverlaps": ["REPLACE"], "changeValue": [30]})");
    Begin();
    Soldier().object->SetLocalPosition({-50, 0});
    Enemy& foe = Put("foe");
    host->Step(5);
    foe.AddBuff({}, &foe, "held", 2);
    ASSERT_TRUE(host->StepUntil([&] { return foe.buffList.empty(); }, 3));
    EXPECT_EQ(foe.attackCount, 0);
    host->Step(18);
    EXPECT_EQ(foe.attackCount, 0);
    host->Step(4);
    EXPECT_EQ(foe.attackCount, 1);
}

TEST_F(EnemyFights, ABlowReachesAllWithinItsAngle)
{
    PutFoe("giant", R"("attack": 30, "attackSpeed": 0.5, "range": 50)",
           {{"DEFAULT", R"("attackAngle": 90, "attackAngleRange": 100, "attackAngle_attackMul": 0.5)"}});
    Begin({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    const Vec2 places[] = {{-50, 0}, {-60, 59}, {-60, -75}, {60, 0}}; // the last two stand beside and behind
    std::vector<int> before;
    for (std::size_t i = 0; i < 4; ++i)
    {
        battle->battleUnitList[i]->object->SetLocalPosition({places[i].x, places[i].y});
        before.push_back(battle->battleUnitList[i]->hp);
    }
    Enemy& giant = Put("giant");
    ASSERT_TRUE(host->StepUntil([&] { return giant.attackCount == 1; }, 3));
    std::vector<int> lost;
    for (std::size_t i = 0; i < 4; ++i)
        lost.push_back(before[i] - battle->battleUnitList[i]->hp);
    EXPECT_GT(lost[0], lost[1]);
    EXPECT_GT(lost[1], 0);
    EXPECT_EQ(lost[2], 0);
    EXPECT_EQ(lost[3], 0);
}

TEST_F(EnemyFights, ItsBarrierStrikesWhoComesTooClose)
{
    PutFoe("hot", R"("attackBarrier_Range": 60, "attackBarrier_Damage": 30, "skipAttackBarrier_stun": true)");
    Begin();
    Unit& unit = Soldier();
    unit.object->SetLocalPosition({-55, 0});
    Enemy& hot = Put("hot");
    const int before = unit.hp;
    host->Step(3);
    EXPECT_LT(unit.hp, before) << "in every step";
    hot.KnockBackAndStun({}, 1, 1);
    const int stunned = unit.hp;
    host->Step(3);
    EXPECT_EQ(unit.hp, stunned);
    Enemy& fallen = Put("hot");
    fallen.KnockBackAndStun({-100, 0}, 0, 1);
    fallen.hp = 0; // it dies where the push takes it
    host->Step(2);
    EXPECT_EQ(unit.hp, stunned);
}

TEST_F(EnemyFights, SkillsHitSoldiersAndThoseAroundOnceForEach)
{
    PutFoe("caster");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "caster", "executeFirstSkill": ["quake", "9", "1"]})");
    PutRows("EnemySkillTable", R"({"id": "quake", "enum_targetType": "UNIT_NEAR", "targetMaxCount": 2, "damage": 10,
        "ignoreArmor": true, "stunTime": 1, "splashRadius": 500, "splashDamage": 3})");
    Begin({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    std::vector<Unit*>& units = battle->battleUnitList;
    for (std::size_t i = 0; i < 3; ++i)
        units[i]->object->SetLocalPosition({-100 * static_cast<float>(i + 1), 0});
    units[1]->SetState(UnitStance::SHIELD, false);
    const std::vector<int> before{units[0]->hp, units[1]->hp, units[2]->hp};
    Put("caster");
    host->Step();
    EXPECT_EQ(before[0] - units[0]->hp, 10);
    EXPECT_EQ(before[1] - units[1]->hp, 10);
    EXPECT_EQ(before[2] - units[2]->hp, 6);
    EXPECT_TRUE(units[0]->isStun());
    EXPECT_FALSE(units[1]->isStun()) << "he stands behind his shield";
}

TEST_F(EnemyFights, WhatAsksForShieldsIsKeptOffByThem)
{
    PutFoe("mist");
    PutFoe("night");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "mist", "executeFirstSkill": ["Foe_Fog", "9", "1"]},
                                          {"EnemyID": "night", "executeFirstSkill": ["Foe_Hands", "9", "1"]})");
    Begin({"Unit_Swordsman", "Unit_Swordsman"});
    Unit &open = *battle->battleUnitList[0], &guarded = *battle->battleUnitList[1];
    guarded.SetState(UnitStance::SHIELD, false);
    for (const char* caster : {"mist", "night"})
    {
        open.UnitBuffList.clear();
        open.object->SetLocalPosition({-100, 40});
        guarded.object->SetLocalPosition({-100, -40});
        Put(caster);
        Seconds(3);
        EXPECT_EQ(open.UnitBuffList.size(), 1u) << caster;
        EXPECT_EQ(guarded.UnitBuffList.size(), 0u) << caster;
    }
}

// Three who burn stand side by side: one falls, and takes the others with it.
TEST_F(EnemyFights, FireBurstsFromOneToTheNext)
{
    PutFoe("straw", R"("hp": 10, "enemyTag": "straw", "size": 30)");
    PutFoe("oak");
    Begin();
    run->Upgrade("poison", 1, true, true);
    ASSERT_TRUE(run->statusEffect_Fire_Explosion());
    std::vector<Ref<Enemy>> foes;
    for (float x : {0.0f, 40.0f, 80.0f})
    {
        foes.push_back(&Put("straw", x));
        foes.back()->AddStatusEffect(eStatusEffect::FIRE, 60, eStatusEffect_Overlapping::MAX, false);
    }
    foes[0]->SetDamage(50, eStatusEffect::NONE, true);
    host->Step(2);
    EXPECT_TRUE(foes[0] && foes[0]->checkCoWaitAndProcessKill) << "it waits to burst";
    EXPECT_EQ(battle->enemyList.size(), 4u);
    foes[0]->Kill(false, false, false);
    EXPECT_TRUE(foes[0]);
    ASSERT_TRUE(host->StepUntil([&] { return battle->enemyList.size() == 1; }, 5)) << "the others follow";
    EXPECT_EQ(run->GetTagCount("straw"), 0);

    Enemy &beside = Put("oak", 40), &apart = Put("oak", -300), &one = Put("straw", 0);
    one.AddStatusEffect(eStatusEffect::FIRE, 60, eStatusEffect_Overlapping::MAX, false);
    one.SetDamage(50, eStatusEffect::NONE, true);
    host->Step(100);
    EXPECT_GT(run->statusEffect_Fire_Explosion_Damage(), 0);
    EXPECT_EQ(beside.maxHP() - beside.hp, run->statusEffect_Fire_Explosion_Damage());
    EXPECT_EQ(apart.hp, apart.maxHP()) << "too far away";

    Enemy& last = Put("straw", 0);
    last.AddStatusEffect(eStatusEffect::FIRE, 60, eStatusEffect_Overlapping::MAX, false);
    last.SetDamage(50, eStatusEffect::NONE, true);
    host->Step(2);
    ASSERT_TRUE(last.checkCoWaitAndProcessKill);
    battle->OnClick_Clear();
    EXPECT_TRUE(battle->enemyList.empty()) << "the end of a battle takes those who wait, too";
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(outcomes.size(), 1u);
    EXPECT_TRUE(outcomes[0].win);
}

TEST_F(EnemyFights, WhoBurstsOfItsOwnAttackTakesSoldiersWithItAndCountsForNobody)
{
    PutFoe("keg", R"("attack": 20, "attackSpeed": 0.3, "range": 40, "enemyTag": "keg")",
           {{"DEFAULT", R"("kamikaze": true, "attackAngle": 360, "attackAngleRange": 80)"}});
    Begin();
    Soldier().object->SetLocalPosition({-40, 0});
    const int before = Soldier().hp;
    const Ref<Enemy> keg = &Put("keg");
    keg->AddStatusEffect(eStatusEffect::FIRE, 60, eStatusEffect_Overlapping::MAX, false);
    ASSERT_TRUE(host->StepUntil([&] { return !keg; }, 3));
    EXPECT_LT(Soldier().hp, before);
    EXPECT_TRUE(battle->beatenEnemies.empty());
}

TEST_F(EnemyFights, AShieldThatABurstBeatsDownStaysDownUntilTheNextOrder)
{
    PutFoe("keg", R"("attack": 5, "attackSpeed": 1, "range": 40, "moveSpeed": 100)",
           {{"DEFAULT", ""}, {"RUSH", R"("kamikaze": true, "stunTime": 0.3)"}});
    Begin();
    Soldier().object->SetLocalPosition({-150, 0});
    battle->GiveOrder(eUnit_Type::MILITIA, UnitStance::SHIELD);
    ASSERT_EQ(Soldier().state, UnitStance::SHIELD);
    const Ref<Enemy> keg = &Put("keg", 0, 0, {"RUSH"});
    ASSERT_TRUE(host->StepUntil([&] { return !keg || keg->hp <= 0; }, 5));
    Soldier().Stop(false);
    Seconds(1);
    EXPECT_EQ(Soldier().state, UnitStance::DEFAULT);
    battle->GiveOrder(eUnit_Type::MILITIA, UnitStance::SHIELD);
    EXPECT_EQ(Soldier().state, UnitStance::SHIELD);
}

// Who raises the shields as he reads it neither comes too late nor has lowered them again.
TEST_F(EnemyFights, WhoIsAboutToBurstSaysItInTime)
{
    Begin({"Unit_Swordsman"});
    for (const char* id : {"Enemy_ZombieBloated", "Enemy_Bomber"})
    {
        Soldier().SetHP(1000);
        Soldier().object->SetLocalPosition({-250, 0});
        const Ref<Enemy> foe = &Put(id);
        EXPECT_EQ(foe->Texts()[0]->Text(), "") << id;
        ASSERT_TRUE(host->StepUntil([&] { return !foe->Texts()[0]->Text().empty(); }, 10)) << id;
        const float said = battle->playBatteTime;
        ASSERT_TRUE(host->StepUntil([&] { return !foe || foe->hp <= 0; }, 10)) << id;
        EXPECT_NEAR(battle->playBatteTime - said, 1.5f, 0.2f) << id;
    }
}

TEST_F(EnemyFights, AHeavyBlowIsAnnouncedUntilItFalls)
{
    Begin({"Unit_Swordsman"});
    Soldier().SetHP(1000);
    Soldier().object->SetLocalPosition({-90, 0});
    const Enemy& foe = Put("Enemy_Slabbearer");
    const auto says = [&] { return !foe.Texts()[0]->Text().empty(); };
    ASSERT_TRUE(host->StepUntil(says, 10));
    Soldier().object->SetLocalPosition({-250, 0});
    Seconds(0.3f);
    EXPECT_TRUE(says()) << "he is out of its reach for a moment only";
    Soldier().object->SetLocalPosition({-90, 0});
    const int before = Soldier().hp;
    ASSERT_TRUE(host->StepUntil([&] { return Soldier().hp < before; }, 5));
    host->Step();
    EXPECT_FALSE(says());
}
