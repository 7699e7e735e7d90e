#include "Figures.h"

#include "Ending.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <set>
#include <sstream>
#include <string>

static int Percent(int part, int whole) { return whole > 0 ? (part * 100 + whole / 2) / whole : 0; }

void Figures::Add(const Ending& ending)
{
    const bool cleared = ending.kind == Ending::Cleared;
    ++all.journeys;
    all.cleared += cleared;
    if (!cleared)
        ++lostInChapter[std::clamp(ending.chapter, 0, 3)];
    minutes += ending.minutes;
    readingMinutes += ending.readingMinutes;
    clearedMinutes += cleared ? ending.minutes + ending.readingMinutes : 0;
    battles += ending.battles;
    fatigue += ending.fatigue;
    waits.push_back(ending.longestWait);
    driven += ending.lostInARow >= 3;
    ordinary += ending.ordinary;
    wonByReserves += ending.wonByReserves;
    wonByCharges += ending.wonByCharges;
    for (int chapter = 0; chapter <= std::clamp(ending.chapter, 0, 3); ++chapter)
    {
        ++reached[chapter];
        gold[chapter] += ending.gold[chapter];
        powder[chapter] += ending.powder[chapter];
        followers[chapter] += ending.followers[chapter];
    }
    std::istringstream ids(ending.had);
    for (std::string id; ids >> id;)
    {
        hadBySeed[ending.seed].insert(id);
        ++had[id].journeys;
        had[id].cleared += cleared;
    }
}

void Figures::PrintHead()
{
    std::puts("| road | player | journeys | cleared | lost in chapter 1 | 2 | 3 | minutes | with reading "
              "| of the cleared | battles | third defeat | gold left | powder left | fatigue | longest wait | worst |\n"
              "|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|");
}

void Figures::PrintRow(std::string_view road, std::string_view player) const
{
    const int n = std::max(all.journeys, 1);
    std::vector<float> sorted = waits.empty() ? std::vector{0.0f} : waits;
    std::ranges::sort(sorted);
    std::printf("| %s | %s | %d | %d %% | %d %% | %d %% | %d %% | %.0f | %.0f "
                "| %.0f | %.1f | %d %% | %.0f | %.0f | %.0f | %.0f | %.0f |\n",
                std::string(road).c_str(), std::string(player).c_str(), all.journeys, Percent(all.cleared, n),
                Percent(lostInChapter[1], n), Percent(lostInChapter[2], n), Percent(lostInChapter[3], n), minutes / n,
                (minutes + readingMinutes) / n, clearedMinutes / std::max(all.cleared, 1), battles / n,
                Percent(driven, n), gold[0] / n, powder[0] / n, fatigue / n, sorted[sorted.size() / 2], sorted.back());
}

void Figures::PrintShares(std::string_view title, const std::vector<std::string>& ids) const
{
    std::vector<std::pair<int, std::string>> shares;
    for (const std::string& id : std::set(ids.begin(), ids.end()))
        shares.emplace_back(had.contains(id) ? Percent(had.at(id).journeys, all.journeys) : 0, id);
    std::ranges::sort(shares, std::greater());
    std::printf("- %s:", std::string(title).c_str());
    for (const auto& [share, id] : shares)
        std::printf(" %s %d%s", id.c_str(), share, &id == &shares.back().second ? "\n" : ",");
}

void Figures::PrintPurses() const
{
    const auto print = [&](const char* title, const double(&sums)[4]) {
        std::printf("%s %.0f, %.0f, %.0f", title, sums[1] / std::max(reached[1], 1), sums[2] / std::max(reached[2], 1),
                    sums[3] / std::max(reached[3], 1));
    };
    print("- Carried on the marches of chapter 1, 2 and 3: gold", gold);
    print("; powder", powder);
    print("; followers", followers);
    std::printf("\n");
}

void Figures::PrintModes() const
{
    std::printf("- Cleared with:");
    const char* comma = "";
    for (const auto& row : GameDataManager::Instance().gameModeList)
        if (const auto count = had.find(row->id); count != had.end())
        {
            std::printf("%s %s %d", comma, row->id.c_str(), Percent(count->second.cleared, count->second.journeys));
            comma = ",";
        }
    std::printf("\n");
}

// Every journey that comes so far passes it: a village, or a lord who is fought until he falls.
static bool IsLandmark(const OriginalGameData_Site& site)
{
    const bool isVillage = !site.excute_RegisterEncounter_before.empty();
    return isVillage || (!site.failEncounters.empty() && site.failEncounters.front().starts_with("again_"));
}

void Figures::PrintChoices() const
{
    const GameDataManager& data = GameDataManager::Instance();
    std::vector<std::string> soldiers, relics, upgrades, unmet;
    for (const auto& row : data.unitList)
        if (row->costGold > 0 && !row->otherPositionUnitID.empty() && row->useStartSelectUnit)
            soldiers.push_back(row->id);
    for (const auto& row : data.relicList)
        if (row->condition_ModeID.empty() || had.contains(row->id)) // the others appear once their mode is earned
            relics.push_back(row->id);
    for (const auto& [name, levels] : data.upgradeDict)
        if (levels.begin()->second->ableUpgrade)
            upgrades.push_back(name);
    std::printf(
        "- Of 100 fights after the first, great foes aside, are won by reserves alone %d, by charges alone %d\n",
        Percent(wonByReserves, ordinary), Percent(wonByCharges, ordinary));
    PrintPurses();
    PrintModes();
    PrintShares("Soldiers", soldiers);
    PrintShares("Relics", relics);
    PrintShares("Upgrades", upgrades);

    std::set<std::string> encounters, doors;
    for (const auto& [site, row] : data.siteDict)
        encounters.insert(row->encounterIDs.begin(), row->encounterIDs.end());
    for (const auto& [place, row] : data.placeDict)
        for (const auto* behind :
             {&row->button1encounters, &row->button2encounters, &row->button3encounters, &row->button4encounters})
            doors.insert(behind->begin(), behind->end());
    encounters.insert(doors.begin(), doors.end());
    std::printf("- Never met:");
    for (const std::string& id : encounters)
        if (!had.contains(id))
            std::printf(" %s", id.c_str());
    std::printf("\n");

    for (const auto& [area, row] : data.areaDict)
    {
        std::vector<std::string> ends = row->endSiteIDs;
        ends.push_back(row->startSite);
        for (const std::string& site : ends)
            for (const std::string& id : data.GetSiteData(site, true)->encounterIDs)
                encounters.erase(id);
    }
    PrintShared("beginnings and ends of chapters aside", encounters);
    for (const auto& [site, row] : data.siteDict)
        if (IsLandmark(*row))
            doors.insert(row->encounterIDs.begin(), row->encounterIDs.end());
    std::erase_if(encounters, [&](const std::string& id) { return doors.contains(id); });
    PrintShared("villages and lords aside, too", encounters);
}

void Figures::PrintShared(std::string_view title, const std::set<std::string>& encounters) const
{
    int shared = 0, met = 0;
    std::set<std::string> before;
    for (const auto& [seed, ids] : hadBySeed)
    {
        std::set<std::string> here;
        std::ranges::set_intersection(ids, encounters, std::inserter(here, here.end()));
        for (const std::string& id : here)
            shared += before.contains(id);
        met += before.empty() ? 0 : static_cast<int>(here.size());
        before = here;
    }
    std::printf("- Of 100 encounters the journey before had met %d, %s\n", Percent(shared, met),
                std::string(title).c_str());
}
