/*
 * Ties the many columns of a player data row to its members, then makes one colour and three
 * ranges from the raw values. columns() sorts the members into a TRIMMED group, an AS_WRITTEN
 * group and a MEMBER_LIST for the languages. Init() has to run after the columns are filled. The
 * raw members stay beside the values made from them, and the two are not kept in step afterwards.
 */
#include "gamedata/OriginalGameData_PlayerData.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_PlayerData::columns()
{
    using Row = OriginalGameData_PlayerData;
    // A new column needs a member in the row and an entry in one of these groups; without the
    // entry this list does not fill it, and the default from the header stands. The type does not
    // tell the group: startUnitRefStoreID, startChapterID, viewEffectName_NormalAttack and
    // sound_ui_StoryEncounterUnit are texts, yet they stand under AS_WRITTEN. The languages are
    // given with two names because the column addLanguageList fills value_addLanguageList.
    static const Columns all = {
        TRIMMED(id, upgrades, relics, tags, militias, archers, magicians, battleSlots, changeEnemyColor_Stun,
                changeEnemyColor_Rush, skills, skills2, statusEffect_Fire_Explosion_Effect,
                statusEffect_Fire_Explosion_RangeColor, statusEffect_Fire_Explosion_Sound, evil_projectile,
                debug_allocDynamicEncounter, sound_parryingSuccess, sound_ui_MoveSite, sound_ui_selectStoryEncounter,
                sound_ui_openMenu, sound_ui_buttonclick, sound_ui_Lobby_GameStart, sound_ui_LobbyButton,
                sound_ui_Lockpick, tableChange),
        AS_WRITTEN(
            arrowSkillNoSelectButton, rushView_OldStyle, viewParrinyEnemy, startUnitRefStoreID, startUnitCount,
            maxChapter, cameraOrthographicSize, battleGroundMinX, battleGroundMaxX, battleGroundMinY, battleGroundMaxY,
            outBattleGroundArea_CancelKockback, fastBattleDirection, tweenNextSiteMode, viewDiaryEffect,
            checkPrevBattleEncounter, diaryTime_BaseTime, diaryTime_World, diaryTime_Line, diaryTime_NextContext,
            diaryTime_AddLastContext, diaryTime_FadeInTime, diaryTime_ProcessTime, diaryTime_ChangeWeatherProcessTime,
            diaryTime_MoveSiteDefaultTime, viewParryingAbleCoolTime_Shield, viewParryingAble_Shield,
            viewParryingAble_Land, calcDisperseTarget_Y, viewUnitInfo, startChapter, startChapterID, parryingWaitTime,
            parryingMaxCount, parryingAddCountTime, unitFatalHPProb, unitRevivalHP, backWaitTime, shareSkill2Count,
            damage_HungryState, allowCampingHeal_HungryState, warningCount_Arrow, warningCount_Potion, warning_Fatigue,
            knockBackWeight1, knockBackDrag1, knockBackWeight2, knockBackDrag2, largeKnockBackStandard,
            knockBackTimeScale_largeknocback, knockBackTimeScale, knockBackDelayTime_largeknocback, knockBackDelayTime,
            burstFrame_largeKnock, burstFrame, gravityPerFrame, gravityPerFrame_Large, skipKnockvackVelocity,
            autoChargeSkill2, fatigueMax, fatigue, fatigue_SiteMove, fatigue_FailBattle, gold, powder,
            parryingSpreadLerp, parryingSpreadWeight, parryingSpreadRandom, parryingSpreadMin, parryingMinWeight,
            pauseSkill2Select, pauseSkill2Select_Black, pauseSkill2Select_Slow, allowAdditionDynamic,
            autoSave_StartWaitTime, autoSave_MinSaveTime, autoSave_MoveCount, GCCollectAllMoveAfter,
            safeMode1_LobbyCount, safeMode1_PlayChapter, safeMode1_Chapters, safeMode1_BattleCountInChapters,
            safeMode2_LobbyCount, safeMode2_PlayChapter, safeMode2_Chapters, safeMode2_BattleCountInChapters,
            militiaPos, archerPos, magicianPos, nextStage_healRatio, nextStage_Damage_healRatio, nextStage_revival,
            nextstage_resetcooltime, nextStage_KillBattleSlotUnit, statusEffect_Fire_DamageAdd,
            statusEffect_Fire_DamageMul, viewEffectName_NormalAttack, statusEffect_Fire_DotDamage,
            statusEffect_Fire_DotDamageTime, statusEffect_Fire_ResetEnemyRush, statusEffect_Fire_ResetEnemyShield,
            statusEffect_Fire_Explosion, statusEffect_Fire_Explosion_Range, statusEffect_Fire_Explosion_DelayTime,
            statusEffect_Fire_Explosion_Damage, statusEffect_Fire_Explosion_Knockback,
            statusEffect_Fire_Explosion_KnockbackSufferResist, statusEffect_Fire_Explosion_StunTime,
            windWeather_AddTime, windWeather_SpreadPeriod, windWeather_SpreadRange, windWeather_FireTime,
            windWeather_StrongWind_Period, windWeather_StrongWind_Time, strongWind_SpreadPeriod, strongWind_SpreadRange,
            strongWind_DotDamage, fireTimeMul_Rain, lighting_damage1, lighting_damage2, evil_count, evil_startprieod,
            evil_period, evil_resetStartWave, evil_previewTime, evil_readyTime, evil_ready2Time,
            useRewardPanelInStoryEncounter, sound_ui_StoryEncounterUnit, previewUpgrade,
            storyencounter_button_tweentime1, storyencounter_button_tweentime2, storyencounter_button_tweentime3,
            storyencounter_button_maxalpha, askUseRelicInBattle, battle_upperfog_alpha, battle_landfog_alpha,
            battle_landdark_alpha),
        MEMBER_LIST(addLanguageList, value_addLanguageList)};
    return all;
}

// The steps do not depend on each other: each reads its own raw member and writes its own value.
void OriginalGameData_PlayerData::Init()
{
    // The text is empty by default. ColourCell is then not called, and the value stays at
    // Colour{0, 0, 0, 0}.
    if (!statusEffect_Fire_Explosion_RangeColor.empty())
        value_statusEffect_Fire_Explosion_RangeColor =
            ColourCell("statusEffect_Fire_Explosion_RangeColor", statusEffect_Fire_Explosion_RangeColor);
    // This list and the two below are empty unless the table fills them, and they go to MinMax as
    // they are. What an empty list means as a range is therefore up to MinMax and not to this
    // method.
    value_evil_startprieod = MinMax(evil_startprieod);
    value_evil_period = MinMax(evil_period);
    // Code that changes parryingSpreadRandom later has to make this range again, or the old one
    // stays in use.
    value_parryingSpreadRandom = MinMax(parryingSpreadRandom);
}
