/*
 * Runs ContentCheck over the game's content, which must give no findings, and over a copy with
 * faults planted in its tables and stories, where each fault must be named with its place. Other
 * tests pack the content, read it back and damage it. They steer all this through the folders in
 * GameFolders() and the one GameDataManager, which outlive a single test, so whoever changes these
 * puts them back before he ends.
 */
#include "ContentCheck.h"
#include "Pack.h"
#include "SourceFolder.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/Fighters.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <set>

namespace fs = std::filesystem;

TEST(Content, IsWell)
{
    // Joined to one text, so that a failure prints all the findings and not just their number.
    std::string findings;
    for (const std::string& line : ContentCheck().Run())
        findings += line + "\n";
    EXPECT_EQ(findings, "");
}

TEST(Content, EveryTableComesBackFromItsPackedForm)
{
    fs::path folder = GameFolders().data / "packed";
    ASSERT_TRUE(PackContent(GameFolders().content, folder));
    for (const GameTable& table : GameTables())
    {
        std::string name(table.name);
        auto packed = ReadFile(folder / (name + ".bytes"));
        // Stops here when there is no file, since the next line takes the value out of the
        // optional unasked.
        ASSERT_TRUE(packed) << name;
        // Compared as parsed values: the spacing and the order of columns may differ between the
        // two, the contents may not.
        EXPECT_EQ(nlohmann::json::parse(*Unpack(*packed)),
                  nlohmann::json::parse(*ReadFile(GameFolders().content / "tables" / (name + ".json"))));
    }
}

TEST(Content, TheGameLoadsItPacked)
{
    fs::path folder = GameFolders().data / "packed";
    ASSERT_TRUE(PackContent(GameFolders().content, folder));
    LogCapture log;
    GameDataManager& data = GameDataManager::Instance();
    // The folder has to be set before ResetRead() and the loading, so that the tables are read
    // anew from the packed files and not kept from an earlier test.
    GameFolders().packed = folder;
    data.ResetRead();
    data.AllLoadGameDataTable(true);
    // Cleared as soon as the loading is over, so that nothing later reads from this folder.
    GameFolders().packed.clear();
    EXPECT_EQ(log.Text(), "");
    EXPECT_TRUE(data.GetUnitStateData("Unit_Noel", eUnitState_Type::DEFAULT, true));
    // The data came from the packed files, so it is dropped, and the next test that needs it loads
    // its own.
    GameDataManager::Dispose();
}

TEST(Content, PackedFilesAreForEverybodyAndMissedWhenDamaged)
{
    const fs::path folder = GameFolders().data / "packed", script = folder / "StoryEncounterScript_English.bytes";
    ASSERT_TRUE(PackContent(GameFolders().content, folder));
    // The files are written by one user and played by another, so each needs the right to be read
    // by others.
    for (const fs::directory_entry& file : fs::directory_iterator(folder))
        EXPECT_NE(file.status().permissions() & fs::perms::others_read, fs::perms::none) << file.path();
    GameFolders().packed = folder;
    EXPECT_EQ(FindDamagedFile("StoryEncounterScript_English"), "");
    // Half of the file is still there under its name, so looking whether it exists would not be
    // enough to notice the damage.
    fs::resize_file(script, fs::file_size(script) / 2);
    // The packed folder has no tables folder with JSON files in it, so the sources can't stand in
    // for the damaged file. The exchange hands back the old folder, which is put back at the end.
    const fs::path written =
        std::exchange(GameFolders().content, folder); // the installed game has only the packed ones
    EXPECT_EQ(FindDamagedFile("StoryEncounterScript_English"), "StoryEncounterScript_English");
    EXPECT_EQ(FindDamagedFile("StoryEncounterScript"), "") << "other languages can be played";
    // A table is needed whatever the language, so its loss is named even when the script that was
    // asked for is whole.
    fs::remove(folder / "UnitTable.bytes");
    EXPECT_EQ(FindDamagedFile("StoryEncounterScript"), "UnitTable");
    GameFolders().content = written;
    GameFolders().packed.clear();
    fs::remove_all(folder);
}

TEST(Content, UnpackedTablesHaveARowToEachLine)
{
    // The brackets get lines of their own, each row takes one line however deep its lists are, and
    // an empty row keeps its line too. The Korean letter has to come through unharmed.
    EXPECT_EQ(Unpack(FileHelper::EncryptStr(R"([{"id":"a","list":[1,2.5,"한"]},{}])")),
              "[\n  {\"id\": \"a\", \"list\": [1, 2.5, \"한\"]},\n  {}\n]\n");
    EXPECT_EQ(Unpack("no data file"), std::nullopt);
}

// What is missing would be read as its key. Some code names only how a key begins.
TEST(Content, HasTheTextsThatTheCodeNames)
{
    GameDataManager& data = GameDataManager::Instance();
    data.LoadTextGameData();
    const auto isKnown = [&](const std::string& text) {
        return std::any_of(data.languageDict.begin(), data.languageDict.end(),
                           [&](const auto& entry) { return entry.first.starts_with(text); });
    };
    // Without them something isn't told or offered.
    const std::set<std::string> welcome{"text_start_notice", "text_version_min", "text_android_url", "text_ios_url",
                                        "text_hompage_url"};
    int found = 0;
    for (const auto& file : fs::recursive_directory_iterator(SourceFolder() / "src"))
        for (const std::string& text : Split(file.is_regular_file() ? *ReadFile(file) : "", "\""))
            if (text.starts_with("text_"))
            {
                ++found;
                EXPECT_TRUE(isKnown(text) || welcome.contains(text)) << file.path() << ": " << text;
            }
    // If the search found no keys at all, the loop above would pass without having looked at
    // anything.
    EXPECT_GT(found, 0);
    GameDataManager::Dispose();
}

// The game's own content with one fault in it.
class PlantedFault : public testing::Test
{
protected:
    PlantedFault()
    {
        fs::create_directories(folder);
        // The tables are real copies, since the tests write into them. The other folders are only
        // read, so links to them will do. The stories are not brought along: the tests that need
        // some write them.
        fs::copy(own / "tables", folder / "tables");
        for (const char* part : {"art", "particles", "scenes", "sounds"})
            fs::create_directory_symlink(own / part, folder / part);
        GameFolders().content = folder;
    }
    ~PlantedFault() override
    {
        GameFolders().content = own;
        // This removes the links themselves and not what they lead to, so the real art and sounds
        // stay.
        fs::remove_all(folder);
    }

    // Members are set up in this order and before the constructor's body runs, so own still holds
    // the real content folder when the body changes it.
    fs::path own = GameFolders().content, folder = GameFolders().data / "faulty";
    LogCapture log; // the engine names some of the faults too
};

TEST_F(PlantedFault, IsNamedWithTableRowAndColumn)
{
    struct Case
    {
        const char *table, *id, *column;
        nlohmann::json value;
        // A part of the line that is expected. The line must also start with the table's name.
        const char* finding;
    };
    // Braces around the values make a JSON list, even around a single text. The empty list has to
    // be spelled array(), because empty braces would give null.
    const Case cases[] = {
        {"UnitTable", "Unit_Noel", "atack", 5, "(Unit_Noel), column atack: the table has no such column"},
        {"UnitTable", "Unit_Noel", "hp", "lots", "(Unit_Noel), column hp: needs a whole number"},
        {"UnitTable", "Unit_Noel", "projectile", "Arow",
         "column projectile: there is no row in ProjectileTable \"Arow\""},
        {"UnitTable", "Unit_Noel", "name", "unit_nowl", "column name: there is no text \"unit_nowl\""},
        {"UnitTable", "Unit_Noel", "uiSprite", "nowl", "column uiSprite: there is no picture \"nowl\""},
        {"UnitTable", "Unit_Noel", "anim_Rush", "Rushh", "column anim_Rush: there is no animation \"Rushh\""},
        {"UnitTable", "Unit_Noel", "animSkeleton", "nowl", "column animSkeleton: there is no figure \"nowl\""},
        {"UnitTable", "Unit_Noel", "otherPositionUnitID", "", "column otherPositionUnitID: he can join the party"},
        {"UnitTable", "Unit_Noel", "id", "Unit_Nowl", "UnitTable: the game needs a row Unit_Noel"},
        {"UnitTable", "Unit_Noel", "deadEffect", "dead", "column deadEffect: there is no template \"dead\""},
        {"UnitTable",
         "Unit_Noel",
         "showAttachmentsSlot",
         {"lower", "gleem", "gleam"},
         "column showAttachmentsSlot: there is no slot \"gleem\""},
        {"UpgradeTable",
         "firearrow",
         "stat_targets",
         {"skill33", "skill03", "skill03"},
         "column stat_targets: there is no row in SkillTable \"skill33\""},
        {"StageSpawnInfoTable", "moor_d", "startState", {"SHIELD", "BACK"}, "Enemy_Skeleton has no stance BACK"},
        {"EnemySkillTable", "Foe_Dread", "prevViewText", "",
         "column prevViewText: it reaches soldiers without a warning"},
        {"EnemyStateTable", "Enemy_Axeman", "attackReadyText", "", "attackReadyText: it strikes without a warning"},
        {"ProjectileTable", "FoeArrow", "prefab", "Arow", "column prefab: there is no template \"Arow\""},
        {"RelicTable", "Relic_SaintFinger", "sound", "revife", "column sound: there is no sound \"revife\""},
        {"StageTable", "moor_01", "battleBG", {"moon"}, "column battleBG: there is no place \"moon\""},
        {"StageTable", "moor_01", "unitDefaultOverlayColor", "red", "there is no colour RRGGBBAA \"red\""},
        {"PlayerDataTable",
         "player",
         "battleSlots",
         {"swordmen", "3"},
         "column battleSlots: there is no row in BattleSlotTable"},
        {"AppellationTable",
         "Kind",
         "condition_HasTags",
         {"$and($or(a;b);c)"},
         "column condition_HasTags: there is no condition \"$and($or(a;b);c)\""},
        {"AppellationTable", "Kind", "score_Tag", "$glod", "there is no condition \"$glod\""},
        {"LanguageTable", "unit_noel", "Japanese", "", "(unit_noel), column Japanese: the text is missing"},
        {"LanguageTable", "unit_noel", "English", "{0}", "column English: its values differ"},
        {"SiteTable",
         "site_hut",
         "encounterIDs",
         {"$copyothersite:site_hat"},
         "there is no encounter \"$copyothersite:site_hat\""},
        {"SiteTable", "site_hut", "encounterIDs", nlohmann::json::array(), "there is nothing to draw from"},
        {"SiteTable",
         "site_hut",
         "encounterIDs",
         {"store_hut", "store_hut", "store_hut"},
         "it names \"store_hut\" 3 times"},
        {"PlaceTable",
         "place_ashford",
         "button3encounters",
         {"store_hut", "store_hut", "store_hut"},
         "column button3encounters: it names \"store_hut\" 3 times"},
        {"StoreTable", "store_trader", "enum_product1", "ARROW", "column enum_product1: stores don't trade in it"},
        {"StoreTable", "store_trader", "enum_costType", "FOOD", "column enum_costType: stores don't trade in it"},
        {"StoreTable", "store_hut", "enum_costType", "NONE", "column units: Unit_Alisi would join for nothing"},
        {"SiteTable", "site_hut", "appear_Weight", 0, "column appear_Weight: with this weight it is never drawn"},
    };
    for (const Case& test : cases)
    {
        std::string file = std::string(test.table) + ".json";
        auto rows = nlohmann::json::parse(*ReadFile(own / "tables" / file));
        auto row = std::find_if(rows.begin(), rows.end(), [&](const auto& r) {
            // Not every table calls its key id: the rows of EnemyStateTable go by enemyID, for
            // example. The names are tried from left to right, and the first row that fits gets
            // the fault.
            return r.value("id", r.value("upgradeName", r.value("enemyID", ""))) == test.id;
        });
        // The column is replaced if the row has it and added if not. That is how the misspelt
        // atack comes into the table beside the right one.
        ASSERT_NE(row, rows.end()) << test.id;
        (*row)[test.column] = test.value;
        WriteFileAtomically(folder / "tables" / file, rows.dump());

        std::vector<std::string> found = ContentCheck().Run();
        // One line that fits is enough, since a single fault may bring others with it, such as a
        // renamed row that is missed elsewhere.
        EXPECT_TRUE(std::any_of(found.begin(), found.end(),
                                [&](const std::string& line) {
                                    return line.starts_with(test.table) && line.find(test.finding) != line.npos;
                                }))
            << test.finding << "\ninstead: " << (found.empty() ? "nothing" : found.front());
        // Puts the table right again, so that the next case has only its own fault. Without
        // overwrite_existing the copying would fail, as the file is there already.
        fs::copy_file(own / "tables" / file, folder / "tables" / file, fs::copy_options::overwrite_existing);
    }
}

TEST_F(PlantedFault, InStoriesIsNamedToo)
{
    // A relic that no table row hands out. Only the story far_away gives it, and nothing leads to
    // that story.
    auto relics = nlohmann::json::parse(*ReadFile(own / "tables/RelicTable.json"));
    relics.push_back({{"id", "Relic_Far"}});
    WriteFileAtomically(folder / "tables/RelicTable.json", relics.dump());
    fs::remove_all(folder / "stories");
    // Chinese is left out on purpose and has to be reported as having no stories.
    for (const char* language : {"ko", "en", "ja"})
    {
        auto write = [&](std::string family, std::string text) {
            WriteFileAtomically(folder / "stories" / family / (std::string(language) + ".story"), text);
        };
        // The variable is declared in this file and used in the band's, so the files of one
        // language are read together.
        write("common", "var candles = 1\n== InitKnot\n-> END\n");
        write("far", "== far_away\nSomebody gives you a key.{AddRelic(\"Relic_Far\")}\n");
        write("ashford", "== ashford_candle\nThe candle burns.\n");
        // In Japanese the third line leads to a knot that doesn't exist. In the others band_candle
        // and band_wick lead only to each other.
        write("band",
              std::string("== band_candle\n{candles} burn.\n") +
                  (language[0] == 'j' ? "-> nowhere\n" : "-> band_wick\n== band_wick\nSo short.\n-> band_candle\n"));
    }

    std::vector<std::string> found = ContentCheck().Run();
    auto count = [&](std::string_view part) {
        // Counts lines, not places in them, so a line that holds the part twice counts once.
        return std::count_if(found.begin(), found.end(),
                             [&](const auto& line) { return line.find(part) != line.npos; });
    };
    EXPECT_EQ(count("StoryEncounterScript_Chinese_Simplified: there are no stories"), 1);
    EXPECT_EQ(count("band/ja.story:3: "), 1);
    // The tables still name the encounters of the real stories, which are gone here.
    // ashford_candle was written above, so it must not be missed.
    EXPECT_GT(count("column button2encounters: there is no encounter \"ashford_ask_around\""), 0);
    EXPECT_EQ(count("\"ashford_candle\""), 0);
    // band_wick leads to it, but band_wick itself is reached only from here, so the circle has no
    // way in.
    EXPECT_EQ(count("band/ko.story:1: nobody can meet band_candle"), 1) << "but from itself";
    EXPECT_EQ(count("nobody can meet band_wick"), 0) << "a story is named once";
    EXPECT_EQ(count("(Relic_Far), column id: nobody can have it"), 1) << "only a story gives it that nobody meets";

    EXPECT_FALSE(PackContent(folder, folder / "packed")); // the Japanese story has a fault
    // The fault in one language fails the packing as a whole, but the script of another is written
    // all the same.
    EXPECT_TRUE(Unpack(*ReadFile(folder / "packed/StoryEncounterScript.bytes"))->starts_with("{"));
}

TEST_F(PlantedFault, InWhatAStoryAsksOfTheGameIsNamedWithItsLine)
{
    struct Case
    {
        const char *lines, *finding; // empty: all is right
    };
    // A case's place in this list, counted from 1, is the number of its knot. The last six lead to
    // each other as knot_17 to knot_22, and a case put in before them would shift these numbers.
    const Case cases[] = {
        {"Rain.{AddGold(5)}{AddUnit(\"Unit_Noel\")}{CheckAndViewUnitAbility(\"\")}", ""},
        {"~ RequestNextEncounter(\"moor_01,knot_1\")", ""},
        {"* Pay{NeedGold(-3 + GetGold())}{SelectUnitName(\"a\")}", ""},
        {"Rain.{AddGlod(5)}", "AddGlod is no function of the game"},
        {"Rain.{AddGold(5, 6)}", "AddGold takes 1 values, not 2"},
        {"Rain.{AddGold(0.5)}", "AddGold takes a whole number as value 1"},
        {"Rain.{AddTag(3, 1)}", "AddTag takes a text in quotes as value 1"},
        {"Rain.{AddUnit(\"Unit_Nowl\")}", "AddUnit names \"Unit_Nowl\", which is not there"},
        {"Rain.{AddUnitList(\"Unit_Noel, Unit_Nowl\", 1)}", "AddUnitList names \"Unit_Nowl\", which is not there"},
        {"if HasTag(\"$glod\"):\n    Rain.", "HasTag names \"$glod\", which is not there"},
        {"~ RequestNextEncounter(\"moor_99\")", "RequestNextEncounter names \"moor_99\", which is not there"},
        {"Rain.{PlaySound(\"bang\")}", "PlaySound names \"bang\", which is not there"},
        {"Rain.{NeedGold(5)}", "NeedGold works only in choices"},
        {"* Go on{NextChapter(\"\")}", "NextChapter works only in passages, not in choices"},
        {"~ AddGold(5)", "AddGold prints a command: it belongs in braces, in a text"},
        {"* 1\n* 2\nif HasTag(\"a\"):\n    * 3\n    * 4\nelse:\n    * 5\n* 6",
         "5 choices at once, but there are 4 buttons"},
        {"~ RequestNextEncounter(\"knot_18\")", ""},
        {"{AddGold(5)}{RequestNextEncounter(\"knot_17\")}",
         "the way back to knot_17 begins anew for ever, and nothing is chosen on it"},
        {"Rain.{WaitTime(3, \"knot_20\")}", ""},
        {"More rain.{WaitTime(3, \"knot_19\")}",
         "the way back to knot_19 begins anew for ever, and nothing is chosen on it"},
        {"Rain.{WaitTime(3, \"knot_22\")}", ""},
        {"More rain.{WaitTime(3, \"knot_21\")}\n* Enough", ""},
    };
    std::string story = "== InitKnot\n-> END\n";
    std::vector<std::string> places;
    for (const Case& test : cases)
    {
        places.push_back(Format("{0}: ", std::count(story.begin(), story.end(), '\n') + 2));
        story += Format("== knot_{0}\n{1}\n", places.size(), test.lines);
    }
    fs::remove_all(folder / "stories");
    // The same text in all four languages, so that they don't differ and add findings of that
    // kind.
    for (const char* language : {"ko", "en", "ja", "zh"})
        WriteFileAtomically(folder / "stories/common" / (std::string(language) + ".story"), story);

    const std::vector<std::string> found = ContentCheck().Run();
    for (std::size_t i = 0; i < std::size(cases); ++i)
        for (const char* file : {"common/ko.story:", "common/zh.story:"})
        {
            std::string findings;
            for (const std::string& line : found)
                if (line.starts_with(file + places[i]))
                    findings += line.substr((file + places[i]).size());
            EXPECT_EQ(findings, cases[i].finding) << cases[i].lines;
        }
}
