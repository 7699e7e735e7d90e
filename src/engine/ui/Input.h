#pragma once

#include "engine/ui/HitArea.h"

#include <functional>
#include <optional>
#include <string_view>
#include <vector>

class World;

// The input of the running frame.
namespace Input {

bool KeyWentDown(std::string_view key); // "Escape", "Return", "F1", "A" …
bool BackKeyWentDown();                 // on platforms that have one

const std::vector<Pointer>& Pointers(); // the fingers now down, or the pressed mouse; those that end here too
std::optional<Vec2> MousePosition();    // on the canvas
void SetMultiTouch(bool on);            // off: only the first finger counts
bool MultiTouch();

HitArea* FrontmostAt(Vec2 canvasPoint);                            // what a press there would reach
HitArea* UnderCover(const HitArea& cover, const Pointer& pointer); // what that press would have reached without it
HitArea* Hovered();                                                // under the mouse

// Told of every click of the player, before those who listen to the area itself: for the sound of buttons.
void SetClickListener(std::function<void(HitArea&)> listener);

// The step of the frame that hands presses, drags and clicks to the widgets.
void Connect(World& world);
} // namespace Input
