#include "persistence/SavedAllData.h"

#include "engine/services/Records.h"

#include <algorithm>

void SavedAllData::ReserveSave(const PlayData_Unit& unit)
{
    if (std::ranges::none_of(playData_UnitList, [&](const auto& saved) { return saved.uniqueID == unit.uniqueID; }))
        playData_UnitList.push_back(unit.GetSavedData());
}

void SavedAllData::ListFields(Fields& fields)
{
    fields("userDataManager", userDataManager)("exploreProcess", exploreProcess);
    fields("windowStoryEncounter", windowStoryEncounter)("playData_UnitList", playData_UnitList);
    fields("playData_SiteDataList", playData_SiteDataList)("playData_SiteInAreaList", playData_SiteInAreaList);
    fields("ruleRandom", ruleRandom);
}

void Saved_Random::ListFields(Fields& fields) { fields("value", value)("increment", increment); }
