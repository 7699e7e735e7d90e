#pragma once

#include "engine/core/Ref.h"
#include "gamedata/RowModel.h"

class GameProcess;
class SpriteRange;
class Unit;

// A ring that closes round the shield's button, and on the ground about who could parry. When it touches, shields go
// up; those that are up already are raised anew.
class ParryRing
{
public:
    void Follow(GameProcess& battle, bool isFightOn); // what comes near, for a frame
    float Seconds() const { return now.seconds; }     // until it has closed; kFarthest: there is none
    void NoteVain(const GameProcess& battle) const;   // shields went up, and threw nothing back
    const SpriteRange* OnGround() const { return onGround.Get(); }

private:
    struct Closing
    {
        Ref<const Unit> unit; // who could parry
        float seconds = kFarthest;
        float lost = 0; // seconds since it has looked as if nobody could
    };
    class Choice;

    Closing Next(const GameProcess& battle) const;
    void Close(Closing next, bool canWait);
    void ShowOnGround(GameProcess& battle, const Unit* unit, float scale, float alpha); // null: it is gone

    Closing now;
    Ref<SpriteRange> onGround;
};
