#pragma once

#include <string>
#include <string_view>
#include <vector>

class PlayData_SiteInArea;

// The sites of the current area that a story picked last. They are kept by id, and saved.
class SiteSelection
{
public:
    using Sites = std::vector<PlayData_SiteInArea*>;

    void Select(const Sites& sites);               // in place of the earlier ones
    void SetCount(int count);                      // that many of them at most, any
    Sites Get() const;                             // those that the current area has
    PlayData_SiteInArea* GetSelectSiteOne() const; // the first, or null

    // there.

    std::vector<int> selectSiteList; // uniqueInstanceID of each
};
