#pragma once

#include "engine/core/Vector.h"

#include <string>
#include <utility>
#include <vector>

// One thing that the player or the system did. The window and the headless host put them in; the input steps of the
// next frame answer them.
struct InputEvent
{
    enum class Kind { Press, Move, Release, Wheel, Key, Text, Compose, Focus, Pause, Quit };
    Kind kind;
    Vec2 at = {};   // on the canvas; Wheel: how far
    int finger = 0; // 0 is the mouse or the first finger
    bool isTouch = false;
    std::string text = {}; // Key: its name ("Escape", "F1", "A"); Text: what was typed; Compose: what is being composed
    bool isRepeated = false; // Key: held down
    bool on = false;         // Focus and Pause: gained or lost, begun or ended
    bool isTaken = false;    // somebody has answered it: one key press does one thing
};

class InputEvents
{
public:
    void Add(InputEvent event) { coming.push_back(std::move(event)); }

    // The events of the running frame.
    std::vector<InputEvent>& OfThisFrame() { return present; }

    void BeginFrame()
    {
        present.clear();
        std::swap(present, coming);
    }

private:
    std::vector<InputEvent> coming, present;
};
