#include "engine/core/Engine.h"
#include "projectiles/ProjectileFixture.h"

class Flight : public ProjectileFixture
{};

TEST_F(Flight, AShotDoesWhatItsRowSays)
{
    Begin(R"({"id": "Aimed", "speed": 400, "damageAdd": 5, "casterAttackMul": 1.5, "callLightingCount": [3, 3],
              "callLightingCount_onlyRain": true, "waitTime": [0.5, 0.5]},
             {"id": "Guided", "speed": 400, "guidedProjectile": true, "casterAttackMul": 0.3})",
          {{0, 0}}, {{200, 0}, {200, 300}});

    Arrow& guided = *battle->CreateProjectile(man(), foe(), "Guided");
    Arrow& aimed = *battle->CreateProjectile(man(), foe(), "Aimed");
    EXPECT_EQ(guided.damage, 11);
    EXPECT_EQ(aimed.damage, 60);
    EXPECT_EQ(aimed.callLightingCount, 0);
    const Vec3 start = aimed.object->LocalPosition();
    foe().object->SetLocalPosition({200, 80});

    Seconds(0.48f);
    EXPECT_EQ(aimed.object->LocalPosition(), start);
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByFoes(), (Losses{11, 0})) << "only the guided one follows";
}

TEST_F(Flight, SomeStrikeWhereTheirTargetIsWhenTheirWaitIsOver)
{
    RegisterTemplate("Beam", [](Object& root) {
        Arrow& arrow = root.Add<Arrow>();
        arrow.arrowView = Object::Create("view", &root);
        arrow.onlyCheckWaitTime = true;
    });
    Begin(R"({"id": "Beam", "prefab": "Beam", "speed": 1, "guidedProjectile": true, "waitTime": [0.5, 0.5]})", {{0, 0}},
          {{200, 0}});
    battle->CreateProjectile(man(), foe(), "Beam");
    foe().object->SetLocalPosition({400, 100});
    Seconds(0.48f);
    EXPECT_EQ(LostByFoes(), (Losses{0}));
    Seconds(0.1f);
    EXPECT_EQ(LostByFoes(), (Losses{37}));
}

TEST_F(Flight, WhoTakesTheBodyOfTheFallenIsNotHit)
{
    Begin(R"({"id": "Shot", "speed": 400, "guidedProjectile": true})", {{0, 0}}, {{300, 0}, {300, 300}});
    battle->CreateProjectile(man(), foe(), "Shot");
    Seconds(0.2f);
    const Object* body = foe().object;
    foe().Kill(true, false, false);
    std::vector<Enemy*> newcomers = battle->SpawnEnemy("field", 1);
    ASSERT_EQ(newcomers.at(0)->object, body);
    newcomers[0]->object->SetLocalPosition({100, 200});
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(newcomers[0]->hp, 1000);
}

TEST_F(Flight, AShotCountsForWhoSentItAlsoWhenHeHasFallen)
{
    Begin(R"({"id": "Shot", "speed": 400, "guidedProjectile": true})", {{0, 0}}, {{300, 0}, {300, 300}});
    battle->CreateProjectile(foe(), man(), "Shot");
    const std::string kind = foe().originalEnemyDataID;
    foe().Kill(true, false, false);
    ASSERT_TRUE(StepUntilClear());
    ASSERT_EQ(battle->log.AllAttacks().size(), 1u);
    ASSERT_TRUE(battle->log.AllAttacks()[0].enemy) << "it would count as the player's own";
    EXPECT_EQ(battle->log.AllAttacks()[0].enemy->id, kind);
}

TEST_F(Flight, TheFallenDrawNoFireOnTheirFoes)
{
    Begin(R"({"id": "Bomb", "speed": 400, "guidedProjectile": true, "splashRadius": 50, "splashDamageAdd": 7,
              "splashCasterAttackMul": 0})",
          {{0, 0}, {20, 0}}, {{300, 0}, {30, 0}});
    battle->CreateProjectile(foe(), man(), "Bomb");
    man().SetDamage(2000, nullptr, true);
    Unit& neighbour = man(1);
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(neighbour.hp, 993);
    EXPECT_EQ(LostByFoes(), (Losses{0, 0}));
}

TEST_F(Flight, WhoFleesIsHitOnlyByLuck)
{
    Begin(R"({"id": "Shot", "speed": 300, "guidedProjectile": true, "damageAdd": 10, "casterAttackMul": 0})",
          {{0, 0}, {0, 100}}, {{300, 0}});
    for (std::size_t i : {0, 1})
        battle->CreateProjectile(foe(), man(i), "Shot");
    Seconds(0.3f);
    for (std::size_t i : {0, 1})
        man(i).SetState(eUnitState_Type::BACK, false);
    Seconds(0.1f);
    man(0).object->SetLocalPosition({-10, 0});
    man(1).object->SetLocalPosition(battle->arrowList[1]->object->LocalPosition()); // he runs into it
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByMen(), (Losses{0, 10}));
}

TEST_F(Flight, NothingFliesOrHitsWhileTheBattleStandsStill)
{
    Begin(R"({"id": "Shot", "speed": 400, "guidedProjectile": true, "parrying_AddCheckTime": 0.2,
              "enum_moveTypeAfterParrying": "front"})",
          {{0, 0}}, {{200, 0}});
    Arrow& shot = *battle->CreateProjectile(foe(), man(), "Shot");
    Seconds(0.2f);
    const Vec3 place = shot.object->LocalPosition();
    OpenMenu(true);
    Seconds(1);
    EXPECT_EQ(shot.object->LocalPosition(), place);
    OpenMenu(false);
    ASSERT_TRUE(host->StepUntil([&] { return shot.waitDamageTime; }, 2));
    OpenMenu(true);
    Seconds(1);
    EXPECT_TRUE(shot.IsAbleParrying()) << "the time to parry it runs out in the menu";
    EXPECT_EQ(LostByMen(), (Losses{0}));
    OpenMenu(false);
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByMen(), (Losses{37}));
}
