#include "explore/RunEnd.h"

bool RunEnd::RequestCheckGameOver_NoUnit() { return false; }
void RunEnd::GameOver_Battle() {}
void RunEnd::GameClear() {}
