#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Lists.h"

#include <algorithm>

namespace {
constexpr float kSlowing = 3.5f;     // share of its speed that a gliding list loses in a second, as an exponent
constexpr float kStandstill = 8;     // units a second
constexpr float kPullBack = 12;      // how fast a list returns from beyond its ends, as an exponent
constexpr float kBeyondShare = 0.4f; // how much of a drag counts beyond the ends
} // namespace

void ScrollView::OnCreate()
{
    if (!content && !object->Children().empty())
        content = object->Children().front();
    if (content)
        home = content->LocalPosition();
    OnPress([this](bool down, const Pointer&) {
        held = down;
        if (!down)
            return;
        speed = {};
        MeasureRange();
    });
    OnDrag([this](const Pointer& pointer) {
        Vec3 scale = object->Scale();
        Vec2 way{scale.x != 0 ? pointer.delta.x / scale.x : 0, scale.y != 0 ? pointer.delta.y / scale.y : 0};
        DragBy(way);
    });
    UpdatePosition();
}

// How far the content can be moved: rightwards and up from its beginning, which is its upper left end.
void ScrollView::MeasureRange()
{
    const auto* window = object->Get<Widget>();
    Vec2 room = window ? window->Size() : Vec2{}, all = ContentSize();
    range = {horizontal ? std::max(0.0f, all.x - room.x) : 0, vertical ? std::max(0.0f, all.y - room.y) : 0};
}

// The box round all that lies in the content.
static void Enclose(const Object& object, Vec2 from, Vec3 scale, Vec2& low, Vec2& high)
{
    for (const Object* child : object.Children())
    {
        if (!child->IsActiveSelf())
            continue;
        const Vec3 at = child->LocalPosition();
        const Vec2 place = from + Vec2{at.x * scale.x, at.y * scale.y};
        const auto* widget = child->Get<Widget>();
        if (widget && widget->Size().x > 0)
        {
            Vec2 half = widget->Size() / 2, middle = place + widget->Middle();
            low = {std::min(low.x, middle.x - half.x), std::min(low.y, middle.y - half.y)};
            high = {std::max(high.x, middle.x + half.x), std::max(high.y, middle.y + half.y)};
        }
        else
            Enclose(*child, place, {scale.x * child->LocalScale().x, scale.y * child->LocalScale().y}, low, high);
    }
}

Vec2 ScrollView::ContentSize() const
{
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    if (content)
        Enclose(*content, {}, {1, 1, 1}, low, high);
    return low.x <= high.x ? high - low : Vec2{};
}

void ScrollView::DragBy(Vec2 way)
{
    // Beyond its ends the content follows with reluctance.
    auto follow = [](float at, float delta, float end) {
        bool isBeyond = (at < 0 && delta < 0) || (at > end && delta > 0);
        return at + delta * (isBeyond ? kBeyondShare : 1);
    };
    offset.x = horizontal ? follow(offset.x, -way.x, range.x) : 0;
    offset.y = vertical ? follow(offset.y, way.y, range.y) : 0;
    dragged += way;
    Place();
}

void ScrollView::MoveBy(Vec2 delta)
{
    MeasureRange();
    offset = {Clamp(offset.x + delta.x, 0, range.x), Clamp(offset.y + delta.y, 0, range.y)};
    speed = {};
    Place();
}

void ScrollView::Update()
{
    const float step = UnscaledFrameTime();
    if (step <= 0)
        return;
    if (held)
    {
        speed = Lerp(speed, Vec2{horizontal ? -dragged.x : 0, vertical ? dragged.y : 0} / step, 0.5f);
        dragged = {};
        return;
    }
    const Vec2 before = offset;
    auto glide = [&](float& at, float& velocity, float end) {
        at += velocity * step;
        velocity *= std::exp(-kSlowing * step);
        float goal = Clamp(at, 0, end);
        if (at != goal)
        {
            at = std::abs(at - goal) < 0.5f ? goal : goal + (at - goal) * std::exp(-kPullBack * step);
            velocity *= std::exp(-kPullBack * step);
        }
        if (std::abs(velocity) < kStandstill)
            velocity = 0;
    };
    glide(offset.x, speed.x, range.x);
    glide(offset.y, speed.y, range.y);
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
    if (!held)
        MoveBy({});
}

void ScrollView::ScrollTo(float share)
{
    MeasureRange();
    offset = {range.x * Clamp01(share), range.y * Clamp01(share)};
    speed = {};
    Place();
}

float ScrollView::Share() const
{
    return range.y > 0 ? Clamp01(offset.y / range.y) : range.x > 0 ? Clamp01(offset.x / range.x) : 0;
}

void ScrollView::Stop() { speed = {}; }

void ScrollView::Describe(TypeBuilder<ScrollView>& type) { DescribeScrolling(type); }
