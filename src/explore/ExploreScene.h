#pragma once

#include <vector>

class GameOverScreen;
class Label;
class MapView;
class Object;
class Panel;
class Widget;

// What the layout of the journey's screen gives.
struct ExploreScene
{
    Panel *UI = nullptr, *UI2 = nullptr;                        // the resources, the menu
    Panel *defaultScreen1 = nullptr, *defaultScreen3 = nullptr; // the site with its floating texts; the march
    Object* defaultScreen2 = nullptr;                           // the map of the road, while the party marches
    Panel *defaultNoPlaceMenu = nullptr, *onlyMovingBG = nullptr;
    Object *defaultScreen_Button_Parent = nullptr, *marchRenderTexture = nullptr;
    MapView* mainMapview = nullptr;
    Object* NeedRevival = nullptr;
    Object *campAllStand = nullptr, *campSomebodyLies = nullptr; // what the camp has to say
    std::vector<Label*> label_PlayInfoList;
    Widget* healButtonHighlight1 = nullptr;
    Label *label_Gold = nullptr, *label_Powder = nullptr, *label_Potion = nullptr, *label_TotalArrow = nullptr;
    Object* sprite_GaugeFatigue = nullptr;
    Label* label_RelicWeather = nullptr;
    Object* sprite_RelicWeather = nullptr;
    GameOverScreen* gameoverScreen = nullptr;
    Object* gameover_Clear = nullptr;
    Panel *blackScreen_SafeMode_InGame1 = nullptr, *blackScreen_SafeMode_InGame2 = nullptr;
};
