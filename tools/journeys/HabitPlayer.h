#pragma once

#include "../players/BattlePlayer.h"
#include "gamedata/Fighters.h"

#include <optional>

// What somebody does in every fight, whoever comes.
struct Habit
{
    // The last four see the ring and nothing else: they press once too early and once in time; hold the battle with the
    // choice of arrows until it touches; or press one button at every glance.
    enum Shields { Down, AtALook, WithTheRing, TwiceForTheRing, InSlowMotion, Hammered, SwordHammered };

    static constexpr int kGlance = 12; // frames

    const char* name;
    When fire = When::AtOnce, thunder = When::AtOnce, reserves = When::AtOnce;
    Shields shields = Down;
    bool charges = false;                         // at those who shoot or help from behind, while nobody else charges
    bool sendsBack = false;                       // the wounded
    int glance = kGlance;                         // until he can do something again
    std::optional<BattlePlayer::Manner> manner{}; // instead of all this
};

// Fights by one habit, and looks up only every two to three seconds.
class HabitPlayer
{
public:
    HabitPlayer(GameProcess& battle, const Habit& habit) : battle(battle), habit(habit)
    {
        if (habit.manner)
            simple.emplace(battle, *habit.manner);
    }

    void Pass(float seconds); // between his looks he sees no more than the ring round the shields
    bool Hammers() const { return habit.shields >= Habit::Hammered; }

    int fires = 0, thunders = 0, potions = 0; // used until now

private:
    void Look();
    void SeeField();
    void ChooseStance();
    void Order(eUnitState_Type stance);
    void SendWoundedBack();
    void CallReserves();
    void UseSkills();
    bool Use(const std::string& skill);
    void FollowRing();
    void PressTwice();
    void WaitInSlowMotion();
    bool SeesRing() const;
    bool ShieldsAreUp() const;
    bool CanParry() const;

    GameProcess& battle;
    const Habit& habit;
    std::optional<BattlePlayer> simple; // who follows a manner
    float untilLook = 1.5f;
    bool sawRing = false;

    // What he saw at the last look
    int foes = 0, charging = 0, behind = 0, unburnt = 0;
    float untilCharge = 0; // seconds until the first one arrives
    float health = 1;      // of the band, the reserves aside
    bool arrowsFly = false, isSomebodyLow = false;
};
