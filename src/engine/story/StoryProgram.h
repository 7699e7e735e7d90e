#pragma once

#include "engine/story/ScriptValue.h"

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Everything that a function of the story language computes from one or two values.
// clang-format off
enum class ScriptFunction : std::uint8_t {
    Add, Subtract, Multiply, Divide, Modulo, Negate,
    Equal, NotEqual, Less, Greater, LessOrEqual, GreaterOrEqual, And, Or, Not,
    Min, Max, Power, Floor, Ceiling, ToInt, ToFloat,
    Has, HasNot, Common, ListMin, ListMax, ListAll, ListCount, ListValue, ListInvert
};

enum class StoryOp : std::uint8_t {
    // Content: printed, or a value where the story evaluates
    Text, Break, Glue, Value, Reference, Enter,
    // The flow
    Jump, CallFunction, CallTunnel, CallGame, Return, ReturnFromTunnel, Thread, Done, End, Nothing,
    // Values and texts
    Evaluate, EndEvaluate, Print, Pop, Double, Function, BeginText, EndText, BeginTag, EndTag, Tag, Choice,
    SetGlobal, SetTemporary, GetVariable,
    // Questions and chance
    CountVisits, VisitsOf, VisitsHere, TurnsSince, Turn, ChoiceCount,
    ItemWithValue, Range, RandomItem, Random, Seed, Shuffle
};
// clang-format on

// A loaded story: it never changes while it is played. Containers and what they hold lie in flat rows, paths and names
// are settled, so that a step looks nothing up.
class StoryProgram
{
public:
    // Throws StoryLoadError.
    explicit StoryProgram(std::string json);
    StoryProgram(const StoryProgram&) = delete; // its texts point into it
    StoryProgram& operator=(const StoryProgram&) = delete;

    struct Place
    {
        int container = -1;
        int index = 0;
        explicit operator bool() const { return container >= 0; }
        bool operator==(const Place&) const = default;
    };
    enum InstructionFlag : std::uint8_t { ToValue = 1, Conditional = 2, Existing = 4 };
    enum ChoiceFlag : std::uint8_t { HasCondition = 1, HasStart = 2, HasChoiceOnly = 4, Hidden = 8, Once = 16 };
    struct Instruction
    {
        StoryOp op = StoryOp::Nothing;
        std::uint8_t flags = 0;
        int a = 0, b = 0; // what it works on: a place in one of the rows below, or a text's place and length
    };
    struct Container
    {
        std::string_view name;
        int parent, indexInParent; // the index is -1 for one that is only named
        int first, count;          // instructions
        int end;                   // the containers from this one up to here are inside it
        int counter = -1;          // place among the counted ones
        bool countsVisits = false, keepsTurn = false, onlyAtStart = false;
    };
    struct Target
    {
        std::string_view path;
        int from;           // where it is written
        Place place;        // none if the path leads nowhere
        int container = -1; // if it leads to one
    };
    struct Name
    {
        std::string_view text;
        int global = -1;       // place among the globals
        ScriptValue item;      // the list item of this name
        bool declared = false; // somewhere in the story, as a temporary at least
    };
    struct GameFunction
    {
        std::string_view name;
        int arguments;
        int knot; // of the same name, or -1
    };
    struct Item
    {
        std::string_view name;
        int list;
        std::int64_t value;
    };
    struct List
    {
        std::string_view name;
        std::vector<int> items;
    };

    std::string_view Text(const Instruction& instruction) const
    {
        return std::string_view(source).substr(instruction.a, instruction.b);
    }
    const Instruction* At(Place place) const // null behind the last one
    {
        const Container& container = containers[place.container];
        return place.index < container.count ? &instructions[container.first + place.index] : nullptr;
    }
    Place Behind(Place place) const; // none where the flow ends
    bool IsInside(Place place, int container) const
    {
        return place.container >= container && place.container < containers[container].end;
    }

    // Places in the rows below; -1 if there is none.
    int FindChild(int container, std::string_view name) const { return Find(children, {container, name}); }
    int FindKnot(std::string_view path) const; // names joined by dots
    int FindName(std::string_view name) const { return Find(nameIds, {0, name}); }
    int FindList(std::string_view name) const { return Find(listIds, {0, name}); }
    int FindItem(std::string_view name) const; // "red" or "colours.red"
    std::string PathOf(Place place) const;
    std::string PathOf(int container) const;
    std::string_view KnotOf(int container) const; // empty outside of knots

    std::string source; // decoded in place; all texts point here
    std::vector<Container> containers;
    std::vector<Instruction> instructions;
    std::vector<ScriptValue> values;
    std::vector<Target> targets;
    std::vector<Name> names;
    std::vector<GameFunction> functions;
    std::vector<Item> items;
    std::vector<List> lists;
    int globals = 0, counters = 0;

private:
    friend class StoryLoader;
    // A name and what it belongs to: a container or a list.
    struct Key
    {
        int owner;
        std::string_view name;
        bool operator==(const Key&) const = default;
    };
    struct KeyHash
    {
        std::size_t operator()(const Key& key) const
        {
            return std::hash<std::string_view>()(key.name) + static_cast<std::size_t>(key.owner) * 0x9E3779B1;
        }
    };
    using Index = std::unordered_map<Key, int, KeyHash>;
    static int Find(const Index& index, const Key& key)
    {
        auto found = index.find(key);
        return found == index.end() ? -1 : found->second;
    }
    Index children, nameIds, listIds, itemIds;
};
