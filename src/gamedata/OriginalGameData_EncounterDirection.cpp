/*
 * Describes the columns of a scene row and joins its parallel battle lists into one record for
 * each battle. viewBattleIDs sets how many records there are, and the other lists only add to them
 * by position.
 */
#include "gamedata/OriginalGameData_EncounterDirection.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_EncounterDirection::columns()
{
    using Row = OriginalGameData_EncounterDirection;
    static const Columns all = {
        TRIMMED(id, siteBGs, lightColor, unitColor, viewBattleIDs, placementSets, removePlacementSets, battlePos),
        AS_WRITTEN(hideButtonBG, unitScale, unitAddY, startUnit_MoveTime, unitMoveFast, autoFITime, moveBattleID,
                   reservePackageInStoryEncounter, placementSets_off_startBattle, directionTime, resetBattleField,
                   resetPlacementSets, battleAddPos, battleMulScaleX, battleFlipX),
        MEMBERS(startUnitPos, arrivalPos)};
    return all;
}

void OriginalGameData_EncounterDirection::Init()
{
    value_lightColor = ColourCell("lightColor", lightColor);
    value_unitColor = ColourCell("unitColor", unitColor);
    // The other lists may be shorter than viewBattleIDs, and a missing entry leaves the default of
    // the record. With three battles and one battlePos, the second and third stay at RIGHTMOST.
    // Entries beyond the last battle are ignored.
    for (std::size_t i = 0; i < viewBattleIDs.size(); ++i)
    {
        OriginalGameData_EncounterDirection_BattleData battle{.battleID = viewBattleIDs[i]};
        if (i < battlePos.size())
            battle.battlePos = MemberCell<eArrivalPos>("battlePos", battlePos[i]);
        if (i < battleAddPos.size())
            battle.battleAddPos = battleAddPos[i];
        if (i < battleMulScaleX.size())
            battle.battleMulScaleX = battleMulScaleX[i];
        if (i < battleFlipX.size())
            battle.battleFlipX = battleFlipX[i];
        // Records are appended, so a second Init on the same row would list each battle twice.
        battleDataList.push_back(battle);
    }
}
