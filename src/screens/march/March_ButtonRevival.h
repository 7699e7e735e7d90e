#pragma once

#include "engine/core/Component.h"
#include "engine/core/Vector.h"

#include <string>

class Label;
class March_Unit;
class Sprite;
template <class T>
class TypeBuilder;

// A button beside the march that wakes a fallen soldier for a potion. A line leads from it to him.
class March_ButtonRevival : public Component
{
public:
    Sprite *sprite_Icon = nullptr, *sprite_Line = nullptr;
    Label* label = nullptr;
    Object* textParent = nullptr; // where it is said who has woken him

    void Init(March_Unit& fallen);
    void SetPos(Vec3 place, bool left); // on which side of the button the line begins
    void OnClick_Revival();

    void Update() override;
    static void Describe(TypeBuilder<March_ButtonRevival>& type);

private:
    Ref<March_Unit> marchUnit;
    Vec3 pos;
};
