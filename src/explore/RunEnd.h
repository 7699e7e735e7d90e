#pragma once

#include "engine/core/Routine.h"

#include <string>
#include <vector>

class Journey;

// The end of a run: lost, or cleared.
class RunEnd
{
public:
    explicit RunEnd(Journey& journey) : journey(journey) {}

    bool RequestCheckGameOver_NoUnit(); // true: nobody is left
    void GameOver_Battle();
    void GameClear();

private:
    void GameOver(const char* logTitle);
    Routine coViewGetNewAchievementInGameClear(std::vector<std::string> messages);

    Journey& journey;
};
