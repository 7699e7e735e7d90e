/*
 * Checks how achievements are earned, kept, announced and shared through the cloud. A fixture
 * starts a run with a small achievement table and lets a folder play the cloud; the tests set tags
 * or kills and call the check for a moment such as a battle or a camp. Cloud calls answer through
 * callbacks while the Host is stepped, so each of them is followed by enough steps. Disposing of
 * the AchievementManager stands for leaving the game: the next Instance has to read back what was
 * saved.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/services/CloudGames.h"
#include "persistence/AchievementManager.h"
#include "persistence/PlatformGameCenterManager.h"
#include "persistence/SlainFoes.h"
#include "runstate/TestRun.h"

#include <gtest/gtest.h>

using Records = AchievementManager::Records;

// A player with a few achievements before him, and a folder that stands for the cloud.
class Achievements : public testing::Test
{
protected:
    Achievements()
    {
        // The rows differ in when they are checked and in what they ask for. Veteran has no alert
        // text, and crow_heard and crow share a title; tests below depend on both.
        game.tables.BuiltIn("AchievementTable", R"([
            {"id": "wolves", "logcode": 1, "enum_check_type": "ENEMYTAGKILL", "check_value": ["wolf", "10"],
             "conditionText": "{0} of {1}, and {3} of 2", "successAlertText": "wolves gone"},
            {"id": "veteran", "logcode": 2, "enum_check_type": "BATTLEAFTER", "condition_HasTags": ["scar"]},
            {"id": "rest", "logcode": 3, "enum_check_type": "LOBBY", "successAlertText": "rested"},
            {"id": "tale", "logcode": 4, "enum_check_type": "STORYENCOUNTER", "condition_HasNotTags": ["mute"],
             "successAlertText": "told"},
            {"id": "crow_heard", "logcode": 5, "title": "crow", "enum_check_type": "CAMPING",
             "condition_HasTags": ["rumour"], "successAlertText": "heard of the crow"},
            {"id": "crow", "logcode": 6, "title": "crow", "enum_check_type": "BATTLEAFTER",
             "condition_HasTags": ["feather"], "successAlertText": "crow gone"}])");
        game.tables.BuiltIn("GameModeTable", R"([{"id": "MODE_Long", "uid": 1, "condition_tags": ["never"]}])");
        game.Start({"MODE_Long"});
        GameSettings().SetText("CloudFolder", (game.tables.folder / "cloud").string());
        std::filesystem::create_directories(game.tables.folder / "cloud");
        // The manager, the slain foes and the cloud outlive a single test, so they are all reset
        // here.
        AchievementManager::Dispose();
        SlainFoes::Begin({});
        GameCloud() = {};
    }
    // This runs before the members are destroyed, so the manager goes while the run is still
    // there.
    ~Achievements() override { AchievementManager::Dispose(); }

    // One battle: the kills of the last are replaced, not added to. With 0 wolves the check still
    // runs, which is enough for achievements that ask for tags.
    void Battle(int wolves)
    {
        game.run->killEnemyTagCountDict_thisBattle = {};
        if (wolves > 0)
            game.run->killEnemyTagCountDict_thisBattle["wolf"] = wolves;
        all().CheckAndProcessInBattle();
    }
    void SignIn()
    {
        bool isIn = false;
        PlatformGameCenterManager::SignIn(true, [&](bool in) { isIn = in; });
        host.Step(5);
        ASSERT_TRUE(isIn);
    }
    // Reads the cloud copy. A failed read and data that can't be decrypted both give an empty
    // list.
    Records InCloud()
    {
        Records records;
        PlatformGameCenterManager::LoadDataFromCloud([&](SavedGameStatus, const std::string& data) {
            records = AchievementManager::DecryptAchievementData_Array(data).value_or(Records());
        });
        host.Step(10);
        return records;
    }
    // The pointer leads into the given records, so with a temporary such as InCloud() it is good
    // only within the same expression.
    static const AchievementManager::Record* Find(const Records& records, std::string_view id)
    {
        const auto found = std::ranges::find(records, id, &AchievementManager::Record::id);
        return found == records.end() ? nullptr : &*found;
    }
    static AchievementManager& all() { return AchievementManager::Instance(); }

    TestRun game;
    Host host;
};

// Kills count towards the goal at once but are saved at a camp or when the goal is reached. The
// numbers: 5 are lost by leaving, 5 + 3 = 8 are kept, and 3 more make 11 of 10.
TEST_F(Achievements, AreClearedAtTheirTimeAndOnce)
{
    Battle(5);
    SlainFoes::Begin({}); // he left before the next camp
    Battle(5);
    Battle(3);
    EXPECT_EQ(all().GetAchievement_Value("wolves"), 0) << "no camp has kept it";
    SlainFoes::Keep(SlainFoes::Reached());
    // Keeping twice changes nothing: the total is still 8.
    SlainFoes::Keep(SlainFoes::Reached());
    EXPECT_EQ(all().GetAchievement_Value("wolves"), 8);
    EXPECT_EQ(all().GetAchievement("wolves")->GetConditionText(), "8 of 10, and 0 of 2");
    AchievementManager::Dispose(); // the game begins again
    // 8 + 3 reaches the goal of 10, so it is cleared and saved without a camp; the next 5 are no
    // longer counted.
    Battle(3);
    Battle(5);
    EXPECT_EQ(all().GetAchievement_Value("wolves"), 11) << "what is done isn't counted on";
    all().SetAchievement("process_1_giant", 0, true);
    // The text shows no more than the goal, 10 and not 11, though the stored value is 11.
    EXPECT_EQ(all().GetAchievement("wolves")->GetConditionText(), "10 of 10, and 1 of 2");
    EXPECT_TRUE(all().GetAchievement_Clear("wolves"));
    EXPECT_FALSE(all().GetAchievement_Clear("veteran"));
    game.run->OnTag("scar");
    Battle(0);
    EXPECT_TRUE(all().GetAchievement_Clear("veteran"));
    EXPECT_EQ(all().newClearAchievementList, std::vector<std::string>{"wolves"}) << "the veteran has nothing to say";

    all().CheckAndProcessInStoryEncounter();
    // An achievement of a story encounter is told through the run's notices, so "tale" doesn't
    // join the list of new ones below.
    ASSERT_EQ(game.run->addAppellationNoticeList.size(), 1u);
    EXPECT_EQ(game.run->addAppellationNoticeList[0].text, "told");

    AchievementManager::Dispose(); // the game begins again
    all().InitAchievement(true);
    // The list of those still to be announced is saved as well, and the wolves are in it after a
    // new start.
    EXPECT_EQ(all().newClearAchievementList, std::vector<std::string>{"wolves"});
    Battle(1);
    EXPECT_EQ(all().GetAchievement_Value("wolves"), 11) << "what was done is known";
    // These are the logcodes of wolves, veteran and tale, each once, though the manager was
    // rebuilt twice in this run.
    EXPECT_EQ(game.run->newAchievementList, (std::vector<int>{1, 2, 4})) << "reading them back earns nothing";
}

// Hearing of the crow is worth telling only before it is beaten. Afterwards the rumour still
// clears crow_heard, but in silence.
TEST_F(Achievements, ThatWereDoneArentAnnouncedAsHeardOf)
{
    for (const bool isHeardFirst : {true, false})
    {
        SCOPED_TRACE(isHeardFirst);
        all().ResetAchievement();
        // The whole dictionary is replaced, which also takes away the rumour of the round before.
        game.run->tagDict = {{"feather", 1}};
        if (isHeardFirst)
            game.run->OnTag("rumour");
        all().CheckAndProcessInCamping();
        Battle(0);
        game.run->OnTag("rumour");
        all().CheckAndProcessInCamping();
        EXPECT_TRUE(all().GetAchievement_Clear("crow_heard"));
        // The flag serves as the number expected: 1 if he heard of it first, else 0.
        EXPECT_EQ(std::ranges::count(all().newClearAchievementList, "crow_heard"), isHeardFirst);
        EXPECT_EQ(std::ranges::count(all().newClearAchievementList, "crow"), 1);
    }
}

TEST_F(Achievements, WithConditionsAreNotEarnedWithoutARun)
{
    // Without a run there are no tags to look at. "tale" only forbids a tag, and it still must not
    // count as earned just because nothing is there to forbid it.
    game.run.reset();
    all().CheckAndProcessInLobby();
    all().CheckAndProcessInStoryEncounter();
    EXPECT_TRUE(all().GetAchievement_Clear("rest"));
    EXPECT_FALSE(all().GetAchievement_Clear("tale"));
}

TEST_F(Achievements, OfTwoDevicesComeTogether)
{
    SignIn();
    Battle(12);
    all().AddGameOverCount();
    host.Step(10);
    ASSERT_TRUE(Find(InCloud(), "wolves"));

    // Another device, on which other things were done.
    GameSettings().DeleteAll();
    // Clearing the settings also removed the cloud's folder; it has to be the same one for the
    // devices to meet.
    GameSettings().SetText("CloudFolder", (game.tables.folder / "cloud").string());
    AchievementManager::Dispose();
    // This change makes the second device upload, and the upload has to merge with the copy of the
    // first.
    all().SetUnitUpgrade("sword");
    GameSettings().SetInt("MODE_Long", 1);
    host.Step(10);
    const Records both = InCloud();
    ASSERT_TRUE(Find(both, "wolves"));
    EXPECT_TRUE(Find(both, "wolves")->clear) << "an upload never takes away what lies there";
    EXPECT_TRUE(Find(both, "$unitupgrade_sword"));

    // Records from the cloud are taken in two steps: reserved first, then applied.
    all().ReserveSetAchievementData(both);
    all().ProcessReserveSetAchievementData();
    EXPECT_TRUE(all().GetAchievement_Clear("wolves"));
    // Counters and upgrades travel as records too, under ids that begin with $.
    EXPECT_EQ(all().GetGameOverCount(), 1);
    EXPECT_EQ(all().GetUnitUpgrade("sword"), 1);
    EXPECT_TRUE(GameModes::HasMode("MODE_Long"));
}

TEST_F(Achievements, BegunAnewReplaceTheCloudCopy)
{
    SignIn();
    Battle(12);
    host.Step(10);
    // The reset happens while the cloud refuses, so the old copy can't be replaced at once.
    GameCloud().trouble.fails = true;
    all().ResetAchievement();
    host.Step(10);
    GameCloud().trouble.fails = false;
    EXPECT_TRUE(InCloud().empty()) << "the old copy is void, though it couldn't be replaced yet";
    // The next change brings a new upload, which writes the wolves as not cleared instead of
    // merging with the void copy.
    all().AddGameOverCount();
    host.Step(10);
    const Records now = InCloud();
    ASSERT_TRUE(Find(now, "wolves"));
    EXPECT_FALSE(Find(now, "wolves")->clear);
}

// An upload that is under way then still carries the old ones, and so may a sign-in that is.
TEST_F(Achievements, BegunAnewReplaceWhatComesLate)
{
    SignIn();
    // Cloud steps now take a second each. After 25 steps of 0.1, two are done and the third is
    // under way, which is where the reset has to fall.
    GameCloud().trouble.delay = 1;
    Battle(12);
    host.Step(25, 0.1f); // it is open and read: the last step is being made
    all().ResetAchievement();
    // Ten seconds are enough for the old upload to land and for a new one to replace it.
    host.Step(100, 0.1f);
    GameCloud().trouble = {};
    ASSERT_TRUE(Find(InCloud(), "wolves"));
    EXPECT_FALSE(Find(InCloud(), "wolves")->clear);

    GameCloud().SignOut();
    GameCloud().trouble.delay = 8;
    // The count goes up while the sign-in is still under way; once both have settled, the cloud
    // must hold exactly 1.
    PlatformGameCenterManager::SignIn(false, {});
    all().AddGameOverCount();
    host.Step(400, 0.1f);
    GameCloud().trouble = {};
    ASSERT_TRUE(Find(InCloud(), "$gameovercount"));
    EXPECT_EQ(Find(InCloud(), "$gameovercount")->value, 1);
}

TEST_F(Achievements, LeaveACloudCopyAloneThatTheyCantRead)
{
    SignIn();
    // Written past the manager, straight under the name of its save, as text it can't decrypt.
    GameCloud().Commit({"lanternwardens_achievement_save2"}, "of a later game", [](auto, auto&) {});
    host.Step(5);
    SavedGameStatus answer{};
    PlatformGameCenterManager::RequsetSaveDataToCloud([&](SavedGameStatus status) { answer = status; });
    host.Step(10);
    // The save is refused with an error, since merging is impossible and writing would destroy the
    // unknown copy.
    EXPECT_EQ(answer, SavedGameStatus::InternalError);
    std::string kept;
    PlatformGameCenterManager::LoadDataFromCloud([&](auto, const std::string& data) { kept = data; });
    host.Step(10);
    EXPECT_EQ(kept, "of a later game");
}

TEST_F(Achievements, InTheCloudOutlastAReadThatFails)
{
    SignIn();
    Battle(12);
    host.Step(10);
    ASSERT_TRUE(Find(InCloud(), "wolves"));
    // Now the cloud alone knows that the wolves are cleared. If the failed read were taken for an
    // empty copy, the upload would wipe that out.
    all().SetAchievement("wolves", 0, false); // as on a device that knows nothing of them
    all().InitAchievement(true);
    GameCloud().trouble.delay = 1;
    host.Step(5, 0.1f); // the copy is being opened
    // The failure has to begin after the opening started and before the reading ends, hence half a
    // second and then one more.
    GameCloud().trouble.fails = true;
    host.Step(10, 0.1f); // it is open, and being read: in vain
    GameCloud().trouble = {};
    host.Step(30, 0.1f);
    const Records there = InCloud();
    ASSERT_TRUE(Find(there, "wolves"));
    EXPECT_TRUE(Find(there, "wolves")->clear);
}

TEST(CloudRecords, MergeWithoutLoss)
{
    const Records cloud{{"a", 0, true}, {"$gameovercount", 3}, {"only there", 1}},
        local{{"a", 4, false}, {"$gameovercount", 5}, {"only here", 2}};
    // The higher value wins and cleared on either side stays cleared: "a" takes 4 from here and
    // true from the cloud. The cloud's order comes first, and ids known only here follow.
    EXPECT_EQ(AchievementManager::MergeAchievementData(cloud, local),
              (Records{{"a", 4, true}, {"$gameovercount", 5}, {"only there", 1}, {"only here", 2}}));
    EXPECT_EQ(AchievementManager::MergeAchievementData({}, local), local);
    EXPECT_EQ(AchievementManager::MergeAchievementData(cloud, {}), cloud);
    // The same rule holds within one list: 4 cleared and 5 not cleared become 5 cleared.
    EXPECT_EQ(AchievementManager::MergeAchievementData({{"a", 4, true}, {"a", 5, false}}, {}),
              (Records{{"a", 5, true}}))
        << "an id that stands there twice undoes nothing";
}
