/*
 * Holds a fill share and a colour and passes them to a sprite renderer. Both are kept in fields,
 * so they can be set before OnCreate has found or made the renderer, which then receives them.
 */
#include "framework/SpriteRadialFill.h"

#include "engine/core/Type.h"
#include "engine/draw/SpriteRenderer.h"

void SpriteRadialFill::OnCreate()
{
    renderer = object->Get<SpriteRenderer>();
    // A renderer that is already there keeps its picture; only a new one gets the ring.
    if (!renderer)
    {
        renderer = &object->Add<SpriteRenderer>();
        renderer->SetPicture("effects/range-ring");
    }
    renderer->SetSize({1, 1}); // the object's scale makes it as large as it is
    renderer->SetFlipX(true);  // so that it opens counter-clockwise
    SetFill(fill);
    RefreshColor();
}

void SpriteRadialFill::SetFill(float share)
{
    fill = share;
    if (renderer)
        renderer->SetRadial(share);
}

// An alpha of 1.5 becomes 1, while SetFill takes its share as it is.
void SpriteRadialFill::SetAlpha(float alpha) { SetColor(color.WithAlpha(Clamp01(alpha))); }

void SpriteRadialFill::SetColor(Colour colour)
{
    color = colour;
    RefreshColor();
}

void SpriteRadialFill::RefreshColor()
{
    if (renderer)
        renderer->SetTint(color);
}

// Width and height live in the object's scale alone, so each setter reads the other one back.
void SpriteRadialFill::SetWidth(float units) { object->SetLocalScale({units, height(), object->LocalScale().z}); }
void SpriteRadialFill::SetHeight(float units) { object->SetLocalScale({width(), units, object->LocalScale().z}); }

void SpriteRadialFill::SetSortingOrder(int order)
{
    if (renderer)
        renderer->SetSortingOrder(order);
}

void SpriteRadialFill::Describe(TypeBuilder<SpriteRadialFill>& type) { FIELDS(type, color, fill); }
