#include "screens/WindowNoticeAchievement.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "runstate/RunHost.h"

void WindowNoticeAchievement::Show(std::string_view text, float time)
{
    const std::string shown = GameDataManager::Instance().GetText(text);
    Open(time < 0 ? std::max(hideTimerMin, ReadingTime(shown)) : time);
    label->SetText(shown);
    RunHostNow().PlaySound("Notice");
}

void WindowNoticeAchievement::Describe(TypeBuilder<WindowNoticeAchievement>& type)
{
    FIELDS(type, label, tweenList, hideTimerMin);
    HANDLERS(type, OnClickHide);
}

void WindowNoticeMainAchievement::Show(std::string_view icon, std::string_view text, float time)
{
    const std::string shown = GameDataManager::Instance().GetText(text);
    Open(time < 0 ? std::max(hideTimerMin, ReadingTime(shown)) : time);
    sprite->SetPicture(icon);
    label->SetText(shown);
    RunHostNow().PlaySound("Notice");
}

void WindowNoticeMainAchievement::Describe(TypeBuilder<WindowNoticeMainAchievement>& type)
{
    FIELDS(type, sprite, label, tweenList, hideTimerMin);
    HANDLERS(type, OnClickHide);
}
