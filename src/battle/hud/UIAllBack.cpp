#include "battle/hud/UIAllBack.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

#include <algorithm>

static bool CanBeSent(const Unit* unit)
{
    return unit->hp > 0 && unit->originalUnitData->ableWarningBack && unit->state != eUnitState_Type::BACK &&
           unit->warningView();
}

static bool Waits(const Unit* unit) { return CanBeSent(unit) && !unit->backAction; }

void UIAllBack::Update()
{
    const GameProcess& battle = *GameProcess::sInstance;
    const bool isOpen = battle.playBatteTime >= GameProcess::playerData().backWaitTime;
    const bool isNeeded = isOpen && std::ranges::any_of(battle.battleUnitList, Waits);
    object->Get<Widget>()->SetAlpha(isNeeded ? 1 : 0);
    if (isNeeded)
        NameWounded();
}

void UIAllBack::NameWounded()
{
    std::vector<Unit*> now;
    std::ranges::copy_if(GameProcess::sInstance->battleUnitList, std::back_inserter(now), Waits);
    if (now == wounded)
        return;
    wounded = std::move(now);
    const GameDataManager& data = GameDataManager::Instance();
    std::string names;
    for (const Unit* unit : wounded)
        names += (names.empty() ? "" : ",") + data.CheckAndSetLanguageStr(unit->originalUnitData->name);
    const std::string text = data.GetLanguageText("text_unitback", false, true);
    label->SetText(Format(text.empty() ? "{0} 후퇴" : text, names));
}

// Whoever is on his way already comes back.
void UIAllBack::OnClick()
{
    for (Unit* unit : std::vector(GameProcess::sInstance->battleUnitList))
        if (CanBeSent(unit))
            unit->OnClickBack();
}

void UIAllBack::Describe(TypeBuilder<UIAllBack>& type)
{
    type.Field("label", &UIAllBack::label);
    type.Handler("OnClick", &UIAllBack::OnClick);
}
