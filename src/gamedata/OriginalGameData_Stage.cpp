/*
 * Maps the columns of a battle stage and derives a chapter range from one of its lists. The other
 * settings get no second form in Init, so they are used as they came from the cells.
 */
#include "gamedata/OriginalGameData_Stage.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_Stage::columns()
{
    using Row = OriginalGameData_Stage;
    // The start texts begin with wave 2, although the wave lists begin with wave 1. A further wave
    // would need both a list and a start text here.
    static const Columns all = {
        TRIMMED(id, battleBG, wave1List, wave2List, wave3List, wave4List, wave5List, startText_Wave2, startText_Wave3,
                startText_Wave4, startText_Wave5),
        AS_WRITTEN(storyEncounterPackageCondition_Chapter, hideStageTimeGauge, bgmIdx, cameraOrthographicSize,
                   battleGroundMinX, battleGroundMaxX, battleGroundMinY, battleGroundMaxY, addUserUnitPosX,
                   addEnemyPosX, fogMaxY, fogMinY, battleStartShieldState, stageTimes, allowRain, allowWind, allowEvil,
                   allowBack, unitDefaultOverlayColor, battleBG_LightenBGOverlayColor, battleBG_DarkenBGOverlayColor,
                   battleBG_FogAlpha, battleBG_LandFogAlpha, battleBG_FogAlpha2, battleBG_LandFogAlpha2,
                   battleBG_UnitShadowColor, nextWave_EnemyMoveSpeedScale, nextWave_EnemyAnimSpeedScale,
                   nextWave_MoveSpeedScale, nextWave_AnimSpeedScale, nextWave_backMoveX_Hero,
                   nextWave_backMoveX_BattleSlot, nextWave_backCheckX_BattleSlot, nextWave_backMinX_BattleSlot,
                   nextWave_MinViewTime)};
    return all;
}

void OriginalGameData_Stage::Init()
{
    // The list must be filled before this runs; it stays as read, and a later change to it needs
    // another Init to reach the range.
    value_storyEncounterPackageCondition_Chapter = FromTo(storyEncounterPackageCondition_Chapter);
}
