/*
 * Lets a story pick units, spirits and relics under a key, and lets later tags act on what that
 * key holds. Picks go into tag.pending, and lookups try that first and the committed selections of
 * the story second. AddAndSelectUnitList and AddAndSelectUnit write to the committed ones
 * directly. Random choice goes through a shuffle of a copy, so the run's own lists keep their
 * order. Handlers that change units or relics report those for whom something really happened.
 */
#include "framework/Common.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "screens/MarchViews.h"
#include "story/TagRows.h"

#include <algorithm>

// Stories pick soldiers, spirits and relics, and then do something to them.
namespace {
using Units = Selections::Units;
using Ids = Selections::Ids;

// What the key stands for: in this text first, then in what was committed. Null: nothing.
template <class List>
List* Under(StoryTagCall& tag, OrderedMap<std::string, List> Selections::*kind, const std::string& key)
{
    // A pick made earlier in this text hides a committed one with the same key. The pointer leads
    // into the dictionary itself, so a change made through it stays.
    List* found = (tag.pending.*kind).Get(key);
    return found ? found : (tag.story.selections.*kind).Get(key);
}

Units* UnitsUnder(StoryTagCall& tag, const std::string& key) { return Under(tag, &Selections::selectUnitDict, key); }
Ids* RelicsUnder(StoryTagCall& tag) { return Under(tag, &Selections::selectRelicDict, tag.Part(0)); }

// That many of them, any. None or fewer wanted: none.
template <class List>
List DrawFrom(List list, int count)
{
    // The list came by value, so the caller's order is untouched. Shuffling before cutting makes
    // the choice random.
    Common::ShuffleList(list);
    // The lower bound keeps a negative count from turning into a huge size, the upper one keeps
    // the list from growing by empty entries. Of 5 entries, 3 gives 3, 9 gives 5 and -1 gives
    // none.
    list.resize(std::min(list.size(), static_cast<std::size_t>(std::max(count, 0))));
    return list;
}

Ids IdsIn(std::string_view list)
{
    Ids ids = Split(list, ",");
    Common::StringArrayInit(ids);
    return ids;
}

bool Has(const Ids& ids, std::string_view id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }
// Used on both sides of a comparison, so that spaces and case in a story's list do not matter.
std::string Lowered(std::string_view id) { return ToLower(Trim(id)); }

// Picking

void SelectUnits(StoryTagCall& tag, bool allowDead, bool allowAlive)
{
    Units able;
    for (const auto& unit : Run().unitList)
        if (unit->hp() > 0 ? allowAlive : allowDead)
            able.push_back(unit);
    // A count of 0 or less means everybody able. With 3 able, 2 draws two, 0 takes all three in
    // random order, and 4 only sets notenoughUnit, so an older pick under the key stays. With
    // nobody able, 0 stores an empty list.
    const int count = ParseInt(tag.Part(1)), all = static_cast<int>(able.size());
    if (count > all)
        tag.pending.notenoughUnit = true;
    else
        tag.pending.selectUnitDict[tag.Part(0)] = DrawFrom(std::move(able), count > 0 ? count : all);
}

void SelectUnit(StoryTagCall& tag) { SelectUnits(tag, true, true); }
void SelectDeadUnit(StoryTagCall& tag) { SelectUnits(tag, true, false); }
void SelectAliveUnit(StoryTagCall& tag) { SelectUnits(tag, false, true); }

// The first of the list who is in the party
void SelectUnit_UnitIDList(StoryTagCall& tag)
{
    // The count is merely a switch here: below 1 nobody is picked, and from 1 on it is a single
    // unit.
    if (Given<int>(tag, 2) < 1)
        return;
    // The ids are the outer loop, so the order of the story's list decides and not that of the
    // party: "b,a" picks b if both are there.
    for (const std::string& id : Split(Given<std::string>(tag, 1), ","))
        for (const auto& unit : Run().unitList)
            if (Lowered(unit->originalUnitDataID) == Lowered(id))
            {
                tag.pending.selectUnitDict[Given<std::string>(tag, 0)] = {unit};
                return;
            }
}

void SelectSpiritUnit(StoryTagCall& tag)
{
    // An empty draw stores nothing, so an older pick under the key stays. Unlike with party units,
    // a count of 0 means none.
    if (Ids ids = DrawFrom(Run().spiritUnitList, ParseInt(tag.Part(1))); !ids.empty())
        tag.pending.selectSpiritUnitDict[tag.Part(0)] = std::move(ids);
}

// The first of the list who ever joined, if he is neither here nor missing
void SelectSpiritUnit_UnitIDList(StoryTagCall& tag)
{
    const Ids& had = Run().hadUnitList;
    for (const std::string& id : IdsIn(Given<std::string>(tag, 1)))
    {
        const auto found =
            std::find_if(had.begin(), had.end(), [&](const std::string& unit) { return Lowered(unit) == Lowered(id); });
        // Somebody who never joined is passed over and the next id gets its turn.
        if (found == had.end())
            continue;
        // The id is stored as hadUnitList spells it, which may differ from the story's list in
        // case or spaces.
        if (!Run().HasUnit(id) && !Has(Run().missingUnitList, *found) && Given<int>(tag, 2) >= 1)
            tag.pending.selectSpiritUnitDict[Given<std::string>(tag, 0)] = {*found};
        // The first one who ever joined settles the matter, even if he fails the test above. For
        // "a,b", with a still in the party, nobody is picked and b is not tried.
        return;
    }
}

void SelectRelics(StoryTagCall& tag, Ids able, int count)
{
    // Shared end of both relic picks. The key is argument 0 in either tag, and an empty draw
    // leaves an older pick alone.
    if (Ids ids = DrawFrom(std::move(able), count); !ids.empty())
        tag.pending.selectRelicDict[Given<std::string>(tag, 0)] = std::move(ids);
}

void SelectRelic(StoryTagCall& tag)
{
    Ids held;
    for (const auto& relic : Run().relicDict)
        held.push_back(relic.first);
    SelectRelics(tag, std::move(held), Given<int>(tag, 1));
}

void SelectRelic_List(StoryTagCall& tag)
{
    Ids able = IdsIn(Given<std::string>(tag, 1));
    // Relics the party does not hold go out before the draw, so they cannot use up the count.
    std::erase_if(able, [](const std::string& id) { return !Run().hasRelic(id); });
    SelectRelics(tag, std::move(able), Given<int>(tag, 2));
}

void SelectUnit_OnlyIdx(StoryTagCall& tag)
{
    Units* units = UnitsUnder(tag, tag.Part(0));
    // A negative index becomes a huge number by the cast, so the one test against the size refuses
    // it too.
    const auto at = static_cast<std::size_t>(ParseInt(tag.Part(1)));
    if (units && at < units->size())
        *units = {(*units)[at]};
}

// These only queue a key or an id in tag.pending; the selections and the party do not change at
// this point.
void UnSelectUnit(StoryTagCall& tag) { tag.pending.unSelectUnitKeyList.push_back(tag.text); }
void UnSelectRelic(StoryTagCall& tag) { tag.pending.unSelectRelicKeyList.push_back(tag.text); }
void UnSelectSpiritUnit(StoryTagCall& tag) { tag.pending.unSelectSpiritUnitKeyList.push_back(tag.text); }
void ReservationGetUnit(StoryTagCall& tag) { tag.pending.reserveGetUnitList.push_back(tag.text); }
void ReservationGetRelic(StoryTagCall& tag) { tag.pending.reserveGetRelicList.push_back(tag.text); }

// Names

void SelectUnitName(StoryTagCall& tag)
{
    // Names are added to the text one by one. If the key holds nothing, the text gets nothing.
    if (const Units* units = UnitsUnder(tag, tag.Part(0)))
        for (const auto& unit : *units)
            AddName(tag.inserted, GameDataManager::Instance().CheckAndSetLanguageStr(unit->originalGameData->name));
}

void SelectRelicName(StoryTagCall& tag)
{
    if (const Ids* ids = RelicsUnder(tag))
        for (const std::string& id : *ids)
            if (const auto row = GameDataManager::Instance().GetRelic(id, true))
                AddName(tag.inserted, GameDataManager::Instance().CheckAndSetLanguageStr(row->name));
}

// What happens to those picked

using UnitLine = void (ResultAllGood::*)(std::string_view, std::string_view);

// Told of those for whom it makes a difference.
template <class Action>
void ForUnits(StoryTagCall& tag, UnitLine line, std::string_view key, float share, Action action)
{
    if (const Units* units = UnitsUnder(tag, tag.Part(0)))
        for (const auto& unit : *units)
        {
            // Health is compared around the action for one unit at a time, so one text can tell of
            // some of those picked and be silent about the rest. `share` serves the text alone;
            // the action brings its own amount.
            const int before = unit->hp();
            action(*unit);
            if (unit->hp() != before)
                Report(tag, line, unit->originalUnitDataID, Format(StoryText(key), Percent(share)));
        }
}

float Share(const StoryTagCall& tag) { return ParseFloat(tag.Part(1)); }

void SelectUnit_Damage(StoryTagCall& tag)
{
    // The sign is turned for the text as well as for the health: for 0.3 both get -0.3.
    ForUnits(tag, &ResultAllGood::AddUnitInfo_Bad, "text_se_damage", -Share(tag),
             [&](PlayData_Unit& unit) { Run().UnitHealAndDamage(unit, -Share(tag)); });
}

void SelectUnit_HP0(StoryTagCall& tag)
{
    // A share of -1 takes a full hundred percent. The 0 is just the number handed to the text.
    ForUnits(tag, &ResultAllGood::AddUnitInfo_Bad, "text_se_hp0", 0,
             [](PlayData_Unit& unit) { Run().UnitHealAndDamage(unit, -1); });
}

void SelectUnit_AddHP(StoryTagCall& tag)
{
    ForUnits(tag, &ResultAllGood::AddUnitInfo_Good, "text_se_addhp", Share(tag),
             [&](PlayData_Unit& unit) { Run().UnitHealAndDamage(unit, Share(tag)); });
}

void SelectUnit_SetHPPercent_NoHeal(StoryTagCall& tag)
{
    ForUnits(tag, &ResultAllGood::AddUnitInfo_Bad, "text_se_hppercent", Share(tag),
             [&](PlayData_Unit& unit) { Run().UnitSetHPPercent_NoHeal(unit, Share(tag)); });
}

void SelectUnit_Reivie(StoryTagCall& tag)
{
    // The flag of UnitRevival is what sets this apart from the revival with healing below, besides
    // the text.
    ForUnits(tag, &ResultAllGood::AddUnitInfo_Good, "text_se_revive", 0,
             [](PlayData_Unit& unit) { Run().UnitRevival(unit, false); });
}

void SelectUnit_ReivieAndHeal(StoryTagCall& tag)
{
    ForUnits(tag, &ResultAllGood::AddUnitInfo_Good, "text_se_reviveandheal", 0,
             [](PlayData_Unit& unit) { Run().UnitRevival(unit, true); });
}

void SelectUnit_Delete(StoryTagCall& tag)
{
    const auto action = Given<eRemoveAction>(tag, 1);
    // Sent before the key is looked up, so watchers hear of it even if nobody was picked.
    Tell(&MarchWatcher::March_RemoveAction, action);
    const Units* units = UnitsUnder(tag, Given<std::string>(tag, 0));
    if (!units)
        return;
    // Whatever is neither EXIT nor KILL is told as missing.
    const std::string_view text = action == eRemoveAction::EXIT   ? "text_se_unit_exit"
                                  : action == eRemoveAction::KILL ? "text_se_unit_kill"
                                                                  : "text_se_unit_missing";
    for (const auto& unit : *units)
    {
        // A selection can still hold somebody who is no longer in the party. Skipping him avoids a
        // second removal and a second line.
        if (!Run().GetUnitData(unit->uniqueID))
            continue; // he left before
        // Those who leave alive are noted as missing, which also keeps SelectSpiritUnit_UnitIDList
        // from picking them. The killed are not noted.
        if (action != eRemoveAction::KILL)
            Run().AddMissingUnit(unit->originalUnitDataID);
        // EXIT has a removal of its own; KILL and the rest share RemoveUnit.
        action == eRemoveAction::EXIT ? Run().DischargeUnit(unit->uniqueID) : Run().RemoveUnit(unit->uniqueID, false);
        Report(tag, &ResultAllGood::AddUnitInfo_VeryBad, unit->originalUnitDataID, StoryText(text));
    } // were they all, the journey ends with this story
}

void SelectRelic_Remove(StoryTagCall& tag)
{
    if (const Ids* ids = RelicsUnder(tag))
        for (const std::string& id : *ids)
            if (Run().RemoveRelic(id))
                Report(tag, &ResultAllGood::AddRelic_Bad, id);
}

void RevivalSelectSpiritUnit(StoryTagCall& tag)
{
    const Ids* ids = Under(tag, &Selections::selectSpiritUnitDict, Given<std::string>(tag, 0));
    // As with SelectUnit_OnlyIdx, a negative index ends up beyond the size. The test stands before
    // CreateUnit, so the entry is read only if it exists.
    const auto at = static_cast<std::size_t>(Given<int>(tag, 1));
    if (ids && at < ids->size() && Run().CreateUnit((*ids)[at]))
        Report(tag, &ResultAllGood::AddUnitInfo_VeryGood, (*ids)[at], StoryText("text_se_revivalspiritunit"));
}

// Gains out of a list

Units AddUnits(StoryTagCall& tag, const std::string& list, int count)
{
    // The ids that may not be given this way are kept as a comma list in the language texts.
    const Ids except = IdsIn(GameDataManager::Instance().GetLanguageText("except_unit", false, true));
    Ids able = IdsIn(list);
    // Filtered before the draw, so that units who can't be had do not take the place of others.
    // The ids are compared exactly here, without Lowered().
    std::erase_if(able, [&](const std::string& id) { return !Run().AbleGetUnit(id) || Has(except, id); });
    Units created;
    // A count below 1 creates nobody, and one above the number able tries them all. If a creation
    // fails, no replacement is drawn, so the result can be shorter than the count.
    for (const std::string& id : DrawFrom(std::move(able), count))
        if (auto unit = Run().CreateUnit(id))
        {
            Report(tag, &ResultAllGood::AddUnitInfo_VeryGood, id, StoryText("text_se_unit_get"));
            created.push_back(std::move(unit));
        }
    return created;
}

void AddUnitList(StoryTagCall& tag) { AddUnits(tag, Given<std::string>(tag, 0), Given<int>(tag, 1)); }

void AddAndSelectUnitList(StoryTagCall& tag)
{
    // Goes to the committed selections, so a pending pick with the same key still hides it in
    // Under(). The list is stored even when empty and then replaces what the key held.
    tag.story.selections.selectUnitDict[Given<std::string>(tag, 2)] =
        AddUnits(tag, Given<std::string>(tag, 0), Given<int>(tag, 1));
}

void AddAndSelectUnit(StoryTagCall& tag)
{
    tag.story.selections.selectUnitDict[Given<std::string>(tag, 1)] = AddUnits(tag, Given<std::string>(tag, 0), 1);
}

// Relics that can't be had are passed over; at least one is tried.
void AddRelics(StoryTagCall& tag, Ids able, int count)
{
    // The whole list is shuffled and not cut, so that a refused relic can be followed by another.
    Common::ShuffleList(able);
    int added = 0;
    for (const std::string& id : able)
    {
        if (Run().AddRelic(id, true, false))
        {
            Report(tag, &ResultAllGood::AddRelic_Good, id);
            ++added;
        }
        // Tested after the attempt: a count of 0 tries exactly one relic, whether or not it is
        // gained. With a count of 2 the loop goes past refusals until two are added or the list
        // ends.
        if (added >= count)
            return;
    }
}

Ids Unlocked(Ids ids)
{
    // Drops the relics that the player's own data does not count as unlocked.
    std::erase_if(ids, [](const std::string& id) { return !UserDataManager::IsUnlockRelic(id); });
    return ids;
}

void AddRandomRelic(StoryTagCall& tag)
{
    Ids all;
    for (const auto& relic : GameDataManager::Instance().relicDict)
        all.push_back(relic.first);
    // Draws from the whole relic table; relics already held are left to AddRelic to turn down.
    AddRelics(tag, Unlocked(std::move(all)), tag.number);
}

void AddRelicList(StoryTagCall& tag) { AddRelics(tag, IdsIn(Given<std::string>(tag, 0)), Given<int>(tag, 1)); }

void AddRelicListCheckUnlock(StoryTagCall& tag)
{
    AddRelics(tag, Unlocked(IdsIn(Given<std::string>(tag, 0))), Given<int>(tag, 1));
}

// For picks of party units: they run when a choice is built and not when it is clicked.
constexpr unsigned kShownOrBuilt = StoryTag::PassageShown | StoryTag::ChoiceBuilt;
// For the name tags, which also have to fill in text while a choice is read.
constexpr unsigned kShownOrClickedOrRead = kShownOrClicked | StoryTag::ChoiceRead;

// The NoText_ names share their handlers with the plain ones, so any difference between them has
// to come from the code that reads the names.
const StoryTag Tags[] = {
    {"SelectUnit", kShownOrBuilt, SelectUnit},
    {"SelectDeadUnit", kShownOrBuilt, SelectDeadUnit},
    {"SelectAliveUnit", kShownOrBuilt, SelectAliveUnit},
    {"NoText_SelectUnit", kShownOrBuilt, SelectUnit},
    {"NoText_SelectDeadUnit", kShownOrBuilt, SelectDeadUnit},
    {"NoText_SelectAliveUnit", kShownOrBuilt, SelectAliveUnit},
    {"SelectUnit_UnitIDList", kShownOrBuilt, SelectUnit_UnitIDList},
    {"SelectSpiritUnit", kShownOrClicked, SelectSpiritUnit},
    {"SelectSpiritUnit_UnitIDList", kShownOrClicked, SelectSpiritUnit_UnitIDList},
    {"SelectRelic", kShownOrClicked, SelectRelic},
    {"SelectRelic_List", kShownOrClicked, SelectRelic_List},
    {"SelectUnit_OnlyIdx", kShownOrClicked, SelectUnit_OnlyIdx},
    {"UnSelectUnit", kShownOrClicked, UnSelectUnit},
    {"UnSelectRelic", kShownOrClicked, UnSelectRelic},
    {"UnSelectSpiritUnit", kShownOrClicked, UnSelectSpiritUnit},
    {"ReservationGetUnit", kShownOrClicked, ReservationGetUnit},
    {"ReservationGetRelic", kShownOrClicked, ReservationGetRelic},
    {"SelectUnitName", kShownOrClickedOrRead, SelectUnitName},
    {"SelectRelicName", kShownOrClickedOrRead, SelectRelicName},
    {"SelectUnit_Damage", kShownOrClicked, SelectUnit_Damage},
    {"SelectUnit_HP0", kShownOrClicked, SelectUnit_HP0},
    {"SelectUnit_AddHP", kShownOrClicked, SelectUnit_AddHP},
    {"SelectUnit_SetHPPercent_NoHeal", kShownOrClicked, SelectUnit_SetHPPercent_NoHeal},
    {"SelectUnit_Reivie", kShownOrClicked, SelectUnit_Reivie},
    {"SelectUnit_ReivieAndHeal", kShownOrClicked, SelectUnit_ReivieAndHeal},
    {"SelectUnit_Delete", kShownOrClicked, SelectUnit_Delete},
    {"SelectRelic_Remove", kShownOrClicked, SelectRelic_Remove},
    {"RevivalSelectSpiritUnit", kShownOrClicked, RevivalSelectSpiritUnit},
    {"AddUnitList", kShownOrClicked, AddUnitList},
    {"AddAndSelectUnitList", kShownOrClicked, AddAndSelectUnitList},
    {"AddAndSelectUnit", kShownOrClicked, AddAndSelectUnit},
    {"AddRandomRelic", kShownOrClicked, AddRandomRelic},
    {"AddRelicList", kShownOrClicked, AddRelicList},
    {"AddRelicListCheckUnlock", kShownOrClicked, AddRelicListCheckUnlock},
};
} // namespace

std::span<const StoryTag> SelectionTags() { return Tags; }
