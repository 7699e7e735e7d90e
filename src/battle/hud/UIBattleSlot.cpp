#include "battle/hud/UIBattleSlot.h"

#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/RunData.h"

#include <algorithm>
#include <array>

void UIBattleSlot::Fade(float alpha) const
{
    if (sprite)
        sprite->SetAlpha(alpha);
}

void UIBattleSlot::View(bool on)
{
    foTime = on ? -1 : 0;
    Fade(on ? 1 : 0);
}

void UIBattleSlot::ViewAndFoTime(float seconds)
{
    foTime = seconds;
    if (seconds > 0)
        Fade(1);
}

bool UIBattleSlot::IsSeen() const
{
    return std::ranges::all_of(std::array{mainSprite, sprite},
                               [](const Sprite* part) { return !part || part->Alpha() > 0; });
}

static int CountOf(const PlayData_BattleSlot& slot)
{
    return slot.originalGameData->accumulate ? slot.unitCount() : slot.callCount;
}

void UIBattleSlot::Update()
{
    const RunData* run = ReadRun();
    if (!run)
        return;
    const auto* slot = run->battleSlotDict.Get(battleSlotID);
    const int count = slot ? CountOf(**slot) : 0;
    label->SetText(ToText(count));
    if (mainSprite)
        mainSprite->SetAlpha(count > 0 || (!slot && onlyview_store) ? 1 : 0);

    if (slot && count <= 0)
        View(false);
    else if (!slot && onlyview_store)
        Fade(0);
    else if (foTime < 0 || onlyview_store)
        Fade(1);
    else if (foTime > 0)
        foTime = std::max(foTime - DeltaTime(), 0.0f);
    else if (sprite)
        Fade(std::max(sprite->Alpha() - DeltaTime(), 0.0f));
}

void UIBattleSlot::OnClickInfo()
{
    if (WindowBattleSlotInfo::sInstance)
        WindowBattleSlotInfo::sInstance->Show(battleSlotID);
}

void UIBattleSlot::Describe(TypeBuilder<UIBattleSlot>& type)
{
    FIELDS(type, battleSlotID, onlyview_store, mainSprite, sprite, label);
    HANDLERS(type, OnClickInfo);
}
