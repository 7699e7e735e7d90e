#pragma once

#include "engine/core/OrderedMap.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct PlayData_Unit;

// Soldiers, spirits of soldiers and relics that a story picked, under keys of its own.
struct Selections
{
    using Units = std::vector<std::shared_ptr<PlayData_Unit>>;
    using Ids = std::vector<std::string>;

    OrderedMap<std::string, Units> selectUnitDict;
    OrderedMap<std::string, Ids> selectSpiritUnitDict, selectRelicDict;
};

// What the tags of one text pick and let go. It counts once it is committed: for a passage at once, for a choice when
// it is clicked.
struct PendingSelections : Selections
{
    bool notenoughUnit = false; // a pick found too few soldiers
    Ids unSelectUnitKeyList, unSelectSpiritUnitKeyList, unSelectRelicKeyList;
    Ids reserveGetUnitList, reserveGetRelicList; // ids that nobody else offers from now on
};

// The selections that count. They last over encounters, and are saved.
class StorySelections : public Selections
{
public:
    void Commit(const PendingSelections& pending);
    // All soldiers of the selection are still in the party.
    bool UserHasSelectUnit(std::string_view key) const;
};
