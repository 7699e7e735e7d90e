#include "battle/BattleFixture.h"

#include "enemies/Enemy.h"
#include "enemies/Register.h"
#include "framework/Register.h"
#include "projectiles/Arrow.h"
#include "projectiles/Register.h"
#include "units/Register.h"

class Projectiles : public BattleFixture
{
protected:
    Projectiles()
    {
        RegisterFramework();
        RegisterUnits();
        RegisterEnemies();
        RegisterProjectiles();
    }
};

TEST_F(Projectiles, AnArrowFliesToItsTargetAndHitsItOnce)
{
    PutRows("StageTable", R"({"id": "calm", "stageTimes": [0], "wave1List": ["far"]})");
    PutRows("StageSpawnInfoTable", R"({"id": "far", "enemyID": "Enemy_Raider", "x": 200})");
    StartRun({"Unit_Archer"});
    StartFight("calm");
    const int before = battle->enemyList[0]->hp;
    ASSERT_TRUE(host->StepUntil([this] { return !battle->arrowList.empty(); }, 5));
    const int damage = battle->arrowList[0]->damage;
    ASSERT_TRUE(host->StepUntil([this] { return battle->arrowList.empty(); }, 2));
    host->Step(5);
    EXPECT_GT(damage, 0);
    EXPECT_LT(battle->enemyList[0]->hp, before);
    EXPECT_GE(battle->enemyList[0]->hp, before - damage);
}
