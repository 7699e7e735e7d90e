#pragma once

#include "engine/story/StoryProgram.h"

struct ScriptFunctionForm
{
    std::string_view name;
    int operands;
};
const ScriptFunctionForm& FormOf(ScriptFunction function);

// What a function makes of one value (then the right one is ignored) or two. Throws StoryFault.
ScriptValue Compute(ScriptFunction function, const ScriptValue& left, const ScriptValue& right,
                    const StoryProgram& program);

// The items of a list between two bounds: numbers, or lists that give their smallest and largest item.
ScriptValue ListRange(const ScriptItems& list, const ScriptValue& from, const ScriptValue& to,
                      const StoryProgram& program);

// The lists that a list belongs to: those of its items, or the ones that an empty list was given.
std::vector<int> Origins(const ScriptItems& list, const StoryProgram& program);

std::int64_t ToWhole(double value); // cut toward zero, kept within the range
