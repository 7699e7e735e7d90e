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

static constexpr float kMoment = 0.1f; // of the wait after a parry
static constexpr float kCalm = 3;      // seconds until it is forgotten that somebody was too early

void Parrying::Begin(const OriginalGameData_PlayerData& rules)
{
    parryingWaitTime = 0;
    parryingAbleCount = rules.parryingMaxCount;
    parryingAddTime = rules.parryingAddCountTime;
    lostTime = lastLost = 0;
    isHeld = false;
}

void Parrying::Advance(const OriginalGameData_PlayerData& rules, float seconds)
{
    parryingWaitTime = std::max(parryingWaitTime - seconds, 0.0f);
    lostTime = std::max(lostTime - seconds, -kCalm);
    if (lostTime <= -kCalm)
        lastLost = 0;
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
    parryingWaitTime = 0;
    parryingAbleCount = std::max(parryingAbleCount, 1);
}

float Parrying::SecondsUntilAble(const OriginalGameData_PlayerData& rules, bool forAnnounced) const
{
    if (isHeld)
        return kFarthest;
    if (forAnnounced)
        return std::max(lostTime, 0.0f);
    const bool hasCharge = rules.parryingMaxCount <= 0 || parryingAbleCount > 0;
    return std::max(WaitTime(), hasCharge ? 0 : parryingAddTime);
}

float Parrying::WaitTime() const { return std::max(parryingWaitTime, lostTime); }

// Who was too early once can still be in time. Who goes on like that loses more and more: nobody hammers his way to it.
void Parrying::NoteVain(const OriginalGameData_PlayerData& rules)
{
    constexpr float kMost = 16; // moments
    const float moment = kMoment * rules.parryingWaitTime;
    lastLost = std::clamp(2 * lastLost, moment, kMost * moment);
    lostTime = std::max(lostTime, lastLost);
}

void Parrying::LoseMoment(const OriginalGameData_PlayerData& rules)
{
    lostTime = std::max(lostTime, kMoment * rules.parryingWaitTime);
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
