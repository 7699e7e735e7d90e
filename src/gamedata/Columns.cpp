/*
 * Joins groups of columns into one list, in the order given, and finds a column by its name.
 */
#include "gamedata/Columns.h"

Columns::Columns(std::initializer_list<std::vector<Column>> groups)
{
    for (const std::vector<Column>& group : groups)
        list.insert(list.end(), group.begin(), group.end());
    // The index holds views of the names inside the list, so it is built only once the list has
    // stopped growing.
    for (std::size_t i = 0; i < list.size(); ++i)
        index.emplace(list[i].name, i);
}

const Column* Columns::Find(std::string_view name) const
{
    auto found = index.find(name);
    return found == index.end() ? nullptr : &list[found->second];
}

std::vector<Column> ColumnGroup(std::string_view prefix, bool trimmed, std::vector<Column> columns)
{
    for (Column& column : columns)
    {
        column.name.insert(0, prefix);
        column.trimmed = trimmed;
    }
    return columns;
}
