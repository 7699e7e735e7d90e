#include "units/Unit.h"

#include "battle/GameProcess.h"
#include "engine/core/Easing.h"
#include "runstate/UserDataManager.h"
#include "units/UnitSkill.h"

#include <algorithm>
#include <cmath>

Unit::Unit() = default;
Unit::~Unit() = default;

GameProcess& Unit::Battle() { return *GameProcess::sInstance; }

// --- Stats. Numbers are cut toward zero where they become whole.

int Unit::maxHP() const { return originalUnitData->hp + static_cast<int>(Upgrades().hp); }

int Unit::armor() const
{
    if (unitBuff_armor)
        return *unitBuff_armor;
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    return static_cast<int>((stance.armorMul + Upgrades().armor_mul) * static_cast<float>(originalUnitData->armor) +
                            static_cast<float>(stance.armorAdd) + Upgrades().armor_add);
}

float Unit::armorDamageMul() const
{
    return Clamp01(originalUnitData->armorDamageMul + originalUnitStateData->armorDamageMulAdd +
                   Upgrades().armordamagemul_add);
}

int Unit::minDamage() const
{
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    return unitBuff_minDamage.value_or(
        stance.minDamageAdd + static_cast<int>(stance.minDamageMul * static_cast<float>(originalUnitData->minDamage)));
}

int Unit::attack() const
{
    return std::max(
        0, static_cast<int>((attackMul() + Upgrades().attack_mul) * static_cast<float>(originalUnitData->attack) +
                            static_cast<float>(attackAdd()) + Upgrades().attack_add));
}

float Unit::attackSpeed() const { return unitBuff_attackSpeed.value_or(stanceAttackSpeed()); }

float Unit::stanceAttackSpeed() const
{
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    if (attackCount <= 0 && originalUnitData->attackSpeed_First >= 0)
        return originalUnitData->attackSpeed_First * stance.attackSpeedMul + stance.attackSpeedAdd;
    return std::max(0.0f, originalUnitData->attackSpeed * stance.attackSpeedMul + stance.attackSpeedAdd);
}

float Unit::range() const
{
    return originalUnitData->range * originalUnitStateData->rangeMul + originalUnitStateData->rangeAdd;
}

float Unit::range2() const
{
    return originalUnitData->range2 * originalUnitStateData->range2Mul + originalUnitStateData->range2Add;
}

// A run-up leads from the speed of his row to that of the stance.
float Unit::stanceMoveSpeed() const
{
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    const float own = originalUnitData->moveSpeed, full = own * stance.moveSpeedMul + stance.moveSpeedAdd;
    if (stance.moveSpeed_CurveEase == Easing::notUsed)
        return std::max(0.0f, full);
    const float start = stance.moveSpeed_CurveStartTime, length = stance.moveSpeed_CurveTimeLength;
    const float time = std::min(moveSpeed_CurveTime, start + length);
    return Ease(stance.moveSpeed_CurveEase, own, full, length > 0 ? (time - start) / length : 1);
}

float Unit::statusEffect_Time() const
{
    return unitBuff_statusEffect_Time.value_or(originalUnitStateData->statusEffect_Time +
                                               Upgrades().statuseffect_time_add);
}

const std::string& Unit::projectile() const
{
    return projectileOfUpgrade.empty() ? originalUnitData->projectile : projectileOfUpgrade;
}

int Unit::callLightingCountMin() const
{
    return unitBuff_callLightingCount_Min.value_or(originalUnitData->value_callLighting.iMin);
}

int Unit::callLightingCountMax() const
{
    return unitBuff_callLightingCount_Max.value_or(originalUnitData->value_callLighting.iMax);
}

Colour Unit::value_attackAngle_RangeColor() const
{
    return unitBuff_attackAngle_RangeColor.value_or(originalUnitStateData->value_attackAngle_RangeColor);
}

bool Unit::warningView() const
{
    float share = maxHP() > 0 ? static_cast<float>(hp) / static_cast<float>(maxHP()) : 0;
    return Run().unitFatalHPProb() >= share;
}

// --- Places

float Unit::GetDistance(Vec3 from) const { return DistanceToEdge(from, object->LocalPosition(), size()); }
float Unit::GetDistanceForProjectile(Vec3 from) const
{
    return DistanceToEdge(from, object->LocalPosition(), projectileHitSize());
}
float Unit::GetSqrMagnitude(Vec3 from) const { return (object->LocalPosition() - from).SquaredLength(); }
