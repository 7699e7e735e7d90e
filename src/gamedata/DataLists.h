#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The data cache keeps two lists of what was downloaded, and the update server has the same two. Stamps are compared
// and sorted as texts.
struct GameDataTableInfo
{
    std::string tableName, updateDate, dataName, dataID;
};
struct GameDataFileInfo
{
    std::string fileName, updateDate, dataName, dataID;
};

// Where the developers' data loader took a file from.
struct DataSet
{
    std::string name, id;
};

// Nothing if the text is no such list. Entries whose name is no plain name are left out.
std::optional<std::vector<GameDataTableInfo>> ReadTableInfos(std::string_view json);
std::optional<std::vector<GameDataFileInfo>> ReadFileInfos(std::string_view json);
std::string ToJson(const std::vector<GameDataTableInfo>& list);
std::string ToJson(const std::vector<GameDataFileInfo>& list);

// Tables that come from the developers' spreadsheet may begin with a version text. This is the table without it, or
// nothing if no table is left.
std::string GetJsonAndVerDataForGameData(std::string_view json);
