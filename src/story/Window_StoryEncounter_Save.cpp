// What stories have picked outlasts them, and is saved with the journey.

#include "area/PlayData_Area.h"
#include "area/PlayData_SiteInArea.h"
#include "persistence/SavedAllData.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "runstate/StoryState.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <iterator>

static void CopyWritten(const std::vector<std::string>& from, std::vector<std::string>& to)
{
    to.clear();
    std::ranges::copy_if(from, std::back_inserter(to), [](const std::string& entry) { return !entry.empty(); });
}

Saved_Window_StoryEncounter Window_StoryEncounter::GetSavedData(SavedAllData* file) const
{
    Saved_Window_StoryEncounter saved;
    static_cast<BattleNotes&>(saved) = UntoldBattles();
    CopyWritten(commands.pickUnitList, saved.pickUnitList);
    saved.selectRelicDict = commands.selections.selectRelicDict;
    saved.selectSpiritUnitDict = commands.selections.selectSpiritUnitDict;
    for (const SiteRef& site : StoryShown().selectSiteList)
        if (site)
            saved.selectSiteList.push_back(site.SavedID());
    for (const auto& [key, units] : commands.selections.selectUnitDict)
    {
        std::vector<int>& ids = saved.selectUnitDict[key];
        for (const std::shared_ptr<PlayData_Unit>& unit : units)
        {
            ids.push_back(unit->uniqueID);
            if (file)
                file->ReserveSave(*unit); // he may have left the party
        }
    }
    return saved;
}

static std::shared_ptr<PlayData_Unit> FindUnit(int uniqueID)
{
    const RunData& run = *ReadRun();
    for (const auto* units : {&run.unitList, &run.tmpUnitList_ForSaveData})
        if (const auto found = std::ranges::find(*units, uniqueID, &PlayData_Unit::uniqueID); found != units->end())
            return *found;
    return nullptr;
}

void Window_StoryEncounter::SetSavedData(const Saved_Window_StoryEncounter& saved)
{
    ResetRun();
    UntoldBattles() = saved;
    CopyWritten(saved.pickUnitList, commands.pickUnitList);
    commands.selections.selectRelicDict = saved.selectRelicDict;
    commands.selections.selectSpiritUnitDict = saved.selectSpiritUnitDict;
    StoryShown().selectSiteList.clear();
    for (int id : saved.selectSiteList)
        if (const SiteRef site{id})
            StoryShown().selectSiteList.push_back(site);
    for (const auto& [key, ids] : saved.selectUnitDict)
    {
        Selections::Units units;
        for (int id : ids)
            if (std::shared_ptr<PlayData_Unit> unit = FindUnit(id))
                units.push_back(std::move(unit));
        if (!units.empty())
            commands.selections.selectUnitDict[key] = std::move(units);
    }
}
