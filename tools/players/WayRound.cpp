/*
 * Searches a grid of 25 by 25 squares, with the walker in the middle one, for the shortest way to
 * a wanted square. The constructor frees the squares of the field, Block takes some away and Want
 * marks the goals, in whatever order; Find then spreads out from the middle step by step and walks
 * back along the way. Each row is one 32-bit word, so that a whole row is marked or spread at
 * once.
 */
#include "WayRound.h"

#include <algorithm>
#include <bit>
#include <vector>

// The squares of a row whose middles lie between two places
struct WayRound::Stretch
{
    // Rounds inwards: 20 to 50 units are 1.8 to 4.5 squares, so 2 to 4, stored as 14 to 16. The
    // limits reach one square too far on purpose, so that a stretch wholly outside the grid ends
    // up with first above last and is empty.
    Stretch(float low, float high)
        : first(static_cast<int>(std::ceil(Clamp(low / kWidth, -kReach, kReach + 1))) + kReach),
          last(static_cast<int>(std::floor(Clamp(high / kWidth, -kReach - 1, kReach))) + kReach)
    {}
    // 14 to 16 give 0x1C000. The test for an empty stretch must come first, as a last of -1 would
    // shift by 32, which is undefined.
    std::uint32_t Bits() const { return first > last ? 0 : (~0u >> (31 - last)) & (~0u << first); }

    int first, last;
};

WayRound::WayRound(Vec2 low, Vec2 high)
{
    const Stretch across(low.x, high.x), inDepth(low.y, high.y);
    for (int y = inDepth.first; y <= inDepth.last; ++y)
        free[static_cast<std::size_t>(y)] = across.Bits();
}

void WayRound::Mark(Squares& squares, Vec2 middle, float across, float inDepth)
{
    // Zero would divide by zero below.
    if (inDepth <= 0)
        return;
    const Stretch rows(middle.y - inDepth, middle.y + inDepth);
    for (int y = rows.first; y <= rows.last; ++y)
    {
        // With 22 both ways, the row 11 units off has away 0.5 and half 19, which marks one square
        // to each side of the middle. Rounding can push away just past 1, hence the floor of 0
        // under the root.
        const float away = (static_cast<float>(y - kReach) * kWidth - middle.y) / inDepth;
        const float half = across * std::sqrt(std::max(1 - away * away, 0.0f));
        squares[static_cast<std::size_t>(y)] |= Stretch(middle.x - half, middle.x + half).Bits();
    }
}

bool WayRound::IsMarked(const Squares& squares, Square square)
{
    return square.x >= 0 && square.x < kRow && square.y >= 0 && square.y < kRow &&
           (squares[static_cast<std::size_t>(square.y)] >> square.x & 1);
}

void WayRound::Block(Vec2 place, float reach)
{
    Squares taken{};
    Mark(taken, place, reach, reach);
    for (std::size_t y = 0; y < free.size(); ++y)
        free[y] &= ~taken[y];
}

void WayRound::Want(Vec2 middle, float within, float depth) { Mark(wanted, middle, within, within / depth); }

// All free squares beside those that were reached, too
WayRound::Squares WayRound::Spread(const Squares& reached) const
{
    Squares next = reached;
    for (std::size_t y = 0; y < next.size(); ++y)
    {
        const std::uint32_t below = y > 0 ? reached[y - 1] : 0, above = y + 1 < next.size() ? reached[y + 1] : 0;
        // Reads only the old squares, so that one call is exactly one step, never diagonal. The
        // mask with free also drops a bit shifted past the end of the row.
        next[y] |= (reached[y] << 1 | reached[y] >> 1 | below | above) & free[y];
    }
    return next;
}

std::optional<WayRound::Square> WayRound::Wanted(const Squares& reached) const
{
    for (std::size_t y = 0; y < reached.size(); ++y)
        if (const std::uint32_t found = reached[y] & wanted[y])
            return Square{std::countr_zero(found), static_cast<int>(y)};
    return {};
}

bool WayRound::IsStraightWay(Vec2 to) const
{
    // Tests a point about every half square: 33 units give 6 steps. The end is left out, since
    // Find passes only squares it has reached.
    const int steps = static_cast<int>(to.Length() / (kWidth / 2));
    for (int i = 1; i < steps; ++i)
    {
        const Vec2 place = to * (static_cast<float>(i) / static_cast<float>(steps) / kWidth);
        const Square square{static_cast<int>(std::lround(place.x)) + kReach,
                            static_cast<int>(std::lround(place.y)) + kReach};
        // The walker's own square may be blocked by somebody close to him, and must not stop him.
        if ((square.x != kReach || square.y != kReach) && !IsMarked(free, square))
            return false;
    }
    return true;
}

std::optional<Vec2> WayRound::Find() const
{
    static std::vector<Squares> reached; // after so many steps; one for all, so that nobody takes memory
    reached.assign(1, {});
    reached[0][kReach] = 1u << kReach;
    if (Wanted(reached[0]))
        return {};
    std::optional<Square> corner;
    while (!corner)
    {
        const Squares next = Spread(reached.back());
        // Nothing new was reached, so nothing ever will be; this also ends the search when he is
        // shut in.
        if (next == reached.back())
            return {};
        reached.push_back(next);
        corner = Wanted(next);
    }
    // Back along the way, to where it can be walked to straight
    for (std::size_t step = reached.size() - 1; step > 1 && !IsStraightWay(corner->Place()); --step)
        for (const Square beside : {Square{corner->x - 1, corner->y},
                                    {corner->x + 1, corner->y},
                                    {corner->x, corner->y - 1},
                                    {corner->x, corner->y + 1}})
            if (IsMarked(reached[step - 1], beside))
            {
                // A square first reached at this step has a neighbour first reached one step
                // earlier, so going back never leaves the shortest way.
                corner = beside;
                break;
            }
    return corner->Place();
}
