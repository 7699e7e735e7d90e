/*
 * Leafs through the knots of the stories, so that each can be read without playing up to it, and
 * logs those whose text has changed since it was last viewed. StepKnot fills knotList when it is
 * empty, moves currentKnotIdx and calls KnotView, which sets up the story anew, shows the knot and
 * compares its text with the remembered one. DebugKnotViewMode is on from the first view until
 * LeaveKnotView. Two more flags in the same state choose which units the stories are to reckon
 * with.
 */
#include "devtools/DevRuntimeManager.h"
#include "devtools/DeveloperOrders.h"
#include "devtools/KnotNames.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "runstate/ExploreState.h"
#include "runstate/StoryState.h"
#include "story/Window_StoryEncounter.h"

#include <unordered_set>
#include <utility>

// The known ones in their order, then those that only these stories have. InitKnot is no story: it runs before each.
void DevRuntimeManager::InitKnotList()
{
    const Window_StoryEncounter& story = *Window_StoryEncounter::sInstance;
    LogInfo("start - InitKnotList()");
    knotList = ReadKnotNames();
    // KnotView asks the story for whatever stands in this list, so names that these stories lack
    // must go.
    std::erase_if(knotList, [&](const std::string& knot) { return !story.HasStoryEncounter(knot); });
    // Copies of the names, made after the others were removed. The list can grow in the loop below
    // without disturbing them.
    const std::unordered_set<std::string> known(knotList.begin(), knotList.end());
    for (const std::string& knot : story.Knots())
        if (!known.contains(knot) && knot != "InitKnot")
            knotList.push_back(knot);
    LogInfo("end - InitKnotList()");
}

void DevRuntimeManager::StepKnot(int step)
{
    ForDeveloper([&] {
        // Filled at the first step and then kept. It may still be empty afterwards, hence the
        // second test: GoRound and KnotView both need an entry.
        if (knotList.empty())
            InitKnotList();
        if (knotList.empty())
            return;
        // From -1 a step either way opens the first knot. With dev_knotview_autoSearch on, the
        // step is ignored and the current knot is shown again.
        if (!dev_knotview_autoSearch)
            currentKnotIdx = currentKnotIdx < 0 ? 0 : GoRound(currentKnotIdx + step, knotList.size());
        if (currentKnotIdx >= 0)
            KnotView();
    });
}

// currentKnotIdx must be a valid place in knotList; StepKnot sees to that. The number in the label
// counts from 0, so the first of 200 reads 0/200.
void DevRuntimeManager::KnotView()
{
    Window_StoryEncounter& story = *Window_StoryEncounter::sInstance;
    const std::string knot = knotList[static_cast<std::size_t>(currentKnotIdx)];
    label_currentKnot->SetText(Format("{0}/{1} {2}", currentKnotIdx, knotList.size(), knot));
    // Set before the story is set up and shown, so that it already holds during both.
    StoryShown().DebugKnotViewMode = true;
    story.DevInitInk();
    if (Explore().playing == Playing::Story)
        story.Show(knot, {}); // in place of the one that the journey waits for
    else
        story.ShowViewOnly(knot, 0);
    story.SetAlpha(1); // its fades stand still
    RefreshKnotView_HasUnitMode();

    // Read only after the knot is shown, from whichever of the two labels is in use.
    const std::string text = (story.IsOverMap() ? story.label_content2 : story.label_content)->Text();
    const auto [read, isNew] = dev_knotview_diffcheckBase.try_emplace(knot, text);
    // The first view only remembers the text. Later ones always store the new text and log only if
    // it differs, so a change is told once: after A, B, B only the second view logs.
    if (!isNew && std::exchange(read->second, text) != text)
        ConsoleManager::instance().Log(knot + " reads differently than before");
}

// The last knot stays open until it is clicked away. One that came to its end meanwhile has nothing to click.
void DevRuntimeManager::LeaveKnotView()
{
    // The exchange stands first, so the mode ends even where no window is shown. A knot with open
    // choices is left for the player to click.
    if (std::exchange(StoryShown().DebugKnotViewMode, false) && IsShown<Window_StoryEncounter>() &&
        Window_StoryEncounter::sInstance->OpenChoices().empty())
        Window_StoryEncounter::sInstance->EndStoryEncounter();
}

// The next view of each knot then counts as its first and becomes the text to compare with.
void DevRuntimeManager::OnClick_KnotView_ReadyDiffCheck() { dev_knotview_diffcheckBase.clear(); }

void DevRuntimeManager::OnClick_KnotView_HasUnitMode()
{
    ForDeveloper([&] {
        ShownStoryState& stories = StoryShown();
        // Both follow from the old AllHasUnit: from neither it goes to all, from all to none, from
        // none back to all. The order of the two lines matters, as the second overwrites what the
        // first reads.
        stories.DebugKnotView_NoHasUnit = stories.DebugKnotView_AllHasUnit;
        stories.DebugKnotView_AllHasUnit = !stories.DebugKnotView_AllHasUnit;
        RefreshKnotView_HasUnitMode();
    });
}

void DevRuntimeManager::RefreshKnotView_HasUnitMode()
{
    ShownStoryState& stories = StoryShown();
    // The two contradict each other; if both are set, neither holds and the real units count
    // again.
    if (stories.DebugKnotView_AllHasUnit && stories.DebugKnotView_NoHasUnit)
        stories.DebugKnotView_AllHasUnit = stories.DebugKnotView_NoHasUnit = false;
    label_KnotView_HasUnitMode->SetText(stories.DebugKnotView_AllHasUnit  ? "모든기사소유"
                                        : stories.DebugKnotView_NoHasUnit ? "기사0명"
                                                                          : "실제기사로처리");
}
