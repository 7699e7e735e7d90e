#pragma once

#include "engine/core/Component.h"
#include "gamedata/Weather.h"

class Panel;
class ParticleSystem;

// The weather as it is seen and heard, on the march and in battles. It follows the run's weather; what others switch by
// hand stays until that changes.
class WeatherView : public Component
{
public:
    static inline WeatherView* sInstance = nullptr; // null while its scene isn't loaded

    void Show(eWeather weather); // with its sound, and without the others
    void Rain(bool on);
    void Wind(bool on);
    void Evil(bool on);
    void Wind2(bool on); // gusts
    void RefreshWeatherSound();
    void RefreshAmbSound(); // of a quiet night on the road

    // Out of view for a while; they go on.
    void RainHide(bool hide);
    void WindHide(bool hide);
    void EvilHide(bool hide);

    bool viewRain = false, viewWind = false, viewEvil = false;

    void OnCreate() override;
    void Update() override;
    void OnDestroy() override;

private:
    void Follow();
    void ShowWindow(); // through which it is seen: the march, or the whole field of a battle

    Panel* window = nullptr;
    bool wasFighting = true;
    ParticleSystem *particle_Rain = nullptr, *particle_Wind = nullptr, *particle_Wind2 = nullptr,
                   *particle_Evil = nullptr;
    Object* pparent_Wind = nullptr;
    bool doWind2 = false;
    bool play_viewRain = false, play_viewWind = false, play_NormalAmb = false; // their sounds
    eWeather followed = eWeather::NORMAL;
    float clearingUp = 0; // seconds for which rain or wind goes on, though it is over
};
