/*
 * Draws trees of widgets from the root down: an object's components first, then its children in
 * the order that WidgetTree gives, with alpha multiplied on the way. DrawInterface starts this for
 * the canvases, whereas a root in the world starts it from its own Draw, when a camera asks.
 */
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/ui/WidgetTree.h"

#include <algorithm>

namespace {

Ref<Object> canvas;

// The box round a widget that may be turned.
void PushClip(Batch& batch, const Widget& widget, const Affine& place)
{
    // The clip is an upright box, so all four corners are placed and the extremes taken: a square
    // of 100 turned by 45 degrees clips to about 141 each way.
    Vec2 middle = widget.Middle(), half = widget.Size() / 2;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 corner : {Vec2{-half.x, -half.y}, Vec2{half.x, -half.y}, Vec2{-half.x, half.y}, half})
    {
        Vec2 at = place * (middle + corner);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    batch.PushClip(low, high);
}

void DrawDrawable(Batch& batch, Drawable& drawable, float alpha)
{
    if (dynamic_cast<WidgetRoot*>(&drawable)) // what hangs on it comes in its turn
        return;
    // A drawable isn't told the alpha, so the vertices it has added since this mark are faded
    // afterwards.
    std::size_t start = batch.Vertices().size();
    drawable.Draw(batch);
    if (alpha < 1)
        batch.Fade(start, alpha);
}

// The object, then what lies below it. In the world cameras draw the drawables themselves.
void DrawBranch(Batch& batch, const Object& object, float alpha, bool inWorld)
{
    if (!object.IsActiveSelf())
        return;
    const Affine& place = object.WorldMatrix();
    const Panel* clipping = nullptr;
    bool isFirst = true;
    for (const auto& component : object.Components())
        if (auto* widget = dynamic_cast<Widget*>(component.get()))
        {
            // The widgets of an object share one alpha, which may count only once: three widgets
            // at 0.5 would otherwise end at 0.125.
            if (std::exchange(isFirst, false))
                alpha *= widget->Alpha();
            // Leaves out the whole branch, and does so before a clip is pushed, so that none is
            // left without its PopClip.
            if (alpha <= 0)
                return;
            if (widget->IsEnabled())
                widget->Draw(batch, place, alpha);
            if (auto* panel = dynamic_cast<Panel*>(widget); panel && panel->clips)
                clipping = panel;
        }
        else if (auto* drawable = inWorld ? nullptr : dynamic_cast<Drawable*>(component.get());
                 drawable && drawable->IsEnabled())
            DrawDrawable(batch, *drawable, alpha);

    // Pushed after the object's own components are drawn, so it clips only the children.
    if (clipping)
        PushClip(batch, *clipping, place);
    std::vector<Object*> sorted;
    for (Object* child : WidgetTree::InDrawingOrder(object, sorted))
        DrawBranch(batch, *child, alpha, inWorld);
    if (clipping)
        batch.PopClip();
}

} // namespace

void WidgetRoot::Draw(Batch& batch)
{
    if (inWorld)
        DrawTree(batch);
}

void WidgetRoot::DrawTree(Batch& batch) const { DrawBranch(batch, *object, 1, inWorld); }

void WidgetRoot::Describe(TypeBuilder<WidgetRoot>& type) { FIELDS(type, inWorld); }

Object& Canvas()
{
    if (!canvas)
    {
        canvas = Object::Create("Canvas");
        canvas->Add<WidgetRoot>();
    }
    return *canvas;
}

bool IsOnCanvas(const Object& object)
{
    const Object* top = &object;
    while (top->Parent())
        top = top->Parent();
    auto* tree = top->Get<WidgetRoot>();
    return tree && !tree->inWorld;
}

void DrawInterface(Batch& batch)
{
    batch.SetSharp(true);
    for (const WidgetRoot* canvas : WidgetTree::Canvases())
        canvas->DrawTree(batch);
    batch.SetSharp(false);
}
