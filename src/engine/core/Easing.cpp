#include "engine/core/Easing.h"

#include "engine/core/Vector.h"

#include <algorithm>

// The usual equations, from 0 to 1. Beyond these ends they go on where they can: a root of a negative number counts
// as 0.
namespace {

using Curve = float (*)(float);

template <int power>
float Power(float t)
{
    float value = t;
    for (int i = 1; i < power; ++i)
        value *= t;
    return value;
}

float Sine(float t) { return 1 - std::cos(t * kPi / 2); }
float Exponential(float t) { return std::exp2(10 * (t - 1)); }
float Circle(float t) { return 1 - std::sqrt(std::max(1 - t * t, 0.0f)); }

constexpr float kOvershoot = 1.70158f; // a tenth of the way
float Back(float t) { return t * t * ((kOvershoot + 1) * t - kOvershoot); }
float BackTwice(float t)
{
    constexpr float kMore = kOvershoot * 1.525f; // a tenth again where there is half the time
    return t * t * ((kMore + 1) * t - kMore);
}

float Swing(float t, float period)
{
    if (t == 0 || t == 1)
        return t;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period);
}
float Elastic(float t) { return Swing(t, 0.3f); }
float ElasticTwice(float t) { return Swing(t, 0.45f); }

float Bounce(float t)
{
    constexpr float kSteepness = 7.5625f, kPart = 1 / 2.75f;
    float left = 1 - t; // the usual form runs from the end
    auto hop = [&](float middle, float height) {
        float from = left - middle * kPart;
        return 1 - (kSteepness * from * from + height);
    };
    if (left < kPart)
        return hop(0, 0);
    if (left < 2 * kPart)
        return hop(1.5f, 0.75f);
    if (left < 2.5f * kPart)
        return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

float Spring(float t)
{
    float left = std::max(1 - t, 0.0f);
    float swing = std::sin(t * kPi * (0.2f + 2.5f * t * t * t)) * std::pow(left, 2.2f);
    return (swing + t) * (1 + 1.2f * left);
}

float In(Curve curve, float t) { return curve(t); }
float Out(Curve curve, float t) { return 1 - curve(1 - t); }
float InOut(Curve curve, float t) { return t < 0.5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2; }

float Share(Easing curve, float t)
{
    switch (curve)
    {
    case Easing::EaseInQuad:
        return In(Power<2>, t);
    case Easing::EaseOutQuad:
        return Out(Power<2>, t);
    case Easing::EaseInOutQuad:
        return InOut(Power<2>, t);
    case Easing::EaseInCubic:
        return In(Power<3>, t);
    case Easing::EaseOutCubic:
        return Out(Power<3>, t);
    case Easing::EaseInOutCubic:
        return InOut(Power<3>, t);
    case Easing::EaseInQuart:
        return In(Power<4>, t);
    case Easing::EaseOutQuart:
        return Out(Power<4>, t);
    case Easing::EaseInOutQuart:
        return InOut(Power<4>, t);
    case Easing::EaseInQuint:
        return In(Power<5>, t);
    case Easing::EaseOutQuint:
        return Out(Power<5>, t);
    case Easing::EaseInOutQuint:
        return InOut(Power<5>, t);
    case Easing::EaseInSine:
        return In(Sine, t);
    case Easing::EaseOutSine:
        return Out(Sine, t);
    case Easing::EaseInOutSine:
        return InOut(Sine, t);
    case Easing::EaseInExpo:
        return In(Exponential, t);
    case Easing::EaseOutExpo:
        return Out(Exponential, t);
    case Easing::EaseInOutExpo:
        return InOut(Exponential, t);
    case Easing::EaseInCirc:
        return In(Circle, t);
    case Easing::EaseOutCirc:
        return Out(Circle, t);
    case Easing::EaseInOutCirc:
        return InOut(Circle, t);
    case Easing::Spring:
        return Spring(t);
    case Easing::EaseInBounce:
        return In(Bounce, t);
    case Easing::EaseOutBounce:
        return Out(Bounce, t);
    case Easing::EaseInOutBounce:
        return InOut(Bounce, t);
    case Easing::EaseInBack:
        return In(Back, t);
    case Easing::EaseOutBack:
        return Out(Back, t);
    case Easing::EaseInOutBack:
        return InOut(BackTwice, t);
    case Easing::EaseInElastic:
        return In(Elastic, t);
    case Easing::EaseOutElastic:
        return Out(Elastic, t);
    case Easing::EaseInOutElastic:
        return InOut(ElasticTwice, t);
    case Easing::Linear:
    case Easing::notUsed:
        break;
    }
    return Clamp01(t);
}

} // namespace

float Ease(Easing curve, float from, float to, float t) { return from + (to - from) * Share(curve, t); }
