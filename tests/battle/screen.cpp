#include "battle/BattleFixture.h"

#include "battle/InputManager.h"
#include "battle/hud/KeptTap.h"
#include "enemies/Enemy.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/SpriteRange.h"

// The battle's screen follows the battle, and its buttons reach it.
TEST_F(BattleFixture, TheScreenShowsWavesScenesAndTheEmptyField)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [10, 0], "wave1List": ["far"], "startText_Wave2": "More!"})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 3000})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    run->SetBattleSlotUnitAndCallCount("swordman", 1);
    GameDataManager::Instance().selectLanguage = eLanguages::ENGLISH;
    StartBattle("calm");
    EXPECT_TRUE(battle->hudCover->object->IsActive()) << "nobody presses what can't be used";
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }));
    host->Step(250);
    EXPECT_EQ(battle->panel_UI->Alpha(), 1);
    EXPECT_FALSE(battle->hudCover->object->IsActive());
    EXPECT_NEAR(battle->sprite_StageTime->FillAmount(), 0.5f, 0.01f);

    ASSERT_TRUE(host->StepUntil([this] { return battle->viewNextWaveDirection; }, 6));
    EXPECT_TRUE(battle->hudCover->object->IsActive()) << "nobody presses what can't be used";
    EXPECT_TRUE(battle->label_NextWave2->object->IsActive() && !battle->label_NextWave->object->IsActive());
    EXPECT_EQ(battle->label_NextWave2->Text(), "More!");
    ASSERT_TRUE(host->StepUntil([this] { return !battle->pause(); }, 6));
    EXPECT_FALSE(battle->label_NextWave2->object->IsActive());

    battle->battleUnitList[0]->Kill(false);
    ASSERT_TRUE(host->StepUntil([this] { return battle->unit0Window->IsActive(); }, 1));
    EXPECT_EQ(battle->label_Unit0RetreatInfo->Text(), "Retreat now, and Mara will not come back.");
    EXPECT_EQ(battle->unit0Panel->object->Child("unit0Text")->Get<Label>()->Text(),
              "Nobody got away. Call your reserves:\nretreat now, and the journey ends.");
    host->Click("unit0Window_RetreatButton");
    EXPECT_FALSE(battle->unit0Retreat) << "nobody has read it yet";
    host->Step(60);
    EXPECT_TRUE(host->Click("unit0Window_RetreatButton"));
    EXPECT_TRUE(StepToEnd(1));
    GameDataManager::Instance().selectLanguage = eLanguages::KOREAN;
}

TEST_F(BattleFixture, ARingTellsWhenToRaiseTheShields)
{
    PutRows("StageTable", R"({"id": "toll", "stageTimes": [0], "wave1List": ["toll"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "toll", "enemyID": "Enemy_Raider", "x": 3000})");
    withScreen = true;
    StartRun({"Unit_Captain"});
    StartFight("toll");
    host->Step(2);
    EXPECT_FALSE(battle->parryReady->object->IsActive());
    Enemy& raider = *battle->enemyList[0];
    raider.SetState(eEnemyState_Type::RUSH);
    raider.object->SetLocalPosition(battle->battleUnitList[0]->object->LocalPosition() + Vec3(160, 0));
    host->Step();
    EXPECT_TRUE(battle->parryReady->object->IsActive()) << "a charge comes near";
    ASSERT_TRUE(battle->parryReadyOnGround);
    EXPECT_EQ(battle->parryReadyOnGround->object->LocalPosition(), battle->battleUnitList[0]->object->LocalPosition());
    const float wide = battle->parryReady->object->LocalScale().x;
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
    host->Step(5);
    EXPECT_EQ(battle->parrying.LogCount(), 0) << "too early";
    EXPECT_TRUE(battle->parryReady->object->IsActive()) << "they can be raised anew";
    EXPECT_LT(battle->parryReady->object->LocalScale().x, wide);
    ASSERT_TRUE(host->StepUntil([this] { return battle->parryReady->object->LocalScale().x <= 1; }, 1));
    battle->GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::SHIELD);
    host->Step(2);
    EXPECT_EQ(battle->parrying.LogCount(), 1) << "it had closed";
    EXPECT_FALSE(battle->parryReady->object->IsActive() || battle->parryReadyOnGround) << "they have to rest";
}

TEST_F(BattleFixture, AGiantsBlowIsFeltForAMoment)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["giant"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "giant", "enemyID": "Enemy_Giant", "x": 100})");
    StartRun({"Unit_Captain"});
    StartFight("calm");
    battle->battleUnitList[0]->hp = 1'000'000;
    auto isShaken = [this] { return battle->camera_Unit->viewportY != 0; };
    EXPECT_TRUE(host->StepUntil(isShaken, 20));
    EXPECT_TRUE(host->StepUntil([&] { return !isShaken(); }, 1));
}

TEST(InputManager, TellsFingersThatStayFromThoseThatComeAndGo)
{
    Host host;
    host.Press({10, 0}, 4);
    host.Press({20, 0}, 7);
    host.Step();
    EXPECT_TRUE(InputManager::GetTouchDown() && !InputManager::IsMultiTouch());
    host.Move({15, 0}, 4);
    host.Step();
    EXPECT_TRUE(!InputManager::GetTouchDown() && InputManager::IsMultiTouch());
    EXPECT_EQ(InputManager::GetTouchID(), 4);
    EXPECT_EQ(InputManager::InputPosition(), (Vec2{15, 0}));
    host.Release({15, 0}, 4);
    host.Step();
    EXPECT_TRUE(InputManager::GetTouchUp() && !InputManager::IsMultiTouch());
    EXPECT_EQ(InputManager::InputPosition(), (Vec2{20, 0}));
}
