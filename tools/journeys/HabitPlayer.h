#pragma once

#include "../players/BattlePlayer.h"

// What somebody does in every fight, whoever comes.
struct Habit
{
    enum Shields { Down, AtALook, WithTheRing };

    const char* name;
    When fire = When::AtOnce, thunder = When::AtOnce, reserves = When::AtOnce;
    Shields shields = Down;
    bool charges = false;   // at those who shoot or help from behind, while nobody else charges
    bool sendsBack = false; // the wounded
};

// Fights by one habit, and looks up only every two to three seconds.
class HabitPlayer
{
public:
    HabitPlayer(GameProcess& battle, const Habit& habit) : battle(battle), habit(habit) {}

    void Pass(float seconds); // between his looks he sees no more than the ring round the shields

    int fires = 0, thunders = 0, potions = 0; // used until now

private:
    void Look();
    void SeeField();
    void ChooseStance();
    void SendWoundedBack();
    void CallReserves();
    void UseSkills();
    bool Use(const std::string& skill);
    bool ShieldsAreUp() const;
    bool CanParry() const;

    GameProcess& battle;
    const Habit& habit;
    float untilLook = 1.5f;

    // What he saw at the last look
    int foes = 0, charging = 0, behind = 0, unburnt = 0;
    float untilCharge = 0; // seconds until the first one arrives
    float health = 1;      // of the band, the reserves aside
    bool arrowsFly = false, isSomebodyLow = false;
};
