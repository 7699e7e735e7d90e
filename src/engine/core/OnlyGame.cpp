#include "engine/core/OnlyGame.h"

#include "engine/core/Files.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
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
