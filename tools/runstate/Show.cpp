/*
 * Prints the state of a run and the contents of rewards, stores and places as plain lines on
 * standard output. ShowRun goes through the run from its numbers to its lists, and hands lists and
 * maps to ShowList and ShowMap, which keep one form for them all. Rewards, stores and places are
 * built from their id just to be read. Of all these only ShowNotices changes the run.
 */
#include "Show.h"

#include "engine/core/Text.h"
#include "runstate/PlayData_Appellation.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

#include <iostream>

// An empty list leaves no line at all, not even its name, so a young run prints briefly.
static void ShowList(std::string_view name, const std::vector<std::string>& texts)
{
    if (texts.empty())
        return;
    std::cout << name << ":";
    for (const std::string& text : texts)
        std::cout << " " << text;
    std::cout << "\n";
}

// Turns each entry into "key=value" and leaves the printing to ShowList. Read gets key and value
// and picks what is shown, so that a map of objects can show a count; its result must be something
// ToText takes.
template <class Values, class Read>
static void ShowMap(std::string_view name, const Values& values, Read read)
{
    std::vector<std::string> texts;
    for (const auto& [key, value] : values)
        texts.push_back(key + "=" + ToText(read(key, value)));
    ShowList(name, texts);
}

static void ShowUnit(const PlayData_Unit& unit)
{
    // The number is padded to three places to keep the names in line. Whoever has no militiaPos is
    // listed with the archers.
    std::cout << Format("  {0,3} {1} {2}/{3}{4}{5}\n", unit.uniqueID, unit.originalUnitDataID, unit.hp(), unit.maxHP(),
                        unit.militiaPos ? "" : ", with the archers", unit.isUpgrade() ? ", upgraded" : "");
}

void ShowRun(const UserDataManager& run)
{
    auto asIs = [](const auto&, const auto& value) { return value; };
    std::cout << Format("player data {0}, chapter {1}, day {2}, score {3}\n", run.playerDataID, run.chapter, run.day,
                        run.GetScore());
    std::cout << Format("gold {0}, powder {1}, fatigue {2} of {3}, potions {4}, arrows of fire {5}, of thunder {6}\n",
                        run.gold(), run.powder(), run.fatigue(), run.fatigueMax, run.potion(), run.arrow_fire(),
                        run.arrow_thunder());
    ShowList("game modes", run.modeList);
    for (const auto& unit : run.unitList)
        ShowUnit(*unit);
    // The value in the map is passed over: the run itself is asked by the id of the slot.
    ShowMap("battle slots", run.battleSlotDict,
            [&](const auto& id, const auto&) { return run.GetBattleSlotUnitAndCallCount(id); });
    ShowMap("relics", run.relicDict, [](const auto&, const auto& relic) { return relic->count; });
    ShowMap("upgrades", run.UpgradeLvDict, asIs);
    ShowMap("tags", run.tagDict, asIs);
    std::vector<std::string> titles;
    for (const auto& title : run.appellationList)
        titles.push_back(title->originalGameDataID);
    ShowList("titles", titles);
    // There may be no top title, and the pointer is only followed if there is.
    if (run.topAppellation)
        ShowList("top title", {run.topAppellation->originalGameDataID});
    ShowMap("slain", run.killEnemyTagCountDict, asIs);
    ShowList("fallen", run.spiritUnitList);
    ShowMap("waiting", run.RegisterEncounterDict, asIs);
}

void ShowNotices(UserDataManager& run)
{
    for (const AppellationNoticeText& notice : run.addAppellationNoticeList)
        std::cout << "! " << notice.text << notice.getRelicID << "\n";
    // Emptied once shown, so that the next call prints only what came since; this is why the run
    // isn't const here.
    run.addAppellationNoticeList.clear();
}

void ShowReward(std::string_view id)
{
    PlayData_Reward reward(id);
    std::cout << reward.GetText() << "\n";
    // Whatever may follow the reward, in this fixed order. Those that are empty are skipped, and
    // several can be printed.
    for (const std::string& next : {reward.nextEncounter, reward.nextBattleEncounterSuccessReward,
                                    reward.nextBattleEncounterRunawyReward, reward.goChapter, reward.goNextChapter})
        if (!next.empty())
            std::cout << "then " << next << "\n";
}

void ShowStore(std::string_view id)
{
    PlayData_Store store(id);
    ShowList("for hire", store.buyUnitList);
    // Both lists hold the same type and share one form, ordinary products first.
    for (const auto* products : {&store.productList, &store.battleSlotProductList})
        for (const PlayData_StoreProduct& product : *products)
        {
            // A product with a battle slot goes by the name of that slot, any other by NameOf.
            bool isSlot = !product.battleSlotProduct.empty();
            std::string name = isSlot ? product.battleSlotProduct : std::string(NameOf(product.product));
            std::cout << Format("  {0} {1} for {2} each, taken back for {3}\n", product.product_buycount, name,
                                product.product_cost, product.product_sellcost);
        }
}

void ShowPlace(std::string_view id)
{
    PlayData_Place place(id);
    // Four entries are always passed, so this line appears even if buttons have no encounter;
    // those show as mere spaces.
    ShowList("buttons",
             {place.button1EncounterID, place.button2EncounterID, place.button3EncounterID, place.button4EncounterID});
}
