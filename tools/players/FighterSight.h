#pragma once

#include "Question.h"
#include "engine/core/Vector.h"

#include <string>

class Enemy;
class GameProcess;
class Unit;

// What is remembered of a fighter from one step to the next.
struct FighterMoment
{
    Vec3 place, seen; // on the ground, and as one sees it
    int health = 0, stance = -1;
    float speed = 0, interval = 0;         // units per second, seconds between blows
    bool isHeld = false, canStrike = true; // held: not master of his steps
    bool runs = false, looksLeft = false;  // his legs do, and his figure does
    bool burns = false;
};

// How he has moved over the last moments.
struct Course
{
    void Note(const FighterMoment& before, const FighterMoment& now, float seconds);

    Vec2 pace;                    // units per second
    float turns = 0, changes = 0; // lately: to the other side, and between running and standing
};

// For how long somebody has owed what is due now and then. It counts on through blinks in which it isn't.
class Debt
{
public:
    void Note(bool isDue, bool isPaid, float seconds, float blink)
    {
        sinceDue = isDue ? 0 : sinceDue + seconds;
        if (isPaid || sinceDue > blink)
            owed = 0;
        else if (isDue)
            owed += seconds;
    }
    float Seconds() const { return owed; }

private:
    float owed = 0, sinceDue = 0;
};

// A soldier or a foe, as he is seen in one step.
template <class Fighter>
struct FighterSight
{
    const GameProcess& battle;
    const Fighter& fighter;
    FighterMoment before, now;
    float seconds = 0; // since then
    Course course;
    float sinceBlow = 0; // the last one; before this step
    bool strikes = false;
    bool isShotAt = false; // something that flew has just come down beside him
    float owesBlow = 0;    // seconds beside whom he fights, since the last one
    float warns = 0;       // seconds for which his words have announced a blow; he was free to strike

    bool MovesFreely() const { return !before.isHeld && !now.isHeld && now.health > 0; }
    bool KeepsStance(int stance) const { return before.stance == stance && now.stance == stance; }
    float Way() const { return (now.place - before.place).XY().Length(); }

    std::string Who() const; // the id of his row
    std::string How() const; // all that could explain it
};

using SoldierSight = FighterSight<Unit>;
using FoeSight = FighterSight<Enemy>;

std::span<const Question<SoldierSight>> QuestionsOfSoldiers();
std::span<const Question<FoeSight>> QuestionsOfFoes();

bool IsToStrike(const SoldierSight& sight); // whom he has met
bool IsToStrike(const FoeSight& sight);

FighterMoment Look(const Unit& unit);
FighterMoment Look(const Enemy& enemy);
