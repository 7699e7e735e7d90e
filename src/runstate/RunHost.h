#pragma once

#include "gamedata/Enums.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class PlayData_SiteInArea;
class Sprite;
struct PlayData_Reward;
struct PlayData_Unit;

// What the run state asks of the later parts of the game. The defaults answer for a run that stands alone.
class RunHost
{
public:
    virtual ~RunHost() = default;

    // The run controller
    virtual bool HasRunController() const { return false; }
    virtual void UpdateUserProperty(std::string_view /*name*/, int /*prev*/, int /*after*/) {}
    virtual void PlaySound(std::string_view /*name*/) {}
    virtual void PlaySound(const std::vector<std::string>& /*oneOf*/) {}
    virtual void OnclickMenu_Default() {}
    virtual void PlayEncounter(std::string_view /*id*/) {}
    virtual void SetWeather_Relic(eWeather /*weather*/, int /*turns*/, const std::string& /*icon*/,
                                  const std::string& /*text*/, const std::string& /*description*/)
    {}
    virtual void UpdateUserPropertyView(bool /*keep*/) {}                         // the resources stay on the screen
    virtual void EndReward(const std::shared_ptr<PlayData_Reward>& /*reward*/) {} // it was read: the run goes on
    virtual void GotoMainMenu() {}
    virtual void Restart() {} // to the choice of game modes
    virtual void LoadSafeModeScene(bool /*stopSound*/) {}
    virtual void HideUI() {} // of the map and the march
    virtual void Rain(bool /*on*/) {}
    virtual void Wind(bool /*on*/) {}
    virtual void Evil(bool /*on*/) {}
    virtual bool ShowAppellation() { return false; } // the run's next notice; false: nobody shows it
    virtual void WaitUserInputStart() {}             // nothing happens for a while: time to tidy up
    virtual bool CheckDrawStaticSiteUp(const PlayData_SiteInArea& /*site*/) const { return false; }
    virtual bool CheckDrawStaticSiteDown(const PlayData_SiteInArea& /*site*/) const { return false; }

    // Windows and screens
    virtual void Show_YesNo(const std::string& text, std::function<void()> yes); // in the message box, if there is one
    virtual void ShowUpgradeScreen() {}
    virtual void CompleteRevival() {}                           // for the repair menu, if it is open
    virtual void ShowUnitOfScore(const Sprite& /*portrait*/) {} // whose portrait was clicked in the score window

    // The lobby
    virtual void CheckAndProcessNewMode() {}
    virtual bool HasMode(std::string_view /*id*/) const { return false; } // the player owns it
    virtual std::string GetAndDeleteNoewModeInfo() { return {}; } // those earned since the last time, with commas
    virtual void Show_Mode(std::string_view /*id*/) {}            // what a game mode is
    virtual void RequestEasyMode() {}                             // for the next run
    virtual void ProcessHiScore(int /*score*/) {}
    virtual void ViewNewMode(std::string_view /*id*/) {} // the lobby marks it as new

    // Achievements and saving
    virtual bool GetAchievement_Clear(std::string_view /*id*/) const { return false; }
    virtual std::string GetConditionText(std::string_view id) const; // how it is earned, and how far that is
    virtual void ShowMainAchievementInfo(std::string_view /*id*/, bool /*unlock*/) {}
    virtual void UpdateProcessMainAchievement() {} // the player sees the run's score: it is no longer news
    virtual int GetGameOverCount() const { return 0; }
    virtual bool IsAllUnitUpgrade() const { return false; }
    virtual void SetUnitUpgrade(std::string_view /*unitID*/) {}
    virtual void InitSafeMode() {}
    virtual void ReserveSave(const std::shared_ptr<PlayData_Unit>& /*unit*/) {}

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
