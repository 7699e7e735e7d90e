#pragma once

#include "engine/core/Vector.h"

#include <array>
#include <cstdint>
#include <optional>

// Finds a way out of a place that no step towards the goal leads on from: the ground around a walker in squares, with
// those who stand on it. All places are seen from the walker.
class WayRound
{
public:
    WayRound(Vec2 low, Vec2 high); // the sides of the field
    void Block(Vec2 place, float reach);

    // All that lies within so much of somebody; depth counts so many times as much there.
    void Want(Vec2 middle, float within, float depth);

    // The farthest corner that can be walked to straight away, on the shortest way to what is wanted; none if there is
    // no way, or the walker has come there.
    std::optional<Vec2> Find() const;

private:
    static constexpr int kReach = 12, kRow = 2 * kReach + 1; // squares to each side
    static constexpr float kWidth = 11;
    using Squares = std::array<std::uint32_t, kRow>; // a bit for each
    struct Square
    {
        int x, y;
        Vec2 Place() const
        {
            return {static_cast<float>(x - kReach) * kWidth, static_cast<float>(y - kReach) * kWidth};
        }
    };
    struct Stretch;

    static void Mark(Squares& squares, Vec2 middle, float across, float inDepth); // what lies within an ellipse
    static bool IsMarked(const Squares& squares, Square square);
    Squares Spread(const Squares& reached) const;
    std::optional<Square> Wanted(const Squares& reached) const;
    bool IsStraightWay(Vec2 to) const;
    Squares free{}, wanted{};
};
