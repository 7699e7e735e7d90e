#include "screens/band/EditPlayerUnit.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "framework/TextInfo.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/WindowConfig.h"
#include "screens/band/UnitInfo_Short.h"
#include "screens/band/UnitPosScreen.h"

void EditPlayerUnit::Start()
{
    if (Run().unitList.empty() && Run().playerData->startUnitCount > 0)
    {
        if (!object->IsActive()) // else the choice goes on
            Show(Explore().battleViewMode);
        return;
    }
    object->SetActive(false);
    if (UnitPosScreen::sInstance)
        UnitPosScreen::sInstance->object->SetActive(false);
}

void EditPlayerUnit::Show(bool allUnit)
{
    if (!allUnit)
        addUnitList = PlayData_Store(Run().playerData->startUnitRefStoreID).buyUnitList;
    else
    {
        addUnitList.clear();
        for (const auto& [id, row] : GameDataManager::Instance().unitDict)
            if (row->useStartSelectUnit)
                addUnitList.push_back(id);
    }
    addUnitList.resize(std::min(addUnitList.size(), unitInfoList.size()));
    selectUnitIdx = -1;
    object->SetActive(true);
    Refresh();
}

void EditPlayerUnit::Refresh()
{
    label_peopleCount->SetText(ToText(Run().GetBattleSlotUnitAndCallCount("people")));
    label_militiaCount->SetText(ToText(Run().GetBattleSlotUnitAndCallCount("swordman")));
    for (std::size_t i = 0; i < unitInfoList.size(); ++i)
    {
        UnitInfo_Short& tile = *unitInfoList[i];
        tile.object->SetActive(false);
        if (i >= addUnitList.size())
            continue;
        tile.Show(addUnitList[i]);
        tile.SetSelect(std::ranges::any_of(
            Run().unitList, [&](const auto& unit) { return unit->originalUnitDataID == addUnitList[i]; }));
    }
    ShowSelection();
    Tell(&MarchWatcher::ResetMarch); // they stand there as soon as they are chosen
}

// The developers' battles may have one more than there are seats: the run then turns him away.
int EditPlayerUnit::MostSoldiers() { return Explore().battleViewMode ? 9 : Run().playerData->startUnitCount; }

bool EditPlayerUnit::HasRoom() { return std::ssize(Run().unitList) < MostSoldiers(); }

void EditPlayerUnit::ShowSelection()
{
    const GameDataManager& texts = GameDataManager::Instance();
    label_Chosen->SetText(Format(texts.GetText("text_editunit_chosen"), Run().unitList.size(), MostSoldiers()));
    gameObject_SelectUnit->SetActive(selectUnitIdx >= 0);
    gameObject_SelectUnitInfo->SetActive(selectUnitIdx >= 0);
    if (selectUnitIdx < 0)
        return;
    const UnitInfo_Short& tile = *unitInfoList[static_cast<std::size_t>(selectUnitIdx)];
    gameObject_SelectUnit->SetLocalPosition(tile.object->LocalPosition());
    label_SelectUnitDesc->SetText(tile.data ? DescribeKind(*tile.data) : "");
    button_unitDel->SetActive(tile.select());
    button_unitAdd->SetActive(!tile.select() && HasRoom());
    label_NoRoom->object->SetActive(!tile.select() && !HasRoom());
    label_NoRoom->SetText(Format(texts.GetText("text_editunit_noroom"), MostSoldiers()));
}

void EditPlayerUnit::OnClick_SelectUnit(Object& tile)
{
    const auto chosen = std::ranges::find(unitInfoList, tile.Get<UnitInfo_Short>());
    const int index = static_cast<int>(chosen - unitInfoList.begin());
    selectUnitIdx = index == selectUnitIdx ? -1 : index;
    Refresh();
}

void EditPlayerUnit::OnClick_UnSelectUnit()
{
    selectUnitIdx = -1;
    Refresh();
}

void EditPlayerUnit::OnClick_UnitAdd()
{
    if (selectUnitIdx < 0 || !HasRoom())
        return;
    Run().CreateUnit(addUnitList[static_cast<std::size_t>(selectUnitIdx)]);
    if (asking)
        asking->Despawn();
    Refresh();
}

void EditPlayerUnit::OnClick_UnitDel()
{
    if (selectUnitIdx < 0)
        return;
    const std::string& id = addUnitList[static_cast<std::size_t>(selectUnitIdx)];
    std::erase(Run().hadUnitList, id); // he can still be met
    Run().RemoveUnit(id);
    Refresh();
}

void EditPlayerUnit::AddFollowers(const char* slot, int count)
{
    Run().AddBattleSlotUnitAndCallCount(slot, count);
    Refresh();
}

void EditPlayerUnit::OnClikck_PeopleUp() { AddFollowers("people", 1); }
void EditPlayerUnit::OnClikck_PeopleDown() { AddFollowers("people", -1); }
void EditPlayerUnit::OnClikck_MilitiaUp() { AddFollowers("swordman", 1); }
void EditPlayerUnit::OnClikck_MilitiaDown() { AddFollowers("swordman", -1); }

// An empty band would be the end of the run.
bool EditPlayerUnit::Complete()
{
    if (Run().unitList.empty())
    {
        PlayDeniedSound();
        AskForChoice(*object, asking);
        return false;
    }
    object->SetActive(false);
    return true;
}

void EditPlayerUnit::OnClick_CompleteUnitSet()
{
    if (Complete() && UnitPosScreen::sInstance)
        UnitPosScreen::sInstance->Show();
}

void EditPlayerUnit::OnClick_CompleteUnitSet2()
{
    if (Complete() && UnitPosScreen::sInstance)
        UnitPosScreen::sInstance->object->SetActive(false);
}

void EditPlayerUnit::OnClick_ChooseAgain()
{
    if (UnitPosScreen::sInstance)
        UnitPosScreen::sInstance->object->SetActive(false);
    object->SetActive(true);
    Refresh();
}

void EditPlayerUnit::OnClick_Config()
{
    if (WindowConfig::sInstance)
        WindowConfig::sInstance->Show();
}

bool EditPlayerUnit::OnBackKey()
{
    if (selectUnitIdx >= 0)
        OnClick_UnSelectUnit();
    else
        OnClick_Config();
    return true;
}

void EditPlayerUnit::Describe(TypeBuilder<EditPlayerUnit>& type)
{
    FIELDS(type, unitInfoList, label_SelectUnitDesc, label_peopleCount, label_militiaCount, gameObject_SelectUnit,
           gameObject_SelectUnitInfo, button_unitAdd, button_unitDel, label_Chosen, label_NoRoom);
    HANDLERS(type, Show_AllUnit, OnClick_SelectUnit, OnClick_UnSelectUnit, OnClick_UnitAdd, OnClick_UnitDel,
             OnClick_CompleteUnitSet, OnClick_CompleteUnitSet2, OnClick_ChooseAgain, OnClick_Config, OnClikck_PeopleUp,
             OnClikck_PeopleDown, OnClikck_MilitiaUp, OnClikck_MilitiaDown);
}
