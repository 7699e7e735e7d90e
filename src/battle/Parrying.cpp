#include "battle/Parrying.h"

#include "battle/FieldEffect.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "framework/Common.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

// How long somebody has to keep calm until it is forgotten that he was too early: as long the wait counts on below 0.
static constexpr float kCalm = 1;

void Parrying::Begin(const OriginalGameData_PlayerData& rules)
{
    parryingWaitTime = -kCalm;
    parryingAbleCount = rules.parryingMaxCount;
    parryingAddTime = rules.parryingAddCountTime;
    isHeld = false;
}

void Parrying::Advance(const OriginalGameData_PlayerData& rules, float seconds)
{
    parryingWaitTime = std::max(parryingWaitTime - seconds, -kCalm);
    if (parryingAbleCount >= rules.parryingMaxCount)
        return;
    if (parryingAddTime > 0)
        parryingAddTime -= seconds;
    if (parryingAddTime <= 0)
    {
        parryingAddTime += rules.parryingAddCountTime;
        ++parryingAbleCount;
    }
}

void Parrying::GetReady()
{
    parryingWaitTime = std::min(parryingWaitTime, 0.0f);
    parryingAbleCount = std::max(parryingAbleCount, 1);
}

static bool HasCharge(const OriginalGameData_PlayerData& rules, int left)
{
    return rules.parryingMaxCount <= 0 || left > 0;
}

bool Parrying::IsAble(const OriginalGameData_PlayerData& rules) const
{
    return !isHeld && parryingWaitTime <= 0 && HasCharge(rules, parryingAbleCount);
}

float Parrying::SecondsUntilAble(const OriginalGameData_PlayerData& rules) const
{
    if (isHeld)
        return kFarthest;
    return std::max({parryingWaitTime, HasCharge(rules, parryingAbleCount) ? 0 : parryingAddTime, 0.0f});
}

// Who was too early once can still be in time. The sooner he tries again, the more he loses: nobody hammers his way to
// it.
float Parrying::MomentLost(const OriginalGameData_PlayerData& rules) const
{
    constexpr float kMoment = 0.1f, kMore = 0.2f; // of the wait after a parry
    const float hurry = 1 + std::min(parryingWaitTime, 0.0f) / kCalm;
    return (kMoment + kMore * hurry) * rules.parryingWaitTime;
}

void Parrying::LoseMoment(const OriginalGameData_PlayerData& rules)
{
    if (!isHeld) // else it is lost as that ends
        parryingWaitTime = std::max(parryingWaitTime, MomentLost(rules));
}

void Parrying::Hold(const OriginalGameData_PlayerData& rules, bool on)
{
    if (std::exchange(isHeld, on) && !on)
        LoseMoment(rules);
}

// What the shield was raised for: it is seen over all others, and felt.
static void ShowThrownBack(GameProcess& battle, Unit& unit)
{
    constexpr int kOverOthers = 600; // who stand up to 200 units nearer
    SpawnFieldEffect(unit.object->Parent(), "parry_burst", unit.PlaceOf(*unit.transform_Shield),
                     Common::GetSortingOrder(*unit.object, kOverOthers));
    battle.ShakeGround();
}

// Whoever asks meanwhile has to wait for the next step.
void Parrying::Process(GameProcess& battle)
{
    if (!IsAsked())
        return;
    ParryEnemies(battle, std::exchange(parryingEnemyUnitList, {}));
    ParryProjectiles(battle, std::exchange(parryingProjectileUnitList, {}));
    const OriginalGameData_PlayerData& rules = battle.playerData();
    parryingWaitTime = rules.parryingWaitTime;
    if (rules.parryingMaxCount > 0)
        --parryingAbleCount;
    battle.PlaySound(rules.sound_parryingSuccess);
    ++LogParryingCount;
}

// Each foe is parried by the soldier nearest to it.
void Parrying::ParryEnemies(GameProcess& battle, const std::vector<Unit*>& units)
{
    std::vector<std::vector<Enemy*>> foes(units.size());
    for (Enemy* enemy : battle.enemyList)
    {
        const Vec3 here = enemy->object->LocalPosition();
        auto nearest = std::ranges::min_element(units, {}, [=](Unit* unit) { return unit->GetSqrMagnitude(here); });
        if (enemy->hp > 0 && nearest != units.end())
            foes[static_cast<std::size_t>(nearest - units.begin())].push_back(enemy);
    }
    bool isShown = false;
    for (std::size_t i = 0; i < units.size(); ++i)
    {
        const OriginalGameData_UnitState& stance = *units[i]->originalUnitStateData;
        if (units[i]->ProcessEffect(stance.addEffect_Range, stance.addEffect_CheckRange, battle.ParryingEnemyColor,
                                    battle.parryingColorMaxTime1, battle.parryingColorMaxTime2, &foes[i], true) > 0 &&
            !std::exchange(isShown, true)) // once for all who do it together
            ShowThrownBack(battle, *units[i]);
    }
}

void Parrying::ParryProjectiles(GameProcess& battle, const std::vector<Unit*>& units)
{
    if (!units.empty())
        ShowThrownBack(battle, *units.front());
    for (const Unit* unit : units)
        for (Arrow* arrow : std::vector(battle.arrowList)) // some strike at once, and are gone
        {
            const Vec3 here = unit->object->LocalPosition();
            if (!arrow->target_Unit || !arrow->IsAbleParrying() ||
                arrow->GetDistance_Parrying(here) > unit->originalUnitStateData->projectileParryingRange)
                continue;
            arrow->Parrying(here);
            battle.parryingProjectile_Count_1wave += battle.currentWave <= 1;
        }
}
