#pragma once

#include "engine/core/EnumNames.h"

// The curves that tables and tweens name. `notUsed` stands for none.
NAMED_ENUM(Easing, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic, EaseInQuart,
           EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine, EaseOutSine,
           EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInCirc, EaseOutCirc, EaseInOutCirc, Linear,
           Spring, EaseInBounce, EaseOutBounce, EaseInOutBounce, EaseInBack, EaseOutBack, EaseInOutBack, EaseInElastic,
           EaseOutElastic, EaseInOutElastic, notUsed)

// The value between from and to at t. Only Linear keeps t within 0 and 1.
float Ease(Easing curve, float from, float to, float t);
