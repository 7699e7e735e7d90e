#include "explore/ExploreMenus.h"

void ExploreMenus::OnclickMenu_Default() {}
void ExploreMenus::OnclickMenu_Map() {}
void ExploreMenus::OnClickMenu_Upgrade() {}
void ExploreMenus::OnClickMenu_UnitList() {}
void ExploreMenus::OnClickMenu_Config() {}
void ExploreMenus::OnClick_ShowRepair() {}
bool ExploreMenus::IsAbleBackButton() const { return false; }
