#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

bool GameProcess::IsAbleParraying() const
{
    return parryingWaitTime <= 0 && (playerData().parryingMaxCount <= 0 || parryingAbleCount > 0);
}

void GameProcess::RequestEnemyParrying(Unit& unit) { parryingEnemyUnitList.push_back(&unit); }
void GameProcess::RequestProjectileParrying(Unit& unit) { parryingProjectileUnitList.push_back(&unit); }

// However many parry in a step, it costs one charge.
void GameProcess::ParryingProcess()
{
    if (parryingEnemyUnitList.empty() && parryingProjectileUnitList.empty())
        return;
    ParryEnemies();
    ParryProjectiles();
    parryingWaitTime = playerData().parryingWaitTime;
    if (playerData().parryingMaxCount > 0)
        --parryingAbleCount;
    PlaySound(playerData().sound_parryingSuccess);
    ++LogParryingCount;
}

// Each foe is parried by the soldier nearest to him.
void GameProcess::ParryEnemies()
{
    std::vector<Unit*>& units = parryingEnemyUnitList;
    auto isNearestTo = [&](const Unit* unit, const Enemy& enemy) {
        const Vec3 here = enemy.object->LocalPosition();
        return *std::ranges::min_element(units, {}, [=](Unit* each) { return each->GetSqrMagnitude(here); }) == unit;
    };
    for (auto unit = units.begin(); unit != units.end(); ++unit)
    {
        if (std::find(units.begin(), unit, *unit) != unit)
            continue; // has asked twice
        tmpEnemyList.clear();
        for (Enemy* enemy : enemyList)
            if (enemy->hp > 0 && isNearestTo(*unit, *enemy))
                tmpEnemyList.push_back(enemy);
        const OriginalGameData_UnitState& stance = *(*unit)->originalUnitStateData;
        (*unit)->ProcessEffect(stance.addEffect_Range, stance.addEffect_CheckRange, ParryingEnemyColor,
                               parryingColorMaxTime1, parryingColorMaxTime2, &tmpEnemyList, true);
    }
    units.clear();
}

void GameProcess::ParryProjectiles()
{
    for (const Unit* unit : parryingProjectileUnitList)
        for (std::size_t i = 0; i < arrowList.size();)
        {
            Arrow& arrow = *arrowList[i];
            const Vec3 here = unit->object->LocalPosition();
            if (arrow.target_Unit && arrow.IsAbleParrying() &&
                arrow.GetDistance_Parrying(here) <= unit->originalUnitStateData->projectileParryingRange)
            {
                arrow.Parrying(here);
                parryingProjectile_Count_1wave += currentWave <= 1;
            }
            i += i < arrowList.size() && arrowList[i] == &arrow; // some strike at once, and are gone
        }
    parryingProjectileUnitList.clear();
}
