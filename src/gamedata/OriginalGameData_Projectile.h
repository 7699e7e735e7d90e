/*
 * Holds the settings of one flying object in three similar sets: the direct hit, the splash around
 * it and the hit after a parry. The sets do not share all their defaults, so a row that leaves
 * fields out does not get equal hits from them. The move after a parry also tells, through
 * CanBeParried, whether a parry is possible, and Init turns two raw lists into ranges.
 */
#pragma once

#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// The name none is not the first one, so a field that should start without a parry has to name it,
// as moveTypeAfterParrying does.
NAMED_ENUM(eMoveTypeAfterParrying, nearbyTarget, goback, front, direct, none)

// An arrow or anything else that flies, also after it was parried.
struct OriginalGameData_Projectile : iOriginalGameData
{
    std::string id, prefab = "Arrow";
    std::vector<float> waitTime;
    std::vector<float> vals; // of a hook: speed, distance, damage, stun, knockback

    // Flight
    float speed = 0;
    bool guidedProjectile = false, guidedProjectile_nochangeTargetPos = false;

    // The hit
    float casterAttackMul = 1;
    bool condition_noShield = false;
    int damageAdd = 0;
    bool ignoreArmor = false, knockBack_NewCalc = false;
    float knockBack = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;
    eStatusEffect ignoreStatusEffectDamage_Status{}, statusEffect{};
    float statusEffect_Time = 0;
    eStatusEffect_Overlapping statusEffect_overlapping{};

    // Everybody around
    float splashCasterAttackMul = 1;
    int splashDamageAdd = 0;
    float splashRadius = 0, splashKnockback = 0, splashKnockbackSufferResist = 1, splashStunTime = 0;
    bool splashResetRush = false, splashResetShield = false;
    eStatusEffect splashIgnoreStatusEffectDamage_Status{}, splashStatusEffect{};
    float splashStatusEffect_Time = 0;
    eStatusEffect_Overlapping splashStatusEffect_overlapping{};

    // Lightning: [least, most]
    std::vector<int> callLightingCount;
    bool callLightingCount_onlyRain = false, callLightingCount_onlyRange = false;

    // The throw
    bool throwObject = false, waitShotMotion = false;
    float parrying_AddCheckTime = 0;

    // After a parry
    eMoveTypeAfterParrying moveTypeAfterParrying = eMoveTypeAfterParrying::none;
    // There is no separate flag: a row that keeps the default none gives false, and one of the
    // other moves, such as goback, gives true.
    bool CanBeParried() const { return moveTypeAfterParrying != eMoveTypeAfterParrying::none; }
    bool parrying_OnlyLandHit = false;
    // The attack multiplier starts at 0 here, while casterAttackMul and splashCasterAttackMul
    // start at 1: a row that names a move after the parry but no multiplier keeps 0.
    float parryingMoveSpeed = 0, parryingMaxDistance = 0, parryingCasterAttackMul = 0;
    int parryingDamageAdd = 0;
    bool parryingIgnoreArmor = false;
    float parryingRadius = 0, parryingKnockback = 0, parryingKnockbackSufferResist = 1, parryingStunTime = 0;
    bool parryingResetRush = false, parryingResetShield = false;
    eStatusEffect parryingIgnoreStatusEffectDamage_Status{}, parryingStatusEffect{};
    float parryingStatusEffect_Time = 0;
    eStatusEffect_Overlapping parryingStatusEffect_overlapping{};

    // Sounds
    std::vector<std::string> sound_starts, sound_hits, sound_parrying_hits, sound_hits_others;
    eAttackSoundOption attackSoundOption{};
    int selectShieldSound = 1;

    // Buffs for the target by its stance, and their seconds
    std::vector<std::string> hitTarget_Buff_Normal;
    // Names and seconds are two lists of independent length, so code that pairs them by index has
    // to mind both sizes.
    std::vector<float> hitTarget_Buff_Normal_Time;
    std::vector<std::string> hitTarget_Buff_Rush;
    std::vector<float> hitTarget_Buff_Rush_Time;
    std::vector<std::string> hitTarget_Buff_Shield;
    std::vector<float> hitTarget_Buff_Shield_Time;
    std::string addTrail_Condition_Upgrade;

    // Made by Init.
    MinMax value_waitTime, value_callLighting;

    void Init() override;
    // The view points into id, so it must not outlive the row or a change of id.
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
