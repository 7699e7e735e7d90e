#include "battle/ArrivalScene.h"
#include "battle/GameProcess.h"
#include "battle/hud/UICallUnit.h"
#include "battle/hud/UIRelicButton.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>

// Soldiers from battle slots: those that were gathered wait since the start, others come anew with each call.

int GameProcess::ableSpawnUnitCountSlot(std::string_view battleSlotID) const
{
    const auto* waiting = waitBattleUnitList.Get(battleSlotID);
    return waiting ? static_cast<int>(waiting->size()) : 0;
}

int GameProcess::spawnMaxUnitCountSlot(std::string_view battleSlotID) const
{
    const auto* slot = Run().battleSlotDict.Get(battleSlotID);
    return slot ? (*slot)->mUnitCount : 0;
}

bool GameProcess::CanCallUnits(const PlayData_BattleSlot& slot) const
{
    return !IsDecided() && slot.waitCoolTime <= 0 &&
           std::ranges::any_of(enemyList, [](const Enemy* enemy) { return enemy->hp > 0; });
}

int GameProcess::liveCountSpawnedUnit(std::string_view battleSlotID) const
{
    return static_cast<int>(std::ranges::count(battleUnitList, battleSlotID, &Unit::battleSlotID));
}

// --- A call

void GameProcess::SpawnUnit(std::string_view battleSlotID)
{
    if (IsDecided() || IsSceneRunning())
        return;
    spawnBattleSlotIDList.emplace_back(battleSlotID);
    if (const auto* slot = Run().battleSlotDict.Get(battleSlotID))
        CallUnits(*slot);
    RefreshBattleSlotButton();
}

void GameProcess::CallUnits(std::shared_ptr<PlayData_BattleSlot> slot)
{
    const TableRow<OriginalGameData_BattleSlot> row = slot->originalGameData;
    ++slot->executeCount;
    slot->waitCoolTime = slot->maxCoolTime();
    if (!row->accumulate)
        CreateCalledUnits(*row);
    const std::vector<Unit*> called = FirstWaitingUnits(*row);
    if (called.empty())
        return;
    if (!row->accumulate && --slot->callCount <= 0)
        Run().battleSlotDict.erase(row->id);

    for (Unit* unit : called)
        LetJoin(*unit);
    for (Unit* unit : called)
        unit->Init_SpawnUnit();
    ShowUnit0Window(false);
    if (row->stopSpawnDirection_noRush || row->stopSpawnDirection_AllDead || row->stopSpawnDirection_attack ||
        row->stopSpawnDirection_Time > 0 || row->stopSpawnDirection_MeetUnitX != kNotSet)
        arrivalScene = StartRoutine(coSpawnUnit({called.begin(), called.end()}, row));
}

void GameProcess::CreateCalledUnits(const OriginalGameData_BattleSlot& row)
{
    for (int i = 0; i < row.maxCount; ++i)
    {
        const FormationPlace place = UserDataManager::GetPos_OtherUnit(i, row.maxCount, row.posList, row.autoRange);
        CreateWaitingUnit(row.id, row.unitID, Vec2{static_cast<float>(place.x), static_cast<float>(place.y)});
    }
}

// All who were gathered; else as many as a call brings, the longest there first
std::vector<Unit*> GameProcess::FirstWaitingUnits(const OriginalGameData_BattleSlot& row) const
{
    const std::vector<Unit*>* waiting = waitBattleUnitList.Get(row.id);
    if (!waiting)
        return {};
    return {waiting->begin(), row.accumulate
                                  ? waiting->end()
                                  : waiting->begin() + std::min<std::ptrdiff_t>(row.maxCount, std::ssize(*waiting))};
}

void GameProcess::LetJoin(Unit& unit)
{
    using enum eUnitState_Type;
    const OriginalGameData_Unit& row = *unit.originalUnitData;
    unit.ResetBackAction();
    unit.isOnlyRush_IgnoreUserInputState = !row.startRush && row.startRush_IgnoreUserInput;
    unit.SetState(row.startRush || row.startRush_IgnoreUserInput ? RUSH : unit.StandingOrder(), false);
    unit.Stop(false);
    Move(unit, eUnitPlace::FIELD);
}

Routine GameProcess::coSpawnUnit(std::vector<Ref<Unit>> unitList, TableRow<OriginalGameData_BattleSlot> slot)
{
    BeginScene();
    {
        ArrivalScene scene(*this, std::move(unitList), std::move(slot));
        co_await NextFrame();
        scene.PutOnGround();
        while (scene.Act())
            co_await NextFrame();
        scene.BeginToJoin();
        while (scene.Join())
            co_await NextFrame();
    }
    EndScene();
}

// --- The buttons that call

// Puts the first buttons to use, and the others away.
template <class Button>
static void ShowButtons(const std::vector<Button*>& buttons, const std::vector<std::string>& ids,
                        void (Button::*show)(const std::string& id))
{
    for (std::size_t i = 0; i < buttons.size(); ++i)
        if (i < ids.size())
            (buttons[i]->*show)(ids[i]);
        else
            buttons[i]->Hide();
}

void GameProcess::RefreshBattleSlotButton()
{
    std::vector<std::string> slots, relics;
    for (const auto& [id, slot] : Run().battleSlotDict)
        if (slot->originalGameData->accumulate && slot->mUnitCount != 0)
            slots.push_back(id);
    int usable = 0;
    for (const auto& [id, row] : GameDataManager::Instance().relicDict) // in the order of the table
        if (const auto* held = Run().relicDict.Get(id); held && row->inBattle && (*held)->count != 0)
        {
            relics.push_back(id);
            usable += !(*held)->useInBattle;
        }
    ShowButtons(battleSlot1List, slots, &UICallUnit::Show);
    ShowButtons(battleSlot2aList, relics, &UIRelicButton::Show_Relic);
    ShowRelicPanel(false);
    ShowRelicCount(usable, static_cast<int>(relics.size()));
}

void GameProcess::ShowRelicCount(int usable, int all)
{
    constexpr int kOneRow = 6;
    constexpr float kRow = 120;
    const std::string text =
        usable == startUseableRelicCount ? ToText(usable) : Format("{0}/{1}", usable, startUseableRelicCount);
    if (label_RelicCount)
    {
        ShowCount(*label_RelicCount, text);
        label_RelicCount->object->Parent()->SetActive(all > 0);
    }
    if (label_RelicCount2)
        label_RelicCount2->SetText(text);
    if (relicButtonParent)
        relicButtonParent->SetLocalPosition(all <= kOneRow ? Vec3(static_cast<float>(all - 1) * -60, 0)
                                                           : Vec3(-300, 60));
    if (relicPanel)
        relicPanel->Parent()->SetLocalY(all <= 2 * kOneRow ? 0 : kRow);
}
