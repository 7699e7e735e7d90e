#include "engine/core/Random.h"

#include <algorithm>

// A permuted congruential generator: 64 bits of state, 32 of them given out, well mixed.
void Random::Seed(std::uint64_t seed)
{
    state = {0, (seed << 1) | 1};
    Next();
    state.value += seed;
    Next();
}

std::uint32_t Random::Next()
{
    std::uint64_t old = state.value;
    state.value = old * 6364136223846793005u + state.increment;
    auto mixed = static_cast<std::uint32_t>(((old >> 18) ^ old) >> 27);
    auto turn = static_cast<std::uint32_t>(old >> 59);
    return (mixed >> turn) | (mixed << (-turn & 31));
}

int Random::Int(int from, int to)
{
    if (to <= from)
        return from;
    // The span may be larger than an int. Draws of the last, incomplete round are thrown away: all results are equally
    // likely.
    std::uint32_t span = static_cast<std::uint32_t>(to) - static_cast<std::uint32_t>(from);
    std::uint32_t incomplete = -span % span;
    std::uint32_t drawn = Next();
    while (drawn < incomplete)
        drawn = Next();
    return static_cast<int>(static_cast<std::uint32_t>(from) + drawn % span);
}

float Random::Float(float from, float to)
{
    constexpr std::uint32_t kSteps = (1u << 24) - 1; // as fine as a float between 0 and 1
    std::uint32_t step = Next() >> 8;
    if (step == kSteps)
        return to;
    float value = from + (to - from) * (static_cast<float>(step) / kSteps);
    return from <= to ? std::clamp(value, from, to) : std::clamp(value, to, from);
}

Random& RuleRandom()
{
    static Random source;
    return source;
}

Random& LookRandom()
{
    static Random source(2);
    return source;
}
