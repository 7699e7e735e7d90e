#pragma once

#include "gamedata/RowModel.h"
#include "gamedata/Weather.h"

NAMED_ENUM(eSiteOverlapCheck, NONE, AREA, BEFOREPLAY)

// A site: where the map maker may place it and what happens there.
struct OriginalGameData_Site : iOriginalGameData
{
    std::string id;

    // The draw of sites
    int appear_Priority = kNoLimit;
    float appear_Weight = 1;
    std::string appear_friendGroup;
    float appear_friendGroup_weight = 1;
    std::string name;

    // Encounters
    bool encounterOverlapCheck = false, encounterCheckShareGroupBeforeCheck = false;
    std::string encounterCheckShareGroup;
    std::vector<std::string> encounterIDs; // "$copyothersite:" and a site takes over the list of that site

    // Where and when it may appear
    std::vector<int> condition_ChapterRange;
    bool condition_OnlyMainRoute = false;
    int conditionRange_forkRoadCount = 0;
    std::vector<int> coditionRange_MoveExplore;
    std::vector<std::string> condition_HasTags, condition_HasNotTags;
    std::vector<int> conditionRange_Gold, conditionRange_Powder, conditionRange_Potion;
    std::vector<int> conditionRange_Fatigue;
    std::vector<std::string> conditionRange_BattleSlots; // groups of (slot, from, to)

    // How often it may appear
    bool resetNextArea = true;
    std::string overlapGroup;
    eSiteOverlapCheck overlapCheck{};
    int overlapCount = 1;

    // What follows
    std::vector<std::string> successEncounters, failEncounters, autoTag_Win, autoTag_skipOrArrival;
    std::vector<std::string> autoTagOff_skipOrArrival, excute_RegisterEncounter_before;
    std::vector<std::string> excute_RegisterEncounter_after, change_Encounter;
    std::string diaryMark, withExeucteStoryEncounter_Battle;

    // Weather
    float rainProb = 0, windProb = 0, evilProb = 0;
    bool delegateWeather = false, hideWeather = false;
    eWeather setWeather = eWeather::RANDOM; // RANDOM sets none
    bool setWeather_IgnoreRelic = false;
    std::string enum_delegateWeather;

    // Labels that conditions ask for
    std::vector<std::string> siteLabels;

    // Fatigue; without a limit the player data decides
    int fatigue_SiteMove = kNoLimit, fatigue_FailBattle = kNoLimit;

    // Made by Init.
    FromTo value_coditionRange_MoveExplore, value_conditionRange_ChapterRange, value_conditionRange_Gold;
    FromTo value_conditionRange_Powder, value_conditionRange_Potion, value_conditionRange_Fatigue;
    TermCounts condition_HasTagDict, condition_HasNotTagDict;
    OrderedMap<std::string, FromTo> condition_BattleSlotDict;

    void Init() override;
    std::string_view key() const override { return id; }
    static const Columns& columns();
};
