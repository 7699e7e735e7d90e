#include "engine/core/Engine.h"
#include "projectiles/ProjectileFixture.h"

class ParriedShot : public ProjectileFixture, public testing::WithParamInterface<bool>
{};

// Each way back strikes once, and only where it ends; also while a template's delays still hold the projectile.
TEST_P(ParriedShot, StrikesFoesOnceWhereItLands)
{
    const bool lingers = GetParam();
    RegisterTemplate("Lingering", [lingers](Object& root) {
        Arrow& arrow = root.Add<Arrow>();
        arrow.arrowView = Object::Create("view", &root);
        arrow.delayKillWaitTime = lingers ? 0.2f : 0;
    });
    const std::string columns = R"(, "prefab": "Lingering", "speed": 200, "guidedProjectile": true,
        "parryingMoveSpeed": 500, "parryingDamageAdd": 50, "parryingRadius": 25, "parrying_OnlyLandHit": true)";
    Begin(R"({"id": "near", "enum_moveTypeAfterParrying": "nearbyTarget", "parryingMaxDistance": 300)" + columns +
              R"(}, {"id": "back", "enum_moveTypeAfterParrying": "goback", "parryingMaxDistance": 200)" + columns +
              R"(}, {"id": "front", "enum_moveTypeAfterParrying": "front", "parryingMaxDistance": 200)" + columns +
              R"(}, {"id": "direct", "enum_moveTypeAfterParrying": "direct")" + columns + "}",
          {{0, 0}}, {{400, 0}, {220, 0}, {280, 0}, {100, 0}});
    struct Case
    {
        const char* row;
        float x; // where it lands
        Losses lost;
    };
    for (const Case& expected : {Case{"near", 208, {0, 50, 0, 0}}, Case{"back", 280, {0, 0, 50, 0}},
                                 Case{"front", 280, {0, 0, 50, 0}}, Case{"direct", 100, {0, 0, 0, 50}}})
    {
        SCOPED_TRACE(expected.row);
        for (Enemy* enemy : battle->enemyList)
            enemy->hp = 1000;
        foe(3).hp = std::string(expected.row) == "near" ? 0 : 1000; // the fallen are no aim
        Arrow& shot = *battle->CreateProjectile(foe(), man(), expected.row);
        shot.object->SetLocalPosition({100, 0});
        shot.update_prevPos = {100, 0};
        shot.startPos = {400, 0};
        shot.Parrying({100, 0});
        EXPECT_FALSE(shot.IsAbleParrying());
        Vec3 place;
        host->StepUntil([&] { return place = shot.object->LocalPosition(), shot.isDone; }, 2);
        EXPECT_NEAR(place.x, expected.x, 0.5f);
        ASSERT_TRUE(StepUntilClear());
        foe(3).hp = std::string(expected.row) == "near" ? 1000 : foe(3).hp;
        EXPECT_EQ(LostByFoes(), expected.lost);
        EXPECT_EQ(LostByMen(), (Losses{0}));
    }
}
INSTANTIATE_TEST_SUITE_P(, ParriedShot, testing::Bool());

class ParriedShots : public ProjectileFixture
{};

TEST_F(ParriedShots, WhatWasThrownFromAboveStrikesWhereOneSeesItLand)
{
    Begin(R"({"id": "Shot", "speed": 400, "guidedProjectile": true, "enum_moveTypeAfterParrying": "goback",
              "parryingMoveSpeed": 500, "parryingMaxDistance": 400, "parrying_OnlyLandHit": true})",
          {{0, 0}}, {{300, 0}});
    Arrow& shot = *battle->CreateProjectile(foe(), man(), "Shot");
    shot.object->SetLocalPosition({});
    shot.climbed = -80;
    shot.Parrying({});
    float beside = kFarthest;
    for (; !shot.isDone; host->Step())
        beside = shot.arrowView->Position().x - shot.object->Position().x;
    EXPECT_NEAR(beside, 0, 5);
}

TEST_F(ParriedShots, ALastMomentSavesTheSoldier)
{
    Begin(R"({"id": "Shot", "speed": 400, "guidedProjectile": true, "parrying_AddCheckTime": 0.3,
              "enum_moveTypeAfterParrying": "nearbyTarget", "parryingMoveSpeed": 500, "parryingMaxDistance": 400,
              "parryingDamageAdd": 50, "parryingRadius": 30, "parryingStunTime": 1})",
          {{0, 0}}, {{200, 0}});
    Arrow& shot = *battle->CreateProjectile(foe(), man(), "Shot");
    ASSERT_TRUE(host->StepUntil([&] { return shot.waitDamageTime; }, 2));
    const int charges = battle->parrying.AbleCount();
    ASSERT_TRUE(battle->IsAbleParraying());
    battle->RequestProjectileParrying(man());
    host->Step();
    EXPECT_TRUE(shot.parrying);
    EXPECT_EQ(battle->parrying.AbleCount(), charges - 1);
    EXPECT_FALSE(battle->IsAbleParraying()) << "the next one has to wait";
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByMen(), (Losses{0}));
    EXPECT_EQ(LostByFoes(), (Losses{50}));
    EXPECT_TRUE(foe().isStun());
}
