#pragma once

#include <vector>

class Enemy;
class Unit;

// The health bars of those who stand close make room for each other, and for the heads behind them. In each frame.
void SpreadHealthBars(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies);
