#include "engine/core/Files.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace fs = std::filesystem;

namespace {

class OpenFile
{
public:
    // What the game writes is the player's own, passwords and keys among it.
    OpenFile(const fs::path& path, int flags) : descriptor(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    ~OpenFile() { Close(); }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    explicit operator bool() const { return descriptor >= 0; }
    int Number() const { return descriptor; }
    bool Close() { return descriptor < 0 || close(std::exchange(descriptor, -1)) == 0; }

private:
    int descriptor;
};

bool WriteAll(int descriptor, std::string_view content)
{
    while (!content.empty())
    {
        ssize_t written = write(descriptor, content.data(), content.size());
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

// Names that no other writer uses at the same time, in this process or another.
fs::path Beside(const fs::path& path)
{
    static std::atomic<unsigned> count = 0;
    fs::path beside = path;
    beside += "." + ToText(getpid()) + "-" + ToText(static_cast<std::size_t>(++count)) + ".new";
    return beside;
}

bool WriteFlushed(const fs::path& path, std::string_view content)
{
    OpenFile file(path, O_WRONLY | O_CREAT | O_EXCL);
    return file && WriteAll(file.Number(), content) && fsync(file.Number()) == 0 && file.Close();
}

// Under a second name at once, without ever missing under its own.
bool KeepAsBackup(const fs::path& path)
{
    fs::path backup = path, beside = Beside(path);
    backup += ".bak";
    std::error_code fault;
    fs::create_hard_link(path, beside, fault);
    if (fault) // some disks have none
    {
        auto content = ReadFile(path);
        if (!content || !WriteFlushed(beside, *content))
            return false;
    }
    fs::rename(beside, backup, fault);
    bool isKept = !fault;
    fs::remove(beside, fault); // it stays where both names already stood for the same file
    return isKept;
}

fs::path FromEnvironment(const char* name)
{
    const char* value = std::getenv(name);
    return value && *value ? fs::path(value) : fs::path();
}

fs::path Home()
{
    if (fs::path home = FromEnvironment("HOME"); home.is_absolute())
        return home;
    const passwd* user = getpwuid(getuid());
    return user && user->pw_dir && *user->pw_dir == '/' ? fs::path(user->pw_dir) : fs::temp_directory_path();
}

fs::path UserFolder(const char* variable, const char* belowHome)
{
    fs::path base = FromEnvironment(variable);
    return (base.is_absolute() ? base : Home() / belowHome) / "lanternwardens";
}

// A call without a folder was found through PATH: then the system knows where the program is.
fs::path ProgramFile(const char* programPath)
{
    std::error_code fault;
    fs::path called = programPath ? programPath : "";
    return fs::weakly_canonical(called.has_parent_path() ? called : "/proc/self/exe", fault);
}

fs::path FindContent(const fs::path& programFolder)
{
    // Beside the program, or in the source tree above build/<kind>/bin.
    for (const char* place : {"content", "../../content", "../../../content"})
    {
        std::error_code fault;
        fs::path folder = fs::weakly_canonical(programFolder / place, fault);
        if (!fault && fs::is_directory(folder, fault))
            return folder;
    }
    return programFolder / "content";
}

// Installed with the content, or beside the folder of a freshly built program, which packed its own content only.
fs::path FindPacked(const fs::path& programFolder, const fs::path& content)
{
    std::error_code fault;
    if (fs::is_directory(content / "gamedata", fault))
        return content / "gamedata";
    const fs::path built = programFolder.parent_path() / "gamedata";
    return FromEnvironment("LANTERN_CONTENT").empty() && fs::is_directory(built, fault) ? built : fs::path();
}

// Until the game's main function sets the real ones, data goes to a folder that ends with the process: no test or tool
// ever touches a player's saves by mistake.
struct FoldersOfProcess
{
    Folders inUse = FindFolders(nullptr);
    fs::path temporary;

    FoldersOfProcess()
    {
        if (!FromEnvironment("LANTERN_DATA").empty())
            return;
        std::string name = fs::temp_directory_path() / "lanternwardens-XXXXXX";
        if (mkdtemp(name.data()))
            inUse.data = temporary = name;
    }
    ~FoldersOfProcess()
    {
        std::error_code fault;
        if (!temporary.empty())
            fs::remove_all(temporary, fault);
    }
};

} // namespace

Folders& GameFolders()
{
    static FoldersOfProcess folders;
    return folders.inUse;
}

bool IsPlainName(std::string_view name)
{
    auto isAllowed = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-' ||
               c == '.';
    };
    constexpr std::size_t kLongest = 200; // file systems end at 255, with endings and what is written beside
    return !name.empty() && name.size() <= kLongest && name.front() != '.' &&
           std::all_of(name.begin(), name.end(), isAllowed);
}

std::optional<std::string> ReadFile(const fs::path& path)
{
    OpenFile file(path, O_RDONLY);
    struct stat about;
    if (!file || fstat(file.Number(), &about) != 0 || S_ISDIR(about.st_mode))
        return {};
    std::string content;
    std::size_t length = 0;
    for (;;)
    {
        // One byte more than the file has shows its end in the first round.
        content.resize(std::max(length + 4096, static_cast<std::size_t>(about.st_size) + 1));
        ssize_t got = read(file.Number(), content.data() + length, content.size() - length);
        if (got < 0 && errno == EINTR)
            continue;
        if (got < 0)
            return {};
        if (got == 0)
            break;
        length += static_cast<std::size_t>(got);
    }
    content.resize(length);
    return content;
}

bool WriteFileAtomically(const fs::path& path, std::string_view content, bool keepPrevious)
{
    std::error_code noFolder, fault;
    if (path.has_parent_path())
        fs::create_directories(path.parent_path(), noFolder);
    fs::path beside = Beside(path);
    bool isDone = WriteFlushed(beside, content) && (!keepPrevious || !fs::exists(path, fault) || KeepAsBackup(path)) &&
                  rename(beside.c_str(), path.c_str()) == 0;
    if (!isDone)
    {
        LogError("Can't write " + path.string() + ": " + std::strerror(noFolder ? noFolder.value() : errno));
        fs::remove(beside, fault);
        return false;
    }
    if (OpenFile folder(path.has_parent_path() ? path.parent_path() : ".", O_RDONLY); folder)
        fsync(folder.Number()); // the new name reaches the disk too
    return true;
}

void MakePrivateFolder(const fs::path& folder)
{
    std::error_code fault;
    fs::create_directories(folder.parent_path(), fault);
    mkdir(folder.c_str(), 0700);
}

Folders FindFolders(const char* programPath)
{
    Folders folders;
    folders.content = FromEnvironment("LANTERN_CONTENT");
    if (folders.content.empty())
        folders.content = FindContent(ProgramFile(programPath).parent_path());
    folders.data = FromEnvironment("LANTERN_DATA");
    if (folders.data.empty())
        folders.data = UserFolder("XDG_DATA_HOME", ".local/share");
    folders.cache = UserFolder("XDG_CACHE_HOME", ".cache");
    if (programPath) // tests and tools see what is written, not what was last built
        folders.packed = FindPacked(ProgramFile(programPath).parent_path(), folders.content);
    return folders;
}

Folders FindToolFolders(const char* programPath)
{
    Folders folders = FindFolders(programPath);
    folders.data = GameFolders().data;
    std::error_code fault;
    if (const fs::path tables = folders.packed.empty() ? folders.content / "tables" : folders.packed;
        !fs::is_directory(tables, fault))
    {
        std::fprintf(stderr, "There are no tables in %s; LANTERN_CONTENT can name another folder\n", tables.c_str());
        std::exit(1);
    }
    return folders;
}
