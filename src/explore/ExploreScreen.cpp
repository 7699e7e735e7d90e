#include "explore/ExploreScreen.h"

void ExploreScreen::ShowRunStart() {}
void ExploreScreen::ShowMarch(bool) {}
void ExploreScreen::ShowSite(PlayData_SiteInArea&, bool) {}
void ExploreScreen::ShowBattle() {}
void ExploreScreen::ShowStory(bool) {}
void ExploreScreen::ShowStore() {}
void ExploreScreen::ShowCamp() {}
void ExploreScreen::ShowText(const std::string&, float, float) {}
void ExploreScreen::RefreshNeedAndCanAlert() {}
