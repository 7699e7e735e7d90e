#include "engine/core/Engine.h"
#include "projectiles/ProjectileFixture.h"

class Hits : public ProjectileFixture
{};

TEST_F(Hits, AShieldWardsOffStunsAndKeepsUp)
{
    Begin(R"({"id": "Mace", "speed": 400, "guidedProjectile": true, "condition_noShield": true, "stunTime": 2,
              "resetShield": true, "casterAttackMul": 0, "damageAdd": 9})",
          {{0, 0}, {0, 200}}, {{200, 0}, {200, 200}});
    man(0).SetState(eUnitState_Type::SHIELD, false);
    foe(0).SetState(eEnemyState_Type::SHIELD);
    for (std::size_t i : {0, 1})
    {
        battle->CreateProjectile(foe(i), man(i), "Mace");
        battle->CreateProjectile(man(i), foe(i), "Mace");
    }
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByMen(), (Losses{9, 9}));
    EXPECT_EQ(LostByFoes(), (Losses{9, 9}));
    EXPECT_FALSE(man(0).isStun() || foe(0).isStun());
    EXPECT_TRUE(man(1).isStun() && foe(1).isStun());
    EXPECT_EQ(foe(0).state, eEnemyState_Type::SHIELD);
}

TEST_F(Hits, AShotPushesAlongItsWay)
{
    Begin(R"({"id": "Ram", "speed": 400, "guidedProjectile": true, "knockBack": 300, "casterAttackMul": 0})", {{0, 0}},
          {{200, 0}});
    battle->CreateProjectile(man(), foe(), "Ram");
    ASSERT_TRUE(host->StepUntil([this] { return foe().isKnockBack(); }, 2));
    EXPECT_GT(foe().knockBackPower.x, 50);
    EXPECT_LT(std::abs(foe().knockBackPower.y), foe().knockBackPower.x / 4);
}

TEST_F(Hits, AWaveReachesTheNearFirstAndEachOnce)
{
    RegisterTemplate("Wave", [](Object& root) {
        Arrow& arrow = root.Add<Arrow>();
        arrow.arrowView = Object::Create("view", &root);
        arrow.delayTotalSplashDamageTime = 0.1f;
        arrow.delaySplashDamageTime = 0.5f;
        arrow.delayTotalSplashDamageTime_OnlyDamage = 1.5f; // longer than all the rest
    });
    Begin(R"({"id": "Wave", "prefab": "Wave", "speed": 500, "guidedProjectile": true, "casterAttackMul": 0,
              "splashRadius": 100, "splashStunTime": 5, "splashDamageAdd": 10, "splashCasterAttackMul": 0})",
          {{0, 0}}, {{100, 0}, {90, 60}, {90, 100}, {90, 200}});
    battle->CreateProjectile(man(), foe(), "Wave");
    ASSERT_TRUE(host->StepUntil([this] { return battle->arrowList[0]->isDone; }, 1));
    auto timeOf = [this](auto happens) {
        const float start = battle->playBatteTime;
        return host->StepUntil(happens, 4) ? battle->playBatteTime - start : -1;
    };
    // 50 and 90 from the edge of the first, where it strikes
    EXPECT_NEAR(timeOf([this] { return foe(1).isStun(); }), 0.1f + 0.25f, 0.04f);
    EXPECT_NEAR(timeOf([this] { return foe(2).isStun(); }), 0.2f, 0.04f);
    EXPECT_EQ(LostByFoes(), (Losses{0, 0, 0, 0}));
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByFoes(), (Losses{0, 10, 10, 0}));
}

TEST_F(Hits, LightningFollowsThoseWhomAVolleyReached)
{
    Begin(R"({"id": "Storm", "speed": 500, "guidedProjectile": true, "casterAttackMul": 0, "callLightingCount": [2, 2],
              "callLightingCount_onlyRange": true, "splashRadius": 50, "splashCasterAttackMul": 0})",
          {{0, 0}}, {{100, 0}, {100, 40}, {100, 200}});
    Explore().weather = eWeather::RAIN;
    battle->CreateProjectile(man(), foe(), "Storm")->lastCallLighting = true;
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByFoes(), (Losses{0, 0, 0}));
    Seconds(2);
    const Losses lost = LostByFoes();
    EXPECT_GT(lost[0], 0);
    EXPECT_EQ(lost, (Losses{lost[0], lost[0], 0}));
}
