#pragma once

#include "engine/core/Random.h"
#include "engine/core/Vector.h"

#include <string>
#include <string_view>
#include <vector>

class HitArea;
class Host;

// Presses whatever can be pressed, as a player who tries everything, now and then with two fingers.
class RandomHand
{
public:
    // By itself it leaves alone what has one of these words in its path.
    RandomHand(std::uint64_t seed, std::vector<std::string> leaves) : random(seed), leaves(std::move(leaves)) {}

    void Pass(Host& host, float seconds);                 // before each frame
    void Press(Host& host, std::string_view word);        // at once, what has the word in its path
    bool Lift(Host& host);                                // lets go of what it presses; false: of nothing
    const std::string& LastPress() const { return last; } // the name of what was pressed

private:
    HitArea* Choose(std::string_view word = {});
    void Press(Host& host, const HitArea& area);
    bool Leaves(const HitArea& area) const;

    Random random;
    std::vector<std::string> leaves;
    float untilPress = 1;
    std::vector<Vec2> down; // where its fingers press now
    std::string last;
};
