#pragma once

#include "Question.h"

#include <string>
#include <vector>

class GameProcess;
class UISkillInfo;
class UIUnitInfo;

// The battle as a whole, and what its buttons show.
class ScreenSight
{
public:
    explicit ScreenSight(GameProcess& battle);

    void Look(float seconds); // after each frame, which took so long

    std::string Who() const;
    std::string How() const;

    GameProcess& battle;
    std::vector<UIUnitInfo*> orders;
    std::vector<UISkillInfo*> potions;
    float stoodStill = 0; // seconds, though no window was open
    float unhurt = 0;     // seconds of the battle in which nobody lost or won health

private:
    float time = 0;
    int health = 0; // of all
};

std::span<const Question<ScreenSight>> QuestionsOfScreen();
