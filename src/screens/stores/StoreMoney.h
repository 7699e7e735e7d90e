#pragma once

#include "gamedata/CostType.h"

class Sprite;
struct OriginalGameData_Unit;

// Money is what stores trade in. Where a row names anything else there is nothing to pay.
int HeldOf(eCostType money);
bool HasPrice(eCostType money, int price);
void Pay(eCostType money, int price); // below 0: the run receives it
int PriceOf(const OriginalGameData_Unit& soldier, eCostType money);
void ShowCoin(Sprite* sign, eCostType money); // beside a price; the sign may be missing
