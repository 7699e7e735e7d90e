/*
 * Reports the steps of a journey: chapters begun and ended, moves between sites, unit stores and
 * the end of the game. Apart from the chapter start, each event first lets KeepTime() write the
 * time played to the settings and then stops if the gate is closed. The parameters come from the
 * run, the exploration state and the settings, chained onto a RunEvent that Send() hands over.
 * Both chapter events are followed by a second part.
 */
#include "analytics/JourneyEvents.h"

#include "analytics/AnalyticsGate.h"
#include "analytics/PlayTime.h"
#include "analytics/RunEvent.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Achievement.h"
#include "gamedata/OriginalGameData_Score.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

// The time played counts in any case. Returns whether the event does, too.
static bool KeepTime()
{
    // Comes before the gate is asked, so the time is kept even when nothing is reported.
    PlayTime::UpdateTotalPlayTime();
    return AnalyticsGate::IsOpen();
}

// ---- chapters ----------------------------------------------------------------------------------------------------

static std::string ScoreOptions()
{
    constexpr int kOption = 3;
    std::string options;
    // A row is listed by its uid if it belongs to the option group, has a text and the run can
    // score it. The result is empty if none does.
    for (const auto& row : GameDataManager::Instance().scoreList)
        if (row->viewScoreWindowIdx == kOption && !row->score_text.empty() && Run().AbleGetScore(*row))
            AddToList(options, ToText(row->uid));
    return options;
}

// The great deeds that were done before this run.
static std::string MainAchievementsBefore()
{
    std::string codes;
    // An achievement with the ID "X" counts if the run carries the tag "#~X". Those with
    // viewAchievementWindow set are left out.
    for (const auto& row : GameDataManager::Instance().achievementList)
        if (!row->viewAchievementWindow && Run().IsOnTag("#~" + row->id))
            AddToList(codes, ToText(row->logcode));
    return codes;
}

// Each chapter event is followed by a second one: the service takes only so many parameters at once.
static void SendSecondPart(std::string_view name)
{
    RunEvent event(name);
    // Carries the name of the first part and is known by its idx of 2. Replay count, chapter and
    // area are repeated so that the two parts can be joined.
    event.Add("idx", 2).AddReplayCount().Add("chapter", Run().chapter).AddArea().AddModes();
    event.Add("prevGetMainAchievement", MainAchievementsBefore()).AddVersion().Send();
}

void JourneyEvents::Log_FireBase_StartChapter()
{
    // Only the gate is asked here; time not yet kept stays in PlayTime until a later event stores
    // it.
    if (!AnalyticsGate::IsOpen())
        return;
    RunEvent event(Analytics::kEventLevelStart);
    // By ID, the soldiers stand under "unit_desc_0", "unit_desc_1" and so on, not under
    // "unitdesc_0".
    event.AddReplayCount().Add("chapter", Run().chapter).AddArea().AddPossessions(RunEvent::UnitName::Id);
    event.AddRelics().AddTitles().AddVersion().Send();
    SendSecondPart(Analytics::kEventLevelStart);
}

void JourneyEvents::Log_FireBase_EndChapter(int chapter)
{
    // KeepTime() has to stand first: the later conditions can end the method, but the time is
    // stored by then.
    if (!KeepTime() || !Explore().currentChapter || !Explore().currentArea)
        return;
    RunEvent event(Analytics::kEventLevelEnd);
    event.Add("replaycount", GameSettings().GetInt("replayCount") - 1); // those who read it know
    // The chapter number is the caller's, while AddArea() reads the current chapter and area, so
    // both must still belong together.
    event.AddReplayCount2().Add("chapter", chapter).AddArea().Add("chapterPlayTime", Explore().chapterPlayTime);
    event.AddPossessions().AddRelics().AddTitles().AddModes();
    event.Add("scoreoption", ScoreOptions()).AddVersion().Send();
    SendSecondPart(Analytics::kEventLevelEnd);
}

// ---- sites -------------------------------------------------------------------------------------------------------

void JourneyEvents::Log_FireBase_MoveSite(std::string_view siteID, std::string_view siteEncounter)
{
    if (!KeepTime())
        return;
    RunEvent event("MoveSite");
    event.AddReplayCount().Add("chapter", Run().chapter).AddArea();
    event.Add("siteID", siteID).Add("encounter", siteEncounter);
    event.AddPossessions().AddRelics().AddTitles().AddModes().AddVersion().Send();
}

void JourneyEvents::Log_FireBase_MoveSiteAfter(std::string_view siteID, std::string_view playedEncounters)
{
    constexpr int kLongest = 100;
    if (!KeepTime())
        return;
    RunEvent event("MoveSiteAfter");
    event.AddReplayCount().AddReplayCount2().Add("chapter", Run().chapter).AddArea();
    // Cut to the first 100 UTF-16 units: a list of 130 loses its last 30, even in the middle of a
    // name.
    event.Add("siteID", siteID).Add("played_encounter", Utf16Cut(playedEncounters, 0, kLongest));
    event.AddPossessions().AddRelics().AddTitles().AddModes().AddVersion().Send();
}

void JourneyEvents::Log_FireBase_UnitStore(std::string_view siteID, std::string_view placeID,
                                           const PlayData_Store& data)
{
    if (!KeepTime())
        return;
    // The number comes first, then each unit: "2/Unit_Archer/Unit_Swordsman", or just "0" if none
    // is offered.
    std::string offered = ToText(data.buyUnitList.size());
    for (const std::string& unit : data.buyUnitList)
        offered += "/" + unit;
    RunEvent event("UnitStore");
    event.Add("storeInfo", Format("{0},{1},{2}", siteID, placeID, data.originalGameDataID));
    event.Add("storeInfo_buyunit", offered).Add("storeInfo_hadunit", ListOf(Run().hadUnitList));
    event.Add("storeInfo_reserveunit", ListOf(Run().ReserveGetUnitList));
    event.Add("chapter", Run().chapter).AddArea().AddPossessions().AddTitles().AddModes().AddVersion().Send();
}

// ---- the end -----------------------------------------------------------------------------------------------------

// The front row first. Who was upgraded has a plus.
static std::string LastParty()
{
    std::string party;
    // Two passes over the list, first for units with militiaPos set, then for the rest; within a
    // row the order of lastHeroList stays.
    for (bool inFront : {true, false})
        for (const auto& unit : Explore().lastHeroList)
            if (unit->militiaPos == inFront)
                AddToList(party, unit->originalUnitDataID + (unit->isUpgrade() ? "+" : ""));
    return party;
}

void JourneyEvents::Log_FireBase_GameOver()
{
    if (!KeepTime())
        return;
    const bool isCleared = Run().IsOnTag("GAMECLEAR");
    RunEvent event("GameOver");
    event.Add("replayCount", GameSettings().GetInt("replayCount"));
    // A cleared run reports one chapter more than there are: with a maxChapter of 3 it sends 4,
    // which tells it from a defeat in chapter 3.
    event.Add("chapter", isCleared ? Run().maxChapter() + 1 : Run().chapter).Add("score", Run().GetScore());
    event.Add("unit", LastParty()).AddModes();
    event.Add("playtime", Explore().gamePlayTime).AddVersion().Send();
}
