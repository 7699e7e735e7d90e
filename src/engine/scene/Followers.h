#pragma once

#include "engine/core/Component.h"
#include "engine/core/Vector.h"

class Label;
template <class T>
class TypeBuilder;

// Keeps its object beside a text, however long that is.
class FollowsText : public Component
{
public:
    enum class Side { Above, Behind };
    Ref<Label> label;
    Side side = Side::Above;
    float gap = 0;

    void Follow();
    void OnEnable() override { Follow(); }
    void Update() override { Follow(); }
};

// Stands at another place while a certain object is shown.
class PlaceWhileShown : public Component
{
public:
    Object* shown = nullptr;
    Vec2 at; // from the middle of its parent

    void OnEnable() override { Follow(); }
    void Update() override { Follow(); }
    static void Describe(TypeBuilder<PlaceWhileShown>& type);

private:
    void Follow();
    bool isAway = false;
    Vec2 own;
};
