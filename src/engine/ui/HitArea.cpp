/*
 * Passes presses, clicks and drags to their listeners and measures how far a point lies from the
 * area's box.
 */
#include "engine/ui/HitArea.h"

#include "engine/core/Type.h"

#include <algorithm>

void HitArea::ClearHandlers()
{
    clicks.clear();
    presses.clear();
    drags.clear();
}

// Handlers may add or clear handlers: those there at the start are told.
template <class Listeners, class... Arguments>
static void Tell(const Listeners& listeners, const Arguments&... arguments)
{
    const Listeners present = listeners;
    for (const auto& listener : present)
        listener(arguments...);
}

void HitArea::Click() { Tell(clicks); }

void HitArea::Press(bool down, const Pointer& pointer)
{
    // Set before the listeners run, so that IsPressed already answers for this event inside them.
    pressed = down;
    Tell(presses, down, pointer);
}

void HitArea::Drag(const Pointer& pointer) { Tell(drags, pointer); }

HitArea::Box HitArea::TouchBox() const
{
    // One side is enough to leave the widget aside: a size of 100 by 0 gives a box without height.
    if (size.x != 0 || size.y != 0)
        return {offset, size};
    const auto* widget = object->Get<Widget>();
    return widget ? Box{widget->Middle() + offset, widget->Size()} : Box{};
}

float HitArea::DistanceTo(Vec2 canvasPoint) const
{
    Box box = TouchBox();
    Vec3 scale = object->Scale();
    if (scale.x == 0 || scale.y == 0)
        return 1e9f;
    Vec2 from = object->ToLocal(canvasPoint).XY() - box.middle;
    // Measured in the object's units, then scaled: 70 from the middle of a box 100 wide at scale 2
    // is (70 - 50) * 2 = 40 outside.
    Vec2 outside{std::max(0.0f, std::abs(from.x) - box.size.x / 2) * std::abs(scale.x),
                 std::max(0.0f, std::abs(from.y) - box.size.y / 2) * std::abs(scale.y)};
    return outside.Length();
}

// Who is only switched off is still seen.
void HitArea::OnDisable() { showings += IsEnabled(); }

void HitArea::Describe(TypeBuilder<HitArea>& type) { DescribeInto(type); }
