#pragma once

#include "engine/core/Random.h"

class Tally;
struct Onlooker;

// What happens to people, and to no program by itself: they leave in the middle, lose the fights that teach, sell who
// follows them, and knock at a door again.
class Mishaps
{
public:
    explicit Mishaps(int seed) : random(static_cast<std::uint64_t>(seed)) {}

    // False: there was no way back.
    bool Happen(const Onlooker& onlooker, Tally& tally);

private:
    void Learn();
    void GiveUp(Tally& tally);
    void SellFollowers() const;
    void KnockAgain();

    Random random;
    int knockedOn = -1; // the day
    int givenUp = 0;    // fights that come again
};
