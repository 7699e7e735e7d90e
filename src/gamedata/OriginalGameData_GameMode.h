#pragma once

#include "gamedata/RowModel.h"

NAMED_ENUM(eGameMode, NORMAL, HARD, HARDMODE, UNKNOWN, EASYMODE)

// A game mode, what unlocks it and what it gives a new run.
struct OriginalGameData_GameMode : iOriginalGameData
{
    std::string id;
    int uid = 0;
    bool viewLocked = false;
    eGameMode type{};
    bool onlyNotHardMode = false, onlyHardMode = false, ignoreEasyMode = false, viewScoreWindow = false;
    bool viewLockedIcon = false;

    // Texts (keys)
    std::string name, icon, desc1, desc1_locked, desc2, name_detailwindow, listViewText, startButtonText;

    // Conditions
    std::vector<std::string> condition_tags, condition_HasNotTags;

    // What it gives a new run
    std::vector<std::string> addTags;
    int gold = 0, powder = 0, potion = 0;
    std::vector<std::string> battleSlots, Upgrades, relics;
    int relicCount = 0; // drawn from relics; 0 gives all of them
    std::string setPlayerDataID;

    // Made by Init.
    TermCounts condition_HasTagDict, condition_HasNotTagDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
