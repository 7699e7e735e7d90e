/*
 * Shows the credits, whose text is looked up at every Show and so follows the current language;
 * the back key hides them.
 */
#include "frontend/WindowCredit.h"

#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"

void WindowCredit::Show()
{
    text->SetText(GameDataManager::Instance().GetText("text_credits"));
    object->SetActive(true);
}

bool WindowCredit::OnBackKey()
{
    Hide();
    return true;
}

void WindowCredit::Describe(TypeBuilder<WindowCredit>& type)
{
    FIELDS(type, text);
    HANDLERS(type, Show, Hide);
}
