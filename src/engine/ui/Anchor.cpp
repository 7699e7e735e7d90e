#include "engine/core/Type.h"
#include "engine/ui/Widget.h"

#include <vector>

static constexpr float kSafeEdge = 40; // above and below: room for a camera, a clock and the system's gestures

namespace {
struct Span // left to right or bottom to top, in the world
{
    float low, high;
};
} // namespace

static Span SpanOf(const Widget* target, bool horizontal)
{
    if (!target)
        return horizontal ? Span{-360, 360} : Span{-640 + kSafeEdge, 640 - kSafeEdge};
    Vec2 half = target->Size() / 2, middle = target->Middle();
    Vec3 low = target->object->ToWorld(middle - half), high = target->object->ToWorld(middle + half);
    return horizontal ? Span{low.x, high.x} : Span{low.y, high.y};
}

// The new span of one direction: an edge that holds goes to its place, the other keeps its distance or holds too.
static Span Follow(Span present, const Anchor::Edge& low, const Anchor::Edge& high, bool horizontal)
{
    auto place = [&](const Anchor::Edge& edge) {
        Span target = SpanOf(edge.target, horizontal);
        return target.low + (target.high - target.low) * edge.share + edge.offset;
    };
    const float length = present.high - present.low;
    if (low.holds && high.holds)
        return {place(low), place(high)};
    if (low.holds)
        return {place(low), place(low) + length};
    if (high.holds)
        return {place(high) - length, place(high)};
    return present;
}

void Anchor::UpdateAnchors()
{
    auto* widget = object->Get<Widget>();
    if (!widget)
        return;
    Span x = Follow(SpanOf(widget, true), left, right, true);
    Span y = Follow(SpanOf(widget, false), bottom, top, false);
    Vec3 scale = object->Scale();
    if (scale.x == 0 || scale.y == 0)
        return;
    widget->SetSize({(x.high - x.low) / std::abs(scale.x), (y.high - y.low) / std::abs(scale.y)});
    Vec2 middle = widget->Middle();
    Vec3 position = object->Position();
    object->SetPosition(
        {(x.low + x.high) / 2 - middle.x * scale.x, (y.low + y.high) / 2 - middle.y * scale.y, position.z});
}

void Anchor::Describe(TypeBuilder<Anchor>&) {}
