#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

// What a running story can do wrong. It ends the passage and never leaves the runtime.
struct StoryFault : std::runtime_error
{
    using runtime_error::runtime_error;
};

struct ScriptVoid
{};
struct ScriptTarget
{
    int target; // of StoryProgram
};
struct ScriptReference
{
    int name;  // of StoryProgram
    int frame; // of the call stack, from 1; 0 means a global
};
struct ScriptTag
{};
struct ScriptItems
{
    std::vector<int> items;   // of StoryProgram, ascending: by value, then by the name of the list
    std::vector<int> origins; // the lists that an empty one belongs to
};

using ScriptText = std::shared_ptr<const std::string>;
using ScriptList = std::shared_ptr<const ScriptItems>;

// A value inside a story. The empty one stands for a variable that does not exist yet.
using ScriptValue = std::variant<std::monostate, ScriptVoid, bool, std::int64_t, double, ScriptText, ScriptList,
                                 ScriptTarget, ScriptReference, ScriptTag>;

inline bool Exists(const ScriptValue& value) { return value.index() != 0; }
inline ScriptValue MakeText(std::string text) { return std::make_shared<const std::string>(std::move(text)); }
inline ScriptValue MakeList(ScriptItems list) { return std::make_shared<const ScriptItems>(std::move(list)); }

class StoryProgram;

bool IsTrue(const ScriptValue& value);
std::string Print(const ScriptValue& value, const StoryProgram& program);
std::string Print(double value);
