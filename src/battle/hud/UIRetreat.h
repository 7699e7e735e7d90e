#pragma once

#include "engine/core/Component.h"

class Sprite;
template <class T>
class TypeBuilder;

// Sends everybody back, once the battle has lasted long enough; before that a relic may do so.
class UIRetreat : public Component
{
public:
    void OnClick();
    void Update() override;
    static void Describe(TypeBuilder<UIRetreat>& type);

    Sprite* sprite_cooltime = nullptr;
};
