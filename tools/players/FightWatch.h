#pragma once

#include "FighterSight.h"
#include "PaidWatch.h"
#include "ScreenSight.h"

#include <map>

class Arrow;

// Watches a battle step by step, and tells what a player would call a fault.
class FightWatch
{
public:
    FightWatch(GameProcess& battle, Breaches& breaches)
        : breaches(breaches), battle(battle), screen(battle), paid(battle, breaches)
    {}

    void Look(float seconds); // after each frame, which took so long
    const ScreenSight& Screen() const { return screen; }

private:
    struct Known // a fighter, by his number
    {
        FighterMoment moment;
        Course course;
        int blows = 0;
        float sinceBlow = 1000; // seconds
        Debt blow, warning;
        std::string words; // that he said
        Doubts doubts;
    };
    struct Shot
    {
        Vec3 start, place;
        Doubts doubts;
    };
    template <class Fighter>
    void LookAt(const std::vector<Fighter*>& fighters, std::map<int, Known>& known, float seconds);
    void LookAtShots(float seconds);
    bool IsShotAt(Vec3 place) const;
    void Forget();

    Breaches& breaches;
    GameProcess& battle;
    ScreenSight screen;
    PaidWatch paid;
    Doubts screenDoubts;
    float time = 0; // of the battle, at the last look
    std::map<int, Known> soldiers, foes;
    std::map<const Arrow*, Shot> shots;
    struct Landing
    {
        Vec3 place;
        float time; // of the battle
    };
    std::vector<Landing> landings; // of the last moments
};
