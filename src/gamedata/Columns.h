#pragma once

#include "engine/core/ForEach.h"
#include "gamedata/Cells.h"

#include <cstddef>
#include <type_traits>
#include <unordered_map>

// One column and the field that it fills.
struct Column
{
    enum class Kind { Text, Int, Float, Bool, Texts, TextsIfGiven, Ints, Floats, Bools, Member, Members };

    std::string name;
    Kind kind;
    bool trimmed = false;
    std::ptrdiff_t offset = 0;                                   // of the field, from the start of its row
    bool (*takeMember)(void* field, std::string_view) = nullptr; // Member sets, Members appends

    template <class T>
    T& Field(iOriginalGameData& row) const
    {
        return *reinterpret_cast<T*>(reinterpret_cast<char*>(&row) + offset);
    }
};

// The columns of a table. A row class lists them by its fields:
//
//     using Row = OriginalGameData_Diary;
//     static const Columns all = {TRIMMED(situation, text), AS_WRITTEN(slot, moreViewTime), MEMBERS(Type)};
//
// where MEMBERS(Type) is the column enum_Type, which names a member of the field's enumeration.
class Columns
{
public:
    Columns(std::initializer_list<std::vector<Column>> groups);

    const Column* Find(std::string_view name) const;
    const std::vector<Column>& List() const { return list; }

private:
    std::vector<Column> list;
    std::unordered_map<std::string_view, std::size_t> index;
};

template <class T>
constexpr Column::Kind KindOf()
{
    using Kind = Column::Kind;
    if constexpr (std::is_same_v<T, std::string>)
        return Kind::Text;
    else if constexpr (std::is_same_v<T, int>)
        return Kind::Int;
    else if constexpr (std::is_same_v<T, float>)
        return Kind::Float;
    else if constexpr (std::is_same_v<T, bool>)
        return Kind::Bool;
    else if constexpr (std::is_same_v<T, std::vector<std::string>>)
        return Kind::Texts;
    else if constexpr (std::is_same_v<T, std::optional<std::vector<std::string>>>)
        return Kind::TextsIfGiven;
    else if constexpr (std::is_same_v<T, std::vector<int>>)
        return Kind::Ints;
    else if constexpr (std::is_same_v<T, std::vector<float>>)
        return Kind::Floats;
    else if constexpr (std::is_same_v<T, std::vector<bool>>)
        return Kind::Bools;
    else
        return std::is_enum_v<T> ? Kind::Member : Kind::Members;
}

template <class T>
bool TakeMember(void* field, std::string_view text)
{
    if constexpr (std::is_enum_v<T>)
    {
        std::optional<T> member = ParseMember<T>(text);
        if (member)
            *static_cast<T*>(field) = *member;
        return member.has_value();
    }
    else
    {
        auto member = ParseMember<typename T::value_type>(text);
        if (member)
            static_cast<T*>(field)->push_back(*member);
        return member.has_value();
    }
}

template <class Row, class Part, class T> // the row, or a part that several rows share
Column ColumnOf(const char* name, T Part::*field)
{
    static const Row sample;
    Column column{.name = name, .kind = KindOf<T>()};
    column.offset = reinterpret_cast<const char*>(&(sample.*field)) -
                    reinterpret_cast<const char*>(static_cast<const iOriginalGameData*>(&sample));
    if constexpr (KindOf<T>() == Column::Kind::Member || KindOf<T>() == Column::Kind::Members)
        column.takeMember = &TakeMember<T>;
    return column;
}

std::vector<Column> ColumnGroup(std::string_view prefix, bool trimmed, std::vector<Column> columns);

#define TRIMMED(...) ColumnGroup("", true, {FOR_EACH(COLUMN_OF, Row, __VA_ARGS__)})
#define AS_WRITTEN(...) ColumnGroup("", false, {FOR_EACH(COLUMN_OF, Row, __VA_ARGS__)})
#define MEMBERS(...) ColumnGroup("enum_", true, {FOR_EACH(COLUMN_OF, Row, __VA_ARGS__)})
#define MEMBER_LIST(column, field) ColumnGroup("", true, {ColumnOf<Row>(#column, &Row::field)})
#define COLUMN_OF(row, field) ColumnOf<row>(#field, &row::field),
