#include "units/Gait.h"

#include <gtest/gtest.h>

#include <functional>

// What a second of steps looks like. Each is one of 0.02 seconds.
struct Course
{
    const char* name;
    std::function<float(int step)> way;   // to the right, in units
    std::function<float(int step)> toFoe; // the same
    std::function<bool(int step)> fights;
    bool walks, looksLeft; // in the end
    int mostChanges;       // of both
};
class Gaits : public testing::TestWithParam<Course>
{};

static float No(int) { return 0; }
static float Ahead(int) { return 90; }
static bool Never(int) { return false; }
static bool Always(int) { return true; }

TEST_P(Gaits, ShowWhereHeReallyGoes)
{
    const Course& course = GetParam();
    Gait gait;
    float place = 0;
    bool looksLeft = false;
    int changes = 0;
    for (int step = 0; step < 50; ++step)
    {
        place += course.way(step);
        const bool walked = gait.Walks(), lookedLeft = looksLeft, fights = course.fights(step);
        gait.Note({place, 0}, 64, fights, 0.02f);
        looksLeft = gait.Turn(looksLeft, course.toFoe(step), fights);
        changes += (walked != gait.Walks()) + (lookedLeft != looksLeft);
    }
    EXPECT_EQ(gait.Walks(), course.walks);
    EXPECT_EQ(looksLeft, course.looksLeft);
    EXPECT_LE(changes, course.mostChanges);
}

INSTANTIATE_TEST_SUITE_P(
    , Gaits,
    testing::Values(
        Course{"HeldUp", [](int step) { return step < 20 ? 1.28f : 0.18f; }, Ahead, Never, false, false, 2},
        Course{"ShiftsHisFeet", [](int) { return 0.2f; }, No, Never, false, false, 0},
        Course{"StepByStep", [](int step) { return step % 8 < 4 ? 1.28f : 0; }, Ahead, Never, true, false, 1},
        Course{"AtTheLimitOfHisReach", [](int step) { return step % 10 < 3 ? 1.28f : 0; }, Ahead,
               [](int step) { return step % 10 >= 3; }, false, false, 0},
        Course{"AfterAFoeWhoGivesWay", [](int step) { return step % 12 < 7 ? 1.28f : 0; }, Ahead,
               [](int step) { return step % 12 >= 7; }, true, false, 4},
        Course{"RoundOthers", [](int) { return -1.28f; }, Ahead, Never, true, true, 2},
        Course{"ShovedAsHeFights", [](int) { return -1.28f; }, Ahead, Always, true, false, 1},
        Course{"BetweenTwoFoes", No, [](int step) { return step % 6 < 3 ? 60.0f : -60.0f; }, Always, false, false, 0},
        Course{"PutElsewhere", [](int step) { return step == 48 ? 300.0f : 0; }, No, Never, false, false, 0}),
    [](const auto& course) { return course.param.name; });
