/*
 * Feeds gains and losses into the summary panel and reads back what its labels say and where its
 * rows lie. The fixture adds one panel and resets it, so that a test starts from an empty summary;
 * amounts then pile up until the next Reset. The last test goes on from a row to the window about
 * its soldier and tries the healing button there.
 */
#include "battle/hud/BattleSlotInfoAndAddText.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "screens/ResultAllGood.h"
#include "screens/ScreenTest.h"
#include "screens/UnitDetailInfo.h"
#include "screens/UnitInfo_NameAndAddText.h"

class Results : public ScreenTest
{
public:
    Results() : sum(Add<ResultAllGood>("ResultAllGood")) { sum.Reset(); }

    // A hidden label reads as "-", so text left in it can't pass for something the player sees.
    static std::string Shown(const Label* label) { return label->object->IsActive() ? label->Text() : "-"; }
    static Vec2 PlaceOf(const Component* row) { return row->object->LocalPosition().XY(); }

    ResultAllGood& sum;
};

TEST_F(Results, AddUpToOneLineForEachResource)
{
    EXPECT_FALSE(sum.object->IsActive());
    sum.AddGold(5);
    sum.AddGold(7);
    EXPECT_EQ(Shown(sum.label_good_Gold), "         12");
    // 12 - 20 is -8, so the line changes from the good label to the bad one; 8 more makes 0, which
    // counts as good.
    sum.AddGold(-20);
    EXPECT_EQ(Shown(sum.label_good_Gold), "-");
    EXPECT_EQ(Shown(sum.label_bad_Gold), "         -8");
    sum.AddGold(8);
    EXPECT_EQ(Shown(sum.label_good_Gold), "         0");
    // For fatigue a fall is the good news: -10 stands on the good side, and 11 more makes 1 on the
    // bad one.
    sum.AddFatigue(-10);
    EXPECT_EQ(Shown(sum.label_good_Fatigue), "         -10%");
    sum.AddFatigue(11);
    EXPECT_EQ(Shown(sum.label_bad_Fatigue), "         1%");

    // Side by side in the middle, as one row
    const float ends = PlaceOf(sum.label_bad_Fatigue).x * 2 + sum.label_bad_Fatigue->PrintedWidth();
    // Twice x plus the width is 0 when x is minus half the width, for example -30 for a width of
    // 60.
    EXPECT_NEAR(ends, 0, 0.01f);
    EXPECT_EQ(PlaceOf(sum.label_bad_Fatigue).y, -26);
}

TEST_F(Results, PlaceTheirLinesUnderEachOther)
{
    for (const char* unit : {"Unit_Ivan", "Unit_Joseph", "Unit_Noel"})
        sum.AddUnitInfo_VeryBad(unit, "");
    // Two rows stand side by side, 330 apart; the odd third goes to the middle, 56 lower.
    EXPECT_EQ(PlaceOf(sum.UnitInfo_veryBadList[0]), Vec2(-165, -14));
    EXPECT_EQ(PlaceOf(sum.UnitInfo_veryBadList[1]), Vec2(165, -14));
    EXPECT_EQ(PlaceOf(sum.UnitInfo_veryBadList[2]), Vec2(0, -70));
    EXPECT_EQ(sum.sprite_BG->Size(), Vec2(680, 125));

    sum.AddBattleSlot("people", 2);
    EXPECT_EQ(PlaceOf(sum.BattleSlotInfo_GoodList[0]), Vec2(0, -135));
    sum.AddBattleSlot("people", -2);
    EXPECT_EQ(sum.sprite_BG->Size(), Vec2(680, 125)) << "what came and went is no line";

    sum.Reset();
    sum.View_SystemMessage("Words");
    const float lowerEdge = PlaceOf(sum.label_systemmsg).y - sum.label_systemmsg->PrintedHeight();
    EXPECT_GT(lowerEdge, 10 - sum.sprite_BG->Size().y) << "no text on the frame";
}

TEST_F(Results, TellMoreAboutTheirSoldiers)
{
    sum.detailInfo = Instantiate("UnitDetailInfo", &Canvas())->Get<UnitDetailInfo>();
    sum.Reset();
    sum.AddUnitInfo_Good("Unit_Noel", "is better");
    host.Step();
    ASSERT_TRUE(host.Click("row"));
    EXPECT_EQ(sum.detailInfo->label_Name->Text(), "Noel");
    EXPECT_TRUE(host.Click("button_OK"));

    const auto fallen = std::make_shared<PlayData_Unit>("Unit_Alisi");
    fallen->militiaPos = true; // she can't do there what she can behind it
    fallen->SetHP(0);
    // Without a potion the click leaves the window open; with one it closes.
    for (const int potions : {0, 1})
    {
        run.SetPotion(potions);
        sum.detailInfo->Show(fallen);
        EXPECT_TRUE(StartsWith(sum.detailInfo->label_Desc1a->Text(), "[s]"));
        EXPECT_TRUE(host.Click("button_Heal2"));
        EXPECT_EQ(sum.detailInfo->object->IsActive(), potions == 0) << "whoever opened it wakes her";
    }
    sum.detailInfo->Show("Unit_Alisi");
    EXPECT_FALSE(sum.detailInfo->button_Heal2->object->IsActive()) << "it is about nobody of the party";
    EXPECT_EQ(sum.detailInfo->label_Desc1a->Alpha(), 1);
}
