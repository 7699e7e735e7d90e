#pragma once

#include "engine/core/Component.h"

class Widget;
template <class T>
class TypeBuilder;

// Lets the button on its object be pressed while somebody in the party needs healing. It waits while the party moves.
class CheckNeedAllHeal : public Component
{
public:
    void Update() override;
    static void Describe(TypeBuilder<CheckNeedAllHeal>& type);

    bool potionCheck = false;   // it takes a potion, too
    Widget* explains = nullptr; // words on the button, which fade with it; may be missing
};
