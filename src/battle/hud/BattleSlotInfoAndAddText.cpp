#include "battle/hud/BattleSlotInfoAndAddText.h"

#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/Localize.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"

void BattleSlotInfoAndAddText::Show(const std::string& id, const std::string& addText)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetBattleSlotData(id, true);
    if (!row)
        return;
    battleSlotID = id;
    sprite->SetPicture(row->icon);
    label_Name->SetText(data.CheckAndSetLanguageStr(row->text));
    label_AddText->SetText(addText);
    SetBoldForLanguage(*label_Name);
    SetBoldForLanguage(*label_AddText);
    object->SetActive(true);
}

void BattleSlotInfoAndAddText::OnClick()
{
    if (WindowBattleSlotInfo::sInstance)
        WindowBattleSlotInfo::sInstance->Show(battleSlotID);
}

void BattleSlotInfoAndAddText::Describe(TypeBuilder<BattleSlotInfoAndAddText>& type)
{
    FIELDS(type, sprite, label_Name, label_AddText);
    HANDLERS(type, OnClick);
}
