/*
 * Holds settings in a map and keeps them in a JSON file. The constructor fills the map from the
 * file, or from its .bak copy when the file is missing or damaged. Setters change only the map and
 * raise a flag, and Flush writes the whole map when that flag is set. An empty file name stands
 * for a store in memory, and is also how the store gives up writing to a file it must not
 * overwrite.
 */
#include "engine/core/Settings.h"

#include "engine/core/Files.h"
#include "engine/core/JsonSize.h"
#include "engine/core/Log.h"
#include "engine/core/PlayerFolder.h"
#include "engine/core/Text.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

// Invalid UTF-8 would make dump throw; with this handler it becomes U+FFFD instead.
std::string Quoted(const std::string& text) { return json(text).dump(-1, ' ', false, json::error_handler_t::replace); }

std::string Written(const std::variant<int, float, std::string>& value)
{
    if (const int* number = std::get_if<int>(&value))
        return ToText(*number);
    if (const std::string* text = std::get_if<std::string>(&value))
        return Quoted(*text);
    float number = std::get<float>(value);
    // JSON has neither infinity nor NaN, and Load skips null.
    if (!std::isfinite(number))
        return "null"; // read as absent
    std::string text = ToText(number);
    // 3.0f comes as "3" and is written as "3.0", so that Load finds a float again and not an int.
    // "1e+20" already reads as one.
    bool looksWhole = text.find_first_of(".e") == text.npos;
    return looksWhole ? text + ".0" : text;
}

// Out of the way, under a name that is free.
bool MoveAside(const std::string& file)
{
    std::error_code fault;
    fs::path aside = file + ".damaged";
    // The names go on as .damaged, .damaged2, .damaged3, so earlier damaged files are kept.
    for (int count = 2; fs::exists(aside, fault); ++count)
        aside = file + ".damaged" + ToText(count);
    fs::rename(file, aside, fault);
    LogError(file + " is damaged" +
             (fault ? ", and changes won't be kept" : "; it is kept as " + aside.filename().string()));
    return !fault;
}

} // namespace

Settings::Settings(std::string path) : file(std::move(path))
{
    if (file.empty())
        return;
    MakePrivateFolder(fs::path(file).parent_path());
    std::error_code fault;
    // A fault in asking counts as existing, so that a file which may be there isn't taken for a
    // first start.
    const bool exists = fs::exists(file, fault) || fault;
    // Load also gives true for a file it couldn't read. It has then cleared the name, and the
    // store goes on empty and in memory.
    if (exists && Load())
        return;
    // Where to write from now on. A damaged file that couldn't be moved gives an empty name, so it
    // isn't overwritten.
    const std::string own = !exists || MoveAside(file) ? file : "";
    file += ".bak"; // the file before it
    const bool hasPrevious = fs::exists(file, fault), isRead = hasPrevious && Load();
    if (hasPrevious && !isRead)
        MoveAside(file);
    // Values from the copy count as a change, so the next Flush writes them to the main file. An
    // empty name here means that the copy couldn't be read.
    changed = isRead && !file.empty();
    // On a first start neither file exists, and nothing is lost.
    isLost = (exists || hasPrevious) && !changed;
    file = own;
}

// Read once: what the disk doesn't give isn't damaged, and stays where it is.
bool Settings::Load()
{
    const std::optional<std::string> content = ReadPatiently(file);
    if (!content)
    {
        LogError(file + " can't be read; it is left as it is, and changes won't be kept");
        file.clear();
        return true;
    }
    // Too much content and a syntax error both give something that is no object, and so count as
    // damage, without an exception.
    const json all = HoldsTooMuch(*content) ? json() : json::parse(*content, nullptr, false);
    if (!all.is_object())
        return false;
    for (const auto& [key, value] : all.items())
    {
        if (value.is_string())
            values[key] = value.get<std::string>();
        else if (value.is_number_integer() && value >= std::numeric_limits<int>::min() &&
                 value <= std::numeric_limits<int>::max())
            values[key] = value.get<int>();
        else if (value.is_number())
            values[key] = value.get<float>();
        else if (!value.is_null())
            LogWarning(file + ": \"" + key + "\" is neither a number nor a text");
    }
    return true;
}

bool Settings::Flush()
{
    // Having nothing to write, or no file to write to, counts as success.
    if (!changed || file.empty())
        return true;
    std::string content = "{";
    // The content is longer than its opening brace from the second entry on, and only then needs a
    // comma.
    for (const auto& [key, value] : values)
        content += (content.size() > 1 ? ",\n" : "\n") + ("  " + Quoted(key)) + ": " + Written(value);
    content += "\n}\n";
    // After a failed write the flag stays set, and the next Flush tries again.
    changed = !WriteFileAtomically(file, content, true);
    if (onWrite)
        onWrite(!changed);
    return !changed;
}

template <class T>
const T* Settings::Find(std::string_view key) const
{
    auto found = values.find(key);
    // A value of another type gives null just like a missing key, which lets the getters try one
    // type after the other.
    return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

// A number is a number: who edits the file may write 1 for 1.0.
int Settings::GetInt(std::string_view key, int byDefault) const
{
    if (const int* number = Find<int>(key))
        return *number;
    const float* number = Find<float>(key);
    // This is 2 to the 31st, one above the greatest int, which no float holds exactly. Hence the
    // end is excluded. NaN fails both comparisons and gives the default, and 2.9 is cut to 2.
    constexpr float kEnd = 2147483648.0f;
    return number && *number >= -kEnd && *number < kEnd ? static_cast<int>(*number) : byDefault;
}

float Settings::GetFloat(std::string_view key, float byDefault) const
{
    if (const float* number = Find<float>(key))
        return *number;
    const int* number = Find<int>(key);
    return number ? static_cast<float>(*number) : byDefault;
}

std::string Settings::GetText(std::string_view key, std::string_view byDefault) const
{
    const std::string* text = Find<std::string>(key);
    return text ? *text : std::string(byDefault);
}

void Settings::SetInt(std::string_view key, int value) { Set(key, value); }
void Settings::SetFloat(std::string_view key, float value) { Set(key, value); }
void Settings::SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Settings::Set(std::string_view key, Value value)
{
    auto found = values.find(key);
    // The type counts too: 1 over 1.0 is a change. An equal value causes no write.
    if (found != values.end() && found->second == value)
        return;
    if (found != values.end())
        found->second = std::move(value);
    else
        values.emplace(key, std::move(value));
    changed = true;
}

bool Settings::Has(std::string_view key) const { return values.contains(key); }

void Settings::Delete(std::string_view key)
{
    auto found = values.find(key);
    if (found == values.end())
        return;
    values.erase(found);
    changed = true;
}

void Settings::DeleteAll()
{
    // An earlier change not yet written must stay noted, even if the map is empty by now.
    changed = changed || !values.empty();
    values.clear();
}
