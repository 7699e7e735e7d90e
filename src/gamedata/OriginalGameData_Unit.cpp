/*
 * Maps the columns of a soldier kind to its members and prepares the loaded cells for use. The
 * animation columns that go with FighterAnims come from a template, the rest are listed here by
 * how the cell is read. Init runs after the cells are filled: it normalises the attachment lists
 * in place and derives the lightning range, while stateDataDict is left as it is.
 */
#include "gamedata/OriginalGameData_Unit.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"
#include "gamedata/FighterAnimColumns.h"

const Columns& OriginalGameData_Unit::columns()
{
    using Row = OriginalGameData_Unit;
    // The table is built on the first call and shared by all later ones, so callers can keep the
    // reference while the program runs. A new member also has to be named in one of these groups
    // to become a column.
    static const Columns all = {
        TRIMMED(id, animSkeleton, animSkeleton_upgrade, name, name2, name3, uiSprite, uiSprite_portrait,
                uiSprite_portrait1, uiSprite_portrait2, uiSprite_portrait3, uiSprite_portrait4, deadEffect,
                knockbackAndDeadEffect, group_inRelic, tag_skill, shortDesc1, shortDesc2, shortDesc3, desc1,
                desc1_afterUpgrade, storeDesc, abilityText, abilityText2, abilityText3, abilityText4, projectile,
                skills, skills_limited, defaultBuff, upgrade_SkillLimited_Add, upgrade_SkillLimited_Change,
                upgrade_defaultBuff, upgrade_AddLvUpgrade, upgradeDesc, upgradeTitle, anim_Parrying2, anim_Parrying3,
                anim_Shield2, anim_Shield3, parryingViewSlots, attachBoneAndEffect, showAttachmentsSlot,
                hideAttachmentsSlot, showAttachmentsSlot2, hideAttachmentsSlot2, condition_upgrade_Slot2,
                condition_upgrade_AnimShield2, condition_upgrade_AnimShield3),
        FighterAnimColumns<Row>(),
        AS_WRITTEN(uid, ableArrowSkill, ableUnitSkilTarget, useStartSelectUnit, ableActionControl, ableWarningBack,
                   viewMerge_BattleResult, startRush_IgnoreUserInput, startRush, prefab, otherPositionUnitID,
                   descAbilityIcon, ability_allow_Archer, ability_allow_Sword, recommendType_Archer,
                   recommendType_Sword, deadEffectScale, effect_rush, shortRushTimerAnimName, group, group2,
                   abilityIcon, callLightingCount, callLightingCount_onlyRain, callLightingCount_onlyRange,
                   callLightingCount_firstMainTarget, stateChangeCoolTime, costGold, costPowder, costPotion,
                   lightMaskScaleX, lightMaskScaleY, lightMaskScaleX2, lightMaskScaleY2, lightMaskAddX, lightMaskAddY,
                   lightMaskAlpha, lightUpperMaskScaleX, lightUpperMaskScaleY, lightUpperMaskScaleX2,
                   lightUpperMaskScaleY2, lightUpperMaskAddX, lightUpperMaskAddY, lightUpperMaskAlpha,
                   projectileHitSize, size, size_collider1, size_collider2, viewHPBar, alwaysHPBar, hpBarStyle,
                   hpBarWidth, hpBarHeight, hp, lifeTime, onlyOnceAttackLife, armor, armorDamageMul, minDamage, attack,
                   attackSpeed, attackSpeed_First, waitFirstAttack, viewAttackWait, range, range2, disperseTarget,
                   moveSpeed, viewSkillCount, viewSkillCoolTime, nextStage_healRatio, nextStage_addFatigue,
                   nextStage_subUnitDeadProb, unitRevivalHP, upgradeCostPowder, anim_Move_NoBattle, anim_Idle_NoBattle,
                   anim_BattleReady, anim_ReadySkillTimeScale),
        MEMBERS(type, viewSkillTheme)};
    return all;
}

void OriginalGameData_Unit::Init()
{
    // The number is the size of a group: three for (layers, slot, attachment) to show, two for
    // (layers, slot) to hide. Six entries thus make two groups in a show list but three in a hide
    // list, and a wrong size would shift the grouping.
    LowerEvery(3, showAttachmentsSlot);
    LowerEvery(3, showAttachmentsSlot2);
    LowerEvery(2, hideAttachmentsSlot);
    LowerEvery(2, hideAttachmentsSlot2);
    value_callLighting = MinMax(callLightingCount);
}
