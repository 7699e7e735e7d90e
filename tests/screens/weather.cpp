#include "screens/WeatherView.h"

#include "engine/core/Host.h"
#include "engine/core/Type.h"
#include "engine/draw/Particles.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Widget.h"
#include "framework/SoundManager.h"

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
    EXPECT_TRUE(Audio::IsLooping("WindAmb") && !Audio::IsLooping("Rain"));
    host.Step(40);
    EXPECT_EQ(rain.Count(), 0) << "no drop falls for longer than 0.7 s";
}
