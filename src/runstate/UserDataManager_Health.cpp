/*
 * Changes the health of units by shares of their maxHP and spends potions on it. Healing passes
 * over a unit without health, so bringing one back takes UseHeal2 or the revival functions.
 */
#include "gamedata/GameDataManager.h"
#include "runstate/Counting.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"

static int ShareOfMaxHP(const PlayData_Unit& unit, float share)
{
    return Truncated(share * static_cast<float>(unit.maxHP()));
}

void UserDataManager::UseHealAllUnit()
{
    if (potion() <= 0)
        return;
    // Captures nothing and looks the run up when it is called, since the answer to the question
    // may come after the run has ended or the last potion is gone.
    auto heal = [] {
        if (!sInstance || sInstance->potion() <= 0) // it may have been asked twice
            return;
        if (auto skill = sInstance->GetSkillData(kPotionSkill, true))
            RunHostNow().PlaySound(skill->originalData->sound_starts);
        sInstance->ProcessUseHealUnit();
    };
    if (IsNeedRevivalHeal())
        RunHostNow().Show_YesNo(GameDataManager::Instance().GetText("text_warning_Heal_hp0"), heal);
    else
        heal();
}

void UserDataManager::ProcessUseHealUnit()
{
    // The potion is spent without a check here, so the caller has to make sure that there is one.
    SetPotion(potion() - 1);
    if (auto skill = GetSkillData(kPotionSkill, true))
        AllUnitHealAndDamage(skill->heal2());
}

bool UserDataManager::UseHeal2(PlayData_Unit& unit)
{
    if (potion() <= 0 || unit.hp() > 0)
        return false;
    SetPotion(potion() - 1);
    unit.SetHP(ShareOfMaxHP(unit, unitRevivalHP()));
    if (auto member = GetUnitData(unit.uniqueID)) // screens may work on a copy
        member->SetHP(unit.hp());
    RunHostNow().CompleteRevival();
    return true;
}

bool RunData::IsNeedRevivalHeal() const
{
    return std::any_of(unitList.begin(), unitList.end(), [](const auto& unit) { return unit->hp() == 0; });
}

bool RunData::IsNeedAllHeal() const
{
    return std::any_of(unitList.begin(), unitList.end(),
                       [](const auto& unit) { return unit->hp() > 0 && unit->hp() < unit->maxHP(); });
}

void UserDataManager::UnitHealAndDamage(PlayData_Unit& unit, float share)
{
    // A negative share hurts whatever the health is, a positive one needs health above 0, and 0
    // does nothing. With a maxHP of 100, a share of -0.5 takes 50 off.
    if (share < 0 || (share > 0 && unit.hp() > 0))
        unit.SetHP(Bounded(std::int64_t{unit.hp()} + ShareOfMaxHP(unit, share)));
}

void UserDataManager::AllUnitHealAndDamage(float share)
{
    for (const auto& unit : unitList)
        UnitHealAndDamage(*unit, share);
}

void UserDataManager::UnitRevival(PlayData_Unit& unit, bool fullHPHeal)
{
    // The full heal does not look at the present health; the other case touches only a unit at
    // exactly 0.
    if (fullHPHeal)
        unit.SetHP(unit.maxHP());
    else if (unit.hp() == 0)
        unit.SetHP(ShareOfMaxHP(unit, unitRevivalHP()));
}

void UserDataManager::AllUnitRevival()
{
    for (const auto& unit : unitList)
        UnitRevival(*unit, false);
}

void UserDataManager::UnitSetHPPercent_NoHeal(PlayData_Unit& unit, float share)
{
    // Can only lower: at a maxHP of 100 and a share of 0.5, 80 becomes 50 and 30 stays.
    if (int most = ShareOfMaxHP(unit, share); most < unit.hp())
        unit.SetHP(most);
}

void UserDataManager::AllUnitSetHPPercent_NoHeal(float share)
{
    for (const auto& unit : unitList)
        UnitSetHPPercent_NoHeal(*unit, share);
}
