#include "battle/BattleHost.h"

static BattleHost* current = nullptr;

BattleHost& BattleHostNow()
{
    static BattleHost nobody;
    return current ? *current : nobody;
}

void SetBattleHost(BattleHost* host) { current = host; }
