#include "frontend/WindowNotice.h"

#include "engine/ui/Label.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"

void WindowNotice::Show(std::string_view text, float time)
{
    Open(time < 0 ? std::max(hideTimerMin, ReadingTime(text)) : time);
    label->SetText(text);
    RunHostNow().PlaySound("Notice");
}

void WindowNotice::Leave()
{
    const UserDataManager* run = UserDataManager::sInstance;
    if (run && !run->addAppellationNoticeList.empty() && RunHostNow().ShowAppellation())
    {
        hideTimer = 0; // the next one has its own time
        return;
    }
    object->SetActive(false);
    RunHostNow().RequestStoryEncounter_End();
}

void WindowNotice::Describe(TypeBuilder<WindowNotice>& type)
{
    FIELDS(type, label, tweenList, hideTimerMin, keepTime);
    HANDLERS(type, OnClickHide);
}
