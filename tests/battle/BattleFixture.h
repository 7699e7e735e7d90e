#pragma once

#include "battle/BattleStage.h"

#include <gtest/gtest.h>

// A test that fights battles.
class BattleFixture : public testing::Test, public BattleStage
{};
