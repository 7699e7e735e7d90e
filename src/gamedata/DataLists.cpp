/*
 * Reads and writes the lists that name data files, as JSON arrays of objects with four texts each.
 * Both kinds of list share ReadInfos and WriteInfos and differ only in the key and the member of
 * the name, which the functions below pass in. Text that is no array gives no list at all, while
 * an unusable entry costs only itself.
 */
#include "gamedata/DataLists.h"

#include "engine/core/Files.h"
#include "engine/core/JsonSize.h"
#include "engine/core/Log.h"
#include "gamedata/FileHelper.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

// The lists themselves and the copies that belong to a saved journey lie in the same folder.
static bool CanBeListed(std::string_view name)
{
    return IsPlainName(name) && !name.starts_with("gamedatalist") && !name.starts_with(FileHelper::kCopy);
}

template <class Info>
static std::optional<std::vector<Info>> ReadInfos(std::string_view text, const char* nameField, std::string Info::*name)
{
    // The size is tested before the parser sees the text. Too much gives null and bad JSON a
    // discarded value, as exceptions are off; neither is an array, so both end in the return
    // below.
    const json list = HoldsTooMuch(text) ? json() : json::parse(text, nullptr, false);
    if (!list.is_array())
        return {};
    constexpr std::size_t kMost = 500; // the game has a tenth of that
    std::vector<Info> infos;
    for (const json& entry : list)
    {
        // Counts the entries kept, not those read, so refused and repeated ones don't use up the
        // limit.
        if (infos.size() == kMost)
        {
            LogWarning("A data list names more files than anybody waits for: the rest is left out");
            break;
        }
        auto field = [&](const char* key) {
            // A missing field, one that isn't a text and an entry that is no object all give an
            // empty text.
            auto found = entry.find(key);
            return found != entry.end() && found->is_string() ? found->get<std::string>() : std::string();
        };
        Info info;
        info.*name = field(nameField);
        info.updateDate = field("updateDate");
        info.dataName = field("dataName");
        info.dataID = field("dataID");
        if (CanBeListed(info.*name))
        {
            // The later entry also takes the later place: A, B, A becomes B, A.
            std::erase_if(infos, [&](const Info& other) { return other.*name == info.*name; }); // the last one counts
            infos.push_back(std::move(info));
        }
        else if (!(info.*name).empty())
            LogWarning("A data list names a file that can't be one: " + json(info.*name).dump());
    }
    return infos;
}

template <class Info>
static std::string WriteInfos(const std::vector<Info>& infos, const char* nameField, std::string Info::*name)
{
    auto list = nlohmann::ordered_json::array();
    for (const Info& info : infos)
        list.push_back({{nameField, info.*name},
                        {"updateDate", info.updateDate},
                        {"dataName", info.dataName},
                        {"dataID", info.dataID}});
    // Written without line breaks. Bytes that aren't valid UTF-8 are replaced, where dump would
    // otherwise throw.
    return list.dump(-1, ' ', false, json::error_handler_t::replace);
}

std::optional<std::vector<GameDataTableInfo>> ReadTableInfos(std::string_view text)
{
    return ReadInfos(text, "tableName", &GameDataTableInfo::tableName);
}
std::optional<std::vector<GameDataFileInfo>> ReadFileInfos(std::string_view text)
{
    return ReadInfos(text, "fileName", &GameDataFileInfo::fileName);
}
std::string ToJson(const std::vector<GameDataTableInfo>& list)
{
    return WriteInfos(list, "tableName", &GameDataTableInfo::tableName);
}
std::string ToJson(const std::vector<GameDataFileInfo>& list)
{
    return WriteInfos(list, "fileName", &GameDataFileInfo::fileName);
}

std::string GetJsonAndVerDataForGameData(std::string_view text)
{
    std::string table(text);
    // A table may start with a text before its rows. In ["ab",{"x":1}] the closing quote is at 4,
    // so five characters from index 1 are erased and [{"x":1}] is left.
    if (text.starts_with("[\""))
    {
        std::size_t end = text.find('"', 2);
        if (end == text.npos)
            return {};
        table.erase(1, end + 1); // the quotes and the comma too
    }
    // Even an empty array needs two characters. From ["ab"] only the bracket is left, which counts
    // as no table.
    return table.size() < 2 ? std::string() : table;
}
