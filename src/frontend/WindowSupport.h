#pragma once

#include "framework/BaseWindow.h"

#include <string>
#include <string_view>

// A letter to the makers, and the places where players meet.
class WindowSupport : public BaseWindow<WindowSupport>
{
public:
    static bool IsOfUse(); // there is an address for it
    static std::string EscapeURL(std::string_view text);
    static bool IsFBAppInstalled();
    static bool IsTwitterAppInstalled();
    static bool IsDiscordAppInstalled();

    void Show();
    void Hide() { object->SetActive(false); }
    void OnClick_Email();
    void OnClick_Facebook();
    void OnClick_Twitter();
    void OnClick_Discord();

    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowSupport>& type);

    Object *email = nullptr, *discord = nullptr, *facebook = nullptr, *twitter = nullptr;
};
