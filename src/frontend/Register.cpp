/*
 * Makes the frontend's components and one scene known to the engine by name. RegisterFrontend ties
 * each class to a string, then gives the scene "Updater" a function that fills the canvas. That
 * function asks for "UpdateGameDataManager" by its name, so what it builds depends on these
 * strings and not on the C++ types alone.
 */
#include "frontend/Register.h"

#include "engine/core/Engine.h"
#include "engine/ui/Widget.h"
#include "framework/WindowManager.h"
#include "frontend/Lobby.h"
#include "frontend/LobbyBackdrop.h"
#include "frontend/LobbyStartGameModeSelect.h"
#include "frontend/LobbyStartHard.h"
#include "frontend/LobbyTests.h"
#include "frontend/OSSelect_Gameobject.h"
#include "frontend/TutorialManager.h"
#include "frontend/TutorialPageView.h"
#include "frontend/UpdateGameDataManager.h"
#include "frontend/WindowConfig_Lobby.h"
#include "frontend/WindowCredit.h"
#include "frontend/WindowLanguage.h"
#include "frontend/WindowNewMode.h"
#include "frontend/WindowNotice.h"
#include "frontend/WindowPermission.h"
#include "frontend/WindowRanking.h"
#include "frontend/WindowSupport.h"
#include "frontend/Window_PrivacyPolicy.h"
#include "frontend/Window_RankingInputName.h"

void RegisterFrontend()
{
    // Class and string are written separately and the compiler doesn't compare them: whoever
    // renames a class has to look after its string, too.
    RegisterComponent<Lobby>("Lobby");
    RegisterComponent<LobbyBackdrop>("LobbyBackdrop");
    RegisterComponent<LobbyStartGameModeSelect>("LobbyStartGameModeSelect");
    RegisterComponent<LobbyStartGameModeSelect_Hard>("LobbyStartGameModeSelect_Hard");
    RegisterComponent<LobbyStartHard>("LobbyStartHard");
    RegisterComponent<LobbyTests>("LobbyTests");
    RegisterComponent<OSSelect_Gameobject>("OSSelect_Gameobject");
    RegisterComponent<TutorialManager>("TutorialManager");
    RegisterComponent<TutorialPageView>("TutorialPageView");
    RegisterComponent<UIRankingElement>("UIRankingElement");
    RegisterComponent<UpdateGameDataManager>("UpdateGameDataManager");
    RegisterComponent<WindowConfig_Lobby>("WindowConfig_Lobby");
    RegisterComponent<WindowCredit>("WindowCredit");
    RegisterComponent<WindowLanguage>("WindowLanguage");
    RegisterComponent<WindowNewMode>("WindowNewMode");
    RegisterComponent<WindowNotice>("WindowNotice");
    RegisterComponent<WindowPermission>("WindowPermission");
    RegisterComponent<WindowRanking>("WindowRanking");
    RegisterComponent<WindowSupport>("WindowSupport");
    RegisterComponent<Window_ModeInfo>("Window_ModeInfo");
    RegisterComponent<Window_PrivacyPolicy>("Window_PrivacyPolicy");
    RegisterComponent<Window_RankingInputName>("Window_RankingInputName");
    // The function captures nothing, so it may run long after RegisterFrontend has returned.
    RegisterScene("Updater", [] {
        Instantiate("UpdateGameDataManager", &Canvas());
        // The list is assigned once Add has returned: whatever WindowManager does while it is
        // being added doesn't see these names yet.
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {"WindowPermission", "WindowMessageBox"};
    });
}
