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

FighterMoment Look(const Unit& unit);
FighterMoment Look(const Enemy& enemy);
