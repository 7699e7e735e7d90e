#pragma once

#include "engine/core/Easing.h"
#include "engine/core/EnumNames.h"

// The enumerations that table columns name. A column `enum_<name>` fills the row's field `<name>`.

// Actors
NAMED_ENUM(eUnit_Type, MILITIA, ARCHER, MAGICIAN, ALL)
NAMED_ENUM(eEnemy_Type, MILITIA, ARCHER)
NAMED_ENUM(eUnitState_Type, DEFAULT, DEFAULT_NEARBY, SHIELD, BACK, RUSH, NONE, ALL, MAX)
NAMED_ENUM(eEnemyState_Type, DEFAULT, DEFAULT_NEARBY, RUSH, SHIELD, NONE, ALL, MAX)

// Hits
NAMED_ENUM(eStatusEffect, NONE, RESET, ALL, FIRE)
NAMED_ENUM(eStatusEffect_Overlapping, MAX, MIN, ADD, REPLACE)
NAMED_ENUM(eAttackSoundOption, CHECK_SHIELD_OR_ATTACK_SOUND, ONLYSHIELD_SOUND, ONLYATTACK_SOUND, ATTACK_SHIELD_SOUND)

// Skills and buffs
NAMED_ENUM(eSkillTheme, NONE, HEAL, SWORD, ARROW, HEAL2, SWORD2, ARROW2)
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
NAMED_ENUM(eUnitBuff_changeValueName, addEffect_Time, armor, minDamage, resetRush, stunTime, attackAngle_StunTime,
           attackAngle_Knockback, attackAngle_splashResetRush, attackAngle_splashResetShield, attackAngle,
           attackAngleRange, attackAngle_attackAdd, attackAngle_attackMul, moveSpeed, attackSpeed, attackAdd, attackMul,
           knockbackDistance, ignoreStatusEffectDamage_Status, statusEffect, statusEffect_Time,
           statusEffect_overlapping, attackAngle_IgnoreStatusEffectDamage_Status, attackAngle_StatusEffect,
           attackAngle_StatusEffect_Time, attackAngle_StatusEffect_overlapping,
           addEffect_IgnoreStatusEffectDamage_Status, addEffect_StatusEffect, addEffect_StatusEffect_Time,
           addEffect_StatusEffect_overlapping, addEffect_Damage, addEffect_knockbackDistance, addEffect_stunTime,
           ignoreOtherUnitHit, immune_Stun, sufferKnockbackWeight, callLightingCountMin, callLightingCountMax,
           attackAngle_RangeColor, viewEffect_Unit_ByHitEnemy)
NAMED_ENUM(eUnitBuff_changeValueOverlap, MIN, MAX, ADD, REPLACE, AND, OR)
NAMED_ENUM(eEnemyBuff_changeValueName, attackBarrier_Range, attackBarrier_Damage, attackBarrier_Knockback,
           attackBarrier_StunTime, attack, armor, minDamage, attackSpeed_LastMul, moveSpeed_LastMul, attack_LastMul,
           armor_LastMul, stunTime_LastMul, fireTime_LastMul, absorb_arrowthunder_counterAttackTime,
           absorb_arrowthunder_counterProjectileID, absorb_arrowfire_counterAttackTime,
           absorb_arrowfire_counterProjectileID)
NAMED_ENUM(eEnemySkill_TargetType, NONE, ENEMY_ALL, ENEMY_FAR, ENEMY_NEAR, ENEMY_WARNING, THIS, ENEMY_ALLANDNEWSPAWN,
           ENEMY_RANDOM, UNIT_ALL, UNIT_NEAR, UNIT_FAR, UNIT_RANDOM, UNIT_ALLANDNEWSPAWN)
NAMED_ENUM(eMoveTypeAfterParrying, nearbyTarget, goback, front, direct, none)

// Upgrades, rewards, stores
NAMED_ENUM(eUpgrade_Type, UNITTYPE, UNITID, PLAYERDATA, SKILL, UNITSKILL, UNITGROUP, PROJECTILE)
NAMED_ENUM(eUpgradeStatName, attack_add, attack_mul, armor_add, armor_mul, armordamagemul_add, hp, buff, projectile,
           nextstage_healratio_add, unitrevivalhp_add, strongwind_dotdamage_add, lighting_damage1_add, fire_explosion,
           fire_explosion_effect, fire_explosion_range, fire_damage_add, statuseffect_time_add, stuntime_add,
           splashradius_add, splashstatuseffect_time_add, splashstuntime_add, damage_add, splashdamage_add, heal_add,
           heal2_add, calllighting_min_add, calllighting_max_add, start_count_add, startCoolTime_add, coolTime_add,
           parryingDamageAdd_add, parryingRadius_add, parryingKnockback_add, parryingStunTime_add, MAX)
NAMED_ENUM(eRewardWindowType, NONE, BATTLERESULT_WIN, BATTLERESULT_FAIL, MSGBOX, STORYENCOUNTER)
NAMED_ENUM(eArrivalPos, LEFTMOST2, LEFTMOST, LEFT, RIGHTMOST, RIGHT, CENTER, UNKNOW)
NAMED_ENUM(eCostType, NONE, GOLD, POTION, POWDER, ARROW, NEEDREVIVAL, FATIGUE, FOOD)

// The map and the march
NAMED_ENUM(eDiaryType, NONE, TOSTATICSITE, TOENCOUNT, TOSITE, TOSITEMARK)
NAMED_ENUM(eViewBeforeTiming, NONE, PREVIEWROAD, BEFOREROAD, INROAD)
NAMED_ENUM(eViewAfterTiming, NONE, PREVIEWROAD, BEFOREROAD, GOALCOMPLETE, INROAD)
NAMED_ENUM(eStaticSiteRoadStyle, DEPTH, DETOUR)
NAMED_ENUM(eSiteOverlapCheck, NONE, AREA, BEFOREPLAY)
NAMED_ENUM(eBattleSlotPosStandard, NONE, X_LEFTX, X_RIGHT, X_ZERO, X_AUTO, X_ENEMYLEFTX)
NAMED_ENUM(eDynamicCallStoryEncounterTiming, ENCOUNTER_END, ENTER_SITE_CHANGE, MOVE_BEFORE, ENCOUNTER_BEFORE,
           CHECKENCOUNTER, ONLYCONDITIONCHECK_INSITE)

// Relics, modes, progress
NAMED_ENUM(eRelicRecommand, NONE, FATIGUE, FATIGUENOT0, HP0, HP0ORNEEDHEAL, RESURRECTION_HP0, RESURRECTION)
NAMED_ENUM(eRelicMoveBeforeMsg, NONE, FATIGUE, HP0)
NAMED_ENUM(eGameMode, NORMAL, HARD, HARDMODE, UNKNOWN, EASYMODE)
NAMED_ENUM(eLanguages, KOREAN, ENGLISH, JAPANESE, CHINESE_SIMPLIFIED)
NAMED_ENUM(eAchievementCheckType, LOBBY, CAMPING, ENEMYTAGKILL, GAMECLEAR, BATTLEAFTER, UPGRADEAFTER, STORYENCOUNTER)
NAMED_ENUM(eWeather, NORMAL, RAIN, WIND, EVIL, RANDOM)
