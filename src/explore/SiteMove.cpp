#include "explore/SiteMove.h"

void SiteMove::MoveSite(PlayData_SiteInArea&, MarchOrder) {}
void SiteMove::GoToSite(PlayData_SiteInArea&, std::string_view, std::string_view) {}
