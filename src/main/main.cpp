/*
 * Starts the program: reads the command line, checks that the game can run, builds the world and
 * hands it to the window. The checks come in a fixed order: first the words, then the content
 * folder, then the hold on the player's folder, and last the settings file, which should be read
 * only once that folder is held. Words that can't be read end the program with 2, a failed check
 * with 1; otherwise the window's result is the exit code.
 */
#include "app/Register.h"
#include "app/SingleBattle.h"
#include "engine/Connect.h"
#include "engine/core/Engine.h"
#include "engine/core/PlayerFolder.h"
#include "engine/core/World.h"
#include "engine/draw/Window.h"
#include "engine/scene/LayoutFile.h"
#include "engine/services/SpreadsheetScript.h"
#include "framework/ConsoleManager.h"
#include "frontend/UpdateGameDataManager.h"
#include "runstate/ExploreState.h"

#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <random>

static constexpr char kHelp[] = R"(lanternwardens [--size WIDTHxHEIGHT] [--full-screen]

For developers:
    --battle STAGE    a battle on a stage of the table; then choose the next from the list
    --scene NAME      any scene
    --gallery         everything that can be seen and heard
    --cheats          the console, the panel that changes a running journey, and other things that players don't have
    --sheets ADDRESS  the data loader, and where its script answers ("sheets" is one for this machine)
    --seconds N       leaves after that time
)";

struct CommandLine
{
    // Where the game starts unless a word names another scene. If several do, the last one wins.
    std::string scene = "Updater";
    bool cheats = false;
    std::string sheets;
    WindowOptions window;
};

// False for words that it doesn't know.
static bool Read(int count, char** words, CommandLine& line)
{
    // Words without a value are handled above the test for the last word, those with one below it,
    // so words[++i] stays within count. With "--scene" as the last word, i + 1 equals count and
    // the answer is false.
    for (int i = 1; i < count; ++i)
    {
        const std::string word = words[i];
        if (word == "--full-screen")
            line.window.fullScreen = true;
        else if (word == "--gallery")
            line.scene = "gallery";
        else if (word == "--cheats")
            line.cheats = true;
        else if (i + 1 == count)
            return false;
        else if (word == "--scene")
            line.scene = words[++i];
        else if (word == "--sheets")
        {
            line.scene = "GameDataLoader";
            line.sheets = words[++i];
        }
        else if (word == "--battle")
        {
            line.scene = "battle";
            // These go straight into shared state instead of the CommandLine, so they are set even
            // if a later word is refused.
            SingleBattle::stageID = words[++i];
            Explore().battleViewMode = true;
        }
        else if (word == "--seconds")
            line.window.seconds = ParseFloat(words[++i]);
        else if (word != "--size" || std::sscanf(words[++i], "%dx%d", &line.window.width, &line.window.height) != 2)
            return false;
    }
    return true;
}

// Without its tables, or the widgets of a screen, it can't be played. Whatever the player has is on the disk already.
[[noreturn]] static void LeaveBrokenGame(const std::filesystem::path& file)
{
    ShowMessage("The game's file " + file.filename().string() +
                " is missing or damaged. Please install the game again: your progress is kept.");
    // Ends the process without destructors or exit handlers, so no half-loaded state is torn down.
    std::_Exit(1);
}

// Each heap keeps what was once needed, and by itself every thread of the graphics driver would have one.
static void ShareHeaps()
{
#ifdef M_ARENA_MAX
    mallopt(M_ARENA_MAX, 2);
#endif
}

int main(int count, char** words)
{
    // Comes first, before the window and its threads can ask for heaps of their own.
    ShareHeaps();
    CommandLine line;
    if (!Read(count, words, line))
    {
        std::fputs(kHelp, stderr);
        return 2;
    }
    Host::Options options;
    options.folders = GameFolders() = FindFolders(words[0]);
    if (!std::filesystem::is_directory(options.folders.content / "scenes"))
    {
        std::fprintf(stderr,
                     "There is nothing to play in the folder \"%s\": put the game's \"content\" beside the "
                     "program, or set LANTERN_CONTENT.\n",
                     options.folders.content.c_str());
        return 1;
    }
    options.settingsInMemory = false;
    // Two running games would write the same settings, so the folder is held before they are read.
    if (!HoldPlayerFolder(options.folders.data))
    {
        ShowMessage("Lantern Wardens is running already.");
        return 1;
    }
    const std::filesystem::path settings = options.folders.data / "settings.json";
    std::error_code fault;
    // A file that isn't there means a new player and passes. One that exists but can't be read, or
    // whose existence can't be told (fault), stops the start, as going on would begin with empty
    // settings over real progress.
    if (!ReadPatiently(settings) && (std::filesystem::exists(settings, fault) || fault))
    {
        ShowMessage("Your progress can't be read just now. Nothing is lost: start the game again in a moment.");
        return 1;
    }
    World world(settings, std::random_device()());
    ConnectEngine(world, options);
    RegisterGame();
    // Set before LoadScene, so that it is in place for whatever the first scene reads.
    onDamagedGame = LeaveBrokenGame;
    UpdateGameDataManager::allowsCheats = line.cheats;
    ConsoleManager::noCheat = !line.cheats;
    if (line.cheats)
        GameSettings().SetInt("developer", 1);
    if (!line.sheets.empty())
        GameSpreadsheets().address = line.sheets;
    LoadScene(line.scene);
    return RunWindow(world, line.window);
}
