#include "battle/BattleHost.h"

static BattleHost nobody;
static BattleHost* current = &nobody;

BattleHost& BattleHostNow() { return *current; }

void SetBattleHost(BattleHost* host) { current = host ? host : &nobody; }
