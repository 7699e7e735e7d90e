#include "Ending.h"

#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"

#include <set>

std::string WhatItHad()
{
    std::set<std::string> had(Run().hadUnitList.begin(), Run().hadUnitList.end());
    had.insert(Run().modeList.begin(), Run().modeList.end());
    had.insert(Run().hadAndHasRelicList.begin(), Run().hadAndHasRelicList.end());
    for (const auto& [id, level] : Run().UpgradeLvDict)
        if (level > 0)
            had.insert(id);
    for (const auto& [id, times] : Explore().playedEncounterDict)
        had.insert(id);
    std::string text;
    for (const std::string& id : had)
        text += id + " ";
    return text;
}
