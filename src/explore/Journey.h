#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class EncounterHost;
class ExploreScreen;
class PlayData_SiteInArea;
enum class Phase;
enum class Playing;
struct BattleOutcome;
struct ExploreScene;
struct JourneyParts;
struct PlayData_Reward;

// What a march leaves out, or adds.
struct MarchOrder
{
    bool noAddFatigue = false, tween = false, noChangeWeather = false; // tween: with its transition
    bool skipEncounter = false;                                        // nothing plays there; the map opens
};

// One journey, from the lobby to its end. It knows where it stands, and which routine leads; its parts know the rules,
// and reach each other only through it. It stands on an object of its own, and what it still had to do ends with it.
class Journey : public Component
{
public:
    static inline Journey* sInstance = nullptr; // null in the lobby

    // Both are there as long as the journey. Without a scene nothing is shown.
    static Journey& Begin(EncounterHost& host, ExploreScene* scene);
    static void End(); // at once, with all that it had to do

    // For the parts. The phase and what plays stand in Explore(); nobody else changes them.
    void Enter(Phase phase); // ends the routine that led until now; the segment now running finishes
    void Jump();             // the party is at another site; what leads now goes on
    void Plays(Playing what);
    void Plays(Playing what, std::string_view encounter);
    void Lead(Routine routine);               // until the next Enter or Lead
    void CountTimeAnew();                     // of a chapter, and with the first one of the run
    void Refuse(std::string_view what) const; // logs what came at the wrong moment
    bool IsStuck() const;                     // nothing plays, nothing leads, no order is heeded
    EncounterHost& Host() const { return *host; }
    ExploreScreen& Screen() const;

    // Chapters. What names none draws one; false: there is none.
    bool StartRun();
    void Continue(); // a saved run, from where Explore() says that it stands
    bool StartChapter(std::string_view chapter, std::string_view area = {}, bool skipEncounter = false);
    bool MoveChapter(std::string_view chapter, std::string_view area, bool skipEncounter);
    bool NextChapter(std::string_view chapter);
    bool EndChapter(bool skipEndSiteStoryEncounter); // at its last site
    void MakeFirstMove();                            // of a chapter, if it is due and nothing plays

    // The way
    void OnClickNext(bool skipEndSiteStoryEncounter); // "March"; a story may press it, too
    void ProcessMoveSite();                           // the next thing that plays before leaving, or the march
    void OnclickMenu_Map();                           // where the player chooses a way
    void MoveSite(PlayData_SiteInArea& site, MarchOrder order);
    void GoToSite(PlayData_SiteInArea& site, std::string_view linkEncounterID, std::string_view changeEncounterID);
    void Arrive(); // the party is there: its queue begins

    // Encounters
    void PlayEncounter(std::string_view id, bool battleWinEncounter = false, bool battleFailEncounter = false);
    void PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id);
    bool ReturnToStore();                    // which was open under what a relic played
    bool IsWhereItBegan() const;             // the party, since the encounter was given
    bool IsKnown(std::string_view id) const; // it names an encounter
    void EndSite(bool battle = false);
    void EndBattle(const BattleOutcome& outcome);
    void GetReward(std::string_view id);
    void EndReward(const std::shared_ptr<PlayData_Reward>& reward);
    void CampingSite();

    // The end of a run
    bool RequestCheckGameOver_NoUnit(); // true: nobody is left
    void GameOver_Battle();             // lost, with nobody who could go on
    void GameClear();

    Journey();
    ~Journey() override;
    void OnCreate() override;
    void Update() override;
    void OnDestroy() override;

private:
    std::unique_ptr<JourneyParts> parts;
    EncounterHost* host = nullptr;
    RoutineHandle leading;
    int leaders = 0; // counts up with each change: a routine that began meanwhile isn't forgotten
};

bool IsAtRunsFirstSite(); // the party has not gone anywhere yet
