#pragma once

#include "battle/BattleStage.h"

#include <gtest/gtest.h>

#include <cmath>

// A test that fights battles.
class BattleFixture : public testing::Test, public BattleStage
{
protected:
    void Seconds(float seconds) { host->Step(static_cast<int>(std::lround(seconds * 50))); }

    bool IsMenuShown() const override { return isMenuOpen; }
    bool isMenuOpen = false; // the battle stands still
};
