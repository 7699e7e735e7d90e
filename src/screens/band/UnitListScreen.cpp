#include "screens/band/UnitListScreen.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/UnitDetailInfo.h"
#include "screens/band/BandRows.h"
#include "screens/band/Revival.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitPosScreen.h"

void UnitListScreen::Show()
{
    if (UnitPosScreen::sInstance)
        UnitPosScreen::sInstance->Hide();
    unitDetailInfo->object->SetActive(false);
    selectedData = nullptr;
    object->SetActive(true);
    Refresh();
}

void UnitListScreen::Hide() { object->SetActive(false); }

void UnitListScreen::OnClick_SetUnitPos()
{
    Hide();
    if (UnitPosScreen::sInstance)
        UnitPosScreen::sInstance->Show();
}

void UnitListScreen::Refresh()
{
    const BandRows rows;
    Fill(unitInfoList_militia, rows.front);
    Fill(unitInfoList_archer, rows.back);

    const auto chosen = Selected();
    button_heal->object->SetActive(!chosen);
    button_heal2->object->SetActive(chosen != nullptr);
    gameobject_selected->SetActive(chosen != nullptr);
    button_heal->SetAlpha(Run().IsNeedAllHeal() ? 1 : 0.6f);
    if (!chosen)
        return;
    const GameDataManager& data = GameDataManager::Instance();
    gameobject_selected->SetLocalPosition(selectedData->object->LocalPosition());
    label_heal2->SetText(
        Format(data.GetText("text_unitrevival"), data.CheckAndSetLanguageStr(chosen->originalGameData->name)));
    button_heal2->SetAlpha(chosen->hp() <= 0 ? 1 : 0.6f);
}

std::shared_ptr<PlayData_Unit> UnitListScreen::Selected() const
{
    return selectedData && selectedData->object->IsActiveSelf() ? selectedData->playUnitData : nullptr;
}

// A potion may take effect only after a question.
void UnitListScreen::Update()
{
    int health = Run().potion();
    for (const auto& unit : Run().unitList)
        health += unit->hp() * 100;
    if (std::exchange(shownHealth, health) != health)
        Refresh();
}

void UnitListScreen::OnClick_SelectUnit(Object& row)
{
    auto* chosen = row.Get<UnitInfo_UnitList>();
    selectedData = chosen == selectedData ? nullptr : chosen;
    Refresh();
}

void UnitListScreen::OnClick_Heal()
{
    if (Run().IsNeedAllHeal())
        Run().UseHealAllUnit();
}

void UnitListScreen::OnClick_Heal2()
{
    if (const auto chosen = Selected())
        WakeFallen(*chosen, *object);
}

void UnitListScreen::OnClick_UnitDetailInfo()
{
    if (const auto chosen = Selected())
        unitDetailInfo->Show(chosen);
}

bool UnitListScreen::OnBackKey()
{
    RunHostNow().PlaySound(Run().playerData->sound_ui_openMenu);
    OnClick_SetUnitPos();
    return true;
}

void UnitListScreen::Describe(TypeBuilder<UnitListScreen>& type)
{
    FIELDS(type, unitInfoList_militia, unitInfoList_archer, unitDetailInfo, gameobject_selected, button_heal,
           button_heal2, label_heal2);
    HANDLERS(type, Show, OnClick_SelectUnit, OnClick_SetUnitPos, OnClick_Heal, OnClick_Heal2, OnClick_UnitDetailInfo);
}
