#include "StartUp.h"

#include "area/AreaMaker.h"
#include "area/PlayData_Area.h"
#include "engine/core/Text.h"
#include "explore/Chapters.h"
#include "explore/Journey.h"
#include "framework/Localize.h"
#include "frontend/WindowNewMode.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/GameTables.h"
#include "gamedata/JourneyNeeds.h"
#include "gamedata/OriginalGameData_Area.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/StoryFiles.h"
#include "runstate/PlayData_Store.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
namespace fs = std::filesystem;

class Updates : public StartUp
{
protected:
    void SaveJourney()
    {
        host.Step(60);
        Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
        ASSERT_TRUE(SetsOut());
        ReachCamp();
        ASSERT_TRUE(SaveLoadHelper::Save(true, SaveLoadHelper::kSlot));
        RunHostNow().GotoMainMenu();
        ASSERT_TRUE(ComesToTheLobby());
    }
    std::vector<std::pair<std::string, std::string>> AllTablesAnew()
    {
        std::vector<std::pair<std::string, std::string>> all;
        for (const std::string& name : BuiltInFileNames())
            if (FindGameTable(name))
                all.emplace_back(name, Stored(name) + " ");
        return all;
    }
    static void ExpectMapWithGoal(const std::string& chapter, int number)
    {
        SCOPED_TRACE(chapter);
        const GameDataManager& data = GameDataManager::Instance();
        const auto row = data.GetChapterData(chapter, false);
        ASSERT_TRUE(row);
        AreaOrder order;
        order.areaID = row->areaIDs.front();
        order.chapter = number;
        EXPECT_THAT(data.GetAreaData(order.areaID, false)->endSiteIDs,
                    Contains(MakeArea(order)->mainRouteSiteList.back()->siteID));
    }
    // Somebody sets out at every start, and every chapter is there.
    static void ExpectWholeJourneys()
    {
        UserDataManager* const before = UserDataManager::sInstance;
        const SitePools pools = Explore().runPools;
        {
            UserDataManager run;
            for (const char* start : {"MODE_OldRoad", "MODE_Tutorial", "MODE_Start_Anybody", "MODE_Start_Hunters"})
            {
                run.Init({start});
                const PlayData_Store recruits(run.playerData->startUnitRefStoreID);
                EXPECT_FALSE(run.unitList.empty() && recruits.buyUnitList.empty()) << start;
                ExpectMapWithGoal(run.playerData->startChapterID, 1);
            }
            for (run.chapter = 2; run.chapter <= 3; ++run.chapter)
            {
                const std::vector<std::string> chapters = Chapters::GetAbleChapterList(run.chapter);
                EXPECT_EQ(chapters.size(), run.chapter == 2 ? 2u : 1u) << run.chapter;
                for (const std::string& id : chapters)
                    ExpectMapWithGoal(id, run.chapter);
            }
        }
        UserDataManager::sInstance = before;
        Explore().runPools = pools;
    }
};

TEST_F(Updates, WhatHasArrivedIsKeptAndTheRestComesNextTime)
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

TEST_F(Updates, AServerMayOfferTablesAlone)
{
    Offer({{"Spring_1", "[]"}});
    answers.erase("gamedatalist2.txt");
    EXPECT_THAT(Start(), ElementsAre("Spring_1.txt"));
    GameSettings().SetInt("GameDataPatch", 1);
    EXPECT_THAT(Start(), ElementsAre("Spring_1.txt")) << "all of it, once";
    EXPECT_THAT(Start(), IsEmpty());
}

TEST_F(Updates, ATableOfANewerGameKeepsNoOtherAway)
{
    const std::string newer = R"([{"id": "spring", "wings": 2}])";
    Offer({{"UnitTable", R"([{"id": "Unit_Noel", "hp": "many"}])"}, {"DiaryTable", newer}});
    EXPECT_THAT(Start(), ElementsAre("UnitTable.txt", "DiaryTable.txt"));
    EXPECT_EQ(Stored("DiaryTable"), newer) << "what this game doesn't know in it is ignored";
    EXPECT_THAT(Start(), ElementsAre("UnitTable.txt")) << "it may have been mended";
}

TEST_F(Updates, ABadCellCostsItsRowAlone)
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

// Whoever has a journey can go on with it, whoever sets out finds every chapter.
TEST_F(Updates, StrandNobodyWhereverTheyAreBrokenOff)
{
    Start();
    SaveJourney();
    std::vector<std::pair<std::string, std::string>> all = AllTablesAnew();
    for (auto& [name, text] : all)
        if (name == "ChapterTable")
            text = ReplaceAll(text, "\"rainProb\": 0.1", "\"rainProb\": \"often\"");
        else if (name == "UnitTable")
            text = R"([{"id": "foreign"}])";

    const fs::path data = GameFolders().data, moments = own.path.string() + "-moments";
    const Settings before = GameSettings();
    Offer(all);
    onAsked = [&] {
        if (asked.size() % 12 == 0)
            fs::copy(data, moments / ToText(asked.size()), fs::copy_options::recursive);
    };
    fs::create_directories(moments);
    Start();
    onAsked = {};
    const Settings after = GameSettings();
    for (const auto& moment : fs::directory_iterator(moments))
    {
        SCOPED_TRACE(moment.path().filename());
        GameDataManager::Dispose();
        GameFolders().data = moment.path();
        GameSettings() = before; // offline
        Start();
        ExpectWholeJourneys();
        host.Step(60);
        Lobby::Instance->OnClick_Continue();
        EXPECT_TRUE(SetsOut());
        ExpectWholeJourneys();
    }
    GameDataManager::Dispose();
    GameFolders().data = data;
    GameSettings() = after;
    fs::remove_all(moments);

    EXPECT_THAT(Start(), IsEmpty()) << "it is as bad as before";
    EXPECT_EQ(Stored("LanguageTable"), answers["LanguageTable.txt"]) << "it may ask for a newer game";
    ExpectWholeJourneys();
    EXPECT_TRUE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
    all.front().second += " ";
    Offer(all, "2027-01-02");
    EXPECT_EQ(Start().size(), all.size()) << "it may have been mended";
}

// One bad cell at a time
TEST_F(Updates, LackNothingThatJourneysNeed)
{
    struct
    {
        const char *table, *rows, *column;
    } const cells[] = {{"ChapterTable", "", "rainProb"},          {"AreaTable", "", "rangeLength"},
                       {"PlayerDataTable", "", "gold"},           {"GameModeTable", "MODE_Start", "gold"},
                       {"SiteTable", "_start\"", "overlapCount"}, {"SiteTable", "_end\"", "overlapCount"},
                       {"StoreTable", "recruits", "priceRest"}};
    GameDataManager& data = GameDataManager::Instance();
    LoadTriedTables();
    GameModes::LoadMode();
    ExpectWholeJourneys();
    for (const auto& [table, rows, column] : cells)
    {
        const std::string good = *ReadBuiltInFile(table);
        int spoilt = 0;
        for (std::size_t row = good.find("{\"id\""); row != good.npos; row = good.find("{\"id\"", row + 1))
        {
            const std::size_t nextColumn = good.find(',', row);
            if (good.substr(row, nextColumn - row).find(rows) == good.npos)
                continue;
            SCOPED_TRACE(good.substr(row, nextColumn - row));
            std::string bad = good;
            bad.insert(nextColumn, std::string(", \"") + column + "\": \"often\"");
            ASSERT_TRUE(data.SaveGameDataTable(table, "2027", bad));
            LoadTriedTables();
            ExpectWholeJourneys();
            ++spoilt;
        }
        EXPECT_GT(spoilt, 0) << table;
        data.RefreshGameDataTableList();
        data.AllClearGamedataTable();
    }
}

// Another value in a single cell, which is as good as any by itself
TEST_F(Updates, LeadNobodyAstray)
{
    struct
    {
        const char *table, *was, *is;
    } const cells[] = {
        {"ChapterTable", R"("id": "Chapter_2_Low")", R"("id": "Chapter_2_Lowlands")"},
        {"ChapterTable", R"("id": "Chapter_3")", R"("id": "")"},
        {"ChapterTable", R"("last_beacon_end")", R"("")"},
        {"SiteTable", R"("id": "site_king_start",)", R"("id": "site_king_start", "condition_HasTags": [""],)"},
        {"ChapterTable", R"("low_villages_end")", R"("low_villages_start")"},
        {"AreaTable", R"("rangeLength": [9])", R"("rangeLength": [])"},
        {"PlayerDataTable", R"("maxChapter": 3)", R"("maxChapter": -3)"},
        {"UnitTable", R"("hp": )", R"("hp": -)"},
        {"GameModeTable", R"("id": "MODE_Tutorial")", R"("id": "MODE_Lessons")"},
        {"GameModeTable", R"("enum_type": "EASYMODE")", R"("enum_type": "UNKNOWN")"}};
    Start();
    for (const auto& [table, was, is] : cells)
    {
        const std::string good = Stored(table), bad = ReplaceAll(good, was, is);
        ASSERT_NE(bad, good) << was;
        ASSERT_TRUE(GameDataManager::Instance().SaveGameDataTable(table, "2027", bad));
        LoadTriedTables();
        EXPECT_EQ(Stored(table), good) << is;
    }
}

TEST_F(Updates, ComeOnceThoughAListNamesThemTwice)
{
    Offer({{"Spring_1", "[]"}});
    answers["gamedatalist.txt"] =
        ToJson(std::vector<GameDataTableInfo>{{"Spring_1", "2027-01-02", "", ""}, {"Spring_1", "2027-01-01", "", ""}});
    EXPECT_THAT(Start(), ElementsAre("Spring_1.txt"));
    EXPECT_THAT(Start(), IsEmpty());
}

// One table alone doesn't fit the others. The server couldn't help that it didn't come.
TEST_F(Updates, AreFetchedAgainWhereTheServerWasInTrouble)
{
    Start();
    const auto renamed = [](const char* table) { return ReplaceAll(Stored(table), "Area_KingsRoad", "Area_Road"); };
    Offer({{"ChapterTable", renamed("ChapterTable")}, {"AreaTable", renamed("AreaTable")}});
    troubled = "AreaTable.txt";
    Start();
    EXPECT_NE(Stored("ChapterTable"), answers["ChapterTable.txt"]);
    troubled = {};
    Start();
    for (const char* table : {"ChapterTable", "AreaTable"})
        EXPECT_EQ(Stored(table), answers[table + std::string(".txt")]);
}

// Only the stories of one's own language are read at the start.
TEST_F(Updates, SpoilNoJourneyThatGoesOnInAnotherLanguage)
{
    Start();
    const eLanguages other =
        GameDataManager::Instance().selectLanguage == eLanguages::ENGLISH ? eLanguages::KOREAN : eLanguages::ENGLISH;
    const std::string name(StoryScripts[static_cast<std::size_t>(other)].name), good = Stored(name);
    Offer({});
    answers["gamedatalist2.txt"] = ToJson(std::vector<GameDataFileInfo>{{name, "2027-01-01", "", ""}});
    answers[name + ".txt"] = ReplaceAll(good, "last_beacon_end", "an_end_of_another_name");
    EXPECT_THAT(Start(), ElementsAre(name + ".txt"));
    SaveJourney();
    host.Step(60);
    ChangeLanguage(other);
    Lobby::Instance->OnClick_Continue();
    EXPECT_TRUE(SetsOut());
    EXPECT_EQ(GameDataManager::Instance().storyEncounterScript, good);
}

// Without the last page, or with one that only a newer game can turn, no journey would come to its end.
TEST_F(Updates, BringOnlyStoriesThatEnd)
{
    struct Script
    {
        const char *word, *instead, *logged;
    };
    Start();
    const std::string name(GameDataManager::Instance().storyEncounterFileName()), before = Stored(name);
    for (const Script& script : {Script{"last_beacon_end", "an_end_of_another_name", "they lack the story"},
                                 Script{"\"last_beacon_landing\":", "\"a_landing\":", "they lack the end of Chapter_3"},
                                 Script{"GotoLobby", "GotoMoon", "this game has no function GotoMoon"}})
    {
        Offer({});
        answers["gamedatalist2.txt"] = ToJson(std::vector<GameDataFileInfo>{{name, script.word, "", ""}});
        answers[name + ".txt"] = ReplaceAll(before, script.word, script.instead);
        EXPECT_THAT(Start(), ElementsAre(name + ".txt"));
        EXPECT_EQ(Stored(name), before) << script.word;
        EXPECT_EQ(log.Count(script.logged), 1) << script.word;
    }
}

TEST_F(Updates, ThatAreGoodLeaveNothingBehindButTheirTables)
{
    Start();
    SaveJourney();
    const std::vector<std::pair<std::string, std::string>> all = AllTablesAnew();
    Offer(all);
    EXPECT_EQ(Start().size(), all.size());
    host.Step(100);
    EXPECT_FALSE(IsShown<WindowNewMode>());
    EXPECT_THAT(GameModes::viewNewMode, IsEmpty());
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        EXPECT_FALSE(GameSettings().Has(id)) << id;
    for (const auto& [name, text] : all)
        EXPECT_EQ(Stored(name), text) << name;
    EXPECT_TRUE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
}

// Its own tables know a road under the name that it had.
TEST_F(Updates, AreNoNewsInAJourneyOfBefore)
{
    Start();
    SaveJourney();
    Offer({{"GameModeTable", ReplaceAll(Stored("GameModeTable"), "MODE_NightMarch", "MODE_NightWalk")}});
    Start();
    EXPECT_EQ(Stored("GameModeTable"), offered.front().second);
    host.Step(60);
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    ::Run().OnTag("spring");
    EXPECT_EQ(GameModes::GetNewModeInfo(), "");
    EXPECT_THAT(GameModes::viewNewMode, IsEmpty());
}

// The tables that it began with were bad already.
TEST_F(Updates, HelpAJourneyWhoseOwnRoadEnds)
{
    Start();
    SaveJourney();
    ASSERT_TRUE(FileHelper::writeStringToGamedataFile(R"([{"id": "Chapter_1"}])", "saved_ChapterTable.txt"));
    host.Step(60);
    Lobby::Instance->OnClick_Continue();
    ASSERT_TRUE(SetsOut());
    ExpectWholeJourneys();
    ASSERT_TRUE(SaveLoadHelper::Save(true, SaveLoadHelper::kSlot));

    host.Step(60);
    Journey::sInstance->NextChapter("nowhere");
    host.Step(2);
    ASSERT_TRUE(IsShown<WindowMessageBox>());
    EXPECT_EQ(WindowMessageBox::sInstance->labelText->Text(), GameDataManager::Instance().GetText("text_road_ends"));
    EXPECT_TRUE(host.Click("labelText_Button"));
    EXPECT_TRUE(ComesToTheLobby());
    host.Step(60);
    Lobby::Instance->OnClick_Continue();
    EXPECT_TRUE(SetsOut());
    ExpectWholeJourneys();
}

// The tables of before stay, one line is logged, and the game starts.
TEST_F(Updates, NothingBadComesFromTheServer)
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

TEST_F(Updates, ASlowSilentOrOpenServerIsLeftAlone)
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
