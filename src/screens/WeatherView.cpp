/*
 * Shows the weather of the run as particles and plays the matching sounds. Each frame Update fits
 * the window to battle or march, follows the weather in ExploreState and then settles the ambient
 * sound. The view flags set by Rain, Wind and Evil link the two halves: the sounds are chosen from
 * them. Hiding an effect only moves it away and leaves its flag and sound alone.
 */
#include "screens/WeatherView.h"

#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Widget.h"
#include "framework/SoundManager.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "screens/march/MarchManager.h"

static ParticleSystem* Put(Object* parent, const char* recipe)
{
    auto& effect = Object::Create(recipe, parent)->Add<ParticleSystem>();
    effect.SetRecipe(recipe);
    // The effect is stopped here, so nothing falls or blows until Switch or Wind2 plays it.
    effect.Stop(true, true);
    return &effect;
}

void WeatherView::OnCreate()
{
    sInstance = this;
    window = &object->GetOrAdd<Panel>();
    window->clips = true;
    window->SetSize(kCanvas);
    // Both winds hang on one parent, so WindHide moves them together.
    pparent_Wind = Object::Create("winds", object);
    particle_Rain = Put(object, "rain");
    particle_Wind = Put(pparent_Wind, "wind");
    particle_Wind2 = Put(pparent_Wind, "wind_2");
    particle_Evil = Put(object, "evil");
}

void WeatherView::OnDestroy()
{
    // A newer view may have taken over sInstance already; it must not be cleared by the old one's
    // end.
    if (sInstance == this)
        sInstance = nullptr;
}

void WeatherView::Update()
{
    ShowWindow();
    Follow();
    // Comes after Follow, which may change the view flags that this reads.
    RefreshAmbSound();
}

static bool IsFighting() { return GameProcess::sInstance && GameProcess::sInstance->object->IsActive(); }

// What a battle has kept out of its field comes back after it, and its gusts end.
void WeatherView::ShowWindow()
{
    constexpr Vec2 kMarchAt{0, 310};
    const bool isFighting = IsFighting();
    // Goes on only in the frame where a battle begins or ends. The sizes and offsets below are
    // therefore not set again in between.
    if (std::exchange(wasFighting, isFighting) == isFighting)
        return;
    window->SetSize(isFighting ? kCanvas : MarchManager::kSize);
    window->SetOffset(isFighting ? Vec2{} : kMarchAt);
    for (const auto hide : {&WeatherView::RainHide, &WeatherView::WindHide, &WeatherView::EvilHide})
        if (!isFighting)
            (this->*hide)(false);
    if (!isFighting)
        Wind2(false);
}

// The party walks out of rain and wind.
void WeatherView::Follow()
{
    constexpr float kClearingUp = 0.7f;
    const ExploreState& now = Explore();
    const eWeather weather = now.hideWeather ? eWeather::NORMAL : now.weather;
    if (weather == followed)
        return;
    // Only a change from rain or wind to normal weather can be delayed. Evil, and any change to
    // another weather, is followed at once.
    const bool walksOut = weather == eWeather::NORMAL && followed != eWeather::EVIL && now.movingSiteScreenEffect();
    // Counts the time walked: with frames of 0.25 s it waits at 0.25 and 0.5 and clears at 0.75.
    // If the walking effect ends earlier, walksOut turns false and the new weather shows in that
    // same frame.
    clearingUp = walksOut ? clearingUp + DeltaTime() : 0;
    if (walksOut && clearingUp < kClearingUp)
        return;
    clearingUp = 0;
    // followed is set together with the view, so Show runs once for each change and not each
    // frame.
    Show(followed = weather);
}

// ---- seen --------------------------------------------------------------------------------------------------------

void WeatherView::Show(eWeather weather)
{
    Rain(weather == eWeather::RAIN);
    Wind(weather == eWeather::WIND);
    Evil(weather == eWeather::EVIL);
    RefreshWeatherSound();
}

// What is in the air when an effect ends is gone after some seconds.
static void Switch(ParticleSystem& effect, bool on, float longest)
{
    // Switching on starts the effect afresh. Switching off ends the emission and leaves the
    // particles in the air at most the given seconds: 0.7 for rain, 5 for wind and evil.
    effect.SetLoops(on);
    effect.SetEmits(on);
    if (on)
    {
        effect.Stop();
        effect.Play();
    }
    else
        effect.CutRemainingLife(longest);
}

void WeatherView::Rain(bool on) { Switch(*particle_Rain, viewRain = on, 0.7f); }
void WeatherView::Wind(bool on) { Switch(*particle_Wind, viewWind = on, 5); }
void WeatherView::Evil(bool on) { Switch(*particle_Evil, viewEvil = on, 5); }

void WeatherView::Wind2(bool on)
{
    // Repeated calls with the same value do nothing, so a gust that is blowing isn't started
    // again.
    if (std::exchange(doWind2, on) == on)
        return;
    particle_Wind2->SetLoops(on);
    particle_Wind2->SetEmits(on);
    if (on)
        particle_Wind2->Play();
}

static constexpr float kOutOfView = 1000000;

void WeatherView::RainHide(bool hide) { particle_Rain->object->SetLocalX(hide ? kOutOfView : 0); }
void WeatherView::WindHide(bool hide) { pparent_Wind->SetLocalY(hide ? kOutOfView : 0); }
void WeatherView::EvilHide(bool hide) { particle_Evil->object->SetLocalX(hide ? kOutOfView : 0); }

// ---- heard -------------------------------------------------------------------------------------------------------

static void Sound(const char* name, bool on, bool& plays, float fade)
{
    // A loop starts only if it isn't playing yet, so showing the same weather again doesn't
    // restart it. The stop is sent on each call with on false.
    if (!on)
        SoundManager::instance().PlayStopSound(name);
    else if (!plays)
        SoundManager::instance().PlayLoopingSound(name, fade);
    plays = on;
}

void WeatherView::RefreshWeatherSound()
{
    Sound("Rain", viewRain, play_viewRain, 1);
    Sound("WindAmb", viewWind, play_viewWind, 0.5f);
}

// Where a chapter begins and ends it is silent.
void WeatherView::RefreshAmbSound()
{
    const ExploreState& now = Explore();
    const PlayData_SiteInArea* site = now.currentSite;
    const bool isQuiet = !viewRain && !viewWind && !viewEvil && !now.hideWeather;
    // The way needs a site after the current one and one before it. In chapter 1 the first site
    // counts as well, so the sound can play there from the start.
    const bool isOnTheWay = site && site->nextSite && (site->prevSite || ReadRun()->chapter == 1);
    // Compared with the last state because this runs each frame; otherwise Sound would send a stop
    // in each silent frame.
    if (const bool plays = isQuiet && isOnTheWay && !IsFighting(); plays != play_NormalAmb)
        Sound("NormalAmb", plays, play_NormalAmb, 1);
}
