/*
 * Judges the values of a running story as true or false and writes them as text. Both functions
 * over ScriptValue try its kinds one after another, and kinds without a test of their own fall
 * through to the last line. Doubles print through the overload at the end.
 */
#include "engine/story/ScriptValue.h"

#include "engine/core/Text.h"
#include "engine/story/StoryProgram.h"

#include <charconv>
#include <cmath>

bool IsTrue(const ScriptValue& value)
{
    if (auto truth = std::get_if<bool>(&value))
        return *truth;
    if (auto whole = std::get_if<std::int64_t>(&value))
        return *whole != 0;
    if (auto number = std::get_if<double>(&value))
        return *number != 0;
    if (auto text = std::get_if<ScriptText>(&value))
        return !(*text)->empty();
    if (auto list = std::get_if<ScriptList>(&value))
        return !(*list)->items.empty();
    // Targets, references and tags get here and count as true; the empty value and void are false.
    return Exists(value) && !std::holds_alternative<ScriptVoid>(value);
}

std::string Print(const ScriptValue& value, const StoryProgram& program)
{
    if (auto truth = std::get_if<bool>(&value))
        return *truth ? "true" : "false";
    if (auto whole = std::get_if<std::int64_t>(&value))
        return std::to_string(*whole);
    if (auto number = std::get_if<double>(&value))
        return Print(*number);
    if (auto text = std::get_if<ScriptText>(&value))
        return **text;
    if (auto target = std::get_if<ScriptTarget>(&value))
        return std::string(program.targets[target->target].path);
    // Stays empty for void, references, tags, variables that don't exist and empty lists, which
    // all print as nothing.
    std::string names;
    if (auto list = std::get_if<ScriptList>(&value))
        for (int item : (*list)->items)
            (names += names.empty() ? "" : ", ") += program.items[item].name;
    return names;
}

// Plain digits from 0.000001 up to 21 places before the point, else an exponent.
std::string Print(double value)
{
    if (!std::isfinite(value))
        return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
    // Catches -0.0 too, which would otherwise print as "-0".
    if (value == 0)
        return "0";
    const double size = std::abs(value);
    const auto form = size >= 1e-6 && size < 1e21 ? std::chars_format::fixed : std::chars_format::scientific;
    char digits[32];
    std::string text(digits, std::to_chars(digits, std::end(digits), value, form).ptr);
    // to_chars gives an exponent at least two digits: 1e-07 becomes 1e-7, while 1e-10 has no such
    // zero and stays.
    if (const std::size_t exponent = text.find("e-0"); exponent != text.npos)
        text.erase(exponent + 2, 1);
    return text;
}
