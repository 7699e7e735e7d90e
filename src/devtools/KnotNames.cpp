#include "devtools/KnotNames.h"

#include "engine/core/Files.h"
#include "engine/core/Text.h"

std::vector<std::string> UnfoldNames(std::string_view list)
{
    std::vector<std::string> names;
    for (const std::string& line : Split(Trim(list), "\n"))
        for (const std::string& item : Split(line, ", "))
        {
            const std::size_t open = item.find('{'), close = item.find('}');
            if (open == item.npos || close == item.npos)
            {
                if (!item.empty())
                    names.push_back(item);
                continue;
            }
            for (const std::string& ending : Split(item.substr(open + 1, close - open - 1), "|"))
                names.push_back(item.substr(0, open) + ending);
        }
    return names;
}

std::vector<std::string> ReadKnotNames()
{
    return UnfoldNames(ReadFile(GameFolders().content / "stories" / "knots.txt").value_or(""));
}
