/*
 * Plays the title screen with simulated touches and key presses and checks what comes of it: the
 * modes a journey sets out with, when a save is continued, given up or kept, and which messages
 * the player sees. A usual path goes from clicks or direct calls on Lobby::Instance to SetsOut(),
 * then through GotoMainMenu() back to ComesToTheLobby(). Much of the state lies in singletons and
 * settings that outlast the way back to the title, so what one round of a loop leaves behind is
 * there in the next.
 */
#include "GameStart.h"

#include "area/PlayData_Area.h"
#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "engine/sound/Audio.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "framework/WindowMessageBox.h"
#include "frontend/LobbyStartGameModeSelect.h"
#include "frontend/WindowConfig_Lobby.h"
#include "frontend/WindowNewMode.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "persistence/AchievementManager.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "screens/WindowAppellation.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/Window_Autosave.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using Modes = std::vector<std::string>;

class InLobby : public GameStart
{
protected:
    // Failures are noted with EXPECT because the ASSERT macros return from the function, which
    // GoogleTest does not allow in a constructor. The flag is set before the scene opens, so it
    // already holds while the scene starts.
    InLobby()
    {
        ConsoleManager::noLinkRecentData = true;
        Open("ingame");
        EXPECT_TRUE(ComesToTheLobby());
        host.Step(30);
    }
    // Two frames pass after a hit and after a miss alike, so that the next touch meets what this
    // one brought up.
    bool Click(std::string_view what)
    {
        const bool isHit = host.Click(what);
        host.Step(2);
        return isHit;
    }
    // Stops at the first name that isn't hit; the later ones are then not touched.
    bool Click(std::initializer_list<const char*> all)
    {
        return std::ranges::all_of(all, [this](const char* what) { return Click(what); });
    }
    // A journey that has come to a place where it is saved
    void SaveJourney()
    {
        // buttonStart stands here twice: the first leads on to the second choice, and the second
        // begins the journey. An ASSERT in this helper ends the helper alone; the calling test
        // runs on.
        ASSERT_TRUE(Click({"panel_Top/buttonStart", "button_Start_Normal", "buttonStart", "buttonStart"}));
        ASSERT_TRUE(SetsOut());
        ReachCamp();
        ASSERT_TRUE(SaveLoadHelper::Save(true, SaveLoadHelper::kSlot));
        RunHostNow().GotoMainMenu();
        ASSERT_TRUE(ComesToTheLobby());
        host.Step(60);
    }
    // Rises when a journey begins but not when a saved one is continued, so it shows whether a
    // touch began something.
    int Journeys() const { return GameSettings().GetInt("replayCount"); }
    // Gives an empty text where no message box is shown, so comparing with "" checks that nothing
    // is asked.
    static std::string Question()
    {
        return IsShown<WindowMessageBox>() ? WindowMessageBox::sInstance->labelText->Text() : "";
    }
};

TEST_F(InLobby, TheBackKeyGoesBackAndAsksBeforeItLeaves)
{
    EXPECT_EQ(Audio::Music(), "introbgm");
    auto back = [this] {
        host.Key("Escape");
        host.Step(2);
    };
    ASSERT_TRUE(Click({"panel_Top/buttonStart", "button_Start_Normal"}));
    back();
    EXPECT_TRUE(Lobby::Instance->panel_Start->object->IsActive());
    back();
    // The first round presses No, and the checks at the top of the second show that this closed
    // the question without quitting. Then the key asks again and Yes quits.
    for (const char* answer : {"labelText_Button_No", "labelText_Button_Yes"})
    {
        EXPECT_EQ(Question(), "");
        EXPECT_FALSE(host.HasQuit());
        back();
        EXPECT_TRUE(Click(answer));
    }
    EXPECT_TRUE(host.HasQuit());
}

// The title begins with the lessons where they were never ended.
TEST_F(InLobby, TheBackKeyBeginsNothingInTheDark)
{
    GameSettings().Delete("played_TutorialB");
    const int journeys = Journeys();
    Lobby::Instance->Show(false, {}, {});
    host.Step(5);
    host.Key("Escape");
    host.Step(200);
    EXPECT_EQ(Journeys(), journeys);
    EXPECT_TRUE(Lobby::Instance->panel_Top->object->IsActive());
}

// What is touched on the way, and the modes of the journey that comes of it.
TEST_F(InLobby, EachRoadHasItsModes)
{
    // The initializer_list does not own its array, which lives as long as `ways` does; a copy of a
    // Way kept longer would point to nothing.
    struct Way
    {
        std::initializer_list<const char*> touches;
        Modes modes;
    };
    // Entries are chosen on the first screen, cards on the second. The expected list holds the
    // start mode, then the entries, then the difficulty, and Normal adds none. In the second way
    // infoList[2] is chosen, but after buttonBack infoList[0] takes its place, so MODE_OldRoad is
    // the one entry left; card 1 gives MODE_Start_Hunters and MODE_Easy comes last.
    const Way ways[] = {{{"button_Start_Normal", "infoList[1]/entry", "buttonStart", "buttonStart"},
                         {"MODE_Start_Wardens", "MODE_NightMarch"}},
                        {{"button_Start_Easy", "infoList[2]/entry", "buttonStart", "buttonBack", "infoList[0]/entry",
                          "buttonStart", "infoList[1]/card", "buttonStart"},
                         {"MODE_Start_Hunters", "MODE_OldRoad", "MODE_Easy"}},
                        {{"button_Start_Hard", "labelText_Button_Yes", "infoList[0]/entry", "infoList[1]/entry",
                          "buttonStart", "buttonBack", "slot1", "infoList[2]/entry", "buttonStart", "buttonStart"},
                         {"MODE_Start_Wardens", "MODE_FewBows", "MODE_EmptyBowls", "MODE_Hard"}},
                        {{"button_Start_Normal", "buttonStart", "infoList[6]/card", "buttonStart"},
                         {"MODE_Start_Anybody", "MODE_OldRoad"}}};
    GameModes::SetMode("MODE_Start_Anybody", true);
    for (const Way& way : ways)
    {
        ASSERT_TRUE(Click("panel_Top/buttonStart"));
        for (const char* touch : way.touches)
        {
            EXPECT_TRUE(Click(touch)) << touch;
            host.Step(30);
        }
        ASSERT_TRUE(SetsOut());
        EXPECT_EQ(UserDataManager::sInstance->modeList, way.modes);
        // With a save left over, the next way would be asked whether to give it up. The save goes
        // first, then the phase is set so that the way back to the title writes no new one.
        SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
        Explore().phase = Phase::Over; // nothing to save
        RunHostNow().GotoMainMenu();
        ASSERT_TRUE(ComesToTheLobby());
        host.Step(60);
    }
}

// Escape and No both leave the save; after Yes the player goes on and the save is gone. After No
// the start panel is still open, so button_Start_Normal is touched again without
// panel_Top/buttonStart.
TEST_F(InLobby, ASavedJourneyIsOnlyGivenUpByAYes)
{
    SaveJourney();
    ASSERT_TRUE(Click("panel_Top/buttonTutorial"));
    EXPECT_EQ(Question(), GameDataManager::Instance().GetText("text_clear_savegame_tutorial"));
    host.Key("Escape");
    host.Step(5);
    EXPECT_EQ(Question(), "");
    ASSERT_TRUE(Click({"panel_Top/buttonStart", "button_Start_Normal"}));
    EXPECT_EQ(Question(), GameDataManager::Instance().GetText("text_clear_savegame"));
    EXPECT_TRUE(Click("labelText_Button_No"));
    EXPECT_TRUE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
    EXPECT_TRUE(Click({"button_Start_Normal", "labelText_Button_Yes", "infoList[0]/entry"}));
    EXPECT_FALSE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
}

TEST_F(InLobby, HidesTheJourneyOnlyUntilItBegins)
{
    const ExploreProcess& journey = *ExploreProcess::sInstance;
    const auto isSeen = [&] {
        return TotalAlpha(*journey.defaultScreen3->object) > 0 && journey.marchRenderTexture->IsActive();
    };
    EXPECT_FALSE(isSeen());
    Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
    ASSERT_TRUE(SetsOut());
    EXPECT_TRUE(isSeen());
    ExploreProcess::sInstance->GoMainMenu();
    // No frame is stepped since GoMainMenu(), so the hiding must happen within that call and not
    // when the lobby appears.
    EXPECT_FALSE(isSeen());
    ASSERT_TRUE(ComesToTheLobby());
}

TEST_F(InLobby, TwoQuickTapsBeginOneJourney)
{
    ASSERT_TRUE(Click({"panel_Top/buttonStart", "button_Start_Normal", "buttonStart"}));
    // Both calls come without a frame between them. The first one wins: MODE_OldRoad is in the
    // list, MODE_NightMarch isn't, and one journey is counted.
    Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
    Lobby::Instance->OnClick_GameStart({"MODE_NightMarch"});
    EXPECT_FALSE(host.Click("buttonStart"));
    ASSERT_TRUE(SetsOut());
    EXPECT_EQ(Journeys(), 1);
    EXPECT_THAT(UserDataManager::sInstance->modeList, ElementsAre("MODE_OldRoad"));
}

TEST_F(InLobby, NothingOfTheJourneyLiesOverIt)
{
    Lobby::Instance->OnClick_GameStart({});
    ASSERT_TRUE(SetsOut());
    Window_Autosave::sInstance->Show_Ready();
    WindowAppellation::sInstance->Show({}, 60);
    WindowNotice_Relic::sInstance->object->SetActive(true);
    RunHostNow().GotoMainMenu();
    ASSERT_TRUE(ComesToTheLobby());
    host.Step(60);
    // This touch misses if one of the three windows opened above still covers the button.
    EXPECT_TRUE(Click("panel_Top/buttonStart"));
}

// Newer tables that came in between are the lobby's, not the journey's.
TEST_F(InLobby, ASavedJourneyGoesOnWithItsOwnData)
{
    auto gold = [] { return GameDataManager::Instance().GetGameMode("MODE_FullPurse", true)->gold; };
    const int before = gold();
    GameDataManager::Instance().CopyBuiltInFile("GameModeTable");
    SaveJourney();
    std::string table = *FileHelper::ReadWithoutLinks("GameModeTable.txt");
    // If the amount was 50, the text "gold": 50 becomes "gold": 7. The check for 7 below also
    // proves that the replacement found its text and that the new table is in use.
    table = ReplaceAll(table, "\"gold\": " + ToText(before), "\"gold\": 7");
    GameDataManager::Instance().SaveGameDataTable("GameModeTable", "2027", table);
    GameDataManager::Instance().AllLoadGameDataTable(true);
    EXPECT_EQ(gold(), 7);
    EXPECT_TRUE(Click("button_continue"));
    // A second request while the first is under way; it must not begin another journey, and the
    // count stays at the 1 that SaveJourney() left.
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    EXPECT_EQ(gold(), before);
    EXPECT_EQ(Journeys(), 1);
    host.Step(60);
    EXPECT_TRUE(Click("button_Move")) << "the camp has its menus";
}

// The words that a newer game needs are there, those of the journey stay. Lessons don't touch any of it.
TEST_F(InLobby, ASavedJourneyLacksNoWordAndOutlastsTheLessons)
{
    auto text = [](const char* key) { return GameDataManager::Instance().GetText(key); };
    const std::string before = text("text_isquit");
    GameDataManager::Instance().CopyBuiltInFile("LanguageTable");
    SaveJourney();
    // The new table changes one word and adds one, and the lessons use it as it is. The continued
    // journey merges: text_isquit keeps the wording from the save, and "new", which the save
    // lacks, comes from the newer table.
    GameDataManager::Instance().SaveGameDataTable(
        "LanguageTable", "2027",
        R"([{"id": "text_isquit", "English": "Off?"}, {"id": "new", "English": "A new word"}])");
    GameDataManager::Instance().AllLoadGameDataTable(true);
    Lobby::Instance->OnClick_GameStart({"MODE_Tutorial"});
    ASSERT_TRUE(SetsOut());
    EXPECT_EQ(text("text_isquit"), "Off?");
    RunHostNow().GotoMainMenu();
    ASSERT_TRUE(ComesToTheLobby());
    host.Step(60);
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    EXPECT_EQ(text("text_isquit"), before);
    EXPECT_EQ(text("new"), "A new word");
}

// Back from a march to the save before it, as if it had never been.
TEST_F(InLobby, WhoTriesTheSameWayAgainIsToldOnce)
{
    SaveJourney();
    // Round one finds no earlier try and notes the current site, for example "1_12" for chapter 1
    // and site 12. Round two meets that note and gets the message, but writes none, so round three
    // is silent again.
    for (const char* told : {"", "text_saveload_count_1", ""})
    {
        Lobby::Instance->OnClick_Continue();
        ASSERT_TRUE(SetsOut());
        host.Step(150);
        EXPECT_EQ(Question(), *told ? GameDataManager::Instance().GetText(told) : "");
        if (*told)
            EXPECT_TRUE(Click("labelText_Button"));
        else
            UserDataManager::SetLastMoveSiteID(
                Format("{0}_{1}", UserDataManager::sInstance->chapter, Explore().currentSite->uniqueInstanceID));
        RunHostNow().GotoMainMenu();
        ASSERT_TRUE(ComesToTheLobby());
        host.Step(60);
    }
}

// The title may still have something to tell: that is told the next time.
TEST_F(InLobby, WhatCanBePressedDoesWhatItSays)
{
    SaveJourney();
    auto& deeds = AchievementManager::Instance();
    // Continue is pressed at different moments after the title appears, with deeds waiting to be
    // told. The list is filled again each round, and Wait repeats the click until it hits.
    for (const int frames : {1, 10, 30, 45, 100, 250})
    {
        deeds.newClearAchievementList = {"process_1_zombie", "process_1_giant"};
        deeds.SaveNewClearAchievement();
        Lobby::Instance->Show(false, {}, {});
        ASSERT_TRUE(ComesToTheLobby());
        host.Step(frames);
        ASSERT_TRUE(Wait([&] { return host.Click("button_continue"); })) << frames;
        EXPECT_TRUE(SetsOut()) << frames;
        RunHostNow().GotoMainMenu();
    }
}

TEST_F(InLobby, WhatWasDoneAtACampIsThereAfterTheGameWasClosed)
{
    SaveJourney();
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    ASSERT_TRUE(Wait(IsAtCamp));
    // The leading :: is needed because testing::Test has a member Run that would hide the global
    // function inside a test.
    const int gold = ::Run().gold() + 7;
    ::Run().SetGold(gold);
    host.Pause(true);
    host.Step();
    // The phase is changed after the pause has saved. The higher amount can then come from that
    // save alone, not from one made on the way to the title.
    Explore().phase = Phase::Over; // nothing more is saved
    RunHostNow().GotoMainMenu();
    ASSERT_TRUE(ComesToTheLobby());
    host.Step(60);
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    EXPECT_EQ(::Run().gold(), gold);
}

TEST_F(InLobby, ADamagedSaveLeadsBackToTheTitleAndIsKept)
{
    SaveJourney();
    std::filesystem::path file;
    // Spoils each file whose name contains the slot, so that no earlier copy is left to fall back
    // on. If the path stayed empty, nothing was spoilt and the test would prove nothing.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(GameFolders().data))
        if (entry.path().filename().string().find(SaveLoadHelper::kSlot) != std::string::npos)
            WriteFileAtomically(file = entry.path(), "SaveAllData spoilt");
    ASSERT_FALSE(file.empty());
    GameSettings().SetInt("savedfile_autosave3", 1);
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(Wait([] { return IsShown<WindowMessageBox>(); }));
    host.Step(60);
    EXPECT_NE(Question(), "");
    EXPECT_TRUE(Click("labelText_Button"));
    EXPECT_TRUE(std::filesystem::exists(file));
    EXPECT_TRUE(Click("panel_Top/buttonStart")) << "nothing covers the title";
}

TEST_F(InLobby, TheSaveBeforeADamagedOneGoesOnAndThePlayerIsTold)
{
    SaveJourney();
    // Here one file is spoilt and the copy before it stays good, so the journey sets out and the
    // message comes on top of it.
    WriteFileAtomically(GameFolders().data / "saves/autosave3.save", "SaveAllData spoilt");
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    EXPECT_EQ(Question(), GameDataManager::Instance().GetText("text_savefile_previous"));
}

TEST_F(InLobby, StaysInSightWhileThePlayerBeginsAnew)
{
    AchievementManager::Instance().AddGameOverCount();
    Lobby::Instance->OnClick_Config();
    WindowConfig_Lobby::sInstance->Onclick_ResetPlayData();
    ASSERT_TRUE(Click("labelText_Button_Yes"));
    EXPECT_EQ(Question(), GameDataManager::Instance().GetText("text_playdataclear"));
    EXPECT_TRUE(Lobby::Instance->panel_Top->object->IsActive());
    EXPECT_EQ(AchievementManager::Instance().GetGameOverCount(), 0);
}

TEST_F(InLobby, AnEarnedModeIsToldOnceAndMarkedUntilTheNextJourney)
{
    GameModes::SetMode("MODE_RavenDebt", true);
    GameModes::AddNewModeInfo("MODE_RavenDebt");
    GameModes::AddNewModeInfo("MODE_NoMoreInTheTable");
    for (const bool isTold : {true, false})
    {
        Lobby::Instance->Show(false, {}, {});
        ASSERT_TRUE(ComesToTheLobby());
        EXPECT_EQ(Wait([] { return IsShown<WindowNewMode>(); }, 3), isTold);
        // The click is tried in the first round alone, as && stops when isTold is false. In the
        // second round it could hit and open the start panel too early.
        EXPECT_FALSE(isTold && host.Click("panel_Top/buttonStart")) << "first it is read";
        EXPECT_TRUE(Wait([] { return !IsShown<WindowNewMode>(); }));
    }
    EXPECT_THAT(GameModes::viewNewMode, testing::Contains("MODE_RavenDebt"));
    host.Step(5);
    ASSERT_TRUE(Click({"panel_Top/buttonStart", "button_Start_Normal", "buttonStart", "buttonStart"}));
    ASSERT_TRUE(SetsOut());
    EXPECT_THAT(GameModes::viewNewMode, IsEmpty());
}

// For memory's sake the scene is left for a moment.
TEST_F(InLobby, ARestartGoesOnWhereItWasWanted)
{
    SaveJourney();
    auto restart = [this](eSafeMode_GotoScreen goal) {
        // The goal is noted before the scene changes and has to outlast the way through SafeMode
        // back to "ingame".
        SafeModeManager::SetSafeModeAfter(goal, false, false, "", "", true);
        Open("SafeMode");
        ASSERT_TRUE(Wait([] { return CurrentScene() == "ingame"; }));
        host.Step(60);
    };
    restart(eSafeMode_GotoScreen::START_EASY);
    EXPECT_EQ(Question(), GameDataManager::Instance().GetText("text_clear_savegame"));
    EXPECT_TRUE(Click("labelText_Button_No"));
    EXPECT_TRUE(Click("panel_Top/buttonStart")) << "nobody is left without a way on";
    restart(eSafeMode_GotoScreen::CONTINUE);
    EXPECT_TRUE(Journey::sInstance && !Lobby::Instance->object->IsActive());
}

TEST_F(InLobby, AfterALostJourneyItsRoadIsOfferedAgain)
{
    Lobby::Instance->RequestHardMode = true;
    Lobby::Instance->OnClick_GameStart({"MODE_Hard"});
    ASSERT_TRUE(SetsOut());
    Explore().phase = Phase::Over;
    RunHostNow().Restart();
    ASSERT_TRUE(Wait([] { return Question() != ""; }));
    host.Step(40);
    EXPECT_TRUE(Click("labelText_Button_Yes"));
    EXPECT_TRUE(Lobby::Instance->panel_GameModeSelect_Hard->object->IsActive());
}
