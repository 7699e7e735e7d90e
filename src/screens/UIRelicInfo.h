#pragma once

#include "engine/core/Component.h"

#include <memory>

class Label;
class Sprite;
struct PlayData_Relic;
template <class T>
class TypeBuilder;

// A relic that the run holds, in the list of the map. A tap tells what it does and offers to use it.
class UIRelicInfo : public Component
{
public:
    void Show(std::shared_ptr<PlayData_Relic> relic);
    void OnClick_Use();
    static void Describe(TypeBuilder<UIRelicInfo>& type);

    std::shared_ptr<PlayData_Relic> data;
    Sprite *sprite_Parent = nullptr, *sprite_Icon = nullptr;
    Label *label_Count = nullptr, *label_recommand = nullptr, *label_new = nullptr;
};
