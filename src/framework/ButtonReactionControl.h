#pragma once

#include "engine/core/Component.h"

template <class T>
class TypeBuilder;

// How strongly the button of its object answers to being pointed at and pressed.
class ButtonReactionControl : public Component
{
public:
    float hoverAlpha = 0, pressedAlpha = 0.15f;

    void OnStart() override;
    static void Describe(TypeBuilder<ButtonReactionControl>& type);
};

// Closes an object when its own is clicked.
class ClickAndHide : public Component
{
public:
    Object* target = nullptr;

    void OnClick();
    static void Describe(TypeBuilder<ClickAndHide>& type);
};
