#pragma once

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/ResultAllGood.h"
#include "story/StoryCommands.h"
#include "story/StoryTags.h"
#include "story/StoryView.h"

#include <cmath>

class PlayData_SiteInArea;

// The rows of the tag table by subject, and what their actions share.
std::span<const StoryTag> RunTags();
std::span<const StoryTag> SelectionTags();
std::span<const StoryTag> SiteTags();
std::span<const StoryTag> ViewTags();
std::span<const StoryTag> ChoiceTags();

constexpr unsigned kShown = StoryTag::PassageShown, kShownOrClicked = StoryTag::PassageShown | StoryTag::ChoiceClicked;

inline std::string StoryText(std::string_view key)
{
    return GameDataManager::Instance().GetLanguageText(key, true, false);
}

inline std::string Percent(float share) { return ToText(static_cast<int>(std::nearbyint(share * 100))); } // 0.3: "30"

// A developer looks at knots: the run keeps its tags, and the journey stays where it is.
inline bool IsOnlyRead() { return StoryShown().DebugKnotViewMode; }

std::vector<PlayData_SiteInArea*> SelectedSites(); // those that the current area has

// Who follows the band and goes. Who is killed or missing is lost, but nobody who wasn't there.
void TakeFollowers(const std::string& battleSlotID, int count, eRemoveAction how);

// The value that a function stored for the tag.
template <class T>
T Given(const StoryTagCall& tag, std::size_t index)
{
    return tag.story.arguments.Get<T>(tag.number, index);
}

// Writes a line of the panel of gains and losses, if the window has one.
template <class... Takes, class... Values>
void Report(const StoryTagCall& tag, void (ResultAllGood::*line)(Takes...), const Values&... values)
{
    if (ResultAllGood* panel = tag.story.view.Result())
        (panel->*line)(values...);
}
