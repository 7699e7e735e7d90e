#pragma once

#include "engine/ui/Widget.h"

#include <functional>
#include <limits>
#include <vector>

struct Pointer
{
    enum class Phase { Began, Moved, Stationary, Ended };
    Vec2 at;    // on the canvas
    Vec2 delta; // since the last event
    int finger = 0;
    bool isTouch = false;
    Phase phase = Phase::Began; // in this frame
};

// Takes presses, clicks and drags for its object. Without any handler it is a cover: nothing under it can be pressed.
// An area whose total alpha is 0 lets everything through.
class HitArea : public Component
{
public:
    Vec2 size; // nothing: that of the object's widget
    Vec2 offset;

    // Every listener is told, in the order in which they were added.
    void OnClick(std::function<void()> call) { clicks.push_back(std::move(call)); }
    void OnPress(std::function<void(bool down, const Pointer&)> call) { presses.push_back(std::move(call)); }
    void OnDrag(std::function<void(const Pointer&)> call) { drags.push_back(std::move(call)); }
    void ClearHandlers();

    void Click(); // as if pressed and released
    void Press(bool down, const Pointer& pointer);
    void Drag(const Pointer& pointer);
    struct Box
    {
        Vec2 middle, size;
    };
    Box TouchBox() const;                     // from the object's place
    float DistanceTo(Vec2 canvasPoint) const; // 0 inside
    bool Contains(Vec2 canvasPoint) const { return DistanceTo(canvasPoint) <= 0; }
    bool IsPressed() const { return pressed; }
    virtual bool CoversWhileOff() const { return false; } // switched off it takes presses all the same, for nothing
    bool TakesClicks() const { return !clicks.empty(); }
    bool TakesDrags() const { return !drags.empty(); }
    int Showings() const { return showings; } // how often it was shown anew
    bool costs = false;                       // what a touch takes doesn't come back: it has to be meant
    bool byThePiece = false;                  // one buys several, by touch after touch
    virtual float SeenFor() const { return std::numeric_limits<float>::max(); } // seconds, for what costs something
    HitArea* passDragsTo = nullptr; // a map under this area; lists find what lies in them by themselves

    void OnDisable() override;
    static void Describe(TypeBuilder<HitArea>& type);

protected:
    template <class T>
    static void DescribeInto(TypeBuilder<T>& type) // what every kind of hit area has
    {
        type.Field("size", &HitArea::size);
        type.Field("offset", &HitArea::offset);
    }

private:
    std::vector<std::function<void()>> clicks;
    std::vector<std::function<void(bool, const Pointer&)>> presses;
    std::vector<std::function<void(const Pointer&)>> drags;
    bool pressed = false;
    int showings = 0;
};
