/*
 * Fills table rows straight from the events of a JSON parser and collects faults instead of
 * stopping at the first wrong cell. A key selects the column, the values after it go through Take
 * into a Put that suits their type, and the end of the object runs Init and keeps or drops the
 * row. The nesting depth tells table, row and list apart. ReadTableText drives this and returns no
 * rows if the text as a whole is unreadable.
 */
#include "gamedata/TableReader.h"

#include "engine/core/JsonSize.h"
#include "engine/core/Text.h"
#include "gamedata/Columns.h"

#include <algorithm>
#include <cfloat>
#include <cmath>
#include <nlohmann/json.hpp>

std::string TableFault::Text(std::string_view table) const
{
    // The parts that are known are added in turn, as in "Units row 3 (bow), column level: needs a
    // whole number". Row 0 stands for the table as a whole.
    std::string text(table);
    if (row > 0)
        text += " row " + ToText(row);
    if (!key.empty())
        text += " (" + key + ")";
    if (!column.empty())
        text += ", column " + column;
    return text + ": " + reason;
}

// Completes the sentence that Refuse begins with "needs".
static const char* WhatFits(Column::Kind kind)
{
    switch (kind)
    {
    case Column::Kind::Text:
    case Column::Kind::Member:
        return "a text";
    case Column::Kind::Int:
        return "a whole number";
    case Column::Kind::Float:
        return "a number";
    case Column::Kind::Bool:
        return "true or false";
    case Column::Kind::Texts:
    case Column::Kind::TextsIfGiven:
    case Column::Kind::Members:
        return "a list of texts";
    case Column::Kind::Ints:
        return "a list of whole numbers";
    case Column::Kind::Floats:
        return "a list of numbers";
    case Column::Kind::Bools:
        return "a list of true and false";
    }
    return "";
}

// Takes the parser's events and fills the fields as they come; no tree of the text is built.
class RowFiller
{
public:
    RowFiller(std::string_view text, const Columns& columns, const NewRow& newRow, bool reportUnknownColumns)
        : text(text), columns(columns), newRow(newRow), reportUnknownColumns(reportUnknownColumns)
    {}

    TableText found;

    // The parser's events, under the names that it asks for
    bool null() { return depth == kInRow || Take(std::string()); } // an absent cell, or an absent text of a list
    bool boolean(bool value) { return Take(value); }
    bool number_integer(std::int64_t value) { return Take(value); }
    // The parser sends whole numbers without a minus sign here. A double is exact far beyond
    // kLargestWhole, so nothing that counts is lost.
    bool number_unsigned(std::uint64_t value) { return Take(static_cast<double>(value)); }
    bool number_float(double value, const std::string&) { return Take(value); }
    bool string(std::string& value) { return Take(std::move(value)); }
    bool binary(std::vector<std::uint8_t>&) { return true; }

    bool start_array(std::size_t)
    {
        // Arrays and objects share one depth count, so each start must raise it and each end lower
        // it, for refused parts too.
        if (++depth == kInTable)
            found.readable = true;
        else if (depth == kInList && column && IsList())
            ClearList();
        else
            Refuse();
        return true;
    }
    bool end_array() { return --depth, true; }

    bool start_object(std::size_t)
    {
        // An object at the top has depth 1 and is refused; objects inside it are still read as
        // rows, but ReadTableText drops them because readable stays false.
        if (++depth == kInRow)
            StartRow();
        else
            Refuse();
        return true;
    }
    bool end_object()
    {
        if (depth-- == kInRow)
            FinishRow();
        return true;
    }
    bool key(std::string& name)
    {
        // Keys of an object nested in a cell must not change the current column, or its values
        // would land in the row's own fields.
        if (depth != kInRow)
            return true;
        column = columns.Find(name);
        // An unknown column is reported but doesn't break the row; with column null, Take passes
        // over its values.
        if (!column && reportUnknownColumns)
            found.faults.push_back({rowNumber, {}, name, "the table has no such column"});
        return true;
    }

    bool parse_error(std::size_t position, const std::string& lastToken, const std::exception&)
    {
        // The line is one more than the line breaks before the fault; the position is cut to the
        // text's length so that the count stays inside it.
        auto end = text.begin() + static_cast<std::ptrdiff_t>(std::min(position, text.size()));
        auto line = static_cast<int>(std::count(text.begin(), end, '\n')) + 1;
        found.faults.push_back({0, {}, {}, "no valid JSON in line " + ToText(line) + " near " + lastToken});
        found.readable = false;
        return false;
    }

private:
    static constexpr int kInTable = 1, kInRow = 2, kInList = 3;
    static constexpr double kLargestWhole = 1e8; // the rules add and multiply these: more than that is no more

    void StartRow()
    {
        row = newRow();
        // Refused rows are counted too, so a number remains the place in the table.
        row->number = ++rowNumber;
        column = nullptr;
        firstFault = found.faults.size();
        broken = false;
    }

    void FinishRow()
    {
        try
        {
            // Init sees only rows whose cells were all accepted, so it need not cope with
            // half-filled ones.
            if (!broken)
                row->Init();
        }
        catch (const CellError& error)
        {
            broken = true;
            found.faults.push_back({rowNumber, {}, error.column, error.reason});
        }
        // The key is added only now, because its cell may come after the faulty one or Init may
        // have to make it.
        for (std::size_t i = firstFault; i < found.faults.size(); ++i)
            found.faults[i].key = row->key();
        if (!broken)
            found.rows.push_back(std::move(row));
        row = nullptr;
        column = nullptr;
    }

    bool IsList() const
    {
        using Kind = Column::Kind;
        return column->kind == Kind::Texts || column->kind == Kind::TextsIfGiven || column->kind == Kind::Ints ||
               column->kind == Kind::Floats || column->kind == Kind::Bools || column->kind == Kind::Members;
    }

    template <class T>
    T& Field()
    {
        return column->Field<T>(*row);
    }

    void ClearList()
    {
        // A list that is written replaces the default instead of adding to it.
        switch (column->kind)
        {
        case Column::Kind::Texts:
            return Field<std::vector<std::string>>().clear();
        case Column::Kind::TextsIfGiven:
            // Makes the optional hold an empty list: [] thereby differs from a missing cell, and
            // Put has a list to append to.
            Field<std::optional<std::vector<std::string>>>().emplace();
            return;
        case Column::Kind::Ints:
            return Field<std::vector<int>>().clear();
        case Column::Kind::Floats:
            return Field<std::vector<float>>().clear();
        case Column::Kind::Bools:
            return Field<std::vector<bool>>().clear();
        default:
            return; // lists of members start empty
        }
    }

    // The value belongs into the current cell, or at the end of its list.
    template <class T>
    bool Take(T value)
    {
        // Without a row the value stands outside any object and is a fault. With a row but no
        // column it is skipped. Otherwise a single value must meet a single-value column, and a
        // list entry a list column, before Put tries the type.
        if (!row || (column && (IsList() != (depth == kInList) || !Put(std::move(value)))))
            Refuse();
        return true;
    }

    bool Put(std::string value)
    {
        std::string_view trimmed = column->trimmed ? Trim(value) : value;
        switch (column->kind)
        {
        case Column::Kind::Text:
            Field<std::string>() = trimmed;
            return true;
        case Column::Kind::Texts:
            Field<std::vector<std::string>>().emplace_back(trimmed);
            return true;
        case Column::Kind::TextsIfGiven:
            Field<std::optional<std::vector<std::string>>>()->emplace_back(trimmed);
            return true;
        case Column::Kind::Member:
        case Column::Kind::Members:
            if (trimmed.empty() && column->kind == Column::Kind::Member)
                return true; // as if the cell weren't there
            // Field<char> only supplies the field's address; takeMember has to know the real type.
            // The result is still true after a refusal, as the fault is already noted.
            if (!column->takeMember(&Field<char>(), trimmed))
                RefuseAs("unknown name \"" + std::string(trimmed) + "\"");
            return true;
        default:
            return false;
        }
    }
    bool Put(bool value)
    {
        if (column->kind == Column::Kind::Bool)
            Field<bool>() = value;
        else if (column->kind == Column::Kind::Bools)
            Field<std::vector<bool>>().push_back(value);
        else
            return false;
        return true;
    }
    bool Put(double value)
    {
        const bool whole = value == std::trunc(value);
        // Clamped before the cast, since converting a double outside the int range is undefined:
        // 3000000000 becomes 100000000.
        const int number = static_cast<int>(std::clamp(value, -kLargestWhole, kLargestWhole));
        auto real = static_cast<float>(std::clamp<double>(value, -FLT_MAX, FLT_MAX));
        switch (column->kind)
        {
        case Column::Kind::Float:
            Field<float>() = real;
            return true;
        case Column::Kind::Floats:
            Field<std::vector<float>>().push_back(real);
            return true;
        case Column::Kind::Int:
            // A written 2147483647 equals such a default and stays, where the cut would make it
            // 100000000.
            if (value != Field<int>()) // "no limit" may be written out where the column has it by default
                Field<int>() = number;
            // 2.5 has put 2 into the field by now, but false breaks the row, so it isn't kept.
            return whole;
        case Column::Kind::Ints:
            // Entries have no default to compare with, so large ones are cut here in every case.
            if (whole)
                Field<std::vector<int>>().push_back(number);
            return whole;
        default:
            return false;
        }
    }
    // Needed because a 64-bit integer converts equally well to bool and to double, which would
    // make the call ambiguous.
    bool Put(std::int64_t value) { return Put(static_cast<double>(value)); }

    void Refuse()
    {
        // With a row but no column nothing is added: the cell was refused already or its column is
        // unknown.
        if (column)
            RefuseAs(std::string("needs ") + WhatFits(column->kind));
        else if (depth <= kInRow && !row)
            found.faults.push_back({0, {}, {}, "holds something that is no row"});
    }
    void RefuseAs(std::string reason)
    {
        found.faults.push_back({rowNumber, {}, column->name, std::move(reason)});
        broken = true;
        // Must come last, as the fault above takes its name from column.
        column = nullptr; // what is left of the cell says nothing new
    }

    std::string_view text;
    const Columns& columns;
    const NewRow& newRow;
    bool reportUnknownColumns;

    int depth = 0;
    int rowNumber = 0;
    std::shared_ptr<iOriginalGameData> row; // null between rows
    const Column* column = nullptr;         // null between cells and below unknown columns
    // Where this row's faults begin in found.faults, so that FinishRow gives its key to these and
    // not to earlier ones.
    std::size_t firstFault = 0;
    bool broken = false;
};

bool IsTooLargeForTable(std::string_view text)
{
    constexpr int kMost = 100'000; // a row takes a thousand times its two brackets
    return HoldsTooMuch(text, kMost);
}

TableText ReadTableText(std::string_view text, const Columns& columns, const NewRow& newRow, bool reportUnknownColumns)
{
    RowFiller filler(text, columns, newRow, reportUnknownColumns);
    // A text that is too large is not parsed; readable stays false and the general fault below is
    // reported.
    if (!IsTooLargeForTable(text))
        nlohmann::json::sax_parse(text, &filler);
    if (!filler.found.readable)
    {
        // Rows read before a syntax error go as well, so the caller doesn't get part of a table.
        filler.found.rows.clear();
        if (filler.found.faults.empty())
            filler.found.faults.push_back({0, {}, {}, "is no list of rows"});
    }
    // The move is needed: found is a member of a local object, which a plain return would copy.
    return std::move(filler.found);
}
