#pragma once

#include "gamedata/RowModel.h"

// A battle: its ground, its looks and up to five waves.
struct OriginalGameData_Stage : iOriginalGameData
{
    std::string id;
    std::vector<int> storyEncounterPackageCondition_Chapter; // chapters in which packages offer it
    bool hideStageTimeGauge = false;
    int bgmIdx = 0; // 1 and 2 are the boss music
    int cameraOrthographicSize = 0;

    // The ground
    float battleGroundMinX = -340, battleGroundMaxX = 340, battleGroundMinY = -300, battleGroundMaxY = 300;
    float addUserUnitPosX = 0, addEnemyPosX = 0, fogMaxY = kNotSet, fogMinY = kNotSet;

    // Rules
    bool battleStartShieldState = false;
    std::vector<float> stageTimes; // seconds of each wave
    bool allowRain = false, allowWind = false, allowEvil = false, allowBack = false;

    // Looks
    std::vector<std::string> battleBG;
    std::string unitDefaultOverlayColor = "00000000", battleBG_LightenBGOverlayColor = "FFFFFFFF";
    std::string battleBG_DarkenBGOverlayColor = "FFFFFF80";
    float battleBG_FogAlpha = 0.2f, battleBG_LandFogAlpha = 0.5f, battleBG_FogAlpha2 = 0.2f;
    float battleBG_LandFogAlpha2 = 0.5f;
    std::string battleBG_UnitShadowColor = "000000FF";

    // Spawn groups of each wave
    std::vector<std::string> wave1List, wave2List, wave3List, wave4List, wave5List;

    // The scene between two waves
    float nextWave_EnemyMoveSpeedScale = 6, nextWave_EnemyAnimSpeedScale = 2, nextWave_MoveSpeedScale = 3;
    float nextWave_AnimSpeedScale = 2, nextWave_backMoveX_Hero = 200, nextWave_backMoveX_BattleSlot = 200;
    float nextWave_backCheckX_BattleSlot = -100, nextWave_backMinX_BattleSlot = -300;
    float nextWave_MinViewTime = 2.5f;
    std::string startText_Wave2 = "새로운 적들이 몰려옵니다!!", startText_Wave3 = "새로운 적들이 몰려옵니다!!";
    std::string startText_Wave4 = "새로운 적들이 몰려옵니다!!", startText_Wave5 = "새로운 적들이 몰려옵니다!!";

    // Made by Init.
    FromTo value_storyEncounterPackageCondition_Chapter;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
