#include "explore/ExploreMenus.h"

#include "area/PlayData_SiteInArea.h"
#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"
#include "explore/ExploreScene.h"
#include "explore/Journey.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/TutorialState.h"
#include "screens/MarchViews.h"
#include "screens/WindowConfig.h"
#include "screens/band/UnitListScreen.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/map/MapScreen.h"
#include "screens/resources/GoodsInfo.h"
#include "screens/stores/StoreMenu_Product.h"

// Also while it still fades.
static void Show(Widget* widget, bool isShown = true)
{
    widget->object->SetActive(isShown);
    TweenAlpha::Begin(*widget->object, 0, 1);
}

// What was opened for a moment belongs to the screen on which it was asked for.
static void HideTips()
{
    if (GoodsInfo::sInstance)
        GoodsInfo::sInstance->Hide();
    if (IsShown<WindowBattleSlotInfo>())
        WindowBattleSlotInfo::sInstance->Hide();
}

bool ExploreMenus::IsAble() const
{
    const bool isInStore = StoreMenu::shown && StoreMenu::shown == StoreMenu_Product::sInstance;
    return scene && (Explore().readyUserOrderInCamping() || isInStore) && !Explore().movingSiteScreenEffect();
}

// In a lonely hut nothing else can be done, and a store has no camp. Before the first march there is only the band.
void ExploreMenus::RefreshTabs() const
{
    const bool isThere = Explore().phase != Phase::ChapterStart;
    const bool isOpen = !StoreMenu::shown || IsAble();
    const bool isStoreInFront = StoreMenu::shown && StoreMenu::shown->object->Get<Panel>()->Alpha() > 0;
    for (Object* tab : scene->UI2->object->Children())
        if (auto* button = tab->Get<Button>())
        {
            tab->SetActive(isThere);
            button->SetEnabled(isOpen && !(isStoreInFront && tab->Name() == "UI2_Button_Default"));
            if (Object* news = tab->Child("upgradeAble"))
                news->SetActive(isOpen);
        }
}

void ExploreMenus::HideScreens()
{
    HideTips();
    if (IsShown<MapScreen>() && !Explore().lockViewMapScreen)
        MapScreen::sInstance->Hide();
    if (IsShown<UpgradeScreen>())
        UpgradeScreen::sInstance->Hide();
    if (IsShown<UnitPosScreen>())
        UnitPosScreen::sInstance->Hide();
    if (IsShown<UnitListScreen>())
        UnitListScreen::sInstance->Hide();
    if (IsShown<RepairMenu>())
        RepairMenu::sInstance->Hide();
}

void ExploreMenus::HideStops()
{
    HideScreens();
    if (StoreMenu::shown)
        StoreMenu::shown->Close();
    if (PlaceMenu::sInstance)
        PlaceMenu::sInstance->Hide();
}

// The layout has a state for each screen.
void ExploreMenus::ShowTab(const char* state) const
{
    Layouts::ShowState(*scene->UI2->object->Parent(), state);
    scene->defaultNoPlaceMenu->object->SetActive(false);
}

void ExploreMenus::OnclickMenu_Default()
{
    if (Explore().phase == Phase::ChapterStart)
        HideScreens(); // the first band has lined up
    if (!IsAble())
        return;
    HideScreens();
    ShowTab(StoreMenu::shown ? "store" : "");
    for (Panel* panel : {scene->defaultScreen1, scene->defaultScreen3, scene->UI, scene->UI2})
        Show(panel);
    Tell(&MarchWatcher::HideReservePlacementAndUnit);
    if (StoreMenu::shown)
    {
        StoreMenu::shown->Refresh(); // potions may have been drunk, and somebody have been woken
        return StoreMenu::shown->SetAlpha(1);
    }
    const auto place = Explore().currentPlace;
    Show(scene->defaultNoPlaceMenu, !place || !PlaceMenu::sInstance);
    TweenAlpha::Begin(*scene->defaultScreen_Button_Parent, 0, 1);
    if (place && PlaceMenu::sInstance)
    {
        PlaceMenu::sInstance->Show(place);
        TweenAlpha::Begin(*PlaceMenu::sInstance->object, 0, 1);
    }
}

// In the place of what was open. A store waits, unseen.
void ExploreMenus::Open(const char* state) const
{
    RunHostNow().PlaySound(ReadRun()->playerData->sound_ui_openMenu);
    HideScreens();
    ShowTab(state);
    Tell(&MarchWatcher::HideReservePlacementAndUnit);
    if (StoreMenu::shown)
        StoreMenu::shown->SetAlpha(0);
    if (PlaceMenu::sInstance)
        PlaceMenu::sInstance->Hide();
}

void ExploreMenus::OnclickMenu_Map()
{
    if (!IsAble() || !MapScreen::sInstance)
        return;
    Open("map");
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    MapScreen& map = *MapScreen::sInstance;
    map.Show();
    map.LockMapPos(false);
    map.SetUnitPos();
    map.ResetHighlightSite();
}

void ExploreMenus::OnClickMenu_Upgrade()
{
    if (!IsAble() || !UpgradeScreen::sInstance)
        return;
    Open("upgrades");
    UpgradeScreen::sInstance->Show();
}

void ExploreMenus::OnClickMenu_UnitList()
{
    RunHostNow().TutorialEvent(eTutorialEvent::TouchOfMapButton);
    if (!IsAble() || !UnitPosScreen::sInstance)
        return;
    Open("band");
    UnitPosScreen::sInstance->Show();
}

void ExploreMenus::OnClickMenu_Config()
{
    if (IsAble() && WindowConfig::sInstance)
        WindowConfig::sInstance->Show();
}

void ExploreMenus::OnClick_ShowRepair()
{
    if (!scene || !Explore().readyUserOrderInCamping() || !RepairMenu::sInstance)
        return;
    HideTips();
    scene->defaultScreen2->SetActive(false);
    RepairMenu::sInstance->Show();
}

// What lies over the journey takes the key before it comes here.
bool ExploreMenus::IsAbleBackButton() const
{
    return scene && scene->defaultScreen1->object->IsActive() && Explore().readyUserOrderInCamping() &&
           !Tutorial().currentPage;
}
