#include "engine/ui/WidgetTweens.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Widget.h"

#include <algorithm>

void WidgetTween::ResetToBeginning()
{
    playing = false;
    factor = waited = 0;
    Show(Ease(easing, 0, 1, 0));
}

void WidgetTween::PlayForward()
{
    direction = 1;
    playing = true;
    if (seconds <= 0) // without a length the end holds at once
        End();
}

void WidgetTween::OnEnable()
{
    if (runs)
        PlayForward();
}

void WidgetTween::Update()
{
    if (!playing)
        return;
    waited += UnscaledFrameTime();
    if (waited < delay)
        return;
    const float passed = std::min(UnscaledFrameTime(), waited - delay);
    factor += passed / seconds * static_cast<float>(direction);
    const float beyond = direction > 0 ? factor - 1 : -factor;
    if (beyond >= 0 && style == Style::Once)
        return End();
    if (beyond >= 0 && style == Style::Loop)
        factor -= std::floor(factor);
    else if (beyond >= 0)
    {
        factor = direction > 0 ? 1 - std::min(1.0f, beyond) : std::min(1.0f, beyond);
        direction = -direction;
    }
    Show(Ease(easing, 0, 1, factor));
}

void WidgetTween::End()
{
    playing = false;
    waited = 0;
    factor = direction > 0 ? 1 : 0;
    Show(Ease(easing, 0, 1, factor));
    const auto listeners = onFinished;
    for (const auto& listener : listeners)
        listener();
}

// The tween of this kind on the object, from the present value on.
template <class Kind, class Value>
static Kind& BeginOn(Object& target, float seconds, Value present, Value goal, float delay)
{
    Kind* tween = target.Get<Kind>();
    if (!tween)
    {
        tween = &target.Add<Kind>();
        tween->runs = false;
    }
    tween->from = present;
    tween->to = goal;
    tween->seconds = seconds;
    tween->delay = delay;
    tween->style = WidgetTween::Style::Once;
    tween->easing = Easing::Linear;
    tween->ResetToBeginning();
    tween->PlayForward();
    return *tween;
}

static Widget* WidgetOf(const Object& object) { return object.Get<Widget>(); }

TweenAlpha& TweenAlpha::Begin(Object& target, float seconds, float alpha, float delay)
{
    auto* widget = WidgetOf(target);
    return BeginOn<TweenAlpha>(target, seconds, widget ? widget->Alpha() : 1, alpha, delay);
}

void TweenAlpha::Show(float share)
{
    if (auto* widget = WidgetOf(*object))
        widget->SetAlpha(from + (to - from) * share);
}

TweenColour& TweenColour::Begin(Object& target, float seconds, Colour colour, float delay)
{
    auto* widget = WidgetOf(target);
    return BeginOn<TweenColour>(target, seconds, widget ? widget->Tint() : Colour{}, colour, delay);
}

void TweenColour::Show(float share)
{
    if (auto* widget = WidgetOf(*object))
        widget->SetTint(Lerp(from, to, share));
}

TweenPosition& TweenPosition::Begin(Object& target, float seconds, Vec3 position, float delay)
{
    return BeginOn<TweenPosition>(target, seconds, target.LocalPosition(), position, delay);
}

void TweenPosition::Show(float share) { object->SetLocalPosition(from + (to - from) * share); }

TweenScale& TweenScale::Begin(Object& target, float seconds, Vec3 scale, float delay)
{
    return BeginOn<TweenScale>(target, seconds, target.LocalScale(), scale, delay);
}

void TweenScale::Show(float share) { object->SetLocalScale(from + (to - from) * share); }

template <class Kind>
static void DescribeTween(TypeBuilder<Kind>& type)
{
    FIELDS(type, seconds, delay, runs);
    FIELDS(type, from, to);
}

void TweenAlpha::Describe(TypeBuilder<TweenAlpha>& type) { DescribeTween(type); }
void TweenColour::Describe(TypeBuilder<TweenColour>& type) { DescribeTween(type); }
void TweenPosition::Describe(TypeBuilder<TweenPosition>& type) { DescribeTween(type); }
void TweenScale::Describe(TypeBuilder<TweenScale>& type) { DescribeTween(type); }
