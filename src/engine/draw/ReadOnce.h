#pragma once

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <nlohmann/json.hpp>

#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

// Descriptions in the content, each read when somebody first asks for it. What is missing or broken is remembered too:
// it is told once and never read again.
template <class T>
class ReadOnce
{
public:
    using Reader = std::shared_ptr<T> (*)(std::string_view name, const nlohmann::json& file);

    // The path has {0} for the name.
    ReadOnce(std::string_view kind, std::string_view path, Reader read) : kind(kind), path(path), read(read) {}

    std::shared_ptr<const T> Find(std::string_view name)
    {
        std::string key = (GameFolders().content / name).string(); // tests have other content
        auto found = known.find(key);
        if (found == known.end())
            found = known.emplace(std::move(key), Load(name)).first;
        return found->second;
    }

private:
    std::shared_ptr<const T> Load(std::string_view name) const
    {
        const auto file = GameFolders().content / Format(path, name);
        const auto text = IsPlainName(name) ? ReadFile(file) : std::nullopt;
        if (!text)
        {
            LogErrorOnce("There is no " + kind + " \"" + std::string(name) + "\"");
            return nullptr;
        }
        try
        {
            return read(name, nlohmann::json::parse(*text));
        }
        catch (const std::exception& fault)
        {
            LogErrorOnce(file.string() + ": " + fault.what());
            return nullptr;
        }
    }

    std::string kind, path;
    Reader read;
    std::unordered_map<std::string, std::shared_ptr<const T>> known;
};
