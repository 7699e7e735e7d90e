#pragma once

#include "gamedata/RowModel.h"

// One battle shown in the scene.
struct OriginalGameData_EncounterDirection_BattleData
{
    std::string battleID;
    eArrivalPos battlePos{};
    float battleAddPos = 0, battleMulScaleX = 0;
    bool battleFlipX = false;
};

// A scene of the march view that leads into an encounter.
struct OriginalGameData_EncounterDirection : iOriginalGameData
{
    std::string id;
    std::vector<std::string> siteBGs;
    bool hideButtonBG = false;
    float unitScale = 0.6f, unitAddY = 0;
    std::string lightColor = "00000000", unitColor = "FFFFFFFF";
    eArrivalPos startUnitPos = eArrivalPos::UNKNOW;
    float startUnit_MoveTime = 0;
    bool unitMoveFast = false;
    float autoFITime = 0.5f;
    bool moveBattleID = false, reservePackageInStoryEncounter = false;
    std::vector<std::string> viewBattleIDs;
    bool placementSets_off_startBattle = false;
    std::vector<std::string> placementSets;
    float directionTime = 0;
    bool resetBattleField = true, resetPlacementSets = false;
    std::vector<std::string> removePlacementSets, battlePos;
    std::vector<float> battleAddPos, battleMulScaleX;
    std::vector<bool> battleFlipX;
    eArrivalPos arrivalPos = eArrivalPos::LEFTMOST;

    // Made by Init.
    std::vector<OriginalGameData_EncounterDirection_BattleData> battleDataList;
    Colour value_lightColor = Colour{0, 0, 0, 0}, value_unitColor = Colour{0, 0, 0, 0};

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
