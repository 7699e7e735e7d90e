/*
 * Fights stages many times over and prints a line of averages for each stage and manner of player,
 * or with --watch looks for broken rules instead. main reads the words, registers the game, loads
 * the tables and checks the names before the first battle. Measure fights each seed in a Host of
 * its own, with a Table as battle host that adds the outcomes up in one Result; Print divides
 * these sums by the battles. Watch hands stage and seed to AnyFight and gathers what it finds in
 * one Breaches.
 */
#include "../KnownNames.h"
#include "AnyFight.h"
#include "BattlePlayer.h"
#include "Breaches.h"
#include "app/Register.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/core/Random.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameTables.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>
#include <bit>
#include <csignal>
#include <cstdio>
#include <ranges>
#include <utility>

// Measures stages by simple players, each with a manner of his own.

static constexpr char kHelp[] =
    "players [STAGE…] [--seeds N] [--party ID,ID…] [--weather RAIN|WIND|EVIL] [--upgrades NAME,LEVEL…] [--trained]\n"
    "How each stage ends for simple players; no stage: all of them. The last number\n"
    "stands for the course of the fights: after a change that leaves the rules alone it is the same.\n"
    "What the forge sells is worth the difference that it makes: --upgrades, --trained for the band's own.\n"
    "players [STAGE…] --watch [--seeds N] [--from SEED]\n"
    "Fights with everything combined by seed and any button pressed, and asks at every step whether the rules hold.\n"
    "Prints those that were broken, by whom, how often and when first, and fails if there are any. Interrupted, it\n"
    "ends with the fight and prints what it has found so far.\n";

// The first bounds the loop in Measure; the second only decides whether Print adds its remark.
static constexpr float kLongestBattle = 400, kTooLong = 200; // seconds

// Sums over all seeds, not averages, except for longest and course.
struct Result
{
    int wins = 0, battles = 0;
    float lost = 0, health = 0, potions = 0, seconds = 0;
    float longest = 0;        // seconds
    std::uint32_t course = 0; // where everybody was, and how he was
};

class Table : public BattleHost
{
public:
    // Called by the game while Measure steps the host. Setting ended is what stops the loop there,
    // and no order is given after it.
    void EndBattle(const BattleOutcome& outcome) override
    {
        ended = true;
        result.wins += outcome.win;
        int whole = 0, left = 0;
        for (const Unit* unit : outcome.allList)
        {
            if (!unit->battleSlotID.empty())
                continue; // of the party only
            // Health below zero counts as none, or one soldier struck far down would eat into what
            // the others have left. With 100 and 50 at most, and 75 left in all, the battle adds
            // 0.5.
            whole += unit->maxHP();
            left += std::max(unit->hp, 0);
            result.lost += unit->hp <= 0;
        }
        result.health += whole > 0 ? static_cast<float>(left) / static_cast<float>(whole) : 0;
        // What the battle began with, less what the run still holds: the potions drunk.
        result.potions += static_cast<float>(GameProcess::sInstance->startPotion - Run().potion());
        const float seconds = GameProcess::sInstance->playBatteTime;
        result.seconds += seconds;
        result.longest = std::max(result.longest, seconds);
    }
    // Taken after each stretch of frames, the last one included, so that two courses part soon
    // after the fights do.
    void NoteCourse(const GameProcess& battle)
    {
        for (const Unit* unit : battle.battleUnitList)
            Note(unit->hp, *unit->object);
        for (const Enemy* enemy : battle.enemyList)
            Note(enemy->hp, *enemy->object);
    }
    bool ended = false;
    Result result;

private:
    void Note(int hp, const Object& object)
    {
        const Vec3 place = object.LocalPosition();
        // Multiplying after each value makes the order count, too: the same fighters listed
        // otherwise give another number. The bits of the floats go in unrounded, so the smallest
        // shift in a place shows. Unsigned overflow just wraps.
        for (std::uint32_t value : {static_cast<std::uint32_t>(hp), std::bit_cast<std::uint32_t>(place.x),
                                    std::bit_cast<std::uint32_t>(place.y)})
            result.course = (result.course ^ value) * 16777619u;
    }
};

// Equal frames and orders give equal fights, whatever the seed: each has a machine and a patience of its own.
struct Pace
{
    explicit Pace(int seed)
    {
        // A generator apart from RuleRandom, so that drawing the pace takes no number from the
        // rules.
        Random random(static_cast<std::uint64_t>(seed));
        // Between 45 and 75 frames a second.
        frame = 1 / random.Float(45, 75);
        framesBeforeFirstOrder = random.Int(5, 60);
    }
    float frame; // seconds
    int framesBeforeFirstOrder;
};

// What the words ask for beyond the stage. IsKnown needs the loaded tables and comes before the
// first Join; Join changes a fresh run for each battle.
struct Band
{
    std::vector<std::string> soldiers; // none: those of the table
    std::vector<std::string> upgrades; // each with its level
    bool isTrained = false;

    bool IsKnown() const
    {
        const GameDataManager& tables = GameDataManager::Instance();
        std::vector<std::string> names;
        // Names stand at even places, levels after them: of "A,2,B,1" it checks A and B.
        for (std::size_t i = 0; i < upgrades.size(); i += 2)
            names.push_back(upgrades[i]);
        return AreKnown(soldiers, tables.unitDict, "soldier") && AreKnown(names, tables.upgradeDict, "upgrade");
    }
    void Join(UserDataManager& run) const
    {
        // Only a party that was named replaces the soldiers the run starts with.
        if (!soldiers.empty())
            run.unitList.clear();
        for (const std::string& id : soldiers)
            run.CreateUnit(id);
        for (std::size_t i = 0; i + 1 < upgrades.size(); i += 2)
            run.Upgrade(upgrades[i], ParseInt(upgrades[i + 1]), true, false);
        for (const auto& soldier : run.unitList)
            if (isTrained && soldier->ableUpgrade())
            {
                // The run gets the price of each upgrade just before it is made, so the band's own
                // powder need not cover it.
                run.SetPowder(run.powder() + soldier->originalGameData->upgradeCostPowder);
                soldier->UpgradeUnit();
            }
    }
};

// One Table lives through all seeds and keeps the sums, while host, run and battle are made anew,
// so that no fight leaves anything in them for the next. The same stage, band, seeds and manner
// are meant to give the same course.
static Result Measure(const std::string& stage, const Band& band, int seeds, BattlePlayer::Manner manner)
{
    Table table;
    for (int seed = 1; seed <= seeds; ++seed)
    {
        Host host;
        SetBattleHost(&table);
        // Must be cleared for each seed, or the loop below would not run after the first battle.
        table.ended = false;
        UserDataManager run;
        band.Join(run);
        GameProcess& battle = Object::Create("GameProcess")->Add<GameProcess>();
        // Seeded before Init, so that whatever the battle draws from here on repeats with the
        // seed.
        RuleRandom().Seed(static_cast<std::uint64_t>(seed));
        battle.Init();
        battle.PreStartStage();
        host.Step();
        battle.StartBattle(stage, true, run.unitList, true);
        BattlePlayer player(battle, manner);
        const Pace pace(seed);
        const int framesBetweenOrders = static_cast<int>(BattlePlayer::kSecondsBetweenOrders / pace.frame);
        int frames = pace.framesBeforeFirstOrder;
        for (float time = 0; !table.ended && time < kLongestBattle; time += static_cast<float>(frames) * pace.frame)
        {
            // The first stretch has the frames of the player's patience, each later one those
            // between two orders.
            host.Step(std::exchange(frames, framesBetweenOrders), pace.frame);
            table.NoteCourse(battle);
            if (!table.ended)
                player.Act();
        }
        // Given up after 400 seconds: EndBattle was not called, so the battle counts without a win
        // and adds nothing to the other sums.
        if (!table.ended)
            table.result.longest = kLongestBattle;
        ++table.result.battles;
        // The table is local and must not be called once Measure has returned.
        SetBattleHost(nullptr);
    }
    return table.result;
}

// Battles tell much about their course; here only what is wrong counts.
static void PrintFault(LogLevel level, std::string_view line)
{
    // The precision is needed because a string_view need not end in a zero.
    if (level != LogLevel::Info)
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

static void Print(const std::string& stage, const char* player, const Result& result)
{
    // At least 1, since main turns away fewer seeds.
    const auto battles = static_cast<float>(result.battles);
    std::printf("%-24s %-10s won %3.0f %%   fallen %4.1f   health %3.0f %%   potions %3.1f   %4.0f s   %08x\n",
                stage.c_str(), player, 100 * static_cast<float>(result.wins) / battles, result.lost / battles,
                100 * result.health / battles, result.potions / battles, result.seconds / battles, result.course);
    if (result.longest > kTooLong)
        std::printf("    one of these fights took %.0f s: somebody can't be beaten there\n", result.longest);
    std::fflush(stdout);
}

// The one thing the signal handler shares with the loop; this type may be written from a handler.
static volatile std::sig_atomic_t isInterrupted = 0;

// Interrupted, it tells what it has found so far.
static int Watch(const std::vector<std::string>& stages, int from, int seeds)
{
    std::signal(SIGINT, [](int) {
        isInterrupted = 1;
        std::signal(SIGINT, SIG_DFL); // once more ends it at once
    });
    Breaches breaches;
    // With --from 5 and --seeds 3 it fights seeds 5, 6 and 7, each on all stages before the next.
    // The flag is read between fights, so a running one is finished first.
    for (int seed = from; seed < from + seeds; ++seed)
        for (const std::string& stage : stages)
            if (!isInterrupted)
                AnyFight(stage, seed).Watch(breaches);
    std::printf("%s", breaches.Text().c_str());
    // Becomes the exit code: 1 if any rule was broken, else 0.
    return !breaches.IsEmpty();
}

static int PrintHelp()
{
    std::fputs(kHelp, stderr);
    return 2;
}

int main(int count, char** words)
{
    std::vector<std::string> stages;
    Band band;
    std::string weather = "NORMAL";
    int seeds = 10, from = 1;
    bool watches = false;
    for (int i = 1; i < count; ++i)
    {
        const std::string word = words[i];
        // An option that lacks its value as the last word fails this test, falls through to the
        // check for a dash and gets the help.
        if (word == "--seeds" && i + 1 < count)
            seeds = ParseInt(words[++i]);
        else if (word == "--from" && i + 1 < count)
            from = ParseInt(words[++i]);
        else if (word == "--watch")
            watches = true;
        else if (word == "--party" && i + 1 < count)
            band.soldiers = Split(words[++i], ",");
        else if (word == "--upgrades" && i + 1 < count)
            band.upgrades = Split(words[++i], ",");
        else if (word == "--trained")
            band.isTrained = true;
        else if (word == "--weather" && i + 1 < count)
            weather = words[++i];
        else if (word.starts_with("-"))
            return PrintHelp();
        else
            stages.push_back(word);
    }
    const std::optional<eWeather> sky = ParseEnum<eWeather>(weather);
    if (seeds < 1 || !sky)
        return PrintHelp();
    const LogCapture quiet;
    SetLogListener(PrintFault);
    GameFolders() = FindToolFolders(words[0]);
    {
        // Closed again before the fights, which open hosts of their own.
        Host host;
        RegisterGame();
    }
    RunTables::Connect();
    GameDataManager::Instance().AllLoadGameDataTable(true);
    UserDataManager::playerDataID = "player";
    Explore().weather = *sky;
    // Has to wait for the tables, as names are looked up there. Unknown names exit with 1, wrong
    // usage with 2.
    if (!AreKnown(stages, GameDataManager::Instance().stageDict, "stage") || !band.IsKnown())
        return 1;
    if (stages.empty())
        for (const auto& [id, row] : GameDataManager::Instance().stageDict)
            stages.push_back(id);
    // The band stays behind here: only stage and seed reach the fights, and the weather through
    // Explore.
    if (watches)
        return Watch(stages, from, seeds);
    using enum BattlePlayer::Manner;
    // Each manner meets the same seeds from 1 on, with the same paces, so that a difference
    // between two lines comes from the manner.
    for (const std::string& stage : stages)
        for (const auto& [name, manner] : {std::pair{"no orders", NoOrders},
                                           {"reserves", Reserves},
                                           {"charges", Charges},
                                           {"hurries", Hurries},
                                           {"plays", Plays}})
            Print(stage, name, Measure(stage, band, seeds, manner));
}
