/*
 * Runs the loaded stories: Begin or Choose sets the place, Continue gathers the lines up to the
 * next choices, and Choices lists what can be answered. Freshly loaded stories wait in newStory
 * until GoTo or IsCheckViewContext puts them into play. The commands are shared with the window:
 * Begin and Continue reset the parts of them that belong to a knot or a passage, and the tags and
 * functions of the story fill them again.
 */
#include "story/StoryTeller.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "runstate/RunData.h"
#include "story/StoryCommands.h"

#include <utility>

void StoryTeller::InitInk()
{
    const GameDataManager& data = GameDataManager::Instance();
    if (data.storyEncounterScript.empty())
        return;
    std::unique_ptr<Story> read = Story::Load(data.storyEncounterScript, data.storyEncounterFileName());
    if (!read)
        return;
    // Binding comes first, so that only calls which nobody supplies are left to report.
    commands.InkBindingFunc(*read);
    for (const Story::Function& missing : read->MissingFunctions())
        LogError(
            Format("The stories call {0} with {1} values: there is no such function", missing.name, missing.arguments));
    (story ? newStory : story) = std::move(read);
}

bool StoryTeller::HasStoryEncounter(std::string_view knot) const
{
    return Newest() && !knot.empty() && Newest()->HasKnot(knot);
}

std::vector<std::string> StoryTeller::Knots() const
{
    return Newest() ? Newest()->Knots() : std::vector<std::string>();
}

// Runs at each GoTo, so a knot starts with the stocks the run has at that moment.
static void TellGlobals(Story& story)
{
    const RunData& run = *ReadRun();
    const std::pair<const char*, int> globals[] = {{"gold", run.gold()},
                                                   {"fatigue", run.fatigue()},
                                                   {"fatigueMax", run.fatigueMax},
                                                   {"powder", run.powder()},
                                                   {"potion", run.potion()},
                                                   {"arrow_fire", run.arrow_fire()},
                                                   {"arrow_thunder", run.arrow_thunder()}};
    for (const auto& [name, value] : globals)
        if (!story.SetGlobal(name, value))
            LogErrorOnce(Format("The stories have no variable {0}", name));
}

bool StoryTeller::GoTo(const std::string& knot)
{
    // The move leaves newStory null, so HasStoryEncounter now looks at the very story that is
    // dereferenced below.
    if (newStory)
        story = std::move(newStory);
    if (!HasStoryEncounter(knot))
    {
        LogError("There is no story " + knot +
                 (StoryShown().trail.empty() ? "" : "; the last one was " + StoryShown().trail));
        return false;
    }
    TellGlobals(*story);
    // InitKnot runs to its end after the globals are set and before the wanted knot. Its text is
    // thrown away; only what it did to the story's state stays.
    if (story->GoToKnot("InitKnot"))
        while (story->CanContinue())
            story->Continue();
    else
        LogErrorOnce("The stories have no knot InitKnot");
    return story->GoToKnot(knot);
}

bool StoryTeller::Begin(const std::string& knot)
{
    commands.next.Begin();
    // Continue takes begun as the start of its trail and empties it, so a passage after an answer
    // starts its trail with the knot of its first line.
    commands.knot = begun = knot;
    return GoTo(knot);
}

StoryTeller::Passage StoryTeller::Continue()
{
    commands.passage = {}; // its lines set it
    Passage passage{"", std::exchange(begun, {})};
    std::string last = passage.trail;
    while (story && story->CanContinue())
    {
        passage.text += story->Continue();
        const std::string knot = story->LineKnot();
        // Begun with "a" and with lines from a, a and b, the trail becomes "a->b": a knot is added
        // only where it differs from the one before.
        if (knot.empty() || knot == last)
            continue;
        passage.trail += (passage.trail.empty() ? "" : "->") + knot;
        last = knot;
    }
    if (story && passage.trail.empty())
        passage.trail = story->CurrentKnot(); // an answer led to other choices without a word
    // A trial run must not replace the trail that GoTo names in its log line.
    if (!commands.onlyCheckInk)
        StoryShown().trail = passage.trail;
    return passage;
}

void StoryTeller::Leave()
{
    // The story is moved to InitKnot but not continued, which takes it away from the choices it
    // stood at.
    commands.passage = {};
    if (story)
        story->GoToKnot("InitKnot");
}

std::vector<StoryChoice> StoryTeller::Choices() const { return story ? story->Choices() : std::vector<StoryChoice>(); }

bool StoryTeller::Choose(std::size_t choice)
{
    // The caller counts in the list of Choices, while the story wants its own index of that
    // choice. A number past the end gives false.
    const std::vector<StoryChoice> choices = Choices();
    return choice < choices.size() && story->Choose(choices[choice].index);
}

void StoryTeller::Reset()
{
    if (story)
        story->Reset();
}

// What is neither a tag nor white space.
static bool HasWords(std::string_view text)
{
    std::string words;
    for (std::size_t at = 0; at < text.size();)
    {
        // For "<b>Hi" the first round adds nothing and goes on behind the ">", the second adds
        // "Hi". A "<" that is never closed counts as text, with all that follows.
        const std::size_t start = std::min(text.find('<', at), text.size()), end = text.find('>', start);
        words += text.substr(at, (end == text.npos ? text.size() : start) - at);
        at = end == text.npos ? text.size() : end + 1;
    }
    return !Trim(words).empty();
}

bool StoryTeller::IsCheckViewContext(const std::string& knot)
{
    if (newStory)
        story = std::move(newStory);
    // Saved after new stories have been put into play, so that the snapshot belongs to the story
    // that is restored from it.
    const Story::Snapshot before = story ? story->Save() : nullptr;
    commands.onlyCheckInk = true;
    // The choices are asked for only after Continue has run the lines, since the story comes to
    // them there.
    const bool shows = GoTo(knot) && (HasWords(Continue().text) || !Choices().empty());
    commands.onlyCheckInk = false;
    if (before)
        story->Restore(before);
    return shows;
}
