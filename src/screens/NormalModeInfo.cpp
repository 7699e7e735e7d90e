#include "screens/NormalModeInfo.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/GameModes.h"

void NormalModeInfo::Show(TableRow<OriginalGameData_GameMode> mode, bool isNew)
{
    data = std::move(mode);
    object->SetActive(true);
    icon1->SetPicture(data->icon);
    icon1->SetNaturalSize();
    for (Label* label : {label1, label2})
        label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(data->listViewText));
    const bool isOwned = GameModes::HasMode(data->id);
    unlock_Parent->SetActive(isOwned);
    lock_Parent->SetActive(!isOwned);
    lockIcon->SetActive(data->viewLockedIcon);
    newMark->SetActive(isOwned && isNew);
    SetAddMode(false);
}

void NormalModeInfo::SetAddMode(bool on)
{
    addMode = on;
    sprite_Checked->object->SetActive(on);
}

void NormalModeInfo::Describe(TypeBuilder<NormalModeInfo>& type)
{
    FIELDS(type, icon1, label1, label2, unlock_Parent, lock_Parent, lockIcon, newMark, sprite_Checked);
}
