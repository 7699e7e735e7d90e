#pragma once

#include <cstdint>
#include <utility>
#include <vector>

// A seedable source of random numbers: the same seed gives the same draws on every machine.
class Random
{
public:
    explicit Random(std::uint64_t seed = 1) { Seed(seed); }

    void Seed(std::uint64_t seed);
    std::uint32_t Next();
    int Int(int from, int to);         // from <= result < to; from when the range is empty
    float Float(float from, float to); // both ends included
    float Float01() { return Float(0, 1); }

    template <class T>
    void Shuffle(std::vector<T>& list)
    {
        for (int i = static_cast<int>(list.size()) - 1; i > 0; --i)
            std::swap(list[static_cast<std::size_t>(i)], list[static_cast<std::size_t>(Int(0, i + 1))]);
    }

    struct State
    {
        std::uint64_t value, increment;
    };
    State Save() const { return state; }
    void Restore(State saved) { state = saved; }

private:
    State state{};
};

// What the rules of the game draw from.
Random& RuleRandom();
// What is only seen or heard: its draws never change the course of a game.
Random& LookRandom();

inline int RandomInt(int from, int to) { return RuleRandom().Int(from, to); }
inline float RandomFloat(float from, float to) { return RuleRandom().Float(from, to); }
