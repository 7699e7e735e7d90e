/*
 * Tests a map node's labels: CheckLabel trims the label asked for before it compares, and
 * CheckLabels wants all of has and none of hasNot, so two empty lists pass.
 */
#include "runstate/PlayData_SiteInArea.h"

#include "engine/core/Text.h"

#include <algorithm>

bool PlayData_SiteInArea::CheckLabel(std::string_view label) const
{
    return std::find(labelList.begin(), labelList.end(), Trim(label)) != labelList.end();
}

bool PlayData_SiteInArea::CheckLabels(const std::vector<std::string>& has, const std::vector<std::string>& hasNot) const
{
    auto isThere = [&](const std::string& label) { return CheckLabel(label); };
    return std::all_of(has.begin(), has.end(), isThere) && std::none_of(hasNot.begin(), hasNot.end(), isThere);
}
