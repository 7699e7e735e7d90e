#pragma once

#include "engine/ui/HitArea.h"

#include <optional>
#include <string_view>
#include <vector>

// The input of the running frame.
namespace Input {

bool KeyWentDown(std::string_view key); // "Escape", "Return", "F1", "A" …
bool BackKeyWentDown();                 // on platforms that have one

const std::vector<Pointer>& Pointers(); // the fingers now down, or the pressed mouse
std::optional<Vec2> MousePosition();    // on the canvas
void SetMultiTouch(bool on);            // off: only the first finger counts

HitArea* FrontmostAt(Vec2 canvasPoint); // what a press there would reach
} // namespace Input
