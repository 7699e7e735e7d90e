#pragma once

#include "engine/core/EnumNames.h"
#include "engine/services/Records.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// What a slot holds. PREVIOUS: the newest file is damaged, the one before it is read; DAMAGED: cut, changed, or written
// by somebody else; UNREADABLE: the disk doesn't give the file.
NAMED_ENUM(eSaveState, NONE, GOOD, PREVIOUS, DAMAGED, UNREADABLE)

// A slot of the player's saved runs: records under keys in one enciphered file, which can't be changed unnoticed. The
// file before the last one is kept, and read when the newest is damaged. The setting "SaveFilePassword" replaces the
// password; a file is read only under the password that it was written with. Made on the main thread, it can be used on
// another.
class SaveFile
{
public:
    explicit SaveFile(std::string_view slot); // a plain name

    bool Has(std::string_view key) const;
    eSaveState State() const;
    // False, with a log line, if it couldn't be written: then the file is as before.
    template <class T>
    bool Save(std::string_view key, const T& record)
    {
        return SaveText(key, WriteRecord(record));
    }
    // False if there is no such record.
    template <class T>
    bool Load(std::string_view key, T& record) const
    {
        std::optional<std::string> text = LoadText(key);
        return text && ReadRecord(*text, record);
    }
    bool SaveText(std::string_view key, std::string_view json);
    std::optional<std::string> LoadText(std::string_view key) const;
    void Delete();
    void DeletePrevious(); // the file before the last one

    std::string Content() const; // the whole, deciphered; empty without a file

private:
    std::filesystem::path path; // none for a slot that can't be a name
    std::string password;
};
