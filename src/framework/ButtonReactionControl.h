#pragma once

#include "engine/core/Component.h"

class Button;
class Sprite;
template <class T>
class TypeBuilder;

// A light over a button, as bright as the layout says while it is pointed at and pressed.
class ButtonReactionControl : public Component
{
public:
    float hoverAlpha = 0, pressedAlpha = 0.15f;

    void OnStart() override;
    void Update() override;
    static void Describe(TypeBuilder<ButtonReactionControl>& type);

private:
    const Button* button = nullptr;
    Sprite* light = nullptr; // null: the button has no picture that could shine
};
