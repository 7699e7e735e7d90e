#include "engine/core/PlayerFolder.h"

#include "engine/core/Files.h"

#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <sys/file.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace fs = std::filesystem;

static void RemoveHalfWritten(const fs::path& folder)
{
    std::error_code fault;
    std::vector<fs::path> leftOver;
    for (fs::recursive_directory_iterator at(folder, fault), end; !fault && at != end; at.increment(fault))
        if (at->path().extension() == ".new" && at->is_regular_file(fault))
            leftOver.push_back(at->path());
    for (const fs::path& file : leftOver)
        fs::remove(file, fault);
}

bool HoldPlayerFolder(const fs::path& folder)
{
    MakePrivateFolder(folder);
    const int held = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (held < 0) // writing will say what is wrong with it
        return true;
    if (flock(held, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    {
        close(held);
        return false;
    }
    RemoveHalfWritten(folder);
    return true;
}

// A disk that is waking up, or a program that looks through all files, may hold it for a while.
std::optional<std::string> ReadPatiently(const fs::path& file)
{
    constexpr int kTries = 10;
    constexpr std::chrono::milliseconds kPause(50);
    for (int i = 0; i < kTries; ++i, std::this_thread::sleep_for(kPause))
    {
        std::error_code fault;
        std::optional<std::string> content = ReadFile(file);
        if (content || (!fs::exists(file, fault) && !fault))
            return content;
    }
    return {};
}
