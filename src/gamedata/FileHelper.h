#pragma once

#include "engine/core/OrderedMap.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The data cache: enciphered files in one folder. Names are plain, with their ".txt"; any other name finds nothing and
// writes nothing.
class FileHelper
{
public:
    static std::filesystem::path pathForDocumentsGamedataFile(std::string_view filename);
    static bool ExistsGamedataFile(std::string_view filename);
    static bool writeStringToGamedataFile(std::string_view text, std::string_view filename);
    static bool writeStringToGamedataFile_NoZipEncrpty(std::string_view text, std::string_view filename);
    static void deleteStringFromGamedataFile(std::string_view filename);

    // Nothing if the file is missing. One that can't be read is deleted, so that it is fetched again.
    static std::optional<std::string> readStringFromGamedataFile(std::string_view filename);
    static std::optional<std::string> ReadWithoutLinks(std::string_view filename);
    static std::string GetReadStringFromGamedataFileName(std::string_view filename); // the name that would be read

    // Tells whether a file changed since it was read, without reading its text. 0 if it is missing.
    static std::size_t StampOfGamedataFile(std::string_view filename);
    static std::size_t StampOf(std::string_view data) { return std::hash<std::string_view>{}(data) | 1; }

    // The stored form: text, zlib, Base64, AES. A first character other than '[' and '{' goes.
    static std::string EncryptStr(std::string_view text);
    static std::optional<std::string> DecryptStr(std::string_view data, bool unzip = true);

    // A run keeps the data that it was started with: while links are on, copies are read in place of the files. There
    // are two sets of them, so that those of the saved run stay until another one is saved in its place.
    static constexpr std::string_view kCopy = "saved_";
    // Names are without ".txt". False if a copy found no room.
    static bool MakeOtherFiles(const std::vector<std::string>& names, bool copy, bool isSecondSet = false);
    static inline bool linkOtherFiles = false;
    static inline OrderedMap<std::string, std::string> linkFile;
};
