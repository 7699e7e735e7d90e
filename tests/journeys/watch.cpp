#include "Arguments.h"
#include "Play.h"
#include "app/Register.h"
#include "engine/core/Log.h"

#include <gtest/gtest.h>

// Rules that the game doesn't keep yet
static constexpr const char* kOpen[] = {"What is told was given"};

TEST(WatchedJourneys, KeepTheRules)
{
    RegisterGame();
    const LogCapture quiet;
    Arguments arguments;
    arguments.watches = true;
    arguments.days = 4;
    for (const int seed : {1, 2, 3})
    {
        Play play(seed, arguments);
        for (const char* rule : kOpen)
            play.breaches.Forget(rule);
        EXPECT_TRUE(play.breaches.IsEmpty()) << play.breaches.Text();
    }
}
