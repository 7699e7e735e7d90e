/*
 * Takes the game from its first frame to the loading of the "ingame" scene, as a chain of routines
 * that mostly start a step and wait for its end. Execute_Process1 settles permission, language,
 * sound and the built-in files. It then hands over to Execute_Process99, by way of
 * Execute_Process2 if an update server is set. Execute_Process99 shows a tip, asks about a new
 * version, signs the player in and loads the scene. The sign-in runs through callbacks, which
 * share the flag authenticating with the routine that waits for them.
 */
#include "frontend/UpdateGameDataManager.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/services/OpenAddress.h"
#include "engine/services/StoragePermission.h"
#include "engine/ui/Label.h"
#include "framework/ConsoleManager.h"
#include "framework/Localize.h"
#include "framework/SoundManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/WindowPermission.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/GameVersion.h"
#include "persistence/AchievementManager.h"
#include "persistence/PlatformGameCenterManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/Pick.h"

#include <cmath>

// Callers take an empty result to mean that there is no such text.
static std::string TextIfAny(std::string_view key) { return GameDataManager::Instance().GetText(key, true); }

static void TellOfLoss()
{
    GameDataManager::Instance().LoadTextGameData(); // the newest
    WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText("text_progress_damaged"));
}

void UpdateGameDataManager::OnStart() { StartRoutine(Execute_Process1()); }

// What comes before the first wait is done before the first picture.
Routine UpdateGameDataManager::Execute_Process1()
{
    GameDataManager::Instance().LoadTextGameData();
    ChangeLanguage(LanguageAtStart());
    const RoutineHandle permission = StartRoutine(coAskToStore());
    co_await Ended(permission);
    SoundManager::instance().Init();
    SoundManager::instance().PlayBGM("introbgm");
    GameSettings().SetText("Language", LanguageName(GameDataManager::Instance().selectLanguage));
    const RoutineHandle starts = StartRoutine(coCountStarts());
    co_await Ended(starts);
    ShowFirstTip();
    ShowStatus(label_datainit);
    // Gives the new status a frame to be drawn before the copying begins.
    co_await NextFrame();
    const RoutineHandle copies = StartRoutine(coCopyBuiltInFiles());
    co_await Ended(copies);
    // This routine ends here and the next one runs on its own, so nothing waits for it.
    StartRoutine(UpdateServer().empty() ? Execute_Process99() : Execute_Process2());
}

void UpdateGameDataManager::ShowStatus(const Label* shown)
{
    for (Label* label : {label_checkdata, label_downloaddata, label_loading, label_datainit})
        label->object->SetActive(label == shown);
}

// ---- may data be stored? -----------------------------------------------------------------------------------------

// On a phone the game goes no further without that. Who has refused twice is shown the phone's own settings.
Routine UpdateGameDataManager::coAskToStore()
{
    constexpr int kRefusalsBeforeSettings = 2;
    constexpr float kUntilAsked = 0.2f; // seconds until the phone's question covers the game
    if (CurrentPlatform() != Platform::Android || StampOfBuiltInFile("LanguageTable") != 0)
        co_return;
    // The count rises after each round without permission. After the first it is 1, below 2, so
    // the game just asks again; after the second it is 2 and the settings are opened, as in every
    // later round. Only a given permission ends the loop.
    for (int refusals = 1; !ThePermission().isGiven(); ++refusals)
    {
        WindowPermission::sInstance->Show();
        co_await While([] { return IsShown<WindowPermission>(); });
        ThePermission().ask();
        // Without this pause the game would still have the focus, and the wait below would end
        // before the question was even on the screen.
        co_await RealSeconds(kUntilAsked);
        co_await Until(HasFocus);
        if (ThePermission().isGiven() || refusals < kRefusalsBeforeSettings)
            continue;
        WindowPermission::sInstance->Show();
        co_await While([] { return IsShown<WindowPermission>(); });
        ThePermission().openSettings();
        co_await RealSeconds(kUntilAsked);
        co_await Until(HasFocus);
    }
}

// ---- did the last starts come to their end? ----------------------------------------------------------------------

// Asked before any table is sure to be readable.
static const char* QuestionAfterFailedStarts()
{
    switch (GameDataManager::Instance().selectLanguage)
    {
    case eLanguages::KOREAN:
        return "게임 초기화에 문제가 있을 수 있습니다.\n게임 데이터를 다시 받겠습니까?\n(데이터를 받는 동안에는 "
               "반드시\n "
               "인터넷에 연결되어있어야 합니다.)";
    case eLanguages::JAPANESE:
        return "ゲーム初期化に問題があるかも知れません。\nゲームデーターを再度ダウンロードしますか？\n"
               "(でーたーを受け取る為には必ずインターネットに\n繋がっていないとなりません。)";
    case eLanguages::CHINESE_SIMPLIFIED:
        return "游戏初始化可能发生异常。\n是否读取游戏数据？\n（读取数据期间，不能断开网络。）";
    default:
        return "There seems to be an error with initializing.\nDo you want to download Game Data again?\n"
               "(Internet connection is needed while downloading the data)";
    }
}

// Runs if the player agrees to fetch the data again. The 1 in GameDataPatch makes the update take
// everything that the server offers, even what is here with the same date, and the count starts
// again at 0.
static void ForgetDownloads()
{
    GameDataManager& data = GameDataManager::Instance();
    data.RefreshGameDataTableList();
    data.RefreshGameDataFileList();
    data.AllClearGamedataTable();
    data.AllClearGamedataFile();
    GameSettings().SetInt("GameDataPatch", 1);
    GameSettings().SetInt("InitGameDataCheckCount", 0);
}

// The lobby counts anew.
Routine UpdateGameDataManager::coCountStarts()
{
    constexpr int kSuspicious = 3;
    const int starts = GameSettings().GetInt("InitGameDataCheckCount") + 1;
    // Stored before anything can go wrong, so a start that fails stays counted. After two of them
    // the setting holds 2; the third start makes it 3, and that is when the question comes.
    GameSettings().SetInt("InitGameDataCheckCount", starts);
    GameSettings().Flush(); // also if this one ends at once
    if (starts < kSuspicious || CurrentPlatform() != Platform::IPhone)
        co_return;
    WindowMessageBox::sInstance->Show_YesNo(QuestionAfterFailedStarts(), ForgetDownloads);
    // The answer has to be in before the update, which reads what ForgetDownloads changes.
    co_await While([] { return IsShown<WindowMessageBox>(); });
}

// Copies let a journey keep its data when the game gets newer ones.
Routine UpdateGameDataManager::coCopyBuiltInFiles()
{
    const std::string_view stories = GameDataManager::Instance().storyEncounterFileName(); // those of others may wait
    if (const std::string damaged = onDamagedGame ? FindDamagedFile(stories) : ""; !damaged.empty())
        onDamagedGame(damaged);
    const std::vector<std::string> names = BuiltInFileNames();
    // Only a file for which CopyBuiltInFile returns true costs a frame; the others are passed over
    // at once.
    for (const std::string& name : names)
        if (GameDataManager::Instance().CopyBuiltInFile(name))
            co_await NextFrame();
}

// ---- something to read -------------------------------------------------------------------------------------------

void UpdateGameDataManager::ShowFirstTip()
{
    // Exactly one of the two labels is left active. ShowTip looks at label_Tip to learn whether
    // this is the first start.
    const bool isFirst = GameSettings().GetInt("firststart") == 0;
    GameSettings().SetInt("firststart", 1);
    label_firstTip->object->SetActive(isFirst);
    label_Tip->object->SetActive(!isFirst);
}

// A notice is shown once, tips by chance.
void UpdateGameDataManager::ShowTip()
{
    constexpr int kTips = 21;
    constexpr const char* kLastNotice = "last_start_notice";
    // At the first start the notice isn't marked as shown either, so it can still come at the next
    // one.
    if (!label_Tip->object->IsActiveSelf())
        return;
    GameDataManager::Instance().LoadTextGameData(); // there may be newer ones
    std::vector<std::string> tips;
    // The keys end in 0 to 20, and gaps among them do no harm.
    for (int i = 0; i < kTips; ++i)
        if (const std::string tip = TextIfAny("text_start_tip_random_" + ToText(i)); !tip.empty())
            tips.push_back(tip);
    const std::string notice = TextIfAny("text_start_notice");
    // The text itself is compared, so a reworded notice counts as a new one. It replaces all the
    // tips, which leaves Pick no other choice.
    if (!notice.empty() && notice != GameSettings().GetText(kLastNotice))
    {
        tips = {notice};
        GameSettings().SetText(kLastNotice, notice);
    }
    if (!tips.empty())
        label_Tip->SetText(Pick(tips, LookRandom()));
}

// ---- on to the lobby ---------------------------------------------------------------------------------------------

Routine UpdateGameDataManager::Execute_Process99()
{
    ConsoleManager::noCheat = !allowsCheats;
    ConsoleManager::noLinkRecentData = true;
    ShowTip();
    SaveLoadHelper::SettleAtStart(SaveLoadHelper::kSlot);
    if (GameSettings().IsLost())
        TellOfLoss();
    const RoutineHandle version = StartRoutine(coAskForNewVersion());
    co_await Ended(version);
    ShowStatus(label_loading);
    const RoutineHandle account = StartRoutine(coSignIn());
    co_await Ended(account);
    StartRoutine(coLoad());
}

static bool IsDecimal(const std::string& text)
{
    return text.find_first_not_of("0123456789.") == std::string::npos && std::ranges::count(text, '.') <= 1;
}

// Versions count as decimal numbers: of the game's own, "1.4.2", that is 1.4. A smallest one that is none asks nothing.
Routine UpdateGameDataManager::coAskForNewVersion()
{
    const std::string smallest = TextIfAny("text_version_min"), own = ApplicationVersion();
    // The second dot is sought from behind the first: in "1.4.2" it is at 3, which leaves "1.4".
    // With fewer than two dots nothing is found and the whole text stays.
    const std::string firstTwoNumbers = own.substr(0, own.find('.', own.find('.') + 1));
    // An equal version is new enough. As these are decimal numbers, 1.10 is the same as 1.1 and
    // lies below 1.9.
    if (!IsDecimal(smallest) || ParseFloat(smallest) <= ParseFloat(firstTwoNumbers))
        co_return;
    auto openStore = [] {
        if (CurrentPlatform() == Platform::Android)
            OpenAddress(TextIfAny("text_android_url"));
        else if (CurrentPlatform() == Platform::IPhone)
            OpenAddress(TextIfAny("text_ios_url"));
    };
    WindowMessageBox::sInstance->Show_YesNo(GameDataManager::Instance().GetText("text_getnewver_instore"), openStore);
    // Whatever the answer, the start goes on once the window is closed.
    co_await While([] { return IsShown<WindowMessageBox>(); });
}

// What the cloud keeps of the player is taken along to the lobby. If it doesn't come in time, the game starts without.
Routine UpdateGameDataManager::coSignIn()
{
    constexpr double kLongest = 5; // seconds
    label_loading->SetText(GameDataManager::Instance().CheckAndSetLanguageStr("Sync Data..."));
    // Set before the call, as an answer that came at once would otherwise be taken for a late one.
    authenticating = true;
    // The answer may come when this scene is gone, so the callback checks its reference before
    // using it.
    PlatformGameCenterManager::SignIn(false, [manager = Ref(this)](bool success) {
        if (manager)
            manager->OnComplteSignIn(success);
    });
    const double end = RealTime() + kLongest;
    co_await While([this, end] { return authenticating && RealTime() < end; });
    // Still true here means that the time ran out. Clearing it makes both callbacks drop whatever
    // arrives later.
    if (std::exchange(authenticating, false))
        LogWarning("The player's account didn't answer in time");
}

void UpdateGameDataManager::OnComplteSignIn(bool success)
{
    // After a success the flag stays set: the wait in coSignIn covers the loading from the cloud
    // as well, within the same five seconds.
    if (!success || !authenticating)
    {
        authenticating = false;
        return;
    }
    PlatformGameCenterManager::LoadDataFromCloud(
        [manager = Ref(this)](SavedGameStatus status, const std::string& data) {
            // The time may have run out between the sign-in and this answer.
            if (manager && manager->authenticating)
                manager->OnComplteLoadDataFromCloud(status, data);
        });
}

void UpdateGameDataManager::OnComplteLoadDataFromCloud(SavedGameStatus status, const std::string& data)
{
    // Cleared whatever the status is, since coSignIn waits for it.
    authenticating = false;
    if (status != SavedGameStatus::Success)
    {
        LogError("UpdateGameDataManager - GPGS get data fail");
        return PlatformGameCenterManager::SignOut();
    }
    // Data that can't be decrypted yields no records, and nothing is handed over.
    if (auto records = AchievementManager::DecryptAchievementData_Array(data))
        AchievementManager::Instance().ReserveSetAchievementData(std::move(*records));
}

// What was told meanwhile is read first: the next scene has other windows.
Routine UpdateGameDataManager::coLoad()
{
    co_await While([] { return IsShown<WindowMessageBox>(); });
    constexpr float kEverythingRead = 0.9f;
    const GameDataManager& texts = GameDataManager::Instance();
    const std::string progress = texts.CheckAndSetLanguageStr("Loading {0}%");
    SceneLoad load("ingame");
    while (load.Progress() < kEverythingRead)
    {
        // Progress up to 0.9 is stretched to the full scale: 0.45 is shown as 50%.
        label_loading->SetText(Format(progress, static_cast<int>(load.Progress() / kEverythingRead * 100)));
        co_await NextFrame();
    }
    label_loading->SetText(texts.CheckAndSetLanguageStr("Initializing"));
    load.Allow(); // the scene is built after this frame was drawn
}

void UpdateGameDataManager::Describe(TypeBuilder<UpdateGameDataManager>& type)
{
    FIELDS(type, label_checkdata, label_downloaddata, label_loading, label_datainit, label_firstTip, label_Tip);
}
