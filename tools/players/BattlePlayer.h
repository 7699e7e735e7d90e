#pragma once

class GameProcess;

// Fights a battle as somebody does who watches the field and does what the screen suggests. Acts twice a second.
class BattlePlayer
{
public:
    explicit BattlePlayer(GameProcess& battle) : battle(battle) {}

    void Act();

private:
    bool ArrowsFly() const;
    void SendWoundedBack();
    bool CallSomebody();
    void UseSkills();

    GameProcess& battle;
};
