#pragma once

#include <cstddef>
#include <string>

class GameProcess;

// When somebody does what he can do: as soon as he can, when it fits, once he is in need, or never.
enum class When { Never, AtOnce, Fitting, InNeed };

// Fights a battle in a player's place.
class BattlePlayer
{
public:
    static constexpr float kSecondsBetweenOrders = 0.5f;
    enum class Manner {
        NoOrders,
        Reserves, // calls them, and does nothing else
        Charges,  // and nothing else
        Hurries,  // calls everybody, spends what there is, charges, and never raises a shield
        Plays, // does what the screen suggests: shields against arrows, charges and slabs, else now and then a charge
        Leaves // plays until everybody may leave by the button; from a great foe nobody runs
    };
    BattlePlayer(GameProcess& battle, Manner manner) : battle(battle), manner(manner) {}

    void Act();

    bool sendsWoundedBack = true;  // whoever has fled from this fight before must win it now
    When reserves = When::Fitting; // called by who plays: fitting while the foes are more
    int answers = 0;               // orders that something called for, until now: not the charges now and then

private:
    void Hurry();
    void Play();
    void Charge(int everyTurns);
    bool ArrowsFly() const;
    bool HeavyBlowComes() const;
    bool CanParry() const;
    bool MeetsGreatFoe() const;
    bool IsInNeed() const;
    bool WantsReserves() const;
    bool MayLeave() const;
    void SendWoundedBack();
    bool CallSomebody();
    void UseSkills(std::size_t foesWorthAnArrow);
    void Use(const std::string& skill);
    void UseRelics();

    GameProcess& battle;
    Manner manner;
    int turn = 0;
};
