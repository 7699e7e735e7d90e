#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/TextInfo.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Place.h"
#include "runstate/TutorialState.h"
#include "screens/StopTest.h"
#include "screens/UnitDetailInfo.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitInfo_Short.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/camp/CampfireManager.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/camp/RepairMenu.h"
#include "screens/march/MarchManager.h"

class BandScreens : public StopTest
{};

// Whatever is pressed, and whoever joins or leaves meanwhile.
TEST_F(BandScreens, LoseNobodyWhileTheyAreLinedUp)
{
    auto& screen = Add<UnitPosScreen>("UnitPosScreen");
    Recruit({"Unit_Captain", "Unit_Swordsman", "Unit_Archer", "Unit_Alisi", "Unit_Ivan"});
    screen.Show();
    std::vector<int> band = Band();
    Random chance(7);
    for (int press = 0; press < 400; ++press)
    {
        const auto& row = chance.Int(0, 2) ? screen.unitInfoList_militia : screen.unitInfoList_archer;
        Object& seat = *row[static_cast<std::size_t>(chance.Int(0, 4))]->object;
        if (press == 100)
        {
            run.CreateUnit("Unit_Noel");
            band.push_back(run.unitList.back()->uniqueID);
        }
        if (press == 200)
        {
            std::erase(band, run.unitList[1]->uniqueID);
            run.RemoveUnit(run.unitList[1]->uniqueID, false);
        }
        if (chance.Int(0, 4) == 0)
            screen.OnClick_SelectUnit_AddEmpty();
        else if (seat.IsActive())
            screen.OnClick_SelectUnit(seat);
        std::vector<int> now = Band();
        EXPECT_TRUE(std::ranges::is_permutation(now, band));
        EXPECT_LE(std::ranges::count(run.unitList, true, &PlayData_Unit::militiaPos), 4);
        EXPECT_LE(std::ranges::count(run.unitList, false, &PlayData_Unit::militiaPos), 4);
    }
}

TEST_F(BandScreens, KeepTheBandOutOfSightWhileALessonWantsIt)
{
    auto& screen = Add<UnitPosScreen>("UnitPosScreen");
    Object* march = Object::Create("march", &Canvas());
    march->Add<MarchManager>().isMain = true;
    MarchManager::marchManager_main = march->Get<MarchManager>();
    Recruit({"Unit_Captain", "Unit_Archer"});
    screen.Show();
    Tutorial().currentPage = TutorialPage{.unitListMarchManagerViewOff = true};
    host.Step();
    EXPECT_FALSE(march->IsActive());
    Tutorial().currentPage = TutorialPage{.unitListMarchManagerViewOn = true};
    host.Step();
    EXPECT_TRUE(march->IsActive());
    Tutorial().currentPage = TutorialPage{.unitListMarchManagerViewOff = true};
    host.Step();
    screen.Hide();
    EXPECT_TRUE(march->IsActive()) << "the camp has its band";
    Tutorial() = {};
}

TEST_F(BandScreens, GiveWayToTheDevelopersListOfBattles)
{
    auto& screen = Add<UnitPosScreen>("UnitPosScreen");
    Recruit({"Unit_Captain"});
    Explore().battleViewMode = true;
    screen.Show();
    EXPECT_TRUE(screen.backButton->IsActive());
    screen.OnBackKey();
    EXPECT_FALSE(screen.object->IsActive());
    Explore().battleViewMode = false;
}

TEST_F(BandScreens, CarrySoldiersToTheirPlaces)
{
    auto& screen = Add<UnitPosScreen>("UnitPosScreen");
    Recruit({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    screen.Show();
    host.Step();
    const int captain = run.unitList[0]->uniqueID, soldier = run.unitList[1]->uniqueID;
    auto placeOf = [](const UnitInfo_UnitPos* seat) { return seat->object->Position().XY(); };
    const Vec2 first = placeOf(screen.unitInfoList_militia[0]), second = placeOf(screen.unitInfoList_militia[1]),
               freeSeat = placeOf(screen.unitInfoList_archer[3]), nowhere{300, 600};
    auto drag = [&](Vec2 from, Vec2 to) {
        host.Press(from);
        host.Step();
        host.Move(to);
        host.Step();
        host.Release(to);
        host.Step();
    };
    drag(first, second);
    EXPECT_EQ(Band()[0], soldier);
    EXPECT_EQ(Band()[1], captain);
    drag(first, nowhere);
    EXPECT_EQ(Band()[0], soldier);
    EXPECT_EQ(placeOf(screen.unitInfoList_militia[0]), first) << "he stands where he stood";
    drag(second, freeSeat);
    EXPECT_EQ(Band()[2], captain);
    EXPECT_FALSE(run.GetUnitData(captain)->militiaPos);
}

TEST_F(BandScreens, TellOfSoldiersWithoutMovingThem)
{
    auto& screen = Add<UnitPosScreen>("UnitPosScreen");
    Recruit({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    screen.Show();
    const std::vector<int> band = Band();
    for (const std::size_t seat : {0, 1})
    {
        screen.OnClick_UnitDetailInfo();
        EXPECT_FALSE(screen.unitDetailInfo->object->IsActive()) << "nobody is chosen";
        screen.OnClick_SelectUnit(*screen.unitInfoList_militia[seat]->object);
        screen.OnClick_UnitDetailInfo();
        EXPECT_TRUE(screen.unitDetailInfo->object->IsActive());
        screen.unitDetailInfo->Hide();
    }
    EXPECT_EQ(Band(), band);
}

TEST_F(BandScreens, WakeAFallenForOnePotion)
{
    auto& screen = Add<UnitPosScreen>("UnitPosScreen");
    auto& repair = Add<RepairMenu>("RepairMenu");
    Recruit({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    for (const auto& unit : run.unitList)
        unit->SetHP(0);
    run.SetPotion(2);
    screen.Show();
    repair.Show();
    repair.OnClick_UnitRevivalMode();
    repair.fallenList[0]->OnClickRevival();
    repair.fallenList[0]->OnClickRevival();
    EXPECT_EQ(run.potion(), 1) << "he stands already";
    repair.Hide();

    screen.OnClick_SelectUnit(*screen.unitInfoList_militia[1]->object);
    screen.OnClick_UnitDetailInfo();
    screen.unitDetailInfo->OnClick_Heal2();
    EXPECT_FALSE(screen.unitDetailInfo->object->IsActive());
    screen.unitInfoList_archer[0]->OnClickRevival(); // no potion is left
    EXPECT_EQ(run.potion(), 0);
    EXPECT_EQ(run.GetAliveUnitCount(), 2);
}

TEST_F(BandScreens, OfferEveryoneWhoHasFallen)
{
    auto& repair = Add<RepairMenu>("RepairMenu");
    Recruit({"Unit_Captain", "Unit_Swordsman", "Unit_Swordsman", "Unit_Swordsman", "Unit_Archer", "Unit_Archer",
             "Unit_Alisi", "Unit_Noel"});
    for (const auto& unit : run.unitList)
        unit->SetHP(0);
    run.SetPotion(8);
    repair.Show();
    repair.OnClick_UnitRevivalMode();
    const Vec2 last = repair.fallenList[7]->object->Position().XY(),
               first = repair.fallenList[0]->object->Position().XY();
    run.SetPowder(100);
    host.Step(20);
    host.Click(last);
    repair.CompleteRevival(); // as the run tells it
    EXPECT_GT(run.unitList[7]->hp(), 0);
    EXPECT_EQ(run.GetAliveUnitCount(), 1);
    host.Click(first);
    EXPECT_EQ(run.powder(), 100) << "it was meant for the fallen, not for the arrows in their place";
    host.Step(60);
    host.Click(first);
    EXPECT_LT(run.powder(), 100);
}

TEST_F(BandScreens, SitRoundTheFire)
{
    Recruit({"Unit_Captain", "Unit_Archer", "Unit_Swordsman"});
    run.unitList[1]->SetHP(0);
    run.unitList[2]->SetHP(1);
    run.SetPotion(1);
    auto& fire = Add<CampfireManager>("CampfireManager");
    fire.timeOffViewHPBar = 1;
    fire.Refresh(true);
    fire.RevivalMode(true);
    const auto isSeen = [](const Sprite* part) { return part->object->IsActive() && part->Alpha() > 0; };
    EXPECT_TRUE(isSeen(fire.archerButtonList[0]) && isSeen(fire.militiaHPList[1]));
    EXPECT_FALSE(isSeen(fire.militiaButtonList[1]) || isSeen(fire.militiaHPList[0]) || isSeen(fire.archerList[1]));
    fire.Onclick_Revival(*fire.archerButtonList[0]->object);
    EXPECT_GT(run.unitList[1]->hp(), 0);
    EXPECT_FALSE(isSeen(fire.archerButtonList[0]));
    host.Step(100);
    EXPECT_FALSE(isSeen(fire.militiaHPList[1]));
}

TEST_F(BandScreens, HealAllForOnePotionHoweverOftenAsked)
{
    auto& repair = Add<RepairMenu>("RepairMenu");
    Recruit({"Unit_Captain", "Unit_Swordsman", "Unit_Archer"});
    run.unitList[0]->SetHP(0);
    run.unitList[1]->SetHP(1);
    run.SetPotion(1);
    repair.Show();
    repair.OnClick_Heal();
    EXPECT_EQ(run.potion(), 1) << "the fallen don't wake: that is asked first";
    YesTwice();
    EXPECT_EQ(run.potion(), 0);
    EXPECT_EQ(run.unitList[0]->hp(), 0);
    host.Step();
    EXPECT_EQ(repair.label_CostPotion->Text(), "[dd3333]1[-]");
}

TEST_F(BandScreens, OpenTheDoorThatIsSeen)
{
    auto& menu = Add<PlaceMenu>("PlaceMenu");
    Explore().phase = Phase::Orders;
    const auto place = std::make_shared<PlayData_Place>("place_ashford");
    place->Button(2).image = place->Button(4).image = "";
    place->Button(3).encounterID = "candle";
    place->Button(3).beforeEncounterList = {"ambush"};
    menu.Show(place);
    host.Step();
    EXPECT_EQ(menu.viewPlaceCount, 2);
    Object& second = *menu.sprite_buttonList[1]->object;
    EXPECT_EQ(second.LocalPosition().x, 110);
    EXPECT_TRUE(menu.gameboject_EventList[1]->IsActive());
    Explore().phase = Phase::March;
    menu.OnClick_Door(second);
    Explore().phase = Phase::Orders;
    menu.OnClick_Door(second);
    menu.OnClick_Door(second);
    EXPECT_EQ(Told(), (std::vector<std::string>{"Door candle after ambush", "Door candle"}));
}

TEST_F(BandScreens, ChooseTheFirstBand)
{
    auto& picker = Add<EditPlayerUnit>("EditPlayerUnit");
    picker.object->SetActive(false);
    picker.Start();
    ASSERT_TRUE(picker.object->IsActive());
    picker.OnClick_CompleteUnitSet2();
    EXPECT_TRUE(picker.object->IsActive()) << "a band of nobody is the end of the run";
    EXPECT_EQ(picker.object->GetInChildren<TextInfo>()->label->Text(),
              GameDataManager::Instance().GetText("text_choose_first"));
    picker.OnClick_SelectUnit(*picker.unitInfoList[0]->object);
    picker.OnClick_UnitAdd();
    const std::string first = run.unitList.front()->originalUnitDataID;
    picker.OnClick_UnitDel();
    EXPECT_TRUE(run.AbleGetUnit(first)) << "who was left at home can still be met";
    picker.OnClick_UnSelectUnit();
    const int most = run.playerData->startUnitCount;
    for (std::size_t tile = 0; tile < picker.unitInfoList.size(); ++tile)
    {
        picker.OnClick_SelectUnit(*picker.unitInfoList[tile]->object);
        picker.OnClick_UnitAdd();
    }
    EXPECT_EQ(static_cast<int>(run.unitList.size()), most);
    EXPECT_FALSE(picker.button_unitAdd->IsActive());
    EXPECT_TRUE(picker.label_NoRoom->object->IsActive());
    EXPECT_NE(picker.label_NoRoom->Text().find(ToText(most)), std::string::npos);
    picker.OnClick_CompleteUnitSet2();
    EXPECT_FALSE(picker.object->IsActive());
    picker.Start();
    EXPECT_FALSE(picker.object->IsActive());
}
