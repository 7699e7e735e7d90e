#pragma once

#include "gamedata/Fighters.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// Those that every band has: their uses are its potions and arrows.
inline const std::string kPotionSkill = "skill02", kFireArrowSkill = "skill03", kThunderArrowSkill = "skill04";

// A skill of the player: potions, fire and thunder arrows, and what relics do.
struct OriginalGameData_Skill : iOriginalGameData
{
    std::string id, name;

    // Looks
    std::string viewEffect, sprite, sprite_Icon1, sprite_Icon2, sprite_Icon3;

    // Caster and projectile
    float range = kFarthest;
    eUnit_Type casterUnitType = eUnit_Type::ALL;
    std::string projectilePrefab;
    float attackProjectileSpeed = 0;
    bool guidedProjectile = false, guidedProjectile_nochangeTargetPos = false, enemyTarget = false;

    // Uses
    float startCoolTime = 0, coolTime = 0;
    int costPowder = 1, start_count = kNoLimit;
    bool nextstage_resetcount = false;
    int nextstage_addcount = 0;

    // The hit
    int damage = 0;
    float knockBack = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;

    // Everybody around
    int splashDamage = 0;
    float splashRadius = 0, splashKnockback = 0, splashKnockbackSufferResist = 1;
    bool splashResetRush = false, splashResetShield = false;
    float splashStunTime = 0;
    bool ignoreArmor = false;

    // Healing, as points and as a share
    int heal = 0;
    float heal2 = 0;
    std::string splashRangeColor;

    // Status effects
    eStatusEffect ignoreStatusEffectDamage_Status{}, statusEffect{};
    float statusEffect_Time = 0;
    eStatusEffect_Overlapping statusEffect_overlapping{};
    eStatusEffect splashIgnoreStatusEffectDamage_Status{}, splashStatusEffect{};
    float splashStatusEffect_Time = 0;
    eStatusEffect_Overlapping splashStatusEffect_overlapping{};

    // Lightning: [least, most]
    std::vector<int> callLightingCount;
    bool callDirectLighting = false;

    // Sounds
    std::vector<std::string> sound_starts, sound_hits;

    // Upgrades that change its looks
    std::string addTrail_Condition_Upgrade, TextLv2_Condition_Upgrade, TextLv3_Condition_Upgrade;

    // Made by Init.
    Colour value_splashRangeColor = Colour{0, 0, 0, 0};
    MinMax value_callLighting;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
