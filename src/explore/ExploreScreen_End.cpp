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
