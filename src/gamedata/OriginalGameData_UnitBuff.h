/*
 * Describes a buff as data: when it applies, which events end it, what it forces on the soldier
 * and which values it changes. The changes lie in four parallel lists, where the name at an index
 * says what the other entries at that index are about. Init touches only the attachment list.
 */
#pragma once

#include "gamedata/Fighters.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// Many names repeat members of OriginalGameData_UnitState, such as attackAngle_Knockback or
// addEffect_Time; the prefix tells whether a change concerns the others within the attack angle or
// the soldier's own surrounding effect.
NAMED_ENUM(eUnitBuff_changeValueName, addEffect_Time, armor, minDamage, resetRush, stunTime, attackAngle_StunTime,
           attackAngle_Knockback, attackAngle_splashResetRush, attackAngle_splashResetShield, attackAngle,
           attackAngleRange, attackAngle_attackAdd, attackAngle_attackMul, moveSpeed, attackSpeed, attackAdd, attackMul,
           knockbackDistance, ignoreStatusEffectDamage_Status, statusEffect, statusEffect_Time,
           statusEffect_overlapping, attackAngle_IgnoreStatusEffectDamage_Status, attackAngle_StatusEffect,
           attackAngle_StatusEffect_Time, attackAngle_StatusEffect_overlapping,
           addEffect_IgnoreStatusEffectDamage_Status, addEffect_StatusEffect, addEffect_StatusEffect_Time,
           addEffect_StatusEffect_overlapping, addEffect_Damage, addEffect_knockbackDistance, addEffect_stunTime,
           ignoreOtherUnitHit, immune_Stun, sufferKnockbackWeight, callLightingCountMin, callLightingCountMax,
           attackAngle_RangeColor, viewEffect_Unit_ByHitEnemy)

// A timed change of a soldier. Entry i of the change lists belongs together.
struct OriginalGameData_UnitBuff : iOriginalGameData
{
    std::string id, name;

    // Texts and looks
    std::string alwaysText, text, text_Child, bodyColor;
    std::vector<std::string> viewEffect_ExecuteUnitSkill, viewEffectGameObjectTypes;

    // When it holds and what ends it
    eUnitState_Type conditionUnitState = eUnitState_Type::ALL;
    bool endCondition_Shield = false, endCondition_Attack = false, endCondition_Damage = false;
    bool endCondition_DamageDirect = false, endCondition_DamageArrow = false, endCondition_Stun = false;
    bool endCondition_Knockback = false, endCondition_ParentDead = false, endCondition_HitTarget = false;
    bool endCondition_Hit = false;
    // columns() names this member with the same spelling, so a rename has to change both.
    std::vector<std::string> endConidition_HitEnemyTag;

    // What it makes the soldier do
    bool killUnitEndBuff = false, ignoreUserOrder = false, targetChange = false;
    std::vector<std::string> showAttachmentsSlot;
    eUnitState_Type changeState = eUnitState_Type::NONE;

    // What it changes: stat, rule, number or text
    std::vector<eUnitBuff_changeValueName> value_ChangeValueNameList;       // column changeValueNames
    std::vector<eUnitBuff_changeValueOverlap> value_ChangeValueOverlapList; // column changeValueOverlaps
    // With the names attackAdd and moveSpeed and the values 5 and 1.5, the 5 belongs to attackAdd
    // and the 1.5 to moveSpeed; dropping an entry from one list shifts the later pairs.
    std::vector<float> changeValue;
    std::vector<std::string> changeStrValue;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
