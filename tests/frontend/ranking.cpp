/*
 * Tests how the best local score gets into the ranking under a name the player enters, and what
 * the windows show when that fails, is slow or is called off. The fixture keeps a score of 700
 * before the scene opens, so the name window comes up with the ranking. RankingDatabase().trouble
 * then sets failures and delays, and HiScores::GetRegisterHiScore() tells whether the score counts
 * as entered.
 */
#include "GameStart.h"

#include "engine/ui/TextInput.h"
#include "frontend/WindowRanking.h"
#include "frontend/Window_RankingInputName.h"
#include "persistence/HiScores.h"
#include "screens/WindowScore.h"

// A player with a good journey that the ranking doesn't know yet.
class InRanking : public GameStart
{
protected:
    InRanking()
    {
        ConsoleManager::noLinkRecentData = true;
        RankingData best;
        best.Init();
        best.score = 700;
        HiScores::Keep(best);
        Open("ingame");
        EXPECT_TRUE(ComesToTheLobby());
        host.Step(60);
    }
    // The database outlives the test, so its entries and troubles are cleared here.
    ~InRanking() override { RankingDatabase() = {}; }

    void OpenRanking()
    {
        WindowRanking::sInstance->Show();
        host.Step(60);
    }
    // Steps no frame, so a test can cancel or check before an answer arrives.
    void Send(const char* name)
    {
        entry().input_Name->SetValue(name);
        entry().OnClick();
    }
    void Confirm()
    {
        host.Step(60);
        ASSERT_TRUE(IsShown<WindowMessageBox>());
        WindowMessageBox::sInstance->OnClick_Hide();
        host.Step(60);
    }
    static Window_RankingInputName& entry() { return *Window_RankingInputName::sInstance; }
    static std::string Mine() { return WindowRanking::sInstance->rankingElementList[0]->label_RankAndName->Text(); }
};

TEST_F(InRanking, TheBestJourneyStandsUnderItsNameOnceBothStepsAreDone)
{
    const std::string before = Lobby::Instance->label_RankingText->Text();
    OpenRanking();
    ASSERT_TRUE(IsShown<Window_RankingInputName>());
    Send("  ");
    EXPECT_FALSE(entry().sending->IsActiveSelf()) << "that is no name";

    RankingDatabase().trouble.fails = true;
    Send("Mira");
    Confirm();
    EXPECT_FALSE(HiScores::GetRegisterHiScore());

    // The delay leaves time to cancel between sending and the answer. The score must stay
    // unregistered, as it did above when the sending itself failed.
    RankingDatabase().trouble = {.delay = 0.5f};
    OpenRanking();
    Send("Mira");
    entry().OnClick_SendCancel();
    Confirm();
    EXPECT_FALSE(HiScores::GetRegisterHiScore()) << "what was called off doesn't count, though it arrived";

    RankingDatabase().trouble = {};
    Send("Mira");
    Confirm();
    EXPECT_TRUE(HiScores::GetRegisterHiScore());
    EXPECT_FALSE(IsShown<Window_RankingInputName>());
    EXPECT_EQ(Mine(), "1. Mira");
    EXPECT_NE(Lobby::Instance->label_RankingText->Text(), before);
}

TEST_F(InRanking, ALetterThatANameMayNotHaveIsNotDroppedInSilence)
{
    OpenRanking();
    const Colour usual = entry().caption->Tint();
    entry().input_Name->Insert("Mira 2");
    EXPECT_TRUE(entry().caption->Tint() == usual);
    entry().input_Name->Insert("花");
    EXPECT_EQ(entry().input_Name->Value(), "Mira 2");
    EXPECT_FALSE(entry().caption->Tint() == usual);
}

TEST_F(InRanking, AQuestionWithoutAnswerChangesNothing)
{
    HiScores::SetRegisterHiScore(true);
    RankingDatabase().trouble.fails = true;
    OpenRanking();
    EXPECT_FALSE(WindowRanking::sInstance->label_Info->Text().empty());

    // The list is known already, but the own place isn't.
    GameSettings().SetText("rankingGetTime_ver2", ToText(ScoreClock()));
    OpenRanking();
    EXPECT_TRUE(WindowRanking::sInstance->label_OnlyLocalScore->object->IsActive());
    EXPECT_TRUE(HiScores::GetRegisterHiScore());

    GameSettings().Delete("rankingGetTime_ver2");
    OpenRanking();
    // The question before this failed, so the list is empty. A touch on the filter asks again now
    // that the trouble is over, and the stored time proves that an answer came.
    RankingDatabase().trouble = {};
    EXPECT_TRUE(host.Click("toggle_FirstGroup"));
    host.Step(60);
    EXPECT_TRUE(GameSettings().Has("rankingGetTime_ver2")) << "there was nothing to filter: it asks again";
}

// The score is in the ranking then, whatever the player was told before.
TEST_F(InRanking, WhatIsCalledOffTooLateCounts)
{
    OpenRanking();
    RankingDatabase().trouble = {.delay = 0.5f};
    Send("Mira");
    host.Step(40); // the first step is done
    // The second step is on its way by now and can't be called back: right after the cancel
    // nothing is registered, 80 frames later it is.
    entry().OnClick_SendCancel();
    EXPECT_FALSE(HiScores::GetRegisterHiScore());
    host.Step(80);
    EXPECT_TRUE(HiScores::GetRegisterHiScore());
}

TEST_F(InRanking, EverybodyHasTheNameThatHeCanWrite)
{
    GameSettings().SetText("rankingname_inputdata", "미라");
    OpenRanking();
    EXPECT_EQ(entry().input_Name->Value(), "") << "nobody may write it in this language";
    UIRankingElement& row = *WindowRanking::sInstance->myRankingElement;
    RankingData mine = entry().data;
    // The stored Korean name can't be written in the language in use, so the row falls back to
    // "You"; with "Mira" stored it shows the name.
    row.ShowData(3, mine);
    EXPECT_EQ(row.label_RankAndName->Text(), "3. You");
    GameSettings().SetText("rankingname_inputdata", "Mira");
    row.ShowData(3, mine);
    EXPECT_EQ(row.label_RankAndName->Text(), "3. Mira");

    // The colour code in the name has to be printed as plain letters. CharacterAt() gives the
    // label's characters one by one, and the cast to char is enough because the text looked for is
    // ASCII.
    mine.name = "[FF0000]Red";
    WindowScore::sInstance->Show(mine);
    const Label& header = *WindowScore::sInstance->label_text0;
    std::string printed;
    for (int i = 0; i < header.CharacterCount(); ++i)
        printed += static_cast<char>(header.CharacterAt(i));
    EXPECT_NE(printed.find("[FF0000]Red"), std::string::npos) << printed;
}
