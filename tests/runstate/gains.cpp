#include "TestRun.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/PlayData_Store.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

TEST(Relics, AreHeldInStacksOrOnce)
{
    TestRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "salt"}, {"id": "crown", "onlyOne": true},
        {"id": "horn", "callBattleSlotID": "guard"}, {"id": "mask", "condition_ModeID": "MODE_Old"}])");
    UserDataManager& run = game.Start();
    EXPECT_TRUE(run.AddRelic("salt", true, false));
    EXPECT_TRUE(run.AddRelic("salt", true, true));
    EXPECT_EQ(run.GetTagCount("$reliccount"), 2);
    EXPECT_EQ(run.getRelicCount, 1);
    EXPECT_TRUE(run.GetNewRelic());
    EXPECT_TRUE(run.RemoveRelic("salt"));
    EXPECT_FALSE(run.GetNewRelic());
    EXPECT_TRUE(run.RemoveRelic(run.relicDict["salt"]->originalGameDataID)); // named by what goes
    EXPECT_FALSE(run.RemoveRelic("salt"));
    EXPECT_TRUE(run.relicDict.empty());
    EXPECT_EQ(run.hadAndHasRelicList, (Texts{"salt"}));

    EXPECT_TRUE(run.AddRelic("crown", true, false));
    EXPECT_FALSE(run.AddRelic("crown", false, false));
    run.RemoveRelic("crown");
    EXPECT_EQ(run.GetTagCount("$getablerelic:crown"), 0);
    run.addAppellationNoticeList.clear();
    EXPECT_TRUE(run.AddRelic("crown", false, false));
    EXPECT_EQ(run.getRelicCount, 2) << "what is given back was found once";
    EXPECT_TRUE(run.addAppellationNoticeList.empty()) << "and is no news";
    run.RemoveRelic("crown");
    run.ReserveGetRelicList = {"crown"};
    EXPECT_FALSE(run.AddRelic("crown", false, false));
    EXPECT_FALSE(run.AddRelic("unknown", false, false));

    run.AddRelic("horn", false, false);
    EXPECT_EQ(run.GetAllRelicCount(false), 1);
    EXPECT_EQ(run.GetAllRelicCount(true), 0);
    EXPECT_EQ(run.GetTagCount("$unlockone_relics:none / mask"), 0);
    GameModes::ModeList = {"MODE_Old"};
    EXPECT_EQ(run.GetTagCount("$unlockone_relics:none / mask"), 1);
}

TEST(Relics, AreUsedAtTheirMoment)
{
    TestRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "bell", "enum_condition_use": "RESURRECTION_HP0",
        "enum_recommand": "HP0ORNEEDHEAL", "fatigue": -30}])");
    UserDataManager& run = game.Start();
    auto unit = game.Add("sword", 100);
    run.SetFatigue(50);
    run.AddRelic("bell", false, false);
    EXPECT_FALSE(run.relicDict["bell"]->IsAble());
    run.spiritUnitList = {"Bow"};
    EXPECT_TRUE(run.relicDict["bell"]->IsAble());
    EXPECT_FALSE(run.GetRecommandRelic());
    unit->SetHP(99);
    EXPECT_TRUE(run.GetRecommandRelic());
    Explore().battleViewMode = true;
    EXPECT_TRUE(run.UseRelic("bell"));
    Explore().battleViewMode = false;
    EXPECT_TRUE(run.UseRelic("bell"));
    EXPECT_FALSE(run.UseRelic("bell"));
    EXPECT_EQ(run.fatigue(), 0);
}

TEST(Relics, ThatCallSomebodyAreKeptWhileNobodyCanCome)
{
    TestRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "quill", "callEncounter": "letter"}])");
    game.tables.BuiltIn("RewardTable", R"([{"id": "letter", "AddRandomUnit": ["Bow", "mage"]}])");
    UserDataManager& run = game.Start();
    run.AddRelic("quill", false, false);
    run.hadUnitList = {"Bow"};
    EXPECT_TRUE(run.relicDict["quill"]->IsAble());
    run.discardUnit = {std::make_shared<PlayData_Unit>("mage")}; // was called before, and waits for a seat
    EXPECT_FALSE(run.relicDict["quill"]->IsAble());
    run.discardUnit.clear(); // and was sent on
    Explore().phase = Phase::March;
    EXPECT_FALSE(run.relicDict["quill"]->IsAble()) << "nobody can come now";
    Explore().phase = Phase::Orders;
    EXPECT_TRUE(run.relicDict["quill"]->IsAble());
}

TEST(Rewards, TellWhatTheyGiveAndTake)
{
    TestRun game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "salt", "name": "Salt"}, {"id": "crown", "name": "Crown"}])");
    game.tables.BuiltIn("UnitTable", R"([{"id": "a", "name": "Anna"}, {"id": "b", "name": "Bern"}])");
    game.tables.BuiltIn("RewardTable", R"([
        {"id": "gold", "Gold_Range": [50], "text": "$defaultrewardtext"},
        {"id": "toll", "Gold_Range": [-2], "Fatigue_Range": [4], "HpMulAllUnit": 0.125, "text": "$defaultrewardtext"},
        {"id": "relics", "Relics": ["salt", "gone", "crown"], "text": "$defaultrewardtext|$reward_Relics"},
        {"id": "many", "Potion_Range": [3], "AddUnits": ["a", "b"], "Upgrades": ["x", "y", "x"],
         "text": "$reward_potion_brackets $reward_addUnitText(이)가 $unitname0 $reward_Upgrades $reward_gold"},
        {"id": "key", "text": "found"}])");
    game.tables.BuiltIn("LanguageTable", R"([{"id": "found", "Korean": "K $reward_gold_brackets", "English": "E"}])");
    game.Start();
    auto text = [](const char* id) { return PlayData_Reward(id).GetText(); };
    EXPECT_EQ(text("gold"), "골드 획득 : [44ff44ff]+50[-]");
    EXPECT_EQ(text("toll"), "골드 감소 : [FF4444ff]-2[-]\n피로도 증가 : [FF4444ff]+4[-]\n"
                            "[44ff44ff]전체 유닛 HP +12%[-]"); // half a percent goes to the even number
    EXPECT_EQ(text("relics"), "|[FF4444ff]Salt, Crown[-]");
    PlayData_Reward many("many");
    many.unitTagIDList = {"b"};
    EXPECT_EQ(many.GetText(),
              "[44ff44ff](+3)[-] [44ff44ff]Anna, Bern[-]이 Bern [FF4444ff]x 레벨 2상승, y 레벨 1상승[-] 0");
    EXPECT_EQ(text("key"), "K (0)");
}

TEST(Rewards, AddOnlySoldiersWhoAreFree)
{
    TestRun game;
    game.tables.BuiltIn("RewardTable", R"([{"id": "r", "AddRandomUnit": ["SWORD", "Bow", "mage"],
        "RemoveRandomUnit": ["Bow", " sword "]}])");
    UserDataManager& run = game.Start();
    game.Add("sword", 1);
    run.ReserveGetUnitList = {"Bow"};
    PlayData_Reward reward("r");
    EXPECT_EQ(reward.AddRandomUnit, "mage");
    EXPECT_EQ(reward.RemoveRandomUnit, "sword");
    run.discardUnit = {std::make_shared<PlayData_Unit>("mage")};
    EXPECT_EQ(PlayData_Reward("r").AddRandomUnit, "") << "who waits for a seat isn't free";
}

TEST(Stores, OfferWhoIsFreeAndKeepTheirStock)
{
    TestRun game;
    game.tables.BuiltIn("LanguageTable", R"([{"id": "except_unit", "Korean": "c, x"}])");
    game.tables.BuiltIn("BattleSlotTable", R"([{"id": "guard"}])");
    game.tables.BuiltIn("StoreTable", R"([{"id": "inn", "BGs": ["night"], "enum_costType": "GOLD",
        "enum_product2": "POTION", "product2_buycount": [2], "product2_cost": 9, "battleSlotProduct1": "guard",
        "battleSlotProduct1_buycount": [1], "units": ["sword", "a", "b", "c"], "unitCount": [2],
        "moreUnitCountList": [1], "moreUnits": ["x", "d"]}, {"id": "camp", "units": ["a", "b"]}])");
    UserDataManager& run = game.Start();
    run.hadUnitList = {"Sword"};
    PlayData_Store store("inn");
    ASSERT_EQ(store.buyUnitList.size(), 2u);
    EXPECT_EQ(store.buyUnitList[0], "d");
    EXPECT_TRUE(store.buyUnitList[1] == "a" || store.buyUnitList[1] == "b");
    ASSERT_EQ(store.productList.size(), 1u);
    EXPECT_EQ(store.productList[0].product, eCostType::POTION);
    EXPECT_EQ(PlayData_Store("camp").buyUnitList.size(), 2u) << "no number: all";

    store.productList[0].product_buycount = 0;
    store.productList.push_back({.battleSlotProduct = {}, .product = eCostType{99}});
    store.battleSlotProductList.push_back({.battleSlotProduct = "gone"});
    store.buyUnitList = {"Bow", "gone"};
    PlayData_Store back("inn");
    back.SetSavedData(store.GetSavedData());
    ASSERT_EQ(back.productList.size(), 1u);
    EXPECT_EQ(back.productList[0].product_buycount, 0);
    ASSERT_EQ(back.battleSlotProductList.size(), 1u);
    EXPECT_EQ(back.battleSlotProductList[0].battleSlotProduct, "guard");
    EXPECT_EQ(back.buyUnitList, (Texts{"Bow"})) << "the tables may have changed since";
    EXPECT_EQ(back.BG, "night");
}

TEST(Places, TakeWhatWasRegisteredForTheirButtons)
{
    TestRun game;
    game.tables.BuiltIn("PlaceTable", R"([{"id": "mill", "button1text": "Go in", "button1Image": "door",
        "button1encounters": ["miller"], "button1_excute_RegisterEncounter_before": ["Mill", "barn"],
        "button1_before_storyEncounter": "dog", "button3text": "Wait", "button3Image": "bench"}])");
    UserDataManager& run = game.Start();
    run.RegisterEncounter("mill", "ghost");
    PlayData_Place place("mill");
    EXPECT_EQ(place.button1_beforeEncounterList, (Texts{"ghost", "dog"}));
    EXPECT_EQ(run.GetRegisterEncounter("mill"), "");
    EXPECT_EQ(place.button3Text, "") << "there is nothing to do";
    EXPECT_EQ(place.button3Image, "bench");

    place.SetButtonInfo(5, "t", "i", "e", "b");
    place.SetButtonInfo(1, "t", "i", "e", "");
    PlayData_Place back(place.GetSavedData());
    EXPECT_EQ(back.button1EncounterID, "e");
    EXPECT_EQ(back.button1_beforeEncounterList, Texts{});
    EXPECT_EQ(back.button4EncounterID, "");
}
