/*
 * Fills two notices, one with text alone and one with a picture as well. Each looks up its text in
 * the tables and passes it to Say with its label and the time.
 */
#include "screens/WindowNoticeAchievement.h"

#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"

void WindowNoticeAchievement::Show(std::string_view text, float time)
{
    Say(*label, GameDataManager::Instance().GetText(text), time);
}

void WindowNoticeAchievement::Describe(TypeBuilder<WindowNoticeAchievement>& type)
{
    FIELDS(type, label, tweenList, hideTimerMin);
    HANDLERS(type, OnClickHide);
}

// Here icon names the picture directly, while text is a key that is looked up first.
void WindowNoticeMainAchievement::Show(std::string_view icon, std::string_view text, float time)
{
    sprite->SetPicture(icon);
    Say(*label, GameDataManager::Instance().GetText(text), time);
}

void WindowNoticeMainAchievement::Describe(TypeBuilder<WindowNoticeMainAchievement>& type)
{
    FIELDS(type, sprite, label, tweenList, hideTimerMin);
    HANDLERS(type, OnClickHide);
}
