#pragma once

#include "engine/core/Colour.h"

#include <string>

// Green and red as the night has them
inline constexpr Colour kGain{0.44f, 0.78f, 0.55f, 1}, kLoss{0.87f, 0.38f, 0.31f, 1};

// What rewards write in colours of their own, which are for a screen without any
std::string InNightColours(std::string text);
