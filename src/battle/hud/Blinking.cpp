#include "battle/hud/Blinking.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetTweens.h"

void Blinking::OnCreate()
{
    startColor = object->Get<Widget>()->Tint().WithAlpha(0);
    if (auto* label = object->Get<Label>())
        label->SetInk(Colour::white); // the tint alone colours it
    tweenColor = &object->GetOrAdd<TweenColour>();
    tweenColor->runs = false;
    tweenColor->style = WidgetTween::Style::PingPong;
    Stop();
}

void Blinking::Blink(Colour colour, float seconds)
{
    tweenColor->from = startColor;
    tweenColor->to = colour;
    tweenColor->seconds = seconds;
    tweenColor->SetEnabled(true);
    tweenColor->ResetToBeginning();
    tweenColor->PlayForward();
}

void Blinking::Stop()
{
    tweenColor->SetEnabled(false);
    object->Get<Widget>()->SetTint(startColor);
}
