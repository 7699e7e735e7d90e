#pragma once

#include "engine/core/Component.h"

class Label;
template <class T>
class TypeBuilder;

// Offers to send the badly wounded back, by name. Unseen while there is nobody to send.
class UIAllBack : public Component
{
public:
    void OnClick();
    void Update() override;
    static void Describe(TypeBuilder<UIAllBack>& type);

    Label* label = nullptr;
};
