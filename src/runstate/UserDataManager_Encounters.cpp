/*
 * Chooses an encounter out of a list of candidates and remembers which encounter is registered for
 * a location. The choice depends on the chapter, on the battles already fought in this area and,
 * if asked for, on what was played before. Registrations are stored under NameKey(location), so
 * writing, reading and erasing by location have to use the same key. The two functions at the end
 * only append an entry to a list of checks.
 */
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/UserDataManager.h"

bool UserDataManager::IsPlayedEncounter(std::string_view id) { return Explore().IsPlayedEncounter(id); }

static bool WasFoughtInThisArea(const OriginalGameData_Stage& stage)
{
    // A stage is recognised by the first entry of its wave1List. One with an empty list counts as
    // not fought.
    const int* count =
        stage.wave1List.empty() ? nullptr : Explore().playedStageSpawnIDInThisAreaDict.Get(stage.wave1List.front());
    return count && *count > 0;
}

// Only the rule about this area is dropped in the second pass. If A was fought here and B is
// outside its chapters, the first pass finds nothing and the second returns A. With no candidate
// in either pass the result is an empty string.
std::string UserDataManager::SelectStageEncounter_ConditionCheck(const std::vector<std::string>& encounters,
                                                                 bool onlyExecuteOne) const
{
    // First without the battles of this area; if none is left, with them.
    for (bool again : {false, true})
    {
        // Holds pointers into the caller's list, which outlives it. An id listed twice is also
        // twice among the candidates.
        std::vector<const std::string*> able;
        for (const std::string& id : encounters)
        {
            auto stage = GameDataManager::Instance().GetStageData(id, false); // other encounters have none
            bool fits = !stage || (stage->value_storyEncounterPackageCondition_Chapter.CheckFromToValue(chapter) &&
                                   (again || !WasFoughtInThisArea(*stage)));
            if (fits && !(onlyExecuteOne && IsPlayedEncounter(id)))
                able.push_back(&id);
        }
        if (!able.empty())
            return *Pick(able);
    }
    return {};
}

void UserDataManager::RegisterEncounter(std::string_view location, std::string_view encounter)
{
    // A location has one encounter at a time; a later registration replaces the earlier one.
    RegisterEncounterDict[NameKey(location)] = encounter;
}

void UserDataManager::UnRegisterEncounter(std::string_view location) { RegisterEncounterDict.erase(NameKey(location)); }

std::string UserDataManager::GetRegisterEncounter(std::string_view location) const
{
    const std::string* encounter = RegisterEncounterDict.Get(NameKey(location));
    return encounter ? *encounter : "";
}

std::string UserDataManager::TakeRegisterEncounter(std::string_view location)
{
    // Copied before the entry is erased, so a second call for the same location gives an empty
    // string.
    std::string encounter = GetRegisterEncounter(location);
    UnRegisterEncounter(location);
    return encounter;
}

void UserDataManager::ResetLocalRegisterEncounter()
{
    // These names are already keys of the dictionary, so they are erased without NameKey.
    for (const std::string& location : LocalNames(RegisterEncounterDict))
        RegisterEncounterDict.erase(location);
}

void UserDataManager::Add_StartAreaAndLabelCheck_ChangeSite(std::string_view encounter, std::string_view needLabels,
                                                            std::string_view prohibitedLabels, std::string_view siteID)
{
    // The braces fill the members by position. The four are strings, so a swapped pair would still
    // compile.
    startAreaAndLabelCheck_ChangeSiteDataList.push_back(
        {std::string(encounter), std::string(needLabels), std::string(prohibitedLabels), std::string(siteID)});
}

void UserDataManager::Add_StartAreaAndLabelCheck_AddLabel(std::string_view encounter, std::string_view needLabels,
                                                          std::string_view prohibitedLabels, std::string_view addLabels,
                                                          int count_min, int count_max)
{
    startAreaAndLabelCheck_AddLabelList.push_back({std::string(encounter), std::string(needLabels),
                                                   std::string(prohibitedLabels), std::string(addLabels), count_min,
                                                   count_max});
}
