/*
 * Describes a skill as plain data: its trigger and targets, the projectile, the direct hit, the
 * splash, buffs, looks and sounds. The direct hit and the splash have separate damage, knockback,
 * stun and status members, so changing one leaves the other as it is. Init runs after the columns
 * are filled and adds the lightning range.
 */
#pragma once

#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// Members of these types start with {}, which means the value 0, so the enumerator at 0 is the
// default; reordering a list can change it.
NAMED_ENUM(eUnitSkill_ExecuteTiming, DIRECT, DIRECTANDDELAYATTACK, NORMALATTACK)
NAMED_ENUM(eUnitSkill_ConditionType, CHECKENEMY_STUN, CHECKENEMY_FIRE, HIT_ONLYSHIELDSTATUS, CHECK_WARNIGUNIT,
           STARTBATTLE, CHECK_WARNINGME, FIRST_SHIELD, FIRST_RUSH, HIT_NOTSHILESTATUS, HIT, DAMAGE, DAMAGE2,
           CHECK_DAMAGE_MYHP, CHECK_WARNING_ME, HITANDARROW_ONLYSHIELDSTATUS, HITANDARROW_NOTSHILESTATUS, HITANDARROW,
           USERORDER_SHIELD, USERORDER_ATTACK, ENEMY_STUN_DIRECT)
NAMED_ENUM(eUnitSkill_TargetType, NONE, ENEMY_ALL, ENEMY_CHECKALL, ENEMY_CHECKLAST, ENEMY_LASTTARGET,
           ENEMY_CHECKALL_FAR, ENEMY_CHECKALL_NEAR, ENEMY_FAR, ENEMY_NEAR, UNIT_CHECKALL, UNIT_CHECKLAST, THIS, US,
           UNIT_CHECKALL_ARCHERONLY, UNIT_CHECKALL_MILITIAONLY)
NAMED_ENUM(eUnitSkill_TargetType2, NONE, ENEMY_FAR, ENEMY_NEAR, ENEMY_LASTTARGET, ENEMY_CHECKALL_FAR,
           ENEMY_CHECKALL_NEAR)

// A skill that a soldier uses by himself.
struct OriginalGameData_UnitSkill : iOriginalGameData
{
    std::string id, name, floatingText;

    // When it runs and on whom
    float waitCoolTime = 0.1f;
    eUnitSkill_ExecuteTiming executeTiming{};
    eUnitSkill_ConditionType coditionType{};
    float coditionVal = 0;
    eUnitSkill_TargetType targetType{};
    eUnitSkill_TargetType2 targetType2{};
    // Starts at kNoLimit, so the number of targets is capped only when a row sets it.
    int targetMaxCount = kNoLimit;

    // Projectile
    std::string projectilePrefab;
    float attackProjectileSpeed = 0;
    bool guidedProjectile = false;

    // The hit
    int heal = 0;
    float heal2 = 0;
    int damage = 0;
    float knockBack = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;
    eStatusEffect ignoreStatusEffectDamage_Status{}, statusEffect{};
    float statusEffect_Time = 0;
    eStatusEffect_Overlapping statusEffect_overlapping{};

    // Everybody around
    int splashDamage = 0;
    // 360 is the full circle; a row narrows the splash with a smaller angle.
    float splashAngle = 360; // degrees
    float splashRadius = 0, splashKnockback = 0, splashKnockbackSufferResist = 1, splashStunTime = 0;
    bool splashResetRush = false, splashResetShield = false;
    std::string splashColor = "FF00FFBF";
    bool ignoreArmor = false;
    eStatusEffect splashIgnoreStatusEffectDamage_Status{}, splashStatusEffect{};
    float splashStatusEffect_Time = 0;
    eStatusEffect_Overlapping splashStatusEffect_overlapping{};

    // Delays in seconds
    float delayTime_Process = 0, delayTime1 = 0, delayTime2 = 0;

    // Buffs and their seconds
    std::vector<std::string> buffs;
    // Matched to buffs by position: with buffs A and B and times 3 and 5, A gets 3 seconds and B
    // gets 5.
    std::vector<float> bufftimes;
    std::string viewbufftime;

    // Looks: groups of (layers, slot, attachment), (bone, effect), (animation type, animation)
    std::vector<std::string> showAttachmentsSlot, attachBoneAndEffect, viewEffect_ExecuteUnitSkill;
    // A flat list of pairs, so its length has to be even; Init goes through it with a group size
    // of two.
    std::vector<std::string> changeAnimations_AbleSkill;

    // Sounds
    std::string sound_start, sound_start2;
    std::vector<std::string> sound_projectile_hits;
    int sound_projectile_selectShieldSound = 0;
    eAttackSoundOption sound_projectile_attackSoundOption{};

    // Lightning: [least, most]
    std::vector<int> callLightingCount;
    bool callLightingCount_onlyRain = false, callLightingCount_onlyRange = false;

    // Made by Init.
    MinMax value_callLighting;

    void Init() override;
    // Points into id rather than copying it, so the view ends with the row or with a change of id.
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
