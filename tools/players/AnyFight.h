#pragma once

#include "engine/core/Host.h"
#include "engine/core/Random.h"

#include <string>

class Breaches;
class UserDataManager;

// A battle in which everything may meet: any band with any upgrades, relics and reserves, in any weather, led by who
// presses whatever can be pressed. All of it goes by the seed; every third band is that of a new journey.
class AnyFight
{
public:
    AnyFight(std::string stage, int seed) : stage(std::move(stage)), seed(seed), random(Seed()) {}

    void Watch(Breaches& breaches, float longest = 450); // seconds

private:
    std::uint64_t Seed() const;
    void Open();
    void PromiseArrows() const;
    void Gather(UserDataManager& run);
    void Equip(UserDataManager& run);

    const std::string stage;
    const int seed;
    Random random;
    Host host;
};
