#pragma once

class GameProcess;

// Fights a battle as somebody does who watches the field and does what the screen suggests. Acts twice a second.
class BattlePlayer
{
public:
    explicit BattlePlayer(GameProcess& battle) : battle(battle) {}

    void Act();

    bool sendsWoundedBack = true; // whoever has fled from this fight before must win it now

private:
    bool ArrowsFly() const;
    bool MeetsGreatFoe() const;
    void SendWoundedBack();
    bool CallSomebody();
    void UseSkills();
    void UseRelics();

    GameProcess& battle;
};
