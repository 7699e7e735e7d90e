#include "battle/hud/Tutorial_BattleSlot.h"

#include "battle/hud/UICallUnit.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"

void Tutorial_BattleSlot::Update()
{
    if (sprite)
        sprite->SetAlpha(1);
    for (const UICallUnit* button : {callUnitButton1, callUnitButton2})
        if (button && button->object->IsActive() && button->playData && button->battleSlotPlayID == FollowerID)
            object->SetLocalPosition(button->object->LocalPosition());
}

void Tutorial_BattleSlot::Describe(TypeBuilder<Tutorial_BattleSlot>& type)
{
    type.Field("FollowerID", &Tutorial_BattleSlot::FollowerID);
    type.Field("callUnitButton1", &Tutorial_BattleSlot::callUnitButton1);
    type.Field("callUnitButton2", &Tutorial_BattleSlot::callUnitButton2);
    type.Field("sprite", &Tutorial_BattleSlot::sprite);
}
