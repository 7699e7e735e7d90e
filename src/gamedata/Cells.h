#pragma once

#include "gamedata/RowModel.h"

#include <charconv>
#include <optional>

// A cell that its column can't hold. It costs the row, never the table.
struct CellError
{
    std::string column, reason;
};

bool EqualIgnoringCase(std::string_view a, std::string_view b); // letters of the Latin alphabet

// A member of an enumeration by its name, whatever the letter case, or by its number.
template <class E>
std::optional<E> ParseMember(std::string_view text)
{
    for (const auto& [name, value] : EnumNames<E>::list)
        if (EqualIgnoringCase(name, text))
            return value;
    std::size_t number = 0;
    const char* end = text.data() + text.size();
    auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error == std::errc() && stop == end && number < std::size(EnumNames<E>::list))
        return static_cast<E>(number);
    return {};
}

template <class E>
E MemberCell(std::string_view column, std::string_view text)
{
    if (std::optional<E> member = ParseMember<E>(text))
        return *member;
    throw CellError{std::string(column), "unknown name \"" + std::string(text) + "\""};
}

// RRGGBBAA. What is no hexadecimal digit counts as F.
Colour ColourCell(std::string_view column, std::string_view text);

// Cells that hold groups of texts
void NeedGroups(std::size_t size, std::string_view column, const std::vector<std::string>& list);
const std::string& CellAt(std::string_view column, const std::vector<std::string>& list, std::size_t i);
FromTo RangeCell(std::string_view column, const std::vector<std::string>& list, std::size_t i); // texts i and i + 1
void LowerEvery(std::size_t size, std::vector<std::string>& list); // the first text of each group

std::vector<std::string> TrimmedLabels(const std::vector<std::string>& labels); // without the empty ones
OrderedMap<std::string, FromTo> BattleSlotRanges(const std::vector<std::string>& conditionRange_BattleSlots);
