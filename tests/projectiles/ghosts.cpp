#include "engine/core/Engine.h"
#include "projectiles/ArrowGhost.h"
#include "projectiles/ArrowGhost4.h"
#include "projectiles/ProjectileFixture.h"
#include "runstate/UserData_Projectile.h"

class Ghosts : public ProjectileFixture
{
protected:
    template <class Ghost>
    Ghost& Call(const char* row)
    {
        auto data = run->GetProjectileData(row, true);
        Object* ghost = Spawn("Pool", data->prefab(), battle->BattleGroundParent);
        battle->arrowList.push_back(ghost->Get<Arrow>());
        ghost->Get<Arrow>()->Init({0, 0}, 0, man(), *data);
        return *ghost->Get<Ghost>();
    }
};

TEST_F(Ghosts, AStrikeCanBeParriedForAMoment)
{
    Begin(R"({"id": "Ghost", "prefab": "GhostStrike", "speed": 1, "guidedProjectile": true, "damageAdd": 14,
              "parrying_AddCheckTime": 0.5, "enum_moveTypeAfterParrying": "direct", "parryingDamageAdd": 30,
              "parryingRadius": 50})",
          {{0, 0}}, {{40, 0}, {200, 0}});
    for (bool parries : {false, true})
    {
        ArrowGhost4& ghost = Call<ArrowGhost4>("Ghost");
        ghost.Preview(1);
        Seconds(1);
        EXPECT_FALSE(ghost.IsAbleParrying());
        ghost.SetShootAbleParrying();
        Seconds(0.7f);
        EXPECT_TRUE(ghost.IsAbleParrying());
        if (parries)
            ghost.Parrying({0, 0});
        Seconds(0.06f);
        EXPECT_FALSE(ghost.IsAbleParrying());
        EXPECT_EQ(ghost.SecondsToParrying(), kFarthest) << "it is over";
        EXPECT_EQ(LostByMen(), (Losses{14}));
        EXPECT_EQ(LostByFoes(), parries ? (Losses{30, 0}) : (Losses{0, 0}));
        ASSERT_TRUE(StepUntilClear());
    }
    ArrowGhost4& ghost = Call<ArrowGhost4>("Ghost");
    ghost.Preview(1);
    man().hp = 0;
    host->Step();
    EXPECT_TRUE(battle->arrowList.empty());
}

TEST_F(Ghosts, ARingStrikesOnceForEachOfThem)
{
    Begin(R"({"id": "Ring", "prefab": "GhostRing", "waitTime": [2, 2], "speed": 100, "guidedProjectile": true,
              "damageAdd": 10, "vals": [3, 1, 130]})",
          {{0, 0}}, {{200, 0}});
    Call<ArrowGhost>("Ring");
    Seconds(3.2f);
    EXPECT_EQ(LostByMen(), (Losses{0}));
    ASSERT_TRUE(StepUntilClear());
    EXPECT_EQ(LostByMen(), (Losses{30}));
}
