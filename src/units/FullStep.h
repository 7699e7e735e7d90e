#pragma once

#include <limits>

inline constexpr float kEndless = std::numeric_limits<float>::max(); // seconds

// Whether nothing was in the way of his last step, so that he may go on like that without much thought. Whom a new
// stance or a curse slows down takes shorter steps from now on.
inline bool IsFullStep(float step, float speed, float seconds)
{
    constexpr float kUnhindered = 0.95f, kAtMost = 1.01f; // of his speed
    const float full = speed * seconds;
    return step > 0 && step >= kUnhindered * full && step <= kAtMost * full;
}
