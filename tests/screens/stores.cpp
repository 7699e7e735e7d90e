/*
 * Works the two store menus, one for goods and one for hired soldiers, as a player's presses
 * would, and checks purse, stock and band afterwards. Stock builds a store from given products;
 * Show hands it to a menu, a click on a row chooses, and the buy or sell press acts on that
 * choice. The menus write into the store they were given, so the tests read the results from the
 * same object. A full band leads on to the screen where one soldier is swapped for another.
 */
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "gamedata/OriginalGameData_Store.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "screens/StopTest.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/StoreMenu_Product.h"
#include "screens/stores/StoreMenu_Unit.h"

class Stores : public StopTest
{
public:
    // Takes the products by value, so the caller's stay as they were and can be compared with what
    // the store has left. A product with a battleSlotProduct goes to the followers' list, whatever
    // its other fields say.
    std::shared_ptr<PlayData_Store> Stock(eCostType money, std::vector<PlayData_StoreProduct> products)
    {
        auto store = std::make_shared<PlayData_Store>("store_trader");
        store->costType = money;
        store->productList.clear();
        for (PlayData_StoreProduct& product : products)
            (product.battleSlotProduct.empty() ? store->productList : store->battleSlotProductList).push_back(product);
        return store;
    }
    int Held(eCostType type) const
    {
        return type == eCostType::GOLD ? run.gold() : type == eCostType::POTION ? run.potion() : run.powder();
    }
};

TEST_F(Stores, SellWhatTheyHaveForWhatItCosts)
{
    using enum eCostType;
    auto& menu = Add<StoreMenu_Product>("StoreMenu_Product");
    struct Case
    {
        const char* what;
        eCostType money;
        int held;
        PlayData_StoreProduct product;
        int bought, left; // after three presses: pieces, money
    };
    // The product's numbers are pieces, price and what the store pays for one. In the first case
    // 25 gold buys two pieces at 10 and leaves 5, so the third press has to be refused.
    for (const Case& each : {
             Case{"all that the purse allows", GOLD, 25, {{}, POTION, 5, 10, 0}, 2, 5},
             Case{"one coin short", GOLD, 9, {{}, POTION, 5, 10, 0}, 0, 9},
             Case{"the last piece", POWDER, 50, {{}, POTION, 1, 10, 0}, 1, 40},
             Case{"potions are money, too", POTION, 4, {{}, POWDER, 9, 2, 0}, 2, 0},
             Case{"followers until the slot is full", GOLD, 90, {"people", NONE, 9, 1, 0}, 1, 89},
         })
    {
        // The three purses are emptied first, because the goods are counted from 0 below and a
        // product can itself be a kind of money.
        run.SetGold(0);
        run.SetPotion(0);
        run.SetPowder(0);
        run.SetBattleSlotUnitAndCallCount("people", 7); // of 8
        (each.money == GOLD     ? run.SetGold(each.held)
         : each.money == POTION ? run.SetPotion(each.held)
                                : run.SetPowder(each.held));
        const auto store = Stock(each.money, {each.product});
        menu.Show(store);
        menu.OnClickProduct(*menu.ProductList[0]->object);
        for (int press = 0; press < 3; ++press)
            menu.OnClickBuy();
        const PlayData_StoreProduct& after =
            each.product.battleSlotProduct.empty() ? store->productList[0] : store->battleSlotProductList[0];
        EXPECT_EQ(each.product.product_buycount - after.product_buycount, each.bought) << each.what;
        EXPECT_EQ(Held(each.money), each.left) << each.what;
        // Goods are counted where they arrive: in their purse, or as followers above the 7 there
        // were.
        EXPECT_EQ(each.product.battleSlotProduct.empty() ? Held(each.product.product)
                                                         : run.GetBattleSlotUnitAndCallCount("people") - 7,
                  each.bought)
            << each.what;
    }
}

TEST_F(Stores, BuyBackWhatTheySold)
{
    using enum eCostType;
    auto& menu = Add<StoreMenu_Product>("StoreMenu_Product");
    run.SetGold(10);
    run.SetPotion(0);
    // The potion can be sold again for 4. The first powder is sold out and the store pays nothing
    // for it, so only two of the three products get a row.
    const auto store = Stock(GOLD, {{{}, POTION, 1, 10, 4}, {{}, POWDER, 0, 3, 0}, {{}, POWDER, 3, 3, 0}});
    menu.Show(store);
    EXPECT_FALSE(menu.ProductList[2]->object->IsActive()) << "what is sold out and not wanted has no row";
    EXPECT_EQ(menu.ProductList[0]->object->LocalPosition().x, -130);
    EXPECT_EQ(menu.ProductList[1]->object->LocalPosition().x, 130);

    menu.OnClickProduct(*menu.ProductList[0]->object);
    menu.OnClickBuy();
    EXPECT_EQ(menu.ProductList[0]->label_buycount->Text(), "[dd3333]Sold out[-]");
    menu.OnClickSell();
    menu.OnClickSell(); // there is none any more
    // 10 - 10 + 4 = 4; the second sale brings nothing, as the potion is gone.
    EXPECT_EQ(run.gold(), 4);
    EXPECT_EQ(run.potion(), 0);
    EXPECT_EQ(store->productList[0].product_buycount, 1);
}

// The next tap shall meet what the player saw there.
TEST_F(Stores, KeepEverythingInItsPlaceWhileTheyAreOpen)
{
    using enum eCostType;
    auto& menu = Add<StoreMenu_Product>("StoreMenu_Product");
    run.SetGold(50);
    menu.Show(Stock(GOLD, {{{}, POWDER, 1, 3, 0}, {{}, POTION, 2, 10, 4}, {"people", NONE, 4, 9, 0}}));
    auto* potion = menu.ProductList[1];
    menu.OnClickProduct(*potion->object);
    // Taken while a product is chosen that can be both bought and sold, so each button has its own
    // place.
    const float place = potion->object->LocalPosition().x, buy = menu.button_Buy->object->LocalPosition().x;
    EXPECT_NE(buy, menu.button_Sell->object->LocalPosition().x);
    menu.OnClickProduct(*menu.ProductList[0]->object);
    EXPECT_EQ(menu.button_Buy->object->LocalPosition().x, buy) << "though this one can't be sold";
    menu.OnClickBuy();
    EXPECT_FALSE(menu.ProductList[0]->object->IsActive()) << "the last piece";
    EXPECT_EQ(potion->productData->product, POTION);
    EXPECT_EQ(potion->object->LocalPosition().x, place);

    auto& inn = Add<StoreMenu_Unit>("StoreMenu_Unit");
    const auto people = std::make_shared<PlayData_Store>("inn_ashford");
    // Five people for three rows: the two left over wait, and each moves into the row that a hire
    // has emptied.
    people->buyUnitList = {"Unit_Ivan", "Unit_Noel", "Unit_Priest", "Unit_Wenna", "Unit_Ulrich"};
    ASSERT_EQ(inn.unitList.size(), 3u);
    run.SetGold(1000);
    inn.Show(people);
    auto offers = [&] {
        std::vector<std::string> ids;
        for (const auto* row : inn.unitList)
            ids.push_back(row->object->IsActive() ? row->originalUnitData->id : "");
        return ids;
    };
    const std::vector<std::string> afterEach[] = {{"Unit_Ivan", "Unit_Noel", "Unit_Wenna"},
                                                  {"Unit_Ivan", "Unit_Noel", "Unit_Ulrich"},
                                                  {"Unit_Ivan", "Unit_Noel", ""}};
    for (const auto& left : afterEach)
    {
        inn.OnClickUnit(*inn.unitList[2]->object);
        inn.OnClickBuyUnit();
        EXPECT_EQ(offers(), left);
    }
}

TEST_F(Stores, NeverChooseTheNextThingThemselves)
{
    using enum eCostType;
    auto& menu = Add<StoreMenu_Product>("StoreMenu_Product");
    run.SetGold(50);
    // Fills every row with potions and leaves the powder without one, so it can only show once a
    // row is free.
    std::vector<PlayData_StoreProduct> products(menu.ProductList.size(), {{}, POTION, 5, 1, 0});
    products.front().product_buycount = 1;
    products.push_back({{}, POWDER, 5, 1, 0}); // has no row yet
    menu.Show(Stock(GOLD, products));
    menu.OnClickProduct(*menu.ProductList[0]->object);
    menu.OnClickBuy();
    EXPECT_EQ(menu.ProductList[0]->productData->product, POWDER);
    // The powder now stands where the potion was, but nothing is chosen, so this press costs
    // nothing: 50 - 1 = 49.
    menu.OnClickBuy();
    EXPECT_EQ(run.gold(), 49) << "the second press was meant for what is sold out";
}

TEST_F(Stores, HireOutNobodyWhoHasJoinedElsewhere)
{
    auto& inn = Add<StoreMenu_Unit>("StoreMenu_Unit");
    const auto people = std::make_shared<PlayData_Store>("inn_ashford");
    people->buyUnitList = {"Unit_Ivan", "Unit_Noel", "Unit_Wenna"};
    run.SetGold(1000);
    run.CreateUnit("Unit_Ivan"); // since the inn was stocked
    inn.Show(people);
    EXPECT_EQ(people->buyUnitList, (std::vector<std::string>{"Unit_Noel", "Unit_Wenna"}));
    inn.OnClickUnit(*inn.unitList[0]->object);
    run.CreateUnit("Unit_Noel"); // a letter called him meanwhile
    // The row was chosen while Noel was still free, so the press itself has to check again. The
    // band stays at the two who were created, and no gold is taken.
    inn.OnClickBuyUnit();
    EXPECT_EQ(run.unitList.size(), 2u);
    EXPECT_EQ(run.gold(), 1000);
}

// Nobody is sold as a swordsman who will stand behind the archers.
TEST_F(Stores, SayBeforeThePriceWhoFindsHisRowFull)
{
    auto& inn = Add<StoreMenu_Unit>("StoreMenu_Unit");
    const auto people = std::make_shared<PlayData_Store>("inn_ashford");
    people->buyUnitList = {"Unit_Ivan", "Unit_Noel"};
    run.SetGold(1000);
    // Four fill the front row, so Ivan would have to stand in the back, while Noel still finds his
    // place.
    Recruit({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman"});
    inn.Show(people);
    inn.OnClickUnit(*inn.unitList[1]->object);
    EXPECT_EQ(inn.label_unitDesc->Text(), "") << "there is room for a bow";
    inn.OnClickUnit(*inn.unitList[0]->object);
    EXPECT_EQ(inn.label_unitDesc->Text(), GameDataManager::Instance().GetText("text_store_front_full"));
    // The hire still goes through after the warning; militiaPos tells that he doesn't stand in
    // front.
    inn.OnClickBuyUnit();
    EXPECT_FALSE(run.unitList.back()->militiaPos);
    EXPECT_TRUE(inn.labelText->Text().starts_with("Ivan")) << "he has heard it: " << inn.labelText->Text();
}

TEST_F(Stores, StayWhatTheyAreWhenEverybodyWasHired)
{
    auto& hut = Add<StoreMenu_Unit>("StoreMenu_Unit");
    PlayData_Store people("store_hut");
    people.buyUnitList.clear();
    // The menu can't be picked by asking whether the list has people in it, since an emptied list
    // must lead to the same menu.
    EXPECT_EQ(StoreMenu::For(people), &hut);
}

TEST_F(Stores, LetTheBandRestForGold)
{
    auto& menu = Add<StoreMenu_Unit>("StoreMenu_Unit");
    const auto inn = std::make_shared<PlayData_Store>("inn_ashford"); // 30 fatigue for 12
    menu.Show(inn);
    // 11 gold is one too few for the price of 12; without fatigue nothing is paid; 30 gold and 20
    // fatigue become 18 and 0, as a rest worth 30 stops at 0.
    for (const auto& [gold, fatigue, goldAfter, fatigueAfter] :
         {std::array{11, 40, 11, 40}, std::array{12, 0, 12, 0}, std::array{30, 20, 18, 0}})
    {
        run.SetGold(gold);
        run.SetFatigue(fatigue);
        menu.OnClickRest();
        EXPECT_EQ(run.gold(), goldAfter);
        EXPECT_EQ(run.fatigue(), fatigueAfter);
    }
}

TEST_F(Stores, SwapOneOfAFullBandForOnePrice)
{
    auto& menu = Add<StoreMenu_Unit>("StoreMenu_Unit");
    auto& full = Add<UnitPosScreen_ManyUnit>("UnitPosScreen_ManyUnit");
    full.object->SetActive(false);
    // Four in front and four behind make the full band of eight, so a hire has to send somebody
    // home.
    Recruit({"Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Archer", "Unit_Archer",
             "Unit_Archer", "Unit_Archer"});
    const auto inn = std::make_shared<PlayData_Store>("inn_ashford");
    inn->buyUnitList = {"Unit_Ivan", "Unit_Noel"};
    const int price = GameDataManager::Instance().GetUnitData("Unit_Noel", true)->costGold;
    // Enough for two hires, so that one price left over after the swap proves a single payment.
    run.SetGold(price * 2);
    menu.Show(inn);
    menu.OnClickUnit(*menu.unitList[1]->object);

    menu.OnClickBuyUnit(); // and thinks better of it
    full.OnClick_SelectUnit(*full.unitInfoList_militia[0]->object);
    full.OnClick_Cancel();
    YesTwice();
    EXPECT_FALSE(full.object->IsActive());

    menu.OnClickBuyUnit();
    answer = {};
    // Pressed without a choice, to see that the one made before the cancel was forgotten.
    full.OnClick_RemoveUnit();
    EXPECT_FALSE(answer) << "nobody was chosen on this visit";
    full.OnClick_SelectUnit(*full.unitInfoList_archer[2]->object);
    // Kept now, because the soldier has left the band by the time the id is looked up.
    const int leaves = full.unitInfoList_archer[2]->playUnitData->uniqueID;
    full.OnClick_UnitDetailInfo();
    full.OnClick_RemoveUnit();
    YesTwice();
    EXPECT_EQ(run.unitList.size(), 8u);
    EXPECT_EQ(run.GetUnitData(leaves), nullptr);
    EXPECT_TRUE(run.HasUnit("Unit_Noel"));
    EXPECT_EQ(run.gold(), price);
    EXPECT_EQ(inn->buyUnitList, std::vector<std::string>{"Unit_Ivan"});
    EXPECT_FALSE(full.object->IsActive());

    menu.OnClickUnit(*menu.unitList[0]->object);
    menu.OnClickBuyUnit();
    full.OnClick_SelectUnit(*full.unitInfoList_archer[0]->object);
    full.OnClick_RemoveUnit();
    // The price is there when the question is put and gone when it is answered, so it has to be
    // checked at the answer, before anybody is removed.
    run.SetGold(0); // spent meanwhile
    const std::vector<int> band = Band();
    YesTwice();
    EXPECT_EQ(Band(), band) << "nobody is sent home for somebody who doesn't come";
}

TEST_F(Stores, AreLeftTheWayTheyWereEntered)
{
    auto& menu = Add<StoreMenu_Product>("StoreMenu_Product");
    struct Case
    {
        Phase phase;
        const char* next;
        bool askExit, asks;
        std::string end;
    };
    // Where an encounter follows, askExit decides whether the menu asks; where none follows, it
    // asks at a Site and not among Orders, whatever askExit says. The encounter, if there is one,
    // also takes the place of what the phase would end with.
    for (const Case& each :
         {Case{Phase::Orders, "", true, false, "OnclickMenu_Default"}, Case{Phase::Site, "", false, true, "EndSite"},
          Case{Phase::Site, "ambush", false, false, "PlayEncounter ambush"},
          Case{Phase::Orders, "ambush", true, true, "PlayEncounter ambush"}})
    {
        Explore().phase = each.phase;
        // The table's row is copied before it is changed, so the table keeps its own nextEncounter
        // and askExit.
        auto row =
            std::make_shared<OriginalGameData_Store>(*GameDataManager::Instance().GetStoreData("store_trader", true));
        row->nextEncounter = each.next;
        row->askExit = each.askExit;
        auto store = std::make_shared<PlayData_Store>("store_trader");
        store->originalGameData = row;
        menu.Show(store);
        // Empties what has been told so far, so the lists below hold only what leaving brings.
        Told();
        menu.Hide();
        if (each.asks)
        {
            EXPECT_TRUE(menu.object->IsActive());
            EXPECT_EQ(Told(), std::vector<std::string>{"Leave? Next time nobody will be here."});
            YesTwice();
        }
        EXPECT_FALSE(menu.object->IsActive());
        EXPECT_EQ(Told(), std::vector<std::string>{each.end});
    }
}
