#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

bool GameProcess::IsAbleParraying() const
{
    return parryingWaitTime <= 0 && (playerData().parryingMaxCount <= 0 || parryingAbleCount > 0);
}

void GameProcess::RequestEnemyParrying(Unit& unit) { parryingEnemyUnitList.push_back(&unit); }
void GameProcess::RequestProjectileParrying(Unit& unit) { parryingProjectileUnitList.push_back(&unit); }

// However many parry in a step, it costs one charge. Whoever asks meanwhile has to wait for the next step.
void GameProcess::ParryingProcess()
{
    if (parryingEnemyUnitList.empty() && parryingProjectileUnitList.empty())
        return;
    ParryEnemies(std::exchange(parryingEnemyUnitList, {}));
    ParryProjectiles(std::exchange(parryingProjectileUnitList, {}));
    parryingWaitTime = playerData().parryingWaitTime;
    if (playerData().parryingMaxCount > 0)
        --parryingAbleCount;
    PlaySound(playerData().sound_parryingSuccess);
    ++LogParryingCount;
}

// Each foe is parried by the soldier nearest to him.
void GameProcess::ParryEnemies(const std::vector<Unit*>& units)
{
    std::vector<std::vector<Enemy*>> foes(units.size());
    for (Enemy* enemy : enemyList)
    {
        const Vec3 here = enemy->object->LocalPosition();
        auto nearest = std::ranges::min_element(units, {}, [=](Unit* unit) { return unit->GetSqrMagnitude(here); });
        if (enemy->hp > 0 && nearest != units.end())
            foes[static_cast<std::size_t>(nearest - units.begin())].push_back(enemy);
    }
    for (std::size_t i = 0; i < units.size(); ++i)
    {
        const OriginalGameData_UnitState& stance = *units[i]->originalUnitStateData;
        units[i]->ProcessEffect(stance.addEffect_Range, stance.addEffect_CheckRange, ParryingEnemyColor,
                                parryingColorMaxTime1, parryingColorMaxTime2, &foes[i], true);
    }
}

void GameProcess::ParryProjectiles(const std::vector<Unit*>& units)
{
    for (const Unit* unit : units)
        for (Arrow* arrow : std::vector(arrowList)) // some strike at once, and are gone
        {
            const Vec3 here = unit->object->LocalPosition();
            if (!arrow->target_Unit || !arrow->IsAbleParrying() ||
                arrow->GetDistance_Parrying(here) > unit->originalUnitStateData->projectileParryingRange)
                continue;
            arrow->Parrying(here);
            parryingProjectile_Count_1wave += currentWave <= 1;
        }
}
