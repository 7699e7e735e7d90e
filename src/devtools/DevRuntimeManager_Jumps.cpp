/*
 * Takes the journey under way to another area or chapter, and plays encounters or puts them on the
 * lists of the run. The steps by area and by chapter both end in Jump, which asks
 * Journey::MoveChapter for the move and, once it is granted, starts the routine that opens the
 * map. Whatever touches the journey goes through OnJourney; the encounter lists belong to the run
 * and need only ForDeveloper. What was changed ahead of a refused move, the pools and the number
 * of the chapter, is put back.
 */
#include "area/PlayData_Area.h"
#include "devtools/DevRuntimeManager.h"
#include "devtools/DeveloperOrders.h"
#include "engine/core/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/SafeModeManager.h"

#include <utility>

// Runs a change only while there is a journey that stands in an area and isn't lost. Otherwise the
// order is dropped without a word, so a caller that must know whether it ran has to note that
// inside the change.
template <class Change>
static void OnJourney(Change change)
{
    ForDeveloper([&] {
        if (!Journey::sInstance || !Explore().currentArea || Explore().gameOver())
            return;
        // After the checks, so that a dropped order leaves an open preview alone, and before the
        // change, so that the change doesn't run in the midst of one.
        DevRuntimeManager::Instance->LeavePreview();
        change(*Journey::sInstance);
    });
}

// A jump may follow before the last one has come to its end.
static Routine coOpenMap()
{
    // Kept from before the wait. If currentArea is another one by the time the camp is ready, a
    // later jump has taken over, and its own routine opens the map.
    const auto area = Explore().currentArea;
    co_await Until([] { return Explore().readyUserOrderInCamping(); });
    if (Explore().currentArea == area)
        ExploreProcess::sInstance->OnclickMenu_Map();
}

// Where a run begins the party only arrives; in later chapters the first site plays. Then the map opens. Where there is
// no such chapter or area all stays as it was.
static bool Jump(Journey& journey, const std::string& chapter, const std::string& area)
{
    // MoveChapter of the panel has already written the new number here: a step back from 2 to 1
    // counts as the beginning of a run. With a startChapter of 3, both 1 and 3 do.
    const bool isRunStart = Run().chapter == 1 || Run().chapter == Run().playerData->startChapter;
    // The pools are emptied before the move, so that it begins with fresh ones; the old ones wait
    // here in case it is refused.
    SitePools before = std::exchange(Explore().runPools, {});
    if (journey.MoveChapter(chapter, area, isRunStart))
    {
        journey.StartRoutine(coOpenMap());
        return true;
    }
    Explore().runPools = std::move(before);
    return false;
}

// So that the new place is seen.
void DevRuntimeManager::HideForAMoment()
{
    // Only the alpha changes. After 0.3 seconds it is 1, whatever it was before.
    panel->SetAlpha(0);
    DelayedCall(0.3f, [this] { panel->SetAlpha(1); }, {.owner = object});
}

// ---- areas -------------------------------------------------------------------------------------------------------

// In the order of the table. An area that it lacks counts as the first.
static std::string AreaBeside(const std::string& here, int step)
{
    // The place is the distance from the first row. With 5 areas a step of 1 from place 4 gives 5,
    // which goes round to 0; a step of -1 from place 0 gives 4. The table must have at least one
    // row.
    const auto& areas = GameDataManager::Instance().areaDict;
    const auto row = areas.find(here);
    const int place = row == areas.end() ? 0 : static_cast<int>(row - areas.begin());
    return (areas.begin() + GoRound(place + step, areas.size()))->first;
}

// A step of 0 enters the same area anew and doesn't look into the table. The chapter stays as it
// is.
void DevRuntimeManager::MoveArea(int step)
{
    OnJourney([&](Journey& journey) {
        // A copy, so that the id holds whatever the move does to currentArea.
        const std::string here = Explore().currentArea->areaID;
        if (Jump(journey, Explore().currentChapter->id, step == 0 ? here : AreaBeside(here, step)))
            HideForAMoment();
    });
}

void DevRuntimeManager::OnClick_NextArea_InGame() { MoveArea(1); }
void DevRuntimeManager::OnClick_PrevtArea_InGame() { MoveArea(-1); }
void DevRuntimeManager::OnClick_RefreshsArea_InGame() { MoveArea(0); }

void DevRuntimeManager::OnClick_ViewArea_InGame()
{
    // The texts are cleared whether or not the jump came off, and the panel isn't hidden as it is
    // by MoveArea.
    ForDeveloper(*inputField, [&](const std::string& area) {
        OnJourney([&](Journey& journey) { Jump(journey, Explore().currentChapter->id, area); });
        inputField->SetValue("");
        label_Output->SetText("");
    });
}

// ---- chapters ----------------------------------------------------------------------------------------------------

// The number counts only if there is such a chapter.
void DevRuntimeManager::MoveChapter(int step)
{
    OnJourney([&](Journey& journey) {
        const int before = Run().chapter;
        // From chapter 1 a step back would give 0. It ends here, before anything has changed.
        if (before + step < 1)
            return;
        // Written before the jump, because Jump reads it to tell whether a run begins. Hence the
        // way back below.
        Run().chapter = before + step;
        if (!Jump(journey, {}, {}))
        {
            Run().chapter = before;
            return;
        }
        // The comparison adds 1 for a step forward and 0 for a step back, and only once the move
        // was granted.
        SafeModeManager::playChapaterCount += step > 0;
        HideForAMoment();
    });
}

// ---- encounters --------------------------------------------------------------------------------------------------

// The last one written is the next one met.
void DevRuntimeManager::OnClick_AddDynamicEncounter_InGame()
{
    // This needs a run but no journey, so an encounter can be put on the list before one has set
    // out.
    ForDeveloper(*inputField, [&](const std::string& encounter) {
        auto& wishes = Run().debug_allocDynamicEncounterList;
        wishes.insert(wishes.begin(), encounter);
        inputField->SetValue("");
        label_Output->SetText("");
    });
}

void DevRuntimeManager::OnClick_AllocEncounter()
{
    ForDeveloper(*inputField, [&](const std::string& encounter) {
        auto& wishes = Run().debug_changeEncounterList;
        wishes.insert(wishes.begin(), encounter);
        inputField->SetValue("");
        label_Output->SetText("");
    });
}

void DevRuntimeManager::OnClick_CallEncounter_InGame()
{
    // The input is cleared even where OnJourney drops the order; the id must then be written
    // again.
    ForDeveloper(*inputField, [&](const std::string& encounter) {
        OnJourney([&](Journey& journey) { journey.PlayEncounter(encounter); });
        inputField->SetValue("");
        label_Output->SetText("");
    });
}

void DevRuntimeManager::OnClick_AddDynamicEncounter()
{
    // Takes the id from a field of the panel in place of the input. The exchange empties the
    // field, so a second press adds nothing.
    ForDeveloper([&] {
        auto& wishes = Run().debug_allocDynamicEncounterList;
        if (!debug_allocDynamicEncounter2.empty())
            wishes.insert(wishes.begin(), std::exchange(debug_allocDynamicEncounter2, {}));
    });
}

void DevRuntimeManager::OnClick_CallEncounter()
{
    // The id is taken out only once the journey can play it; an order that is dropped leaves it
    // for the next press. With an empty id the preview is left all the same, as OnJourney does
    // that first.
    OnJourney([&](Journey& journey) {
        if (!callEncounterID.empty())
            journey.PlayEncounter(std::exchange(callEncounterID, {}));
    });
}
