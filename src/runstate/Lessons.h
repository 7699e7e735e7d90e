#pragma once

#include <string_view>

// The battles that teach, in their order
inline constexpr const char* kLessons[] = {"tutorial_a_1", "tutorial_a_2", "tutorial_a_3"};
bool IsLesson(std::string_view stageID);

// A lesson is neither won nor lost, and a fight that comes again hasn't happened: nobody died in it, nobody was beaten,
// and nothing tells of it.
bool FightCounts(std::string_view stageID, bool win);
