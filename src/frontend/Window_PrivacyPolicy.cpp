#include "frontend/Window_PrivacyPolicy.h"

#include "engine/core/Text.h"
#include "engine/services/OpenAddress.h"
#include "engine/ui/Button.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"

void Window_PrivacyPolicy::Show()
{
    object->SetActive(true);
    toggle_Agree->Set(false);
}

void Window_PrivacyPolicy::OnClick_Close()
{
    if (toggle_Agree->Value())
        object->SetActive(false);
}

// The notice names a page, or is no more than the number of its words, which the game then brings along.
void Window_PrivacyPolicy::OnClick_ViewText()
{
    const GameDataManager& texts = GameDataManager::Instance();
    const std::string policy = texts.GetText("text_privacypolicy");
    if (StartsWith(policy, "http"))
        OpenAddress(policy);
    else
        WindowMessageBox::sInstance->Show(texts.GetText("text_privacypolicy_words"));
}

void Window_PrivacyPolicy::Describe(TypeBuilder<Window_PrivacyPolicy>& type)
{
    FIELDS(type, toggle_Agree);
    HANDLERS(type, OnClick_Close, OnClick_ViewText);
}
