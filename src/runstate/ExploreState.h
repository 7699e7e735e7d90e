#pragma once

#include "engine/core/OrderedMap.h"
#include "gamedata/Enums.h"

#include <memory>
#include <string>
#include <vector>

class PlayData_SiteInArea;
struct PlayData_Unit;

// What belongs to the run controller and is read by the run state, the battle and the actors. ExploreProcess writes it;
// it is there, with these values, also without a controller.
struct ExploreState
{
    // Where the party is; the nodes belong to the area
    PlayData_SiteInArea* currentSite = nullptr;
    eWeather weather = eWeather::NORMAL;
    bool hideWeather = false; // its effects, at this site
    bool gameOver = false;
    bool moving = false, moving2 = false;                     // the party is on its way
    bool readyUserOrderInCamping = false;                     // it rests, and waits for orders
    std::vector<std::shared_ptr<PlayData_Unit>> lastHeroList; // the party, as it last set out

    // What was played
    OrderedMap<std::string, int> playedEncounterDict;              // encounter → times in this run
    OrderedMap<std::string, int> playedStageSpawnIDInThisAreaDict; // a battle's first wave → times in this area
    std::string lastPlayedStageSpawnID;                            // the first wave of the last battle

    // The player's graphics settings: true shows the effect
    bool LowSpecMode_ChangeSpineColor_compulsory = true, LowSpecMode_ChangeSpineColor_other = true;
    bool LowSpecMode_StunParticle = true, LowSpecMode_FireParticle = true, LowSpecMode_RushParticle = true;
    bool LowSpecMode_Fog = true;
    bool bloomEffect = false;            // of the view of the map and the march
    bool skipUpdateUserProperty = false; // resources change without being shown

    // What the tips of a lost run go by
    float tipcheck_paryying_prob = -1, tipcheck_paryying_projectile_prob = -1; // the lowest seen; -1: none yet
    bool tipcheck_meet_ableparyying = false, tipcheck_meet_ableparyying_projectile = false;
    bool tipcheck_meet_daemon = false, tipcheck_meet_larva = false, tipcheck_meet_zombieboom = false;
    bool tipcheck_meet_ghostknight = false;
    std::vector<std::string> tmp_tipcheck_meet_naemdAndBoss; // in this battle
    std::vector<std::string> tipcheck_runaway_naemdAndBoss;

    // Developer switches
    bool battleViewMode = false; // battles without a run behind them
    bool battleLog = false;      // the end of a battle shows its log

    bool IsPlayedEncounter(std::string_view id) const { return playedEncounterDict.contains(id); }
    // The stage begins with the same wave as the last battle.
    bool CheckLastPlayedStageSpawn(std::string_view stageID) const;
};

extern ExploreState exploreState;
inline ExploreState& Explore() { return exploreState; }
