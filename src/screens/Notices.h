#pragma once

#include "engine/core/Component.h"

struct OriginalGameData_Achievement;

// What the player is told between two encounters, one after another: titles and relics, achievements, soldiers for whom
// there is no room. Each queue has one runner. It stands on the journey's object, and ends with it.
class Notices : public Component
{
public:
    static inline Notices* sInstance = nullptr; // null without a journey: then nobody is told

    static bool ShowAppellation();             // the oldest of titles and relics; false: there is none
    static RoutineHandle ViewNewAchievement(); // the achievements just cleared; ends when all were told
    static void ViewNewAchievementUpgradeAfter() { ViewNewAchievement(); }
    static bool RefreshNewUnitAndDiscard(bool closeWindowStoryEncounter); // true: the player must choose first
    static Routine coNewAchievement();                                    // the same where no journey is
    static bool IsShown();                                                // any of them, or it comes next
    static bool CoversScreen(); // the same without achievements: below those all can be pressed

    void OnCreate() override;
    void OnDestroy() override;

private:
    static void ShowAchievement(const OriginalGameData_Achievement& row);
    static bool IsAchievementShown();
    Routine coRefreshNewUnitAndDiscard();

    RoutineHandle achievements, discards; // the runners
    bool closesStory = false;             // somebody who waits for the discards wants the story to go on
};
