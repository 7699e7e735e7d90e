/*
 * Builds the semicolon-separated rows of the play log. OfRun() reads the exploration state and the
 * run and puts time, place, supplies, party and tallies before the two content texts; Plain()
 * gives just these texts. Header() names the columns, so its order and that of OfRun() must change
 * together. Small helpers turn each collection of the run into a single column.
 */
#include "analytics/PlayLogRow.h"

#include "area/PlayData_Area.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"

#include <cmath>

using Site = PlayData_SiteInArea;

// Entries within a column are parted by commas, because a semicolon would start a new column.
static constexpr std::string_view kBetween = ",   ";

static void Add(std::string& list, std::string_view entry, std::string_view between = kBetween)
{
    list.append(list.empty() ? "" : between).append(entry);
}

std::string PlayLogRow::Header()
{
    // The first 18 names match what OfRun() writes before the content. Four content columns follow
    // for two texts: semicolons inside those texts aren't escaped and so fill the further ones.
    return "time(s);ChapaterID;AreaID;SiteID;Chapter;위치;날씨;피로도;포션;미스릴;골드;기사들;병사들;유물;호칭;"
           "업그레이드현황;"
           "태그;EnemyTagKill;Play내용;Play내용2;Play내용3;Play내용4";
}

std::string PlayLogRow::Plain(std::string_view content, std::string_view content2)
{
    return std::string(content).append(";").append(content2);
}

// ---- the columns -------------------------------------------------------------------------------------------------

static int StepsToFirst(const Site& site)
{
    // Counts the links back to the start, so the first site gives 0 and the fourth gives 3.
    int steps = 0;
    for (const Site* at = site.prevSite; at; at = at->prevSite)
        ++steps;
    return steps;
}

std::string PlayLogRow::Position()
{
    const Site* here = Explore().currentSite;
    if (!here)
        return "?";
    if (here->mainRoute())
        return "m" + ToText(StepsToFirst(*here));
    // Walks back to the first site of the side route, counting the sites on the way. For the third
    // site of a lower route that leaves main site 2, it takes two steps back, reaches 3 and gives
    // "m2 - d3".
    int steps = 1;
    const Site* from = here;
    for (; from->prevSite && !from->prevSite->mainRoute(); from = from->prevSite)
        ++steps;
    const Site* fork = from->prevSite;
    // The route has no main site before it, so neither the fork nor the side is known; the text
    // says "m?" and uses "d".
    if (!fork)
        return "m? - d" + ToText(steps);
    return "m" + ToText(StepsToFirst(*fork)) + (fork->subRoute_Up == from ? " - u" : " - d") + ToText(steps);
}

static std::string Soldiers()
{
    std::string list;
    for (const auto& unit : ReadRun()->unitList)
        Add(list, Format("{0}[{1}/{2}] {3}", unit->originalGameData->name, unit->mHP, unit->maxHP(),
                         unit->originalUnitDataID));
    return list;
}

static std::string Followers()
{
    std::string list;
    for (const auto& [id, slot] : ReadRun()->battleSlotDict)
    {
        const OriginalGameData_BattleSlot& row = *slot->originalGameData;
        // A slot that accumulates counts its men, any other the calls it has left; the suffix
        // tells which. Slots with nothing left are skipped.
        const int left = row.accumulate ? slot->mUnitCount : slot->callCount;
        if (left >= 1)
            Add(list, row.text + ":" + ToText(left) + (row.accumulate ? "명" : "회"));
    }
    return list;
}

static std::string Relics()
{
    std::string list;
    for (const auto& [id, relic] : ReadRun()->relicDict)
        Add(list, id);
    return list;
}

static std::string Titles()
{
    std::string list;
    for (const auto& title : ReadRun()->appellationList)
        Add(list, title->originalGameDataID);
    // Achievements are added with a bare comma, titles with the wide one: titles T1 and T2 and
    // achievement 5 give "T1,   T2,ac_5".
    for (int achievement : ReadRun()->newAchievementList)
        Add(list, "ac_" + ToText(achievement), ",");
    return list;
}

static std::string Upgrades()
{
    std::string list;
    // Levels below 1 are never looked up, and an upgrade without a row for its level is passed
    // over.
    for (const auto& [upgrade, level] : ReadRun()->UpgradeLvDict)
        if (const auto row = level < 1 ? nullptr : GameDataManager::Instance().GetUpgradeData(upgrade, level, false))
            Add(list, row->name);
    return list;
}

static std::string Counts(const OrderedMap<std::string, int>& counts)
{
    std::string list;
    // Names whose count has fallen to 0 or below are left out.
    for (const auto& [name, count] : counts)
        if (count >= 1)
            Add(list, name + ":" + ToText(count), ", ");
    return list;
}

std::string PlayLogRow::OfRun(std::string_view content, std::string_view content2, double secondsPlayed)
{
    const ExploreState& now = Explore();
    const RunData& run = *ReadRun();
    const Site* site = now.currentSite;
    // Time is rounded to whole seconds, so 12.6 becomes 13. The chapter ID is empty if there is no
    // chapter, and still keeps its column.
    std::string row = ToText(static_cast<std::int64_t>(std::llround(secondsPlayed))) + "; " +
                      (now.currentChapter ? now.currentChapter->id : "");
    // The order here is the order of the columns. Missing values become an empty text or "?", so
    // that those behind them don't shift.
    for (const std::string& column :
         {now.currentArea ? now.currentArea->areaID : "", site ? site->siteID : "?", ToText(run.chapter), Position(),
          std::string(NameOf(now.weather)), ToText(run.fatigue()), ToText(run.potion()), ToText(run.powder()),
          ToText(run.gold()), Soldiers(), Followers(), Relics(), Titles(), Upgrades(), Counts(run.tagDict),
          Counts(run.killEnemyTagCountDict), std::string(content), std::string(content2)})
        row.append(";").append(column);
    return row;
}
