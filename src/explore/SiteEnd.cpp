#include "explore/SiteEnd.h"

void SiteEnd::EndSite(bool) {}
