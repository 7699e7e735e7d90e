#include "explore/Staging.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Place.h"
#include "runstate/StoryState.h"
#include "screens/MarchViews.h"

static std::vector<std::string>& Staged() { return Explore().executedEncounterDirectionList; }

static Staging::Direction RowOf(std::string_view encounterID)
{
    return GameDataManager::Instance().GetEncounterDirectionData(encounterID, false);
}

static void Show(float time, const Staging::Direction& direction, bool isArrival)
{
    if (direction)
        StoryShown().hideButtonBG = direction->hideButtonBG;
    Tell(&MarchWatcher::ExecuteDirectionSet, time, direction.get(), isArrival);
}

Staging::Direction Staging::Due(std::string_view encounterID)
{
    return Contains(Staged(), encounterID) ? nullptr : RowOf(encounterID);
}

void Staging::Arrive(const std::string& encounterID, float timeWithRow, float timeWithout)
{
    const Direction direction = Due(encounterID);
    if (direction)
        Staged().push_back(encounterID);
    Show(direction ? timeWithRow : timeWithout, direction, true);
}

void Staging::Begin(std::string_view encounterID, const Direction& direction, float time)
{
    Show(time, direction, false);
    Staged().emplace_back(encounterID);
}

void Staging::ShowSeller(const std::string& storeID)
{
    constexpr float kWalk = 0.8f;
    const Direction direction = RowOf(storeID);
    if (direction && (Staged().empty() || Staged().back() != storeID))
        Begin(storeID, direction, kWalk);
}

void Staging::ShowPlace(bool isArrival)
{
    if (const auto& place = Explore().currentPlace)
        if (const Direction direction = RowOf(place->originalGameDataID))
            Show(0, direction, isArrival);
}

void Staging::ShowAgain() { Show(0, Staged().empty() ? nullptr : RowOf(Staged().back()), true); }

void Staging::Forget() { Staged().clear(); }
