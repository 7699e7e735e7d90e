#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Tween.h"

#include <string>
#include <vector>

class PlayData_SiteInArea;
class TextInfo;
struct ExploreScene;

// What the journey's screen shows in each phase. Without a scene it shows nothing, and the rules don't notice.
class ExploreScreen
{
public:
    explicit ExploreScreen(ExploreScene* scene) : scene(scene) {}
    ~ExploreScreen() { CancelFades(); }

    // Before the first march, if a run brings no soldiers of its own. True: the player still chooses them.
    bool ShowChoiceOfBand();
    static bool IsChoosingBand(); // or lines it up

    // A march, in this order. Without its transition only the first and the last.
    void ShowMarch(bool tween); // the menus go
    void ShowRoad();            // the map of the road takes their place
    void ShowSite();            // and goes when the new site comes into view
    void HideRoad();

    void ShowBattle();
    void ShowEndOfBattle(); // its last picture fades over what comes next
    void ShowStory(bool afterBattle);
    void ShowReward(); // what lies behind its window
    void ShowStore();
    void ShowCamp(); // still without its menus,
    void FadeInCamp();
    void Refresh(); // each frame: who has fallen, the resources, how long a relic still holds the weather

    // Texts in the sky
    void ShowDeaths(const std::string& text, bool leaversFollow);
    void ShowLeavers(const std::string& text, bool followsDeaths); // then below them
    void ShowPlaceText(const std::string& text);
    void ShowCampText(const std::string& text); // below that of the place, with which it goes
    bool IsCampTextShown() const { return textInfoCampingStartText.Get() != nullptr; }
    void HideTexts();

    // The end of the run
    void HideWeather();
    void ShowGameOver(const std::vector<std::string>& tips, bool leftAllLying);
    void ShowWayBehind(); // while it is told what a victory has earned
    void ShowGameClear();

    void FadeBlackScreens(float from, float to, float delay); // around a restart in the middle of a run

private:
    void RefreshNeedAndCanAlert();
    void ShowResourcesBesideBattle();
    void RefreshUITop();
    void RefreshRelicWeather();
    TextInfo* ShowText(const std::string& text, float y);
    void CancelFades();

    ExploreScene* scene;
    TweenHandle opening, hiding;
    Ref<TextInfo> placeTextInfo, textInfoCampingStartText;
    float belowDeaths = 0;
};
