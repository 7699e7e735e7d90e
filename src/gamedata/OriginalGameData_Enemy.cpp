/*
 * Describes the columns of an enemy row and prepares the cells that its shell and its attachments
 * need. The table joins the enemy's own columns with those that FighterAnimColumns supplies for
 * the animation fields it inherits from FighterAnims. Init then normalises some cells in place and
 * unpacks others into derived fields, so it has to run after the row is filled.
 */
#include "gamedata/OriginalGameData_Enemy.h"

#include "engine/core/Text.h"
#include "gamedata/Cells.h"
#include "gamedata/Columns.h"
#include "gamedata/FighterAnimColumns.h"

const Columns& OriginalGameData_Enemy::columns()
{
    using Row = OriginalGameData_Enemy;
    static const Columns all = {
        TRIMMED(id, prefab, animSkeleton, group_inRelic, tag_skill, deadEffect, knockbackAndDeadEffect, enemyTag,
                projectile, projecttile_First, projecttile_First_ShotReadyAnim, projecttile_First_ShotAnim,
                projecttile_First_ShowAttachmentsSlot, immune_ParryingStun_ProjectileIDs, changeAnim_Stun,
                autoDefence_stunAttack_viewSlot, shell_viewSlot, shell_AppendAnim, shell_brokenEffect,
                shell_hitEffectName, shell_hitArrowEffectName, attackBarrier_HitSound),
        FighterAnimColumns<Row>(),
        AS_WRITTEN(errorCheck, makeErrorCount, attackEffect, deadEffectScale, deadEffectScale2, deadEffectPosY_March,
                   hitEffectName, hitArrowEffectName, noLargeKnockback, lightMaskScaleX, lightMaskScaleY, lightMaskAddX,
                   lightMaskAddY, lightMaskAlpha, lightUpperMaskScaleX, lightUpperMaskScaleY, lightUpperMaskAddX,
                   lightUpperMaskAddY, lightUpperMaskAlpha, addChildY, addShadowY, addAnimY, projectileHitSize, size,
                   size_collider1, viewRushEffectOption_SmallKnockback, viewHPBar, alwaysHPBar, hpBarStyle, hpBarWidth,
                   hpBarHeight, hp, armor, armorDamageMul, minDamage, archerFirstTargeting, pushOtherTarget_Distance,
                   attackPeriod, attack, attackSpeed, attackSpeed_First, waitFirstAttack, viewAttackWait, range, range2,
                   range3, moveSpeed, afterAtackWaitTime, projectile_TargetCount, projectile_TargetCountTerm,
                   projectile_ContinuityCount, projectile_ContinuityTerm, projecttile_First_AttackSpeed,
                   projecttile_First_ReadyTime, projecttile_First_ShotReadyTimeScale, projecttile_First_ShotTimeScale,
                   disperseTarget, neighboringAttackRange, highpriorityArrowTarget, immune_Stun_NoStopAttackTime,
                   stunTime_LastMul, fireTime_LastMul, skipAttackBarrier_stun, autoDefence_stunAttack, autoDefenceTime,
                   autoDefenceArmorDamageMulAdd, autoDefence_viewGaugeBar, autoDefence_viewCountText, shell_HitCount,
                   shell_ignoreFire, shell_ignoreStun, shell_ignoreDamage, shell_armorDamageMulAdd,
                   shell_SufferKnockbackWeight, shell_viewGaugeBar, shell_viewCountText, attackBarrier_Range,
                   attackBarrier_Damage, attackBarrier_Knockback, attackBarrier_StunTime,
                   anim_AttackReady_OnlyUpperBody, minWaitAttackTime, skipAttackTimeCalcWithMoveSpeed,
                   sync_anim_AttackReadyWithMinWaitTime, sync_anim_AttackReady, anim_Attack_OnlyUpperBody),
        MEMBERS(type)};
    return all;
}

void OriginalGameData_Enemy::Init()
{
    // These two lists get no derived copy. Their groups of three are changed in place, so readers
    // of the raw lists see the lowered cells.
    LowerEvery(3, autoDefence_stunAttack_viewSlot);
    LowerEvery(3, projecttile_First_ShowAttachmentsSlot);

    // The loop below reads five cells at a time without checking the end itself, so it relies on
    // the list holding whole groups.
    NeedGroups(5, "shell_viewSlot", shell_viewSlot);
    for (std::size_t i = 0; i < shell_viewSlot.size(); i += 5)
    {
        // Points into shell_viewSlot, which must not grow or shrink while the loop runs.
        const std::string* cell = &shell_viewSlot[i];
        // The cells "0", "5", "Idle", "s", "@" become min 0, max 5, animtype "idle", slotname "s"
        // and an empty attachmentname. Only the third cell is lowered, so slot and attachment
        // names keep their case. "@" stands for no attachment and is turned into an empty string
        // here, so later code does not have to know the sign. Entries are appended, so Init should
        // run once for a row.
        value_shell_viewSlot.push_back({ParseFloat(cell[0]), ParseFloat(cell[1]), ToLower(cell[2]), cell[3],
                                        cell[4] == "@" ? std::string() : cell[4]});
    }
    // The list may hold no, one or two entries. A missing one leaves its field empty, so nothing
    // is added on that side of the animation name, and a third would be ignored.
    if (shell_AppendAnim.size() > 0)
        value_shell_AppendAnim_Front = shell_AppendAnim[0];
    if (shell_AppendAnim.size() > 1)
        value_shell_AppendAnim_End = shell_AppendAnim[1];
}
