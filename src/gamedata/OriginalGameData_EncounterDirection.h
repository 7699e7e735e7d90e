#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eArrivalPos, LEFTMOST2, LEFTMOST, LEFT, RIGHTMOST, RIGHT, CENTER, UNKNOW)

// One battle shown in the scene.
struct OriginalGameData_EncounterDirection_BattleData
{
    std::string battleID;
    eArrivalPos battlePos = eArrivalPos::RIGHTMOST;
    float battleAddPos = 0, battleMulScaleX = 1;
    bool battleFlipX = false;
};

// A scene of the march view that leads into an encounter.
struct OriginalGameData_EncounterDirection : iOriginalGameData
{
    std::string id;

    // Looks
    std::vector<std::string> siteBGs;
    bool hideButtonBG = false;
    float unitScale = 0.6f, unitAddY = 0;
    std::string lightColor = "00000000", unitColor = "FFFFFFFF";

    // The party
    eArrivalPos startUnitPos = eArrivalPos::UNKNOW, arrivalPos = eArrivalPos::LEFTMOST;
    float startUnit_MoveTime = 0;
    bool unitMoveFast = false;
    float autoFITime = 0.5f, directionTime = 0;

    // The battles that show
    bool moveBattleID = false, reservePackageInStoryEncounter = false;
    std::vector<std::string> viewBattleIDs; // stages or enemies; entry i of the next lists is theirs
    std::vector<std::string> battlePos;
    std::vector<float> battleAddPos, battleMulScaleX;
    std::vector<bool> battleFlipX;
    bool resetBattleField = true;

    // Things placed around
    std::vector<std::string> placementSets, removePlacementSets;
    bool resetPlacementSets = false, placementSets_off_startBattle = false;

    // Made by Init.
    std::vector<OriginalGameData_EncounterDirection_BattleData> battleDataList;
    Colour value_lightColor = Colour{0, 0, 0, 0}, value_unitColor = Colour{0, 0, 0, 0};

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
