#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

class TweenColour;

// A warning on a label or sprite: it blinks in a colour, and can't be seen while there is nothing to warn of.
class Blinking : public Component
{
public:
    void OnCreate() override;

protected:
    void Blink(Colour colour, float seconds);
    void Stop();

private:
    Colour startColor; // clear
    TweenColour* tweenColor = nullptr;
};
