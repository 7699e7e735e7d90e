#pragma once

#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <filesystem>
#include <optional>
#include <string>

// Files that keep the one before them, which is read when the newest is damaged or gone.
template <class Value>
struct KeptFile
{
    std::optional<Value> value; // nothing if there is no file, or no good one
    bool keepPrevious = true;   // for the next write: a damaged file mustn't push out the good one before it
    bool exists = false;        // whatever is in it
    bool isRefused = false;     // the disk doesn't give it
};

// Open makes a value out of the file's bytes, or nothing if they are damaged.
template <class Open>
auto ReadKeptFile(const std::filesystem::path& path, const std::string& what, Open open)
{
    constexpr std::uintmax_t kLargest = 64 << 20;
    std::error_code fault;
    KeptFile<typename decltype(open(std::string()))::value_type> kept;
    auto read = [&](const std::filesystem::path& file) -> decltype(open(std::string())) {
        if (std::filesystem::file_size(file, fault) > kLargest || fault)
            return {};
        std::optional<std::string> bytes = ReadFile(file);
        kept.isRefused = !bytes;
        return bytes ? open(*bytes) : std::nullopt;
    };
    const std::filesystem::path before = std::filesystem::path(path) += ".bak";
    if (path.empty() || (!std::filesystem::exists(path, fault) && !std::filesystem::exists(before, fault)))
        return kept;
    kept.exists = true;
    kept.value = read(path);
    if (kept.value)
        return kept;
    kept.value = read(before);
    kept.keepPrevious = !kept.value;
    LogErrorOnce(what + " can't be read" + (kept.value ? "; the one before it is used" : ""));
    return kept;
}
