#include "BattlePlayer.h"
#include "app/Register.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameTables.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>
#include <cstdio>
#include <ranges>

// Two simple players for measuring stages: one gives no orders, the other does what the screen suggests.

static constexpr char kHelp[] = "players STAGE… [--seeds N] [--party ID,ID…]\n"
                                "How each stage ends for a player without orders and for one who plays.\n";

static constexpr float kLongestBattle = 400;

struct Result
{
    int wins = 0, battles = 0;
    float lost = 0, health = 0, seconds = 0;
};

class Table : public BattleHost
{
public:
    void EndBattle(const BattleOutcome& outcome) override
    {
        ended = true;
        result.wins += outcome.win;
        int whole = 0, left = 0;
        for (const Unit* unit : outcome.allList)
        {
            whole += unit->maxHP();
            left += std::max(unit->hp, 0);
            result.lost += unit->hp <= 0;
        }
        result.health += whole > 0 ? static_cast<float>(left) / static_cast<float>(whole) : 0;
        result.seconds += GameProcess::sInstance->playBatteTime;
    }
    bool ended = false;
    Result result;
};

static Result Measure(const std::string& stage, const std::vector<std::string>& party, int seeds, bool plays)
{
    Table table;
    for (int seed = 1; seed <= seeds; ++seed)
    {
        Host host;
        SetBattleHost(&table);
        table.ended = false;
        UserDataManager run;
        if (!party.empty())
            run.unitList.clear();
        for (const std::string& id : party)
            run.CreateUnit(id);
        GameProcess& battle = Object::Create("GameProcess")->Add<GameProcess>();
        RuleRandom().Seed(static_cast<std::uint64_t>(seed));
        battle.Init();
        battle.PreStartStage();
        host.Step();
        battle.StartBattle(stage, true, run.unitList, true);
        BattlePlayer player(battle);
        constexpr int kFramesBetweenOrders = 25;
        for (float time = 0; !table.ended && time < kLongestBattle; time += kFramesBetweenOrders * kFixedStep)
        {
            host.Step(kFramesBetweenOrders, kFixedStep);
            if (plays && !table.ended)
                player.Act();
            else if (battle.viewUnit0Window && !table.ended)
                battle.OnClick_Unit0Retreat();
        }
        ++table.result.battles;
        SetBattleHost(nullptr);
    }
    return table.result;
}

// Battles tell much about their course; here only what is wrong counts.
static void PrintFault(LogLevel level, std::string_view line)
{
    if (level != LogLevel::Info)
        std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

static void Print(const std::string& stage, const char* player, const Result& result)
{
    const auto battles = static_cast<float>(result.battles);
    std::printf("%-24s %-10s won %3.0f %%   fallen %4.1f   health %3.0f %%   %4.0f s\n", stage.c_str(), player,
                100 * static_cast<float>(result.wins) / battles, result.lost / battles, 100 * result.health / battles,
                result.seconds / battles);
    std::fflush(stdout);
}

static int PrintHelp()
{
    std::fputs(kHelp, stderr);
    return 2;
}

int main(int count, char** words)
{
    std::vector<std::string> stages, party;
    int seeds = 10;
    for (int i = 1; i < count; ++i)
    {
        const std::string word = words[i];
        if (word == "--seeds" && i + 1 < count)
            seeds = ParseInt(words[++i]);
        else if (word == "--party" && i + 1 < count)
            party = Split(words[++i], ",");
        else if (word.starts_with("-"))
            return PrintHelp();
        else
            stages.push_back(word);
    }
    if (stages.empty() || seeds < 1)
        return PrintHelp();
    const LogCapture quiet;
    SetLogListener(PrintFault);
    GameFolders() = FindFolders(words[0]);
    {
        Host host;
        RegisterGame();
    }
    RunTables::Connect();
    GameDataManager::Instance().AllLoadGameDataTable(true);
    UserDataManager::playerDataID = "player";
    for (const std::string& stage : stages)
    {
        Print(stage, "no orders", Measure(stage, party, seeds, false));
        Print(stage, "plays", Measure(stage, party, seeds, true));
    }
}
