/*
 * Moves a content object within a window by a single offset, from which Place derives the
 * content's position. Drags change the offset directly and gather the way gone; Update turns that
 * into a speed while the finger is down and lets the content glide and spring back afterwards. The
 * limits first and last are measured on a press and by MoveBy and ScrollTo, and the glide uses the
 * latest ones. OnScrolled follows each placement, for subclasses that fill their content as it
 * moves.
 */
#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"

#include <algorithm>

namespace {
// After one second exp(-3.5), about 3 percent, of the speed is left.
constexpr float kSlowing = 3.5f;     // share of its speed that a gliding list loses in a second, as an exponent
constexpr float kStandstill = 8;     // units a second
constexpr float kPullBack = 12;      // how fast a list returns from beyond its ends, as an exponent
constexpr float kBeyondShare = 0.4f; // how much of a drag counts beyond the ends
} // namespace

void ScrollView::OnCreate()
{
    if (!content && !object->Children().empty())
        content = object->Children().front();
    // Must be read before the first Place, which writes positions relative to it.
    if (content)
        home = content->LocalPosition();
    OnPress([this](bool down, const Pointer&) {
        held = down;
        if (!down)
            return;
        // A touch halts the glide. The range is measured here because DragBy relies on it without
        // measuring.
        speed = {};
        MeasureRange();
    });
    OnDrag([this](const Pointer& pointer) {
        // Brings the pointer's way into the window's own units: at scale 2 a delta of 10 counts as
        // 5.
        Vec3 scale = object->Scale();
        Vec2 way{scale.x != 0 ? pointer.delta.x / scale.x : 0, scale.y != 0 ? pointer.delta.y / scale.y : 0};
        DragBy(way);
    });
    UpdatePosition();
}

// The box of a widget, with all of its text.
static ScrollView::Bounds BoundsOf(const Widget& widget)
{
    const Vec2 half = widget.Size() / 2, middle = widget.Middle();
    ScrollView::Bounds bounds{middle - half, middle + half};
    // Text may run over its box, so the printed height widens the bounds upwards and downwards.
    if (const auto* label = dynamic_cast<const Label*>(&widget); label && label->LineCount() > 0)
    {
        bounds.high.y = std::max(bounds.high.y, label->UpperEdge());
        bounds.low.y = std::min(bounds.low.y, label->UpperEdge() - label->PrintedHeight());
    }
    return bounds;
}

// All that lies below an object.
static void Enclose(const Object& object, Vec2 from, Vec3 scale, ScrollView::Bounds& all)
{
    for (const Object* child : object.Children())
    {
        if (!child->IsActiveSelf())
            continue;
        const Vec3 at = child->LocalPosition();
        const Vec2 place = from + Vec2{at.x * scale.x, at.y * scale.y};
        const auto* widget = child->Get<Widget>();
        // An object without a sized widget is a mere holder and is searched with its scale
        // applied. One at y -100 with scale 0.5 puts a child at -40 to -120. A sized widget stands
        // for itself, and its children aren't visited.
        if (!widget || widget->Size().x <= 0)
        {
            Enclose(*child, place, {scale.x * child->LocalScale().x, scale.y * child->LocalScale().y}, all);
            continue;
        }
        const ScrollView::Bounds own = BoundsOf(*widget);
        all.low = {std::min(all.low.x, place.x + own.low.x), std::min(all.low.y, place.y + own.low.y)};
        all.high = {std::max(all.high.x, place.x + own.high.x), std::max(all.high.y, place.y + own.high.y)};
    }
}

ScrollView::Bounds ScrollView::ContentBounds() const
{
    // Starts inside out, so that the first box found replaces it; if none is, the low side stays
    // above the high one and the result is empty.
    Bounds all{{1e9f, 1e9f}, {-1e9f, -1e9f}};
    // Measured from home, not from the current position, so the result doesn't depend on how far
    // the list is scrolled.
    if (content)
        Enclose(*content, home.XY(), {1, 1, 1}, all);
    return all.low.x <= all.high.x ? all : Bounds{};
}

// How far the content can be moved from its place in the layout, until its ends stand at those of the window.
void ScrollView::MeasureRange()
{
    const auto* widget = object->Get<Widget>();
    const Vec2 half = widget ? widget->Size() / 2 : Vec2{}, middle = widget ? widget->Middle() : Vec2{};
    const Bounds all = ContentBounds();
    const Vec2 low = middle - half, high = middle + half;
    // A window from -200 to 200 over content from 200 down to -700 gives 0 to 500 vertically.
    // Content that fits gives 0 to 0, and so does an axis that is switched off.
    first = {horizontal ? std::min(0.0f, all.low.x - low.x) : 0, vertical ? std::min(0.0f, high.y - all.high.y) : 0};
    last = {horizontal ? std::max(0.0f, all.high.x - high.x) : 0, vertical ? std::max(0.0f, low.y - all.low.y) : 0};
}

void ScrollView::DragBy(Vec2 way)
{
    // Beyond its ends the content follows with reluctance.
    auto follow = [](float at, float delta, float begin, float end) {
        // Just the way outwards is damped; the way back counts in full.
        bool isBeyond = (at < begin && delta < 0) || (at > end && delta > 0);
        return at + delta * (isBeyond ? kBeyondShare : 1);
    };
    // The offset tells how the window moves over the content, so a drag to the right lowers x,
    // while a drag upwards raises y.
    offset.x = horizontal ? follow(offset.x, -way.x, first.x, last.x) : 0;
    offset.y = vertical ? follow(offset.y, way.y, first.y, last.y) : 0;
    dragged += way;
    Place();
}

void ScrollView::MoveBy(Vec2 delta)
{
    MeasureRange();
    offset = {Clamp(offset.x + delta.x, first.x, last.x), Clamp(offset.y + delta.y, first.y, last.y)};
    speed = {};
    Place();
}

void ScrollView::Update()
{
    // Update divides by the step, so an empty frame has to be left out.
    const float step = UnscaledFrameTime();
    if (step <= 0)
        return;
    if (held)
    {
        // Averages the old speed with this frame's. A drag of 10 units in a sixtieth of a second
        // is 600 a second, so from rest the speed becomes 300, then 450. A finger that rests
        // halves it each frame, and a late release hardly glides.
        speed = Lerp(speed, Vec2{horizontal ? -dragged.x : 0, vertical ? dragged.y : 0} / step, 0.5f);
        dragged = {};
        return;
    }
    const Vec2 before = offset;
    auto glide = [&](float& at, float& velocity, float begin, float end) {
        at += velocity * step;
        velocity *= std::exp(-kSlowing * step);
        float goal = Clamp(at, begin, end);
        if (at != goal)
        {
            // At 60 frames a second an overshoot of 50 shrinks to about 41 in one frame. The last
            // half unit is skipped, as the curve alone would not arrive.
            at = std::abs(at - goal) < 0.5f ? goal : goal + (at - goal) * std::exp(-kPullBack * step);
            velocity *= std::exp(-kPullBack * step);
        }
        if (std::abs(velocity) < kStandstill)
            velocity = 0;
    };
    glide(offset.x, speed.x, first.x, last.x);
    glide(offset.y, speed.y, first.y, last.y);
    // Place calls OnScrolled, which a resting list is spared.
    if (offset.x != before.x || offset.y != before.y)
        Place();
}

void ScrollView::Place()
{
    if (content)
        content->SetLocalPosition(home + Vec3(-offset.x, offset.y));
    OnScrolled();
}

void ScrollView::UpdatePosition()
{
    // During a drag this would pull the content back within its ends and wipe out the speed.
    if (!held)
        MoveBy({});
}

void ScrollView::ScrollTo(float share)
{
    MeasureRange();
    offset = Lerp(first, last, share);
    speed = {};
    Place();
}

float ScrollView::Share() const
{
    const Vec2 way = last - first, gone = offset - first;
    // The vertical range decides if there is one, then the horizontal; with neither the share is
    // 0. Clamped because the offset may lie beyond the ends.
    return way.y > 0 ? Clamp01(gone.y / way.y) : way.x > 0 ? Clamp01(gone.x / way.x) : 0;
}

void ScrollView::Stop() { speed = {}; }

void ScrollView::Describe(TypeBuilder<ScrollView>& type) { DescribeScrolling(type); }
