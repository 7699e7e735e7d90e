#include "engine/ui/HitArea.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "persistence/AchievementManager.h"
#include "persistence/HiScores.h"
#include "runstate/PlayData_Unit.h"
#include "screens/ScreenTest.h"
#include "screens/WindowAchievement.h"
#include "screens/WindowAppellation.h"
#include "screens/WindowNoticeAchievement.h"
#include "screens/WindowScore.h"

class WindowsOfRecords : public ScreenTest
{
public:
    WindowsOfRecords()
    {
        OpenScene({"WindowScore", "WindowAchievement", "WindowAppellation", "WindowAppellationList"});
    }
    ~WindowsOfRecords() override { AchievementManager::Dispose(); }
    bool ShowAppellation() override
    {
        told.push_back("ShowAppellation");
        return true;
    }
};

TEST_F(WindowsOfRecords, ShowAJourneyAndOneOfAnOldVersion)
{
    WindowScore& window = *WindowScore::sInstance;
    RankingData data;
    data.name = "[b]Mira";
    data.unitUIDList = {1, 99999, 3};
    data.unitLvList = {0, 1, 1};
    data.startModeUIDList = {2};
    data.scoreDetailDict["3"] = 248;
    window.Show(data);
    std::string printed;
    for (int i = 0; i < window.label_text0->CharacterCount(); ++i)
        printed += static_cast<char>(window.label_text0->CharacterAt(i));
    EXPECT_NE(printed.find("[b]Mira"), std::string::npos) << "names of strangers are letters: " << printed;
    EXPECT_TRUE(window.unitIconList[1]->object->IsActiveSelf());
    EXPECT_TRUE(window.unitLvImgList[1]->object->IsActiveSelf()) << "whom the game doesn't know takes no place";
    EXPECT_FALSE(window.unitIconList[2]->object->IsActiveSelf());
    EXPECT_FLOAT_EQ(window.modeParent->LocalPosition().x, 335);

    data.old_hiscore_desc0 = "900";
    data.old_hiscore_unitList = "Unit_Alisi,gone,Unit_Noel";
    for (int i = 0; i < 300; ++i)
        data.old_hiscore_desc1 += "a line\n";
    window.Show(data);
    EXPECT_FALSE(window.unitLvImgList[1]->object->IsActiveSelf());
    EXPECT_FALSE(window.unitIconList[1]->object->IsActiveSelf());
    EXPECT_TRUE(window.unitIconList[2]->object->IsActiveSelf());
    EXPECT_EQ(window.label_text1b->Text(), "");
    host.Step();
    EXPECT_TRUE(host.Click("close")) << "however long the text is";
    EXPECT_FALSE(IsShown<WindowScore>());
}

// While it goes on the band as it is now, at its end the one that set out last.
TEST_F(WindowsOfRecords, ShowTheBandOfTheJourney)
{
    run.CreateUnit("Unit_Noel");
    Explore().lastHeroList = {run.unitList.front(), std::make_shared<PlayData_Unit>("Unit_Alisi")};
    for (const Phase phase : {Phase::Orders, Phase::Over})
    {
        Explore().phase = phase;
        WindowScore::sInstance->Show_Current();
        const auto& portraits = WindowScore::sInstance->unitIconList;
        const auto shown = std::ranges::count_if(portraits, [](auto* icon) { return icon->object->IsActiveSelf(); });
        EXPECT_EQ(shown, phase == Phase::Over ? 2 : 1);
    }
    Explore() = {};
}

TEST_F(WindowsOfRecords, KnowRunsThatAreListedApart)
{
    run.OnTag("HARDMODE");
    HiScores::ProcessHiScore(1);
    EXPECT_TRUE(HiScores::GetCurrentHiscoreData()->firstGroup());
    run.OffTag("HARDMODE");
    run.OnTag("TUTORIAL");
    HiScores::ProcessHiScore(2);
    EXPECT_FALSE(HiScores::GetCurrentHiscoreData()->firstGroup());
    EXPECT_FALSE(HiScores::GetCurrentHiscoreData()->skipTopRank()) << "the first journey counts like any other";
}

TEST_F(WindowsOfRecords, ListAchievementsInLinesThatFit)
{
    WindowAchievement& window = *WindowAchievement::sInstance;
    for (eLanguages language :
         {eLanguages::KOREAN, eLanguages::ENGLISH, eLanguages::JAPANESE, eLanguages::CHINESE_SIMPLIFIED})
    {
        ChangeLanguage(language);
        window.Show();
        EXPECT_GT(window.maxPage, 1);
        for (int page = 0; page < window.maxPage; ++page, window.OnClick_Next())
        {
            const std::string& text = window.label_desc->Text();
            EXPECT_EQ(window.label_desc->LineCount(), std::ranges::count(text, '\n') + 1) << text;
        }
    }
}

TEST_F(WindowsOfRecords, TellOfTitlesOneAfterAnother)
{
    WindowAppellation& window = *WindowAppellation::sInstance;
    run.addAppellationNoticeList = {{.topAppellation = false, .text = "next", .getRelicID = ""}};
    window.Show({.topAppellation = true, .text = std::string(30, 'x'), .getRelicID = ""}, 0);
    EXPECT_FLOAT_EQ(window.hideTimerCheck, 4.5f);
    window.OnClickHide();
    EXPECT_TRUE(told.empty()) << "that touch was meant for what was there before";
    host.Step(40, 1 / 50.f);
    window.OnClickHide();
    EXPECT_EQ(told, std::vector<std::string>{"ShowAppellation"});
    run.addAppellationNoticeList.clear();
    window.OnClickHide();
    EXPECT_FALSE(IsShown<WindowAppellation>());
    EXPECT_EQ(told.back(), "RequestStoryEncounter_End");
}

// They come while the camp waits for orders.
TEST_F(WindowsOfRecords, TellOfDeedsWithoutTakingOtherTaps)
{
    OpenScene({"WindowNoticeAchievement", "WindowNoticeMainAchievement"});
    Object* camp = Object::Create("camp", &Canvas());
    camp->SetSiblingIndex(0);
    camp->Add<Widget>().SetSize({720, 1280});
    int pressed = 0;
    camp->Add<HitArea>().OnClick([&] { ++pressed; });
    WindowNoticeAchievement::sInstance->Show("deed_nobody_left_done", 3);
    WindowNoticeMainAchievement::sInstance->Show("foes/night", "deed_process_3_night_met", 4);
    host.Step(50);
    host.Click(Vec2{0, -426});
    EXPECT_EQ(pressed, 1);
    EXPECT_TRUE(IsShown<WindowNoticeAchievement>() && IsShown<WindowNoticeMainAchievement>());
    for (int i = 0; i < 2; ++i)
    {
        host.Click(Vec2{250, 330});
        host.Step(20); // a double tap closes one
    }
    EXPECT_EQ(pressed, 1);
    EXPECT_FALSE(IsShown<WindowNoticeAchievement>() || IsShown<WindowNoticeMainAchievement>());
}

TEST_F(WindowsOfRecords, ListTheTitlesOfTheRun)
{
    WindowAppellationList& window = *WindowAppellationList::sInstance;
    window.Show();
    EXPECT_EQ(window.label1->Text(), "No titles yet.");
    for (const char* title : {"Kind", "Hunter", "Pilgrim"})
        run.AddAppellation(title);
    window.Show();
    EXPECT_EQ(window.label1->Text(), "Duster of Shrines");
    EXPECT_EQ(window.label2->Text(), "Hunter of Great Foes\n[9a948a]Who brought down a foe with a name[-]\n"
                                     "Friend of the Old Road\n[9a948a]Who never just walked past[-]");
}
