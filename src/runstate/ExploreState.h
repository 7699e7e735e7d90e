#pragma once

#include "area/AreaLayout.h"
#include "area/SitePools.h"
#include "area/SiteRef.h"
#include "runstate/JourneyData.h"
#include "runstate/JourneyPhase.h"

class PlayData_Area;
struct OriginalGameData_Chapter;
struct PlayData_Place;
struct PlayData_Store;
struct PlayData_Unit;

// Where the party is, and where it may go.
struct JourneyPosition
{
    std::shared_ptr<PlayData_Area> currentArea;  // or null
    std::shared_ptr<PlayData_Area> replacedArea; // the chapter before: calls may still run under it
    SitePools runPools;                          // what the sites can still draw in all areas to come
    SiteRef currentSite, prevSite;
    SiteRef nextTargetSite; // ChosenWay
    TableRow<OriginalGameData_Chapter> currentChapter, selectNextArea, nextArea1, nextArea2;
    std::shared_ptr<PlayData_Place> currentPlace;                       // or null
    OrderedMap<std::string, std::shared_ptr<PlayData_Store>> storeDict; // opened at this site
    std::vector<std::shared_ptr<PlayData_Unit>> lastHeroList;           // the party, as it last set out

    // Where the next march leads: to the first site of one of the ways that lead on.
    void Choose(PlayData_SiteInArea& firstOfRoute);                   // the others grow dark. Side roads don't fork
    void TakeOnlyWay();                                               // where the road forks nothing is chosen yet
    void ForgetWay() { nextTargetSite = {}; }                         // its map is over
    PlayData_SiteInArea* ChosenWay() const { return nextTargetSite; } // or null
};

// The player's graphics settings: true shows the effect.
struct GraphicsSwitches
{
    bool LowSpecMode_ChangeSpineColor_compulsory = true, LowSpecMode_ChangeSpineColor_other = true;
    bool LowSpecMode_StunParticle = true, LowSpecMode_FireParticle = true, LowSpecMode_RushParticle = true;
    bool LowSpecMode_Fog = true;
    bool bloomEffect = false; // of the view of the map and the march
};

struct MapSettings
{
    MapDistances mapDistances; // as the layout of the main map has them
};

struct DeveloperSwitches
{
    bool battleViewMode = false; // battles without a run behind them
    bool battleLog = false;      // the end of a battle shows its log
    bool speedCheckMode = false; // the graphics are being measured, in a battle outside of the run
};

// What belongs to the journey and is read by the run state, the battle and the screens. Only the owner of a struct
// writes it; all is there, with these values, also without a journey.
struct ExploreState : JourneyPosition, JourneyPhase, JourneyData, GraphicsSwitches, MapSettings, DeveloperSwitches
{
    std::vector<std::string> tmp_tipcheck_meet_naemdAndBoss; // in this battle

    void ResetJourney(); // all but the settings and switches

    // For stories, rewards and battles
    void SetWinSite(bool won) { winSite = won; }
    void SetBattleReward_Success(std::string_view encounter) { reserveBattleSuccessReward = encounter; }
    void SetBattleReward_Runaway(std::string_view encounter) { reserveBattleRunawayReward = encounter; }
    void RegisterBattleReward(std::string_view success, std::string_view runaway); // for the next battle alone
    void LockMapScreen(bool lock) { lockViewMapScreen = lock; }

    bool IsPlayedEncounter(std::string_view id) const { return playedEncounterDict.contains(id); }
    // The stage begins with the same wave as the last battle.
    bool CheckLastPlayedStageSpawn(std::string_view stageID) const;
};

extern ExploreState exploreState;
inline ExploreState& Explore() { return exploreState; }
