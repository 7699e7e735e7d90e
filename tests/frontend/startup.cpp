#include "StartUp.h"

#include "frontend/WindowPermission.h"
#include "gamedata/BuiltInFiles.h"
#include "persistence/AchievementManager.h"
#include "screens/WindowSpeedCheck.h"

TEST_F(StartUp, TheVeryFirstOneAsksAndMeasuresInOrder)
{
    GameSettings().DeleteAll();
    Open("Updater");
    EXPECT_TRUE(FindComponents<UpdateGameDataManager>().front()->label_firstTip->object->IsActive());
    ASSERT_TRUE(ComesToTheLobby());
    host.Step(5);
    EXPECT_FALSE(host.Click("panel_Top/buttonStart")) << "nobody is quicker than the first question";
    host.Step(60);
    EXPECT_TRUE(IsShown<Window_PrivacyPolicy>() && !IsShown<WindowSpeedCheck>());
    EXPECT_FALSE(host.Click("close")) << "not without a yes";
    EXPECT_TRUE(host.Click("toggle_Agree") && host.Click("close"));
    ASSERT_TRUE(Wait([] { return IsShown<WindowSpeedCheck>(); }));
    ASSERT_TRUE(Wait([] { return WindowSpeedCheck::sInstance->button_Hide->IsActive(); }, 60));
    EXPECT_TRUE(host.Click("button_Hide"));
    host.Step(5);
    EXPECT_TRUE(host.Click("panel_Top/buttonStart")) << "no journey has begun meanwhile";
    for (const std::string& name : BuiltInFileNames())
        EXPECT_TRUE(FileHelper::ExistsGamedataFile(name + ".txt")) << name;
    EXPECT_EQ(GameSettings().GetInt("InitGameDataCheckCount"), 0);
    EXPECT_TRUE(ConsoleManager::noCheat);

    UpdateGameDataManager::allowsCheats = true;
    Start();
    host.Step(60);
    EXPECT_FALSE(IsShown<Window_PrivacyPolicy>() || IsShown<WindowSpeedCheck>());
    EXPECT_FALSE(ConsoleManager::noCheat);
}

TEST_F(StartUp, ADiskThatRefusesIsToldOfOnce)
{
    Start();
    const auto isTold = [](bool areWritten) {
        Settings::onWrite(areWritten);
        const bool isShown = IsShown<WindowMessageBox>();
        WindowMessageBox::sInstance->Hide();
        return isShown;
    };
    EXPECT_TRUE(isTold(false));
    EXPECT_FALSE(isTold(false)) << "the next try";
    EXPECT_FALSE(isTold(true));
    EXPECT_TRUE(isTold(false)) << "there was room meanwhile";
    isTold(true);
}

TEST_F(StartUp, ASavedJourneyIsFoundWithoutTheSettings)
{
    ASSERT_TRUE(SaveFile(SaveLoadHelper::kSlot).Save("SaveAllData", std::string("of a game before")));
    Start();
    EXPECT_TRUE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
}

TEST_F(StartUp, TheAccountNeverKeepsThePlayerWaitingForLong)
{
    const std::filesystem::path cloud = own.path / "cloud";
    std::filesystem::create_directories(cloud);
    GameSettings().SetText("CloudFolder", cloud.string());
    GameSettings().SetInt("MODE_RavenDebt", 1);
    for (const ServiceTrouble& trouble :
         {ServiceTrouble{}, ServiceTrouble{.fails = true}, ServiceTrouble{.silent = true}, ServiceTrouble{.delay = 8}})
    {
        GameCloud() = {};
        GameCloud().trouble = trouble;
        const double began = RealTime();
        Start();
        EXPECT_LT(RealTime() - began, 7);
        EXPECT_TRUE(GameModes::HasMode("MODE_RavenDebt"));
    }
}

TEST_F(StartUp, WhoBeganAnewSignedOutReplacesTheCloudCopy)
{
    const std::filesystem::path cloud = own.path / "cloud";
    std::filesystem::create_directories(cloud);
    GameSettings().SetText("CloudFolder", cloud.string());
    Start();
    AchievementManager& deeds = AchievementManager::Instance();
    const std::string first = GameDataManager::Instance().achievementList.front()->id;
    auto isInCloud = [&] {
        bool isCleared = false;
        host.Step(60);
        GameCloud().Read({"lanternwardens_achievement_save2"}, [&](auto, const std::string& data) {
            const auto records = AchievementManager::DecryptAchievementData_Array(data);
            isCleared = std::ranges::any_of(records.value(), &AchievementManager::Record::clear);
        });
        host.Step(10);
        return isCleared;
    };
    deeds.SetAchievement(first, 1, true);
    ASSERT_TRUE(isInCloud());
    GameCloud().SignOut();
    deeds.ResetAchievement();
    host.Step(60);
    Start();
    EXPECT_FALSE(isInCloud());
}

TEST_F(StartUp, OnlyALargerVersionAsksForANewGame)
{
    for (const auto& [smallest, asks] : {std::pair("0.9", false), {"", false}, {"99.5.1", false}, {"99.5", true}})
    {
        const std::string row = R"({"id": "text_version_min", "English": ")" + std::string(smallest) + "\"}";
        Offer({{"LanguageTable", "[" + row + "]"}}, smallest);
        Open("Updater");
        ASSERT_TRUE(Wait([] { return IsShown<WindowMessageBox>() || CurrentScene() == "ingame"; }));
        EXPECT_EQ(CurrentScene() == "Updater", asks) << smallest;
        EXPECT_EQ(asked.size(), 3u) << smallest;
        asked.clear();
    }
}

// Who refuses twice is led to the phone's own settings.
TEST_F(StartUp, APhoneIsAskedUntilItLetsTheGameStoreData)
{
    GameFolders().packed = own.path; // its tables can't be reached yet
    SetPlatform(Platform::Android);
    bool isGiven = false;
    int asked = 0, settings = 0;
    ThePermission() = {[&] { return isGiven; }, [&] { ++asked; },
                       [&] {
                           ++settings;
                           isGiven = true;
                       }};
    Open("Updater");
    for (int window = 0; window < 3; ++window)
    {
        ASSERT_TRUE(Wait([] { return IsShown<WindowPermission>(); })) << window;
        EXPECT_TRUE(host.Click("WindowPermission/panel/close"));
    }
    host.Step(30);
    EXPECT_FALSE(IsShown<WindowPermission>());
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(settings, 1);
}
