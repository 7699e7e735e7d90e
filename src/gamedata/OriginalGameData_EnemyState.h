#pragma once

#include "gamedata/Fighters.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"

// What a state changes about an enemy. It can take a state only if it has its row.
struct OriginalGameData_EnemyState : iOriginalGameData
{
    std::string enemyID;
    eEnemyState_Type state{};
    bool condition_noShield = false;

    // Looks
    std::string sprite, animSkeleton, animSkinName;
    bool flipX = false;
    float animsacle = 1;
    std::string attackRangeColor;
    std::string attackReadyText;                            // said in time to answer its attack
    std::vector<eUnitState_Type> value_attackDenyStateList; // column attackDenyState: whom it leaves alone

    // Changes of the enemy's own stats
    int armorAdd = 0;
    float armorDamageMulAdd = 0, armorMul = 1;
    int minDamageAdd = 0;
    float minDamageMul = 1;
    int attackAdd = 0;
    float attackMul = 1, attackSpeedAdd = 0, attackSpeedMul = 1, meetWaitTime = 0, rangeAdd = 0, rangeMul = 1;
    float range2Add = 0, range2Mul = 1;

    float moveSpeedAdd = 0, moveSpeedMul = 1;

    // Hits that it takes and gives
    float sufferKnockbackWeight = 1, knockbackDistance = 0, knockbackSufferResist = 1;
    bool resetRush = false, resetShield = false;
    float stunTime = 0;

    // Everybody else within the angle of an attack
    float attackAngle = 0, attackAngleRange = 0;
    int attackAngle_attackAdd = 0;
    float attackAngle_attackMul = 1, attackAngle_Knockback = 0, attackAngle_KnockbackSufferResist = 1;
    float attackAngle_StunTime = 0;
    bool attackAngle_splashResetRush = false, attackAngle_splashResetShield = false;

    // A hit that went home
    float successAttackKnockback = 0;
    std::string successAttackEffect;

    // Sounds; one of a list is drawn
    std::vector<std::string> sound_attackReadys;
    float sound_attackReadys_timing_beforeAttack = 0, inPrefab_Sound_attackReadys_timing_beforeAttack = 0;
    std::vector<std::string> sound_attacks;
    eAttackSoundOption attackSoundOption{};
    int selectShieldSound = 1;
    std::vector<std::string> sound_shields, sound_shields2, sound_shields3, sound_shields4;

    // An attack that costs its life
    bool kamikaze = false;
    std::string kamikazeEffect, kamikazeSound;

    // Made by Init.
    Colour value_attackRangeColor = Colour{0, 0, 0, 0};
    std::string mKey;

    static std::string GetKey(std::string_view enemyID, eEnemyState_Type state);
    void Init() override;
    std::string_view key() const override { return mKey; }
    static const Columns& columns();
};
