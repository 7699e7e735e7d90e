// Plays whole journeys by itself, in the game's own scenes on the virtual clock, and tells how they ended.

#include "Arguments.h"
#include "Figures.h"
#include "Habits.h"
#include "Lives.h"
#include "Play.h"
#include "app/Register.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <utility>

namespace {

void PlayOne(const Arguments& arguments, int seed, int out, Diary* diary = nullptr)
{
    const Play play(seed, arguments, diary);
    std::printf("%s", play.breaches.Text().c_str());
    std::fflush(stdout);
    if (write(out, &play.ending, sizeof play.ending) != sizeof play.ending)
        std::perror("journeys");
}

void PlaySome(const Arguments& arguments, int first, int out)
{
    for (int seed = first; seed < arguments.from + arguments.seeds; seed += arguments.jobs)
        if (arguments.kills)
            PlayInManyLives(seed, [&](Diary& diary) { PlayOne(arguments, seed, out, &diary); });
        else
            PlayOne(arguments, seed, out);
}

// Each worker is a process of its own: the game has one world at a time.
int PlayAll(const Arguments& arguments, Figures& figures)
{
    std::fflush(stdout); // else the workers would print it, too
    int ends[2];
    if (pipe(ends) != 0)
        return 1;
    for (int worker = 0; worker < arguments.jobs; ++worker)
        if (fork() == 0)
        {
            close(ends[0]);
            GameFolders().data /= ToText(worker);
            PlaySome(arguments, arguments.from + worker, ends[1]);
            std::fflush(nullptr);
            _exit(0);
        }
    close(ends[1]);

    const bool tellsOfAll = !arguments.figures && arguments.stages.empty();
    int counts[Ending::kCount] = {}, played = 0, broken = 0;
    for (Ending ending; read(ends[0], &ending, sizeof ending) == sizeof ending; ++played)
    {
        ++counts[ending.kind];
        broken += ending.brokeRules;
        figures.Add(ending);
        if (tellsOfAll || ending.kind > Ending::Lost)
            std::fprintf(tellsOfAll ? stdout : stderr, "%s\n", ending.line);
        std::fflush(stdout);
    }
    while (wait(nullptr) > 0)
        ;
    std::fprintf(tellsOfAll ? stdout : stderr,
                 "%d journeys: %d cleared, %d lost, %d stood still, %d differ, %d broke off\n", played,
                 counts[Ending::Cleared], counts[Ending::Lost], counts[Ending::StoodStill], counts[Ending::Differs],
                 arguments.seeds - played);
    return counts[Ending::StoodStill] + counts[Ending::Differs] + broken > 0 || played < arguments.seeds;
}

constexpr char kFiguresFoot[] = R"(
The slow are careful, but look up only every three seconds in a fight. Third defeat: journeys in which three fights
in a row were lost, with no bed, store or potion between them. Gold and powder: what the band carried on its last march.
Longest wait: seconds from one decision to the next, in the median journey and in the worst.

)";

int PrintFigures(Arguments arguments)
{
    std::printf("# How journeys end\n\nMade by `journeys --figures --seeds %d > content/tables/figures.md`.\n\n",
                arguments.seeds);
    Figures::PrintHead();
    std::vector<std::pair<std::string, std::string>> rows = {{"easy", "careful"},  {"hard", "careful"},
                                                             {"normal", "random"}, {"normal", "greedy"},
                                                             {"normal", "slow"},   {"normal", "careful"}};
    if (arguments.isNamed)
        rows = {{arguments.road, arguments.player}};
    int faults = 0;
    Figures figures;
    for (const auto& [road, player] : rows)
    {
        arguments.road = road;
        arguments.player = player;
        figures = {};
        faults += PlayAll(arguments, figures);
        figures.PrintRow(road, player);
    }
    std::printf("%sOf 100 journeys by the %s on the %s road:\n\n", kFiguresFoot, arguments.player.c_str(),
                arguments.road.c_str());
    GameDataManager::Instance().AllLoadGameDataTable(true);
    figures.PrintChoices();
    return faults > 0;
}

int PrintHabits(const Arguments& arguments)
{
    Habits::Prepare();
    Figures figures;
    const int fault = PlayAll(arguments, figures);
    GameDataManager::Instance().AllLoadGameDataTable(true);
    return Habits::Print(arguments) ? fault : 1;
}

void PrintFault(LogLevel level, std::string_view line)
{
    if (level != LogLevel::Info)
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

} // namespace

int main(int count, char** words)
{
    Arguments arguments;
    if (!arguments.Read(count, words))
    {
        std::fputs(Arguments::kHelp, stderr);
        return 2;
    }
    const LogCapture quiet;
    SetLogListener(PrintFault);
    GameFolders() = FindToolFolders(words[0]);
    RegisterGame();
    Figures figures;
    return !arguments.stages.empty() ? PrintHabits(arguments)
           : arguments.figures       ? PrintFigures(arguments)
                                     : PlayAll(arguments, figures);
}
