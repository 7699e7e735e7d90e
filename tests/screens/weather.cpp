/*
 * Steps the weather view through rain and wind, and checks its drops, its sounds and how it
 * follows the shared explore state.
 */
#include "screens/WeatherView.h"

#include "engine/core/Host.h"
#include "engine/core/Type.h"
#include "engine/draw/Particles.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Widget.h"
#include "framework/SoundManager.h"
#include "runstate/ExploreState.h"

#include <gtest/gtest.h>

TEST(Weather, IsSeenAndHeardUntilItEnds)
{
    Host host;
    SoundManager::instance().Init();
    auto& weather = Object::Create("weather", &Canvas())->Add<WeatherView>();
    const ParticleSystem& rain = *weather.object->Find("rain")->Get<ParticleSystem>();
    host.Step(50);
    EXPECT_EQ(rain.Count(), 0);

    weather.Show(eWeather::RAIN);
    host.Step(100);
    EXPECT_GT(rain.Count(), 50);
    EXPECT_TRUE(Audio::IsLooping("Rain"));
    weather.Show(eWeather::WIND);
    // The sound changes at once, while drops already in the air fall on; so they are counted 40
    // steps later.
    EXPECT_TRUE(Audio::IsLooping("WindAmb") && !Audio::IsLooping("Rain"));
    host.Step(40);
    EXPECT_EQ(rain.Count(), 0) << "no drop falls for longer than 0.7 s";
}

TEST(Weather, FollowsTheRun)
{
    Host host;
    SoundManager::instance().Init();
    // Explore() outlives the test, so it is emptied before and after.
    Explore() = {};
    auto& weather = Object::Create("weather", &Canvas())->Add<WeatherView>();
    Explore().weather = eWeather::RAIN;
    host.Step(1);
    EXPECT_TRUE(weather.viewRain);
    Explore().hideWeather = true;
    host.Step(1);
    EXPECT_FALSE(weather.viewRain);

    Explore().hideWeather = false;
    host.Step(1);
    Explore().phase = Phase::March;
    Explore().marchIsShown = true;
    Explore().weather = eWeather::NORMAL;
    // On the march the rain stops late: it is still seen after 20 steps and gone after 60.
    host.Step(20);
    EXPECT_TRUE(weather.viewRain) << "the party walks out of it";
    host.Step(40);
    EXPECT_FALSE(weather.viewRain);
    Explore() = {};
}
