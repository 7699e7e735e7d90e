#pragma once

#include "engine/core/Component.h"
#include "explore/EncounterWindows.h"
#include "explore/ExploreScene.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class UserDataManager;
template <class T>
class TypeBuilder;

// The journey's place in the main scene: its layout, its buttons, and the way in and out of a run.
class ExploreProcess : public Component, public ExploreScene
{
public:
    static inline ExploreProcess* sInstance = nullptr; // null while its scene isn't loaded

    ExploreProcess();
    ~ExploreProcess() override;

    void Start2(const std::vector<std::string>& modeList); // a new run
    bool LoadAndStart(const std::string& filename);        // a saved one; false: it can't be read, and nothing changed
    void GoMainMenu();                                     // asks first if the play log isn't sent yet
    bool requestRestart = false; // the next way to the title leads into a new run with the same modes instead
    void GameClearAndGotoMainMenu();
    void LoadSafeModeScene(bool stopSound); // to the main scene again by way of a small one, which frees memory
    void Test_SafeMode_InGame();            // for developers: and on with the run

    void OnClickMove();
    void OnclickMenu_Default();
    void OnclickMenu_Map();
    void OnClickMenu_Upgrade();
    void OnClickMenu_UnitList();
    void OnClickMenu_Config();
    void OnClick_ShowRepair();
    void OnClick_Heal();

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void OnFocus(bool focused) override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<ExploreProcess>& type);

private:
    void Keep(); // before anything can happen to the process
    void LeaveRun();
    void Reset(); // as before the first run
    void StartAgain(std::vector<std::string> modeList);

    EncounterWindows encounters;
    std::unique_ptr<UserDataManager> run;
};

void RegisterExplore();
