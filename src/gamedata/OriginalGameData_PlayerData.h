#pragma once

#include "gamedata/Languages.h"
#include "gamedata/RowModel.h"

// The rules and the start of a run.
struct OriginalGameData_PlayerData : iOriginalGameData
{
    std::string id;
    bool arrowSkillNoSelectButton = false, rushView_OldStyle = true, viewParrinyEnemy = false;

    // Start and end of a run
    std::string startUnitRefStoreID; // the store whose soldiers the party picker offers
    int startUnitCount = 3, startChapter = 1, maxChapter = 7;
    std::string startChapterID;

    // The battle ground where a stage sets none
    int cameraOrthographicSize = 640;
    float battleGroundMinX = -310, battleGroundMaxX = 310, battleGroundMinY = -310, battleGroundMaxY = 310;

    // Switches
    bool outBattleGroundArea_CancelKockback = false, fastBattleDirection = true, tweenNextSiteMode = true;
    bool viewDiaryEffect = true, checkPrevBattleEncounter = true, allowAdditionDynamic = false;
    bool useRewardPanelInStoryEncounter = true, previewUpgrade = true, askUseRelicInBattle = false;

    // Seconds of the march diary
    float diaryTime_BaseTime = 1, diaryTime_World = 0.3f, diaryTime_Line = 0, diaryTime_NextContext = 0;
    float diaryTime_AddLastContext = 1.5f, diaryTime_FadeInTime = 0.5f, diaryTime_ProcessTime = 0;
    float diaryTime_ChangeWeatherProcessTime = 0.5f, diaryTime_MoveSiteDefaultTime = 1.7f;

    // What battles show
    std::string viewEffectName_NormalAttack;
    bool viewParryingAbleCoolTime_Shield = false, viewParryingAble_Shield = false;
    bool viewParryingAble_Land = false, calcDisperseTarget_Y = true;
    std::string changeEnemyColor_Stun, changeEnemyColor_Rush;
    int viewUnitInfo = 2; // 0 hides the health bars, 1 adds areas for developers

    // Parrying and retreat
    float parryingWaitTime = 0;
    int parryingMaxCount = 0;
    float parryingAddCountTime = 0, backWaitTime = 0;

    // The wounded
    float unitFatalHPProb = 0.25f, unitRevivalHP = 0.3f;
    float damage_HungryState = 0.1f;
    bool allowCampingHeal_HungryState = false;

    // Arrows and warnings
    bool shareSkill2Count = false, autoChargeSkill2 = false;
    int warningCount_Arrow = 3, warningCount_Potion = 2, warning_Fatigue = 80;

    // Knockback
    float knockBackWeight1 = 0.5f, knockBackDrag1 = 0.884f, knockBackWeight2 = 1.5f, knockBackDrag2 = 0.65f;
    float largeKnockBackStandard = kFarthest; // speed from which a knockback is a large one
    float knockBackTimeScale_largeknocback = 0.5f, knockBackTimeScale = 0.5f;
    float knockBackDelayTime_largeknocback = 1, knockBackDelayTime = 0.04f;
    int burstFrame_largeKnock = 0, burstFrame = 0;
    float gravityPerFrame = 1.5f, gravityPerFrame_Large = 1, skipKnockvackVelocity = 0.1f;

    // What a run starts with
    int fatigueMax = 100, fatigue = 0, fatigue_SiteMove = 0, fatigue_FailBattle = 0, gold = 0, powder = 0;
    std::vector<std::string> upgrades; // pairs of (upgrade, level)
    std::vector<std::string> relics, tags, militias, archers, magicians;
    std::vector<std::string> battleSlots; // pairs of (slot, count)

    // Where parried projectiles fly
    float parryingSpreadLerp = 0, parryingSpreadWeight = 0;
    std::vector<float> parryingSpreadRandom;
    float parryingSpreadMin = 0, parryingMinWeight = 1;

    // Choosing an arrow skill
    bool pauseSkill2Select = true, pauseSkill2Select_Black = false, pauseSkill2Select_Slow = false;

    // Saving and memory
    float autoSave_StartWaitTime = 0.5f, autoSave_MinSaveTime = 1.5f;
    int autoSave_MoveCount = 4;
    bool GCCollectAllMoveAfter = false;
    int safeMode1_LobbyCount = 0, safeMode1_PlayChapter = 0;
    std::vector<int> safeMode1_Chapters, safeMode1_BattleCountInChapters;
    int safeMode2_LobbyCount = 0, safeMode2_PlayChapter = 0;
    std::vector<int> safeMode2_Chapters, safeMode2_BattleCountInChapters;

    // The player's skills: potions, then fire and thunder arrows
    std::vector<std::string> skills, skills2;

    // Places of the party: pairs of x and y
    std::vector<int> militiaPos, archerPos, magicianPos;

    // Between battles
    float nextStage_healRatio = 0, nextStage_Damage_healRatio = 0;
    bool nextStage_revival = false, nextstage_resetcooltime = false;
    std::vector<int> nextStage_KillBattleSlotUnit;

    // Fire
    int statusEffect_Fire_DamageAdd = 0;
    float statusEffect_Fire_DamageMul = 1;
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

    // Wind and rain
    float windWeather_AddTime = 0, windWeather_SpreadPeriod = 0, windWeather_SpreadRange = 0;
    float windWeather_FireTime = 0, windWeather_StrongWind_Period = 0, windWeather_StrongWind_Time = 0;
    float strongWind_SpreadPeriod = 0, strongWind_SpreadRange = 0;
    int strongWind_DotDamage = 0;
    float fireTimeMul_Rain = 1;

    // Lightning: damage, and a share of the target's health
    int lighting_damage1 = 0;
    float lighting_damage2 = 0;

    // Evil weather
    int evil_count = 0;
    std::vector<float> evil_startprieod, evil_period;
    bool evil_resetStartWave = false;
    std::string evil_projectile;
    float evil_previewTime = 0, evil_readyTime = 0, evil_ready2Time = 0;

    // Sounds
    std::string sound_parryingSuccess, sound_ui_MoveSite, sound_ui_selectStoryEncounter, sound_ui_openMenu;
    std::string sound_ui_buttonclick, sound_ui_Lobby_GameStart, sound_ui_LobbyButton, sound_ui_Lockpick;
    std::string sound_ui_StoryEncounterUnit;

    // Table files of this player data: pairs of (file, file read in its place)
    std::vector<std::string> tableChange;

    std::vector<std::string> debug_allocDynamicEncounter; // a developer's choice for the next sites

    std::vector<eLanguages> value_addLanguageList; // column addLanguageList: offered besides Korean

    // Story buttons and fog
    float storyencounter_button_tweentime1 = 0, storyencounter_button_tweentime2 = 0;
    float storyencounter_button_tweentime3 = 0, storyencounter_button_maxalpha = 0;
    float battle_upperfog_alpha = 0.58f, battle_landfog_alpha = 1, battle_landdark_alpha = 0.5f;

    // Made by Init.
    MinMax value_parryingSpreadRandom;
    Colour value_statusEffect_Fire_Explosion_RangeColor = Colour{0, 0, 0, 0};
    MinMax value_evil_startprieod, value_evil_period;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
