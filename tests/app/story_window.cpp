#include "engine/core/Log.h"
#include "engine/services/Records.h"
#include "engine/story/StorySource.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/Saved_Window_StoryEncounter.h"
#include "runstate/StoryState.h"
#include "screens/ResultAllGood.h"
#include "screens/ScreenTest.h"
#include "screens/WindowAppellation.h"
#include "screens/band/UnitPosScreen.h"
#include "story/TypewriteLineEffect.h"
#include "story/Window_StoryEncounter.h"

#include <gtest/gtest.h>

namespace {

class StoryWindowTest : public ScreenTest
{
protected:
    StoryWindowTest()
    {
        OpenScene({"Window_StoryEncounter", "WindowAppellation"});
        window = Window_StoryEncounter::sInstance;
        run.Init();
        run.SetGold(20);
    }

    void Tell(const std::string& knots)
    {
        const StorySource source("var gold = 0\nvar fatigue = 0\nvar fatigueMax = 0\nvar powder = 0\nvar potion = 0\n"
                                 "var arrow_fire = 0\nvar arrow_thunder = 0\n== InitKnot\n-> END\n" +
                                     knots,
                                 "test");
        ASSERT_EQ(source.Errors(), std::vector<std::string>());
        GameDataManager::Instance().storyEncounterScript = source.Compile();
        window->InitInk();
    }
    void Click(std::size_t button)
    {
        window->OnClickButton(button);
        host.Step(25);
    }
    bool IsOpen(std::size_t button) const
    {
        Object& shown = *window->sprite_buttonBGs[button]->object;
        return shown.IsActiveSelf() && shown.Get<Button>()->IsEnabled();
    }
    std::string Text() const { return window->label_content->Text(); }

    void EndSite() override { told.push_back("EndSite"); }
    void PlayEncounter(std::string_view id) override { told.push_back("PlayEncounter " + std::string(id)); }

    bool RequestCheckGameOver_NoUnit() override { return isOver = hasBand && run.unitList.empty(); }

    Window_StoryEncounter* window = nullptr;
    bool isOver = false, hasBand = false; // most stories need none
};

TEST_F(StoryWindowTest, AChoiceIsPaidOnceAndOnlyWhenItCanBe)
{
    Tell("== toll\nA toll.\n+ Pay{NeedGold(15)} -> paid\n+ Pay more{NeedGold(30)} -> paid\n+ Find{AddGold(5)} -> paid\n"
         "== paid\nYou have {GetGold()}.\n");
    window->Show("toll", {});
    host.Step(100);
    EXPECT_TRUE(IsOpen(0));
    EXPECT_FALSE(IsOpen(1));
    EXPECT_TRUE(IsOpen(2));
    EXPECT_FALSE(window->label_buttons[1]->Ink() == window->label_buttons[0]->Ink());
    EXPECT_TRUE(window->label_buttons[2]->Ink() == window->label_buttons[0]->Ink());
    EXPECT_EQ(run.gold(), 20);

    window->OnClickButton(0);
    host.Step(2);
    window->OnClickButton(2); // the first still shines
    host.Step(100);
    EXPECT_EQ(run.gold(), 5);
    EXPECT_EQ(Text(), "You have 5.");
    Click(0);
    EXPECT_EQ(told, std::vector<std::string>{"EndSite"});
    EXPECT_FALSE(window->object->IsActive());
}

TEST_F(StoryWindowTest, NobodyAnswersWhatANoticeHasHidden)
{
    Tell("== lamp\nA lamp.\n+ Leave it -> left\n+ Take the oil -> taken\n== left\nIt burns.\n== taken\nDark.\n");
    run.addAppellationNoticeList.push_back({false, "Keeper of the last light", ""});
    window->Show("lamp", {});
    host.Step(25);
    ASSERT_TRUE(IsShown<WindowAppellation>());
    while (IsShown<WindowAppellation>())
        host.Step(1);
    window->RequestStoryEncounter_End();
    const auto touch = [&](std::size_t button) {
        host.Click(window->sprite_buttonBGs[button]->object->Position().XY());
    };
    for (int step = 0; step < 10; ++step)
        touch(1);
    EXPECT_EQ(Text(), "A lamp.");
    host.Step(50);
    touch(0);
    host.Step(100);
    EXPECT_EQ(Text(), "It burns.");
}

TEST_F(StoryWindowTest, ACardShowsWhoIsMeant)
{
    Tell("== one\nOne of you.{SelectAliveUnit(\"a\", 1)}\n+ Go on -> he\n"
         "== he\nThis one.{ViewUnitAbility(GetSelectUnitID(\"a\", 0))}\n+ Go on -> away\n"
         "== away\nNobody knows where she is.{CheckAndViewUnitAbility(\"Unit_Knight\")}\n");
    run.unitList.resize(1);
    window->Show("one", {});
    host.Step(25);
    Click(0);
    EXPECT_TRUE(window->sprite_infoUnit->object->IsActive());
    EXPECT_EQ(window->label_infoUnitName->Text(),
              GameDataManager::Instance().GetText(run.unitList.front()->originalGameData->name3));
    Click(0);
    EXPECT_FALSE(window->sprite_infoUnit->object->IsActive());
}

TEST_F(StoryWindowTest, AClosedChoiceSaysWhyOnce)
{
    Tell("== call\nThe bell.\n+ Ring{IsAbleRevivalSpiritUnit()} -> END\n+ Leave -> END\n");
    window->Show("call", {});
    EXPECT_FALSE(IsOpen(0));
    std::string label = window->label_buttons[0]->Text();
    std::erase(label, '\n');
    const std::string reason = GameDataManager::Instance().GetText("text_no_AbleRevivalSpiritUnit");
    EXPECT_TRUE(label.ends_with(reason));
    EXPECT_EQ(label.find(reason), label.rfind(reason));
}

// Four choices have no room over the map.
TEST_F(StoryWindowTest, TheMapGoesWithThePassageThatShowedIt)
{
    Tell("== map\nHere it is.{ViewMap(true)}\n+ On -> street\n== street\nThree doors.\n+ One -> END\n");
    window->Show("map", {});
    host.Step(100);
    EXPECT_TRUE(Explore().lockViewMapScreen);
    Click(0);
    EXPECT_TRUE(Text().ends_with("Three doors."));
    EXPECT_FALSE(Explore().lockViewMapScreen);
}

TEST_F(StoryWindowTest, ALongListOfLossesLeavesTheAnswersAlone)
{
    Tell("== after\nIt is over.\nNobody counts aloud.\nThe fire is small.\n+ One -> END\n+ Two -> END\n+ Three -> "
         "END\n");
    StoryShown().battleSlotBadDetails = {{"swordman", "", 3, 0}, {"people", "", 2, 1}};
    window->Show("after", {});
    host.Step(100);
    const Sprite &losses = *window->resultAllGood->sprite_BG, &answer = *window->sprite_buttonBGs[0];
    EXPECT_GT(losses.object->ToWorld(Vec2{0, -losses.Size().y}).y,
              answer.object->ToWorld(Vec2{0, answer.Size().y / 2}).y);
}

TEST_F(StoryWindowTest, LossesOfAnEarlierFightCoverNoText)
{
    const std::string lines = "One.\nTwo.\nThree.\nFour.\nFive.\nSix.\nSeven.\nEight.\n";
    Tell("== long\n" + lines + "+ On -> END\n== map\nHere it is.{ViewMap(true)}\n+ On -> END\n");
    run.CreateUnit("Unit_Noel");
    run.unitList.back()->SetHP(0);
    for (const char* knot : {"long", "map"})
    {
        SCOPED_TRACE(knot);
        StoryShown().battleSlotBadDetails = {{"swordman", "3 wounded"}, {"people", "2 wounded, 1 of them died"}};
        StoryShown().fallenUnits = {"Unit_Noel"};
        const std::string fallen = StoryShown().Fallen();
        window->Show(knot, {});
        host.Step(100);
        const bool overMap = Explore().lockViewMapScreen;
        EXPECT_EQ(window->resultAllGood->label_bad_Others->Text(), fallen);
        const Label& text = overMap ? *window->label_content2 : *window->label_content;
        const Sprite& losses = *window->resultAllGood->sprite_BG;
        ASSERT_TRUE(losses.object->IsActive() && text.object->IsActive());
        const float middle = text.object->Position().y, half = text.PrintedHeight() / 2;
        const float top = losses.object->Position().y, bottom = losses.object->ToWorld(Vec2{0, -losses.Size().y}).y;
        EXPECT_TRUE(top < middle - half || bottom > middle + half) << top << " to " << bottom << ", text " << middle;
    }
}

TEST_F(StoryWindowTest, WhoIsWellGainsNoHealth)
{
    run.CreateUnit("Unit_Captain");
    PlayData_Unit& captain = *run.unitList.back();
    Tell("== soup\nIt is hot.{HealAllUnit(0.15)}{AllReiviveUnit()}\n"
         "{SelectAliveUnit(\"eats\", 1)}{SelectUnit_AddHP(\"eats\", 0.2)}\n+ On -> END\n");
    for (const bool isHurt : {false, true})
    {
        captain.SetHP(isHurt ? 1 : captain.maxHP());
        window->Show("soup", {});
        host.Step(100);
        EXPECT_EQ(window->resultAllGood->sprite_BG->object->IsActive(), isHurt);
    }
}

TEST_F(StoryWindowTest, TheBandIsLinedUpWithinAStory)
{
    auto& band = Add<UnitPosScreen>("UnitPosScreen");
    band.object->SetActive(false);
    run.CreateUnit("Unit_Captain");
    Tell("== order\nWho goes first?{ViewUnitListPopup()}\n+ He does -> END\n");
    window->Show("order", {.fadeIn = 0.5f});
    host.Step(100);
    EXPECT_TRUE(band.object->IsActive());
    EXPECT_EQ(window->alpha(), 0);
    host.Click("backButton");
    host.Step(2);
    EXPECT_FALSE(band.object->IsActive());
    EXPECT_EQ(window->alpha(), 1);
    EXPECT_TRUE(IsOpen(0));
}

TEST_F(StoryWindowTest, WhoKeepsTheFireLeavesTheBand)
{
    run.unitList.clear();
    run.CreateUnit("Unit_Joseph");
    window->Show("last_beacon_end_keeper", {});
    host.Step(100);
    EXPECT_FALSE(IsOpen(1)) << "somebody has to go home: only the player can stay";
    run.CreateUnit("Unit_Archer");
    window->Show("last_beacon_end_keeper", {});
    host.Step(100);
    for (int choice = 0; choice < 2; ++choice)
        Click(0);
    EXPECT_FALSE(run.HasUnit("Unit_Joseph"));
    EXPECT_EQ(run.unitList.size(), 1u);
    EXPECT_TRUE(run.IsOnTag("keeper_joseph"));
}

TEST_F(StoryWindowTest, StoriesWithoutAWordPassUnseen)
{
    Tell("== gift\n{AddGold(5)}\n~ RequestNextEncounter(\"more\")\n== more\n{AddGold(1)}\n"
         "~ RequestNextEncounter(\"words\")\n== words\nThere you are.\n"
         "== round\n{AddGold(1)}\n~ RequestNextEncounter(\"round\")\n");
    EXPECT_EQ(window->FastPlay("gift"), "words");
    EXPECT_EQ(run.gold(), 26);
    EXPECT_EQ(window->FastPlay("moor_01"), "moor_01"); // something else plays it

    const LogCapture log;
    EXPECT_EQ(window->FastPlay("round"), "");
    EXPECT_EQ(run.gold(), 27);

    window->Show("round", {}); // as the journey would after an answer
    EXPECT_EQ(told, std::vector<std::string>{"EndSite"});
}

TEST_F(StoryWindowTest, AnAnswerWithoutAWordMayLeadBack)
{
    Tell("== hut\nA hut.\n+ Knock -> knock\n== knock\n{AddGold(1)}\n~ RequestNextEncounter(\"hut\")\n");
    for (int time = 0; time < 2; ++time)
    {
        window->Show("hut", {});
        Click(0);
        EXPECT_EQ(std::exchange(told, {}), std::vector<std::string>{"PlayEncounter hut"});
    }
}

TEST_F(StoryWindowTest, AStoryBesideABattleStaysThereWhenItGoesOnByItself)
{
    Tell("== toll\nPay.{WaitTime(1, \"paid\")}\n== queue\nWait.{WaitTime(1, \"paid\")}\n+ No -> END\n"
         "== paid\nThank you.\n");
    for (const char* knot : {"toll", "queue"})
    {
        window->ShowViewOnly(knot, 0);
        host.Step(150);
        EXPECT_EQ(Text(), "Thank you.");
        Click(0);
        EXPECT_FALSE(window->object->IsActive());
        EXPECT_TRUE(told.empty()) << "its end is nobody's business";
    }
}

TEST_F(StoryWindowTest, WhatAStoryRegistersIsForTheBattleThatItAsksFor)
{
    Tell("== silent\n~ RegisterBattleReward(\"won\", \"lost\")\n~ RequestNextEncounter(\"moor_01\")\n"
         "== idle\n~ RegisterBattleReward(\"won\", \"lost\")\n== told\n~ RegisterBattleReward(\"won\", \"lost\")\n"
         "~ RequestNextEncounter(\"moor_01\")\nDraw!\n== won\nWon.\n== lost\nLost.\n");
    EXPECT_EQ(window->FastPlay("idle"), "");
    EXPECT_FALSE(Explore().nextBattleRewards);
    EXPECT_EQ(window->FastPlay("silent"), "moor_01");
    ASSERT_TRUE(Explore().nextBattleRewards);
    EXPECT_EQ(Explore().nextBattleRewards->success, "won");
    Explore().nextBattleRewards.reset();
    window->Show("told", {});
    Click(0);
    ASSERT_TRUE(Explore().nextBattleRewards);
    EXPECT_EQ(Explore().nextBattleRewards->runaway, "lost");
}

TEST_F(StoryWindowTest, AStoryPlacesItsTextAndHidesTheResourcesWithoutAWord)
{
    Tell("== top\n{SetTextPosPivot(\"top\")}High.\n+ On -> below\n== below\nLow.\n== dark\n{SetHideUITop(true)}\n");
    const Label& text = *window->label_content;
    window->Show("below", {});
    const Vec3 usualPlace = text.object->LocalPosition();
    const Vec2 usualPivot = text.Pivot();
    window->Show("top", {});
    EXPECT_EQ(text.object->LocalPosition().y, 542);
    Click(0);
    EXPECT_EQ(text.object->LocalPosition(), usualPlace);
    EXPECT_EQ(text.Pivot(), usualPivot);
    window->Show("dark", {});
    EXPECT_TRUE(StoryShown().hideUITop);
}

TEST_F(StoryWindowTest, TitlesWaitUntilTheOutcomeOfABattleWasRead)
{
    Tell("== won\n{AddGold(5)}\n~ RequestNextEncounter(\"told\")\n== told\nIt is over.\n");
    run.addAppellationNoticeList.push_back({false, "Keeper of the last light", ""});
    window->Show("won", {.battleWinEncounter = true});
    window->Show("told", {});
    host.Step(25);
    EXPECT_EQ(Text(), "It is over.");
    EXPECT_FALSE(IsShown<WindowAppellation>());
}

TEST_F(StoryWindowTest, WhoTakesEverybodyStillTellsOfIt)
{
    Tell("== ice\nThin ice.{SelectUnit(\"all\", 0)}\n+ Cross{SelectUnit_Delete_exit(\"all\")} -> gone\n"
         "== gone\nIt held until the middle.\n~ RequestNextEncounter(\"ice\")\n");
    run.CreateUnit("Unit_Noel");
    hasBand = true;
    window->Show("ice", {});
    Click(0);
    EXPECT_TRUE(run.unitList.empty());
    EXPECT_TRUE(Text().ends_with("It held until the middle."));
    EXPECT_FALSE(isOver);
    Click(0);
    EXPECT_TRUE(isOver);
    EXPECT_TRUE(told.empty()) << "nothing plays over the end";
    EXPECT_FALSE(window->object->IsActive());
}

TEST_F(StoryWindowTest, FaultsOfAStoryLetTheJourneyGoOn)
{
    const LogCapture log;
    Tell("== broken\nOne.\n+ Go on\n    ~ gold = 1 / fatigue\n");
    window->Show("nowhere", {});
    EXPECT_EQ(std::exchange(told, {}), std::vector<std::string>{"EndSite"});
    window->Show("broken", {});
    Click(0);
    EXPECT_EQ(told, std::vector<std::string>{"EndSite"});
}

// For who writes it: the log names the knot in which the words stand.
TEST_F(StoryWindowTest, TheLogNamesWhereAPassageStands)
{
    const LogCapture log;
    Tell("== ferry\nThe ferry.\n+ [Pay] -> paid\n+ [Ask]\n    He nods.\n    -> asked\n"
         "== paid\nYou pay. <ChangeSite=\"inn\">\n-> END\n== asked\nYou wait.\n-> END\n");
    window->Show("ferry", {});
    EXPECT_EQ(StoryShown().trail, "ferry");
    Click(0);
    EXPECT_EQ(StoryShown().trail, "paid");
    EXPECT_EQ(log.Count("ChangeSite - selectSite가 null, in paid"), 1) << log.Text();
    window->Show("ferry", {});
    Click(1);
    EXPECT_EQ(StoryShown().trail, "ferry->asked");
}

TEST_F(StoryWindowTest, WhatWasToFollowIsForgottenWithTheJourney)
{
    Tell("== wait\nSoon.{SetInvisibleButton(true)}{WaitTime(2, \"later\")}\n== later\nLater.\n");
    window->Show("wait", {});
    host.Step(25);
    window->onClickButton1(); // a tap on the screen doesn't break it off
    host.Step(25);
    EXPECT_TRUE(told.empty());
    EXPECT_TRUE(StoryShown().isWaiting);
    host.Step(60);
    EXPECT_EQ(std::exchange(told, {}), std::vector<std::string>{"PlayEncounter later"});

    window->Show("wait", {});
    window->ResetRun();
    host.Step(150);
    EXPECT_TRUE(told.empty());
}

TEST_F(StoryWindowTest, PicksAreSavedWithTheirSoldiersAndLossesUntilTheyAreTold)
{
    Tell("== pick\nWho?{SelectAliveUnit(\"a\", 1)}\n+ On -> named\n== named\n{SelectUnitName(\"a\")}.\n");
    window->Show("pick", {});
    StoryShown().killedUnits = {"Unit_Noel"};
    StoryShown().battleSlotBadDetails = {{"people", "3 wounded"}};
    const std::string saved = WriteRecord(window->GetSavedData(nullptr));
    window->ResetRun();
    EXPECT_FALSE(window->UserHasSelectUnit("a"));
    Saved_Window_StoryEncounter read;
    ASSERT_TRUE(ReadRecord(saved, read));
    window->SetSavedData(read);
    EXPECT_TRUE(window->UserHasSelectUnit("a"));
    EXPECT_EQ(StoryShown().killedUnits.size(), 1u);
    ASSERT_EQ(StoryShown().battleSlotBadDetails.size(), 1u);
    EXPECT_EQ(StoryShown().battleSlotBadDetails[0].text, "3 wounded");
    window->Show("named", {});
    host.Step(100);
    EXPECT_GT(Text().size(), 2u);
}

TEST_F(StoryWindowTest, LinesAppearOneAfterTheOther)
{
    Tell("== lines\nOne.\nTwo.\nThree.\n");
    window->Show("lines", {});
    EXPECT_TRUE(window->typewriterLineEffect->isActive());
    EXPECT_NE(window->label_content->Text().find("[00]Three."), std::string::npos);
    EXPECT_EQ(window->sprite_Buttons->Alpha(), 0);
    host.Step(150);
    EXPECT_EQ(window->label_content->Text(), "One.\nTwo.\nThree.");
    EXPECT_EQ(window->sprite_Buttons->Alpha(), 1);
}

} // namespace
