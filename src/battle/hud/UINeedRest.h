#pragma once

#include "battle/hud/Blinking.h"

#include <optional>

template <class T>
class TypeBuilder;

// Warns of the party's fatigue, more urgently when it can't grow any further.
class UINeedRest : public Blinking
{
public:
    void Update() override;
    static void Describe(TypeBuilder<UINeedRest>& type);

    Colour warningColor, dangerColor;

private:
    std::optional<int> fatigue; // last seen
};
