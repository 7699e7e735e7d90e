#include "enemies/EnemyField.h"

#include "engine/agents/Agent.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Label.h"

#include <algorithm>

// Whom a foe fights, how it comes near, and what it does by its health.

using Stance = eEnemyState_Type;

class EnemyTargets : public EnemyField
{
protected:
    Unit& Soldier(std::size_t place, float x, float y)
    {
        Unit& unit = *battle->battleUnitList.at(place);
        unit.object->SetLocalPosition({x, y});
        return unit;
    }
};

TEST_F(EnemyTargets, TheNearestCountsAndArchersForThoseWhoWantThem)
{
    PutFoe("any", R"("range": 5)");
    PutFoe("hunter", R"("range": 5, "archerFirstTargeting": true)");
    PutFoe("guardian", R"("type": 1, "range": 900, "attackSpeed": 100, "neighboringAttackRange": 60)",
           {{"DEFAULT", ""}, {"DEFAULT_NEARBY", ""}});
    Begin({"Unit_Swordsman", "Unit_Swordsman", "Unit_Archer"});
    std::ranges::stable_sort(battle->battleUnitList, {}, [](const Unit* unit) { return unit->type(); });
    Unit &first = Soldier(0, -50, 0), &second = Soldier(1, 150, 0), &archer = Soldier(2, -250, 0);
    Enemy &any = Put("any", 50), &hunter = Put("hunter", 50, 20), &guardian = Put("guardian", 0, 130);
    host->Step();
    EXPECT_TRUE(any.target == &second) << "of two who are as near the later one";
    EXPECT_TRUE(hunter.target == &archer);
    EXPECT_EQ(guardian.state, Stance::DEFAULT);

    first.object->SetLocalPosition({10, 100});
    host->Step();
    EXPECT_EQ(guardian.state, Stance::DEFAULT_NEARBY) << "it turns to who comes close";
    EXPECT_TRUE(guardian.target == &first);
    first.object->SetLocalPosition({-200, 0});
    host->Step();
    EXPECT_EQ(guardian.state, Stance::DEFAULT);

    archer.Kill(true);
    host->Step(2);
    EXPECT_FALSE(hunter.target == &archer);
}

TEST_F(EnemyTargets, ItWalksInWaitsAndMeetsItsTarget)
{
    PutFoe("foe", R"("moveSpeed": 100, "range": 50)");
    Begin();
    Unit& unit = Soldier(0, 0, 0);
    const float entrance = battle->maxXInCamera * 1.3f;
    Enemy &atEdge = Put("foe", entrance, -90), &foe = Put("foe", entrance + 60, 0);
    EXPECT_FALSE(atEdge.spawnScreenOut);
    EXPECT_TRUE(foe.spawnScreenOut);
    host->Step(20);
    EXPECT_FALSE(foe.target);
    EXPECT_NEAR(foe.object->LocalPosition().x, entrance + 20, 3);
    ASSERT_TRUE(host->StepUntil([&] { return foe.meetTarget; }, 10));
    EXPECT_TRUE(foe.target == &unit);
    EXPECT_NEAR(unit.GetDistance(foe.object->LocalPosition()), 50, 3);
    EXPECT_TRUE(foe.flipX) << "and looks at him";
}

TEST_F(EnemyTargets, AWaveWalksInSideBySide)
{
    PutFoe("foe", R"("moveSpeed": 100, "range": 50, "size_collider1": 40)");
    Begin();
    Soldier(0, -200, 0);
    const float outside = battle->maxXInCamera * 1.3f + 150;
    Enemy &first = Put("foe", outside), &second = Put("foe", outside);
    ASSERT_TRUE(host->StepUntil([&] { return !first.spawnScreenOut && !second.spawnScreenOut; }, 10));
    EXPECT_GT((first.object->LocalPosition() - second.object->LocalPosition()).Length(), 25);
}

TEST_F(EnemyTargets, WhatSlowsItDownIsFeltOnItsWay)
{
    PutFoe("rusher", R"("moveSpeed": 50, "range": 10)", {{"DEFAULT", ""}, {"RUSH", R"("moveSpeedMul": 4)"}});
    PutRows("EnemyBuffTable", R"({"id": "mud", "changeValueNames": ["moveSpeed_LastMul"],
        "changeValueOverlaps": ["REPLACE"], "changeValue": [0.5]})");
    Begin();
    Soldier(0, -300, 0);
    Enemy& rusher = Put("rusher", 300, 0, {"RUSH"});
    host->Step(5);
    const auto speed = [&] { // of the last step
        const float before = rusher.object->LocalPosition().x;
        host->Step();
        return (before - rusher.object->LocalPosition().x) / kFixedStep;
    };
    EXPECT_NEAR(speed(), 200, 0.1f);
    rusher.BreakOff(true, false); // as thunder does
    ASSERT_EQ(rusher.state, Stance::DEFAULT);
    EXPECT_NEAR(speed(), 50, 0.1f);
    EXPECT_EQ(rusher.anim2->Animation(), "Move_LowerBody");
    rusher.AddBuff({}, &rusher, "mud", 9);
    EXPECT_NEAR(speed(), 25, 0.1f);
}

TEST_F(EnemyTargets, ThoseInOnePlacePartAndNobodyLeavesThePicture)
{
    PutFoe("foe", R"("moveSpeed": 100, "range": 50, "size_collider1": 40)");
    Begin({"Unit_Captain", "Unit_Captain"});
    const float edge = battle->battleGround_minX;
    Unit& unit = Soldier(0, 0, 0);
    Soldier(1, edge - 200, 0);
    Enemy &first = Put("foe", 60), &second = Put("foe", 60), &strayed = Put("foe", edge + 50);
    Seconds(4);
    EXPECT_GT((first.object->LocalPosition() - second.object->LocalPosition()).Length(), 25);
    for (const Enemy* enemy : {&first, &second})
        EXPECT_TRUE(enemy->meetTarget && enemy->target == &unit) << "and both fight on";
    EXPECT_FLOAT_EQ(strayed.object->LocalPosition().x, edge);
}

TEST_F(EnemyTargets, WhomALineKeepsFromItsTargetFightsTheLine)
{
    PutFoe("hunter", R"("range": 60, "moveSpeed": 50, "size_collider1": 59, "archerFirstTargeting": true)");
    std::vector<std::string> party(9, "Unit_Captain");
    party.push_back("Unit_Archer");
    Begin(party);
    std::ranges::stable_sort(battle->battleUnitList, {}, [](const Unit* unit) { return unit->type(); });
    for (std::size_t i = 0; i < 9; ++i)
        Soldier(i, 0, battle->battleGround_minY + 75 * static_cast<float>(i)).rvoController->SetRadius(30);
    const Unit& archer = Soldier(9, -250, 0);
    Enemy& hunter = Put("hunter", 150);
    host->Step(2);
    ASSERT_TRUE(hunter.target == &archer);
    ASSERT_TRUE(host->StepUntil([&] { return hunter.meetTarget; }, 5));
    const Unit* inTheWay = hunter.target.Get();
    EXPECT_NE(inTheWay, &archer);
    Seconds(2);
    EXPECT_TRUE(hunter.meetTarget && hunter.target == inTheWay) << "and stays with him";
}

TEST_F(EnemyTargets, OneThatFailsDoesNotHoldUpTheOthers)
{
    PutFoe("broken", R"("errorCheck": true, "makeErrorCount": 2, "moveSpeed": 100)");
    PutFoe("sound", R"("moveSpeed": 100)");
    Begin();
    LogCapture log;
    Put("broken", 200, 50);
    Enemy& sound = Put("sound", 200, -50);
    host->Step(10);
    EXPECT_EQ(log.Count("enemy process err1 - 1//"), 1);
    EXPECT_EQ(log.Count("enemy process err2 - broken DEFAULT 100"), 1);
    EXPECT_LT(sound.object->LocalPosition().x, 190);
}

TEST_F(EnemyTargets, PatternsFollowTheHealthAndBeginOnce)
{
    PutFoe("boss");
    PutFoe("guard", R"("tag_skill": ["guard"])");
    PutRows("EnemyActionPatternTable", R"(
        {"EnemyID": "boss", "hp": [0.5, 1], "executeSkillList_Order": ["steel", "0.2", "0", "mend", "0.2", "0"]},
        {"EnemyID": "boss", "hp": [0, 0.5], "executeSkillList_Order": ["late", "9", "0"]})");
    PutRows("EnemySkillTable", R"(
        {"id": "steel", "enum_targetType": "ENEMY_ALLANDNEWSPAWN", "targetTag": ["guard"], "buffs": ["steel"]},
        {"id": "mend", "enum_targetType": "ENEMY_WARNING", "targetTag": ["guard"], "targetMaxCount": 1, "heal": 30},
        {"id": "late", "enum_targetType": "THIS", "delayExecuteSkill": 0.2, "prevViewText": "!", "buffs": ["steel"]})");
    PutRows("EnemyBuffTable",
            R"({"id": "steel", "changeValueNames": ["armor"], "changeValueOverlaps": ["ADD"], "changeValue": [7]})");
    Begin();
    Enemy &boss = Put("boss"), &guard = Put("guard", 0, 50), &weak = Put("guard", 0, -50);
    weak.hp = 20;
    guard.hp = 60;
    host->Step();
    EXPECT_EQ(guard.armor(), 7);
    EXPECT_EQ(boss.armor(), 0) << "it helps others";
    Enemy& newcomer = Put("guard", 60, 0);
    EXPECT_EQ(newcomer.armor(), 7) << "and those who come later";
    host->Step(11);
    EXPECT_EQ(guard.armor(), 0) << "what a step gives goes with it";
    EXPECT_EQ(weak.hp, 50);
    EXPECT_EQ(guard.hp, 60) << "only the weakest";

    boss.hp = 50;
    host->Step(5);
    boss.KnockBackAndStun({}, 0.5f, 1);
    host->Step(20);
    EXPECT_EQ(boss.armor(), 0) << "a stun holds up what is coming";
    host->Step(15);
    EXPECT_EQ(boss.armor(), 7);
    boss.hp = 100;
    weak.hp = 20;
    host->Step(30);
    EXPECT_EQ(weak.hp, 20) << "a pattern that was left doesn't come back";
    boss.Kill(true, true, false);
    EXPECT_EQ(Put("guard", 60, 50).armor(), 0) << "who comes after its death gets nothing from it";
}

// Nobody could keep it from what it does out there.
TEST_F(EnemyTargets, ItsPatternsWaitUntilItHasComeIntoThePicture)
{
    PutFoe("caller", R"("moveSpeed": 300)");
    PutFoe("thrower", R"("moveSpeed": 300)");
    PutRows("EnemyActionPatternTable",
            R"({"EnemyID": "caller", "executeSkillList_Order": ["rest", "0.3", "0", "steel", "9", "0"]},
               {"EnemyID": "thrower", "executeSkillList_Order": ["late", "9", "0"]})");
    PutRows("EnemySkillTable", R"({"id": "rest", "enum_targetType": "NONE"},
        {"id": "steel", "enum_targetType": "THIS", "buffs": ["steel"]},
        {"id": "late", "enum_targetType": "THIS", "buffs": ["steel"], "delayExecuteSkill": 0.3})");
    PutRows("EnemyBuffTable",
            R"({"id": "steel", "changeValueNames": ["armor"], "changeValueOverlaps": ["ADD"], "changeValue": [7]})");
    Begin();
    for (const char* id : {"caller", "thrower"})
    {
        SCOPED_TRACE(id);
        const Enemy& foe = Put(id, 900);
        ASSERT_TRUE(foe.spawnScreenOut);
        ASSERT_TRUE(host->StepUntil([&] { return !foe.spawnScreenOut; }, 5));
        EXPECT_EQ(foe.armor(), 0);
        Seconds(0.4f);
        EXPECT_EQ(foe.armor(), 7);
    }
}

TEST_F(EnemyTargets, OfSeveralWhoDoTheSameTheHighestSaysIt)
{
    PutFoe("bearer");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "bearer", "executeSkillList_Order": ["slab", "9", "0"]})");
    PutRows("EnemySkillTable", R"({"id": "slab", "enum_targetType": "NONE", "delayExecuteSkill": 2,
                                   "prevViewText": "foe_slab"})");
    Begin();
    const Enemy& low = Put("bearer", 0, -50);
    Enemy& high = Put("bearer", 0, 50);
    const auto says = [](const Enemy& foe) { return !foe.Texts()[0]->Text().empty() && foe.Texts()[0]->IsEnabled(); };
    host->Step(10);
    EXPECT_TRUE(says(high));
    EXPECT_FALSE(says(low));
    high.Kill(true, true, false);
    host->Step(10);
    EXPECT_TRUE(says(low)) << "it still does it";
}

TEST_F(EnemyTargets, WhatSeveralAreUnderIsReadOnce)
{
    PutFoe("knight");
    PutRows("EnemyBuffTable", R"({"id": "order", "alwaysText": "foe_slab"})");
    Begin();
    Enemy* const knights[] = {&Put("knight", 0, 50), &Put("knight", 0, -50)};
    const auto read = [&] {
        return std::ranges::count_if(knights, [](const Enemy* knight) {
            return !knight->Texts()[0]->Text().empty() && knight->Texts()[0]->IsEnabled();
        });
    };
    knights[0]->AddBuff(nullptr, knights[0], "order", 1);
    knights[1]->AddBuff(nullptr, knights[1], "order", 100);
    host->Step(2);
    EXPECT_EQ(read(), 1);
    host->Step(100);
    EXPECT_EQ(read(), 1) << "the other is still under it";
}

TEST_F(EnemyTargets, WhatASkillShowsAboutItStaysUntilAnotherEndsIt)
{
    PutFoe("eater");
    PutRows("EnemyActionPatternTable",
            R"({"EnemyID": "eater", "executeSkillList_Order": ["Foe_Swallow", "2", "0", "Foe_Wait", "2", "0"]})");
    Begin();
    const Object& shown = *Put("eater").object->Find("added");
    host->Step(90);
    EXPECT_TRUE(shown.IsActive());
    EXPECT_GT(shown.Get<ParticleSystem>()->Count(), 0);
    host->Step(90);
    EXPECT_FALSE(shown.IsActive());
}

// The animation that the body and the upper half play
TEST_F(EnemyTargets, ItsPoseTellsWhatItDoes)
{
    PutFoe("foe", R"("moveSpeed": 60, "range": 20, "attack": 1, "attackSpeed": 1, "anim_AttackTiming": 0.5,
                     "AttackReady_Move_WaitFrame": 2, "AttackReady_Move_WaitTime": 0.3, "waitFirstAttack": false)");
    Begin();
    Soldier(0, -200, 0);
    Enemy& foe = Put("foe", 140);
    const auto shows = [&foe](std::string_view body, std::string_view upper) {
        return foe.anim2->Animation() == body &&
               (upper.empty() ? !foe.anim2_Upper->object->IsActive() : foe.anim2_Upper->Animation() == upper);
    };
    host->Step(10); // it sets off
    EXPECT_TRUE(shows("Move_LowerBody", "Move_UpperBody"));
    foe.KnockBackAndStun({300, 0}, 1, 1);
    host->Step(4);
    EXPECT_TRUE(shows("Knockback", ""));
    ASSERT_TRUE(host->StepUntil([&] { return !foe.isKnockBack(); }, 2));
    host->Step(2);
    EXPECT_EQ(foe.anim2->Speed(), 0) << "stunned on the ground it is frozen";
    ASSERT_TRUE(host->StepUntil([&] { return foe.anim2_Upper->Animation() == "AttackReady_UpperBody"; }, 9));
    EXPECT_FALSE(foe.meetTarget) << "it lifts its weapon on the way";
    EXPECT_NEAR(foe.attackSpeed() - foe.mAttackTime, 0.3f, 0.05f);
    ASSERT_TRUE(host->StepUntil([&] { return foe.attackCount > 0; }, 3));
    EXPECT_TRUE(shows("Idle_LowerBody", "Attack_UpperBody"));
}

// A boss shows what is coming, also in the middle of its way.
TEST_F(EnemyTargets, StepsOfAPatternHaveTheirOwnPoses)
{
    PutFoe("boss", R"("moveSpeed": 10, "anim_Attack_OnlyUpperBody": true)");
    PutRows("EnemyActionPatternTable", R"({"EnemyID": "boss", "executeSkillList_Order": ["Foe_Wait", "0.4", "0",
        "Foe_Wait", "0.6", "0"], "executeSkill_anim": ["", "", "", "0", "", "0", "", "Rush", "Parrying", "0.3", "", "0"]})");
    Begin();
    Enemy& boss = Put("boss", 200);
    host->Step(10); // it sets off
    std::vector<std::string> poses;
    for (int frame = 0; frame < 60; ++frame)
    {
        host->Step();
        if (poses.empty() || poses.back() != boss.anim2->Animation())
            poses.push_back(boss.anim2->Animation());
    }
    EXPECT_EQ(poses, (std::vector<std::string>{"Move_LowerBody", "Parrying", "Rush", "Move_LowerBody"}));
}

TEST_F(EnemyTargets, BlowsAndShotsComeToTheirEnd)
{
    PutFoe("foe", R"("range": 60, "moveSpeed": 60, "attack": 1, "attackSpeed": 3, "anim_AttackTiming": 0.5)");
    PutFoe("archer", R"("enum_type": "ARCHER", "animSkeleton": "raider-archer", "range": 900, "projectile": "FoeArrow",
                        "attackSpeed": 9, "attackSpeed_First": 0.1)");
    Begin();
    Soldier(0, -50, 0);
    Enemy &foe = Put("foe", 60), &archer = Put("archer", 200);
    ASSERT_TRUE(host->StepUntil([&] { return archer.anim2->Animation() == "Shot"; }, 2));
    archer.PauseAnim2();
    EXPECT_TRUE(host->StepUntil([&] { return archer.anim2->Animation() == "Idle_LowerBody"; }, 1))
        << "also when a scene has held it up";
    ASSERT_TRUE(host->StepUntil([&] { return foe.anim2_Upper->Animation() == "Attack_UpperBody"; }, 4));
    EXPECT_TRUE(host->StepUntil([&] { return foe.anim2_Upper->Animation() == "Idle_UpperBody"; }, 1));

    foe.object->SetLocalX(200);
    host->Step(10);
    EXPECT_EQ(foe.anim2->Animation(), "Move_LowerBody") << "it doesn't glide after him";
    battle->battleUnitList[0]->backAction = true;
    host->Step(3);
    EXPECT_EQ(foe.anim2->Animation(), "Idle_LowerBody") << "it doesn't walk on the spot when nobody is left";
}
