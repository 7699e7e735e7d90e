#include "engine/core/Tween.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreScene.h"
#include "explore/ExploreScreen.h"
#include "runstate/ExploreState.h"
#include "screens/GameOverScreen.h"
#include "screens/WeatherView.h"

void ExploreScreen::HideWeather()
{
    Explore().hideWeather = true;
    if (WeatherView::sInstance)
        WeatherView::sInstance->Show(eWeather::NORMAL);
}

void ExploreScreen::ShowGameOver(const std::vector<std::string>& tips)
{
    if (scene && scene->gameoverScreen)
        scene->gameoverScreen->Show(tips);
}

void ExploreScreen::ShowGameClear()
{
    if (scene && scene->gameover_Clear)
        scene->gameover_Clear->SetActive(true);
}

void ExploreScreen::FadeBlackScreens(float from, float to, float delay)
{
    if (!scene)
        return;
    for (Panel* screen : {scene->blackScreen_SafeMode_InGame1, scene->blackScreen_SafeMode_InGame2})
        if (screen)
        {
            screen->SetAlpha(from);
            Tween(from, to, 0.5f, [screen](float alpha) { screen->SetAlpha(alpha); },
                  {.delay = delay, .owner = screen->object});
        }
}
