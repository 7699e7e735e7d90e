#pragma once

#include "battle/BattleStage.h"
#include "framework/BaseWindow.h"
#include "framework/WindowManager.h"

#include <gtest/gtest.h>

#include <cmath>

// A test that fights battles.
class BattleFixture : public testing::Test, public BattleStage
{
protected:
    void Seconds(float seconds) { host->Step(static_cast<int>(std::lround(seconds * 50))); }

    // A window for which the battle waits
    void OpenMenu(bool on)
    {
        if (!WindowManager::instance)
            Object::Create("windows")->Add<WindowManager>();
        if (!Menu::sInstance)
            Object::Create("menu", WindowManager::instance->object)->Add<Menu>();
        Menu::sInstance->object->SetActive(on);
    }

private:
    struct Menu : BaseWindow<Menu>
    {
        static constexpr bool kHoldsBattle = true;
    };
};
