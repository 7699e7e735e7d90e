#pragma once

#include "Question.h"
#include "engine/core/Ref.h"

#include <string>
#include <vector>

class Enemy;
class GameProcess;
class UISkillInfo;
class UIUnitInfo;

// The battle as a whole, and what its buttons show.
class ScreenSight
{
public:
    explicit ScreenSight(GameProcess& battle);

    void Look(float seconds);   // after each frame, which took so long
    bool HasRingClosed() const; // the one that tells when to raise the shields

    std::string Who() const;
    std::string How() const;

    GameProcess& battle;
    std::vector<UIUnitInfo*> orders;
    std::vector<UISkillInfo*> potions;
    float stoodStill = 0; // seconds, though no window was open
    float unhurt = 0;     // seconds of the battle in which nobody lost or won health
    int ringsInVain = 0;  // in a row, that were shown and went without closing, though shields could be raised
    float owesFoes = 0;   // seconds since somebody called the next wave, and nobody came
    float owesParry = 0;  // seconds of it since shields went up as the ring had closed, and threw nothing back

private:
    void LookAtRing();
    void LookAtShields(float passed);
    void LookAtCalls(float passed);

    float time = 0;
    int health = 0, parries = 0; // of all
    Ref<const Enemy> caller;     // whose call is nearly over
    int foes = 0;                // that there were until then
    bool ringWasShown = false, ringHadClosed = false, shieldsWereUp = false;
};

std::span<const Question<ScreenSight>> QuestionsOfScreen();
