/*
 * Makes the widgets of one object behave as one. Alpha and depth live in the object's first
 * widget, to which Lead leads from the others, while tint colours stay separate and a change of
 * size is handed on.
 */
#include "engine/ui/Widget.h"

#include "engine/core/Engine.h"
#include "engine/draw/Batch.h"

#include <algorithm>

namespace {
bool depthsInUse = false;
}

bool Widget::DepthsInUse() { return depthsInUse; }

Widget& Widget::Lead() const
{
    // Looked up once and then kept, so the first widget must stay as long as the others.
    if (!lead)
        lead = object->Get<Widget>();
    return *lead;
}

float Widget::Alpha() const { return Lead().sharedAlpha; }
void Widget::SetAlpha(float alpha) { Lead().sharedAlpha = Clamp01(alpha); }
float Widget::TotalAlpha() const { return ::TotalAlpha(*object); }
int Widget::Depth() const { return Lead().sharedDepth; }

void Widget::SetDepth(int order)
{
    Lead().sharedDepth = order;
    // Stays set once a depth other than 0 was given.
    depthsInUse = depthsInUse || order != 0;
}

Colour Widget::Tint() const { return tint.WithAlpha(Alpha()); }

void Widget::SetTint(Colour colour)
{
    tint = colour.WithAlpha(1);
    SetAlpha(colour.a);
}

void Widget::SetSize(Vec2 newSize)
{
    const Vec2 growth = newSize - size;
    const bool isFirst = size.x == 0 && size.y == 0;
    SetOwnSize(newSize);
    // From 100 x 40 to 120 x 40 the others grow by 20 in width. They get it through SetOwnSize, or
    // they would pass it back.
    if (isFirst || (growth.x == 0 && growth.y == 0))
        return;
    for (const auto& component : object->Components())
        if (auto* other = dynamic_cast<Widget*>(component.get()); other && other != this)
            other->SetOwnSize({std::max(0.0f, other->size.x + growth.x), std::max(0.0f, other->size.y + growth.y)});
}

void Widget::SetOwnSize(Vec2 newSize)
{
    size = newSize;
    OnResize();
}

float TotalAlpha(const Object& object)
{
    float alpha = 1;
    for (const Object* at = &object; at && alpha > 0; at = at->Parent())
        if (auto* widget = at->Get<Widget>())
            alpha *= widget->Alpha();
    return alpha;
}

void Widget::Describe(TypeBuilder<Widget>&) {}
void Panel::Describe(TypeBuilder<Panel>& type) { FIELDS(type, clips); }
