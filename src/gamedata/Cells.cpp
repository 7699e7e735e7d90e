/*
 * Turns the texts of table cells into values, and throws a CellError with column and reason where
 * that fails. Lists of groups are flat, with the texts of a group side by side, so their length
 * has to be checked before a group is read by index.
 */
#include "gamedata/Cells.h"

#include "engine/core/Text.h"

#include <algorithm>

// Changes ASCII letters only, whatever the locale; other bytes stay as they are.
static char LowerLetter(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }

bool EqualIgnoringCase(std::string_view a, std::string_view b)
{
    return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                      [](char x, char y) { return LowerLetter(x) == LowerLetter(y); });
}

Colour ColourCell(std::string_view column, std::string_view text)
{
    // Only a minimum: characters after the eighth are ignored.
    if (text.size() < 8)
        throw CellError{std::string(column), "needs a colour of eight digits, RRGGBBAA"};
    auto digit = [&](std::size_t i) {
        char c = LowerLetter(text[i]);
        return c >= '0' && c <= '9' ? c - '0' : c >= 'a' && c <= 'f' ? c - 'a' + 10 : 15;
    };
    // Two digits make one channel from 0 to 1: "80" is 8 * 16 + 0 = 128, and 128 / 255 is about
    // 0.5. FF8000FF gives 1, 0.5, 0, 1.
    auto channel = [&](std::size_t i) { return static_cast<float>(digit(i) * 16 + digit(i + 1)) / 255; };
    return {channel(0), channel(2), channel(4), channel(6)};
}

void NeedGroups(std::size_t size, std::string_view column, const std::vector<std::string>& list)
{
    // An empty list passes as no groups.
    if (list.size() % size != 0)
        throw CellError{std::string(column), "needs groups of " + ToText(size) + " texts"};
}

const std::string& CellAt(std::string_view column, const std::vector<std::string>& list, std::size_t i)
{
    // The message counts from 1: a missing index 2 is reported as entry 3.
    if (i >= list.size())
        throw CellError{std::string(column), "needs an entry " + ToText(i + 1)};
    return list[i];
}

static int WholeNumber(std::string_view column, std::string_view text)
{
    int number = 0;
    auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be used up, so "12a" is refused, as are an empty text, a leading space
    // and a number too large for int.
    if (error != std::errc() || stop != text.data() + text.size())
        throw CellError{std::string(column), "needs a whole number in place of \"" + std::string(text) + "\""};
    return number;
}

FromTo RangeCell(std::string_view column, const std::vector<std::string>& list, std::size_t i)
{
    // Doesn't check the index: the caller makes sure that i + 1 is in the list.
    return FromTo(WholeNumber(column, list[i]), WholeNumber(column, list[i + 1]));
}

void LowerEvery(std::size_t size, std::vector<std::string>& list)
{
    for (std::size_t i = 0; i < list.size(); i += size)
        list[i] = ToLower(list[i]);
}

std::vector<std::string> TrimmedLabels(const std::vector<std::string>& labels)
{
    std::vector<std::string> trimmed;
    for (const std::string& label : labels)
        if (!label.empty())
            trimmed.emplace_back(Trim(label));
    return trimmed;
}

OrderedMap<std::string, FromTo> BattleSlotRanges(const std::vector<std::string>& list)
{
    const char* column = "conditionRange_BattleSlots";
    NeedGroups(3, column, list);
    OrderedMap<std::string, FromTo> ranges;
    // The check for groups of three makes i + 1 and i + 2 valid. The texts a, 1, 3, b, 2, 2 give a
    // the range 1 to 3 and b 2 to 2.
    for (std::size_t i = 0; i < list.size(); i += 3)
    {
        if (ranges.contains(list[i]))
            throw CellError{column, "names " + list[i] + " twice"};
        ranges[list[i]] = FromTo(ParseInt(list[i + 1]), ParseInt(list[i + 2]));
    }
    return ranges;
}
