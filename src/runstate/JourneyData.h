#pragma once

#include "engine/core/OrderedMap.h"
#include "gamedata/Weather.h"
#include "runstate/SupportArrow.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// What a journey is and its save knows by the same names. Each struct has one owner, who alone writes it.

struct PlayedEncounters // Played
{
    OrderedMap<std::string, int> playedEncounterDict;              // encounter → times in this run
    OrderedMap<std::string, int> playedStageSpawnIDInThisAreaDict; // a battle's first wave → times in this area
    std::string lastPlayedStageSpawnID;                            // the first wave of the last battle
    std::vector<std::string> executedBattleEncounterList_CheckArea, playedBattleWave1List_CheckArea; // in this area
    // Since stories that wait for encounters were last asked
    std::vector<std::string> playedEncounter_DynamicStoryEncounter_CheckEncounter_List;
};

// Which encounters follow a battle, by how it ends.
struct BattleRewards
{
    std::string success, runaway;

    void ListFields(Fields& fields);
};

// What plays at the current site, and what follows from how its battles end. SiteQueue writes it; stories, rewards and
// battles tell it through the functions of ExploreState.
struct SiteQueueData
{
    std::vector<std::string> executeEncounterList;                      // one after another, the first one next
    std::vector<std::string> executeMoveEncounterList;                  // before the party leaves
    std::vector<std::string> executedEncounterDirectionList;            // staged in the march view already
    std::string withExeucteStoryEncounter_Battle;                       // a story beside the site's own battle
    bool winSite = true;                                                // the last battle was won
    std::string reserveBattleSuccessReward, reserveBattleRunawayReward; // the site's, each played once
    std::optional<BattleRewards> nextBattleRewards;                     // of the next battle, in place of those
    std::shared_ptr<SupportArrow> supportBattleUnit;                    // for the next battle, or null
};

struct JourneyWeather // WeatherDeck
{
    std::vector<eWeather> weatherList; // the chapter's deck, drawn from the front
    eWeather weather = eWeather::NORMAL;
    bool hideWeather = false;                        // its effects, at this site
    int rainCount = 0, windCount = 0, evilCount = 0; // sites of the chapter that had it
    int weahterMaxCount = 0;                         // sites of the chapter that may have any
    int relicWeatherTurn = 0;                        // moves for which a relic holds the weather
    eWeather relicWeather = eWeather::RANDOM;        // the one it holds; RANDOM, in older saves: the one shown
    std::string relicWeatherIcon, relicWeatherText, relicWeatherText2, relicWeatherDesc2;
};

struct JourneyBackgrounds
{
    std::string siteBGID; // of the march view at this site: SiteMove chooses it
    std::string savedBG;  // for later: the view keeps it
};

struct CampData // CampRest
{
    bool allowCampingHeal = false; // the next camp may heal
    int prevFatigue = 0;           // before the last march
};

struct JourneyTimes // Journey
{
    float chapterPlayTime = 0, gamePlayTime = 0; // seconds
    std::string startVer;                        // the version with which the run began; GameVersion writes it
};

// What the tips of a lost run go by. Battles write it.
struct TipChecks
{
    float tipcheck_paryying_prob = -1, tipcheck_paryying_projectile_prob = -1; // the lowest seen; -1: none yet
    bool tipcheck_meet_ableparyying = false, tipcheck_meet_ableparyying_projectile = false;
    bool tipcheck_meet_daemon = false, tipcheck_meet_larva = false, tipcheck_meet_zombieboom = false;
    bool tipcheck_meet_ghostknight = false;
    std::vector<std::string> tipcheck_runaway_naemdAndBoss;
};

struct JourneyData : PlayedEncounters,
                     SiteQueueData,
                     JourneyWeather,
                     JourneyBackgrounds,
                     CampData,
                     JourneyTimes,
                     TipChecks
{
    void ListFields(Fields& fields);
};
