#pragma once

#include "gamedata/RowModel.h"

// A skill that a soldier uses by himself.
struct OriginalGameData_UnitSkill : iOriginalGameData
{
    std::string id, name, floatingText;
    float waitCoolTime = 0.1f;
    eUnitSkill_ExecuteTiming executeTiming{};
    eUnitSkill_ConditionType coditionType{};
    float coditionVal = 0;
    eUnitSkill_TargetType targetType{};
    eUnitSkill_TargetType2 targetType2{};
    int targetMaxCount = kNoLimit;
    std::string projectilePrefab;
    float attackProjectileSpeed = 0;
    bool guidedProjectile = false;
    int heal = 0;
    float heal2 = 0;
    int damage = 0;
    float knockBack = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;
    eStatusEffect ignoreStatusEffectDamage_Status{}, statusEffect{};
    float statusEffect_Time = 0;
    eStatusEffect_Overlapping statusEffect_overlapping{};
    int splashDamage = 0;
    float splashAngle = 360, splashRadius = 0, splashKnockback = 0, splashKnockbackSufferResist = 1;
    float splashStunTime = 0;
    bool splashResetRush = false, splashResetShield = false;
    std::string splashColor = "FF00FFBF";
    bool ignoreArmor = false;
    eStatusEffect splashIgnoreStatusEffectDamage_Status{}, splashStatusEffect{};
    float splashStatusEffect_Time = 0;
    eStatusEffect_Overlapping splashStatusEffect_overlapping{};
    float delayTime_Process = 0, delayTime1 = 0, delayTime2 = 0;
    std::vector<std::string> buffs;
    std::vector<float> bufftimes;
    std::string viewbufftime;
    std::vector<std::string> showAttachmentsSlot, attachBoneAndEffect, viewEffect_ExecuteUnitSkill;
    std::vector<std::string> changeAnimations_AbleSkill;
    std::string sound_start, sound_start2;
    std::vector<std::string> sound_projectile_hits;
    int sound_projectile_selectShieldSound = 0;
    eAttackSoundOption sound_projectile_attackSoundOption{};
    std::vector<int> callLightingCount;
    bool callLightingCount_onlyRain = false, callLightingCount_onlyRange = false;

    // Made by Init.
    MinMax value_callLighting;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
