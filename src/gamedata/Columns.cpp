#include "gamedata/Columns.h"

#include "engine/core/Text.h"

Columns::Columns(std::initializer_list<std::vector<Column>> groups)
{
    for (const std::vector<Column>& group : groups)
        list.insert(list.end(), group.begin(), group.end());
    for (std::size_t i = 0; i < list.size(); ++i)
        index.emplace(list[i].name, i);
}

const Column* Columns::Find(std::string_view name) const
{
    auto found = index.find(name);
    return found == index.end() ? nullptr : &list[found->second];
}

std::vector<Column> NamedColumns(std::string_view prefix, std::string_view names, std::vector<Column> columns,
                                 bool trimmed)
{
    std::vector<std::string> list = Split(names, ",");
    for (std::size_t i = 0; i < columns.size(); ++i)
    {
        columns[i].name = std::string(prefix) + std::string(Trim(list[i]));
        columns[i].trimmed = trimmed;
    }
    return columns;
}
