#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/BaseWindow.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"

#include <algorithm>
#include <vector>

// Seconds that a text stays if nobody touches it.
inline float ReadingTime(std::string_view text) { return 0.15f * static_cast<float>(Utf16Length(text)); }

// A window that tells something, and goes by a touch or by itself. Its times are real seconds.
template <class T>
class NoticeWindow : public BaseWindow<T>
{
public:
    void OnClickHide()
    {
        if (hideTimer >= keepTime && !IsHeld())
            Leave();
    }
    void Update() override
    {
        if (hideTimer >= hideTimerCheck)
            OnClickHide();
        else if (!IsHeld())
            hideTimer += UnscaledFrameTime();
    }
    bool OnBackKey() override
    {
        OnClickHide();
        return true;
    }

    std::vector<WidgetTween*> tweenList; // how it comes in
    float hideTimer = 0;                 // how long it is there
    float hideTimerCheck = 2.5f;         // when it goes
    float hideTimerMin = 2.5f;           // the least for a text that was not given a time
    float keepTime = 0.6f;               // until then a touch was meant for something else

protected:
    void Open(float seconds)
    {
        this->object->SetActive(true);
        hideTimer = 0;
        hideTimerCheck = seconds;
        for (WidgetTween* tween : tweenList)
        {
            tween->ResetToBeginning();
            tween->PlayForward();
        }
    }
    void Say(Label& label, const std::string& text, float seconds) // below 0: as long as it takes to read
    {
        Open(seconds < 0 ? std::max(hideTimerMin, ReadingTime(text)) : seconds);
        label.SetText(text);
        RunHostNow().PlaySound("Notice");
    }
    virtual bool IsHeld() const { return false; } // waits for something that lies over it
    virtual void Leave() { this->object->SetActive(false); }
};

// A notice of the journey. Its next title or relic takes the place; after the last one the journey goes on.
template <class T>
class JourneyNotice : public NoticeWindow<T>
{
protected:
    void Leave() override
    {
        const RunData* run = ReadRun();
        if (run && !run->addAppellationNoticeList.empty() && RunHostNow().ShowAppellation())
            return;
        this->object->SetActive(false);
        RunHostNow().RequestStoryEncounter_End();
    }
};
