#pragma once

#include "engine/core/Type.h"

// How brightly the light over a button shines while it is pointed at and pressed. Whoever holds the light reads it.
class ButtonReactionControl : public Component
{
public:
    float hoverAlpha = 0, pressedAlpha = 0.15f;

    static void Describe(TypeBuilder<ButtonReactionControl>& type) { FIELDS(type, hoverAlpha, pressedAlpha); }
};
