#include "explore/BattleReturn.h"

#include "area/PlayData_SiteInArea.h"
#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Memory.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/SiteQueue.h"
#include "framework/ConsoleManager.h"
#include "framework/ErrorLog.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Site.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "units/Unit.h"

void BattleReturn::EndBattle(const BattleOutcome& outcome)
{
    const bool win = outcome.win || outcome.comesAgain; // nobody was defeated
    const bool nobodyIsLeft = !win && outcome.unitList.empty() && outcome.runaway_unitList.empty();
    ++SafeModeManager::playBattleCount;
    ConsoleManager::instance().Log(std::string("EndBattle - win:") + (win ? "True" : "False"), true, Colour::white);

    ReturnFreeMemory(); // before the pictures of what follows need some
    journey.Screen().ShowEndOfBattle();
    BattleHostNow().Wind2(false); // a gust of the battle
    Run().killBattleSlotUnitCountDict_lastBattle.clear();
    TakeHealth(outcome);
    TakeFallen(outcome);
    DismissSlotsOfRelics();
    TakeKilled(outcome);
    TakeForgotten(outcome);

    Tell(&MarchWatcher::Request_EndBattle, outcome.stageID, win); // the dead fall before a camp closes the ranks
    if (outcome.comesAgain)
        journey.PlayEncounter(SiteQueue::Take()); // and what follows it waits
    else
        GoOn(win, nobodyIsLeft);
    RunHostNow().SendLog(win ? "전투 - 승리" : "전투 - 패배",
                         GameProcess::sInstance ? GameProcess::sInstance->lastBattleLogText : "", true);
    RunHostNow().TutorialEvent(eTutorialEvent::BattleEnds);
    GameModes::CheckAndProcessNewMode();
}

// ---- the party ----------------------------------------------------------------------------------------------------

static void SetHP(const Unit& fighter, int hp)
{
    if (const auto soldier = Run().GetUnitData(fighter.playDataUniqueID))
        soldier->SetHP(hp);
}

void BattleReturn::TakeHealth(const BattleOutcome& outcome)
{
    for (const auto* list : {&outcome.unitList, &outcome.runaway_unitList})
        for (const Unit* fighter : *list)
            if (fighter->hp > 0)
                SetHP(*fighter, fighter->hp);
}

// Who follows the band has no record of his own: the battle slots count them.
static OrderedMap<std::string, int> Followers(const std::vector<Unit*>& fighters)
{
    OrderedMap<std::string, int> followers;
    for (const Unit* fighter : fighters)
    {
        if (fighter->battleSlotID.empty())
            continue;
        const auto slot = GameDataManager::Instance().GetBattleSlotData(fighter->battleSlotID, true);
        if (slot && slot->accumulate)
            ++followers[fighter->battleSlotID];
    }
    return followers;
}

void BattleReturn::TakeFallen(const BattleOutcome& outcome)
{
    for (const Unit* fighter : outcome.deadunitList)
        if (const auto soldier = Run().GetUnitData(fighter->playDataUniqueID))
        {
            soldier->SetHP(0);
            std::erase(UntoldBattles().fallenUnits, soldier->originalUnitDataID); // of an earlier fight
            UntoldBattles().fallenUnits.push_back(soldier->originalUnitDataID);
        }
    for (const auto& [slot, count] : Followers(outcome.deadunitList))
        CountWounded(slot, count);
}

// The march must still find them in the party.
void BattleReturn::TakeKilled(const BattleOutcome& outcome)
{
    for (const auto& [slot, count] : Followers(outcome.deadAndKillUnitList))
        NoteLoss(slot, count, count);
    for (const Unit* fighter : outcome.deadAndKillUnitList)
    {
        if (const auto soldier = Run().GetUnitData(fighter->playDataUniqueID))
        {
            std::erase(UntoldBattles().fallenUnits, soldier->originalUnitDataID);
            UntoldBattles().killedUnits.push_back(soldier->originalUnitDataID);
        }
        Tell(&MarchWatcher::Request_EndBattle_KillUnit, fighter->playDataUniqueID);
        Run().RemoveUnit(fighter->playDataUniqueID, true);
    }
}

// Nobody should be missing in the lists. Whoever is takes his health back all the same.
void BattleReturn::TakeForgotten(const BattleOutcome& outcome)
{
    for (const auto& soldier : Run().unitList)
    {
        auto isHe = [&](const Unit* fighter) { return fighter->playDataUniqueID == soldier->uniqueID; };
        auto holdsHim = [&](const std::vector<Unit*>* list) { return std::ranges::any_of(*list, isHe); };
        const auto lists = {&outcome.unitList, &outcome.deadunitList, &outcome.deadAndKillUnitList,
                            &outcome.runaway_unitList};
        if (std::ranges::any_of(lists, holdsHim))
            continue;
        if (soldier->hp() == 0 && std::ranges::none_of(outcome.allList, isHe))
            continue; // he lay there already
        for (const Unit* fighter : outcome.allList)
            if (isHe(fighter))
                soldier->SetHP(fighter->hp);
        ConsoleLogError("3 + 로그바!! HP이상할듯 - " + soldier->originalUnitDataID); // the battle's log tells more
    }
}

// ---- battle slots -------------------------------------------------------------------------------------------------

// What a relic has called stays for one battle.
void BattleReturn::DismissSlotsOfRelics()
{
    for (const auto& [id, relic] : GameDataManager::Instance().relicDict)
        if (!relic->callBattleSlotID.empty())
            Run().battleSlotDict.erase(relic->callBattleSlotID);
}

// How many of the wounded die: rows of (wounded from, to, dead at least, at most), of which the first that fits counts.
static int DrawDead(const std::vector<int>& rows, int wounded)
{
    if (rows.empty())
        return wounded;
    for (std::size_t i = 0; i + 3 < rows.size(); i += 4)
        if (rows[i] <= wounded && wounded <= rows[i + 1])
            return std::clamp(RandomInt(rows[i + 2], rows[i + 3] + 1), 0, wounded);
    return 0;
}

void BattleReturn::CountWounded(const std::string& battleSlotID, int wounded)
{
    const std::vector<int>& rows =
        GameDataManager::Instance().GetBattleSlotData(battleSlotID, true)->deadCountInBattles;
    const int dead = DrawDead(rows, wounded);
    Run().AddBattleSlotUnitAndCallCount(battleSlotID, wounded - dead);
    NoteLoss(battleSlotID, wounded, dead);
}

void BattleReturn::NoteLoss(const std::string& battleSlotID, int wounded, int dead)
{
    UntoldBattles().NoteLoss(battleSlotID, wounded, dead);
    Tell(&MarchWatcher::Request_EndBattle_DeadBattleSlot, battleSlotID, wounded, dead);
    Run().CheckAndAddBattleSlotUnitAndCallCount(battleSlotID, dead);
    Run().killBattleSlotUnitCountDict_lastBattle[battleSlotID] += dead;
}

// ---- the run ------------------------------------------------------------------------------------------------------

// A lost run ends here: nothing that the site still holds may play over its end. A defeat counts before the party goes
// on: the camp may follow at once, and saves the run.
void BattleReturn::GoOn(bool win, bool nobodyIsLeft)
{
    Explore().SetWinSite(win);
    if (!win)
        TireOfDefeat();
    if (nobodyIsLeft)
        journey.GameOver_Battle();
    else
        journey.EndSite(true);
}

void BattleReturn::TireOfDefeat()
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    const auto row = site ? site->originalGameData : nullptr;
    const bool isOwn = row && row->fatigue_FailBattle != kNoLimit;
    Run().SetFatigue(Run().fatigue() + (isOwn ? row->fatigue_FailBattle : Run().playerData->fatigue_FailBattle));
}
