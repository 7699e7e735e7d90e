#include "engine/ui/Input.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/World.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/WidgetTree.h"

#include <algorithm>

namespace {

constexpr float kThumbReach = 14;   // a thumb that misses a button by this much still hits it
constexpr float kReleaseReach = 24; // and may slip off it by this much
constexpr float kDragStart = 12;    // a press that wanders further than this is no click
constexpr float kSecondTap = 0.25f; // seconds after a click in which a press at its place belongs to it
constexpr float kSamePlace = 40;    // for a hasty thumb

// What costs something waits until it has been seen, longer where the thumb still goes by what was there before.
constexpr float kSeen = 0.25f, kSeenByHabit = 0.6f;
constexpr float kNextPurchase = 0.35f; // seconds after the last one

// One finger on the screen, from press to release.
struct Finger
{
    Pointer pointer;
    Vec2 start;
    Ref<HitArea> area;     // what it pressed
    Ref<HitArea> list;     // what takes over when it drags
    bool isPassed = false; // the list has taken over
    bool drags = false;
};

// What the player has just clicked, and meant.
struct LastClick
{
    Ref<HitArea> area;
    int showings = 0;
    Vec2 at;
    double time = -1;

    // Whatever has come there meanwhile, or was behind it, nobody has seen yet.
    bool MeansAnother(const HitArea* pressed, Vec2 place) const
    {
        return RealTime() - time < kSecondTap && (place - at).Length() < kSamePlace &&
               (area != pressed || pressed->Showings() != showings);
    }
};

struct Router
{
    std::vector<Finger> fingers;
    std::vector<Pointer> pointers;
    std::optional<Vec2> mouse;
    Ref<HitArea> hovered;
    std::function<void(HitArea&)> onClick;
    LastClick lastClick;
    Vec2 lastPress;
    std::optional<Vec2> sought; // who has looked for something by its name means it
    bool multiTouch = true;

    void Step();
    bool IsMeant(const HitArea& area, Vec2 place) const;
    void Press(const InputEvent& event);
    void Move(const InputEvent& event);
    void Release(const InputEvent& event);
    void Wheel(Vec2 distance);
    void LetGo();
    Finger* Find(int finger);
};

Router router;

HitArea* ListAround(const HitArea& area)
{
    for (const Object* above = area.object; above; above = above->Parent())
        if (auto* list = above->Get<ScrollView>(); list && list->IsRunning())
            return list;
    return area.passDragsTo;
}

// The frontmost area there, or the frontmost under a cover. A thumb that only meets a cover gets the nearest button in
// front of it.
HitArea* Choose(Vec2 point, bool isTouch, const HitArea* cover = nullptr)
{
    HitArea* chosen = nullptr;
    float nearest = kThumbReach;
    for (const WidgetTree::Hit& hit : WidgetTree::HitsAt(point, isTouch ? kThumbReach : 0))
        if (hit.area == cover)
            break;
        else if (hit.distance <= 0)
        {
            chosen = hit.area;
            nearest = hit.area->TakesClicks() || hit.area->TakesDrags() ? 0 : kThumbReach;
        }
        else if (hit.distance < nearest && hit.area->TakesClicks())
        {
            chosen = hit.area;
            nearest = hit.distance;
        }
    return chosen;
}

// What has come over an area since it was pressed, a question for instance, comes before it.
bool IsCovered(const HitArea& area, Vec2 point)
{
    const std::vector<WidgetTree::Hit> hits = WidgetTree::HitsAt(point, kThumbReach);
    const auto own = std::ranges::find(hits, &area, &WidgetTree::Hit::area);
    return std::any_of(own, hits.end(), [&](const auto& hit) { return hit.area != &area && hit.distance <= 0; });
}

void Router::Step()
{
    pointers.clear();
    for (Finger& finger : fingers)
    {
        finger.pointer.phase = Pointer::Phase::Stationary;
        finger.pointer.delta = {};
    }

    for (InputEvent& event : World::Get().input.OfThisFrame())
        switch (event.kind)
        {
        case InputEvent::Kind::Press:
            Press(event);
            break;
        case InputEvent::Kind::Move:
            Move(event);
            break;
        case InputEvent::Kind::Release:
            Release(event);
            break;
        case InputEvent::Kind::Wheel:
            Wheel(event.at);
            break;
        case InputEvent::Kind::Key:
        case InputEvent::Kind::Text:
        case InputEvent::Kind::Compose:
            event.isTaken = event.isTaken || TextInput::Take(event);
            break;
        case InputEvent::Kind::Focus:
            if (!event.on)
                LetGo();
            break;
        default:
            break;
        }
    for (const Finger& finger : fingers)
        pointers.push_back(finger.pointer);
}

Finger* Router::Find(int finger)
{
    for (Finger& known : fingers)
        if (known.pointer.finger == finger)
            return &known;
    return nullptr;
}

bool Router::IsMeant(const HitArea& area, Vec2 place) const
{
    if (sought == place)
        return true;
    if (lastClick.MeansAnother(&area, place))
        return false;
    const bool isSecond = !area.byThePiece && lastClick.area == &area && RealTime() - lastClick.time < kNextPurchase;
    const bool isHabit = (place - lastPress).Length() < kSamePlace;
    return !area.costs || (!isSecond && area.SeenFor() >= (isHabit ? kSeenByHabit : kSeen));
}

void Router::Press(const InputEvent& event)
{
    if (Find(event.finger) || (!multiTouch && !fingers.empty()))
        return;
    Finger finger;
    finger.pointer = {event.at, {}, event.finger, event.isTouch, Pointer::Phase::Began};
    finger.start = event.at;
    HitArea* area = Choose(event.at, event.isTouch);
    if (area && !IsMeant(*area, event.at))
        area = nullptr;
    lastPress = event.at;
    sought.reset();
    HitArea* list = area ? ListAround(*area) : nullptr;
    finger.area = area;
    finger.list = list != area ? list : nullptr;
    fingers.push_back(finger);
    if (auto* field = dynamic_cast<TextInput*>(area); !field || !field->HasFocus())
        TextInput::UnfocusAll();
    if (finger.list)
        finger.list->Press(true, finger.pointer); // a list that still glides stops under the finger
    if (finger.area)
        finger.area->Press(true, finger.pointer);
}

void Router::Move(const InputEvent& event)
{
    if (!event.isTouch)
        mouse = event.at;
    Finger* finger = Find(event.finger);
    if (!finger)
    {
        if (!event.isTouch)
            hovered = Input::FrontmostAt(event.at);
        return;
    }
    Pointer& pointer = finger->pointer;
    pointer.delta = event.at - pointer.at;
    pointer.at = event.at;
    pointer.phase = Pointer::Phase::Moved;
    finger->drags = finger->drags || (event.at - finger->start).Length() > kDragStart;

    Pointer told = pointer;
    Ref<HitArea> area = finger->area, list = finger->list;
    if (finger->isPassed)
    {
        if (list)
            list->Drag(told);
    }
    else if (area && area->TakesDrags())
        area->Drag(told);
    else if (list && finger->drags)
    {
        finger->isPassed = true;
        if (area)
            area->Press(false, told);
        told.delta = told.at - finger->start;
        if (list)
            list->Drag(told);
    }
}

void Router::Release(const InputEvent& event)
{
    Finger* found = Find(event.finger);
    if (!found)
        return;
    Finger finger = *found;
    fingers.erase(fingers.begin() + (found - fingers.data()));
    Pointer& pointer = finger.pointer;
    pointer.delta = event.at - pointer.at;
    pointer.at = event.at;
    pointer.phase = Pointer::Phase::Ended;
    pointers.push_back(pointer);

    if (finger.list)
        finger.list->Press(false, pointer);
    if (!finger.area || finger.isPassed)
        return;
    finger.area->Press(false, pointer);
    bool wandered = finger.drags && finger.area && finger.area->TakesDrags();
    if (!finger.area || wandered || !finger.area->IsRunning() || TotalAlpha(*finger.area->object) <= 0 ||
        finger.area->DistanceTo(event.at) > kReleaseReach || IsCovered(*finger.area, finger.start))
        return;
    if (finger.area->TakesClicks())
        lastClick = {finger.area, finger.area->Showings(), finger.start, RealTime()};
    if (onClick && finger.area->TakesClicks())
        onClick(*finger.area);
    if (finger.area)
        finger.area->Click();
}

// Presses that end by themselves click nothing.
void Router::LetGo()
{
    for (Finger& finger : std::exchange(fingers, {}))
        for (Ref<HitArea> held : {finger.list, finger.area})
            if (held)
                held->Press(false, finger.pointer);
}

void Router::Wheel(Vec2 distance)
{
    HitArea* under = mouse ? Input::FrontmostAt(*mouse) : nullptr;
    constexpr float kWheelStep = 60;
    if (auto* list = under ? dynamic_cast<ScrollView*>(ListAround(*under)) : nullptr)
        list->MoveBy(distance * -kWheelStep);
}

// A point of the area that nothing covers: its middle, if possible.
std::optional<Vec2> FreePoint(const HitArea& area)
{
    HitArea::Box box = area.TouchBox();
    for (Vec2 share : {Vec2{0, 0}, Vec2{-0.3f, 0}, Vec2{0.3f, 0}, Vec2{0, 0.3f}, Vec2{0, -0.3f}, Vec2{-0.4f, 0.4f},
                       Vec2{0.4f, 0.4f}, Vec2{-0.4f, -0.4f}, Vec2{0.4f, -0.4f}})
    {
        Vec2 point = area.object->ToWorld(box.middle + Vec2{share.x * box.size.x, share.y * box.size.y}).XY();
        if (Choose(point, false) == &area)
            return point;
    }
    return {};
}

std::optional<Vec2> TouchPoint(const Object& object, std::string_view path)
{
    if (!object.IsActiveSelf())
        return {};
    auto* area = object.Get<HitArea>();
    if (area && (object.Name() == path || EndsWith(object.Path(), "/" + std::string(path))))
        if (std::optional<Vec2> point = FreePoint(*area))
            return point;
    for (const Object* child : object.Children())
        if (std::optional<Vec2> point = TouchPoint(*child, path))
            return point;
    return {};
}

} // namespace

namespace Input {

bool KeyWentDown(std::string_view key)
{
    const auto& events = World::Get().input.OfThisFrame();
    return std::any_of(events.begin(), events.end(), [&](const InputEvent& event) {
        return event.kind == InputEvent::Kind::Key && event.text == key && !event.isRepeated && !event.isTaken;
    });
}

bool BackKeyWentDown() { return BackKeyExists() && KeyWentDown("Escape"); }

const std::vector<Pointer>& Pointers() { return router.pointers; }
std::optional<Vec2> MousePosition() { return router.mouse; }
void SetMultiTouch(bool on) { router.multiTouch = on; }
bool MultiTouch() { return router.multiTouch; }
HitArea* FrontmostAt(Vec2 canvasPoint) { return Choose(canvasPoint, false); }
HitArea* UnderCover(const HitArea& cover, const Pointer& pointer)
{
    return Choose(pointer.at, pointer.isTouch, &cover);
}
HitArea* Hovered() { return router.hovered.Get(); }
void SetClickListener(std::function<void(HitArea&)> listener) { router.onClick = std::move(listener); }

void Connect(World& world)
{
    router = {};
    world.hooks.inputSteps.push_back({"The input of the interface", [] { router.Step(); }});
    world.hooks.sortByDrawing = WidgetTree::SortByDrawing;
    world.hooks.touchPoint = [](std::string_view name) {
        std::optional<Vec2> point;
        for (const WidgetRoot* canvas : WidgetTree::Canvases())
            if (auto found = TouchPoint(*canvas->object, name))
                point = found;
        router.sought = point;
        return point;
    };
}
} // namespace Input
