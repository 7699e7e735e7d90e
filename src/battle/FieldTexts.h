#pragma once

#include <vector>

class Enemy;
class Unit;

// The words over those who fight make room for each other, and for the health bars. In each frame.
void SpreadFieldTexts(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies);
