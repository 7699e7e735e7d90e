#pragma once

#include "gamedata/FighterAnims.h"
#include "gamedata/Fighters.h"
#include "gamedata/RowModel.h"

struct OriginalGameData_UnitState;

NAMED_ENUM(eSkillTheme, NONE, HEAL, SWORD, ARROW, HEAL2, SWORD2, ARROW2)

// A kind of soldier: identity, texts, stats, skills, animations, looks.
struct OriginalGameData_Unit : iOriginalGameData, FighterAnims
{
    std::string id;
    int uid = 0; // its number in score records
    std::string animSkeleton, animSkeleton_upgrade;

    // What it may do
    bool ableArrowSkill = false, ableUnitSkilTarget = true, useStartSelectUnit = false;
    bool ableActionControl = true, ableWarningBack = true, viewMerge_BattleResult = false;
    bool startRush_IgnoreUserInput = false, startRush = false;
    float stateChangeCoolTime = 0;

    // Texts (keys) and pictures
    std::string name, name2, name3, prefab;
    std::string otherPositionUnitID; // what it becomes in the other row
    std::string uiSprite, uiSprite_portrait, uiSprite_portrait1, uiSprite_portrait2, uiSprite_portrait3;
    std::string uiSprite_portrait4, descAbilityIcon;

    // The formation
    bool ability_allow_Archer = false, ability_allow_Sword = false, recommendType_Archer = false;
    bool recommendType_Sword = false;

    // Effects; "@" is none
    float deadEffectScale = 1;
    std::string deadEffect = "@", knockbackAndDeadEffect = "@", effect_rush = "effect_rush_hit";
    bool shortRushTimerAnimName = false;

    // Groups that skills, relics, upgrades and conditions name
    eUnit_Type type{};
    std::string group, group2;
    std::vector<std::string> group_inRelic, tag_skill;

    // More texts (keys)
    std::string shortDesc1, shortDesc2, shortDesc3, desc1, desc1_afterUpgrade, storeDesc, abilityText;
    std::string abilityText2, abilityText3, abilityText4, abilityIcon;

    // Lightning that its attacks call: [least, most]
    std::vector<int> callLightingCount;
    bool callLightingCount_onlyRain = false, callLightingCount_onlyRange = false;
    bool callLightingCount_firstMainTarget = false;

    // Prices
    int costGold = 0, costPowder = 0, costPotion = 0;

    // Its light in fog
    float lightMaskScaleX = 1, lightMaskScaleY = 1, lightMaskScaleX2 = 1, lightMaskScaleY2 = 1;
    float lightMaskAddX = 0, lightMaskAddY = 0, lightMaskAlpha = 1, lightUpperMaskScaleX = 0;
    float lightUpperMaskScaleY = 0, lightUpperMaskScaleX2 = 0, lightUpperMaskScaleY2 = 0;
    float lightUpperMaskAddX = 0, lightUpperMaskAddY = 0, lightUpperMaskAlpha = 0;

    // Body and health bar
    float projectileHitSize = 0, size = 0, size_collider1 = 0, size_collider2 = 0;
    bool viewHPBar = true, alwaysHPBar = false;
    int hpBarStyle = 0, hpBarWidth = 48, hpBarHeight = 6;

    // Stats
    int hp = 0;
    float lifeTime = -1; // seconds, below 0 without end
    bool onlyOnceAttackLife = false;
    int armor = 0;
    float armorDamageMul = 0;
    int minDamage = 0, attack = 0;
    float attackSpeed = 0;        // seconds between attacks
    float attackSpeed_First = -1; // below 0 like the others
    bool waitFirstAttack = false, viewAttackWait = true;
    float range = 0, range2 = 0;
    std::string projectile;
    bool disperseTarget = false;
    float moveSpeed = 0;

    // Skills and buffs
    std::vector<std::string> skills, skills_limited, defaultBuff;
    bool viewSkillCount = false, viewSkillCoolTime = false;
    eSkillTheme viewSkillTheme{};

    // What it does for the party between battles
    float nextStage_healRatio = 0, nextStage_subUnitDeadProb = 0, unitRevivalHP = 0;
    int nextStage_addFatigue = 0;

    // Its own upgrade
    int upgradeCostPowder = 0;
    std::vector<std::string> upgrade_SkillLimited_Add, upgrade_defaultBuff, upgrade_AddLvUpgrade;
    std::vector<std::string> upgrade_SkillLimited_Change{"@"}; // "@": they stay as they are; none: he loses them
    std::string upgradeDesc, upgradeTitle;

    // Animations of his own, beside those of FighterAnims
    std::string anim_Parrying2 = "Parrying", anim_Parrying3 = "Parrying", anim_Shield2 = "Shield";
    std::string anim_Shield3 = "Shield", anim_Move_NoBattle = "Move_NoBattle", anim_Idle_NoBattle = "Idle_NoBattle";
    std::string anim_BattleReady = "BattleReady";
    float anim_ReadySkillTimeScale = 1;

    // Attachments: groups of (layers, slot, attachment) to show, (layers, slot) to hide
    std::vector<std::string> parryingViewSlots, attachBoneAndEffect, showAttachmentsSlot, hideAttachmentsSlot;
    std::vector<std::string> showAttachmentsSlot2, hideAttachmentsSlot2;
    std::string condition_upgrade_Slot2; // the upgrade that brings the second slots
    std::string condition_upgrade_AnimShield2, condition_upgrade_AnimShield3;

    // Made by Init.
    MinMax value_callLighting;
    StateRows<eUnitState_Type, OriginalGameData_UnitState> stateDataDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
