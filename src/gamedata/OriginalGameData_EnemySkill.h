/*
 * Holds one enemy skill as a table row: whom it targets, what it shoots, how it helps, what its
 * hit and splash do and which buffs it gives. The columns fill the plain members, and Init() then
 * makes the two Colour values from their texts. Amounts start at 0, while addAnimScale and the two
 * SufferResist members start at 1.
 */
#pragma once

#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// targetType{} starts at the zero value, so NONE should stay first in this list.
NAMED_ENUM(eEnemySkill_TargetType, NONE, ENEMY_ALL, ENEMY_FAR, ENEMY_NEAR, ENEMY_WARNING, THIS, ENEMY_ALLANDNEWSPAWN,
           ENEMY_RANDOM, UNIT_ALL, UNIT_NEAR, UNIT_FAR, UNIT_RANDOM, UNIT_ALLANDNEWSPAWN)

// A skill for the action patterns of enemies.
struct OriginalGameData_EnemySkill : iOriginalGameData
{
    std::string id, name, prevViewText;
    float delayExecuteSkill = 0;

    // Targets
    eEnemySkill_TargetType targetType{};
    std::vector<std::string> targetTag;
    std::string addAnim;
    float addAnimScale = 1;
    std::vector<std::string> firstTargetTag;
    bool onlyNewTarget = false, firstNewTarget = false;
    int targetMaxCount = 0;
    float targetLimitRangeThis = 0;
    std::string targetLimitRangeThis_ColorRange;

    // Looks
    std::string casterEffect, targetEffect;

    // Shots
    int projectile_ContinuityCount = 0;
    float projectile_ContinuityTerm = 0;
    std::string projectileID;

    // Help
    int heal = 0;
    float heal2 = 0;
    int recovery_shell = 0;
    float recovery_shell2 = 0;
    bool nextWave = false;

    // The hit
    int damage = 0;
    float knockBack = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;

    // Everybody around
    int splashDamage = 0;
    float splashRadius = 0, splashKnockback = 0, splashKnockbackSufferResist = 1, splashStunTime = 0;
    bool splashResetRush = false, splashResetShield = false;
    // Init() parses this default as well, so a row that leaves it alone still gets a splash
    // colour.
    std::string splashColor = "FF00FFBF";
    bool ignoreArmor = false;

    // Buffs and their seconds; a raised shield may keep them off
    std::vector<std::string> buffs;
    std::vector<float> bufftimes;
    bool condition_noShield = false;

    // Sounds
    std::string sound_start, sound_start2, sound_start_hasTarget;
    std::vector<std::string> sound_projectile_hits;
    int sound_projectile_selectShieldSound = 0;
    eAttackSoundOption sound_projectile_attackSoundOption{};

    // Made by Init.
    Colour value_targetLimitRangeThis_ColorRange = Colour{0, 0, 0, 0}, value_splashColor = Colour{0, 0, 0, 0};

    // Run it again if a colour text changes later, since the Colour values do not follow by
    // themselves.
    void Init() override;
    // The view points into id, so it must not outlive the row or a change of id.
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
