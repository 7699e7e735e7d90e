#include "projectiles/ArrowHook.h"
#include "projectiles/ProjectileFixture.h"
#include "projectiles/ProjectileLine.h"

class Hook : public ProjectileFixture
{
protected:
    // The thrower stands at 300; whoever is at 150 stands in the way.
    void Catch(std::vector<Vec2> foes, const std::string& vals = "[200, 400, 50, 1, 300, 7, 0.5, 900]")
    {
        Begin(R"({"id": "Catch", "prefab": "Hook", "speed": 500, "guidedProjectile": true, "vals": )" + vals + "}",
              {{0, 0}}, foes);
        battle->CreateProjectile(foe(), man(), "Catch");
        ASSERT_TRUE(host->StepUntil([this] { return man().isHook(); }, 2));
    }
    void ExpectFree(int lost)
    {
        EXPECT_FALSE(man().isHook());
        EXPECT_TRUE(StepUntilClear(0.1f));
        EXPECT_EQ(LostByMen(), (Losses{lost}));
    }
};

TEST_F(Hook, DragsHimUntilHeRunsIntoAFoe)
{
    Catch({{300, 0}, {150, 0}});
    EXPECT_EQ(LostByMen(), (Losses{0}));
    Seconds(0.3f);
    EXPECT_NEAR(man().object->LocalPosition().x, 60, 6);

    OpenMenu(true);
    Seconds(1);
    EXPECT_NEAR(man().object->LocalPosition().x, 60, 6) << "it goes on pulling in the menu";
    OpenMenu(false);

    foe(1).SetState(eEnemyState_Type::RUSH);
    ASSERT_TRUE(host->StepUntil([this] { return !man().isHook(); }, 2));
    EXPECT_NEAR(man().object->LocalPosition().x, 130, 10);
    EXPECT_LT(man().knockBackPower.x, -300) << "a charging foe throws him farther";
    EXPECT_TRUE(man().isStun());
    ExpectFree(50);
}

TEST_F(Hook, HoldsHimWhereHeIsSeen)
{
    Catch({{300, 0}});
    man().object->SetLocalPosition({0, 120});
    host->Step(2);
    const ProjectileLine& rope = *dynamic_cast<ArrowHook&>(*battle->arrowList.at(0)).sprite_rope;
    EXPECT_NEAR(rope.from.x, foe().transform_ThrowStart->Position().x, 1);
    EXPECT_NEAR(rope.to.x, man().object->Position().x, 1);
}

TEST_F(Hook, LetsGoAtTheEndOfItsRope)
{
    Catch({{300, 0}}, "[200, 100, 50, 1, 300, 7, 0.5, 900]");
    Seconds(0.44f);
    EXPECT_TRUE(man().isHook());
    Seconds(0.1f);
    ExpectFree(7);
}

TEST_F(Hook, LetsGoWhenTheThrowerFalls)
{
    Catch({{300, 0}, {300, 300}});
    foe().Kill(true, false, false);
    host->Step();
    ExpectFree(0);
}

TEST_F(Hook, LetsGoWhenTheBattleIsCleared)
{
    Catch({{300, 0}}, "[200]"); // the rest of the row is missing
    Seconds(0.1f);
    ExpectFree(0);
}

TEST_F(Hook, WhoIsCaughtAlreadyIsOnlyHurt)
{
    Catch({{300, 0}, {300, 50}});
    battle->CreateProjectile(foe(1), man(), "Catch");
    ASSERT_TRUE(host->StepUntil([this] { return battle->arrowList.size() == 1; }, 2));
    EXPECT_TRUE(man().isHook());
    EXPECT_EQ(LostByMen(), (Losses{7}));
    battle->arrowList[0]->Kill(true);
    ExpectFree(7);
}
