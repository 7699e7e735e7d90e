#pragma once

#include "area/SiteRef.h"
#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "screens/MapViews.h"

#include <optional>

class ChapterGauge;
class Label;
class MapDragAndBG_HideSiteDetailInfo;
class MapView;
class PanelSiteInfo;
class RelicManager;
class Sprite;
class ViewAreaInMap;
class ViewSiteInMap;
class Widget;
template <class T>
class TypeBuilder;

// The map of the area, opened: where the band is, where it can go and what it knows of that, and its relics.
class MapScreen : public Component, public MapWatcher
{
public:
    static inline MapScreen* sInstance = nullptr; // null while its scene isn't loaded

    MapScreen() { sInstance = this; } // it may be long before it is first shown
    ~MapScreen() override;

    void Show();
    void Hide();
    void FadeOut(float seconds); // and hides; until then Hide leaves it alone
    void OffViewRelicList();

    // What is told of a site. A second tap closes it.
    void ShowSiteInfoDetail(ViewSiteInMap& icon);
    void HideSiteInfoDetail();
    void ShowSiteShortInfo(ViewSiteInMap* icon); // in a word; none: closes it

    void Onclick_Move();
    void OnClick_Back();
    void OnClick_ViewRelicList();
    void OnClick_RelicInfo();
    void OnClick_AreaSymbol();
    void OnClick_OtherAreaSelectSite() { ShowSiteShortInfo(nullptr); }

    // MapWatcher
    void SetUnitPos() override;
    void HighlightSite(const std::vector<PlayData_SiteInArea*>& list, bool highlight) override;
    void ResetHighlightSite() override;
    void MoveMapCamera(PlayData_SiteInArea& target, float moveTime) override;
    void LockMapPos(bool lock) override;
    void ViewUnderStory(bool view) override;

    // The layout
    Object *moveButton = nullptr, *backButton = nullptr, *relicButton = nullptr, *playHistoryButton = nullptr;
    Object *playHistory_NewMark = nullptr, *newRelic = nullptr, *recommandRelic = nullptr;
    Sprite* moveButtonSprite = nullptr;
    Label *label_RelicCount = nullptr, *label_MoveButton = nullptr;
    Object *labelFoodInfo = nullptr, *labelNoSelectArea = nullptr; // what a march costs, once a way is chosen
    Label *labelNoSelectTarget = nullptr, *labelFatigueSkill = nullptr;
    Label *labelChapter = nullptr, *labelMapDesc = nullptr;
    ChapterGauge* gauge_Chapter = nullptr;
    Object* spriteAreaSymbol = nullptr;
    MapView* mapView = nullptr;
    MapDragAndBG_HideSiteDetailInfo* MapViewPanel = nullptr;
    ViewAreaInMap *nextArea_Up = nullptr, *nextArea_Down = nullptr;
    RelicManager* relicManager = nullptr;
    PanelSiteInfo* panelSiteInfo = nullptr;
    Object* selectedViewSiteShortInfo = nullptr;
    Label* label_SelectedViewSiteShortInfo = nullptr;
    Colour color_MoveDisableButton, color_MoveButton, color_NextAreaButton;

    void OnCreate() override;
    void Update() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<MapScreen>& type);

private:
    void ShowMoveButton();
    void ShowNextAreas(bool isEnd);
    void ShowFatigueSkill();
    void ShowChapter();
    void ShowButtons();
    void ShowPrompts();

    TweenHandle fading;
    std::optional<int> prevChapter; // that the gauge shows
    SiteRef selectedViewSiteInfo;
    Vec3 promptPlace;
    float moveButtonX = 0; // beside the relics
};
