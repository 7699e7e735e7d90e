#pragma once

#include "gamedata/RowModel.h"

// The rules and the start of a run.
struct OriginalGameData_PlayerData : iOriginalGameData
{
    std::string id;
    bool arrowSkillNoSelectButton = false, rushView_OldStyle = true, viewParrinyEnemy = false;
    std::string startUnitRefStoreID;
    int startUnitCount = 3, maxChapter = 7, cameraOrthographicSize = 640;
    float battleGroundMinX = -310, battleGroundMaxX = 310, battleGroundMinY = -310, battleGroundMaxY = 310;
    bool outBattleGroundArea_CancelKockback = false, fastBattleDirection = true, tweenNextSiteMode = true;
    bool viewDiaryEffect = true, checkPrevBattleEncounter = true;
    float diaryTime_BaseTime = 1, diaryTime_World = 0.3f, diaryTime_Line = 0, diaryTime_NextContext = 0;
    float diaryTime_AddLastContext = 1.5f, diaryTime_FadeInTime = 0.5f, diaryTime_ProcessTime = 0;
    float diaryTime_ChangeWeatherProcessTime = 0.5f, diaryTime_MoveSiteDefaultTime = 1.7f;
    bool viewParryingAbleCoolTime_Shield = false, viewParryingAble_Shield = false;
    bool viewParryingAble_Land = false, calcDisperseTarget_Y = true;
    int viewUnitInfo = 2, startChapter = 1;
    std::string startChapterID;
    float parryingWaitTime = 0;
    int parryingMaxCount = 0;
    float parryingAddCountTime = 0, unitFatalHPProb = 0.25f, unitRevivalHP = 0.3f, backWaitTime = 0;
    bool shareSkill2Count = false;
    float damage_HungryState = 0.1f;
    bool allowCampingHeal_HungryState = false;
    int warningCount_Arrow = 3, warningCount_Potion = 2, warning_Fatigue = 80;
    float knockBackWeight1 = 0.5f, knockBackDrag1 = 0.884f, knockBackWeight2 = 1.5f, knockBackDrag2 = 0.65f;
    float largeKnockBackStandard = kFarthest, knockBackTimeScale_largeknocback = 0.5f;
    float knockBackTimeScale = 0.5f, knockBackDelayTime_largeknocback = 1, knockBackDelayTime = 0.04f;
    int burstFrame_largeKnock = 0, burstFrame = 0;
    float gravityPerFrame = 1.5f, gravityPerFrame_Large = 1, skipKnockvackVelocity = 0.1f;
    bool autoChargeSkill2 = false;
    int fatigueMax = 100, fatigue = 0, fatigue_SiteMove = 0, fatigue_FailBattle = 0, gold = 0, powder = 0;
    std::vector<std::string> upgrades, relics, tags, militias, archers, magicians, battleSlots;
    float parryingSpreadLerp = 0, parryingSpreadWeight = 0;
    std::vector<float> parryingSpreadRandom;
    float parryingSpreadMin = 0, parryingMinWeight = 1;
    bool pauseSkill2Select = true, pauseSkill2Select_Black = false, pauseSkill2Select_Slow = false;
    std::string changeEnemyColor_Stun, changeEnemyColor_Rush;
    bool allowAdditionDynamic = false;
    float autoSave_StartWaitTime = 0.5f, autoSave_MinSaveTime = 1.5f;
    int autoSave_MoveCount = 4;
    bool GCCollectAllMoveAfter = false;
    int safeMode1_LobbyCount = 0, safeMode1_PlayChapter = 0;
    std::vector<int> safeMode1_Chapters, safeMode1_BattleCountInChapters;
    int safeMode2_LobbyCount = 0, safeMode2_PlayChapter = 0;
    std::vector<int> safeMode2_Chapters, safeMode2_BattleCountInChapters;
    std::vector<std::string> skills, skills2;
    std::vector<int> militiaPos, archerPos, magicianPos;
    float nextStage_healRatio = 0, nextStage_Damage_healRatio = 0;
    bool nextStage_revival = false, nextstage_resetcooltime = false;
    std::vector<int> nextStage_KillBattleSlotUnit;
    int statusEffect_Fire_DamageAdd = 0;
    float statusEffect_Fire_DamageMul = 1;
    std::string viewEffectName_NormalAttack;
    int statusEffect_Fire_DotDamage = 0;
    float statusEffect_Fire_DotDamageTime = 1;
    bool statusEffect_Fire_ResetEnemyRush = false, statusEffect_Fire_ResetEnemyShield = false;
    bool statusEffect_Fire_Explosion = false;
    float statusEffect_Fire_Explosion_Range = 0, statusEffect_Fire_Explosion_DelayTime = 0;
    int statusEffect_Fire_Explosion_Damage = 0;
    float statusEffect_Fire_Explosion_Knockback = 0, statusEffect_Fire_Explosion_KnockbackSufferResist = 1;
    float statusEffect_Fire_Explosion_StunTime = 0;
    std::string statusEffect_Fire_Explosion_Effect, statusEffect_Fire_Explosion_RangeColor;
    std::string statusEffect_Fire_Explosion_Sound;
    float windWeather_AddTime = 0, windWeather_SpreadPeriod = 0, windWeather_SpreadRange = 0;
    float windWeather_FireTime = 0, windWeather_StrongWind_Period = 0, windWeather_StrongWind_Time = 0;
    float strongWind_SpreadPeriod = 0, strongWind_SpreadRange = 0;
    int strongWind_DotDamage = 0;
    float fireTimeMul_Rain = 1;
    int lighting_damage1 = 0;
    float lighting_damage2 = 0;
    int evil_count = 0;
    std::vector<float> evil_startprieod, evil_period;
    bool evil_resetStartWave = false;
    std::string evil_projectile;
    float evil_previewTime = 0, evil_readyTime = 0, evil_ready2Time = 0;
    std::vector<std::string> debug_allocDynamicEncounter;
    bool useRewardPanelInStoryEncounter = true;
    std::string sound_parryingSuccess, sound_ui_MoveSite, sound_ui_selectStoryEncounter, sound_ui_openMenu;
    std::string sound_ui_buttonclick, sound_ui_Lobby_GameStart, sound_ui_LobbyButton, sound_ui_Lockpick;
    std::string sound_ui_StoryEncounterUnit;
    bool previewUpgrade = true;
    std::vector<std::string> tableChange;
    float storyencounter_button_tweentime1 = 0, storyencounter_button_tweentime2 = 0;
    float storyencounter_button_tweentime3 = 0, storyencounter_button_maxalpha = 0;
    bool askUseRelicInBattle = false;
    float battle_upperfog_alpha = 0.58f, battle_landfog_alpha = 1, battle_landdark_alpha = 0.5f;

    // Made by Init.
    MinMax value_parryingSpreadRandom;
    Colour value_statusEffect_Fire_Explosion_RangeColor = Colour{0, 0, 0, 0};
    MinMax value_evil_startprieod, value_evil_period;
    std::vector<eLanguages> value_addLanguageList;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
