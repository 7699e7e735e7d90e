/*
 * Tests the windows of options with their layouts built directly, without opening a scene: volumes
 * and autosave, the change of language, saving, the cloud copy of the deeds, and links and mail.
 * The fixture loads the tables, sets English and builds the windows hidden; a test then shows one,
 * clicks by object name, steps frames and reads settings, labels or the message box. Several tests
 * walk through a table of cases whose state carries over from one case to the next, so the order
 * of the rows matters.
 */
#include "TestFolder.h"
#include "app/GameHosts.h"
#include "app/Register.h"
#include "area/PlayData_Area.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/scene/Layout.h"
#include "engine/services/CloudGames.h"
#include "engine/services/OpenAddress.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/Localize.h"
#include "framework/SoundManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/WindowConfig_Lobby.h"
#include "frontend/WindowLanguage.h"
#include "frontend/WindowSupport.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Language.h"
#include "persistence/AchievementManager.h"
#include "persistence/AutoSave.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowConfig.h"
#include "screens/Window_Processing.h"

#include <gtest/gtest.h>

namespace fs = std::filesystem;

// The windows of options, in a game folder of their own.
class OptionWindows : public testing::Test
{
protected:
    // The members are constructed before this body runs, so the test folder exists when the tables
    // are loaded. The layouts are built at once and switched off, which gives the windows their
    // sInstance without showing them.
    OptionWindows()
    {
        RegisterGame();
        GameDataManager::Instance().AllLoadGameDataTable(true);
        ChangeLanguage(eLanguages::ENGLISH);
        run = std::make_unique<UserDataManager>();
        run->Init({});
        for (const char* layout : {"WindowConfig", "WindowConfig_Lobby", "WindowConfigSpeed", "WindowLanguage",
                                   "WindowSupport", "Window_Processing", "WindowMessageBox"})
            Layouts::Build(layout)->SetActive(false);
    }
    // Puts back state that outlives the test. run is reset by hand because members are destroyed
    // after this body, and by then the GameDataManager would already be disposed of.
    ~OptionWindows() override
    {
        run.reset();
        Explore() = {};
        Tutorial() = {};
        GameCloud() = {};
        AchievementManager::Dispose();
        ChangeLanguage(eLanguages::KOREAN);
        GameDataManager::Dispose();
    }

    static std::string Asked()
    {
        return IsShown<WindowMessageBox>() ? WindowMessageBox::sInstance->labelText->Text() : "";
    }
    static std::string Text(const char* key) { return GameDataManager::Instance().GetText(key); }
    static void SetText(const std::string& key, const std::string& text)
    {
        auto row = std::make_shared<OriginalGameData_Language>();
        row->id = key;
        row->Korean = row->English = text;
        GameDataManager::Instance().languageDict[key] = row;
    }
    void Answer()
    {
        host.Step();
        EXPECT_TRUE(host.Click("labelText_Button"));
    }

    TestFolder own;
    LogCapture log;
    Host host;
    std::unique_ptr<UserDataManager> run;
};

TEST_F(OptionWindows, ChangeNothingUntilThePlayerDoesAndKeepItThen)
{
    SoundManager& sound = SoundManager::instance();
    Settings& kept = GameSettings();
    const std::pair<Options*, void (*)()> windows[] = {
        {WindowConfig::sInstance, [] { WindowConfig::sInstance->Show(); }},
        {WindowConfig_Lobby::sInstance, [] { WindowConfig_Lobby::sInstance->Show(); }}};
    for (const auto& [window, show] : windows)
    {
        // The keys are deleted after the volumes are set, so whatever setting them may have stored
        // is gone. A key found after show() must then come from the window itself.
        sound.SetBgmVolume(0.25f);
        sound.SetSoundVolume(0.75f);
        for (const char* key : {"bgmVolume", "soundVolume", "autoSaveConfig"})
            kept.Delete(key);
        show();
        EXPECT_FLOAT_EQ(window->sliderBGM->Value(), 0.25f);
        EXPECT_FLOAT_EQ(window->sliderSFX->Value(), 0.75f);
        EXPECT_FALSE(kept.Has("bgmVolume") || kept.Has("soundVolume") || kept.Has("autoSaveConfig"));

        host.Step();
        // A click lands in the middle of the slider, which moves 0.25 up and 0.75 down to 0.5. The
        // default of 1 makes a missing key fail, as 1 is further than 0.02 from 0.5.
        EXPECT_TRUE(host.Click(window->sliderBGM->object->Name()) && host.Click(window->sliderSFX->object->Name()));
        EXPECT_NEAR(kept.GetFloat("bgmVolume", 1), 0.5f, 0.02f);
        EXPECT_NEAR(kept.GetFloat("soundVolume", 1), 0.5f, 0.02f);
        EXPECT_TRUE(host.Click("toggle_AutoSave"));
        EXPECT_TRUE(AutoSave::IsAutoSave());
        dynamic_cast<Component&>(*window).object->SetActive(false);
    }
}

TEST_F(OptionWindows, ChangeTheLanguageInPlace)
{
    WindowConfig_Lobby& options = *WindowConfig_Lobby::sInstance;
    const auto* done = options.object->Find("close")->Get<Label>();
    struct Case
    {
        const char *button, *stored;
        bool keepsRankings;
    };
    options.Show();
    // The first three rows change the language, and the stored time of the ranking is dropped. The
    // fourth chooses English while it is already English, so the time set to 5 remains.
    for (const Case& test : {Case{"label_Japanese", "Japanese", false},
                             {"label_Chinese_Simplified", "Chinese_Simplified", false},
                             {"label_English", "English", false},
                             {"label_English", "English", true}})
    {
        SCOPED_TRACE(test.button);
        GameSettings().SetFloat("rankingGetTime", 5);
        host.Step();
        ASSERT_TRUE(host.Click("sprite_ButtonLanguage") && host.Click(test.button));
        EXPECT_FALSE(IsShown<WindowLanguage>());
        EXPECT_EQ(GameSettings().GetText("Language"), test.stored);
        EXPECT_EQ(done->Text(), GameDataManager::Instance().CheckAndSetLanguageStr("Done"));
        EXPECT_EQ(options.label_Language->Text(), Text("language"));
        EXPECT_EQ(GameSettings().Has("rankingGetTime"), test.keepsRankings);
    }

    // An installed game has only the packed stories, and here there are none.
    onDamagedGame = [](const fs::path&) {};
    // Both folders now point to the test folder, so loading Japanese fails. The handler for a
    // damaged game is replaced by an empty one for just this click, the window reports the failure
    // itself, and the language stays English.
    GameFolders().packed = GameFolders().content = own.path;
    ASSERT_TRUE(host.Click("sprite_ButtonLanguage") && host.Click("label_Japanese"));
    onDamagedGame = {};
    EXPECT_EQ(Asked(), Text("text_language_damaged"));
    EXPECT_EQ(GameSettings().GetText("Language"), "English");
}

// ---- saving --------------------------------------------------------------------------------------------------------

TEST_F(OptionWindows, SayWhetherTheJourneyWasSaved)
{
    Explore().currentArea = std::make_shared<PlayData_Area>("nowhere");
    auto site = std::make_unique<PlayData_SiteInArea>();
    site->uniqueInstanceID = 1;
    // The raw pointer is taken before the move. Moving the unique_ptr hands over ownership but
    // leaves the site where it is, so currentSite stays valid while the area holds it.
    Explore().currentSite = site.get();
    Explore().currentArea->allSiteInAreaList.push_back(std::move(site));
    Explore().phase = Phase::Orders;
    struct Case
    {
        const char* name;
        std::function<void()> prepare;
        const char* text;
        bool closes;
        const char* button = "save";
        bool isClosedMeanwhile = false; // by another finger
    };
    SetRunHost(nullptr); // this area was never drawn
    const fs::path saves = own.path / "saves";
    // The rows build on each other. A file named saves stands where the folder should be, so the
    // first save fails; the second row removes it. The lesson sets tutorialIdx to 0, and this
    // still holds in the last row, which is why leaving is refused there although its prepare is
    // empty.
    const Case cases[] = {{"a full disk",
                           [&] {
                               fs::remove_all(saves);
                               WriteFileAtomically(saves, "nothing fits in here");
                           },
                           "text_savefail", false},
                          {"room again", [&] { fs::remove(saves); }, "text_savecomplte", true},
                          {"two fingers", [] {}, "text_savecomplte", true, "save", true},
                          {"a lesson", [] { Tutorial().tutorialIdx = 0; }, "text_save_notnow", false},
                          {"a way out of it", [] {}, "text_save_notnow", false, "leave"}};
    for (const Case& test : cases)
    {
        SCOPED_TRACE(test.name);
        test.prepare();
        WindowConfig::sInstance->Show();
        host.Step();
        ASSERT_TRUE(host.Click(test.button));
        host.Click("labelText_Button_Yes"); // only who leaves is asked
        EXPECT_TRUE(IsShown<Window_Processing>());
        // The message has to come even when the options were hidden while the save was running.
        if (test.isClosedMeanwhile)
            WindowConfig::sInstance->Hide();
        host.Key("Escape"); // would end what saves
        host.Step(5);
        EXPECT_FALSE(IsShown<Window_Processing>());
        EXPECT_EQ(Asked(), Text(test.text));
        Answer();
        EXPECT_EQ(IsShown<WindowConfig>(), !test.closes);
    }
    SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
    ConnectHosts();
}

// ---- the cloud -----------------------------------------------------------------------------------------------------

TEST_F(OptionWindows, BringThePlayersDeedsTogether)
{
    constexpr const char* kCopy = "lanternwardens_achievement_save2";
    AchievementManager& deeds = AchievementManager::Instance();
    deeds.InitAchievement(true);
    deeds.AddGameOverCount();
    WindowConfig_Lobby& options = *WindowConfig_Lobby::sInstance;
    struct Case
    {
        const char* name;
        std::function<void()> prepare;
        std::string text;
        bool isIn;
        int gameOvers;
    };
    // The first row runs without a sign-in, the second signs in and puts an unreadable text in the
    // place of the copy, and the third relies on that sign-in to overwrite it. One game over here
    // meets seven there, and 7 is expected, not the sum 8.
    const Case cases[] = {{"nobody answers for the cloud", [] {}, Text("text_gpgs_loginfail"), false, 1},
                          {"a copy that can't be read",
                           [&] {
                               fs::create_directories(own.path / "cloud");
                               GameSettings().SetText("CloudFolder", (own.path / "cloud").string());
                               GameCloud().SignIn(true, [](auto) {});
                               host.Step(5);
                               GameCloud().Commit({kCopy}, "of a later game", [](auto, auto&) {});
                               host.Step(5);
                           },
                           Text("text_gpgs_getdatafail") + "(BadInputError)", false, 1},
                          {"deeds of another device",
                           [&] {
                               AchievementManager::Records there{{"$gameovercount", 7}};
                               GameCloud().Commit({kCopy}, AchievementManager::EncryptAchievementData(there),
                                                  [](auto, auto&) {});
                               host.Step(5);
                           },
                           Text("text_gpgs_loginandloadsuccess"), true, 7}};
    for (const Case& test : cases)
    {
        SCOPED_TRACE(test.name);
        test.prepare();
        options.Show();
        host.Step();
        ASSERT_TRUE(host.Click("login"));
        // No frame has passed since the click, so the block must be up at once; it is down again
        // when the message is shown.
        EXPECT_TRUE(options.gameObject_ClickBlock->IsActive());
        ASSERT_TRUE(host.StepUntil([] { return IsShown<WindowMessageBox>(); }, 60));
        EXPECT_EQ(Asked(), test.text);
        EXPECT_FALSE(options.gameObject_ClickBlock->IsActive());
        // buttons_cloudlogin is the group that is active while the player is signed in, and
        // buttons_cloudlogout the one after signing out.
        EXPECT_EQ(options.buttons_cloudlogin->IsActive(), test.isIn);
        EXPECT_EQ(deeds.GetGameOverCount(), test.gameOvers);
        Answer();
    }
    EXPECT_TRUE(host.Click("logout"));
    EXPECT_TRUE(options.buttons_cloudlogout->IsActive());
}

// ---- addresses -----------------------------------------------------------------------------------------------------

TEST_F(OptionWindows, OpenOnlyWhatMayBeOpened)
{
    std::vector<std::string> opened;
    // The opener holds a reference to the local list, so the former one is put back before the
    // test ends. Returning true reports the address as opened.
    const AddressOpener before = SetAddressOpener([&](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    WindowConfig_Lobby& options = *WindowConfig_Lobby::sInstance;
    options.Show();
    EXPECT_FALSE(options.home->IsActive() || options.support->IsActive()) << "there is no address for them";

    SetText("text_hompage_url", "file:///etc/passwd");
    SetText("url_email", "wardens@example.org");
    SetText("url_discord", "https://example.org/talk");
    SetText("url_discord2", "discord://talk");
    options.Show();
    host.Step();
    EXPECT_TRUE(host.Click("home"));
    EXPECT_TRUE(opened.empty());

    SetText("email_subject", "lantern & wardens");
    SetText("email_body", "{0} {1} {2} {3} %s");
    WindowSupport::sInstance->Show();
    host.Step();
    EXPECT_TRUE(host.Click("email"));
    ASSERT_EQ(opened.size(), 1u);
    // The & of the subject becomes %26; left as it is, it would end the subject and begin another
    // field of the mailto address.
    EXPECT_TRUE(opened[0].starts_with("mailto:wardens@example.org?subject=lantern%20%26%20wardens&body=")) << opened[0];
    // {2} is filled with the device id, while {3} has no value and stays in the text. Encoded, "
    // {3} %s" turns into %20%7B3%7D%20%25s.
    EXPECT_TRUE(opened[0].ends_with(DeviceId() + "%20%7B3%7D%20%25s")) << opened[0];

    // AppLinks names discord, yet the first click still opens the web address because the app
    // isn't installed. Once com.discord is listed, the second click takes url_discord2. opened[0]
    // is the mail, so these are entries 1 and 2.
    GameSettings().SetText("AppLinks", "discord");
    EXPECT_TRUE(host.Click("discord"));
    SetInstalledApps({"com.discord"});
    EXPECT_TRUE(host.Click("discord"));
    SetInstalledApps({});
    EXPECT_EQ(opened[1], "https://example.org/talk");
    EXPECT_EQ(opened[2], "discord://talk");
    SetAddressOpener(before);
}
