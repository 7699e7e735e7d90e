#pragma once

#include <string>
#include <vector>

class PlayData_SiteInArea;
struct ExploreScene;

// What the journey's screen shows in each phase. Without a scene it shows nothing, and the rules don't notice.
class ExploreScreen
{
public:
    explicit ExploreScreen(ExploreScene* scene) : scene(scene) {}

    void ShowRunStart();
    void ShowMarch(bool tween);                           // the party sets out
    void ShowSite(PlayData_SiteInArea& site, bool tween); // and arrives
    void ShowBattle();
    void ShowStory(bool afterBattle);
    void ShowStore();
    void ShowCamp();
    void ShowText(const std::string& text, float y, float fontSize); // in the sky
    void RefreshNeedAndCanAlert();                                   // somebody has fallen

    // The end of the run
    void HideWeather();
    void ShowGameOver(const std::vector<std::string>& tips);
    void ShowGameClear();

private:
    ExploreScene* scene;
};
