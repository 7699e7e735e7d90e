#include "screens/HardModeInfo.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/GameModes.h"

void HardModeInfo::Show(TableRow<OriginalGameData_GameMode> mode)
{
    data = std::move(mode);
    const std::string text = GameDataManager::Instance().CheckAndSetLanguageStr(data->listViewText);
    const bool isOwned = GameModes::HasMode(data->id);
    label1->SetText(text);
    label2->SetText(text);
    unlock_Parent->SetActive(isOwned);
    lock_Parent->SetActive(!isOwned);
    object->SetActive(true);
}

bool HardModeInfo::select() const { return selected->object->IsActiveSelf(); }
void HardModeInfo::SetSelect(bool on) { selected->object->SetActive(on); }

void HardModeInfo::Describe(TypeBuilder<HardModeInfo>& type)
{
    FIELDS(type, label1, label2, unlock_Parent, lock_Parent, selected);
}
