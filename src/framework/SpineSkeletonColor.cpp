/*
 * Passes an overlay colour to the fill of the object's figure, and lets a tween blend it between
 * two colours by way of the SpineSkeletonColor on the same object.
 */
#include "framework/SpineSkeletonColor.h"

#include "engine/core/Type.h"
#include "engine/draw/Figure.h"

Figure* SpineSkeletonColor::FindFigure() const
{
    // Only a found figure is remembered, so one that is added later is still picked up.
    if (!figure)
        figure = object->Get<Figure>();
    return figure;
}

void SpineSkeletonColor::SetOverlayColor(Colour colour)
{
    if (FindFigure())
        figure->SetFill(colour);
}

Colour SpineSkeletonColor::overlayColor() const { return FindFigure() ? figure->Fill() : Colour::clear; }

Colour TweenColorSpine::value() const
{
    const auto* colour = object->Get<SpineSkeletonColor>();
    // Black means that there is no SpineSkeletonColor; if there is one without a figure, the
    // result is clear.
    return colour ? colour->overlayColor() : Colour::black;
}

void TweenColorSpine::Apply(Colour colour)
{
    if (auto* target = object->Get<SpineSkeletonColor>())
        target->SetOverlayColor(colour);
}

void TweenColorSpine::Show(float share) { Apply(Lerp(from, to, share)); }

void TweenColorSpine::Describe(TypeBuilder<TweenColorSpine>& type) { FIELDS(type, from, to, seconds); }
