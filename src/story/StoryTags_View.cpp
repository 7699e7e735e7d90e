/*
 * Turns the tags that concern how a story looks and sounds into calls on the story view, the
 * march's watchers and the run's host, or into settings of the passage that are read once its tags
 * are through. The table at the end pairs each tag name with the moments at which it acts and the
 * function that carries it out. Showing the map or a unit's ability is tied to a passage being
 * shown; the other rows also act on a clicked choice.
 */
#include "engine/core/Random.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "runstate/StoryState.h"
#include "screens/MarchViews.h"
#include "story/TagRows.h"

// How the story and the road behind it look.
namespace {
void ViewMap(StoryTagCall& tag)
{
    tag.story.passage.requestViewMap = tag.flag;
    tag.story.view.ViewMapScreen(tag.flag);
}

void ViewUnitAbility(StoryTagCall& tag) { tag.story.view.ViewUnitAbility(tag.text); }

void CheckAndViewUnitAbility(StoryTagCall& tag)
{
    // Developer mode and AllHasUnit count the unit as there without asking the run, which
    // otherwise must have the tag "$unit:" plus the tag's text. NoHasUnit overrules all three.
    const bool isThere =
        tag.story.devMode || StoryShown().DebugKnotView_AllHasUnit || Run().IsOnTag("$unit:" + tag.text);
    if (isThere && !StoryShown().DebugKnotView_NoHasUnit)
        ViewUnitAbility(tag);
}

void WaitTime(StoryTagCall& tag)
{
    // StoryTeller::Continue empties these settings before it reads on, so a wait holds for one
    // passage. The window counts as waiting only with a time above 0.
    PassageSettings& passage = tag.story.passage;
    passage.waitViewButtonAndNextKnot_Time = Given<float>(tag, 0);
    passage.waitViewButtonAndNextKnot_FOMaxTime = Given<float>(tag, 1);
    passage.waitViewButtonAndNextKnot_NextKnot = Given<std::string>(tag, 2);
}

void ChangeBG(StoryTagCall& tag)
{
    // A name without a row leaves the background as it is.
    if (const auto row = GameDataManager::Instance().GetEncounterDirectionData(Given<std::string>(tag, 0), true))
        Tell(&MarchWatcher::ChangeBG, *row, Given<float>(tag, 1));
}

void SaveBG(StoryTagCall&) { Tell(&MarchWatcher::SaveBG); }
void RestoreBG(StoryTagCall& tag) { Tell(&MarchWatcher::RestoreBG, Given<float>(tag, 0)); }

void HideTextBG(StoryTagCall& tag) { tag.story.passage.hideTextBG = Given<bool>(tag, 0); }
void SetInvisibleButton(StoryTagCall& tag) { tag.story.passage.setInvisibleButton = Given<bool>(tag, 0); }
void SetHideUITop(StoryTagCall& tag) { tag.story.passage.setHideUITop = Given<bool>(tag, 0); }
void SetTheme_LockPick(StoryTagCall& tag) { tag.story.passage.setTheme_Lockpick = true; }
void PlaySound(StoryTagCall& tag) { RunHostNow().PlaySound(tag.text); }

const StoryTag Tags[] = {
    {"ViewMap", kShown, ViewMap},
    {"ViewUnitAbility", kShown, ViewUnitAbility},
    {"CheckAndViewUnitAbility", kShown, CheckAndViewUnitAbility},
    {"WaitTime", kShownOrClicked, WaitTime},
    {"ChangeBG", kShownOrClicked, ChangeBG},
    {"SaveBG", kShownOrClicked, SaveBG, StoryTag::Bare},
    {"RestoreBG", kShownOrClicked, RestoreBG},
    {"HideTextBG", kShownOrClicked, HideTextBG},
    {"SetInvisibleButton", kShownOrClicked, SetInvisibleButton},
    {"SetHideUITop", kShownOrClicked, SetHideUITop},
    {"SetTheme_LockPick", kShownOrClicked, SetTheme_LockPick, StoryTag::Bare},
    {"PlaySound", kShownOrClicked, PlaySound},
};
} // namespace

std::span<const StoryTag> ViewTags() { return Tags; }
