// Plays whole journeys by itself, in the game's own scenes on the virtual clock, and tells how they ended.

#include "Ending.h"
#include "Figures.h"
#include "SetOut.h"
#include "Traveller.h"
#include "app/Register.h"
#include "area/PlayData_SiteInArea.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/services/Analytics.h"
#include "engine/services/Records.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Site.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PhaseNames.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/stores/StoreMenu.h"
#include "story/Window_StoryEncounter.h"
#include "units/Unit.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <map>
#include <regex>
#include <thread>

namespace {

constexpr char kHelp[] =
    "journeys [--seeds N] [--from SEED] [--player random|careful|slow|greedy] [--road normal|easy|hard|any] "
    "[--modes ID,ID] [--jobs N] [--continue] [--figures] [--events] "
    "[--verbose]\n"
    "Plays seeds 1 to N, each a whole journey from the lobby until it is open again. Fails if one stood still.\n"
    "The modes that aren't named go by the seed; those that are needn't be earned.\n"
    "--figures prints a table instead: all players on the normal road, the careful on all roads, what they chose;\n"
    "with a player or a road, of these only.\n"
    "--events prints what is counted of a journey.\n"
    "--continue saves and continues at every camp, and fails if anything differs.\n";

struct Arguments
{
    int seeds = 8, from = 1, jobs = static_cast<int>(std::thread::hardware_concurrency());
    std::string player = "careful", road = "normal";
    std::vector<std::string> modes;
    bool isNamed = false; // the player or the road
    bool events = false, verbose = false, continues = false, figures = false;
};

const std::map<std::string, Traveller::Kind> kPlayers{{"random", Traveller::Kind::Random},
                                                      {"careful", Traveller::Kind::Careful},
                                                      {"slow", Traveller::Kind::Slow},
                                                      {"greedy", Traveller::Kind::Greedy}};
const std::map<std::string, std::string> kRoads{
    {"normal", "Normal"}, {"easy", "Easy"}, {"hard", "Hard"}, {"any", "Any"}};

constexpr int kFramesBetweenActs = 25; // half a second
constexpr float kLongestStay = 900;    // seconds at one site, its battles included

bool Read(int count, char** words, Arguments& arguments)
{
    for (int i = 1; i < count; ++i)
    {
        const std::string word = words[i];
        arguments.isNamed |= word == "--player" || word == "--road";
        if (word == "--verbose")
            arguments.verbose = true;
        else if (word == "--events")
            arguments.events = true;
        else if (word == "--continue")
            arguments.continues = true;
        else if (word == "--figures")
            arguments.figures = true;
        else if (i + 1 == count)
            return false;
        else if (word == "--seeds")
            arguments.seeds = ParseInt(words[++i]);
        else if (word == "--from")
            arguments.from = ParseInt(words[++i]);
        else if (word == "--jobs")
            arguments.jobs = ParseInt(words[++i]);
        else if (word == "--player" && kPlayers.contains(words[i + 1]))
            arguments.player = words[++i];
        else if (word == "--road" && kRoads.contains(words[i + 1]))
            arguments.road = words[++i];
        else if (word == "--modes")
            arguments.modes = Split(words[++i], ",");
        else
            return false;
    }
    return arguments.seeds > 0 && arguments.jobs > 0;
}

// With what is short enough for a line
void PrintEvent(std::string_view name, const std::vector<AnalyticsParameter>& parameters)
{
    constexpr std::size_t kLongest = 24;
    std::string line(name);
    for (const AnalyticsParameter& parameter : parameters)
    {
        const std::string value = std::visit([](const auto& any) { return ToText(any); }, parameter.value);
        if (!value.empty() && value.size() <= kLongest)
            line += " " + parameter.name + "=" + value;
    }
    std::fprintf(stderr, "%s\n", line.c_str());
}

class Play
{
public:
    Play(int seed, const Arguments& arguments) : traveller(kPlayers.at(arguments.player)), arguments(arguments)
    {
        for (const char* seen : {"autoConfig", "played_TutorialB"}) // no benchmark, no lessons
            GameSettings().SetInt(seen, 1);
        for (const std::string& mode : arguments.modes) // as if it had been earned
            GameSettings().SetInt(mode, 1);
        GameDataManager::Instance().LoadTextGameData();
        GameSettings().SetText("text_privacypolicy", GameDataManager::Instance().GetText("text_privacypolicy"));
        if (arguments.events)
            GameAnalytics().listener = PrintEvent;
        LoadScene("ingame");
        RuleRandom().Seed(static_cast<std::uint64_t>(seed));
        LookRandom().Seed(static_cast<std::uint64_t>(seed));
        host.Step(2);
        chosen = SetOut(host, seed, {kRoads.at(arguments.road), arguments.modes});
        if (chosen.empty())
            return;
        BattlePlayer fighter(*GameProcess::sInstance, traveller.FightsBy());
        while (Explore().phase != Phase::Over && !StandsStill() && !differs)
        {
            host.Step(kFramesBetweenActs);
            Note(traveller.Decisions() + fighter.answers);
            fighter.sendsWoundedBack = battlesHere < 2;
            if (Explore().playing == Playing::Battle && !IsShown<Window_StoryEncounter>()) // foes may speak first
            {
                if (std::exchange(tried, battles) != battles && arguments.figures && IsOrdinary())
                    TryWithoutThought();
                if (traveller.WatchesTheFight())
                    fighter.Act();
            }
            else if (arguments.continues && IsAtNewCamp())
                Continue();
            else
                traveller.Act();
        }
        if (Explore().playing == Playing::Battle && StandsStill())
            std::fprintf(stderr, "%d: %s\n", seed, Field().c_str());
        Tell(seed);
        if (Explore().phase == Phase::Over && !ReturnsHome())
        {
            ending.kind = Ending::StoodStill;
            std::fprintf(stderr, "%d: there is no way from the journey's end to the lobby\n", seed);
        }
    }

    Ending ending;

private:
    void Tell(int seed)
    {
        const ExploreState& state = Explore();
        ending.kind = chosen.empty()               ? Ending::StoodStill
                      : differs                    ? Ending::Differs
                      : state.phase != Phase::Over ? Ending::StoodStill
                      : Run().unitList.empty()     ? Ending::Lost
                                                   : Ending::Cleared;
        ending.minutes = played / 60;
        ending.readingMinutes = (traveller.SecondsOfThought() - readFor) / 60;
        static constexpr const char* kWords[] = {"cleared", "lost", "STOOD STILL", "DIFFERS"};
        std::snprintf(
            ending.line, sizeof ending.line,
            "%4d  %-11s chapter %d  day %2d  minute %2.0f  battles %2d (%d lost)  gold %4d  powder %4d  fatigue %3d  "
            "fallen %d  longest wait %.0f s for %s%s",
            seed, kWords[ending.kind], Run().chapter, Run().day, ending.minutes + ending.readingMinutes, battles,
            Run().failcount, Run().gold(), Run().powder(), Run().fatigue(),
            static_cast<int>(Run().spiritUnitList.size()), ending.longestWait, waitedFor.c_str(), Where().c_str());
        ending.seed = seed;
        ending.chapter = Run().chapter;
        ending.battles = battles;
        ending.fatigue = Run().fatigue();
        std::snprintf(ending.had, sizeof ending.had, "%s", WhatItHad().c_str());
    }

    // Through what the end shows.
    bool ReturnsHome()
    {
        constexpr int kLongest = 240; // half seconds
        for (int i = 0; i < kLongest; ++i)
        {
            host.Step(kFramesBetweenActs);
            if (Lobby::Instance && Lobby::Instance->object->IsActive())
                return true;
            if (!host.Click("button_MainMenu") && !host.Click("tipSkipButton"))
                traveller.Act();
        }
        return false;
    }
    void Note(int decisions)
    {
        const ExploreState& state = Explore();
        stay += kFramesBetweenActs / 50.0f;
        played += kFramesBetweenActs / 50.0f;
        readFor += traveller.Reads() ? kFramesBetweenActs / 50.0f : 0;
        const float now = played + traveller.SecondsOfThought() - readFor;
        if (std::exchange(decided, decisions) != decisions)
        {
            if (now - lastDecision > ending.longestWait)
            {
                ending.longestWait = now - lastDecision;
                waitedFor = state.encounter.empty() ? "?" : state.encounter;
            }
            lastDecision = now;
        }
        if (std::exchange(site, state.currentSite.SavedID()) != site)
        {
            stay = 0;
            battlesHere = 0;
        }
        const bool fights = state.playing == Playing::Battle, begins = fights && !fought;
        fought = fights;
        battles += begins;
        battlesHere += begins;
        if (state.moving2())
            WeighPurse();
        CountDefeats();
        stuck = Journey::sInstance && Journey::sInstance->IsStuck() ? stuck + 1 : 0;
        if (arguments.verbose && std::exchange(last, Where()) != last)
            std::fprintf(stderr, "%s\n", last.c_str());
        if (arguments.verbose && begins)
            std::fprintf(stderr, "      %s\n", Band().c_str());
    }
    // From the second on, without the great foes
    bool IsOrdinary() const
    {
        const OriginalGameData_Site* row = Explore().currentSite->originalGameData.get();
        return battles > 1 && row && !Contains(row->autoTag_Win, "greatfoe") &&
               (row->failEncounters.empty() || !row->failEncounters.front().starts_with("again_"));
    }
    void TryWithoutThought()
    {
        const bool reserves = WouldWin(BattlePlayer::Manner::Reserves);
        const bool charges = WouldWin(BattlePlayer::Manner::Charges);
        ++ending.ordinary;
        ending.wonByReserves += reserves;
        ending.wonByCharges += charges;
        if (arguments.verbose)
            std::fprintf(stderr, "      %s: reserves alone %s, charges alone %s\n", Explore().encounter.c_str(),
                         reserves ? "win" : "lose", charges ? "win" : "lose");
    }
    // In a copy of this process, so that the journey goes on from here.
    bool WouldWin(BattlePlayer::Manner manner)
    {
        struct Verdict : BattleHost
        {
            void EndBattle(const BattleOutcome& outcome) override { _exit(outcome.win); }
        };
        constexpr int kLongest = 600; // half seconds
        const pid_t copy = fork();
        if (copy == 0)
        {
            Verdict verdict;
            SetBattleHost(&verdict);
            BattlePlayer player(*GameProcess::sInstance, manner);
            for (int i = 0; i < kLongest; ++i)
            {
                player.Act();
                host.Step(kFramesBetweenActs);
            }
            _exit(false);
        }
        int status = 0;
        return copy > 0 && waitpid(copy, &status, 0) == copy && WIFEXITED(status) && WEXITSTATUS(status) == 1;
    }
    // By a story or a relic: a bed, or a potion
    bool IsHelped()
    {
        constexpr int kNap = 10;
        const int potionsBefore = std::exchange(potions, Run().potion());
        const int fatigueBefore = std::exchange(fatigue, Run().fatigue());
        return potions > potionsBefore || fatigue <= fatigueBefore - kNap;
    }
    void CountDefeats()
    {
        if (std::exchange(fails, Run().failcount) != Run().failcount)
        {
            ending.lostInARow = std::max(ending.lostInARow, ++defeats);
            if (arguments.verbose)
                std::fprintf(stderr, "      lost %s, %d in a row\n", Explore().encounter.c_str(), defeats);
        }
        else if (StoreMenu::shown || Explore().currentPlace || Run().winningstreak_count > 0 || IsHelped())
            defeats = 0;
    }
    // What is left after all purchases
    void WeighPurse()
    {
        const int chapter = std::clamp(Run().chapter, 1, 3);
        const auto share = 1.0f / static_cast<float>(++weighed[chapter]);
        ending.gold[0] = static_cast<float>(Run().gold());
        ending.powder[0] = static_cast<float>(Run().powder());
        ending.gold[chapter] += (ending.gold[0] - ending.gold[chapter]) * share;
        ending.powder[chapter] += (ending.powder[0] - ending.powder[chapter]) * share;
    }
    bool IsAtNewCamp()
    {
        const ExploreState& state = Explore();
        return state.phase == Phase::Orders && !state.moveAndNoCamping() && std::exchange(camp, Run().day) != Run().day;
    }
    void Continue()
    {
        const std::string before = Saved();
        if (before.empty())
            return; // a site at which nothing is saved
        const bool goesOn = ExploreProcess::sInstance->LoadAndStart(std::string(SaveLoadHelper::kSlot));
        const std::string after = goesOn ? Saved() : "It can't be continued.";
        if (before == after)
            return;
        differs = true;
        const auto [was, is] = std::ranges::mismatch(before, after);
        const auto at = static_cast<std::size_t>(was - before.begin());
        const std::size_t from = at > 80 ? at - 80 : 0;
        std::fprintf(stderr, "was %s\nis  %s\n", before.substr(from, 160).c_str(), after.substr(from, 160).c_str());
    }
    // The run as its file has it, without what is new in each file
    static std::string Saved()
    {
        SavedAllData data;
        if (!SaveLoadHelper::Save(true, SaveLoadHelper::kSlot) ||
            SaveLoadHelper::LoadData(SaveLoadHelper::kSlot, data) != eSaveState::GOOD)
            return "";
        for (auto& [id, slot] : data.userDataManager.battleSlotDict)
            slot.uniqueID = 0; // counted anew each time
        static const std::regex hours(R"("DevCreateDate":"[^"]*")");
        return std::regex_replace(WriteRecord(data), hours, "");
    }
    bool StandsStill() const { return !WhyStill().empty(); }
    std::string_view WhyStill() const
    {
        return chosen.empty()        ? "there is no way out of the lobby"
               : !Journey::sInstance ? "the journey is gone"
               : stuck > 1           ? "nothing plays, and no order is heeded"
               : stay > kLongestStay ? "nobody leaves the site"
                                     : "";
    }
    static std::string Band()
    {
        std::string text;
        for (const auto& unit : Run().unitList)
            text += Format("{0} {1}/{2}{3}, ", unit->originalUnitDataID, unit->hp(), unit->maxHP(),
                           unit->isUpgrade() ? " trained" : "");
        for (const auto& [id, level] : Run().UpgradeLvDict)
            text += Format("{0} {1}, ", id, level);
        return text + Format("{0} followers, {1} potions", Run().GetAllBattleSlotUnitCount(), Run().potion());
    }
    // Who is left in a fight that doesn't end
    static std::string Field()
    {
        const GameProcess& battle = *GameProcess::sInstance;
        std::string text = Format("{0} s, ", battle.playBatteTime);
        for (const Unit* unit : battle.battleUnitList)
            text +=
                Format("{0} {1} at {2} {3} in stance {4}, ", unit->originalUnitData->id, unit->hp,
                       unit->object->LocalPosition().x, unit->object->LocalPosition().y, static_cast<int>(unit->state));
        text += "against ";
        for (const Enemy* enemy : battle.enemyList)
            text += Format("{0} {1} at {2} {3} in stance {4}, ", enemy->originalEnemyData->id, enemy->hp,
                           enemy->object->LocalPosition().x, enemy->object->LocalPosition().y,
                           static_cast<int>(enemy->state));
        return text;
    }
    std::string Where() const
    {
        const ExploreState& state = Explore();
        if (state.phase == Phase::Over)
            return Run().unitList.empty() && !state.executedBattleEncounterList_CheckArea.empty()
                       ? "  by " + state.executedBattleEncounterList_CheckArea.back()
                       : "";
        return Format("  {4} at {0} in phase {1}, playing {2} \"{3}\"",
                      state.currentSite ? state.currentSite->siteID : "", NameOf(state.phase), NameOf(state.playing),
                      state.encounter, WhyStill());
    }

    Host host;
    Traveller traveller;
    const Arguments& arguments;
    int battles = 0, battlesHere = 0, site = -1, stuck = 0;
    int camp = -1; // the day of the last one
    bool fought = false, differs = false;
    int decided = 0, weighed[4] = {};
    int potions = 0, fatigue = 0;
    int fails = 0, defeats = 0;                                // fights lost in all; since the last good moment
    int tried = 0;                                             // the last battle that others fought, too
    float stay = 0, played = 0, readFor = 0, lastDecision = 0; // seconds
    std::string waitedFor;                                     // the encounter that ended the longest wait
    std::string last, chosen;                                  // the latter in the lobby
};

void PlaySome(const Arguments& arguments, int first, int out)
{
    for (int seed = first; seed < arguments.from + arguments.seeds; seed += arguments.jobs)
    {
        const Play play(seed, arguments);
        if (write(out, &play.ending, sizeof play.ending) != sizeof play.ending)
            return;
    }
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

    int counts[Ending::kCount] = {}, played = 0;
    for (Ending ending; read(ends[0], &ending, sizeof ending) == sizeof ending; ++played)
    {
        ++counts[ending.kind];
        figures.Add(ending);
        if (!arguments.figures || ending.kind > Ending::Lost)
            std::fprintf(arguments.figures ? stderr : stdout, "%s\n", ending.line);
        std::fflush(stdout);
    }
    while (wait(nullptr) > 0)
        ;
    std::fprintf(arguments.figures ? stderr : stdout,
                 "%d journeys: %d cleared, %d lost, %d stood still, %d differ, %d broke off\n", played,
                 counts[Ending::Cleared], counts[Ending::Lost], counts[Ending::StoodStill], counts[Ending::Differs],
                 arguments.seeds - played);
    return counts[Ending::StoodStill] + counts[Ending::Differs] > 0 || played < arguments.seeds;
}

int PrintFigures(Arguments arguments)
{
    std::printf("# How journeys end\n\nMade by `journeys --figures --seeds %d > content/tables/figures.md`.\n\n",
                arguments.seeds);
    std::printf(
        "| road | player | journeys | cleared | lost in chapter 1 | 2 | 3 | minutes | with reading | of the cleared "
        "| battles | third defeat | gold left | powder left | fatigue | longest wait | worst |\n"
        "|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|\n");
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
    std::printf(
        "\nThe slow are careful, but look up only every three seconds in a fight. Third defeat: journeys in which "
        "three "
        "fights\nin a row were lost, with no bed, store or potion between them. Gold and powder: what the band carried "
        "on "
        "its "
        "last march.\nLongest wait: seconds from one decision to the next, in the median journey and in the worst.\n\n"
        "Of 100 journeys by the %s on the %s road:\n\n",
        rows.back().second.c_str(), rows.back().first.c_str());
    GameDataManager::Instance().AllLoadGameDataTable(true);
    figures.PrintChoices();
    return faults > 0;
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
    if (!Read(count, words, arguments))
    {
        std::fputs(kHelp, stderr);
        return 2;
    }
    const LogCapture quiet;
    SetLogListener(PrintFault);
    GameFolders() = FindToolFolders(words[0]);
    RegisterGame();
    Figures figures;
    return arguments.figures ? PrintFigures(arguments) : PlayAll(arguments, figures);
}
