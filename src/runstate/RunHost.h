#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class PlayData_SiteInArea;
class Sprite;
struct PlayData_Reward;
struct PlayData_Unit;
struct SavedAllData;

// Moments at which the tutorial may say something.
enum class eTutorialEvent {
    RunStarts,        // new or continued
    FirstCamp,        // at the first site of the first chapter
    Camp,             // at any
    CampOnTheWay,     // orders are heeded, and the way leads on
    EncounterBegins,  // any
    BattleIsNext,     // that encounter is a battle
    BattleEnds,       // and its outcome is the run's
    LessonsBegin,     // at the site of the first one
    TouchOfMapButton, // the party shall move, or its list opens
};

// What the run state asks of the later parts of the game. The defaults answer for a run that stands alone.
class RunHost
{
public:
    virtual ~RunHost() = default;

    // The journey. JourneyPhase.h tells when each is heard: what comes at the wrong moment is logged and dropped.
    virtual bool HasRunController() const { return false; }
    virtual void PlayEncounter(std::string_view /*id*/) {}
    virtual void PlayEncounter_OnlyPlace(const std::vector<std::string>& /*before*/, std::string_view /*id*/) {}
    virtual void EndSite() {}                                                     // an encounter has ended
    virtual void EndReward(const std::shared_ptr<PlayData_Reward>& /*reward*/) {} // it was read
    virtual void OnClickNext(bool /*skipEndSiteStoryEncounter*/) {}
    virtual void GoToSite(PlayData_SiteInArea& /*site*/, std::string_view /*linkEncounterID*/,
                          std::string_view /*changeEncounterID*/)
    {}
    virtual void NextChapter(std::string_view /*chapter*/) {} // empty: drawn
    virtual void MoveChapter(std::string_view /*chapter*/, std::string_view /*area*/, bool /*skipEncounter*/) {}
    virtual bool RequestCheckGameOver_NoUnit() { return false; } // true: nobody is left, the run is over
    virtual void GameClear() {}
    virtual void GotoMainMenu() {}
    virtual void Restart() {} // to the choice of game modes
    virtual void LoadSafeModeScene(bool /*stopSound*/) {}

    // The screen of the journey
    virtual void OnclickMenu_Default() {}
    virtual void Rain(bool /*on*/) {}
    virtual void Wind(bool /*on*/) {}
    virtual void Evil(bool /*on*/) {}
    virtual bool ShowAppellation() { return false; } // the run's next notice; false: nobody shows it

    // Sounds: each once in a frame
    virtual void PlaySound(std::string_view /*name*/) {}
    virtual void PlaySound(const std::vector<std::string>& /*oneOf*/) {}

    // Windows and screens
    virtual void Show_YesNo(const std::string& text, std::function<void()> yes); // in the message box, if there is one
    virtual void ShowUpgradeScreen() {}
    virtual void CompleteRevival() {}                           // for the repair menu, if it is open
    virtual void ShowUnitOfScore(const Sprite& /*portrait*/) {} // whose portrait was clicked in the score window

    // The lobby, the tutorial
    virtual void ShowLobby(bool /*gotoSelectMode*/, std::optional<bool> /*hard*/, std::optional<bool> /*easy*/) {}
    virtual void ShowAndContinue() {} // the lobby, which continues the saved run
    virtual void TutorialEvent(eTutorialEvent /*event*/) {}
    virtual void Show_Mode(std::string_view /*id*/) {} // what a game mode is
    virtual void RequestEasyMode() {}                  // for the next run
    virtual void ProcessHiScore(int /*score*/) {}

    // Achievements and saving
    virtual bool GetAchievement_Clear(std::string_view /*id*/) const { return false; }
    virtual std::string GetConditionText(std::string_view id) const; // how it is earned, and how far that is
    virtual void ShowMainAchievementInfo(std::string_view /*id*/, bool /*unlock*/) {}
    virtual void UpdateProcessMainAchievement() {} // the player sees the run's score: it is no longer news
    virtual int GetGameOverCount() const { return 0; }
    virtual bool IsAllUnitUpgrade() const { return false; }
    virtual void SetUnitUpgrade(std::string_view /*unitID*/) {}
    virtual void RequsetSaveDataToCloud() {}         // what outlasts runs has changed
    virtual void FillSave(SavedAllData& /*data*/) {} // with the records of the journey and of the story window

    // The story window
    virtual bool HasStoryWindow() const { return false; }
    virtual void InitInk() {}
    virtual void RequestStoryEncounter_End() {} // if it is open, it goes on: what lay over it was closed
    virtual bool UserHasSelectUnit(std::string_view /*selection*/) const { return false; }

    // The play log
    virtual void SendLog(const std::string& /*content*/, const std::string& /*content2*/, bool /*autoAddInfo*/) {}
    virtual bool IsLogWaiting() const { return false; } // rows aren't sent yet, or not yet answered
    virtual int WaitingLogCount() const { return 0; }

    // The developer panel
    virtual void ViewClick_View(bool /*on*/) {}
};

RunHost& RunHostNow();
void SetRunHost(RunHost* host); // null: the defaults again

void PlayClickSound();  // of a button, as the run's player data has it
void PlayDeniedSound(); // what was pressed can't be done now
