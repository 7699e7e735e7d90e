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
    KEEP(fields, userDataManager, exploreProcess, windowStoryEncounter, playData_UnitList, playData_SiteDataList,
         playData_SiteInAreaList, ruleRandom, isSecondSet, slainFoes);
}

void Saved_Random::ListFields(Fields& fields) { KEEP(fields, value, increment); }
