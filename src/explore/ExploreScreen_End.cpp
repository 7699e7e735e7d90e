#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/KeepView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreScene.h"
#include "explore/ExploreScreen.h"
#include "runstate/ExploreState.h"
#include "runstate/WeatherDeck.h"
#include "screens/GameOverScreen.h"
#include "screens/WeatherView.h"

void ExploreScreen::ShowEndOfBattle()
{
    constexpr float kStays = 0.2f, kFades = 0.4f;
    const GameProcess* battle = GameProcess::sInstance;
    if (!scene || !scene->defaultScreen1 || !battle || !battle->camera_BG || !battle->camera_Unit)
        return;
    auto last = RenderTexture::Create(kCanvas);
    KeepView({battle->camera_BG, battle->camera_Unit}, last);
    auto& picture = Object::Create("lastOfBattle", scene->defaultScreen1->object->Parent())->Add<Sprite>();
    picture.SetSize(kCanvas);
    picture.SetTexture(std::move(last));
    Tween(1, 0, kFades, [&picture](float alpha) { picture.SetAlpha(alpha); },
          {.delay = kStays, .owner = picture.object, .done = [&picture] { picture.object->Destroy(); }});
}

void ExploreScreen::HideWeather()
{
    WeatherDeck::Hide(true);
    if (WeatherView::sInstance)
        WeatherView::sInstance->Show(eWeather::NORMAL);
}

void ExploreScreen::ShowGameOver(const std::vector<std::string>& tips, bool leftAllLying)
{
    if (scene && scene->gameoverScreen)
        scene->gameoverScreen->Show(tips, leftAllLying);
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
