#include "screens/band/Revival.h"

#include "framework/TextInfo.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "screens/MarchViews.h"

// The one in the band who knows how gets the credit.
static void CreditHealer(Object& screen)
{
    const GameDataManager& data = GameDataManager::Instance();
    for (const auto& unit : Run().unitList)
    {
        const OriginalGameData_Unit& row = *unit->originalGameData;
        if (row.unitRevivalHP <= 0 || row.abilityText.empty())
            continue;
        if (TextInfo* text = TextInfo::PutBelow(&screen, screen.ToLocal({0, 392, 0})))
            text->ShowText_Outline(26, data.CheckAndSetLanguageStr(row.abilityText));
        Tell(&MarchWatcher::ShowAbilityIcon, *unit, "");
        return RunHostNow().PlaySound("UnitAbility");
    }
}

bool WakeFallen(PlayData_Unit& unit, Object& screen)
{
    if (!Run().UseHeal2(unit))
        return false;
    if (const auto skill = Run().GetSkillData(kPotionSkill, true))
        RunHostNow().PlaySound(skill->originalData->sound_starts);
    Tell(&MarchWatcher::ShowHealEffect, unit);
    CreditHealer(screen);
    return true;
}
