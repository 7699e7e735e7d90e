#include "explore/JourneySave.h"

#include "area/PlayData_Area.h"
#include "engine/core/Engine.h"
#include "explore/Chapters.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/Played.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/JourneyNeeds.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "persistence/AchievementManager.h"
#include "persistence/JourneyFiles.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "persistence/SlainFoes.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Store.h"
#include "runstate/SafeModeManager.h"
#include "runstate/UserDataManager.h"
#include "screens/march/MarchManager.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>

// ---- into the record ----------------------------------------------------------------------------------------------

// The camp's own work is done again: it has nothing to lose. What a store interrupted goes on.
static Phase PhaseToSave(Phase phase)
{
    return phase == Phase::ChapterStart || phase == Phase::Site ? phase : Phase::Orders;
}

void JourneySave::FillSave(SavedAllData& data)
{
    const ExploreState& journey = Explore();
    // Nobody has set out yet: he chooses anew.
    if (journey.phase == Phase::ChapterStart && IsAtRunsFirstSite() && ExploreScreen::IsChoosingBand())
    {
        data.playData_UnitList.clear();
        data.userDataManager.hadUnitList.clear();
    }
    Saved_ExploreProcess& saved = data.exploreProcess;
    static_cast<JourneyData&>(saved) = journey;
    saved.chaterID = journey.currentChapter ? journey.currentChapter->id : "";
    saved.prevSite = journey.prevSite.SavedID();
    saved.currentSite = journey.currentSite.SavedID();
    saved.phase = PhaseToSave(journey.phase);
    if (saved.phase == Phase::Orders)
        saved.executedEncounterDirectionList.clear();                    // as the camp does in a moment
    if (saved.phase == Phase::Site && journey.playing == Playing::Store) // it opens again
    {
        saved.executeEncounterList.insert(saved.executeEncounterList.begin(), journey.encounter);
        Played::TakeBack(saved, journey.encounter);
    }
    for (const auto& [id, store] : journey.storeDict)
        saved.storeDict[id] = store->GetSavedData();
    if (journey.currentPlace)
        saved.currentPlace = journey.currentPlace->GetSavedData();
    if (MarchManager::marchManager_main)
        saved.marchManager = MarchManager::marchManager_main->GetSavedData();
    if (journey.currentArea)
    {
        saved.currentArea = journey.currentArea->GetSavedData();
        saved.mainMapview = journey.currentArea->layout.GetSavedData(*journey.currentArea);
        data.playData_SiteDataList = journey.currentArea->GetSavedPools();
        data.playData_SiteInAreaList = journey.currentArea->GetSavedSites();
    }
    if (const Window_StoryEncounter* stories = Window_StoryEncounter::sInstance)
        data.windowStoryEncounter = stories->GetSavedData(&data);
}

// ---- is it sound? -------------------------------------------------------------------------------------------------

namespace {

// Anybody can write a save, and the tables may have changed since. What is looked at here is what the journey can't go
// on without; the rest is mended while it is restored.
class MapCheck
{
public:
    explicit MapCheck(const SavedAllData& data) : data(data)
    {
        for (const Saved_PlayData_SiteInArea& site : data.playData_SiteInAreaList)
            isUnique = sites.emplace(site.uniqueInstanceID, &site).second && isUnique;
    }
    bool HoldsTogether() const
    {
        const Saved_PlayData_Area& area = data.exploreProcess.currentArea;
        auto isThere = [&](int id) { return sites.contains(id); };
        return isUnique && isThere(data.exploreProcess.currentSite) && !area.mainRouteSiteList.empty() &&
               std::ranges::all_of(area.mainRouteSiteList, isThere) &&
               std::ranges::all_of(data.playData_SiteInAreaList,
                                   [&](const auto& site) { return IsSound(site) && IsKnown(site) && WayEnds(site); });
    }

private:
    static bool IsKnown(const Saved_PlayData_SiteInArea& site)
    {
        return site.siteID.empty() || GameDataManager::Instance().GetSiteData(site.siteID, false);
    }
    // Whoever follows a route must come to its end.
    bool WayEnds(const Saved_PlayData_SiteInArea& from) const
    {
        auto next = sites.find(from.nextSite_unitqueID);
        for (std::size_t steps = 0; next != sites.end(); ++steps)
        {
            if (steps > sites.size())
                return false;
            next = sites.find(next->second->nextSite_unitqueID);
        }
        return true;
    }

    const SavedAllData& data;
    std::unordered_map<int, const Saved_PlayData_SiteInArea*> sites;
    bool isUnique = true;
};

// Sites to which no way leads are left out of a restored map: the party mustn't stand on one.
bool StandsOnTheMap(const SavedAllData& data)
{
    // A map takes the run's pools and counters with it. This one is only looked at.
    SitePools pools = Explore().runPools;
    const int siteCount = PlayData_SiteInArea::count, poolCount = PlayData_SiteData::cnt;
    const PlayData_Area map(data.exploreProcess.currentArea, data.playData_SiteDataList, data.playData_SiteInAreaList);
    Explore().runPools = std::move(pools);
    PlayData_SiteInArea::count = siteCount;
    PlayData_SiteData::cnt = poolCount;
    return !map.mainRouteSiteList.empty() && map.FindSite(data.exploreProcess.currentSite);
}

// The next march ends a journey without anybody who lives or can be woken. That must not happen to a band because the
// tables lack its living.
bool CanBandGoOn(const SavedAllData& data)
{
    bool isWhole = true;
    for (const Saved_PlayData_Unit& unit : data.playData_UnitList)
    {
        if (unit.noAdd)
            continue;
        const bool isKnown = GameDataManager::Instance().GetUnitData(unit.originalUnitDataID, true) != nullptr;
        if (isKnown && (unit.mHP > 0 || data.userDataManager.potion > 0))
            return true;
        isWhole &= isKnown;
    }
    return isWhole;
}

bool IsKnown(const SavedAllData& data)
{
    const GameDataManager& tables = GameDataManager::Instance();
    return tables.GetChapterData(data.exploreProcess.chaterID, true) &&
           tables.GetAreaData(data.exploreProcess.currentArea.areaID, true) && MapCheck(data).HoldsTogether() &&
           StandsOnTheMap(data) && CanBandGoOn(data);
}

} // namespace

// ---- and back -----------------------------------------------------------------------------------------------------

static void LoadTablesOf(const std::vector<std::string>& modes)
{
    GameDataManager::Instance().SetPlayerID(UserDataManager::GetPlayerID(modes));
    GameDataManager::Instance().AllLoadGameDataTable(true);
    AchievementManager::Instance().InitAchievement(true);
}

// It goes on with the tables that it began with, unless they lack a part of the road that newer ones have.
static bool FindTablesFor(const SavedAllData& data)
{
    const auto knowIt = [&data] {
        LoadTablesOf(data.userDataManager.modeList);
        return IsKnown(data);
    };
    JourneyFiles::Continue(data.isSecondSet);
    const bool isKnown = knowIt();
    if (!Chapters::HasRoadEnded() && WhatJourneysLack().empty())
        return isKnown;
    JourneyFiles::Begin();
    LoadTriedTables(); // in the language that is spoken now
    if (knowIt())
        return true;
    JourneyFiles::Continue(data.isSecondSet);
    return knowIt();
}

static eWeather Known(eWeather weather)
{
    return weather >= eWeather::NORMAL && weather <= eWeather::RANDOM ? weather : eWeather::NORMAL;
}

// As it was drawn. The first saves hold no drawn map.
static void RestoreMap(PlayData_Area& area, const Saved_MapView& saved)
{
    area.layout.SetSavedData(area, saved);
    if (!std::ranges::all_of(area.mainRouteSiteList, &PlayData_SiteInArea::isPlaced))
        area.layout.DrawMap(area, 0);
}

static void RestoreJourney(const SavedAllData& data)
{
    const Saved_ExploreProcess& saved = data.exploreProcess;
    ExploreState& journey = Explore();
    static_cast<JourneyData&>(journey) = saved;
    journey.phase = PhaseToSave(saved.phase); // anybody can write another one
    journey.weather = Known(saved.weather);
    std::ranges::transform(saved.weatherList, journey.weatherList.begin(), Known);
    journey.currentChapter = GameDataManager::Instance().GetChapterData(saved.chaterID, true);
    journey.currentArea =
        std::make_shared<PlayData_Area>(saved.currentArea, data.playData_SiteDataList, data.playData_SiteInAreaList);
    RestoreMap(*journey.currentArea, saved.mainMapview);
    journey.prevSite = SiteRef(saved.prevSite);
    journey.currentSite = SiteRef(saved.currentSite);
    journey.TakeOnlyWay();
    for (const auto& [id, savedStore] : saved.storeDict)
        if (GameDataManager::Instance().GetStoreData(savedStore.originalGameDataID, true))
        {
            journey.storeDict[id] = std::make_shared<PlayData_Store>(savedStore.originalGameDataID);
            journey.storeDict[id]->SetSavedData(savedStore);
        }
    if (saved.currentPlace)
        journey.currentPlace = std::make_shared<PlayData_Place>(*saved.currentPlace);
    if (MarchManager::marchManager_main)
        MarchManager::marchManager_main->SetSavedData(saved.marchManager);
}

// Who continues at a site that he had left already tries its next part again.
static void CountReload()
{
    const std::string here = ToText(Run().chapter) + "_" + ToText(Explore().currentSite->uniqueInstanceID);
    if (SafeModeManager::safeModeLoad || UserDataManager::lastMoveSiteID() != here)
        return;
    UserDataManager::SetSaveload_count(UserDataManager::saveload_count() + 1);
    UserDataManager::SetLastMoveSiteID("");
}

static void TellPlayer(const char* text)
{
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText(text));
}

static bool Refuse(const char* why)
{
    TellPlayer(why);
    return false;
}

bool JourneySave::Load(std::string_view slot)
{
    SavedAllData data;
    const eSaveState state = SaveLoadHelper::LoadData(slot, data);
    switch (state)
    {
    case eSaveState::NONE:
        return Refuse("text_nosavefile");
    case eSaveState::UNREADABLE:
        return Refuse("text_savefile_unreadable");
    case eSaveState::DAMAGED:
        return Refuse("text_savefile_damaged");
    case eSaveState::GOOD:
    case eSaveState::PREVIOUS:
        break;
    }
    const std::vector<std::string> modesBefore = Run().modeList;
    const bool isKnown = FindTablesFor(data);
    if (isKnown)
        Journey::End(); // before what it works on changes
    if (!isKnown || !Run().SetSavedData(data.userDataManager, data.playData_UnitList))
    {
        LoadTablesOf(modesBefore);
        return Refuse("text_savefile_outdated");
    }
    Explore().ResetJourney();
    RestoreJourney(data);
    SlainFoes::Begin(data.slainFoes); // those since then he fights again
    Explore().lastHeroList = Run().unitList;
    if (Window_StoryEncounter* stories = Window_StoryEncounter::sInstance)
        stories->SetSavedData(data.windowStoryEncounter);
    Run().SetSavedData_Tag(data.userDataManager);
    if (data.ruleRandom)
        RuleRandom().Restore({static_cast<std::uint64_t>(data.ruleRandom->value),
                              static_cast<std::uint64_t>(data.ruleRandom->increment)});
    ++SafeModeManager::playChapaterCount;
    CountReload();
    if (state == eSaveState::PREVIOUS)
        TellPlayer("text_savefile_previous");
    return true;
}
