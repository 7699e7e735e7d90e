/*
 * Runs a save file against the real disk: what is saved under a key comes back, and the state
 * before serves when the newest file is gone, damaged or locked by another password. The fixture
 * deletes the slot around each test. The tests save through one object, then change the bytes or
 * the folder behind its back and load again, so the answers have to come from the disk as it is
 * now. A second object for the same slot shows what was really written.
 */
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/services/SaveFile.h"

#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace {

class SaveFiles : public testing::Test
{
protected:
    SaveFiles() { save.Delete(); }
    ~SaveFiles() override { save.Delete(); }

    std::string Bytes() const { return ReadFile(path).value_or(""); }
    void Put(std::string_view bytes) const { ASSERT_TRUE(WriteFileAtomically(path, bytes)); }

    SaveFile save{"slot"};
    fs::path path = GameFolders().data / "saves" / "slot.save";
};

TEST_F(SaveFiles, KeepRecordsUnderTheirKeys)
{
    EXPECT_FALSE(save.Has("run"));
    // The text holds commas, braces and an escaped quote, so a reader that looks for brackets
    // without minding strings would cut the record wrongly.
    EXPECT_TRUE(save.SaveText("run", R"({"text":"a,b:{\"}]","list":[1,{"x":2}]})"));
    EXPECT_TRUE(save.Save("other \"key\"", 7));
    EXPECT_TRUE(save.Save("last", std::string("x")));
    EXPECT_TRUE(save.Save("other \"key\"", 8));

    SaveFile again("slot");
    int number = 0;
    EXPECT_TRUE(again.Load("other \"key\"", number));
    EXPECT_EQ(number, 8);
    EXPECT_EQ(again.LoadText("run"), R"({"text":"a,b:{\"}]","list":[1,{"x":2}]})");
    EXPECT_TRUE(again.Has("last"));
    EXPECT_FALSE(again.Has("list"));
    // Saving a key again replaces its value in place: 7 became 8, yet the key still stands between
    // the other two.
    EXPECT_EQ(again.Content(), R"({"run":{"text":"a,b:{\"}]","list":[1,{"x":2}]},"other \"key\"":8,"last":"x"})");
    EXPECT_EQ(Bytes().find("list"), std::string::npos) << "the file shows nothing";

    save.Delete();
    EXPECT_FALSE(SaveFile("slot").Has("run")) << "also not out of the kept file";
}

TEST_F(SaveFiles, FallBackToTheOneBeforeWhenDamaged)
{
    ASSERT_TRUE(save.Save("day", 1));
    ASSERT_TRUE(save.Save("day", 2));
    const std::string good = Bytes();
    std::vector<std::string> damaged = {"", "x", std::string(100, 'x'), good + "x"};
    // Each seventh byte gives two files, one cut off before it and one of full length with its
    // lowest bit flipped.
    for (std::size_t i = 0; i < good.size(); i += 7)
    {
        damaged.push_back(good.substr(0, i));
        damaged.push_back(good);
        damaged.back()[i] ^= 1;
    }
    for (const std::string& bytes : damaged)
    {
        // Fresh for each file, as Load, Has and State together may report it just once.
        LogCapture log;
        Put(bytes);
        int day = 0;
        EXPECT_TRUE(save.Load("day", day));
        EXPECT_EQ(day, 1);
        EXPECT_TRUE(save.Has("day"));
        EXPECT_EQ(save.State(), eSaveState::PREVIOUS) << "the player is told";
        EXPECT_EQ(log.Count("can't be read"), 1);
    }

    LogCapture log;
    fs::resize_file(path, (64 << 20) + 1);
    int before = 0;
    EXPECT_TRUE(save.Load("day", before)) << "nobody's save is as large as that";
    EXPECT_EQ(before, 1);

    fs::remove(path);
    EXPECT_TRUE(save.Load("day", before)) << "also for one that is gone";
    EXPECT_EQ(save.State(), eSaveState::PREVIOUS);

    // The next save doesn't push the good one out with the damaged one.
    ASSERT_TRUE(save.Save("day", 3));
    Put("damaged again");
    int day = 0;
    EXPECT_TRUE(save.Load("day", day));
    EXPECT_EQ(day, 1);
}

TEST_F(SaveFiles, AreReadOnlyUnderTheirPassword)
{
    LogCapture log;
    ASSERT_TRUE(save.Save("day", 1));
    GameSettings().SetText("SaveFilePassword", "another one");
    SaveFile other("slot");
    EXPECT_EQ(other.State(), eSaveState::DAMAGED);
    EXPECT_FALSE(other.Has("day"));
    ASSERT_TRUE(other.Save("day", 2)); // and the old one is still there
    GameSettings().Delete("SaveFilePassword");
    int day = 0;
    // The file now holds what was written under the other password, so this 1 comes from the one
    // kept before it.
    EXPECT_TRUE(save.Load("day", day));
    EXPECT_EQ(day, 1);
    EXPECT_EQ(log.Text().find("another"), std::string::npos);
}

TEST_F(SaveFiles, TakeNoPathsAsNames)
{
    LogCapture log;
    SaveFile outside("../settings");
    EXPECT_FALSE(outside.Save("day", 1));
    EXPECT_FALSE(outside.Has("day"));
    outside.Delete();
}

TEST_F(SaveFiles, StayAsTheyWereWhenTheyCantBeWritten)
{
    LogCapture log;
    ASSERT_TRUE(save.Save("day", 1));
    fs::path folder = path.parent_path(), aside = folder.string() + ".aside";
    fs::rename(folder, aside);
    // A file with the folder's name makes writing below it fail. It has to go before the folder
    // can be moved back.
    ASSERT_TRUE(WriteFileAtomically(folder, "a file in the way"));
    EXPECT_FALSE(save.Save("day", 2));
    fs::remove(folder);
    fs::rename(aside, folder);
    int day = 0;
    EXPECT_TRUE(save.Load("day", day));
    EXPECT_EQ(day, 1);
}

} // namespace
