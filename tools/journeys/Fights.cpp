#include "Fights.h"

#include "Ending.h"
#include "Traveller.h"
#include "area/PlayData_SiteInArea.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/core/Host.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "screens/stores/StoreMenu.h"
#include "units/Unit.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <utility>

bool Fights::Note()
{
    const bool ran = std::exchange(runs, Explore().playing == Playing::Battle), begins = runs && !ran;
    ending.battles += begins;
    if (begins)
        fought = Explore().encounter;
    if (tells && ran && !runs)
        std::fprintf(stderr, "      %s %s\n", Explore().winSite ? "won" : "lost", fought.c_str());
    CountDefeats();
    CountLeftBehind();
    return begins;
}

void Fights::CountDefeats()
{
    if (std::exchange(fails, Run().failcount) != Run().failcount)
    {
        ending.lostInARow = std::max(ending.lostInARow, ++defeats);
        if (tells)
            std::fprintf(stderr, "      %d lost in a row\n", defeats);
    }
    else if (StoreMenu::shown || Explore().currentPlace || Run().winningstreak_count > 0 || IsHelped())
        defeats = 0;
}

// Those who lay at 0 health when the band marched on
void Fights::CountLeftBehind()
{
    const auto lostNow = static_cast<int>(Run().spiritUnitList.size()), left = lostNow - std::exchange(lost, lostNow);
    if (tells && left > 0 && Explore().phase == Phase::March)
        std::fprintf(stderr, "      left behind %d, with %d potions and %d gold\n", left, Run().potion(), Run().gold());
}

// By a story or a relic: a bed, or a potion
bool Fights::IsHelped()
{
    constexpr int kNap = 10;
    const int potionsBefore = std::exchange(potions, Run().potion());
    const int fatigueBefore = std::exchange(fatigue, Run().fatigue());
    return potions > potionsBefore || fatigue <= fatigueBefore - kNap;
}

// ---- what others would have made of them -------------------------------------------------------------------------

void Fights::TryWithoutThought()
{
    if (std::exchange(tried, ending.battles) == ending.battles || !IsOrdinary())
        return;
    const bool reserves = WouldWin(BattlePlayer::Manner::Reserves);
    const bool charges = WouldWin(BattlePlayer::Manner::Charges);
    ++ending.ordinary;
    ending.wonByReserves += reserves;
    ending.wonByCharges += charges;
    if (tells)
        std::fprintf(stderr, "      %s: reserves alone %s, charges alone %s\n", Explore().encounter.c_str(),
                     reserves ? "win" : "lose", charges ? "win" : "lose");
}

// From the second on, without the great foes
bool Fights::IsOrdinary() const
{
    const OriginalGameData_Site* row = Explore().currentSite->originalGameData.get();
    return ending.battles > 1 && row && !Contains(row->autoTag_Win, "greatfoe") &&
           (row->failEncounters.empty() || !row->failEncounters.front().starts_with("again_"));
}

bool Fights::NeedsReserves() { return !WouldWin(BattlePlayer::Manner::Plays, When::Never, true); }

// In a copy of this process, so that the journey goes on from here. Cleanly: with nobody fallen.
bool Fights::WouldWin(BattlePlayer::Manner manner, When reserves, bool cleanly)
{
    struct Verdict : BattleHost
    {
        explicit Verdict(bool cleanly) : cleanly(cleanly) {}
        void EndBattle(const BattleOutcome& outcome) override
        {
            const bool fell = std::ranges::any_of(outcome.allList, [](const Unit* unit) { return unit->hp <= 0; });
            _exit(outcome.win && !(cleanly && fell));
        }
        bool cleanly;
    };
    constexpr int kLongest = 600; // half seconds
    const pid_t copy = fork();
    if (copy == 0)
    {
        Verdict verdict(cleanly);
        SetBattleHost(&verdict);
        BattlePlayer player(*GameProcess::sInstance, manner);
        player.reserves = reserves;
        for (int i = 0; i < kLongest; ++i)
        {
            player.Act();
            host.Step(Traveller::kFramesBetweenActs);
        }
        _exit(false);
    }
    int status = 0;
    return copy > 0 && waitpid(copy, &status, 0) == copy && WIFEXITED(status) && WEXITSTATUS(status) == 1;
}
