/*
 * Carries one site of the map from its creation to its saved form. The constructor gives it an id
 * and calls SetData, which looks up the site's row, takes over its labels and then asks for the
 * info row. Skip and OpenWays change the state through SetState, which also switches the run's
 * tags and counts a first victory. Labels are stored and compared in trimmed form, and SkipTags
 * uses them to find the tags of a site that is passed by. GetSavedData replaces the pointers to
 * neighbours with ids.
 */
#include "area/PlayData_SiteInArea.h"

#include "area/Saved_PlayData_Area.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/Counting.h"
#include "runstate/UserDataManager.h"

using State = ePlayDataSiteInAreaState;

PlayData_SiteInArea::PlayData_SiteInArea(eSiteRouteType route, TableRow<OriginalGameData_StaticSite> staticSiteData,
                                         std::string_view siteID, std::string_view encounterID)
    : staticSiteData(std::move(staticSiteData))
{
    // The counter is shared by all sites and raised before use, so the first id after a count of 0
    // is 1. A site made by the default constructor keeps id 0 and doesn't raise it.
    uniqueInstanceID = ++count;
    routeType = route;
    SetData(siteID, encounterID);
    // The parameter of the same name has been moved from by now, so the row must be read through
    // this->.
    if (routeType == eSiteRouteType::SUBROUTE_GOAL && this->staticSiteData)
        AddLabel(this->staticSiteData->goalSiteLabel);
}

void PlayData_SiteInArea::SetState(State newState, bool won)
{
    // Both conditions below need the old state and the old success, so they are worked out before
    // either is overwritten.
    const State before = state;
    const bool isReached = newState != before && (newState == State::COMPLETE ||
                                                  (newState == State::PREVIEWSKIP && before == State::PREVIEW) ||
                                                  (newState == State::BEFORESKIP && before == State::BEFORE));
    // This doesn't depend on a change of state: a site that is COMPLETE without a victory and is
    // set to COMPLETE again with one still counts as won, but its arrival tags aren't switched a
    // second time.
    const bool isFirstVictory = newState == State::COMPLETE && won && !success;
    success |= isFirstVictory;
    if (UserDataManager* run = UserDataManager::sInstance; run && originalGameData)
    {
        if (isReached)
        {
            // On comes before off, so a tag that stands in both lists gets OffTag last.
            for (const std::string& tag : originalGameData->autoTag_skipOrArrival)
                run->OnTag(tag);
            for (const std::string& tag : originalGameData->autoTagOff_skipOrArrival)
                run->OffTag(tag);
        }
        if (isFirstVictory)
            for (const std::string& tag : originalGameData->autoTag_Win)
                run->AddTagCount(tag, 1);
    }
    state = newState;
    // Setting the same skip state again does nothing here, so the label tags come on once per
    // change.
    if (newState != before && (state == State::PREVIEWSKIP || state == State::BEFORESKIP))
        SkipTags();
}

void PlayData_SiteInArea::Skip()
{
    if (state == State::PREVIEW)
        SetState(State::PREVIEWSKIP);
    else if (state == State::BEFORE)
        SetState(State::BEFORESKIP);
}

void PlayData_SiteInArea::OpenWays()
{
    // SetState is called whatever state the neighbour had. BEFORE is no arrival, so no tags are
    // switched by it.
    for (PlayData_SiteInArea* next : {nextSite, subRoute_Up, subRoute_Down})
        if (next)
            next->SetState(State::BEFORE);
}

// Ten texts of the form "tag/label, label, ..." name tags that come on when a site with one of the labels is passed by.
void PlayData_SiteInArea::SkipTags() const
{
    const GameDataManager& tables = GameDataManager::Instance();
    // Without labels nothing could match, so the texts aren't even looked up.
    for (int i = 0; i < 10 && !labelList.empty() && UserDataManager::sInstance; ++i)
    {
        const std::string key = Format("#skipSite_AutoOnTagList{0}", i);
        std::string text = tables.GetLanguageText(tables.selectLanguage, key, false);
        if (text.empty())
            text = tables.GetLanguageText(eLanguages::KOREAN, key, false); // a missing translation loses no tag
        // The slash must stand before the first comma. "T/cave, wood" gives position 1, while "T,
        // cave/wood" is cut to "T", has no slash and is passed over.
        const std::size_t slash = text.substr(0, text.find(',')).find('/');
        if (slash == std::string::npos || Trim(text.substr(0, slash)).empty())
            continue;
        // For "T/cave, wood" this yields "cave" and " wood"; CheckLabel trims them before it
        // compares. One matching label is enough.
        const std::vector<std::string> labels = Split(std::string_view(text).substr(slash + 1), ",");
        if (std::any_of(labels.begin(), labels.end(), [&](const std::string& label) { return CheckLabel(label); }))
            UserDataManager::sInstance->OnTag(Trim(std::string_view(text).substr(0, slash)));
    }
}

void PlayData_SiteInArea::SetData(std::string_view site, std::string_view encounter)
{
    const GameDataManager& tables = GameDataManager::Instance();
    siteID = site;
    encounterID = encounter;
    state = State::PREVIEW;
    success = false; // another site stands here
    originalGameData = siteID.empty() ? nullptr : tables.GetSiteData(siteID, true);
    // Must come before the info row is asked for, since that lookup gets this site and reads its
    // labels.
    if (originalGameData)
        AddLabel(originalGameData->siteLabels);
    originalInfoGameData = siteID.empty() ? nullptr : tables.GetSiteInfoData(siteID, this, true); // asks for labels
}

void PlayData_SiteInArea::ChangeEncounter(std::string_view encounter)
{
    if (encounter == encounterID)
        return;
    // The old id is moved out and then replaced at once. Going from A to B to C leaves A and B in
    // the list.
    originalEncounterList.push_back(std::move(encounterID));
    encounterID = encounter;
}

bool PlayData_SiteInArea::CheckAndRefreshSiteInfoData()
{
    TableRow<OriginalGameData_SiteInfo> row = GameDataManager::Instance().GetSiteInfoData(siteID, this, true);
    // Rows are compared by key, not by address. Two missing rows count as the same, a missing and
    // a present one as different.
    const bool isSame =
        row && originalInfoGameData ? row->mKey == originalInfoGameData->mKey : !row && !originalInfoGameData;
    if (!isSame)
        originalInfoGameData = std::move(row);
    return !isSame;
}

void PlayData_SiteInArea::AddLabel(std::string_view label)
{
    if (!label.empty() && !CheckLabel(label))
        labelList.emplace_back(Trim(label));
}

void PlayData_SiteInArea::AddLabel(const std::vector<std::string>& labels)
{
    for (const std::string& label : labels)
        AddLabel(label);
}

void PlayData_SiteInArea::AddLabels(std::string_view labels) { AddLabel(Split(labels, ",")); }

void PlayData_SiteInArea::RemoveLabel(std::string_view label)
{
    // AddLabel stores a label once, so erasing the first match is enough. An absent label changes
    // nothing.
    auto found = std::find(labelList.begin(), labelList.end(), Trim(label));
    if (found != labelList.end())
        labelList.erase(found);
}

bool PlayData_SiteInArea::CheckLabel(std::string_view label) const { return Contains(labelList, Trim(label)); }

bool PlayData_SiteInArea::CheckLabels(const std::vector<std::string>& has, const std::vector<std::string>& hasNot) const
{
    auto isThere = [&](const std::string& label) { return CheckLabel(label); };
    // An empty list sets no condition: with both lists empty the result is true.
    return std::all_of(has.begin(), has.end(), isThere) && std::none_of(hasNot.begin(), hasNot.end(), isThere);
}

bool PlayData_SiteInArea::HoldsBattle() const
{
    return GameDataManager::Instance().GetStageData(encounterID, false) != nullptr;
}

bool PlayData_SiteInArea::IsAhead() const { return state == State::PREVIEW || state == State::BEFORE; }

static int IDOf(const PlayData_SiteInArea* site) { return site ? site->uniqueInstanceID : -1; }

Saved_PlayData_SiteInArea PlayData_SiteInArea::GetSavedData() const
{
    Saved_PlayData_SiteInArea saved;
    // Copies the whole shared base at once, so a new member of SiteValues comes along by itself.
    // Pointers and rows aren't part of it and are turned into ids and a key below.
    static_cast<SiteValues&>(saved) = *this;
    saved.staticSiteDataKey = staticSiteData ? staticSiteData->mKey : "";
    saved.prevSite_unitqueID = IDOf(prevSite);
    saved.nextSite_unitqueID = IDOf(nextSite);
    saved.subRoute_Up_unitqueID = IDOf(subRoute_Up);
    saved.subRoute_Down_unitqueID = IDOf(subRoute_Down);
    saved.count = count;
    return saved;
}
