#include "BattlePlayer.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "projectiles/Arrow.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "units/Unit.h"

#include <algorithm>
#include <ranges>

void BattlePlayer::Act()
{
    if (battle.viewUnit0Window)
        return CallSomebody() ? void() : battle.OnClick_Unit0Retreat();
    if (battle.pause())
        return;
    battle.GiveOrder(eUnit_Type::MILITIA, ArrowsFly() ? eUnitState_Type::SHIELD : eUnitState_Type::DEFAULT);
    if (sendsWoundedBack)
        SendWoundedBack();
    if (battle.battleUnitList.size() < battle.enemyList.size() || MeetsGreatFoe())
        CallSomebody();
    UseSkills();
}

bool BattlePlayer::ArrowsFly() const
{
    return std::ranges::any_of(battle.arrowList, [](const Arrow* arrow) { return arrow->caster_Enemy.Get(); });
}

bool BattlePlayer::MeetsGreatFoe() const
{
    constexpr int kHealth = 600;
    return std::ranges::any_of(battle.enemyList, [](const Enemy* enemy) { return enemy->maxHP() >= kHealth; });
}

void BattlePlayer::SendWoundedBack()
{
    for (Unit* unit : std::vector(battle.battleUnitList))
        if (unit->warningView() && !unit->backAction && battle.playBatteTime > GameProcess::playerData().backWaitTime)
            unit->OnClickBack();
}

bool BattlePlayer::CallSomebody()
{
    for (const auto& [slot, waiting] : battle.waitBattleUnitList)
        if (!waiting.empty())
        {
            battle.SpawnUnit(slot);
            return true;
        }
    return false;
}

static void Use(GameProcess& battle, const std::string& id)
{
    if (Run().skillWaitTimeDict[id] > 0 || Run().skillRemainCountDict[id] <= 0)
        return;
    if (battle.ReadyUseSkill(Run().GetSkillData(id, true)) && battle.readySkillData && !battle.enemyList.empty())
        battle.UseSkill(battle.enemyList.front()->object->LocalPosition().XY());
}

void BattlePlayer::UseSkills()
{
    const bool hurt =
        std::ranges::any_of(battle.battleUnitList, [](const Unit* unit) { return unit->hp * 2 < unit->maxHP(); });
    for (const std::string& id : GameProcess::playerData().skills)
        if (hurt)
            Use(battle, id);
    constexpr std::size_t kWorthAnArrow = 3;
    for (const std::string& id : GameProcess::playerData().skills2)
        if (battle.enemyList.size() >= kWorthAnArrow)
            Use(battle, id);
    if (hurt && MeetsGreatFoe())
        UseRelics();
}

// Most are gone with their use. Those that end the battle stay where they are.
void BattlePlayer::UseRelics()
{
    for (const auto& [id, relic] : OrderedMap(Run().relicDict))
        if (relic->originalGameData->inBattle && !relic->originalGameData->retreat &&
            battle.StateOfRelic(*relic) == GameProcess::RelicState::Ready)
            battle.UseRelic(id);
}
