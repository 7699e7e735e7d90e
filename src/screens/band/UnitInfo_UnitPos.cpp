#include "screens/band/UnitInfo_UnitPos.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "screens/band/Health.h"
#include "screens/band/Revival.h"

void UnitInfo_UnitPos::Show(std::shared_ptr<PlayData_Unit> unit, bool hidesRevival)
{
    playUnitData = std::move(unit);
    originalUnitData = playUnitData->originalGameData;
    noRevive = hidesRevival;
    ShowRow();
    ShowGift(playUnitData->militiaPos ? originalUnitData->ability_allow_Sword : originalUnitData->ability_allow_Archer);
}

void UnitInfo_UnitPos::Show(TableRow<OriginalGameData_Unit> row)
{
    playUnitData = nullptr;
    originalUnitData = std::move(row);
    ShowRow();
    ShowGift(true);
}

void UnitInfo_UnitPos::ShowRow()
{
    object->SetActive(true);
    label_Name->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(originalUnitData->name));
    sprite_Icon->SetPicture(originalUnitData->uiSprite_portrait1);
    sprite_UnitUpgrade->SetActive(playUnitData && playUnitData->isUpgrade());
    ShowHealth();
}

// His gift, in a few letters beside its sign. In the wrong row it is struck out.
void UnitInfo_UnitPos::ShowGift(bool applies)
{
    const GameDataManager& data = GameDataManager::Instance();
    const OriginalGameData_Unit& row = *originalUnitData;
    const std::string shorter = data.CheckAndSetLanguageStr(row.shortDesc2);
    label_Desc1->SetText(data.CheckAndSetLanguageStr(row.shortDesc1));
    label_Desc2->SetText(shorter);
    label_Desc1->object->SetActive(shorter.empty());
    label_Desc2->object->SetActive(!shorter.empty());

    const bool hasSign = !row.descAbilityIcon.empty();
    sprite_Ability->object->SetActive(hasSign);
    if (hasSign)
        sprite_Ability->SetPicture(row.descAbilityIcon);
    const float sign = sprite_Ability->object->LocalPosition().x, width = sprite_Ability->Size().x;
    for (Label* label : {label_Desc1, label_Desc2})
    {
        const float alone = sign - width / 2 + (width * 1.5f + label->Size().x - label->PrintedWidth()) / 2;
        label->object->SetLocalX(hasSign ? sign + width : alone);
    }

    constexpr Colour kLost{1, 0.56f, 0.48f};
    const Colour colour = applies ? Colour::white : kLost;
    sprite_Ability->SetTint(colour);
    for (Label* label : {label_Desc1, label_Desc2})
    {
        label->SetTint(colour);
        if (!applies)
            label->SetText("[s]" + label->Text() + "[/s]");
    }
}

void UnitInfo_UnitPos::ShowHealth()
{
    shownHP = playUnitData ? playUnitData->hp() : -1;
    const bool hasFallen = playUnitData && playUnitData->hp() <= 0;
    sprite_HP->SetFillAmount(playUnitData ? HealthShare(*playUnitData) : 1);
    sprite_Icon->SetAlpha(hasFallen ? 0.35f : 1);
    buttonRevive->SetActive(hasFallen && !noRevive);
}

void UnitInfo_UnitPos::Update()
{
    if (playUnitData && shownHP != playUnitData->hp())
        ShowHealth();
}

void UnitInfo_UnitPos::OnClickRevival()
{
    if (playUnitData)
        WakeFallen(*playUnitData, *object->Parent());
}

void UnitInfo_UnitPos::Describe(TypeBuilder<UnitInfo_UnitPos>& type)
{
    FIELDS(type, label_Name, label_Desc1, label_Desc2, sprite_Icon, sprite_HP, sprite_Ability, sprite_UnitUpgrade,
           buttonRevive);
    HANDLERS(type, OnClickRevival);
}
