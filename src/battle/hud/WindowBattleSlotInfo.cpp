#include "battle/hud/WindowBattleSlotInfo.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"

#include <algorithm>

// As large as it can be in its frame
void WindowBattleSlotInfo::ShowIcon(const std::string& icon)
{
    constexpr Vec2 kFrame{180, 156};
    sprite_Icon->SetPicture(icon);
    sprite_Icon->SetNaturalSize();
    const Vec2 size = sprite_Icon->Size();
    if (size.x > 0 && size.y > 0)
        sprite_Icon->SetSize(size * std::min(kFrame.x / size.x, kFrame.y / size.y));
}

void WindowBattleSlotInfo::Show(const std::string& slotID)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto row = data.GetBattleSlotData(slotID, true);
    if (!row)
        return;
    battleSlot = slotID;
    ShowIcon(row->icon);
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
    FIELDS(type, label_Name, label_Desc, sprite_Icon);
    HANDLERS(type, Hide);
}
