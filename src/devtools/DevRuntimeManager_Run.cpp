/*
 * Changes the state of the current run from the developer panel: its resources, tags, kill counts,
 * relics and party; it also saves the run and highlights sites on the map. The buttons go through
 * ForDeveloper, so that Run() is asked for only where there is a run, and those with a text do
 * nothing while their input is empty. The orders for one unit share unitIdx and label_Unit:
 * SelectUnit writes both, and SelectedUnit believes the index only while the label has a text. So
 * a unit must be selected before its HP can change or it can be removed.
 */
#include "area/PlayData_Area.h"
#include "devtools/DevRuntimeManager.h"
#include "devtools/DeveloperOrders.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "screens/MapViews.h"

// ---- resources ---------------------------------------------------------------------------------------------------

static constexpr int kFatigueStep = 10, kGoldStep = 50;

// One method for all the resources: it reads with the one member, adds the step and writes with
// the other. No limit is kept here; a fatigue of 5 less 10 hands -5 to SetFatigue. The brackets
// around Run().*value are needed, as a call binds tighter than .* does.
static void AddTo(int (UserDataManager::*value)() const, void (UserDataManager::*set)(int), int step)
{
    ForDeveloper([&] { (Run().*set)((Run().*value)() + step); });
}

using RunState = UserDataManager;
void DevRuntimeManager::OnClick_FatigueAdd_InGame() { AddTo(&RunState::fatigue, &RunState::SetFatigue, kFatigueStep); }
void DevRuntimeManager::OnClick_FatigueSub_InGame() { AddTo(&RunState::fatigue, &RunState::SetFatigue, -kFatigueStep); }
void DevRuntimeManager::OnClick_GoldAdd_InGame() { AddTo(&RunState::gold, &RunState::SetGold, kGoldStep); }
void DevRuntimeManager::OnClick_GoldSub_InGame() { AddTo(&RunState::gold, &RunState::SetGold, -kGoldStep); }
void DevRuntimeManager::OnClick_PowderAdd_InGame() { AddTo(&RunState::powder, &RunState::SetPowder, 1); }
void DevRuntimeManager::OnClick_PowderSub_InGame() { AddTo(&RunState::powder, &RunState::SetPowder, -1); }
void DevRuntimeManager::OnClick_PotionAdd_InGame() { AddTo(&RunState::potion, &RunState::SetPotion, 1); }
void DevRuntimeManager::OnClick_PotionSub_InGame() { AddTo(&RunState::potion, &RunState::SetPotion, -1); }

void DevRuntimeManager::OnClick_SaveTest()
{
    ForDeveloper([] { SaveLoadHelper::Save(true, SaveLoadHelper::kSlot); });
}

// ---- the map -----------------------------------------------------------------------------------------------------

static void HighlightOnMainRoad(bool last)
{
    const auto& area = Explore().currentArea;
    // front() and back() of an empty list are undefined, so both cases end here. With a single
    // site on the road both buttons mean the same one.
    if (!area || area->mainRouteSiteList.empty())
        return;
    const auto& sites = area->mainRouteSiteList;
    Tell(&MapWatcher::HighlightSite, std::vector<PlayData_SiteInArea*>{last ? sites.back() : sites.front()}, true);
}

// This one marks the last site of the main road, OnClick_Test2 the first.
void DevRuntimeManager::OnClick_Test1()
{
    ForDeveloper([] { HighlightOnMainRoad(true); });
}
void DevRuntimeManager::OnClick_Test2()
{
    ForDeveloper([] { HighlightOnMainRoad(false); });
}

// ---- tags --------------------------------------------------------------------------------------------------------

void DevRuntimeManager::OnClick_GetTagCount_InGame()
{
    ForDeveloper(*inputField, [&](const std::string& term) { label_Output->SetText(ToText(Run().GetTagCount(term))); });
}

void DevRuntimeManager::OnClick_TagAdd_InGame()
{
    // The label shows what the run returns for the tag. The input keeps its text, so that the same
    // tag can be counted up again with the next press.
    ForDeveloper(*inputField,
                 [&](const std::string& tag) { label_Output->SetText(ToText(Run().AddTagCount(tag, 1))); });
}

void DevRuntimeManager::OnClick_TagSubt_InGame()
{
    ForDeveloper(*inputField,
                 [&](const std::string& tag) { label_Output->SetText(ToText(Run().SubTagCount(tag, 1))); });
}

// ---- the slain ---------------------------------------------------------------------------------------------------

void DevRuntimeManager::OnClick_GetEnemyTagCount_InGame()
{
    // The text only decides whether anything happens; ShowKills reads the input again by itself.
    ForDeveloper(*inputField_EnemyTag, [&](const std::string&) { ShowKills(); });
}

void DevRuntimeManager::ChangeKills(int count)
{
    ForDeveloper(*inputField_EnemyTag, [&](const std::string& tag) {
        // Trimmed here just as in ShowKills. If only one of them did it, a tag written with a
        // blank behind it would be counted under one key and looked up under another.
        Run().EnemyTagKillCount(Trim(tag), count);
        ShowKills();
    });
}

void DevRuntimeManager::ShowKills()
{
    // Null if no such enemy was counted yet. That shows as 0 and makes no entry in the dictionary.
    const int* kills = Run().killEnemyTagCountDict.Get(Trim(inputField_EnemyTag->Value()));
    label_EnemyTag->SetText(ToText(kills ? *kills : 0));
    UpdateEnemyTagValue();
}

// Tests for the run by itself, so it may also be called from outside ForDeveloper; without a run
// the label becomes empty. The line break goes before each entry but the first, so none is left
// over at the end.
void DevRuntimeManager::UpdateEnemyTagValue()
{
    std::string lines;
    if (UserDataManager::sInstance)
        for (const auto& [tag, kills] : Run().killEnemyTagCountDict)
            lines += (lines.empty() ? "" : "\n") + tag + " : " + ToText(kills);
    label_CurrentGetEnemyTag->SetText(lines);
}

// ---- relics ------------------------------------------------------------------------------------------------------

void DevRuntimeManager::OnClick_AddRelic()
{
    // inputField2 serves the relics and OnClick_AddUnit alike. Clearing it keeps an id from going
    // to the next button pressed.
    ForDeveloper(*inputField2, [&](const std::string& relic) {
        Run().AddRelic(relic, false, false);
        inputField2->SetValue("");
    });
}

void DevRuntimeManager::OnClick_RemoveRelic()
{
    ForDeveloper(*inputField2, [&](const std::string& relic) {
        Run().RemoveRelic(relic);
        inputField2->SetValue("");
    });
}

// ---- the party ---------------------------------------------------------------------------------------------------

void DevRuntimeManager::OnClick_AddUnit()
{
    ForDeveloper(*inputField2, [&](const std::string& unit) {
        // An id that the game data lacks is left in the input, so that it can be put right.
        if (!GameDataManager::Instance().GetUnitData(unit, true))
            return;
        Run().CreateUnit(unit);
        inputField2->SetValue("");
    });
}

void DevRuntimeManager::SelectUnit(int step)
{
    ForDeveloper([&] {
        const auto& party = Run().unitList;
        // The empty label is what tells SelectedUnit that there is nobody. GoRound couldn't be
        // called here, as it needs a list that isn't empty.
        if (party.empty())
            return label_Unit->SetText("");
        unitIdx = GoRound(unitIdx + step, party.size());
        label_Unit->SetText(party[static_cast<std::size_t>(unitIdx)]->originalUnitDataID);
    });
}

// The party may have become smaller since the selection, so the index is tested again: 3 in a
// party of 3 gives null. Call it only where there is a run.
std::shared_ptr<PlayData_Unit> DevRuntimeManager::SelectedUnit() const
{
    const auto& party = Run().unitList;
    const bool isThere = !label_Unit->Text().empty() && unitIdx >= 0 && unitIdx < static_cast<int>(party.size());
    return isThere ? party[static_cast<std::size_t>(unitIdx)] : nullptr;
}

void DevRuntimeManager::ChangeHP(int tenths)
{
    ForDeveloper([&] {
        // The tenth is cut to a whole number before it is multiplied. With a maxHP of 57 it is 5,
        // so -3 tenths take 15 and 10 tenths give 50, not 57. Below a maxHP of 10 it is 0 and
        // nothing changes.
        if (const auto unit = SelectedUnit())
            unit->SetHP(unit->hp() + tenths * static_cast<int>(static_cast<float>(unit->maxHP()) * 0.1f));
    });
}

void DevRuntimeManager::OnClick_RemoveUnit()
{
    ForDeveloper([&] {
        // Held as a shared pointer, so the unit outlives its removal from the party until this
        // order is done.
        const auto unit = SelectedUnit();
        if (!unit)
            return;
        Run().RemoveUnit(unit->uniqueID, false);
        // Chooses anew, so that the label doesn't go on naming the one who left. If nobody
        // remains, it becomes empty.
        SelectUnit(1);
    });
}

void DevRuntimeManager::OnClick_AllHP0_Hero()
{
    // Goes to the run as a whole; no unit need be selected.
    ForDeveloper([] { Run().AllUnitSetHPPercent_NoHeal(0); });
}
