#pragma once

#include "engine/core/Ref.h"

#include <vector>

class Enemy;
class TextInfo;
class Unit;

// Of those who fight one says something at a time: whose blow comes next, if there is one. His words and the names of
// the fallen make room for each other and for the health bars. In each frame.
void SpreadFieldTexts(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies,
                      const std::vector<Ref<TextInfo>>& fallen);
