#pragma once

#include "engine/core/Ref.h"

#include <vector>

class Enemy;
class TextInfo;
class Unit;

// The words over those who fight, and the names of the fallen, make room for each other and for the health bars. What
// several would say at once is said once. In each frame.
void SpreadFieldTexts(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies,
                      const std::vector<Ref<TextInfo>>& fallen);
