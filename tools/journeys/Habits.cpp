#include "Habits.h"

#include "Arguments.h"
#include "HabitPlayer.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/core/Host.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <iterator>
#include <new>
#include <tuple>
#include <utility>

struct Habits::Sum
{
    std::atomic<int> fights, won, clean, fallen, followers, value, parried;
};
using Sum = Habits::Sum;

namespace {

// Without arrows and reserves
constexpr Habit Only(const char* name, Habit::Shields shields, int glance = Habit::kGlance)
{
    return {name, When::Never, When::Never, When::Never, shields, false, false, glance};
}

// As `players` measures them
constexpr Habit Simple(const char* name, BattlePlayer::Manner manner)
{
    constexpr int kGlance = 25; // frames: half a second
    return {.name = name, .glance = kGlance, .manner = manner};
}

constexpr Habit kHabits[] = {
    {.name = "everything"}, // at once, and never a shield
    {.name = "ring", .shields = Habit::WithTheRing},
    {.name = "shields", .shields = Habit::AtALook},
    {.name = "charges", .charges = true},
    {.name = "arrows-kept", .fire = When::Fitting, .thunder = When::Fitting},
    {.name = "no-arrows", .fire = When::Never, .thunder = When::Never},
    {.name = "sends-back", .sendsBack = true},
    {.name = "reserves-late", .reserves = When::InNeed},
    {.name = "all-late", .fire = When::Fitting, .thunder = When::Fitting, .reserves = When::InNeed},
    {.name = "no-reserves", .reserves = When::Never},
    {.name = "shields-late", .reserves = When::InNeed, .shields = Habit::AtALook},
    {.name = "ring-late", .reserves = When::InNeed, .shields = Habit::WithTheRing},
    {.name = "ring-alone", .reserves = When::Never, .shields = Habit::WithTheRing},
    Only("only-potions", Habit::Down),
    Only("only-ring", Habit::WithTheRing),
    Only("only-ring-twice", Habit::TwiceForTheRing),
    Only("only-ring-slowly", Habit::InSlowMotion),
    Only("only-shield-7", Habit::Hammered, 7), // times a second
    Only("only-shield-3", Habit::Hammered, 16),
    Only("only-shield-2", Habit::Hammered, 28),
    {.name = "shield-1-and-all", .shields = Habit::Hammered, .glance = 50},
    Only("only-sword-5", Habit::SwordHammered, 10),
    Simple("no-orders", BattlePlayer::Manner::NoOrders),
    Simple("charges-alone", BattlePlayer::Manner::Charges),
    Simple("reserves-alone", BattlePlayer::Manner::Reserves),
    Simple("plays", BattlePlayer::Manner::Plays),
};
constexpr std::size_t kMost = 100; // stages

struct Sums
{
    Sum of[kMost][std::size(kHabits)];
};
Sums* sums = nullptr; // shared by all workers

bool IsChosen(const std::vector<std::string>& ids, std::string_view id)
{
    return ids.empty() || ids.front() == "all" || std::ranges::find(ids, id) != ids.end();
}

std::vector<const OriginalGameData_Stage*> OrdinaryStages(const Arguments& arguments)
{
    std::vector<const OriginalGameData_Stage*> stages;
    for (const auto& [id, row] : OrderedMap(GameDataManager::Instance().stageDict))
        if (row->bgmIdx == 0 && !row->wave2List.empty() && IsChosen(arguments.stages, id) && stages.size() < kMost)
            stages.push_back(row.get());
    return stages;
}

struct Verdict : BattleHost
{
    Verdict(Sum& sum, const HabitPlayer& player, std::string head) : sum(sum), player(player), head(std::move(head)) {}

    // Clean: nobody of the band fell, it kept most of its health, and hardly any of the reserves fell. Worth: in gold.
    void EndBattle(const BattleOutcome& outcome) override
    {
        int whole = 0, left = 0, fallen = 0, followers = 0;
        for (const Unit* unit : outcome.allList)
            if (!unit->battleSlotID.empty())
                followers += unit->hp <= 0;
            else
            {
                whole += unit->maxHP();
                left += std::max(unit->hp, 0);
                fallen += unit->hp <= 0;
            }
        constexpr int kVictory = 100, kSoldier = 16, kHealth = 46, kFollower = 8, kFire = 8, kThunder = 12,
                      kPotion = 16;
        const int health = whole > 0 ? left * 100 / whole : 0;
        const int value = (outcome.win ? kVictory : 0) - kSoldier * fallen - kHealth * (100 - health) / 100 -
                          kFollower * followers - kFire * player.fires - kThunder * player.thunders -
                          kPotion * player.potions;
        ++sum.fights;
        sum.won += outcome.win;
        sum.clean += outcome.win && fallen == 0 && health >= 70 && followers <= 1;
        sum.fallen += fallen;
        sum.followers += followers;
        sum.value += value;
        sum.parried += GameProcess::sInstance->parrying.LogCount();
        if (!head.empty())
            std::fprintf(stderr, "%s\t%d\t%d\t%d\t%d\t%.0f\t%d\t%d\t%d\t%d\n", head.c_str(), outcome.win, fallen,
                         health, followers, GameProcess::sInstance->playBatteTime, player.fires, player.thunders,
                         player.potions, value);
        _exit(0);
    }

    Sum& sum;
    const HabitPlayer& player;
    std::string head;
};

// In a copy of this process. Everybody has some arrows and potions.
[[noreturn]] void Fight(Host& host, const std::string& stage, const Habit& habit, Sum& sum, const std::string& head)
{
    constexpr int kLongest = 300 * 50; // frames
    GameProcess& battle = *GameProcess::sInstance;
    for (const auto& [skill, least, most] :
         {std::tuple(kPotionSkill, 1, 3), {kFireArrowSkill, 2, 3}, {kThunderArrowSkill, 1, 2}})
        Run().skillRemainCountDict[skill] = std::clamp(Run().skillRemainCountDict[skill], least, most);
    battle.StartBattle(stage, true, Run().unitList, true);
    host.Step(5);
    HabitPlayer player(battle, habit);
    Verdict verdict(sum, player, head);
    SetBattleHost(&verdict);
    for (int frames = 0; frames < kLongest; frames += habit.glance)
    {
        player.Pass(static_cast<float>(habit.glance) / 50);
        host.Step(habit.glance);
    }
    ++sum.fights;
    _exit(0);
}

} // namespace

void Habits::Prepare()
{
    void* shared = mmap(nullptr, sizeof(Sums), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED)
        throw std::bad_alloc();
    sums = new (shared) Sums();
}

bool Habits::Measure(Host& host, int fight)
{
    constexpr int kUsual = 2; // the first one is fought by who is fresh
    if (std::exchange(last, fight) == fight)
        return true;
    fights = std::exchange(chapter, Run().chapter) == Run().chapter ? fights + 1 : 1;
    if (fights != kUsual)
        return true;
    const auto stages = OrdinaryStages(arguments);
    const auto chapterOf = [](const OriginalGameData_Stage* stage) {
        return stage->value_storyEncounterPackageCondition_Chapter.from;
    };
    for (std::size_t i = 0; i < stages.size(); ++i)
        if (chapterOf(stages[i]) == chapter)
            for (std::size_t j = 0; j < std::size(kHabits); ++j)
                if (IsChosen(arguments.habits, kHabits[j].name))
                    FightInACopy(host, stages[i]->id, kHabits[j], sums->of[i][j]);
    return std::ranges::any_of(stages, [&](const auto* stage) { return chapterOf(stage) > chapter; });
}

void Habits::FightInACopy(Host& host, const std::string& stage, const Habit& habit, Sum& sum) const
{
    const std::string head = arguments.verbose ? Format("{0}\t{1}\t{2}", stage, getpid(), habit.name) : "";
    const pid_t copy = fork();
    if (copy == 0)
        Fight(host, stage, habit, sum, head);
    waitpid(copy, nullptr, 0);
}

bool Habits::Print(const Arguments& arguments)
{
    const auto stages = OrdinaryStages(arguments);
    std::vector<std::size_t> chosen;
    for (std::size_t j = 0; j < std::size(kHabits); ++j)
        if (IsChosen(arguments.habits, kHabits[j].name))
            chosen.push_back(j);
    if (stages.empty() || chosen.empty())
    {
        std::fprintf(stderr, "There is no such %s\n", chosen.empty() ? "habit" : "ordinary stage");
        return false;
    }
    std::printf(
        "Of 100 fights: won / won cleanly (nobody of the band fell, most of its health is left, and no more than "
        "one of the reserves fell).\nBest: what a fight was worth, in gold, more than by the first habit.\n\n| stage "
        "|");
    for (std::size_t j : chosen)
        std::printf(" %s |", kHabits[j].name);
    std::printf(" best |\n|---|");
    for (std::size_t j = 0; j <= chosen.size(); ++j)
        std::printf("---|");
    std::printf("\n");

    int all[std::size(kHabits)][7] = {};
    for (std::size_t i = 0; i < stages.size(); ++i)
    {
        const Sum(&of)[std::size(kHabits)] = sums->of[i];
        if (of[chosen.front()].fights == 0)
            continue;
        const auto worth = [&](std::size_t j) { return of[j].value / std::max(of[j].fights.load(), 1); };
        std::printf("| %s |", stages[i]->id.c_str());
        for (std::size_t j : chosen)
        {
            const int fights = std::max(of[j].fights.load(), 1);
            std::printf(" %d / %d |", of[j].won * 100 / fights, of[j].clean * 100 / fights);
            const int sum[] = {of[j].fights,    of[j].won,   of[j].clean,  of[j].fallen,
                               of[j].followers, of[j].value, of[j].parried};
            for (std::size_t k = 0; k < std::size(sum); ++k)
                all[j][k] += sum[k];
        }
        const std::size_t best = *std::ranges::max_element(chosen, {}, worth);
        std::printf(" %s %+d |\n", kHabits[best].name, worth(best) - worth(chosen.front()));
    }
    std::printf("\n| habit | fights | won | cleanly | fallen | of the reserves | parried | worth |\n"
                "|---|---|---|---|---|---|---|---|\n");
    for (std::size_t j : chosen)
    {
        const auto& [fights, won, clean, fallen, followers, value, parried] = all[j];
        const float n = static_cast<float>(std::max(fights, 1));
        std::printf("| %s | %d | %.0f %% | %.0f %% | %.1f | %.1f | %.1f | %.0f |\n", kHabits[j].name, fights,
                    100 * won / n, 100 * clean / n, fallen / n, followers / n, parried / n, value / n);
    }
    return true;
}
