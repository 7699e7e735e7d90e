#pragma once

#include "engine/core/EnumNames.h"

#include <optional>

NAMED_ENUM(eResume_Condition, NONE, TouchUIButton, Rush, ReadyEnemyArrow, ArrowEnd, SkillCoolTime, WIN, SkillArrowEnd,
           ParryingAble_Monster, ParryingAble_Arrow, DamageUnit, TouchUI2Button)
NAMED_ENUM(ePlay_Condition, NONE, SHIELD, ATTACK)

// What a page of the tutorial does to the game around it.
struct TutorialPage
{
    bool noViewSkipButton = false, pausePlaying = true;
    float resume_Time = -1; // real seconds after which the page turns by itself
    bool resume_AnyScreenTouch = false;
    eResume_Condition resume_Condition{}; // the event that turns it
    ePlay_Condition play_Condition{};     // the order under which it is shown at all
    bool unitListMarchManagerViewOff = false, unitListMarchManagerViewOn = false;
    float resume_DelayTime = 0;
};

// What battle and screens heed of the tutorial. TutorialManager writes it; without one the tutorial is off.
struct TutorialState
{
    // Its battles and what follows them belong to one journey, the rest comes in whatever journeys follow.
    enum Stage : int { kOff = -1, kBattles, kAfterBattles, kRest };
    int tutorialIdx = kOff; // one of them
    std::optional<TutorialPage> currentPage;
    bool waitsForMoment = false; // what its page is about can't be seen yet, or isn't of use now: the fight must go on
    bool WaitEndGame = false;
    bool noViewSkipButton = false;

    bool isInLessons() const { return tutorialIdx == kBattles || tutorialIdx == kAfterBattles; }
    bool lostFightsComeAgain() const { return isInLessons(); }
    bool pause() const { return currentPage && currentPage->pausePlaying && !waitsForMoment; }
    bool viewSkipButton() const { return currentPage && tutorialIdx == kBattles && !noViewSkipButton; }
    bool WaitsFor(eResume_Condition event) const { return currentPage && currentPage->resume_Condition == event; }
    bool NeedCheckParryingAble_Monster() const { return WaitsFor(eResume_Condition::ParryingAble_Monster); }
    bool NeedCheckParryingAble_Arrow() const { return WaitsFor(eResume_Condition::ParryingAble_Arrow); }
};

extern TutorialState tutorialState;
inline TutorialState& Tutorial() { return tutorialState; }
