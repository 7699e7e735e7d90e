#pragma once

class GameProcess;

// What is reported of the battles of a journey, if the player lets it be counted: how the party begins and ends them,
// and who has hurt it.
struct BattleEvents
{
    static void Log_FireBase_BattleStart(const GameProcess& battle);
    static void Log_FireBase_BattleResult(const GameProcess& battle, bool win);
};
