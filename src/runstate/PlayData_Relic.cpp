/*
 * Tells whether using a held relic is a good idea now and whether it is possible. Both answers
 * take a condition from the relic's row and compare it with the current run in IsMoment; IsAble
 * also turns down a relic whose call would lead to nothing. UserDataManager::sInstance must be set
 * before either is asked.
 */
#include "runstate/PlayData_Relic.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

PlayData_Relic::PlayData_Relic(std::string_view id)
    : Saved_PlayData_Relic{.originalGameDataID = std::string(id)},
      originalGameData(OrEmptyRow(GameDataManager::Instance().GetRelic(id, true)))
{}

// Whether the run is in the state that a row names.
static bool IsMoment(eRelicRecommand moment)
{
    const UserDataManager& run = *UserDataManager::sInstance;
    auto isHurt = [](const auto& unit) { return unit->hp() < unit->maxHP(); };
    switch (moment)
    {
    // For a recommendation NONE means that there is none. In condition_use it means no condition,
    // so IsAble checks for it before it calls here.
    case eRelicRecommand::NONE:
        return false;
    case eRelicRecommand::FATIGUE:
        return run.fatigue() >= run.warning_Fatigue();
    case eRelicRecommand::FATIGUENOT0:
        return run.fatigue() != 0;
    case eRelicRecommand::HP0:
        return run.IsNeedRevivalHeal();
    case eRelicRecommand::HP0ORNEEDHEAL:
        // One unit below its maximum is enough, and a unit with 0 of 80 HP counts as well.
        return std::any_of(run.unitList.begin(), run.unitList.end(), isHurt);
    case eRelicRecommand::RESURRECTION_HP0:
        return run.IsNeedRevivalHeal() || !run.spiritUnitList.empty();
    case eRelicRecommand::RESURRECTION:
        return !run.spiritUnitList.empty();
    }
    return false;
}

bool PlayData_Relic::IsRecommand() const { return IsMoment(originalGameData->recommand); }

// On the march nothing can follow it. Or it calls somebody, and nobody is left who could come.
static bool CallsInVain(const OriginalGameData_Relic& relic)
{
    if (!relic.callEncounter.empty() && Explore().moving2())
        return true;
    // The encounter's id is looked up as a reward id too. Without such a reward, or with an empty
    // AddRandomUnit, the call isn't in vain; otherwise a single listed unit that can still join is
    // enough to allow it.
    const auto called = GameDataManager::Instance().GetRewardData(relic.callEncounter, false);
    return called && !called->AddRandomUnit.empty() &&
           std::ranges::none_of(called->AddRandomUnit, [](const std::string& unit) {
               return UserDataManager::sInstance->AbleGetUnit(Trim(unit));
           });
}

bool PlayData_Relic::IsAble() const
{
    eRelicRecommand condition = originalGameData->condition_use;
    return (condition == eRelicRecommand::NONE || IsMoment(condition)) && !CallsInVain(*originalGameData);
}
