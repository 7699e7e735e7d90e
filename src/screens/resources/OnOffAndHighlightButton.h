#pragma once

#include "engine/core/Component.h"

#include <optional>

class Sprite;
class WidgetTween;
template <class T>
class TypeBuilder;

// Shows whether a button of the battle has cooled down, and plays a movement at the moment when it has.
class OnOffAndHighlightButton : public Component
{
public:
    Sprite* checkCoolTimeSprite = nullptr; // its fill tells the cool-down
    bool invertCheckValue = true;          // filled while it cools
    Object *cooltimeComplete = nullptr, *cooltimeNotComplete = nullptr;
    WidgetTween* completeCoolTimeTween = nullptr;
    Sprite* coolTime2_widthChange = nullptr; // a bar as wide as what is left
    bool invertValue_CoolTime2_widthChange = true;

    void Update() override;
    static void Describe(TypeBuilder<OnOffAndHighlightButton>& type);

private:
    void ShowReady(bool isReady);
    void ShowBar(float share);

    std::optional<float> prevalue, coolTime2_widthChange_width;
};
