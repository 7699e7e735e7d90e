#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

class StoryPlayer;
struct StoryState;

// What a story and the game hand each other. Empty: nothing, the result of a function without one.
using StoryValue = std::variant<std::monostate, int, float, bool, std::string>;

// The value as the type that a function of the game declares: numbers are cut toward zero, texts read and written.
template <class T>
T StoryValueAs(const StoryValue& value);
template <>
int StoryValueAs<int>(const StoryValue& value);
template <>
float StoryValueAs<float>(const StoryValue& value);
template <>
bool StoryValueAs<bool>(const StoryValue& value);
template <>
std::string StoryValueAs<std::string>(const StoryValue& value);

struct StoryChoice
{
    int index;
    std::string text;
};

// Plays one compiled story: line by line up to the next choices, then on from the chosen one.
// An error of the story ends its passage with a log line that names the knot; the story stays usable.
class Story
{
public:
    // Null, with one log line, if the text is no story that can be played. The name is for the log.
    static std::unique_ptr<Story> Load(std::string_view json, std::string_view name, std::string* error = nullptr);
    ~Story();

    // Back to the beginning: variables, visits and chance as in a new story. Bound functions stay.
    void Reset();

    // Gives the story a function of the game. It runs exactly once for each call, in the order of the story, while
    // Continue() runs; it may ask the story things, but not move it. Arguments: int, float, bool, std::string; result:
    // one of these or void. The story sees a bool result as 1 or 0.
    template <class Function>
    void Bind(std::string_view name, Function function)
    {
        BindTyped(name, std::function(std::move(function)));
    }
    template <class Owner, class Result, class... Arguments>
    void Bind(std::string_view name, Owner* owner, Result (Owner::*method)(Arguments...))
    {
        BindTyped(name, std::function<Result(Arguments...)>([owner, method](Arguments... arguments) {
                      return (owner->*method)(std::forward<Arguments>(arguments)...);
                  }));
    }
    // The same for a function that takes whatever the story gives.
    using AnyFunction = std::function<StoryValue(const std::vector<StoryValue>&)>;
    void BindAny(std::string_view name, std::size_t arguments, AnyFunction function);

    struct Function
    {
        std::string name;
        std::size_t arguments;
    };
    // What the story calls and the game lacks, or has with another number of arguments.
    std::vector<Function> MissingFunctions() const;

    // Knots by name, stitches as "knot.stitch". Asking moves nothing.
    bool HasKnot(std::string_view knot) const;
    std::vector<std::string> Knots() const; // in the order of the story
    // Drops the present passage and its choices. False, and nothing moves, if there is no such knot.
    bool GoToKnot(std::string_view knot);

    bool CanContinue() const;
    // The next line of text, normally with its line break. It may be empty.
    std::string Continue();
    // What the player can choose from, once the story can't continue.
    std::vector<StoryChoice> Choices() const;
    bool Choose(int index);
    // The name of the knot that the story stands in; empty outside of knots and where the story has stopped.
    std::string CurrentKnot() const;
    std::string LineKnot() const; // in which the words of the last line stand; empty if it had none

    // False if the story declares no such global.
    bool SetGlobal(std::string_view name, const StoryValue& value);
    StoryValue GetGlobal(std::string_view name) const; // empty if there is none; lists as text

    // All that playing changes, chance included. Taking one is cheap: what does not change later stays shared.
    using Snapshot = std::shared_ptr<const StoryState>;
    Snapshot Save() const;
    bool Restore(const Snapshot& snapshot); // false if it was taken from another story

private:
    using Values = std::vector<StoryValue>;

    template <class Result, class... Arguments>
    void BindTyped(std::string_view name, std::function<Result(Arguments...)> function)
    {
        BindAny(name, sizeof...(Arguments), [function = std::move(function)](const Values& given) {
            return Call(function, given, std::index_sequence_for<Arguments...>());
        });
    }
    template <class Result, class... Arguments, std::size_t... Index>
    static StoryValue Call(const std::function<Result(Arguments...)>& function, [[maybe_unused]] const Values& given,
                           std::index_sequence<Index...>)
    {
        if constexpr (std::is_void_v<Result>)
        {
            function(StoryValueAs<std::decay_t<Arguments>>(given[Index])...);
            return {};
        }
        else if constexpr (std::is_same_v<Result, bool>)
            return function(StoryValueAs<std::decay_t<Arguments>>(given[Index])...) ? 1 : 0;
        else
            return function(StoryValueAs<std::decay_t<Arguments>>(given[Index])...);
    }

    explicit Story(std::unique_ptr<StoryPlayer> player);
    bool MayMove(std::string_view what) const;

    std::unique_ptr<StoryPlayer> player;
};
