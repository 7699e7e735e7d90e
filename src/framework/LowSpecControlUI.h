#pragma once

#include "engine/core/Component.h"

class Toggle;
template <class T>
class TypeBuilder;

// Switches single effects of the battle on and off, for developers.
class LowSpecControlUI : public Component
{
public:
    void OnQuitButton(); // opens and closes it
    void OnStart() override;
    static void Describe(TypeBuilder<LowSpecControlUI>& type);

    Toggle *ChangeSpineColor_compulsory = nullptr, *ChangeSpineColor = nullptr, *StunParticle = nullptr,
           *FireParticle = nullptr, *RushParticle = nullptr, *Fog = nullptr;
    Object* group = nullptr;
};
