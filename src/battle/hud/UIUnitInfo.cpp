#include "battle/hud/UIUnitInfo.h"

#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "units/Unit.h"

#include <algorithm>

void UIUnitInfo::OnClick()
{
    GameProcess& battle = *GameProcess::sInstance;
    if (battle.onActionUnitType[unitType] != setState && battle.swordControlAbleLiveCount() > 0)
        battle.PlaySound(sound);
    battle.GiveOrder(unitType, setState);
    BattleHostNow().CheckUIInputTouch();
}

void UIUnitInfo::Update()
{
    const GameProcess* battle = GameProcess::sInstance;
    if (!battle)
        return;
    const bool stands = battle->onActionUnitType[unitType] == setState;
    onAction->SetActive(stands);
    offAction->SetActive(!stands);
    for (Label* label : labelCount)
        label->SetText(ToText(std::ranges::count(battle->battleUnitList, unitType, &Unit::type)));

    constexpr float kNobodyObeys = 0.4f;
    spriteHighlight->SetAlpha(battle->swordControlAbleLiveCount() > 0 ? 1 : kNobodyObeys);
    sprite_Cooltime->SetFillAmount(0);
}

void UIUnitInfo::Describe(TypeBuilder<UIUnitInfo>& type)
{
    type.Field("unitType", &UIUnitInfo::unitType);
    type.Field("setState", &UIUnitInfo::setState);
    type.Field("sound", &UIUnitInfo::sound);
    type.Field("spriteHighlight", &UIUnitInfo::spriteHighlight);
    type.Field("sprite_Cooltime", &UIUnitInfo::sprite_Cooltime);
    type.Field("onAction", &UIUnitInfo::onAction);
    type.Field("offAction", &UIUnitInfo::offAction);
    type.Field("labelCount", &UIUnitInfo::labelCount);
    type.Handler("OnClick", &UIUnitInfo::OnClick);
}
