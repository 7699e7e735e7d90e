#include "AnyFight.h"
#include "Breaches.h"
#include "app/Register.h"
#include "engine/core/Log.h"
#include "gamedata/GameDataManager.h"

#include <gtest/gtest.h>

#include <algorithm>

// Rules that the game doesn't keep yet
static constexpr const char* kOpen[] = {
    "A charge ends",
    "A fallen foe is gone in a moment",
    "A foe goes to whom he fights",
    "Behind his shield nobody strikes",
    "Behind his shield nobody walks",
    "Blows take their time",
    "Foes don't stand in one place",
    "Foes fight in the picture",
    "Nobody aims at a foe who can't be seen while others can",
    "Nobody moves faster than he can walk",
    "Nobody strikes a foe who can't be seen while others can",
    "Shields are lowered when the order ends",
    "Shots stay about the field",
    "Soldiers don't stand in one place",
    "Soldiers fight on the ground that is seen",
    "The colour of a hit fades",
    "The fallen and the stunned strike nobody",
    "Who can't burn doesn't",
    "Who charges isn't held up",
    "Who has a foe goes to him",
    "Who may walk can",
};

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
    for (const char* rule : kOpen)
        breaches.Forget(rule);
    EXPECT_TRUE(breaches.IsEmpty()) << breaches.Text();
}
