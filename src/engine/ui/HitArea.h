#pragma once

#include "engine/ui/Widget.h"

#include <vector>

struct Pointer
{
    Vec2 at;    // on the canvas
    Vec2 delta; // since the last event
    int finger = 0;
    bool isTouch = false;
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
    bool Contains(Vec2 canvasPoint) const;
    bool IsPressed() const { return pressed; }
    HitArea* passDragsTo = nullptr; // a list or map under this area

    static void Describe(TypeBuilder<HitArea>& type);

private:
    std::vector<std::function<void()>> clicks;
    std::vector<std::function<void(bool, const Pointer&)>> presses;
    std::vector<std::function<void(const Pointer&)>> drags;
    bool pressed = false;
};
