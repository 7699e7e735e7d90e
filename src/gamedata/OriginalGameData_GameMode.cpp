/*
 * Ties the columns of a game mode row to its members and has the tags of its two conditions
 * counted. Init() needs both tag lists filled before it runs.
 */
#include "gamedata/OriginalGameData_GameMode.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_GameMode::columns()
{
    using Row = OriginalGameData_GameMode;
    static const Columns all = {TRIMMED(id, name, icon, desc1, desc1_locked, desc2, listViewText, startButtonText,
                                        condition_tags, addTags, battleSlots, Upgrades, relics, setPlayerDataID),
                                AS_WRITTEN(uid, viewLocked, onlyNotHardMode, onlyHardMode, ignoreEasyMode,
                                           viewScoreWindow, viewLockedIcon, name_detailwindow, condition_HasNotTags,
                                           gold, powder, potion, relicCount),
                                MEMBERS(type)};
    return all;
}

void OriginalGameData_GameMode::Init()
{
    // The column condition_tags holds the tags for condition_HasTagDict, although only the other
    // list shares its name with its counts.
    condition_HasTagDict = CountTerms(condition_tags);
    condition_HasNotTagDict = CountTerms(condition_HasNotTags);
}
