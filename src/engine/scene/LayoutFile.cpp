/*
 * Reads layout files into a cache and gives the rest of the code tolerant access to their JSON.
 * FindLayout reads a name once and hands out the same shared file until ForgetLayouts empties the
 * cache. Reading repairs the outer shape, so that users can rely on an object with a list of
 * objects in "widgets". The Read functions then return a default for values that are missing or of
 * another type, and Changed lays a set of changes over a widget.
 */
#include "engine/scene/LayoutFile.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <map>

// The transparent comparison lets find take a string_view without making a string of it.
static std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>>& Known()
{
    static std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> files;
    return files;
}

static std::shared_ptr<const LayoutFile> Read(std::string_view name)
{
    // The name becomes part of a path, so it is tested before any path is built.
    if (!IsPlainName(name))
        return nullptr;
    const std::filesystem::path folder = GameFolders().content / "scenes";
    std::error_code error;
    std::filesystem::path path = folder / (std::string(name) + ".json");
    // A file directly in scenes hides one of the same name in behind.
    if (!std::filesystem::exists(path, error))
        path = folder / "behind" / (std::string(name) + ".json");
    if (!std::filesystem::exists(path, error))
        return nullptr;

    auto file = std::make_shared<LayoutFile>();
    file->name = name;
    try
    {
        file->content = Json::parse(ReadFile(path).value_or(""));
    }
    catch (const Json::exception& failure)
    {
        // A file that can't be parsed still yields a LayoutFile, not null; the fault tells it from
        // one that is really empty.
        file->fault = failure.what();
        LogError("Can't read the layout " + path.string() + ": " + failure.what());
        if (onDamagedGame)
            onDamagedGame(path);
    }
    if (!file->content.is_object())
        file->content = Json::object();
    // The index adds the key if it is missing. Widgets() depends on that, as the constant index it
    // uses may not be given an absent key.
    Json& widgets = file->content["widgets"];
    if (!widgets.is_array())
        widgets = Json::array();
    // Whatever isn't an object is dropped, so loops over the widgets can look up fields without
    // testing each entry.
    std::erase_if(widgets.get_ref<Json::array_t&>(), [](const Json& widget) { return !widget.is_object(); });
    // "component" wins over "screen", and the layout's own name is the last resort.
    file->className = ReadText(file->content, "component", ReadText(file->content, "screen", name));
    return file;
}

std::shared_ptr<const LayoutFile> FindLayout(std::string_view name)
{
    auto known = Known().find(name);
    // A null is stored as well, so a file that was missing is not looked for again until the cache
    // is emptied.
    if (known == Known().end())
        known = Known().emplace(name, Read(name)).first;
    return known->second;
}

// Whoever still holds a file keeps the old one alive and goes on using it.
void ForgetLayouts() { Known().clear(); }

// Works on a copy. A change to null stays in the result, where Member reads it as absent, so it
// takes the field away.
Json Changed(const Json& widget, const Json& changes)
{
    Json changed = widget;
    if (!changes.is_object())
        return changed;
    // "with" is merged by inner widget, other fields are replaced. If {"a": {"turn": 1}, "b": {}}
    // is changed by {"a": {"alpha": 0}}, "b" stays, but "a" is replaced whole and loses its
    // "turn".
    for (const auto& [field, value] : changes.items())
        if (field == "with" && value.is_object() && changed.contains("with") && changed["with"].is_object())
            changed["with"].update(value);
        else
            changed[field] = value;
    return changed;
}

// Also null if json is no object. The pointer leads into json and holds only while that isn't
// changed.
const Json* Member(const Json& json, const char* key)
{
    auto found = json.find(key);
    return found == json.end() || found->is_null() ? nullptr : &*found;
}

float ReadNumber(const Json& json, const char* key, float otherwise)
{
    const Json* value = Member(json, key);
    return value && value->is_number() ? value->get<float>() : otherwise;
}

bool ReadFlag(const Json& json, const char* key, bool otherwise)
{
    const Json* value = Member(json, key);
    return value && value->is_boolean() ? value->get<bool>() : otherwise;
}

std::string ReadText(const Json& json, const char* key, std::string_view otherwise)
{
    const Json* value = Member(json, key);
    return value && value->is_string() ? value->get<std::string>() : std::string(otherwise);
}

Vec2 ReadPair(const Json& json, const char* key, Vec2 otherwise)
{
    const Json* value = Member(json, key);
    if (!value || !value->is_array() || value->size() != 2 || !(*value)[0].is_number() || !(*value)[1].is_number())
        return otherwise;
    return {(*value)[0].get<float>(), (*value)[1].get<float>()};
}

Colour ReadColour(const Json& json, const char* key, Colour otherwise)
{
    return Colour::Parse(ReadText(json, key)).value_or(otherwise);
}

// Only a single text is split at "+"; the texts of a list are taken as they are and other entries
// are skipped.
std::vector<std::string> ReadNames(const Json& json, const char* key)
{
    const Json* value = Member(json, key);
    if (value && value->is_string())
        return Split(value->get<std::string>(), "+");
    std::vector<std::string> names;
    if (value && value->is_array())
        for (const Json& name : *value)
            if (name.is_string())
                names.push_back(name.get<std::string>());
    return names;
}
