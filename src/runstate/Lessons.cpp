#include "runstate/Lessons.h"

#include "runstate/TutorialState.h"

#include <algorithm>

bool IsLesson(std::string_view stageID) { return std::ranges::count(kLessons, stageID) > 0; }

bool FightCounts(std::string_view stageID, bool win)
{
    return !IsLesson(stageID) && (win || !Tutorial().lostFightsComeAgain());
}
