/*
 * Compiles story sources, checks them against one another and plays compiled stories on the
 * console. main picks the command by its name and number of arguments, and the result of Compile,
 * Check or Play becomes the exit code: 0 if all went well, 1 if not. Faults go to standard error,
 * the story itself to standard output.
 */
#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "engine/story/Story.h"
#include "engine/story/StorySource.h"

#include <iostream>
#include <optional>
#include <string>
#include <vector>

namespace {
constexpr std::string_view Usage = R"(stories compile SOURCE STORY     writes the story that the game plays
stories check SOURCE…            finds faults, and where a language differs from the first in more than its words
stories play [--plain] STORY     plays a compiled story: numbers of choices come in, one a line
)";

std::optional<std::string> Read(const std::string& path)
{
    std::optional<std::string> text = ReadFile(path);
    if (!text)
        std::cerr << path << ": can't be read\n";
    return text;
}

// True means that there were faults, so callers can return it as an exit code of 1.
bool Report(const std::vector<std::string>& faults)
{
    for (const std::string& fault : faults)
        std::cerr << fault << "\n";
    return !faults.empty();
}

int Compile(const std::string& from, const std::string& to)
{
    const std::optional<std::string> text = Read(from);
    if (!text)
        return 1;
    const StorySource source(*text, from);
    // The || stops at the first trouble: a source with faults is reported and nothing is written.
    return Report(source.Errors()) || !WriteFileAtomically(to, source.Compile());
}

int Check(const std::vector<std::string>& files)
{
    std::vector<StorySource> sources;
    bool faulty = false;
    for (const std::string& file : files)
    {
        const std::optional<std::string> text = Read(file);
        if (text)
            sources.emplace_back(*text, file);
        // A file that couldn't be read added no source, so back() must not be asked then: it would
        // be the file before, or nothing at all.
        faulty |= !text || Report(sources.back().Errors());
    }
    // The first source is the measure for the others. This is skipped if a file had faults, and
    // ends at the first one that differs.
    for (std::size_t i = 1; i < sources.size() && !faulty; ++i)
        faulty |= Report(sources[0].DifferencesOf(sources[i]));
    return faulty;
}

void PrintChoices(const std::vector<StoryChoice>& choices)
{
    std::cout << "\n";
    // Shown from 1, while the story counts from 0; Play takes the 1 off again.
    for (const StoryChoice& choice : choices)
        std::cout << choice.index + 1 << ": " << choice.text << "\n";
    std::cout << "?> " << std::flush;
}

int Play(const std::string& file, bool plain)
{
    const std::optional<std::string> json = Read(file);
    // Null if the file can't be read or holds no story that loads.
    const std::unique_ptr<Story> story = json ? Story::Load(*json, file) : nullptr;
    if (!story)
        return 1;
    // There is no game here to answer: its functions print nothing and count as 0.
    for (const Story::Function& function : story->MissingFunctions())
        story->BindAny(function.name, function.arguments, [](const auto&) { return StoryValue(); });

    for (;;)
    {
        // Prints all the text up to the next choice or the end.
        while (story->CanContinue())
            std::cout << story->Continue();
        const std::vector<StoryChoice> choices = story->Choices();
        // Nothing left to choose means that the story is over, which is a success.
        if (choices.empty())
            return 0;
        if (!plain)
            PrintChoices(choices);
        // Reads on until the story accepts a number: "2" asks for index 1. A refused line is
        // passed over in silence, and the end of the input ends the play with 0.
        for (std::string line; !story->Choose(ParseInt(line) - 1);)
            if (!std::getline(std::cin, line))
                return 0;
    }
}
} // namespace

int main(int count, char** given)
{
    std::vector<std::string> arguments(given + 1, given + count);
    // Taken out wherever it stands, before the arguments are counted, so "play --plain STORY"
    // still has the 2 that play expects.
    const bool plain = std::erase(arguments, "--plain") > 0;
    const std::string command = arguments.empty() ? "" : arguments[0];
    if (command == "compile" && arguments.size() == 3)
        return Compile(arguments[1], arguments[2]);
    if (command == "check" && arguments.size() > 1)
        return Check({arguments.begin() + 1, arguments.end()});
    if (command == "play" && arguments.size() == 2)
        return Play(arguments[1], plain);
    std::cerr << Usage;
    return 2;
}
