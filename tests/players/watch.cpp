#include "AnyFight.h"
#include "Breaches.h"
#include "app/Register.h"
#include "engine/core/Log.h"
#include "gamedata/GameDataManager.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(WatchedFights, KeepTheRules)
{
    constexpr int kEvery = 3; // stage
    constexpr float kLongest = 25;
    RegisterGame();
    const LogCapture quiet;
    GameDataManager::Instance().AllLoadGameDataTable(true);
    std::vector<std::string> stages;
    for (const auto& [id, row] : GameDataManager::Instance().stageDict)
        stages.push_back(id);
    Breaches breaches;
    for (std::size_t i = 0; i < stages.size(); i += kEvery)
        AnyFight(stages[i], static_cast<int>(i)).Watch(breaches, kLongest);
    EXPECT_TRUE(breaches.IsEmpty()) << breaches.Text();
}
