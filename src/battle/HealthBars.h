#pragma once

#include <vector>

class Camera;
class Enemy;
class Unit;

// How much higher a bar of this thickness rests than an ordinary one: that of a great foe clear of his crown.
float RestOfHealthBar(float thickness);

// The health bars of those who stand close make room for each other, and for the heads behind them. All of a bar is
// seen, also of a great foe at the side of the picture. In each frame.
void SpreadHealthBars(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies, const Camera& view);
