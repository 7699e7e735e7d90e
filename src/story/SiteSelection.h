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

    // Sites that the party has not passed, by their labels; "," separates those. MoveAble: the party can still get
    // there.
    static Sites GetSiteList(std::string_view needLabels, std::string_view prohibitedLabels);
    static Sites GetSiteList_MoveAble(std::string_view needLabels, std::string_view prohibitedLabels);

    std::vector<int> selectSiteList; // uniqueInstanceID of each
};
