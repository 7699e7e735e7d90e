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
    BattleHostNow().CheckTutorial(eResume_Condition::TouchUIButton);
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
    FIELDS(type, unitType, setState, sound, spriteHighlight, sprite_Cooltime, onAction, offAction, labelCount);
    HANDLERS(type, OnClick);
}
