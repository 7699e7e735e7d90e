#include "units/SoldierFixture.h"

#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/OriginalGameData_PlayerData.h"

// What is done to soldiers, and what becomes of them.

class Soldiers : public SoldierFixture
{};

using State = eUnitState_Type;

TEST_F(Soldiers, HitsCostWhatArmourLeaves)
{
    Unit& unit = Begin();
    Enemy& foe = *battle->enemyList.at(0);
    struct Hit
    {
        int damage;
        Enemy* attacker;
        bool ignoreArmor, relic, retreats;
        int lost;
    };
    for (const Hit& hit : {Hit{10, &foe, false, false, false, 4}, Hit{10, nullptr, true, true, false, 10},
                           Hit{2, nullptr, false, false, false, 1}, Hit{10, &foe, true, false, true, 0}})
    {
        unit.SetHP(100);
        unit.SetBackAction(hit.retreats);
        unit.SetDamage(hit.damage, hit.attacker, hit.ignoreArmor, hit.relic);
        EXPECT_EQ(100 - unit.hp, hit.lost) << hit.damage;
        unit.SetBackAction(false);
    }
    unit.SetHP(30);
    unit.SetHeal2(0.999f);
    EXPECT_EQ(unit.hp, 100);
}

TEST_F(Soldiers, TheFallenAreBeyondHelpAndReportedOnce)
{
    Unit& unit = Begin();
    unit.SetDamage(500, nullptr, true);
    unit.SetHeal(50);
    unit.SetDamage(500, nullptr, true);
    unit.SetBackAction(true);
    EXPECT_EQ(unit.hp, 0);
    ASSERT_TRUE(StepToEnd(5));
    EXPECT_EQ(outcomes[0].fallen.size(), 1u);
    EXPECT_TRUE(outcomes[0].fled.empty());
}

// He has nearly left when he is called back, and could strike his foe from there.
TEST_F(Soldiers, WhoIsCalledBackComesOntoTheField)
{
    Unit& unit = Begin(R"(, "range": 900, "moveSpeed": 60)", R"(, "moveSpeedMul": 1)", FoeAt(200, 0));
    unit.SetBackAction(true);
    unit.KnockBackAndStun({-300, 0}, 1, 1);
    unit.object->SetLocalX(battle->battleGround_minX - 100);
    unit.SetBackAction(false);
    EXPECT_FALSE(unit.isKnockBack() || unit.isStun()) << "nothing stops who runs away";
    Seconds(3);
    EXPECT_GE(unit.object->LocalPosition().x, battle->battleGround_minX);
    EXPECT_LT(battle->enemyList[0]->hp, 500);
}

TEST_F(Soldiers, WhoNeverWalksInAFightComesBackToo)
{
    Unit& unit = Begin(R"(, "moveSpeed": 0)");
    unit.SetBackAction(true);
    unit.object->SetLocalX(battle->battleGround_minX - 60);
    unit.SetBackAction(false);
    Seconds(2);
    EXPECT_GE(unit.object->LocalPosition().x, battle->battleGround_minX);
}

TEST_F(Soldiers, SomeStayOnlyForATime)
{
    Unit& unit = Begin(R"(, "lifeTime": 1)");
    Seconds(0.8f);
    EXPECT_EQ(unit.hp, 100);
    Seconds(0.3f);
    EXPECT_EQ(unit.hp, 0);
}

// Those from battle slots and those behind their shields stay with whom they fight, but not with one outside.
TEST_F(Soldiers, WhoAimsOutOfThePictureTurnsToTheFirstWhoComesIn)
{
    Unit& unit = Begin(R"(, "range": 900)", "", FoeAt(700, 0) + ", " + FoeAt(750, 0));
    Enemy &outside = *battle->enemyList.at(0), &inside = *battle->enemyList.at(1);
    for (const bool isCalled : {true, false})
    {
        SCOPED_TRACE(isCalled);
        unit.battleSlotID = isCalled ? "people" : "";
        outside.spawnScreenOut = inside.spawnScreenOut = true;
        Seconds(0.5f);
        ASSERT_EQ(unit.target, &outside);
        if (!isCalled)
            unit.SetState(State::SHIELD, true);
        inside.spawnScreenOut = false;
        Seconds(0.1f);
        EXPECT_EQ(unit.target, &inside);
    }
}

// His foe is out of the picture: he charges as far as the ground goes, and waits there.
TEST_F(Soldiers, WhoDoesNotGetAheadDoesNotRun)
{
    for (const State stance : {State::DEFAULT, State::RUSH})
    {
        Unit& unit = Begin(R"(, "moveSpeed": 200)");
        unit.SetState(stance, true);
        Seconds(0.5f);
        EXPECT_EQ(unit.anim2->Animation(), stance == State::RUSH ? "Rush" : "Move_LowerBody");
        Seconds(5);
        EXPECT_EQ(unit.anim2->Animation(), "Idle_LowerBody");
        EXPECT_FALSE(unit.flipX);
    }
}

// Orders: taken, kept for later, or refused.
TEST_F(Soldiers, OrdersWaitUntilTheyCanBeObeyed)
{
    Unit& unit = Begin();
    unit.SetState(State::RUSH, true);
    EXPECT_EQ(unit.state, State::RUSH);
    unit.SetState(State::DEFAULT, true); // a charge isn't called off
    EXPECT_EQ(unit.state, State::RUSH);
    unit.SetState(State::SHIELD, true);
    EXPECT_EQ(unit.state, State::SHIELD);
    unit.SetState(State::DEFAULT_NEARBY, true); // he has no row for it
    EXPECT_EQ(unit.state, State::SHIELD);

    unit.KnockBackAndStun({}, 0.3f, 1);
    unit.SetState(State::RUSH, true);
    EXPECT_EQ(unit.state, State::SHIELD);
    Seconds(0.2f);
    EXPECT_EQ(unit.state, State::SHIELD);
    Seconds(0.2f);
    EXPECT_EQ(unit.state, State::RUSH);

    Enemy& foe = *battle->enemyList.at(0);
    unit.SetHook(&foe); // ends the charge
    EXPECT_EQ(unit.state, State::DEFAULT);
    unit.SetState(State::SHIELD, true);
    Seconds(0.1f);
    EXPECT_EQ(unit.state, State::DEFAULT);
    unit.SetHook(nullptr);
    EXPECT_EQ(unit.state, State::SHIELD);

    unit.SetHook(&foe);
    unit.SetState(State::RUSH, true);
    foe.Kill(true, true, false);
    unit.SetHook(nullptr);
    EXPECT_EQ(unit.state, State::RUSH) << "who held him has fallen";

    unit.isOnlyRush_IgnoreUserInputState = true;
    unit.SetState(State::SHIELD, true);
    unit.SetState(State::DEFAULT, false); // the charge is over
    Seconds(0.1f);
    unit.SetState(State::RUSH, true);
    unit.KnockBackAndStun({}, 0.1f, 1);
    Seconds(0.2f);
    EXPECT_EQ(unit.state, State::RUSH) << "an order that he could obey replaces the one that waited";
}

// Each has an effect of its own as it begins, and leads to the other.
TEST_F(Soldiers, AStanceMayLeadIntoTheNextButNotRoundInACircle)
{
    PutRows("UnitTable", R"({"id": "restless", "hp": 100})");
    PutRows("UnitStateTable", R"(
        {"unitID": "restless", "enum_state": "DEFAULT", "addEffect_Range": 900, "addEffect_Damage": 7,
         "enum_addEffect_ChangeState": "RUSH"},
        {"unitID": "restless", "enum_state": "RUSH", "addEffect_Range": 900, "addEffect_Damage": 5})");
    Unit& unit = Begin("", "", FoeAt(300, 0));
    unit.Init("restless", State::DEFAULT, 0, false, "");
    unit.SetState(State::RUSH, true);
    host->Step(2);
    EXPECT_EQ(battle->enemyList.at(0)->hp, 500 - 5 - 7);
}

TEST_F(Soldiers, StarsOfAnotherStandBeforeWhoIsStunnedNow)
{
    Unit& unit = Begin();
    host->Step();
    unit.stun->SetSortingOrder(-5000); // far behind
    unit.stun->Despawn();
    unit.Init("Unit_Test", State::DEFAULT, 0, false, "");
    unit.KnockBackAndStun({}, 1, 1);
    host->Step(2);
    std::vector<ParticleSystem*> stars;
    unit.stun->object->Collect(stars);
    ASSERT_FALSE(stars.empty());
    EXPECT_GT(stars[0]->SortingOrder(), unit.anim2->SortingOrder());
}

TEST_F(Soldiers, PushesNeverCancelAndStayOnTheGround)
{
    Unit& unit = Begin();
    const float weight = GameProcess::playerData().knockBackWeight2;
    unit.KnockBackAndStun({5 / weight, 0}, 0, 1);
    unit.KnockBackAndStun({-3 / weight, 0}, 0, 1);
    EXPECT_NEAR(unit.knockBackPower.x, 5, 0.001f);
    unit.KnockBackAndStun({0, 5 / weight}, 0, 1);
    EXPECT_NEAR(unit.knockBackPower.Length(), 5, 0.001f);
    EXPECT_NEAR(unit.knockBackPower.x, unit.knockBackPower.y, 0.001f);

    unit.KnockBackAndStun({-90000, 20}, 0.5f, 1, true); // stuns and lifts
    Seconds(0.1f);
    EXPECT_GT(unit.height, 0);
    EXPECT_EQ(unit.object->LocalPosition().x, battle->battleGround_minX);
    unit.KnockBackAndStun({}, 0.1f, 1); // a shorter stun changes nothing
    EXPECT_TRUE(unit.isStun_Ice);
    Seconds(3);
    EXPECT_FALSE(unit.isKnockBack() || unit.isStun());
    EXPECT_EQ(unit.height, 0);

    unit.SetHook(battle->enemyList.at(0));
    unit.KnockBackAndStun({500, 0}, 1, 1);
    EXPECT_TRUE(unit.isStun());
    EXPECT_FALSE(unit.isKnockBack());
}

TEST_F(Soldiers, BuffsAreFoldedInTheirOrderAndForgottenWithThem)
{
    PutRows("UnitBuffTable", R"(
        {"id": "set", "changeValueNames": ["armor"], "changeValueOverlaps": ["REPLACE"], "changeValue": [10]},
        {"id": "add", "changeValueNames": ["armor", "addEffect_stunTime"], "changeValueOverlaps": ["ADD", "ADD"],
         "changeValue": [3.7, 1.9]},
        {"id": "haste", "changeValueNames": ["moveSpeed", "attackSpeed", "immune_Stun", "statusEffect"],
         "changeValueOverlaps": ["ADD", "MAX", "OR", "ADD"], "changeValue": [0.5, 0.4, 1, 0],
         "changeStrValue": ["", "", "", "fire"]},
        {"id": "behind", "enum_conditionUnitState": "SHIELD", "changeValueNames": ["armor"],
         "changeValueOverlaps": ["ADD"], "changeValue": [50]},
        {"id": "bond", "endCondition_ParentDead": true, "changeValueNames": ["armor"],
         "changeValueOverlaps": ["REPLACE"], "changeValue": [77]},
        {"id": "calm", "enum_changeState": "DEFAULT"}, {"id": "guard", "enum_changeState": "SHIELD"},
        {"id": "near", "enum_changeState": "DEFAULT_NEARBY"})");
    Unit& unit = Begin(R"(, "moveSpeed": 2)", R"(, "addEffect_stunTime": 0.5)");
    auto give = [&](std::initializer_list<const char*> ids) {
        for (const char* id : ids)
            unit.AddBuff(id, 0.5f);
        Seconds(0.02f);
    };
    Enemy& caster = *battle->enemyList.front();
    unit.AddBuff("bond", 0, nullptr, &caster);
    Seconds(0.1f);
    EXPECT_EQ(unit.armor(), 77);
    caster.Kill(true, true, false);
    Seconds(0.1f);
    EXPECT_NE(unit.armor(), 77) << "it ends with him who cast it";

    give({"set", "add", "behind"});
    EXPECT_EQ(unit.armor(), 13);
    EXPECT_FLOAT_EQ(unit.addEffect_stunTime(), 1.5f);
    Seconds(0.6f);
    give({"add", "set"});
    EXPECT_EQ(unit.armor(), 10);
    unit.otherMoveSpeedScale = 2;
    give({"haste"});
    EXPECT_FLOAT_EQ(unit.moveSpeed(), 5);
    EXPECT_FLOAT_EQ(unit.attackSpeed(), 1);
    EXPECT_TRUE(unit.immune_Stun());
    EXPECT_EQ(unit.statusEffect(), eStatusEffect::FIRE);

    // Of those that force a stance the last one counts that he can take; he keeps it and strikes on.
    give({"calm", "guard", "near"});
    EXPECT_EQ(unit.state, State::SHIELD);
    unit.attackTime = 0.5f;
    Seconds(0.1f);
    EXPECT_GT(unit.attackTime, 0.5f);

    unit.Init("Unit_Test", State::DEFAULT, 0, false, "");
    EXPECT_EQ(unit.armor(), 3);
    EXPECT_FALSE(unit.immune_Stun());
    Seconds(0.7f);
    EXPECT_EQ(unit.state, State::DEFAULT);
}

// The shield says that he neither walks nor strikes.
TEST_F(Soldiers, NoBuffUndoesWhatAStanceHasSettled)
{
    PutRows("UnitBuffTable", R"(
        {"id": "cold", "changeValueNames": ["moveSpeed", "attackSpeed"], "changeValueOverlaps": ["ADD", "ADD"],
         "changeValue": [-24, 0.6]},
        {"id": "drum", "changeValueNames": ["moveSpeed", "attackSpeed"], "changeValueOverlaps": ["ADD", "ADD"],
         "changeValue": [26, -0.8]},
        {"id": "told", "changeValueNames": ["moveSpeed", "attackSpeed"], "changeValueOverlaps": ["REPLACE", "MIN"],
         "changeValue": [7, 0.1]})");
    PutRows("UnitTable", R"({"id": "guard", "hp": 100, "moveSpeed": 60, "attackSpeed": 1})");
    PutRows("UnitStateTable", R"({"unitID": "guard", "enum_state": "DEFAULT"},
        {"unitID": "guard", "enum_state": "SHIELD", "moveSpeedMul": 0, "attackSpeedMul": 0})");
    Unit& unit = Begin();
    struct Case
    {
        State stance;
        std::vector<const char*> buffs;
        float speed, interval;
    };
    for (const Case& it : {Case{State::DEFAULT, {"cold"}, 36, 1.6f}, Case{State::DEFAULT, {"cold", "cold"}, 30, 2.2f},
                           Case{State::DEFAULT, {"drum", "drum"}, 112, 0.5f}, Case{State::DEFAULT, {"told"}, 7, 0.1f},
                           Case{State::DEFAULT, {"told", "cold"}, 7, 0.7f}, Case{State::SHIELD, {"cold"}, 0, 0},
                           Case{State::SHIELD, {"drum"}, 0, 0}, Case{State::SHIELD, {"told", "drum"}, 7, 0}})
    {
        SCOPED_TRACE(std::string(NameOf(it.stance)) + " " + it.buffs.front());
        unit.Init("guard", it.stance, 0, false, "");
        for (const char* id : it.buffs)
            unit.AddBuff(id, 0);
        host->Step();
        EXPECT_FLOAT_EQ(unit.moveSpeed(), it.speed);
        EXPECT_FLOAT_EQ(unit.attackSpeed(), it.interval);
    }
}

TEST_F(Soldiers, WhoStrikesHarderChargesHarderByTheSameShare)
{
    PutRows("UnitBuffTable", R"({"id": "rage", "changeValueNames": ["attackMul"], "changeValueOverlaps": ["ADD"],
                                 "changeValue": [0.5]})");
    PutRows("UnitTable", R"({"id": "guard", "hp": 100, "attack": 100})");
    PutRows("UnitStateTable", R"({"unitID": "guard", "enum_state": "DEFAULT"},
        {"unitID": "guard", "enum_state": "RUSH", "attackMul": 0.25})");
    Unit& unit = Begin();
    for (const auto& [stance, attack] : {std::pair(State::DEFAULT, 150), std::pair(State::RUSH, 37)})
    {
        unit.Init("guard", stance, 0, false, "");
        unit.AddBuff("rage", 0);
        host->Step();
        EXPECT_EQ(unit.attack(), attack);
    }
}

TEST_F(Soldiers, BuffsCanCommandAndKill)
{
    PutRows("UnitBuffTable", R"({"id": "deaf", "ignoreUserOrder": true}, {"id": "aim", "targetChange": true},
                                {"id": "doom", "killUnitEndBuff": true})");
    Unit& unit = Begin("", "", FoeAt(0, 0) + "," + FoeAt(100, 0));
    unit.AddBuff("deaf", 0.2f);
    unit.AddBuff("aim", 0.2f, nullptr, nullptr, battle->enemyList.at(1));
    unit.AddBuff("doom", 0.4f);
    unit.SetState(State::SHIELD, true);
    Seconds(0.1f);
    EXPECT_EQ(unit.state, State::DEFAULT);
    EXPECT_EQ(unit.target, battle->enemyList.at(1));
    Seconds(0.2f);
    EXPECT_EQ(unit.state, State::DEFAULT) << "such an order is lost";
    EXPECT_EQ(unit.target, battle->enemyList.at(0));
    EXPECT_EQ(unit.hp, 100);
    Seconds(0.2f);
    EXPECT_EQ(unit.hp, 0);
}

TEST_F(Soldiers, TheFlashOfAHitEndsOnTheWayBack)
{
    Unit& unit = Begin();
    unit.SetDamage(90, nullptr, true);
    unit.OnClickBack();
    host->Step();
    EXPECT_FALSE(unit.GetOverlayColor() == battle->unitDefaultOverlayColor);
    Seconds(1);
    ASSERT_TRUE(unit.backAction);
    EXPECT_EQ(unit.GetOverlayColor(), battle->unitDefaultOverlayColor);
}

TEST_F(Soldiers, ARetreatStandsStillWithTheBattle)
{
    Unit& unit = Begin();
    unit.SetHP(10);
    unit.OnClickBack();
    EXPECT_EQ(unit.state, State::BACK);
    unit.OnClickBack();
    EXPECT_EQ(unit.state, State::DEFAULT);
    unit.OnClickBack();
    ASSERT_TRUE(unit.backAction);
    OpenMenu(true);
    Seconds(4);
    EXPECT_TRUE(outcomes.empty());
    OpenMenu(false);
    ASSERT_TRUE(StepToEnd(6));
    EXPECT_EQ(outcomes[0].fled, std::vector<std::string>{"Unit_Test:10"});
}
