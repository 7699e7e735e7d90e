#include "explore/AreaOrders.h"

#include "area/PlayData_Area.h"
#include "engine/core/Random.h"
#include "runstate/ExploreState.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/MapViews.h"

using Sites = PlayData_Area::SiteList;

// The chosen sites are those that stories speak of next.
static Sites Choose(Sites sites, int count)
{
    RuleRandom().Shuffle(sites);
    sites.resize(std::min(sites.size(), static_cast<std::size_t>(std::max(count, 0))));
    StoryShown().selectSiteList.assign(sites.begin(), sites.end());
    return sites;
}

// Carries out the first order that finds enough sites, and forgets it. The others wait for a later area.
template <class Order, class Change>
static std::string CarryOutFirst(std::vector<Order>& orders, Change change)
{
    const ExploreState& state = Explore();
    for (auto order = orders.begin(); order != orders.end(); ++order)
    {
        const Sites sites =
            state.currentArea->GetSiteList_MoveAble(*state.currentSite, order->needLabels, order->prohibitedLabels);
        if (!change(*order, sites))
            continue;
        std::string encounter = order->encounter;
        orders.erase(order);
        return encounter;
    }
    return {};
}

static bool AddLabels(const StartAreaAndLabelCheck_AddLabel& order, const Sites& sites)
{
    if (static_cast<int>(sites.size()) < order.count_min)
        return false;
    for (PlayData_SiteInArea* site : Choose(sites, RandomInt(order.count_min, order.count_max + 1)))
        site->AddLabels(order.addLabels);
    return true;
}

static bool ChangeSite(const StartAreaAndLabelCheck_ChangeSiteData& order, const Sites& sites)
{
    if (sites.empty())
        return false;
    Explore().currentArea->ChanageSite(*Choose(sites, 1).front(), order.siteID);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    return true;
}

std::string AreaOrders::CarryOut()
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    if (!site || site->prevSite)
        return {};
    std::string encounter = CarryOutFirst(Run().startAreaAndLabelCheck_AddLabelList, AddLabels);
    return !encounter.empty() ? encounter : CarryOutFirst(Run().startAreaAndLabelCheck_ChangeSiteDataList, ChangeSite);
}
