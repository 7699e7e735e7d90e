/*
 * Reports the start and the result of a battle as analytics events. Both entry points ask
 * AnalyticsGate first and then fill a RunEvent through shared helpers for stage, course and party.
 * The start adds waiting followers and the relics that work in battle; the result adds the kinds
 * of soldier fates and the relics used. A result is sent as two events, the second with the damage
 * and hit totals of each foe.
 */
#include "analytics/BattleEvents.h"

#include "analytics/AnalyticsGate.h"
#include "analytics/RunEvent.h"
#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "battle/SoldierFates.h"
#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"

// ---- what both events share --------------------------------------------------------------------------------------

static void AddStage(RunEvent& event, const GameProcess& battle)
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    // Without a current site the parameter is still sent, with an empty text.
    event.Add("chapter", ReadRun()->chapter).Add("currentSite", site ? site->siteID : "").Add("stage", battle.stageID);
}

static void AddCourse(RunEvent& event, const GameProcess& battle)
{
    // Rain wins over wind if both are set.
    event.Add("weather", battle.rain() ? "rain" : battle.wind() ? "wind" : "normal").Add("wave", battle.currentWave);
    event.Add("useSkill_Thunder", battle.useArrowThunder).Add("useSkill_Fire", battle.useArrow_Fire);
    // The difference to the stock at the start: 5 potions then and 3 now give 2.
    event.Add("usePotion", battle.startPotion - ReadRun()->potion());
}

static std::string LineOf(const SoldierFates::Line& fate, const PlayData_Unit& soldier)
{
    // Gives for example "text    30->12": first the health held by the run's unit, then the one
    // its fate states.
    std::string line = fate.text;
    return line.append("    ").append(ToText(soldier.mHP)).append("->").append(ToText(fate.hp));
}

// The battle has lost somebody: a fault of the game.
static void LogMissing(const SoldierFates& fates, int found, int expected)
{
    std::string lines;
    for (const auto& soldier : ReadRun()->unitList)
        if (SoldierFates::HasLine(*soldier))
            lines += "\n" + LineOf(fates.LineOf(*soldier), *soldier);
    LogError(Format("숫자안맞음 : {0}/{1}", found, expected));
    LogError(lines);
    for (const auto& soldier : ReadRun()->unitList)
        LogError(soldier->originalUnitDataID);
}

static void AddParty(RunEvent& event, const GameProcess& battle)
{
    const SoldierFates fates(battle);
    // Only soldiers with a line take a number, so the keys run on without gaps: unitdesc_0,
    // unitdesc_1 and so on. Each fate that was found adds one to the second count, and the two
    // must be equal at the end.
    int lines = 0, found = 0;
    for (const auto& soldier : ReadRun()->unitList)
        if (SoldierFates::HasLine(*soldier))
        {
            const SoldierFates::Line fate = fates.LineOf(*soldier);
            event.Add("unitdesc_" + ToText(lines++), LineOf(fate, *soldier));
            found += fate.found;
        }
    if (found != lines)
        LogMissing(fates, found, lines);
}

// ---- the beginning -----------------------------------------------------------------------------------------------

static void AddWaiting(RunEvent& event, const GameProcess& battle)
{
    int lines = 0;
    for (const auto& [id, slot] : ReadRun()->battleSlotDict)
    {
        // There may be no entry for a slot, hence the null check. Slots that don't accumulate are
        // left out, and the number in the key rises only for those written.
        const auto* waiting = battle.waitBattleUnitList.Get(id);
        if (slot->originalGameData->accumulate && waiting && !waiting->empty())
            event.Add("battleslot_" + ToText(lines++), id + "  " + ToText(waiting->size()) + "명");
    }
}

static std::string RelicsForBattle()
{
    std::string codes;
    // Here the relics owned are listed, if they work in battle; the result event lists the ones
    // used instead.
    for (const auto& [id, relic] : ReadRun()->relicDict)
        if (relic->originalGameData->inBattle)
            AddToList(codes, relic->originalGameData->logCode);
    return codes;
}

void BattleEvents::Log_FireBase_BattleStart(const GameProcess& battle)
{
    // A closed gate also skips AddParty, so the check for missing soldiers, with its error lines,
    // happens only when the event is built.
    if (!AnalyticsGate::IsOpen())
        return;
    RunEvent event("BattleStart");
    event.Add("replayCount", GameSettings().GetInt("replayCount"));
    AddStage(event, battle);
    AddCourse(event, battle);
    AddParty(event, battle);
    AddWaiting(event, battle);
    event.Add("upgrade", RunEvent::Upgrades()).AddVersion().Add("relic", RelicsForBattle()).AddModes().Send();
}

// ---- the end -----------------------------------------------------------------------------------------------------

// "Enemy_Raider,35,Enemy_Raider_rush,12": what each kind of foe has done, its rushes apart
static std::string Totals(const BattleLog& log, int BattleLog::Attacks::*deed)
{
    // The member pointer picks the tally to be listed, so one loop serves damage and counts alike.
    // Tallies below 1 are left out, and attacks without a known enemy stand under "none" or
    // "none_rush". Names and numbers are parted by the same comma, so the text has to be read in
    // pairs.
    std::string totals;
    for (const BattleLog::Attacks& attacks : log.AllAttacks())
        if (attacks.*deed >= 1)
        {
            AddToList(totals, attacks.enemy ? attacks.enemy->id : "none");
            totals.append(attacks.rushing ? "_rush," : ",").append(ToText(attacks.*deed));
        }
    return totals;
}

static void AddOutcome(RunEvent& event, const GameProcess& battle, bool win)
{
    // Both result events start with these parameters, so that the two can be matched with each
    // other.
    event.Add("replayCount", GameSettings().GetInt("replayCount")).Add("result", win ? "Win" : "Fail");
    AddStage(event, battle);
    event.Add("playtime", battle.playBatteTime);
}

static void SendDamage(const GameProcess& battle, bool win)
{
    using Attacks = BattleLog::Attacks;
    // Has the same name as the event sent just before it and is told apart by its parameters. The
    // gate isn't asked again here, so the caller must have done it.
    RunEvent event("BattleResult");
    AddOutcome(event, battle, win);
    event.Add("totalDamage", Totals(battle.log, &Attacks::damage));
    event.Add("totalDamage_militiaShield", Totals(battle.log, &Attacks::damage_MilitiaShield));
    event.Add("totalDamage_militiaNoShield", Totals(battle.log, &Attacks::damage_MilitiaNoShield));
    event.Add("totalCount", Totals(battle.log, &Attacks::count));
    event.Add("totalCount_militiaShield", Totals(battle.log, &Attacks::count_MilitiaShield));
    event.Add("totalCount_militiaNoShield", Totals(battle.log, &Attacks::count_MilitiaNoShield));
    event.Add("parryingSuccessCount", battle.parrying.LogCount()).Send();
}

void BattleEvents::Log_FireBase_BattleResult(const GameProcess& battle, bool win)
{
    if (!AnalyticsGate::IsOpen())
        return;
    RunEvent event("BattleResult");
    AddOutcome(event, battle, win);
    AddCourse(event, battle);
    AddParty(event, battle);
    // The fates are a temporary that is gone after this line; the list is held as a vector of its
    // own.
    const std::vector<std::string> kinds = SoldierFates(battle).Kinds();
    for (std::size_t i = 0; i < kinds.size(); ++i)
        event.Add("battleslot_" + ToText(i), kinds[i]);
    event.Add("upgrade", RunEvent::Upgrades()).AddVersion().Add("relic", ListOf(battle.useRelicList)).AddModes().Send();
    SendDamage(battle, win);
}
