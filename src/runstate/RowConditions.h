#pragma once

#include "runstate/UserDataManager.h"

#include <algorithm>

// What a row asks of the run: a site before it lies on a map, a story before it calls itself.
template <class Row>
bool HoldsFor(const UserDataManager& run, const Row& row)
{
    return row.value_conditionRange_Gold.CheckFromToValue(run.gold()) &&
           row.value_conditionRange_Powder.CheckFromToValue(run.powder()) &&
           row.value_conditionRange_Potion.CheckFromToValue(run.potion()) &&
           row.value_conditionRange_Fatigue.CheckFromToValue(run.fatigue()) &&
           UserDataManager::TagCheck(row.condition_HasTagDict, row.condition_HasNotTagDict) &&
           std::ranges::all_of(row.condition_BattleSlotDict, [&](const auto& slot) {
               return slot.second.CheckFromToValue(run.GetBattleSlotUnitAndCallCount(slot.first));
           });
}
