#pragma once

#include "gamedata/FighterAnims.h"
#include "gamedata/Fighters.h"
#include "gamedata/RowModel.h"

struct OriginalGameData_EnemyState;

// A picture on the figure while the rest of the shell lies in a range.
struct OriginalGameData_Enemy_Shell_viewSlot
{
    float min = 0; // of the rest of the shell: above min, up to max
    float max = 0;
    std::string animtype, slotname, attachmentname;
};

// A kind of enemy: stats, ranged attacks, shell, defences, animations, looks.
struct OriginalGameData_Enemy : iOriginalGameData, FighterAnims
{
    bool errorCheck = false;
    int makeErrorCount = -1; // a test setting of errorCheck
    std::string id;

    // Kind and looks
    eEnemy_Type type{};
    std::string prefab, animSkeleton;
    std::vector<std::string> group_inRelic, tag_skill;

    // Effects; "@" is none
    std::string attackEffect = "@";
    float deadEffectScale = 1, deadEffectScale2 = 1, deadEffectPosY_March = 160;
    std::string deadEffect = "@", knockbackAndDeadEffect = "@", hitEffectName = "@", hitArrowEffectName = "@";
    bool noLargeKnockback = false;

    // Its light in fog
    float lightMaskScaleX = 1, lightMaskScaleY = 1, lightMaskAddX = 0, lightMaskAddY = 0, lightMaskAlpha = 1;
    float lightUpperMaskScaleX = 0, lightUpperMaskScaleY = 0, lightUpperMaskAddX = 0, lightUpperMaskAddY = 0;
    float lightUpperMaskAlpha = 0;

    // Heights over its place on the ground
    float addChildY = 0, addShadowY = 0, addAnimY = 0;

    // Body and health bar
    float projectileHitSize = 0, size = 0, size_collider1 = 0;
    std::string enemyTag;
    bool viewRushEffectOption_SmallKnockback = false, viewHPBar = true, alwaysHPBar = false;
    int hpBarStyle = 0, hpBarWidth = 30, hpBarHeight = 6;

    // Stats
    int hp = 0, armor = 0;
    float armorDamageMul = 0;
    int minDamage = 0;
    bool archerFirstTargeting = false;
    float pushOtherTarget_Distance = 0, attackPeriod = 0;
    int attack = 0;
    float attackSpeed = 0;        // seconds between attacks
    float attackSpeed_First = -1; // below 0 like the others
    bool waitFirstAttack = false, viewAttackWait = true;
    float range = 0, range2 = 0, range3 = 0, moveSpeed = 0, afterAtackWaitTime = 0;

    // Shots
    std::string projectile;
    int projectile_TargetCount = 1;
    float projectile_TargetCountTerm = 0;
    int projectile_ContinuityCount = 1;
    float projectile_ContinuityTerm = 0;

    // The first shots, entry i for the i-th
    std::vector<std::string> projecttile_First;
    std::vector<float> projecttile_First_AttackSpeed;
    std::vector<std::string> projecttile_First_ShotReadyAnim, projecttile_First_ShotAnim;
    std::vector<float> projecttile_First_ReadyTime, projecttile_First_ShotReadyTimeScale;
    std::vector<float> projecttile_First_ShotTimeScale;
    std::vector<std::string> projecttile_First_ShowAttachmentsSlot; // groups of (layers, slot, attachment)

    // Targets and immunities
    bool disperseTarget = false;
    float neighboringAttackRange = 0;
    bool highpriorityArrowTarget = false;
    std::vector<std::string> immune_ParryingStun_ProjectileIDs;
    bool immune_Stun_NoStopAttackTime = false;
    float stunTime_LastMul = 1, fireTime_LastMul = 1;
    bool skipAttackBarrier_stun = false;
    std::string changeAnim_Stun;

    // A guard that stuns build up
    int autoDefence_stunAttack = 0;
    float autoDefenceTime = 0, autoDefenceArmorDamageMulAdd = 0;
    std::vector<std::string> autoDefence_stunAttack_viewSlot; // groups of (layers, slot, attachment)
    bool autoDefence_viewGaugeBar = false, autoDefence_viewCountText = false;

    // A shell that takes hits
    int shell_HitCount = 0;
    bool shell_ignoreFire = false, shell_ignoreStun = false, shell_ignoreDamage = false;
    float shell_armorDamageMulAdd = 0, shell_SufferKnockbackWeight = 0;
    bool shell_viewGaugeBar = false, shell_viewCountText = false;
    std::vector<std::string> shell_viewSlot;   // groups of (above, up to, layers, slot, attachment)
    std::vector<std::string> shell_AppendAnim; // (before, after) the animation names
    std::string shell_brokenEffect, shell_hitEffectName, shell_hitArrowEffectName;

    // A barrier around its attack
    float attackBarrier_Range = 0;
    int attackBarrier_Damage = 0;
    float attackBarrier_Knockback = 0, attackBarrier_StunTime = 0;
    std::vector<std::string> attackBarrier_HitSound;

    // How it plays those of FighterAnims
    bool anim_AttackReady_OnlyUpperBody = false;
    float minWaitAttackTime = 0;
    bool skipAttackTimeCalcWithMoveSpeed = false, sync_anim_AttackReadyWithMinWaitTime = false;
    bool sync_anim_AttackReady = false, anim_Attack_OnlyUpperBody = false;

    // Made by Init.
    std::vector<OriginalGameData_Enemy_Shell_viewSlot> value_shell_viewSlot;
    std::string value_shell_AppendAnim_Front, value_shell_AppendAnim_End;
    StateRows<eEnemyState_Type, OriginalGameData_EnemyState> stateDataDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
