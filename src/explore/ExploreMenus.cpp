#include "explore/ExploreMenus.h"

#include "engine/scene/Layout.h"
#include "engine/ui/WidgetTweens.h"
#include "explore/ExploreScene.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/map/MapScreen.h"

static bool IsAble() { return Explore().readyUserOrderInCamping() || Explore().playing == Playing::Store; }

// Also while it still fades.
static void Show(Widget* widget, bool isShown = true)
{
    widget->object->SetActive(isShown);
    TweenAlpha::Begin(*widget->object, 0, 1);
}

// The menu's buttons show which screen is open; the layout has a state for each.
void ExploreMenus::ShowTab(const ExploreScene& scene, const char* state)
{
    Layouts::ShowState(*scene.UI2->object->Parent(), state);
    scene.defaultNoPlaceMenu->object->SetActive(false);
}

void ExploreMenus::HideScreens()
{
    if (MapScreen::sInstance && !Explore().lockViewMapScreen)
        MapScreen::sInstance->Hide();
}

void ExploreMenus::OnclickMenu_Default()
{
    if (!scene || !IsAble() || Explore().movingSiteScreenEffect())
        return;
    HideScreens();
    ShowTab(*scene, "");
    for (Panel* panel : {scene->defaultScreen1, scene->defaultScreen3, scene->UI, scene->UI2})
        Show(panel);
    Tell(&MarchWatcher::HideReservePlacementAndUnit);
    if (scene->NeedRevival)
        scene->NeedRevival->SetActive(Run().IsNeedRevivalHeal());
    if (Explore().playing == Playing::Store)
        return;
    Show(scene->defaultNoPlaceMenu, !Explore().currentPlace);
    TweenAlpha::Begin(*scene->defaultScreen_Button_Parent, 0, 1);
}

void ExploreMenus::OnclickMenu_Map()
{
    if (!scene || !MapScreen::sInstance || !IsAble() || Explore().movingSiteScreenEffect())
        return;
    RunHostNow().PlaySound(Run().playerData->sound_ui_openMenu);
    HideScreens();
    ShowTab(*scene, "map");
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    MapScreen& map = *MapScreen::sInstance;
    map.Show();
    map.LockMapPos(false);
    map.SetUnitPos();
    map.ResetHighlightSite();
}

void ExploreMenus::OnClickMenu_Upgrade() {}
void ExploreMenus::OnClickMenu_UnitList() {}
void ExploreMenus::OnClickMenu_Config() {}
void ExploreMenus::OnClick_ShowRepair() {}
bool ExploreMenus::IsAbleBackButton() const { return false; }
