#pragma once

#include "engine/core/Vector.h"

// Questions about the fingers on the screen; the mouse answers where there are none.
struct InputManager
{
    static int GetTouchID();     // of the first finger that has been down for longer than this frame; 0: none
    static Vec2 InputPosition(); // of that finger, else of the mouse
    static bool IsMultiTouch();  // exactly two fingers, both down for longer than this frame
    static bool GetTouchDown();  // one came down in this frame
    static bool GetTouchUp();    // one left
};
