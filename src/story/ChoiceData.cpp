#include "story/ChoiceData.h"

#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "story/TagRows.h"

#include <algorithm>

static bool HasAll(const std::vector<ChoiceData::BattleSlot>& slots)
{
    return std::all_of(slots.begin(), slots.end(), [](const auto& slot) {
        return slot.id.empty() || slot.count <= 0 || Run().GetBattleSlotUnitAndCallCount(slot.id) >= slot.count;
    });
}

static bool HasAll(const std::vector<std::string>& relics)
{
    return std::all_of(relics.begin(), relics.end(), [](const std::string& id) { return Run().hasRelic(id); });
}

static bool Has(int owned, int need, int check)
{
    const int asked = std::max(need, check);
    return asked <= 0 || owned >= asked;
}

bool ChoiceData::IsAble() const
{
    const UserDataManager& run = Run();
    // Who can't be more tired is refused whatever tires him, and however little.
    const bool isTooTired = std::max(needFatigue, checkFatigue) > 0 && run.fatigue() >= run.fatigueMax;
    const bool nobodyToCall = isAbleRevivalSpiritUnit && run.GetAbleRevivalSpiritUnit() < 1;
    return !isDisabled && !selections.notenoughUnit && !isTooTired && !nobodyToCall &&
           Has(run.gold(), needGold, checkGold) && Has(run.powder(), needPowder, checkPowder) &&
           Has(run.potion(), needPotion, checkPotion) && Has(run.totalArrow(), needArrow, checkArrow) &&
           HasAll(needBattleSlots) && HasAll(checkBattleSlots) && HasAll(needRelics) && HasAll(checkRelics);
}

void ChoiceData::ProcessChoiceData() const
{
    UserDataManager& run = Run();
    run.SetGold(run.gold() - needGold);
    run.SetPowder(run.powder() - needPowder);
    run.SetPotion(run.potion() - needPotion);
    run.SetTotalArrow(run.totalArrow() - needArrow);
    run.SetFatigue(run.fatigue() + needFatigue);
    for (const std::string& id : needRelics)
        run.RemoveRelic(id);
    for (const BattleSlot& slot : needBattleSlots)
        if (slot.count > 0)
        {
            TakeFollowers(slot.id, slot.count, slot.action);
            Tell(&MarchWatcher::ApplyMarch2);
        }
}

// The tags that stand in choices
namespace {
template <int ChoiceData::*Amount>
void Add(StoryTagCall& tag)
{
    tag.choice->*Amount += tag.number;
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
    if (slot == slots.end())
        slot = slots.insert(slot, {id});
    slot->count += Given<int>(tag, 1);
    slot->action = Given<eRemoveAction>(tag, 2);
}

// A story may close a choice by its style; other styles change nothing.
void ButtonStyle(StoryTagCall& tag) { tag.choice->isDisabled = ToLower(tag.text) == "disable"; }

void IsAbleRevivalSpiritUnit(StoryTagCall& tag) { tag.choice->isAbleRevivalSpiritUnit = true; }

const StoryTag Tags[] = {
    {"NeedGold", StoryTag::ChoiceRead, Add<&ChoiceData::needGold>},
    {"NeedPowder", StoryTag::ChoiceRead, Add<&ChoiceData::needPowder>},
    {"NeedPotion", StoryTag::ChoiceRead, Add<&ChoiceData::needPotion>},
    {"NeedFood", StoryTag::ChoiceRead, nullptr},
    {"NeedArrow", StoryTag::ChoiceRead, Add<&ChoiceData::needArrow>},
    {"NeedFatigue", StoryTag::ChoiceRead, Add<&ChoiceData::needFatigue>},
    {"NeedBattleSlot", StoryTag::ChoiceRead, AddSlot<&ChoiceData::needBattleSlots>},
    {"NeedRelic", StoryTag::ChoiceRead, AddRelic<&ChoiceData::needRelics>},
    {"CheckGold", StoryTag::ChoiceRead, Add<&ChoiceData::checkGold>},
    {"CheckPowder", StoryTag::ChoiceRead, Add<&ChoiceData::checkPowder>},
    {"CheckPotion", StoryTag::ChoiceRead, Add<&ChoiceData::checkPotion>},
    {"CheckFood", StoryTag::ChoiceRead, nullptr},
    {"CheckArrow", StoryTag::ChoiceRead, Add<&ChoiceData::checkArrow>},
    {"CheckFatigue", StoryTag::ChoiceRead, Add<&ChoiceData::checkFatigue>},
    {"CheckBattleSlot", StoryTag::ChoiceRead, AddSlot<&ChoiceData::checkBattleSlots>},
    {"CheckRelic", StoryTag::ChoiceRead, AddRelic<&ChoiceData::checkRelics>},
    {"IsAbleRevivalSpiritUnit", StoryTag::ChoiceRead, IsAbleRevivalSpiritUnit},
    {"buttonstyle", StoryTag::ChoiceRead, ButtonStyle},
};
} // namespace

std::span<const StoryTag> ChoiceTags() { return Tags; }
