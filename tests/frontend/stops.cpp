#include "area/PlayData_SiteInArea.h"
#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "framework/TextInfo.h"
#include "framework/WindowMessageBox.h"
#include "frontend/GameStart.h"
#include "gamedata/GameDataManager.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "screens/MarchViews.h"
#include "screens/WindowConfig.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/band/UnitListScreen.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/map/MapScreen.h"
#include "screens/march/MarchFollowColor.h"
#include "screens/march/MarchManager.h"
#include "screens/resources/GoodsInfo.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/StoreMenu_Product.h"
#include "screens/stores/StoreMenu_Unit.h"

// A journey, from its first camp on.
class Stops : public GameStart
{
protected:
    void SetUp() override
    {
        Open("ingame");
        ASSERT_TRUE(ComesToTheLobby());
        Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
        ASSERT_TRUE(SetsOut());
        ReachCamp();
    }

    static std::string Shown()
    {
        return std::string(IsShown<MapScreen>() ? "map " : "") + (IsShown<UpgradeScreen>() ? "forge " : "") +
               (IsShown<UnitPosScreen>() ? "band " : "") + (IsShown<UnitListScreen>() ? "list " : "") +
               (IsShown<RepairMenu>() ? "repair " : "") + (StoreMenu::shown ? "store " : "");
    }
    void Escape()
    {
        host.Key("Escape");
        host.Step(2);
    }
};

TEST_F(Stops, CloseOneScreenWithEachPressOfTheBackKey)
{
    ExploreProcess& explore = *ExploreProcess::sInstance;
    const std::pair<std::function<void()>, std::string> screens[] = {
        {[&] { explore.OnclickMenu_Map(); }, "map "},
        {[&] { explore.OnClickMenu_Upgrade(); }, "forge "},
        {[&] { explore.OnClickMenu_UnitList(); }, "band "},
        {[&] { explore.OnClick_ShowRepair(); }, "repair "},
    };
    GoodsInfo& tips = *GoodsInfo::sInstance;
    for (const auto& [open, name] : screens)
    {
        tips.Onclick_Gold();
        EXPECT_TRUE(tips.tweenGold->object->IsActive());
        open();
        EXPECT_FALSE(tips.tweenGold->object->IsActive()) << name;
        host.Step(2);
        EXPECT_EQ(Shown(), name);
        Escape();
        EXPECT_EQ(Shown(), "");
    }

    Journey::sInstance->PlayEncounter("inn_ashford");
    host.Step(5);
    const auto& back = *Canvas().Find("UI2_Button_Default")->Get<Button>();
    for (const auto& [open, name] : {screens[0], screens[1], screens[2]})
    {
        EXPECT_FALSE(back.IsEnabled()) << "a store has no camp";
        open();
        host.Step(2);
        EXPECT_TRUE(back.IsEnabled());
        EXPECT_EQ(Shown(), name + "store ");
        EXPECT_EQ(TotalAlpha(*StoreMenu::shown->object), 0);
        Escape();
        EXPECT_EQ(Shown(), "store ");
        EXPECT_EQ(TotalAlpha(*StoreMenu::shown->object), 1);
    }
    Escape();
    EXPECT_EQ(Shown(), "");
    EXPECT_TRUE(IsAtCamp());

    Journey::sInstance->PlayEncounter("moor_ferry");
    ASSERT_TRUE(Wait([] { return IsShown<Window_StoryEncounter>(); }));
    Window_StoryEncounter::sInstance->ViewUnitListPopup();
    host.Step(2);
    Escape();
    EXPECT_EQ(Shown(), "") << "the story had opened the band's screen";
    EXPECT_EQ(Window_StoryEncounter::sInstance->alpha(), 1);
}

TEST_F(Stops, BeginWithTheBandThatThePlayerChooses)
{
    ExploreProcess::sInstance->Start2({"MODE_Start_Anybody", "MODE_OldRoad"});
    host.Step(100);
    ASSERT_TRUE(IsShown<EditPlayerUnit>());
    for (const char* button : {"unitInfoList[0]", "button_unitAdd", "button_Complete"})
    {
        EXPECT_TRUE(host.Click(button)) << button;
        host.Step(20);
    }
    EXPECT_EQ(Shown(), "band ");
    EXPECT_TRUE(host.Click("button_UnitList"));
    host.Step(50);
    EXPECT_EQ(Explore().phase, Phase::ChapterStart) << "he still looks at his soldiers";
    Escape();
    EXPECT_EQ(Shown(), "band ");
    for (const char* tab : {"UI2_Button_Default", "UI2_Button_Map", "UI2_Button_Upgrade", "UI2_Button_Config"})
        EXPECT_FALSE(host.Click(tab)) << tab << " leads nowhere yet";
    for (const bool byKey : {true, false})
    {
        if (byKey)
            Escape();
        else
            EXPECT_TRUE(host.Click("chooseAgain"));
        host.Step(20);
        EXPECT_TRUE(IsShown<EditPlayerUnit>());
        EXPECT_EQ(Explore().phase, Phase::ChapterStart);
        EXPECT_TRUE(host.Click("button_Complete"));
        EXPECT_EQ(Shown(), "band ");
    }
    EXPECT_TRUE(host.Click("setOut"));
    EXPECT_EQ(Shown(), "");
    ReachCamp();
    EXPECT_EQ(::Run().unitList.size(), 1u);
    EXPECT_TRUE(host.Click("UI2_Button_Map"));
}

// Also where nobody can be chosen. Whoever comes back chooses then.
TEST_F(Stops, LetThePlayerLeaveBeforeAnybodySetsOut)
{
    ExploreProcess::sInstance->Start2({"MODE_Start_Anybody", "MODE_OldRoad"});
    host.Step(100);
    Escape();
    ASSERT_TRUE(IsShown<WindowConfig>());
    Escape();
    const auto leave = [this](std::initializer_list<const char*> buttons) {
        for (const char* button : buttons)
        {
            EXPECT_TRUE(Wait([=, this] { return host.Click(button); })) << button;
            host.Step(20);
        }
        ASSERT_TRUE(ComesToTheLobby());
        host.Step(60);
        Lobby::Instance->OnClick_Continue();
        ASSERT_TRUE(SetsOut());
        ASSERT_TRUE(Wait([] { return IsShown<EditPlayerUnit>(); }));
        EXPECT_EQ(Explore().phase, Phase::ChapterStart);
        EXPECT_TRUE(::Run().unitList.empty()) << "he chooses anew";
    };
    leave({"unitInfoList[0]", "button_unitAdd", "button_Config", "WindowConfig/panel/leave", "labelText_Button_Yes"});
    leave({"unitInfoList[0]", "button_unitAdd", "button_Complete", "options", "WindowConfig/panel/leave",
           "labelText_Button_Yes"});
}

TEST_F(Stops, ShowThePurseAlsoToWhoeverAsksForCoinsOnTheBattlefield)
{
    const Widget& purse = *ExploreProcess::sInstance->label_Gold;
    Explore().currentSite->ChangeEncounter("moor_01");
    Explore().withExeucteStoryEncounter_Battle = "moor_king_toll";
    Journey::sInstance->PlayEncounter("moor_01");
    ASSERT_TRUE(Wait([] { return IsShown<Window_StoryEncounter>(); }));
    host.Step(100); // the rest of the screen has gone
    EXPECT_TRUE(purse.object->IsActive());
    EXPECT_EQ(purse.TotalAlpha(), 1);
    ReadOn(IsFighting);
    host.Step(2);
    EXPECT_FALSE(purse.object->IsActive());
}

TEST_F(Stops, LeaveNoScreenBehind)
{
    ExploreProcess& explore = *ExploreProcess::sInstance;
    const std::vector<std::function<void()>> screens = {
        [&] { explore.OnClickMenu_Upgrade(); },
        [&] { explore.OnClickMenu_UnitList(); },
        [&] { explore.OnClick_ShowRepair(); },
        [&] { Journey::sInstance->PlayEncounter("store_ashford"); },
    };
    for (const auto& open : screens)
    {
        open();
        host.Step(5);
        EXPECT_NE(Shown(), "");
        Journey::sInstance->MoveSite(*Explore().currentSite->nextSite, {.noAddFatigue = true, .skipEncounter = true});
        EXPECT_EQ(Shown(), "");
        Explore().executeEncounterList.clear();
        ReachCamp();
    }
}

TEST_F(Stops, SayNothingOverTheNextStory)
{
    ExploreScreen& screen = Journey::sInstance->Screen();
    for (const char* next : {"moor_ferry", "store_ashford", "moor_01"})
    {
        WindowBattleSlotInfo::sInstance->Show("people");
        GoodsInfo::sInstance->Onclick_Gold();
        EXPECT_TRUE(GoodsInfo::sInstance->tweenGold->object->IsActive());
        screen.ShowPlaceText("A hut.");
        screen.ShowCampText("The band sleeps.");
        host.Step();
        Journey::sInstance->PlayEncounter(next);
        host.Step(5);
        for (const TextInfo* shown : FindComponents<TextInfo>())
            EXPECT_FALSE(shown->object->IsActive()) << next << ": " << shown->label->Text();
        EXPECT_FALSE(IsShown<WindowBattleSlotInfo>() || GoodsInfo::sInstance->tweenGold->object->IsActive()) << next;
        ReachCamp();
    }
}

TEST_F(Stops, TellTheNewsOfTheCampBelowTheNameOfThePlace)
{
    ExploreScreen& screen = Journey::sInstance->Screen();
    screen.ShowPlaceText("Ashford");
    screen.ShowCampText("Dry socks.\nWounds close.");
    float placeEnds = 0, newsBegins = 0;
    for (const TextInfo* shown : FindComponents<TextInfo>())
    {
        const float middle = shown->object->LocalPosition().y, half = shown->label->PrintedSize().y / 2;
        if (shown->label->Text() == "Ashford")
            placeEnds = middle - half;
        else if (shown->label->Text().starts_with("Dry socks"))
            newsBegins = middle + half;
    }
    EXPECT_NE(newsBegins, 0);
    EXPECT_LE(newsBegins, placeEnds + 0.5f);
}

// Who is turned back by a lord stands before him again, whatever is left.
TEST_F(Stops, GiveABottleToWhoTriesALordAgainWithNothing)
{
    for (const char* lord : {"castle_champion", "castle_brother", "castle_army"})
        Explore().playedEncounterDict[lord] = 2;
    for (const char* knot : {"moor_king_again", "low_number_again", "pines_after_you_again", "king_gate_champion",
                             "king_gate_brother", "king_gate_army"})
        for (const int gold : {9, 10})
        {
            ::Run().SetPotion(0);
            ::Run().SetGold(gold);
            Journey::sInstance->PlayEncounter(knot);
            host.Step(5);
            EXPECT_EQ(::Run().potion(), gold == 9) << knot << " with " << gold << " gold";
            ReachCamp();
        }
}

TEST_F(Stops, LeadIntoANewRunOfTheSameKindIfThatIsAskedFor)
{
    ExploreProcess& explore = *ExploreProcess::sInstance;
    explore.Start2({"MODE_OldRoad", "MODE_Tutorial", "MODE_Easy"});
    host.Step(2);
    explore.requestRestart = true;
    explore.GoMainMenu();
    EXPECT_TRUE(Wait([] { return Explore().phase != Phase::None; }, 1));
    EXPECT_FALSE(Lobby::Instance->object->IsActive());
    EXPECT_EQ(UserDataManager::sInstance->modeList, (std::vector<std::string>{"MODE_OldRoad", "MODE_Easy"}));
    explore.GoMainMenu();
    EXPECT_TRUE(ComesToTheLobby()) << "once";
}

TEST_F(Stops, EndWithWhatIsSaidOfTheBand)
{
    UserDataManager::sInstance->OnTag("GAMECLEAR");
    Journey::sInstance->GameClear();
    EXPECT_TRUE(Wait([] { return IsShown<WindowMessageBox>(); }, 1));
    EXPECT_EQ(WindowMessageBox::sInstance->labelText->Text(),
              GameDataManager::Instance().GetText("clear_said_unbeaten"));
}

TEST_F(Stops, WarnWhileNobodyStandsBehindTheFrontRow)
{
    const Object& warning = *ExploreProcess::sInstance->object->Find("noSwordNoArcher");
    const auto isSeen = [&] { return warning.IsActive() && warning.Get<Widget>()->Tint().a > 0; };
    EXPECT_FALSE(isSeen());
    const auto& band = UserDataManager::sInstance->unitList;
    for (const auto& unit : band)
        unit->militiaPos = true;
    EXPECT_TRUE(Wait(isSeen, 1));
    band.front()->militiaPos = false;
    host.Step(2);
    EXPECT_FALSE(isSeen());
}

static std::ptrdiff_t CountCarts()
{
    return std::ranges::count_if(FindComponents<SpriteRenderer>(), [](const SpriteRenderer* sprite) {
        return sprite->Picture() == "scenery/stops/lamp-cart";
    });
}

// Whoever was hired comes along as the store closes, however it does. Later people go when their story is over.
TEST_F(Stops, LeaveNobodyOfTheLastStoryAtTheNextFire)
{
    Journey::sInstance->PlayEncounter("inn_ashford");
    host.Step(5);
    Tell(&MarchWatcher::Request_EndStore);
    ExploreProcess::sInstance->OnclickMenu_Map();
    Journey::sInstance->OnClickNext(false);
    EXPECT_FALSE(StoreMenu::shown);

    const auto trader = GameDataManager::Instance().GetEncounterDirectionData("store_trader", true);
    Tell(&MarchWatcher::ExecuteDirectionSet, 0.0f, trader.get(), false);
    host.Step(50);
    EXPECT_EQ(CountCarts(), 1);
    Tell(&MarchWatcher::ApplyMarch);
    host.Step(50);
    EXPECT_EQ(CountCarts(), 0);
}

TEST_F(Stops, KeepTheSellerInViewWhileHeHasMoreToSay)
{
    PlayData_SiteInArea& site = *Explore().currentSite->nextSite;
    site.ChangeEncounter("store_trader");
    Journey::sInstance->MoveSite(site, {.tween = true});
    EXPECT_TRUE(Wait([] { return StoreMenu::shown != nullptr; }, 20));
    StoreMenu::shown->Hide();
    host.Step(2);
    WindowMessageBox::sInstance->OnClick_Yes();
    host.Step(100);
    EXPECT_EQ(Explore().encounter, "trade_keg");
    EXPECT_EQ(CountCarts(), 1);
}

// Who and what stands there, in which light.
static std::multiset<std::string> Picture()
{
    const MarchManager& march = *MarchManager::marchManager_main;
    std::multiset<std::string> seen = {march.lastedBGName, march.IsLanternOut() ? "dark" : "bright"};
    const auto note = [&](const Component& shown, const std::string& name) {
        seen.insert(Format("{0} at {1}", name, std::lround(shown.object->LocalPosition().x)));
    };
    for (const March_Unit* figure : FindComponents<March_Unit>())
        note(*figure, figure->MarchKey());
    for (const MarchFollowColor* thing : FindComponents<MarchFollowColor>())
        if (thing->Alpha() == 1)
            note(*thing, thing->object->Get<SpriteRenderer>()->Picture());
    return seen;
}

TEST_F(Stops, ShowNobodyWhoHasLeftSince)
{
    const auto isThere = [](const std::string& seen) { return seen.find("folk-beggar") != seen.npos; };
    for (const bool isFirstVisit : {true, false})
    {
        Journey::sInstance->PlayEncounter("lowmere_burglar_knock"); // a door
        ASSERT_TRUE(Wait([] { return IsShown<Window_StoryEncounter>(); }));
        host.Step(100);
        EXPECT_EQ(std::ranges::any_of(Picture(), isThere), isFirstVisit);
        ReachCamp();
    }
}

static void SellSomebody()
{
    StoreMenu_Product& store = *StoreMenu_Product::sInstance;
    const auto row = std::ranges::find_if(store.ProductList, [](const ProductStoreMenu* product) {
        return product->object->IsActive() && product->productData->battleSlotProduct == "people";
    });
    store.OnClickProduct(*(*row)->object);
    store.OnClickSell();
}

static void HireSomebody()
{
    StoreMenu_Unit& store = *StoreMenu_Unit::sInstance;
    Run().SetGold(1000);
    store.OnClickUnit(*store.unitList[0]->object);
    store.OnClickBuyUnit();
}

// Whatever was sold or opened there, and whoever was hired or has lined up anew; and who has left finds it so again, or
// the last camp.
TEST_F(Stops, LookTheSameAfterEachScreenAndEachBreak)
{
    struct Stop
    {
        const char *encounter, *somebodyThere;
        bool (*isReached)();
        bool isKept = true; // else the journey goes on at the camp before
        void (*deal)() = [] {};
    };
    const auto isInStore = [] { return StoreMenu::shown != nullptr; };
    const auto isTold = [] { return Explore().playing == Playing::Story || Explore().playing == Playing::Reward; };
    const Stop stops[] = {{"store_powder", "lamp-cart", isInStore, true, SellSomebody},
                          {"store_hunters", "stops/hut", isInStore, true, HireSomebody},
                          {"place_ashford", "stops/ashford", IsAtCamp},
                          {"camp_soup", "", isTold, false},
                          {"moor_ferry", "", isTold, false}};
    constexpr float kSettled = 6;
    ExploreProcess& explore = *ExploreProcess::sInstance;
    const auto lineUpAnew = [&] {
        UnitPosScreen& band = *UnitPosScreen::sInstance;
        for (int i = 0; i < 2; ++i) // and back
        {
            band.OnClick_SelectUnit(*band.unitInfoList_militia[0]->object);
            band.OnClick_SelectUnit(*band.unitInfoList_archer[0]->object);
        }
    };
    for (const Stop& stop : stops)
    {
        host.Step(static_cast<int>(kSettled * 50));
        const auto camp = Picture();
        PlayData_SiteInArea& site = *Explore().currentSite->nextSite;
        site.ChangeEncounter(stop.encounter);
        Journey::sInstance->MoveSite(site, {.tween = true});
        ASSERT_TRUE(Wait(stop.isReached, 30)) << stop.encounter;
        if (stop.isKept)
            Tell(&MarchWatcher::ChangeBG, *GameDataManager::Instance().GetEncounterDirectionData("lantern_out", true),
                 0.0f);
        host.Step(static_cast<int>(kSettled * 50));
        stop.deal();
        host.Step(static_cast<int>(kSettled * 50));
        const auto before = Picture();
        EXPECT_TRUE(std::ranges::any_of(before, [&](const std::string& seen) {
            return seen.find(stop.somebodyThere) != seen.npos;
        })) << stop.encounter;

        const std::function<void()> screens[] = {[&] { explore.OnclickMenu_Map(); },
                                                 [&] { explore.OnClickMenu_Upgrade(); },
                                                 [&] { explore.OnClickMenu_UnitList(); },
                                                 [&] {
                                                     explore.OnClickMenu_UnitList();
                                                     if (IsShown<UnitPosScreen>())
                                                         lineUpAnew();
                                                 }};
        for (const auto& open : screens)
        {
            const std::string shown = Shown();
            if (IsShown<Window_StoryEncounter>())
                Window_StoryEncounter::sInstance->ViewUnitListPopup();
            else
                open();
            host.Step(20);
            if (Shown() != shown) // nothing opens in a hut
                Escape();
            host.Step(static_cast<int>(kSettled * 50));
            EXPECT_EQ(Picture(), before) << stop.encounter;
        }

        explore.GoMainMenu();
        ASSERT_TRUE(ComesToTheLobby());
        Lobby::Instance->OnClick_Continue();
        ReadOn(stop.isKept ? stop.isReached : IsAtCamp); // perhaps he is told that he tries it again
        host.Step(static_cast<int>(kSettled * 50));
        EXPECT_EQ(Picture(), stop.isKept ? before : camp) << stop.encounter;
        if (StoreMenu::shown)
        {
            StoreMenu::shown->Hide();
            WindowMessageBox::sInstance->OnClick_Yes();
        }
        ReachCamp();
    }
}
