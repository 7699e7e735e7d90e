#include "area/SitePools.h"

#include "area/Saved_PlayData_Area.h"
#include "gamedata/OriginalGameData_Site.h"

PlayData_SiteData* SitePools::Find(std::string_view siteID) { return siteDataDict.Get(siteID); }
const PlayData_SiteData* SitePools::Find(std::string_view siteID) const { return siteDataDict.Get(siteID); }

PlayData_SiteData& SitePools::GetAndCreateSiteData(const TableRow<OriginalGameData_Site>& site)
{
    if (PlayData_SiteData* known = Find(site->id))
        return *known;
    PlayData_SiteData& made = siteDataDict[site->id];
    made.encounterList = site->encounterIDs;
    made.siteID = site->id;
    made.originalGameData = site;
    made.uniqueID = PlayData_SiteData::cnt++;
    for (const std::string& used : SharedEncounters(site->encounterCheckShareGroup))
    {
        auto found = std::find(made.encounterList.begin(), made.encounterList.end(), used);
        if (found != made.encounterList.end())
            made.encounterList.erase(found);
    }
    return made;
}

int SitePools::OverlapCount(std::string_view group) const
{
    const int* count = siteInAreaOverlapGroupDict.Get(group);
    return count ? *count : 0;
}

const std::vector<std::string>& SitePools::SharedEncounters(std::string_view group) const
{
    static const std::vector<std::string> none;
    const std::vector<std::string>* used = group.empty() ? nullptr : shareRemoveEncounterListGroup.Get(group);
    return used ? *used : none;
}

Saved_PlayData_SiteData PlayData_SiteData::GetSavedData() const
{
    Saved_PlayData_SiteData saved;
    saved.uniqueID = uniqueID;
    saved.encounterList = encounterList;
    saved.allocCount = allocCount;
    saved.siteID = siteID;
    saved.cnt = cnt;
    return saved;
}
