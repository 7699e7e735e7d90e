#pragma once

#include "engine/core/Component.h"

#include <string>

// What the battle asks of parts of its screen that have a life of their own.

// The panel from which fire and thunder arrows are chosen.
class ArrowSkillPanel : public Component
{
public:
    virtual void HideViewButton() = 0;       // puts the list of skills away
    virtual void Reset(bool resetValue) = 0; // a stage begins
};

// A button that calls soldiers: from a battle slot, or with a relic.
class UnitCallButton : public Component
{
public:
    virtual void Show(const std::string& id) = 0; // of the slot or relic
};
