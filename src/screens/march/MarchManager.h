#pragma once

#include "engine/core/Tween.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "runstate/Saved_ExploreProcess.h"
#include "screens/MarchViews.h"
#include "screens/march/EnemyPreview.h"
#include "screens/march/MarchPlacements.h"
#include "screens/march/March_Unit.h"

#include <map>
#include <memory>
#include <vector>

class MarchCards;
class MarchCountry;
struct MarchSeat;
struct OriginalGameData_PreviewSpawnTable;

// The band on its way, seen from the side: one figure for each soldier and follower, the foes of a coming battle, and
// what stands beside the road. Its object is the widget that shows it. Figures are kept by Refs, so that one that has
// gone back to the pool is nobody's any more.
class MarchManager : public Component, public MarchWatcher
{
public:
    static inline MarchManager* marchManager_main = nullptr; // the one on the journey's screen, or null
    static constexpr float speedPerSec = 65;                 // of everybody on foot
    static constexpr float kGroundY = 130;                   // where feet stand
    static constexpr Vec2 kSize{720, 420};                   // of the picture

    bool isMain = false;             // encounters are staged only there
    bool alwaysViewUnitInfo = false; // it shows the party as it is, without stories

    // The party
    void ResetMarch() override;
    void ClearUnit() override;
    void ApplyMarch() override;
    void ApplyMarch2() override;
    void March_RemoveAction(eRemoveAction how) override { request_RemoveActionType = how; }
    void ShowLosses(eRemoveAction how) override;
    void Request_EndStore() override { request_EndStore = true; }
    void GotoNextSite() override;
    void EnterSite() override;
    void March_Camping() override;
    bool IsPartyWalking() const override;
    void SetPos(eArrivalPos pos, bool fastMove, bool noMove = false, float beforeTime = 0, bool onlyHero = false);

    // What is known of it
    void ViewUnitInfo(bool show) override;
    void ViewUnitInfoFO() override;
    void ViewRevivalButton(bool show) override { viewRevivalMode = show; }
    void Request_HPEffectView() override;
    void Request_HPEffectView_ClickHeal() override;
    void RefreshUnitSpineAnim() override;
    void ShowHealEffect(const PlayData_Unit& unit) override;
    void ShowAbilityIcon(const PlayData_Unit& unit, const std::string& label) override;

    // The site and its encounters
    void RefreshBG(const MarchLook& look) override;
    void ChangeBG(const OriginalGameData_EncounterDirection& row, float time) override;
    void SaveBG() override;
    void RestoreBG(float time) override;
    void ExecuteDirectionSet(float moveTime, const OriginalGameData_EncounterDirection* row, bool isArrival) override;
    void HideReservePlacementAndUnit() override;
    // The first wave of a stage stands ahead, in place of those before (clear) or beside them.
    void ViewAddBattleStage(const std::string& stageID, const PreviewOrder& order, bool clear);
    void EditPreview(const OriginalGameData_PreviewSpawnTable& values); // of the last wave shown, for developers

    // Battles
    void Request_StartBattle() override;
    void Request_EndBattle_DeadBattleSlot(const std::string& battleSlotID, int wounded, int dead) override;
    void Request_EndBattle_KillUnit(int uniqueID) override;
    void Request_EndBattle(const std::string& stageID, bool win) override;

    void SetAlpha(float alpha) override;
    Saved_MarchManager GetSavedData() const;
    void SetSavedData(const Saved_MarchManager& data);

    std::string lastedBGName;
    Colour unitColor, unitLightColor = Colour::clear;
    bool IsLanternOut() const; // a story has put it out
    bool viewRevivalMode = false;

    MarchManager();
    ~MarchManager() override;
    void OnCreate() override;
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<MarchManager>& type);

private:
    using Figures = std::vector<Ref<March_Unit>>;

    MarchCountry& Country();
    void FadeColours(Colour figures, Colour light, float time);
    void ShowLight();
    // What shall happen in a while; at once if the view is switched off before.
    void Later(float seconds, std::function<void()> call);
    void FadeOut(Figures& figures, float seconds); // nobody's from now on
    void FinishFades();

    // The party (MarchManager_Party.cpp)
    March_Unit* NewFigure();
    static void Return(Figures& figures);
    March_Unit* FigureOf(const PlayData_Unit& unit) const; // or null
    const March_Unit* Leader() const;                      // or null
    Figures FollowersOf(const std::string& battleSlotID) const;
    const March_Unit* FirstFollower(const std::string& battleSlotID) const; // or null
    bool ShowsTheBand() const;
    std::ptrdiff_t CountFallen() const;
    void AddSoldiers(float x);
    void MatchFollowers(const std::string& battleSlotID, eRemoveAction how, float& nextX, bool& hasLost);
    void Dismiss(March_Unit& figure, eRemoveAction how);
    bool DismissDeparted(eRemoveAction how);
    void ApplyMarch2_Process(eRemoveAction how, bool onlyView);
    void CloseRanks();
    void RePosMarchUnit();
    std::vector<MarchSeat> Seats(eArrivalPos pos, float ahead = 0) const;
    void OrderTo(const std::vector<MarchSeat>& seats, bool fastMove, bool noMove = false, float beforeTime = 0,
                 bool onlyHero = false);
    eArrivalPos Arrival(eArrivalPos usual, eArrivalPos instead); // and notes it
    eArrivalPos PosHere();                                       // too

    // Battles (MarchManager_Battle.cpp)
    Figures TakeVictims();
    void MoveFoesAhead(float bandX);
    void EndFoes(bool win);
    void Bury(const Figures& fallen);
    void ShowDeath(const March_Unit& figure);

    // Encounters (MarchManager_Staging.cpp)
    void LeaveOldSite(eArrivalPos pos, float moveTime);
    void ShowBattles(const OriginalGameData_EncounterDirection& row, float moveTime);
    void ShowWave(const std::string& waveID, const PreviewOrder& order, bool clear);
    void ArriveParty(float moveTime, const OriginalGameData_EncounterDirection& row, bool isArrival);
    void ArriveFoes(float walk, const Figures& kept, bool isArrival);
    void FadeInView(float seconds);

    std::unique_ptr<MarchCountry> country; // made when it is first needed, as the cards
    std::unique_ptr<MarchCards> cards;
    Figures marchUnitList, marchExitUnitList, marchBattleEnemyList;
    std::ptrdiff_t fallenInSeats = 0; // when these were chosen: the fallen need more room
    MarchPlacements placements;
    bool placementSets_off_startBattle = false;

    eArrivalPos lastArrivalPos = eArrivalPos::LEFTMOST;
    eRemoveAction request_RemoveActionType = eRemoveAction::MISSING;
    bool request_EndStore = false;

    // The battle that ends
    Figures killed;
    std::map<std::string, int> deadFollowers; // of the last battle, by battle slot

    std::string prev_waveID; // the last wave shown, and how
    PreviewOrder prev_Order;

    std::vector<TweenHandle> later;
    TweenHandle viewFade, colourFade;
};

void RegisterMarch();
