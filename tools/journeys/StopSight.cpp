#include "StopSight.h"

#include "engine/core/Engine.h"
#include "engine/core/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "runstate/ExploreState.h"
#include "screens/march/MarchFollowColor.h"
#include "screens/march/MarchManager.h"
#include "screens/stores/StoreMenu.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <cmath>

static std::set<std::string> ThingsBesideTheRoad()
{
    std::set<std::string> things;
    for (const MarchFollowColor* thing : FindComponents<MarchFollowColor>())
        if (thing->Alpha() == 1)
            things.insert(thing->object->Get<SpriteRenderer>()->Picture());
    return things;
}

// Beside the camp a store is only a screen.
static bool IsMet()
{
    const ExploreState& state = Explore();
    return (state.playing == Playing::Store && StoreMenu::shown) ||
           (state.playing == Playing::Story && IsShown<Window_StoryEncounter>());
}

void StopSight::Look()
{
    constexpr std::size_t kTexts = 7; // of each thing, its picture first
    missing.clear();
    const auto row = GameDataManager::Instance().GetEncounterDirectionData(Explore().encounter, false);
    if (!row || !IsMet())
        return;
    const std::set<std::string> there = ThingsBesideTheRoad();
    for (std::size_t i = 0; i + kTexts <= row->placementSets.size(); i += kTexts)
        if (!there.contains(row->placementSets[i]))
            missing = row->placementSets[i];
}

std::string StopSight::Who() const { return Explore().encounter; }

std::set<std::string> StopSight::Picture()
{
    const MarchManager& march = *MarchManager::marchManager_main;
    std::set<std::string> seen = ThingsBesideTheRoad();
    seen.insert(march.lastedBGName);
    seen.insert(march.IsLanternOut() ? "no light" : "the lantern");
    float first = -1e6f;
    for (const March_Unit* figure : FindComponents<March_Unit>())
        if (figure->IsSoldier())
            first = std::max(first, figure->x());
    seen.insert(Format("the band at {0}", std::lround(first)));
    return seen;
}

static constexpr Question<StopSight> kQuestions[] = {
    {"Whoever the band has met stands there", [](const StopSight& sight) { return sight.missing.empty(); }, 3},
};

std::span<const Question<StopSight>> QuestionsOfStops() { return kQuestions; }
