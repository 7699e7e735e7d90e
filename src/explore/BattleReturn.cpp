#include "explore/BattleReturn.h"

void BattleReturn::EndBattle(const BattleOutcome&) {}
