#include "battle/hud/WindowBattleSlotInfo.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"

void WindowBattleSlotInfo::Show(const std::string& slotID)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetBattleSlotData(slotID, true);
    if (!row)
        return;
    battleSlot = slotID;
    sprite_Icon->SetPicture(row->icon);
    label_Name->SetText(data.CheckAndSetLanguageStr(row->text));
    label_Desc->SetText("\n" + data.CheckAndSetLanguageStr(row->desc));
    object->SetActive(true);
}

bool WindowBattleSlotInfo::OnBackKey()
{
    Hide();
    return true;
}

void WindowBattleSlotInfo::Describe(TypeBuilder<WindowBattleSlotInfo>& type)
{
    type.Field("label_Name", &WindowBattleSlotInfo::label_Name);
    type.Field("label_Desc", &WindowBattleSlotInfo::label_Desc);
    type.Field("sprite_Icon", &WindowBattleSlotInfo::sprite_Icon);
    type.Handler("Hide", &WindowBattleSlotInfo::Hide);
}
