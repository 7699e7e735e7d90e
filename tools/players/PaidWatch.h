#pragma once

#include "Breaches.h"

#include <vector>

class Arrow;
class GameProcess;

// What the player pays for, and what a story has promised him for this battle: whoever counts on it must see somebody
// change by it. Magic arrows and volleys have until they land.
class PaidWatch
{
public:
    PaidWatch(const GameProcess& battle, Breaches& breaches) : battle(battle), breaches(breaches) {}

    void Look(); // after each frame

private:
    struct Promise
    {
        std::string what;
        std::vector<const Arrow*> shots; // that are on their way
        float waits = 0;                 // seconds since it came, or the last shot landed
    };
    void NotePromises();
    void Open(const std::string& what, bool (*isShot)(const Arrow&) = nullptr);
    bool IsDone(Promise& promise, bool hasWorked, float passed) const;

    const GameProcess& battle;
    Breaches& breaches;
    std::vector<Promise> open;
    std::vector<int> fighters; // how they were at the last look
    float time = 0;            // of the battle
    int potions = 0, arrows = 0, arrowsShot = 0, foesHealth = 0;
    std::size_t relics = 0;
    bool awaitsVolley = false;
};
