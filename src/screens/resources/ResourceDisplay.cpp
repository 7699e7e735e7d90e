/*
 * Looks at the resource anew in every frame and calls at most one of the three Show functions. A
 * new journey comes first, then a changed value, and everything else counts as the same.
 * BeginJourney() only raises a number, which a display compares with its own when it next updates.
 */
#include "screens/resources/ResourceDisplay.h"

#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "screens/resources/Resource.h"

using Warning = ResourceLevel::Warning;

// Of things that the party uses up.
static ResourceLevel Supply(int count, int few)
{
    constexpr int kMost = 99;
    // With few at 3, a count of 4 is None, 3 is Low and 0 is Out.
    return {count, kMost, few, count <= 0 ? Warning::Out : count <= few ? Warning::Low : Warning::None};
}

std::optional<ResourceLevel> ResourceLevel::Of(eCostType type)
{
    const UserDataManager& run = Run();
    if (const Resource* resource = FindResource(type))
        return resource->few ? Supply(resource->count(run), resource->few(run))
                             : ResourceLevel{resource->count(run), kNever};
    switch (type)
    {
    case eCostType::NEEDREVIVAL:
        return {{run.IsNeedRevivalHeal(), 1, kNever, run.IsNeedRevivalHeal() ? Warning::Out : Warning::None}};
    case eCostType::FATIGUE:
        // Fatigue warns upwards: with a maximum of 100 and a warning at 70, 69 is None, 70 Low and
        // 100 Out. The maximum is tested first, or Low could catch it.
        return {{run.fatigue(), run.fatigueMax, run.warning_Fatigue(),
                 run.fatigue() >= run.fatigueMax          ? Warning::Out
                 : run.fatigue() >= run.warning_Fatigue() ? Warning::Low
                                                          : Warning::None}};
    default:
        return {};
    }
}

bool ResourceDisplay::IsHeld() const { return linkStoryEncounterAndBattleResult && Explore().updateUserPropertyView(); }

void ResourceDisplay::Update()
{
    const ExploreState& now = Explore();
    if (!UserDataManager::sInstance || now.phase == Phase::None || now.gameOver())
    {
        // No journey has this number, so the next frame with a run goes to ShowFirst() and shows
        // no difference.
        shownJourney = -1;
        return;
    }
    std::optional<ResourceLevel> found = ResourceLevel::Of(type);
    if (!found)
        return;
    if (!warningView && type != eCostType::NEEDREVIVAL)
        found->warning = Warning::None;
    // Replaced before the calls below, since the displays read the new level and are handed only
    // the old value.
    const ResourceLevel before = std::exchange(level, *found);
    if (std::exchange(shownJourney, journey) != journey)
        ShowFirst();
    else if (before.value != level.value)
        ShowChange(before.value);
    else
        ShowSame();
}
