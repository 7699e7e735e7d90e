/*
 * Registers the game, then plays three watched days with each of four seeds and expects that no
 * rule was breached on the way.
 */
#include "Arguments.h"
#include "Play.h"
#include "app/Register.h"
#include "engine/core/Log.h"

#include <gtest/gtest.h>

TEST(WatchedJourneys, KeepTheRules)
{
    RegisterGame();
    const LogCapture quiet;
    Arguments arguments;
    arguments.watches = true;
    arguments.days = 3;
    for (const int seed : {1, 2, 3, 4}) // the last one begins with the lessons
    {
        const Play play(seed, arguments);
        EXPECT_TRUE(play.breaches.IsEmpty()) << play.breaches.Text();
    }
}
