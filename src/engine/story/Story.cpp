/*
 * Stands between the game and the StoryPlayer that holds the program and the state of play. Values
 * cross through FromGame and ToGame, or through StoryValueAs into the type that the game asks for.
 * Calls that would move the story pass MayMove first, since a bound function runs in the middle of
 * Continue and must not shift the place under it. Offers can be listed and chosen only once
 * CanContinue is false.
 */
#include "engine/story/Story.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/story/StoryJson.h"
#include "engine/story/StoryPlayer.h"

#include <algorithm>

template <>
int StoryValueAs<int>(const StoryValue& value)
{
    if (auto whole = std::get_if<int>(&value))
        return *whole;
    // Clamped as a double because a float can't hold 2147483647 exactly: 3e9 gives 2147483647, and
    // -2.7 gives -2.
    if (auto number = std::get_if<float>(&value))
        return static_cast<int>(std::clamp(double(*number), -2147483648.0, 2147483647.0));
    if (auto truth = std::get_if<bool>(&value))
        return *truth;
    auto text = std::get_if<std::string>(&value);
    return text ? ParseInt(*text) : 0;
}

template <>
float StoryValueAs<float>(const StoryValue& value)
{
    if (auto number = std::get_if<float>(&value))
        return *number;
    auto text = std::get_if<std::string>(&value);
    // Texts don't go through int, or "2.5" would lose its fraction. Whole numbers, truths and the
    // empty value do; the last gives 0.
    return text ? ParseFloat(*text) : static_cast<float>(StoryValueAs<int>(value));
}

template <>
bool StoryValueAs<bool>(const StoryValue& value)
{
    return IsTrue(FromGame(value));
}

template <>
std::string StoryValueAs<std::string>(const StoryValue& value)
{
    if (auto text = std::get_if<std::string>(&value))
        return *text;
    if (auto number = std::get_if<float>(&value))
        return ToText(*number);
    if (auto whole = std::get_if<int>(&value))
        return ToText(*whole);
    auto truth = std::get_if<bool>(&value);
    return truth ? ToText(*truth) : std::string();
}

Story::Story(std::unique_ptr<StoryPlayer> player) : player(std::move(player)) {}
Story::~Story() = default;

std::unique_ptr<Story> Story::Load(std::string_view json, std::string_view name, std::string* error)
{
    try
    {
        auto program = std::make_shared<const StoryProgram>(std::string(json));
        // The constructor is private, out of reach for std::make_unique. Only a StoryLoadError is
        // caught below; other exceptions pass on to the caller.
        return std::unique_ptr<Story>(new Story(std::make_unique<StoryPlayer>(std::move(program), name)));
    }
    catch (const StoryLoadError& fault)
    {
        LogError(Format("story {0} can't be played: {1}", name, fault.what()));
        if (error)
            *error = fault.what();
        return nullptr;
    }
}

// Logs each refusal, so callers ask it last, after the conditions that fail silently.
bool Story::MayMove(std::string_view what) const
{
    if (player->inGameFunction)
        LogError(Format("story {0}: a function of the game can't {1} it", player->name, what));
    return !player->inGameFunction;
}

void Story::Reset()
{
    if (MayMove("reset"))
        player->Reset();
}

void Story::BindAny(std::string_view name, std::size_t arguments, AnyFunction function)
{
    // Binding a name again replaces the earlier function.
    player->functions.insert_or_assign(std::string(name), StoryPlayer::GameFunction{arguments, std::move(function)});
}

std::vector<Story::Function> Story::MissingFunctions() const
{
    std::vector<Function> missing;
    for (const StoryProgram::GameFunction& called : player->program->functions)
    {
        auto bound = player->functions.find(called.name);
        const std::size_t arguments = called.arguments;
        // Without a binding, a call is missing only if it has no knot; with one, the number of
        // arguments decides. A function called with 2 but bound with 1 is listed with 2.
        if (bound == player->functions.end() ? called.knot < 0 : bound->second.arguments != arguments)
            missing.push_back({std::string(called.name), arguments});
    }
    return missing;
}

bool Story::HasKnot(std::string_view knot) const { return player->program->FindKnot(knot) >= 0; }

std::vector<std::string> Story::Knots() const
{
    std::vector<std::string> knots;
    const auto& containers = player->program->containers;
    for (std::size_t i = 1; i < containers.size(); ++i)
        if (containers[i].parent == 0 && containers[i].indexInParent < 0 && containers[i].name != "global decl")
            knots.emplace_back(containers[i].name);
    return knots;
}

bool Story::GoToKnot(std::string_view knot)
{
    const int found = player->program->FindKnot(knot);
    if (found < 0 || !MayMove("move"))
        return false;
    player->GoTo(found);
    return true;
}

bool Story::CanContinue() const { return player->CanContinue(); }

std::string Story::Continue() { return MayMove("continue") ? player->Continue() : std::string(); }

std::vector<StoryChoice> Story::Choices() const
{
    std::vector<StoryChoice> choices;
    // The index counts visible offers alone, so it can differ from the place in the state's
    // offers.
    if (!CanContinue())
        for (const auto& offer : player->state.offers)
            if (!offer->hidden)
                choices.push_back({static_cast<int>(choices.size()), offer->text});
    return choices;
}

bool Story::Choose(int index)
{
    if (CanContinue() || !MayMove("choose in"))
        return false;
    // Counts down over the visible offers. With A, a hidden B and C, Choose(1) passes A, skips B
    // uncounted and takes C, just as Choices numbered them.
    for (const auto& offer : player->state.offers)
        if (!offer->hidden && index-- == 0)
        {
            player->Choose(offer);
            return true;
        }
    return false;
}

std::string Story::CurrentKnot() const { return std::string(player->CurrentKnot()); }
std::string Story::LineKnot() const { return std::string(player->LineKnot()); }

bool Story::SetGlobal(std::string_view name, const StoryValue& value)
{
    const int known = player->program->FindName(name);
    // A name that the program knows need not be a global, so Find has to confirm it; frame 0 means
    // the globals. MayMove is not asked: a bound function can set a global while the story runs.
    if (known < 0 || !player->Find({known, 0}))
    {
        LogErrorOnce(Format("story {0} declares no variable {1}", player->name, name));
        return false;
    }
    player->Write({known, 0}, FromGame(value));
    return true;
}

StoryValue Story::GetGlobal(std::string_view name) const
{
    const int known = player->program->FindName(name);
    const ScriptValue* value = known < 0 ? nullptr : player->Find({known, 0});
    return value ? ToGame(*value, *player->program) : StoryValue();
}

// A copy of the state, so playing on leaves the snapshot as it was.
Story::Snapshot Story::Save() const { return std::make_shared<const StoryState>(player->state); }

bool Story::Restore(const Snapshot& snapshot)
{
    // Compares the program object, not its text: a snapshot from a second Load of the same story
    // is refused.
    if (!snapshot || snapshot->program != player->program || !MayMove("restore"))
        return false;
    player->Restore(*snapshot);
    return true;
}
