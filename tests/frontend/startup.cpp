#include "GameStart.h"

#include "engine/services/StoragePermission.h"
#include "engine/services/Web.h"
#include "frontend/UpdateGameDataManager.h"
#include "frontend/WindowPermission.h"
#include "gamedata/BuiltInFiles.h"
#include "persistence/AchievementManager.h"
#include "screens/WindowSpeedCheck.h"

#include <gmock/gmock.h>

#include <algorithm>

using testing::ElementsAre;
using testing::IsEmpty;

class StartUp : public GameStart
{
protected:
    ~StartUp() override
    {
        SetWebStandIn(nullptr);
        SetPlatform(Platform::Desktop);
        ThePermission() = {};
        UpdateGameDataManager::allowsCheats = false;
    }

    // A server that offers these tables, all with one date.
    void Offer(std::vector<std::pair<std::string, std::string>> tables, const std::string& date = "2027-01-01")
    {
        offered = std::move(tables);
        std::vector<GameDataTableInfo> list;
        for (const auto& [name, text] : offered)
            list.push_back({name, date, "", ""});
        answers = {{"gamedatalist2.txt", "[]"}, {"gamedatalist.txt", ToJson(list)}};
        for (const auto& [name, text] : offered)
            answers[name + ".txt"] = text;
        GameSettings().SetText("UpdateServer", kServer);
        auto standIn = std::make_unique<WebStandIn>();
        standIn->reply = [this](const WebRequest& request) {
            const std::string file = request.address.substr(std::string(kServer).size());
            asked.push_back(file);
            if (file == unanswered)
                return WebReply();
            const auto found = answers.find(file);
            return found == answers.end() ? WebReply{Outcome::Failed, 404, "", "not found", 0}
                                          : WebReply{Outcome::Done, 200, FileHelper::EncryptStr(found->second), "", 0};
        };
        web = standIn.get();
        SetWebStandIn(std::move(standIn));
    }
    // What the game asks for after the lists, until it is in the lobby
    std::vector<std::string> Start()
    {
        asked.clear();
        Open("Updater");
        EXPECT_TRUE(ComesToTheLobby(60));
        std::erase_if(asked, [](const std::string& file) { return file.starts_with("gamedatalist"); });
        return asked;
    }
    static std::string Stored(const std::string& table)
    {
        return FileHelper::ReadWithoutLinks(table + ".txt").value_or("none");
    }

    static constexpr const char* kServer = "https://data.test/spring/";
    std::vector<std::pair<std::string, std::string>> offered;
    std::map<std::string, std::string> answers;
    std::vector<std::string> asked;
    std::string unanswered; // the connection is gone when this is asked for
    WebStandIn* web = nullptr;
};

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

TEST_F(StartUp, WhatHasArrivedIsKeptAndTheRestComesNextTime)
{
    Offer({{"Spring_1", "[]"}, {"Spring_2", "[{}]"}, {"Spring_3", "[]"}, {"Spring_4", "[]"}, {"Spring_5", "[]"}});
    unanswered = "Spring_3.txt";
    EXPECT_THAT(Start(), ElementsAre("Spring_1.txt", "Spring_2.txt", "Spring_3.txt"));
    EXPECT_EQ(log.Count("The update of the game's data ended"), 1);
    EXPECT_EQ(Stored("Spring_2"), "[{}]");
    unanswered = {};
    answers.erase("Spring_3.txt");
    EXPECT_THAT(Start(), ElementsAre("Spring_3.txt", "Spring_4.txt", "Spring_5.txt"));
    answers["Spring_3.txt"] = "[]";
    EXPECT_THAT(Start(), ElementsAre("Spring_3.txt")) << "one that the server lacks keeps no other away";
    EXPECT_THAT(Start(), IsEmpty());
    GameSettings().SetInt("GameDataPatch", 1);
    EXPECT_EQ(Start().size(), 5u) << "all of it, once";
    EXPECT_THAT(Start(), IsEmpty());
}

TEST_F(StartUp, AServerMayOfferTablesAlone)
{
    Offer({{"Spring_1", "[]"}});
    answers.erase("gamedatalist2.txt");
    EXPECT_THAT(Start(), ElementsAre("Spring_1.txt"));
    GameSettings().SetInt("GameDataPatch", 1);
    EXPECT_THAT(Start(), ElementsAre("Spring_1.txt")) << "all of it, once";
    EXPECT_THAT(Start(), IsEmpty());
}

TEST_F(StartUp, ATableOfANewerGameKeepsNoOtherAway)
{
    const std::string newer = R"([{"id": "spring", "wings": 2}])";
    Offer({{"UnitTable", R"([{"id": "Unit_Noel", "hp": "many"}])"}, {"DiaryTable", newer}});
    EXPECT_THAT(Start(), ElementsAre("UnitTable.txt", "DiaryTable.txt"));
    EXPECT_EQ(Stored("DiaryTable"), newer) << "what this game doesn't know in it is ignored";
    EXPECT_THAT(Start(), ElementsAre("UnitTable.txt")) << "it may have been mended";
}

TEST_F(StartUp, ABadCellCostsItsRowAlone)
{
    std::string units = *ReadBuiltInFile("UnitTable");
    units.insert(units.rfind(']'), R"(, {"id": "Unit_Bad", "hp": "many"})");
    Offer({{"UnitTable", units}});
    EXPECT_THAT(Start(), ElementsAre("UnitTable.txt"));
    EXPECT_EQ(Stored("UnitTable"), units);
    EXPECT_THAT(Start(), IsEmpty());
    EXPECT_TRUE(GameDataManager::Instance().GetUnitData("Unit_Noel", false));
    EXPECT_FALSE(GameDataManager::Instance().GetUnitData("Unit_Bad", false));
}

TEST_F(StartUp, TablesWithWhichNoJourneyCanBeginGiveWayToTheGamesOwn)
{
    Start();
    int told = 0;
    for (const char* table : {"AreaTable", "ChapterTable", "SiteTable", "UnitTable", "PlayerDataTable"})
    {
        const std::string before = Stored(table);
        Offer({{table, R"([{"id": "foreign"}])"}});
        EXPECT_THAT(Start(), ElementsAre(std::string(table) + ".txt"));
        EXPECT_EQ(log.Count("No journey can begin with the new tables"), ++told) << table;
        EXPECT_EQ(Stored(table), before) << table;
    }
}

// The tables of before stay, one line is logged, and the game starts.
TEST_F(StartUp, NothingBadComesFromTheServer)
{
    struct Server
    {
        const char *what, *table, *text, *logged = "The new UnitTable isn't taken";
    };
    Start();
    const std::string before = Stored("UnitTable"),
                      manyRows = "[{}" + ReplaceAll(std::string(60'000, ' '), " ", ",{}") + "]";
    for (const Server& server :
         {Server{"a page", "UnitTable", "<html>Not found</html>"},
          Server{"a cut table", "UnitTable", "[{\"id\": \"Unit_Noel\""},
          Server{"a bad cell", "UnitTable", "[{\"id\": \"Unit_Noel\", \"hp\": \"many\"}]"},
          Server{"a table without rows", "UnitTable", "[]"},
          Server{"more than is ever loaded", "UnitTable", manyRows.c_str()},
          Server{"the same under another name", "Spring", manyRows.c_str(), "The new Spring isn't taken"},
          Server{"a table in a story's place", "StoryEncounterScript", "[]",
                 "The new StoryEncounterScript isn't taken"},
          Server{"a copy of the journey's", "saved_UnitTable", "[]", "A data list names a file that can't be one"},
          Server{"a path", "../outside", "[]", "A data list names a file that can't be one"},
          Server{"no list", "gamedatalist", "{}", "The update of the game's data ended at its lists"}})
    {
        const int lines = log.Count(server.logged);
        Offer({{server.table, server.text}});
        Start();
        EXPECT_EQ(Stored("UnitTable"), before) << server.what;
        EXPECT_EQ(log.Count(server.logged), lines + 1) << server.what;
    }
    EXPECT_FALSE(std::filesystem::exists(GameFolders().data / "outside.txt"));
}

TEST_F(StartUp, ASlowSilentOrOpenServerIsLeftAlone)
{
    Offer({{"Spring_1", "[]"}});
    web->trouble.silent = true;
    const double began = RealTime();
    EXPECT_THAT(Start(), IsEmpty());
    EXPECT_LT(RealTime() - began, 7);
    EXPECT_EQ(log.Count("The update of the game's data ended"), 1);
    GameSettings().SetText("UpdateServer", "http://data.test/spring/");
    web->trouble.silent = false;
    Start();
    EXPECT_THAT(asked, IsEmpty()) << "anybody could answer in its place";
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
