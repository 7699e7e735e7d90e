#include "explore/ExploreMenus.h"

#include "area/PlayData_SiteInArea.h"
#include "explore/Journey.h"
#include "runstate/ExploreState.h"
#include "runstate/RunHost.h"

void ExploreMenus::OnclickMenu_Default() {}

// Until the map has its screen the party keeps to the main road.
void ExploreMenus::OnclickMenu_Map()
{
    ExploreState& now = Explore();
    if (!scene || !now.readyUserOrderInCamping() || !now.currentSite || !now.currentSite->nextSite)
        return;
    now.nextTargetSite = now.currentSite->nextSite;
    Journey::sInstance->OnClickNext(false);
}

void ExploreMenus::OnClickMenu_Upgrade() {}
void ExploreMenus::OnClickMenu_UnitList() {}

// Until the settings have their window it leads back to the title. The run is saved.
void ExploreMenus::OnClickMenu_Config()
{
    if (Explore().readyUserOrderInCamping())
        RunHostNow().GotoMainMenu();
}

void ExploreMenus::OnClick_ShowRepair() {}
bool ExploreMenus::IsAbleBackButton() const { return false; }
