/*
 * Fills an analytics event with parameters taken from the run, the exploration state and the
 * settings. The Add methods return the event, so calls can be chained; nothing goes out until
 * Send() passes the name and the collected list to the service. The list helpers at the top are
 * shared with the other events, which use them for texts parted by commas.
 */
#include "analytics/RunEvent.h"

#include "area/PlayData_Area.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameVersion.h"
#include "gamedata/OriginalGameData_Appellation.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "persistence/HiScores.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"

// The comma depends on the list, not on the entry: an empty entry at the start leaves no trace,
// while one after "a" gives "a,".
void AddToList(std::string& list, std::string_view entry) { list.append(list.empty() ? "" : ",").append(entry); }

std::string ListOf(const std::vector<std::string>& entries)
{
    std::string list;
    for (const std::string& entry : entries)
        AddToList(list, entry);
    return list;
}

RunEvent& RunEvent::AddReplayCount() { return Add("replaycount", GameSettings().GetInt("replayCount")); }
RunEvent& RunEvent::AddReplayCount2() { return Add("replaycount2", GameSettings().GetInt("replayCount2")); }

RunEvent& RunEvent::AddArea()
{
    // Without a chapter or an area the parameter is still added, with an empty text.
    const ExploreState& now = Explore();
    Add("chapterID", now.currentChapter ? now.currentChapter->id : "");
    return Add("areaID", now.currentArea ? now.currentArea->areaID : "");
}

static std::string Described(const PlayData_Unit& unit, const std::string& name)
{
    // Gives "name[30/40]2": health, most health and upgrade level.
    return name + "[" + ToText(unit.mHP) + "/" + ToText(unit.maxHP()) + "]" + ToText(unit.upgradeLv);
}

RunEvent& RunEvent::AddPossessions(UnitName by)
{
    const RunData& run = *ReadRun();
    Add("fatigue", run.fatigue()).Add("potion", run.potion()).Add("powder", run.powder()).Add("gold", run.gold());
    for (std::size_t i = 0; i < run.unitList.size(); ++i)
    {
        const PlayData_Unit& unit = *run.unitList[i];
        // The keys differ as well as the names: "unitdesc_0" goes with the name, "unit_desc_0"
        // with the ID. The number is the unit's place in unitList.
        if (by == UnitName::Name)
            Add("unitdesc_" + ToText(i), Described(unit, unit.originalGameData->name));
        else
            Add("unit_desc_" + ToText(i), Described(unit, unit.originalGameData->id));
    }
    // Slots with nothing left are skipped. The key holds the slot's data ID, and the value is its
    // men if it accumulates, otherwise its calls.
    for (const auto& [id, slot] : run.battleSlotDict)
        if (run.GetBattleSlotUnitAndCallCount(id) >= 1)
            Add("battleslot_" + slot->originalDataID,
                slot->originalGameData->accumulate ? slot->mUnitCount : slot->callCount);
    return Add("upgrade", Upgrades());
}

std::string RunEvent::Upgrades()
{
    std::string codes;
    // An upgrade below level 1 isn't looked up, and one whose row isn't found adds no code.
    for (const auto& [upgrade, level] : ReadRun()->UpgradeLvDict)
        if (const auto row = level < 1 ? nullptr : GameDataManager::Instance().GetUpgradeData(upgrade, level, true))
            AddToList(codes, row->logCode);
    return codes;
}

RunEvent& RunEvent::AddRelics()
{
    std::string relics;
    // Each relic is its code and count, so two relics read like "a:1,b:3".
    for (const auto& [id, relic] : ReadRun()->relicDict)
        AddToList(relics, relic->originalGameData->logCode + ":" + ToText(relic->count));
    return Add("relic", relics);
}

// Titles, then the achievements that this run has earned for the first time.
RunEvent& RunEvent::AddTitles()
{
    std::string titles;
    // A title whose data isn't found is left out, so the list can be shorter than the titles held.
    for (const auto& title : ReadRun()->appellationList)
        if (const auto row = GameDataManager::Instance().GetAppellation(title->originalGameDataID, true))
            AddToList(titles, row->logCode);
    // The prefix tells achievement numbers from the title codes in the same list: achievement 7 is
    // "nac7".
    for (int achievement : ReadRun()->newAchievementList)
        AddToList(titles, "nac" + ToText(achievement));
    return Add("appellation", titles);
}

RunEvent& RunEvent::AddModes() { return Add("mode", HiScores::GetCurrentHistory_Mode()); }
RunEvent& RunEvent::AddVersion() { return Add("ver", GetAllVerStr(false)); }
// Returns nothing, so it has to end the chain.
void RunEvent::Send() { GameAnalytics().LogEvent(name, paramList); }
