#include "battle/hud/UIRetreat.h"

#include "battle/GameProcess.h"
#include "battle/hud/UIRelicButton.h"
#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_Relic.h"

#include <algorithm>

void UIRetreat::Update()
{
    const float wait = GameProcess::playerData().backWaitTime;
    sprite_cooltime->SetFillAmount(wait > 0 ? GameProcess::sInstance->playBatteTime / wait : 1);
}

// Time stands still there, so nothing would ever be ready: it does what the window's own button does.
static void RetreatFromEmptyField(const GameProcess& battle)
{
    const Object* own = battle.unit0Window_RetreatButton;
    if (!own || !own->IsActive())
        return battle.Refuse("text_refusal_call_first");
    if (auto* button = own->Get<Button>(); button->IsEnabled())
        button->Click();
}

void UIRetreat::OnClick()
{
    GameProcess& battle = *GameProcess::sInstance;
    if (battle.IsDecided())
        return battle.Refuse("text_refusal_too_late");
    if (battle.playBatteTime >= GameProcess::playerData().backWaitTime)
    {
        battle.PlaySound("retreat");
        return battle.RunawayAllUnit();
    }
    if (battle.viewUnit0Window)
        return RetreatFromEmptyField(battle);
    auto retreats = [](const UIRelicButton* relic) {
        return relic->object->IsActiveSelf() && relic->playData->originalGameData->retreat;
    };
    const auto relic = std::ranges::find_if(battle.battleSlot2aList, retreats);
    if (relic != battle.battleSlot2aList.end())
        (*relic)->OnClickSpawn();
    else
        battle.Refuse("text_refusal_wait", GameProcess::playerData().backWaitTime - battle.playBatteTime);
}

void UIRetreat::Describe(TypeBuilder<UIRetreat>& type)
{
    FIELDS(type, sprite_cooltime);
    HANDLERS(type, OnClick);
}
