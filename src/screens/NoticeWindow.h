#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/BaseWindow.h"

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
    virtual bool IsHeld() const { return false; } // waits for something that lies over it
    virtual void Leave() { this->object->SetActive(false); }
};
