#pragma once

#include "engine/core/Colour.h"
#include "engine/ui/WidgetTweens.h"

class Figure;

// Lays a colour over the figure of its object, as strong as the colour's alpha.
class SpineSkeletonColor : public Component
{
public:
    void SetOverlayColor(Colour colour);
    Colour overlayColor() const;

private:
    Figure* FindFigure() const;
    mutable Figure* figure = nullptr;
};

// Leads that colour from one to another.
class TweenColorSpine : public WidgetTween
{
public:
    Colour from, to;

    Colour value() const; // black without a figure
    void SetStartToCurrentValue() { from = value(); }
    void SetEndToCurrentValue() { to = value(); }
    void SetCurrentValueToStart() { Apply(from); }
    void SetCurrentValueToEnd() { Apply(to); }
    static void Describe(TypeBuilder<TweenColorSpine>& type);

protected:
    void Show(float share) override;

private:
    void Apply(Colour colour);
};
