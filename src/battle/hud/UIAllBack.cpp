#include "battle/hud/UIAllBack.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

static bool CanBeSent(const Unit* unit)
{
    return unit->hp > 0 && unit->originalUnitData->ableWarningBack && unit->state != eUnitState_Type::BACK &&
           unit->warningView();
}

static std::string NamesOfWounded()
{
    std::string names;
    for (const Unit* unit : GameProcess::sInstance->battleUnitList)
        if (CanBeSent(unit) && !unit->backAction)
            AddName(names, GameDataManager::Instance().CheckAndSetLanguageStr(unit->originalUnitData->name));
    return names;
}

void UIAllBack::Update()
{
    const bool isOpen = GameProcess::sInstance->playBatteTime >= GameProcess::playerData().backWaitTime;
    const std::string names = isOpen ? NamesOfWounded() : "";
    object->Get<Widget>()->SetAlpha(names.empty() ? 0 : 1);
    if (names.empty())
        return;
    const std::string text = GameDataManager::Instance().GetLanguageText("text_unitback", false, true);
    label->SetText(Format(text.empty() ? "{0} 후퇴" : text, names));
}

// Whoever is on his way already comes back.
void UIAllBack::OnClick()
{
    GameProcess::sInstance->PlaySound("retreat");
    for (Unit* unit : std::vector(GameProcess::sInstance->battleUnitList))
        if (CanBeSent(unit))
            unit->OnClickBack();
}

void UIAllBack::Describe(TypeBuilder<UIAllBack>& type)
{
    FIELDS(type, label);
    HANDLERS(type, OnClick);
}
