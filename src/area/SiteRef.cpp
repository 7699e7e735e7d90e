#include "area/SiteRef.h"

#include "area/PlayData_Area.h"
#include "runstate/ExploreState.h"

SiteRef::SiteRef(const PlayData_SiteInArea* site) : id(site ? site->uniqueInstanceID : kNone) {}

PlayData_SiteInArea* SiteRef::get() const
{
    const PlayData_Area* area = Explore().currentArea.get();
    return area && id != kNone ? area->FindSite(id) : nullptr;
}

int SiteRef::SavedID() const { return get() ? id : kNone; }
