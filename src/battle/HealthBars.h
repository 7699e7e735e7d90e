#pragma once

#include <vector>

class Camera;
class Enemy;
class Unit;

// The health bars of those who stand close make room for each other, and for the heads behind them. All of a bar is
// seen, also of a great foe at the side of the picture. In each frame.
void SpreadHealthBars(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies, const Camera& view);
