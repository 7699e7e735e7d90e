#include "screens/band/UnitInfo_UnitList.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "screens/band/Health.h"
#include "screens/resources/LabelCost.h"
#include "screens/stores/StoreMoney.h"

void UnitInfo_UnitList::Show(std::string_view unitID)
{
    originalUnitData = GameDataManager::Instance().GetUnitData(unitID, true);
    playUnitData = nullptr;
    if (originalUnitData) // else the row stays off
        ShowRow(originalUnitData->uiSprite_portrait4, 1);
}

// Who stands in the other kind's row is less use there.
static bool StandsWrong(const PlayData_Unit& unit)
{
    const eUnit_Type type = unit.originalGameData->type;
    return unit.militiaPos ? type == eUnit_Type::ARCHER : type == eUnit_Type::MILITIA;
}

void UnitInfo_UnitList::Show(std::shared_ptr<PlayData_Unit> unit)
{
    playUnitData = std::move(unit);
    originalUnitData = playUnitData->originalGameData;
    ShowRow(originalUnitData->uiSprite, HealthShare(*playUnitData));
    if (StandsWrong(*playUnitData))
        label_Desc1->SetText("[s][999999]" + label_Desc1->Text() + "[-][/s]");
}

void UnitInfo_UnitList::ShowRow(std::string_view picture, float health)
{
    const GameDataManager& data = GameDataManager::Instance();
    label_Name->SetText(data.CheckAndSetLanguageStr(originalUnitData->name));
    label_Desc1->SetText(data.CheckAndSetLanguageStr(originalUnitData->shortDesc1));
    sprite_Icon->SetPicture(picture);
    sprite_HP->SetFillAmount(health);
    if (label_Cost)
        label_Cost->object->SetActive(false);
    object->SetActive(true);
}

void UnitInfo_UnitList::ShowPrice(eCostType money)
{
    if (!label_Cost || !originalUnitData)
        return;
    label_Cost->object->SetActive(true);
    label_Cost->SetData(money, PriceOf(*originalUnitData, money));
    ShowCoin(currency, money);
}

void UnitInfo_UnitList::Describe(TypeBuilder<UnitInfo_UnitList>& type)
{
    FIELDS(type, label_Name, label_Desc1, sprite_Icon, sprite_HP, label_Cost, currency);
}
