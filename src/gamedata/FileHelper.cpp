/*
 * Stores and reads the cache's files. Writing runs a text through EncryptStr; reading maps the
 * name through linkFile, loads the bytes and undoes the steps in DecryptStr. MakeOtherFiles fills
 * linkFile but leaves linkOtherFiles alone, so the links count only once a caller turns that on.
 */
#include "gamedata/FileHelper.h"

#include "engine/core/Files.h"
#include "engine/core/JsonSize.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/services/Cipher.h"

namespace fs = std::filesystem;

static std::string_view WithoutFirstLetter(std::string_view text)
{
    // Needs a text that isn't empty, which StartingAtBracket sees to. For the bytes EF BB BF the
    // loop passes BB and BF, so all three go.
    std::size_t length = 1;
    while (length < text.size() && (text[length] & 0xC0) == 0x80) // the rest of a UTF-8 character
        ++length;
    return text.substr(length);
}

static std::string_view StartingAtBracket(std::string_view text)
{
    return text.empty() || text.front() == '[' || text.front() == '{' ? text : WithoutFirstLetter(text);
}

fs::path FileHelper::pathForDocumentsGamedataFile(std::string_view filename)
{
    return GameFolders().data / "gamedata" / filename;
}

bool FileHelper::ExistsGamedataFile(std::string_view filename)
{
    // With an error code the check answers false on a file system fault instead of throwing.
    std::error_code fault;
    return IsPlainName(filename) && fs::is_regular_file(pathForDocumentsGamedataFile(filename), fault);
}

bool FileHelper::writeStringToGamedataFile(std::string_view text, std::string_view filename)
{
    return IsPlainName(filename) && WriteFileAtomically(pathForDocumentsGamedataFile(filename), EncryptStr(text));
}

bool FileHelper::writeStringToGamedataFile_NoZipEncrpty(std::string_view text, std::string_view filename)
{
    // The mark is cut off here because this way of writing skips EncryptStr, which would drop it.
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(kByteOrderMark))
        text.remove_prefix(kByteOrderMark.size());
    return IsPlainName(filename) && WriteFileAtomically(pathForDocumentsGamedataFile(filename), text);
}

void FileHelper::deleteStringFromGamedataFile(std::string_view filename)
{
    std::error_code fault;
    if (IsPlainName(filename))
        fs::remove(pathForDocumentsGamedataFile(filename), fault);
}

static std::optional<std::string> Stored(std::string_view name)
{
    return IsPlainName(name) ? ReadFile(FileHelper::pathForDocumentsGamedataFile(name)) : std::nullopt;
}

std::size_t FileHelper::StampOfGamedataFile(std::string_view filename)
{
    // The name goes through the links first, so the stamp belongs to the file that would be read.
    // StampOf sets the lowest bit, which leaves 0 free to mean a missing file.
    std::optional<std::string> data = Stored(GetReadStringFromGamedataFileName(filename));
    return data ? StampOf(*data) : 0;
}

std::optional<std::string> FileHelper::readStringFromGamedataFile(std::string_view filename)
{
    return ReadWithoutLinks(GetReadStringFromGamedataFileName(filename));
}

std::optional<std::string> FileHelper::ReadWithoutLinks(std::string_view filename)
{
    std::optional<std::string> data = Stored(filename);
    if (!data)
        return {};
    std::optional<std::string> text = DecryptStr(*data);
    if (!text)
    {
        LogError("The data file " + std::string(filename) + " can't be read and is fetched again");
        // The links were followed before this call, so a bad copy is deleted and not the file it
        // was made from.
        deleteStringFromGamedataFile(filename);
    }
    return text;
}

std::string FileHelper::GetReadStringFromGamedataFileName(std::string_view filename)
{
    const std::string* link = linkOtherFiles ? linkFile.Get(filename) : nullptr;
    return link ? *link : std::string(filename);
}

std::string FileHelper::EncryptStr(std::string_view text)
{
    return Encipher(ToBase64(Compress(StartingAtBracket(text))), DataFileKey());
}

std::optional<std::string> FileHelper::DecryptStr(std::string_view data, bool unzip)
{
    std::optional<std::string> text = Decipher(data, DataFileKey());
    // An empty text skips unpacking and comes back empty, not as a failure.
    if (text && unzip && !text->empty())
    {
        std::optional<std::string> packed = FromBase64(*text);
        text = packed ? Decompress(*packed) : std::nullopt;
    }
    if (!text || !IsValidUtf8(*text) || HoldsTooMuch(*text))
        return {};
    // StartingAtBracket returns the tail of the text, so the difference in size is what to cut in
    // front: 13 bytes less 10 erases 3.
    text->erase(0, text->size() - StartingAtBracket(*text).size());
    return text;
}

bool FileHelper::MakeOtherFiles(const std::vector<std::string>& names, bool copy, bool isSecondSet)
{
    bool isDone = true;
    linkFile.clear();
    for (const std::string& name : names)
    {
        std::string file = name + ".txt", saved = std::string(kCopy) + (isSecondSet ? "2_" : "") + file;
        // Linked even without copying, so that a later start can use copies already there. "Unit"
        // in the second set links "Unit.txt" to "saved_2_Unit.txt".
        linkFile[file] = saved;
        if (!copy)
            continue;
        const std::optional<std::string> data = ReadFile(pathForDocumentsGamedataFile(file));
        const fs::path copied = pathForDocumentsGamedataFile(saved);
        // The stored bytes are copied as they are, and a copy that already equals its source isn't
        // written again.
        const bool isCopied = data && (data == ReadFile(copied) || WriteFileAtomically(copied, *data));
        if (!isCopied)
            deleteStringFromGamedataFile(saved); // no copy of an earlier run may stand in for it
        // A missing source is no failure; a failed copy is, but the loop still handles the other
        // names.
        isDone = isDone && (isCopied || !data);
    }
    return isDone;
}
