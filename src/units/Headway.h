#pragma once

#include <limits>

inline constexpr float kEndless = std::numeric_limits<float>::max(); // seconds

// Whether a fighter gets on, or others stand in his way: then he soon stops treading on the spot.
class Headway
{
public:
    void Note(float step, float speed, float seconds)
    {
        constexpr float kCreeps = 0.2f; // of his speed
        heldUpTime = step > kCreeps * speed * seconds ? 0 : heldUpTime + seconds;
    }
    bool IsHeldUp() const
    {
        constexpr float kSoon = 0.3f;
        return heldUpTime >= kSoon;
    }

private:
    float heldUpTime = 0;
};
