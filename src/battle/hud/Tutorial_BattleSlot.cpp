#include "battle/hud/Tutorial_BattleSlot.h"

#include "battle/GameProcess.h"
#include "battle/hud/UICallUnit.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"

void Tutorial_BattleSlot::Update()
{
    bool isThere = false;
    for (const UICallUnit* button : {callUnitButton1, callUnitButton2})
        if (button && button->object->IsActive() && button->playData && button->battleSlotPlayID == FollowerID)
        {
            object->SetLocalPosition(button->object->LocalPosition());
            isThere = true;
        }
    isThere = isThere && GameProcess::sInstance->ableSpawnUnitCountSlot(FollowerID) > 0;
    if (sprite)
        sprite->SetAlpha(isThere);
}

void Tutorial_BattleSlot::Describe(TypeBuilder<Tutorial_BattleSlot>& type)
{
    FIELDS(type, FollowerID, callUnitButton1, callUnitButton2, sprite);
}
