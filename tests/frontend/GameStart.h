/*
 * A fixture that brings up the registered game with its texts and settings, and steps it from
 * scene to scene as a player would. A test opens a scene, waits for the lobby, sets out from there
 * and calls ReachCamp, which answers whatever comes up until orders can be given. Progress is read
 * from the lobby, the explore state and the windows, so the helpers only work in that order.
 */
#pragma once

#include "TestFolder.h"
#include "app/Register.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/services/CloudGames.h"
#include "engine/ui/Label.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/Window_PrivacyPolicy.h"
#include "gamedata/FileHelper.h"
#include "gamedata/GameDataManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowBattleResult.h"
#include "story/Window_StoryEncounter.h"

#include <gtest/gtest.h>

// The whole game in a folder of its own, as after its first starts.
class GameStart : public testing::Test
{
protected:
    GameStart()
    {
        RegisterGame();
        GameDataManager::Instance().LoadTextGameData();
        for (const char* seen : {"autoConfig", "firststart", "played_TutorialB"})
            GameSettings().SetInt(seen, 1);
        // Has to come after the tables are loaded, since the text stored as seen is taken from
        // them.
        GameSettings().SetText("text_privacypolicy", GameDataManager::Instance().GetText("text_privacypolicy"));
        GameSettings().SetText("Language", "English");
    }
    ~GameStart() override
    {
        ConsoleManager::noCheat = ConsoleManager::noLinkRecentData = FileHelper::linkOtherFiles = false;
        GameCloud() = {};
        GameDataManager::Dispose();
    }

    void Open(const char* scene)
    {
        LoadScene(scene);
        host.Step(2);
    }
    bool Wait(std::function<bool()> test, float longest = 10) { return host.StepUntil(test, longest); }
    bool ComesToTheLobby(float longest = 10)
    {
        return Wait([] { return Lobby::Instance && Lobby::Instance->panel_Top->object->IsActive(); }, longest);
    }
    bool SetsOut()
    {
        // Lobby::Instance is used unchecked, so call this only once the lobby has come.
        return Wait([] { return !Lobby::Instance->object->IsActive(); });
    }

    static bool IsAtCamp()
    {
        return Explore().readyUserOrderInCamping() && !Explore().moveAndNoCamping() && !IsShown<WindowMessageBox>() &&
               !IsShown<Window_StoryEncounter>();
    }
    static bool IsFighting()
    {
        // The battle is looked at only after the state says Battle, as there may be no GameProcess
        // before that.
        return Explore().playing == Playing::Battle && !GameProcess::sInstance->pause() &&
               !IsShown<Window_StoryEncounter>();
    }
    // Takes the first choice everywhere.
    void ReadOn(bool (*isThere)())
    {
        // Lets the call before this one take hold; otherwise isThere could still be true from the
        // old state.
        host.Step(20);
        // One answer at most per turn, the message box first, then 10 steps: up to 20000 steps
        // before it gives up.
        for (int i = 0; i < 2000 && !isThere(); ++i)
        {
            if (IsShown<WindowMessageBox>())
                WindowMessageBox::sInstance->OnClick_Hide();
            else if (IsShown<WindowBattleResult>())
                WindowBattleResult::sInstance->OnClickClose();
            else if (IsShown<Window_StoryEncounter>())
            {
                // There are no choices while a passage isn't ready for an answer, and then the
                // turn just passes.
                if (const auto open = Window_StoryEncounter::sInstance->OpenChoices(); !open.empty())
                    Window_StoryEncounter::sInstance->OnClickButton(open.front());
            }
            else if (IsFighting())
                GameProcess::sInstance->OnClick_Clear();
            host.Step(10);
        }
        // A failed ASSERT leaves only this function; the calling test runs on.
        ASSERT_TRUE(isThere()) << static_cast<int>(Explore().phase) << " " << Explore().encounter;
    }
    void ReachCamp() { ReadOn(IsAtCamp); } // and wins every battle on the way

    // Members are made in this order and destroyed in reverse, so the folder is there before the
    // host and outlasts it.
    TestFolder own;
    LogCapture log;
    Host host;
};
