/*
 * Answers the calls that battles and runs make to what stands above them, by passing them on to
 * the windows, managers or journey of the current scene. ConnectHosts makes one battle host and
 * one run host, which live until the program ends and so serve the journey and the single battle
 * alike. Because those scenes hold different objects, many methods look for the instance at the
 * time of the call and do nothing, or give a plain answer, where it is absent. Little is
 * remembered here: the sounds of the current frame, and whether the lobby should open at the game
 * modes.
 */
#include "app/GameHosts.h"

#include "analytics/BattleEvents.h"
#include "analytics/GameLogProcess.h"
#include "app/SingleBattle.h"
#include "app/TutorialHost.h"
#include "battle/GameProcess.h"
#include "devtools/DevRuntimeManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Input.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "explore/JourneySave.h"
#include "framework/SoundManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/WindowNewMode.h"
#include "persistence/AchievementManager.h"
#include "persistence/HiScores.h"
#include "persistence/PlatformGameCenterManager.h"
#include "runstate/Pick.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/RunTables.h"
#include "screens/Notices.h"
#include "screens/Panel_BattleView.h"
#include "screens/WeatherView.h"
#include "screens/WindowConfig_InBattle.h"
#include "screens/WindowMainAchievement.h"
#include "screens/WindowRelicInfo.h"
#include "screens/WindowScore.h"
#include "screens/WindowScorePlaying.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/march/MarchManager.h"
#include "story/Window_StoryEncounter.h"

#include <set>

namespace {

// Takes the switch as a pointer to a member, so that the weather calls of both hosts share one
// check for a missing view, and the sound is refreshed after the change and not before it.
void Blow(void (WeatherView::*call)(bool), bool on)
{
    if (!WeatherView::sInstance)
        return;
    (WeatherView::sInstance->*call)(on);
    WeatherView::sInstance->RefreshWeatherSound();
}

// Serves a battle within a journey, one on its own and one begun from the developer tools. Whether
// a Journey exists decides if logs and achievements take notice of it.
class GameBattleHost : public TutorialHost
{
public:
    void EndBattle(const BattleOutcome& outcome) override
    {
        // The outcome goes to one taker. A single battle has the first claim; then the developer
        // tools, which return true if they keep it; what they decline goes to the journey. With
        // none of these present it is dropped.
        if (SingleBattle::sInstance)
            SingleBattle::sInstance->EndBattle(outcome);
        else if (DevRuntimeManager::Instance && DevRuntimeManager::Instance->TakeBack(outcome))
            return;
        else if (Journey::sInstance)
            Journey::sInstance->EndBattle(outcome);
    }
    void RainHide(bool hide) override { Blow(&WeatherView::RainHide, hide); }
    void WindHide(bool hide) override { Blow(&WeatherView::WindHide, hide); }
    void EvilHide(bool hide) override { Blow(&WeatherView::EvilHide, hide); }
    void Wind2(bool strong) override { Blow(&WeatherView::Wind2, strong); }
    bool IsLanternOut() const override
    {
        // Without a march manager the answer is no: the lantern doesn't count as out.
        return MarchManager::marchManager_main && MarchManager::marchManager_main->IsLanternOut();
    }
    void Log_FireBase_BattleStart() override
    {
        if (Journey::sInstance) // a battle that stands alone isn't counted, and earns nothing
            BattleEvents::Log_FireBase_BattleStart(*GameProcess::sInstance);
    }
    void Log_FireBase_BattleResult(bool win) override
    {
        if (Journey::sInstance)
            BattleEvents::Log_FireBase_BattleResult(*GameProcess::sInstance, win);
    }
    void CheckAndProcessInBattle() override
    {
        if (Journey::sInstance)
            AchievementManager::Instance().CheckAndProcessInBattle();
    }
    bool IsStoryShown() const override { return IsShown<Window_StoryEncounter>(); }
    bool IsLobbyShown() const override { return Lobby::Instance && Lobby::Instance->object->IsActive(); }
    bool IsBattleViewShown() const override
    {
        return Panel_BattleView::sInstance && Panel_BattleView::sInstance->object->IsActive();
    }
    void ShowBattleView(bool show) override
    {
        // The panel declared in the condition is still in scope in the else branch, so one lookup
        // serves both showing and hiding; where there is no panel, neither branch does a thing.
        if (Panel_BattleView* panel = Panel_BattleView::sInstance; panel && show)
            panel->Show();
        else if (panel)
            panel->object->SetActive(false);
    }
    void ShowConfig_InBattle() override
    {
        if (WindowConfig_InBattle::sInstance)
            WindowConfig_InBattle::sInstance->Show();
    }
    bool Show_RelicInBattle(const std::string& id, std::function<void()> yes, std::function<void()> no) override
    {
        if (WindowRelicInfo::sInstance)
            WindowRelicInfo::sInstance->Show_RelicInBattle(id, std::move(yes), std::move(no));
        // Tells the caller whether there was a window to ask in. On false, neither yes nor no was
        // handed on, so no answer will come through them and the caller has to go on by itself.
        return WindowRelicInfo::sInstance;
    }
};

// The run's side of the hosts. The same object stays in place when a scene is replaced, so its
// fields outlast the change; Restart counts on that to leave a wish for the next lobby.
class GameRunHost : public RunHost
{
public:
    // Each once in a frame.
    void PlaySound(std::string_view name) override
    {
        // The exchange stores the current frame and hands back that of the call before; if they
        // differ, the names belong to an earlier frame. Starting from -1, calls in frames 7, 7 and
        // 8 empty the set at the first and the third.
        if (std::exchange(frame, FrameCount()) != FrameCount())
            heard.clear();
        // The second member of what emplace returns is true only for a name that is new to the
        // set, so a repeat within the frame stays silent. An empty name stands for no sound.
        if (!name.empty() && heard.emplace(name).second)
            SoundManager::instance().PlaySoundOnce(name);
    }
    // The drawn name passes through the same test as above: two calls in a frame are both heard if
    // they draw different names, and once if they draw the same.
    void PlaySound(const std::vector<std::string>& oneOf) override { PlaySound(Pick(oneOf, LookRandom())); }

    void Rain(bool on) override { Blow(&WeatherView::Rain, on); }
    void Wind(bool on) override { Blow(&WeatherView::Wind, on); }
    void Evil(bool on) override { Blow(&WeatherView::Evil, on); }

    // Where this is false, the calls that go through OnJourney have no effect.
    bool HasRunController() const override { return Journey::sInstance; }
    void PlayEncounter(std::string_view id) override
    {
        OnJourney([&](Journey& journey) { journey.PlayEncounter(id); });
    }
    void PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id) override
    {
        OnJourney([&](Journey& journey) { journey.PlayEncounter_OnlyPlace(before, id); });
    }
    void EndSite() override
    {
        OnJourney([](Journey& journey) { journey.EndSite(); });
    }
    void OnClickNext(bool skipStory) override
    {
        OnJourney([&](Journey& journey) { journey.OnClickNext(skipStory); });
    }
    void GoToSite(PlayData_SiteInArea& site, std::string_view link, std::string_view change) override
    {
        OnJourney([&](Journey& journey) { journey.GoToSite(site, link, change); });
    }
    void NextChapter(std::string_view chapter) override
    {
        OnJourney([&](Journey& journey) { journey.NextChapter(chapter); });
    }
    void MoveChapter(std::string_view chapter, std::string_view area, bool skipEncounter) override
    {
        OnJourney([&](Journey& journey) { journey.MoveChapter(chapter, area, skipEncounter); });
    }
    bool RequestCheckGameOver_NoUnit() override
    {
        return Journey::sInstance && Journey::sInstance->RequestCheckGameOver_NoUnit();
    }
    void GameClear() override
    {
        OnJourney([](Journey& journey) { journey.GameClear(); });
    }
    void OnclickMenu_Default() override
    {
        if (ExploreProcess::sInstance)
            ExploreProcess::sInstance->OnclickMenu_Default();
    }

    bool HasStoryWindow() const override { return Window_StoryEncounter::sInstance; }
    // Needs the story window to exist, which HasStoryWindow tells.
    void InitInk() override { Window_StoryEncounter::sInstance->InitInk(); }
    void RequestStoryEncounter_End() override
    {
        if (IsShown<Window_StoryEncounter>())
            Window_StoryEncounter::sInstance->RequestStoryEncounter_End();
    }
    bool UserHasSelectUnit(std::string_view selection) const override
    {
        return HasStoryWindow() && Window_StoryEncounter::sInstance->UserHasSelectUnit(selection);
    }

    // A battle without a journey leads to the lobby, or into another one.
    void EndReward(const std::shared_ptr<PlayData_Reward>& reward) override
    {
        if (Journey::sInstance)
            Journey::sInstance->EndReward(reward);
        else
            LoadScene("ingame");
    }
    void GotoMainMenu() override
    {
        if (ExploreProcess::sInstance)
            GoToTitle(*ExploreProcess::sInstance);
        else
            LoadScene("ingame");
    }
    void Restart() override
    {
        // A battle without the explore process is simply loaded afresh; there is no title to
        // return to, and selectsMode stays untouched.
        if (!ExploreProcess::sInstance)
            return LoadScene("battle");
        // Set before leaving for the title, and kept until ShowLobby finds a lobby and uses it up.
        selectsMode = true;
        GoToTitle(*ExploreProcess::sInstance);
    }
    void TutorialEvent(eTutorialEvent event) override
    {
        if (TutorialManager::Instance)
            TutorialManager::Instance->Heed(event);
    }
    // Who comes back from a journey finds the road that he had chosen, or was advised to take.
    void ShowLobby(bool gotoSelectMode, std::optional<bool> hard, std::optional<bool> easy) override
    {
        LetButtonsBeHeard();
        if (TutorialManager::Instance)
            TutorialManager::Instance->SetTutorialMode(false);
        Lobby* lobby = Lobby::Instance;
        if (!lobby)
            return;
        // The lobby's own requests count only if the caller names neither road. With hard given as
        // false and easy left out, both are passed on just so, and the lobby's requests are not
        // consulted.
        if (!hard && !easy)
        {
            hard = lobby->RequestHardMode;
            easy = lobby->RequestEasyMode;
        }
        // Read and cleared in one step, so that one Restart opens the modes once and the next
        // visit is an ordinary one. The return above, for a missing lobby, leaves the wish
        // standing.
        const bool selects = std::exchange(selectsMode, false);
        lobby->Show(gotoSelectMode || selects, hard, easy);
    }
    void ShowAndContinue() override
    {
        LetButtonsBeHeard();
        if (Lobby::Instance)
            Lobby::Instance->ShowAndContinue();
    }
    void RequestEasyMode() override
    {
        if (!Lobby::Instance)
            return;
        // ShowLobby falls back on these two when it is given no road. They change together, so
        // that easy and hard are not both requested after this call.
        Lobby::Instance->RequestEasyMode = true;
        Lobby::Instance->RequestHardMode = false;
    }
    void Show_Mode(std::string_view id) override
    {
        if (Window_ModeInfo::sInstance)
            Window_ModeInfo::sInstance->Show_Mode(id);
    }
    void LoadSafeModeScene(bool stopSound) override
    {
        if (ExploreProcess::sInstance)
            ExploreProcess::sInstance->LoadSafeModeScene(stopSound);
    }
    bool GetAchievement_Clear(std::string_view id) const override { return Achievements().GetAchievement_Clear(id); }
    std::string GetConditionText(std::string_view id) const override
    {
        const GlobalPlayData_Achievement* achievement = Achievements().GetAchievement(id);
        // An id without an achievement gives an empty text.
        return achievement ? achievement->GetConditionText() : "";
    }
    void ShowMainAchievementInfo(std::string_view id, bool unlock) override
    {
        if (Window_MainAchievementInfo::sInstance)
            Window_MainAchievementInfo::sInstance->Show(id, unlock);
    }
    void ProcessHiScore(int score) override { HiScores::ProcessHiScore(score); }
    void ShowUnitOfScore(const Sprite& portrait) override
    {
        if (IsShown<WindowScore>())
            WindowScore::sInstance->OnClickUnit(portrait);
    }
    void UpdateProcessMainAchievement() override { Achievements().UpdateProcessMainAchievement(); }
    int GetGameOverCount() const override { return Achievements().GetGameOverCount(); }
    bool IsAllUnitUpgrade() const override { return Achievements().IsAllUnitUpgrade(); }
    void SetUnitUpgrade(std::string_view unitID) override { Achievements().SetUnitUpgrade(unitID); }
    void RequsetSaveDataToCloud() override { PlatformGameCenterManager::RequsetSaveDataToCloud(); }
    void FillSave(SavedAllData& data) override { JourneySave::FillSave(data); }
    bool ShowAppellation() override { return Notices::ShowAppellation(); }
    void ViewClick_View(bool on) override
    {
        if (DevRuntimeManager::Instance)
            DevRuntimeManager::Instance->ViewClick_View(on);
    }
    void CompleteRevival() override
    {
        if (IsShown<RepairMenu>())
            RepairMenu::sInstance->CompleteRevival();
    }
    void ShowUpgradeScreen() override
    {
        if (UpgradeScreen::sInstance)
            UpgradeScreen::sInstance->Show();
    }

    void SendLog(const std::string& content, const std::string& content2, bool autoAddInfo) override
    {
        if (GameLogProcess::instance)
            GameLogProcess::instance->SendLog(content, content2, autoAddInfo);
    }
    // Without a log process nothing can be waiting, so this gives false and the count below gives
    // 0.
    bool IsLogWaiting() const override { return GameLogProcess::instance && GameLogProcess::instance->IsWaiting(); }
    int WaitingLogCount() const override
    {
        return GameLogProcess::instance ? GameLogProcess::instance->WaitingCount() : 0;
    }

private:
    static AchievementManager& Achievements() { return AchievementManager::Instance(); }
    static void GoToTitle(ExploreProcess& explore)
    {
        explore.requestRestart = false; // the player has chosen
        explore.GoMainMenu();
    }
    // Runs the call at once and doesn't keep it, which is why the lambdas above may capture their
    // parameters by reference, string views among them.
    template <class Call>
    void OnJourney(Call call)
    {
        if (Journey::sInstance)
            call(*Journey::sInstance);
    }

    std::set<std::string, std::less<>> heard;
    int frame = -1;
    bool selectsMode = false; // the lobby opens where game modes are chosen
};

} // namespace

// Message boxes are told whether their buttons are heard.
void LetButtonsBeHeard()
{
    Input::SetClickListener([](HitArea& pressed) {
        // The casts give null for other kinds of hit area, which therefore make no sound here. A
        // button below the lobby gets the lobby's sound, one in a message box elsewhere gets none
        // from here, and the rest share the common click.
        const bool isButton = dynamic_cast<Button*>(&pressed) || dynamic_cast<Toggle*>(&pressed);
        if (isButton && pressed.object->GetInParents<Lobby>())
            Lobby::Instance->OnClickButton_PlaySound();
        else if (isButton && !pressed.object->GetInParents<WindowMessageBox>())
            PlayClickSound();
    });
}

void ConnectHosts()
{
    // Static, because only the addresses are handed out: the hosts have to outlive this function.
    static GameBattleHost battle;
    static GameRunHost run;
    SetBattleHost(&battle);
    SetRunHost(&run);
    // Evaluated at each call, since the score window and the run come and go with the scenes.
    // Unless both are there, the text is empty.
    AchievementManager::deedsInSight = [] {
        const WindowScorePlaying* score = WindowScorePlaying::sInstance;
        return score && ReadRun() ? score->GetContextHashCode() : std::string();
    };
    RunTables::Connect();
}
