#pragma once

#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"

// Lets a frame around a button light up and go: what was pressed has been done.
inline void Flash(Widget* highlight)
{
    if (!highlight)
        return;
    highlight->SetAlpha(1);
    TweenAlpha::Begin(*highlight->object, 0.5f, 0);
}
