#pragma once

#include "app/Register.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/ui/Widget.h"
#include "framework/Localize.h"
#include "framework/WindowManager.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/RunTables.h"
#include "runstate/UserDataManager.h"

#include <gtest/gtest.h>

#include <algorithm>

// Windows of the game over a run without soldiers. The test stands in for what leads the run, and notes what it is
// told.
class ScreenTest : public testing::Test, public RunHost
{
public:
    ScreenTest() { run.unitList.clear(); }
    ~ScreenTest() override
    {
        SetRunHost(nullptr);
        GameDataManager::Dispose();
    }

    void OpenScene(std::vector<std::string> windows)
    {
        RegisterScene("windows",
                      [windows] { Object::Create("windows", &Canvas())->Add<WindowManager>().windows = windows; });
        LoadScene("windows");
        host.Step(2);
    }
    template <class Screen>
    Screen& Add(std::string_view layout) // below the windows
    {
        Object* made = Instantiate(layout, &Canvas());
        made->SetSiblingIndex(0);
        return *made->Get<Screen>();
    }

    bool GetAchievement_Clear(std::string_view id) const override { return std::ranges::count(cleared, id) > 0; }
    void EndReward(const std::shared_ptr<PlayData_Reward>&) override { told.push_back("EndReward"); }
    void RequestStoryEncounter_End() override { told.push_back("RequestStoryEncounter_End"); }
    void GotoMainMenu() override { told.push_back("GotoMainMenu"); }
    void Restart() override { told.push_back("Restart"); }
    void LoadSafeModeScene(bool) override { told.push_back("LoadSafeModeScene"); }

    std::vector<std::string> told, cleared;
    Host host;
    bool isReady = StartGame();
    UserDataManager run;

private:
    bool StartGame()
    {
        RegisterGame();
        SetRunHost(this);
        RunTables::Connect();
        Explore() = {};
        GameDataManager::Instance().AllLoadGameDataTable(false);
        ChangeLanguage(eLanguages::ENGLISH);
        return true;
    }
};
