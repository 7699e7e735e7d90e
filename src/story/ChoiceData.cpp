/*
 * Gathers what a story choice costs and asks for, tells whether the run can meet it, and takes the
 * payment. The handlers in the tag table fill the fields of the choice, IsAble compares them with
 * the run, and ProcessChoiceData takes what stands under need. ProcessChoiceData checks nothing
 * itself, so IsAble must hold before it is called.
 */
#include "story/ChoiceData.h"

#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/resources/Resource.h"
#include "story/TagRows.h"

#include <algorithm>

static bool HasAll(const std::vector<ChoiceData::BattleSlot>& slots)
{
    return std::all_of(slots.begin(), slots.end(), [](const auto& slot) {
        // Each slot is checked alone, which is why AddSlot merges by id: 2 and 3 of one follower
        // become a demand for 5, while two separate slots would pass with 3.
        return slot.id.empty() || slot.count <= 0 || Run().GetBattleSlotUnitAndCallCount(slot.id) >= slot.count;
    });
}

static bool HasAll(const std::vector<std::string>& relics)
{
    return std::all_of(relics.begin(), relics.end(), [](const std::string& id) { return Run().hasRelic(id); });
}

static bool HasAll(const ChoiceData::Amounts& amounts)
{
    return std::ranges::all_of(amounts, [](const auto& amount) {
        const Resource* resource = FindResource(amount.first);
        // A type without a Resource passes here; fatigue has its own check in IsTooTiredFor.
        return !resource || amount.second <= 0 || resource->count(Run()) >= amount.second;
    });
}

// Who can't be more tired is refused whatever tires him, and however little.
static bool IsTooTiredFor(const ChoiceData::Amounts& amounts)
{
    const auto fatigue = amounts.find(eCostType::FATIGUE);
    // Below the maximum any amount passes: at 99 of 100 a need of 20 is still accepted. A negative
    // need, which lowers fatigue, isn't refused here.
    return fatigue != amounts.end() && fatigue->second > 0 && Run().fatigue() >= Run().fatigueMax;
}

bool ChoiceData::IsAble() const
{
    const bool nobodyToCall = isAbleRevivalSpiritUnit && Run().GetAbleRevivalSpiritUnit() < 1;
    // need and check are compared separately and not added up: a need of 50 gold and a check for
    // 80 pass with 80 held.
    return !isDisabled && !selections.notenoughUnit && !nobodyToCall && !IsTooTiredFor(need) && !IsTooTiredFor(check) &&
           HasAll(need) && HasAll(check) && HasAll(needBattleSlots) && HasAll(checkBattleSlots) && HasAll(needRelics) &&
           HasAll(checkRelics);
}

void ChoiceData::ProcessChoiceData() const
{
    UserDataManager& run = Run();
    // The else belongs to the inner if, so an amount without a Resource raises fatigue. With one,
    // 30 held and a need of 10 leave 20.
    for (const auto& [type, amount] : need)
        if (const Resource* resource = FindResource(type))
            resource->set(run, resource->count(run) - amount);
        else
            run.SetFatigue(run.fatigue() + amount);
    for (const std::string& id : needRelics)
        run.RemoveRelic(id);
    for (const BattleSlot& slot : needBattleSlots)
        if (slot.count > 0)
        {
            TakeFollowers(slot.id, slot.count, slot.action);
            // Told after the followers of this slot are gone, so that watchers find the new state.
            Tell(&MarchWatcher::ApplyMarch2);
        }
}

int ChoiceData::Price() const
{
    int price = 0;
    // Unlike things are added: 30 gold and 5 fatigue give 35. Followers, relics and everything
    // under check are left out.
    for (const auto& [type, amount] : need)
        price += amount;
    return price;
}

// The tags that stand in choices
namespace {
// One function for each cost type, so that the table can point to it. A missing entry starts at 0,
// and repeated tags add up: 10 and 5 make 15.
template <eCostType Type>
void Need(StoryTagCall& tag)
{
    tag.choice->need[Type] += tag.number;
}

template <eCostType Type>
void Check(StoryTagCall& tag)
{
    tag.choice->check[Type] += tag.number;
}

template <std::vector<std::string> ChoiceData::*Relics>
void AddRelic(StoryTagCall& tag)
{
    (tag.choice->*Relics).push_back(tag.text);
}

// Several prices of one slot add up.
template <std::vector<ChoiceData::BattleSlot> ChoiceData::*Slots>
void AddSlot(StoryTagCall& tag)
{
    const std::string id = Given<std::string>(tag, 0);
    auto& slots = tag.choice->*Slots;
    auto slot = std::find_if(slots.begin(), slots.end(), [&](const auto& other) { return other.id == id; });
    // insert may move the whole vector, so slot has to be taken anew from what it returns.
    if (slot == slots.end())
        slot = slots.insert(slot, {id});
    slot->count += Given<int>(tag, 1);
    // Counts add up, but the action of the last tag replaces the earlier one for the whole slot.
    slot->action = Given<eRemoveAction>(tag, 2);
}

// A story may close a choice by its style; other styles change nothing.
void ButtonStyle(StoryTagCall& tag) { tag.choice->isDisabled = ToLower(tag.text) == "disable"; }

void IsAbleRevivalSpiritUnit(StoryTagCall& tag) { tag.choice->isAbleRevivalSpiritUnit = true; }

// The two food tags are listed without a handler, so they put nothing into the choice.
const StoryTag Tags[] = {
    {"NeedGold", StoryTag::ChoiceRead, Need<eCostType::GOLD>},
    {"NeedPowder", StoryTag::ChoiceRead, Need<eCostType::POWDER>},
    {"NeedPotion", StoryTag::ChoiceRead, Need<eCostType::POTION>},
    {"NeedFood", StoryTag::ChoiceRead, nullptr},
    {"NeedArrow", StoryTag::ChoiceRead, Need<eCostType::ARROW>},
    {"NeedFatigue", StoryTag::ChoiceRead, Need<eCostType::FATIGUE>},
    {"NeedBattleSlot", StoryTag::ChoiceRead, AddSlot<&ChoiceData::needBattleSlots>},
    {"NeedRelic", StoryTag::ChoiceRead, AddRelic<&ChoiceData::needRelics>},
    {"CheckGold", StoryTag::ChoiceRead, Check<eCostType::GOLD>},
    {"CheckPowder", StoryTag::ChoiceRead, Check<eCostType::POWDER>},
    {"CheckPotion", StoryTag::ChoiceRead, Check<eCostType::POTION>},
    {"CheckFood", StoryTag::ChoiceRead, nullptr},
    {"CheckArrow", StoryTag::ChoiceRead, Check<eCostType::ARROW>},
    {"CheckFatigue", StoryTag::ChoiceRead, Check<eCostType::FATIGUE>},
    {"CheckBattleSlot", StoryTag::ChoiceRead, AddSlot<&ChoiceData::checkBattleSlots>},
    {"CheckRelic", StoryTag::ChoiceRead, AddRelic<&ChoiceData::checkRelics>},
    {"IsAbleRevivalSpiritUnit", StoryTag::ChoiceRead, IsAbleRevivalSpiritUnit},
    {"buttonstyle", StoryTag::ChoiceRead, ButtonStyle},
};
} // namespace

std::span<const StoryTag> ChoiceTags() { return Tags; }
