/*
 * Fills a line with a soldier's picture, his name and a text given by the caller. The ID and the
 * detail panel are kept, so that a tap can open the panel for the same soldier.
 */
#include "screens/UnitInfo_NameAndAddText.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/Localize.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "screens/UnitDetailInfo.h"

void UnitInfo_NameAndAddText::Show(std::string_view id, std::string_view addText, UnitDetailInfo* details)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetUnitData(id, true);
    // On an unknown ID nothing is touched, neither the labels nor what a tap opens.
    if (!row)
        return;
    unitID = id;
    detailInfo = details;
    sprite->SetPicture(row->uiSprite_portrait2);
    label_Name->SetText(data.CheckAndSetLanguageStr(row->name));
    label_AddText->SetText(addText);
    SetBoldForLanguage(*label_Name);
    SetBoldForLanguage(*label_AddText);
    object->SetActive(true);
}

void UnitInfo_NameAndAddText::OnClick()
{
    // Calls the overload that takes an ID, so the panel shows the general data and offers no
    // waking.
    if (detailInfo)
        detailInfo->Show(unitID);
}

void UnitInfo_NameAndAddText::Describe(TypeBuilder<UnitInfo_NameAndAddText>& type)
{
    FIELDS(type, sprite, label_Name, label_AddText);
    HANDLERS(type, OnClick);
}
