#include "story/StorySelections.h"

#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

namespace {
template <class List>
void CommitKind(OrderedMap<std::string, List>& into, const OrderedMap<std::string, List>& picked,
                const Selections::Ids& dropped)
{
    for (const auto& [key, list] : picked)
        into[key] = list;
    for (const std::string& key : dropped)
        into.erase(key);
}

void AddEachOnce(Selections::Ids& into, const Selections::Ids& ids)
{
    for (const std::string& id : ids)
        if (std::find(into.begin(), into.end(), id) == into.end())
            into.push_back(id);
}
} // namespace

void StorySelections::Commit(const PendingSelections& pending)
{
    CommitKind(selectUnitDict, pending.selectUnitDict, pending.unSelectUnitKeyList);
    CommitKind(selectSpiritUnitDict, pending.selectSpiritUnitDict, pending.unSelectSpiritUnitKeyList);
    CommitKind(selectRelicDict, pending.selectRelicDict, pending.unSelectRelicKeyList);
    AddEachOnce(Run().ReserveGetUnitList, pending.reserveGetUnitList);
    AddEachOnce(Run().ReserveGetRelicList, pending.reserveGetRelicList);
}

bool StorySelections::UserHasSelectUnit(std::string_view key) const
{
    const Units* units = selectUnitDict.Get(key);
    return units && std::all_of(units->begin(), units->end(),
                                [](const auto& unit) { return Run().HasUnit(unit->originalUnitDataID); });
}
