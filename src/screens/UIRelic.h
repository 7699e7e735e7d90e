#pragma once

#include "engine/core/Component.h"

#include <string>
#include <string_view>

class Label;
class Sprite;
template <class T>
class TypeBuilder;

// A relic in a list of gains and losses. A tap tells what it does.
class UIRelic : public Component
{
public:
    void Show(std::string_view id);
    void OnClick();
    static void Describe(TypeBuilder<UIRelic>& type);

    std::string relicID;
    Sprite* sprite = nullptr;
    Label *label_name = nullptr, *label_desc = nullptr, *label_nameAndDesc = nullptr; // each may be missing
};
