#pragma once

#include "engine/services/CloudGames.h"
#include "framework/BaseWindow.h"
#include "screens/Options.h"

#include <string>
#include <vector>

// The options at the title: those of the device, the language, the cloud copy of what outlasts journeys, and how to
// begin anew.
class WindowConfig_Lobby : public BaseWindow<WindowConfig_Lobby>, public Options
{
public:
    void Show();
    void Hide();
    void Refresh() override; // also after a change of the language or of the account

    void OnClick_GotoHomepage();
    void Onclick_LanguageSelect();
    void Onclick_GameDataPatch(); // everything is fetched again
    void Onclick_ResetPlayData(); // the player begins anew

    // The cloud copy. What either side has is kept.
    void Onclick_Login();
    void Onclick_Logout();
    void Onclick_Save();
    void Onclick_Load();
    void Onclick_CheckLogin(); // for developers
    void OnClick_ICloudOn() {} // no such service yet
    void OnClick_ICloudOff();

    bool OnBackKey() override;
    static constexpr bool kHoldsBattle = true;
    static void Describe(TypeBuilder<WindowConfig_Lobby>& type);

    Label* label_Language = nullptr;
    Widget* sprite_ButtonLanguage = nullptr;
    Object *home = nullptr, *support = nullptr, *credit = nullptr;
    Object* checkLogin = nullptr;                                         // for developers
    Object *buttons_cloudlogin = nullptr, *buttons_cloudlogout = nullptr; // while signed in, while not
    Object *buttons_cloudon = nullptr, *buttons_cloudoff = nullptr;
    Object* gameObject_ClickBlock = nullptr;                           // while the cloud is asked
    Object *gameObject_Login1 = nullptr, *gameObject_Login2 = nullptr; // signing in, fetching

private:
    void OnComplteSignIn(bool isIn);
    void OnComplteLoadDataFromCloud(SavedGameStatus status, const std::string& data);
    void OnComplteSaveDataToCloud(SavedGameStatus status);
    void TellIfOpen(const std::string& text) const;
    void ShowLinks() const;
};
