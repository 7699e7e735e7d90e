/*
 * Pins down the geometry, grid and colour helpers at their edge cases, and checks that a singleton
 * is made once even when several threads ask for it together.
 */
#include "framework/Common.h"
#include "framework/Singleton.h"

#include <gtest/gtest.h>
#include <thread>

TEST(Common, AnglesTurnCounterClockwiseAndSurviveZeroVectors)
{
    EXPECT_FLOAT_EQ(Common::GetAngleBetween3DVector({1, 0}, {0, 1}), 90);
    // The angle runs from 0 to 360, so a quarter turn clockwise is 270 and not -90.
    EXPECT_FLOAT_EQ(Common::GetAngleBetween3DVector({0, 1}, {1, 0}), 270);
    EXPECT_EQ(Common::GetAngleBetween3DVector({0, 0}, {1, 0}), 0);
    EXPECT_EQ(Common::GetAngleBetween3DVector({0.1f, 0.3f}, {0.1f, 0.3f}), 0);
    // The direction goes from the first point to the second, here (-1, 0), which is 180 degrees.
    EXPECT_FLOAT_EQ(Common::GetAngle({1, 1}, {0, 1}), 180);
}

TEST(Common, LinesColoursAndOrder)
{
    EXPECT_EQ(Common::GetLine(0, 0, 3, 1), (std::vector<Common::Cell>{{0, 0, 0}, {1, 0, 0}, {2, 1, 0}, {3, 1, 0}}));
    EXPECT_EQ(Common::GetLine(2, 2, 2, 2).size(), 1u);
    EXPECT_EQ(Common::GetSortingOrder(0.5f, 2), -999);
    EXPECT_EQ(Common::ColorToHex(Common::HexToColor("FF8000")), "FF8000");
}

static std::atomic<int> made = 0;
class OnlyOne : public Singleton<OnlyOne>
{
    friend class Singleton<OnlyOne>;
    OnlyOne() { ++made; }
};

TEST(Singleton, IsMadeOnceByAllThreadsAndAnewAfterDispose)
{
    std::vector<std::thread> threads;
    std::atomic<OnlyOne*> seen = nullptr;
    for (int i = 0; i < 8; ++i)
        threads.emplace_back([&] {
            // Each thread leaves its address and compares the one it finds, so a second instance
            // would show up as a mismatch.
            OnlyOne* before = seen.exchange(&OnlyOne::Instance());
            EXPECT_TRUE(!before || before == &OnlyOne::Instance());
        });
    for (std::thread& thread : threads)
        thread.join();
    EXPECT_EQ(made, 1);
    OnlyOne::Dispose();
    OnlyOne::Instance();
    EXPECT_EQ(made, 2);
    OnlyOne::Dispose();
}
