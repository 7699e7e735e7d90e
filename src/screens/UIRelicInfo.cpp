/*
 * Shows one relic held by the run and opens its window on a tap. Show keeps the shared data, which
 * OnClick_Use passes on together with a callback that closes the list.
 */
#include "screens/UIRelicInfo.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_Relic.h"
#include "screens/RelicManager.h"
#include "screens/WindowRelicInfo.h"

void UIRelicInfo::Show(std::shared_ptr<PlayData_Relic> relic)
{
    data = std::move(relic);
    sprite_Icon->SetPicture(data->originalGameData->icon);
    // The number appears from 2 upwards; a single relic has none.
    label_Count->SetText(data->count > 1 ? ToText(data->count) : "");
    label_new->object->SetActive(data->newMark);
    label_recommand->object->SetActive(data->IsRecommand());
    sprite_Parent->SetAlpha(data->IsAble() ? 1 : 0.5f);
    object->SetActive(true);
}

void UIRelicInfo::OnClick_Use()
{
    if (!data || !WindowRelicInfo::sInstance)
        return;
    // The callback may run after the list is gone, so it holds a Ref and tests it, not a bare
    // pointer. It is also empty if no RelicManager lies above this entry.
    auto closeList = [list = Ref<RelicManager>(object->GetInParents<RelicManager>())] {
        if (list)
            list->object->SetActive(false);
    };
    WindowRelicInfo::sInstance->Show_Relic(data, data->originalGameDataID, false, closeList, {});
}

void UIRelicInfo::Describe(TypeBuilder<UIRelicInfo>& type)
{
    FIELDS(type, sprite_Parent, sprite_Icon, label_Count, label_recommand, label_new);
    HANDLERS(type, OnClick_Use);
}
