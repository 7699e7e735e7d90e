#pragma once

#include "engine/core/Easing.h"
#include "gamedata/Fighters.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// What a stance changes about a soldier. He can take a stance only if it has its row.
struct OriginalGameData_UnitState : iOriginalGameData
{
    std::string unitID;
    eUnitState_Type state{};

    // Looks and texts
    std::string animSkinName;
    float animsacle = 1;
    std::string text, floatingText, DamageText;
    float DamageBreakTime = 0;

    // Changes of the unit's own stats
    float projectileHitSizeAdd = 0;
    int armorAdd = 0;
    float armorMul = 1, armorDamageMulAdd = 0;
    int minDamageAdd = 0;
    float minDamageMul = 1;
    int attackAdd = 0;
    float attackMul = 1, attackSpeedAdd = 0, attackSpeedMul = 1, rangeAdd = 0, rangeMul = 1, range2Add = 0;
    float range2Mul = 1, moveSpeedAdd = 0, moveSpeedMul = 1;
    bool flipX = false;

    // A run-up: the curve of the speed after entering the stance
    float moveSpeed_CurveStartTime = 0, moveSpeed_CurveTimeLength = 0;
    Easing moveSpeed_CurveEase = Easing::notUsed;

    // Hits that it takes and gives
    float sufferKnockbackWeight = 1, knockbackDistance = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;
    eStatusEffect ignoreStatusEffectDamage_Status{}, statusEffect{};
    float statusEffect_Time = 0;
    eStatusEffect_Overlapping statusEffect_overlapping{};

    // Everybody else within the angle of an attack
    float attackAngle = 0, attackAngleRange = 0;
    int attackAngle_attackAdd = 0;
    float attackAngle_attackMul = 1, attackAngle_Knockback = 0, attackAngle_KnockbackSufferResist = 1;
    float attackAngle_StunTime = 0;
    bool attackAngle_splashResetRush = false, attackAngle_splashResetShield = false;
    eStatusEffect attackAngle_IgnoreStatusEffectDamage_Status{}, attackAngle_StatusEffect{};
    float attackAngle_StatusEffect_Time = 0;
    eStatusEffect_Overlapping attackAngle_StatusEffect_overlapping{};
    std::string attackAngle_RangeColor = "FFFFFFB4";

    // An effect of its own around the soldier, every few seconds. With none of these, as in the row of the raised
    // shield, it is the parry: it throws back who charges within addEffect_CheckRange, and what flies within the other
    // two.
    float addEffect_Time = 0, projectileParryingCheckRange = 0, projectileParryingRange = 0;
    float addEffect_CheckRange = 0, addEffect_Range = 0;
    std::string addEffect_RangeColor = "FFF80050";
    bool view_AddEffect_Time = true, view_AddEffect_Time2 = true;
    std::string addEffect_FloatingText;
    bool addEffect_Condition_NoAttackTimeCheck = false;
    eEnemyState_Type addEffect_Condition_EnemyState{}, addEffect_EnemySetState{};
    eUnitState_Type addEffect_ChangeState{};
    int addEffect_Damage = 0;
    float addEffect_knockbackDistance = 0, addEffect_knockbackSufferResist = 1;
    bool addEffect_resetRush = false, addEffect_resetShield = false;
    float addEffect_stunTime = 0;
    eStatusEffect addEffect_IgnoreStatusEffectDamage_Status{}, addEffect_StatusEffect{};
    float addEffect_StatusEffect_Time = 0;
    eStatusEffect_Overlapping addEffect_StatusEffect_overlapping{};

    // Sounds; one of a list is drawn
    std::vector<std::string> sound_attackReadys, sound_attacks;
    eAttackSoundOption attackSoundOption{};
    int selectShieldSound = 1;
    std::vector<std::string> sound_shields, sound_shields2, sound_shields3, sound_shields4;
    std::vector<std::string> sound_addEffectStarts;

    // Made by Init.
    Colour value_attackAngle_RangeColor = Colour{0, 0, 0, 0}, value_addEffect_RangeColor = Colour{0, 0, 0, 0};
    std::string mKey;

    static std::string GetKey(std::string_view unitID, eUnitState_Type state);
    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
