#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

class Label;
struct FighterBody;

// What the builders of templates put together: an object below another one, with a component on it.
template <class T>
T* Put(const char* name, Object* parent)
{
    return &Object::Create(name, parent)->template Add<T>();
}

// A text over a fighter's head
Label* PutText(const char* name, Object* parent, Vec3 place, float size, Colour ink);

// Over somebody at the edge of the picture it moves in, so that all of it can be read; over one outside it stays out.
// It may stand a share of its length to the right of his middle.
bool KeepInView(Label& text, float aside = 0); // false: he is outside

// All that a soldier and a foe have in common, under the root of their template. Those of a party let
// each other through.
void BuildFighter(Object& root, FighterBody& body, int party);
