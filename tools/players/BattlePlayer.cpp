#include "BattlePlayer.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "projectiles/Arrow.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "units/Unit.h"

#include <algorithm>
#include <ranges>

void BattlePlayer::Act()
{
    ++turn;
    const bool calls = manner != Manner::NoOrders && manner != Manner::Charges;
    if (battle.viewUnit0Window)
        return calls && CallSomebody() ? void() : battle.OnClick_Unit0Retreat();
    if (battle.pause())
        return;
    if (manner == Manner::Leaves && MayLeave())
        return battle.RunawayAllUnit();
    if (manner == Manner::Plays || manner == Manner::Leaves)
        return Play();
    if (manner == Manner::Charges || manner == Manner::Hurries)
        Charge(3);
    if (calls)
        CallSomebody();
    if (manner == Manner::Hurries)
        Hurry();
}

// Flees only when nobody is well any more.
void BattlePlayer::Hurry()
{
    UseSkills(1);
    if (sendsWoundedBack && std::ranges::all_of(battle.battleUnitList, [](Unit* unit) { return unit->warningView(); }))
        SendWoundedBack();
}

void BattlePlayer::Play()
{
    constexpr std::size_t kWorthAnArrow = 3;
    const bool parries = CanParry(), needsShields = parries || ArrowsFly() || HeavyBlowComes();
    const bool areUp = battle.onActionUnitType[eUnit_Type::MILITIA] == eUnitState_Type::SHIELD;
    answers += needsShields && !areUp;
    if (parries || !needsShields || !areUp) // who hammers parries nothing
        battle.GiveOrder(eUnit_Type::MILITIA, needsShields ? eUnitState_Type::SHIELD : eUnitState_Type::DEFAULT);
    if (!needsShields)
        Charge(4);
    if (sendsWoundedBack)
        SendWoundedBack();
    if (WantsReserves())
        CallSomebody();
    UseSkills(kWorthAnArrow);
}

void BattlePlayer::Charge(int everyTurns)
{
    if (turn % everyTurns == 0)
        battle.GiveOrder(eUnit_Type::MILITIA, eUnitState_Type::RUSH);
}

bool BattlePlayer::ArrowsFly() const
{
    return std::ranges::any_of(battle.arrowList, [](const Arrow* arrow) { return arrow->caster_Enemy.Get(); });
}

// Somebody raises a slab or lights his powder: shields stop most of it.
bool BattlePlayer::HeavyBlowComes() const
{
    constexpr float kSoon = 0.7f; // seconds
    return std::ranges::any_of(battle.enemyList, [](const Enemy* enemy) {
        return enemy->originalEnemyStateData->condition_noShield && enemy->state != eEnemyState_Type::RUSH &&
               enemy->meetTarget && !enemy->isStun() && enemy->SecondsToAttack() < kSoon;
    });
}

bool BattlePlayer::CanParry() const
{
    return battle.IsAbleParraying() && std::ranges::any_of(battle.battleUnitList, [](const Unit* unit) {
               return unit->GetParryingAbleAndDis(true, true) >= 0;
           });
}

bool BattlePlayer::MeetsGreatFoe() const
{
    constexpr int kHealth = 600;
    return std::ranges::any_of(battle.enemyList, [](const Enemy* enemy) { return enemy->maxHP() >= kHealth; });
}

// The band, without those who were called, has lost much of its health.
bool BattlePlayer::IsInNeed() const
{
    int whole = 0, left = 0;
    for (const Unit* unit : battle.battleUnitList)
        if (unit->battleSlotID.empty())
        {
            whole += unit->maxHP();
            left += unit->hp;
        }
    return left * 5 < whole * 3;
}

bool BattlePlayer::WantsReserves() const
{
    return reserves == When::AtOnce || (reserves != When::Never && MeetsGreatFoe()) ||
           (reserves == When::Fitting && battle.battleUnitList.size() < battle.enemyList.size()) ||
           (reserves == When::InNeed && IsInNeed());
}

// A fight that would only come again is fought.
bool BattlePlayer::MayLeave() const
{
    return battle.currentBattleStagedata->allowBack && !Tutorial().lostFightsComeAgain() &&
           battle.playBatteTime >= GameProcess::playerData().backWaitTime && !MeetsGreatFoe();
}

void BattlePlayer::SendWoundedBack()
{
    if (!battle.currentBattleStagedata->allowBack)
        return;
    for (Unit* unit : std::vector(battle.battleUnitList))
        if (unit->warningView() && !unit->backAction && battle.playBatteTime > GameProcess::playerData().backWaitTime)
        {
            unit->OnClickBack();
            ++answers;
        }
}

bool BattlePlayer::CallSomebody()
{
    for (const auto& [slot, waiting] : battle.waitBattleUnitList)
        if (!waiting.empty())
        {
            battle.SpawnUnit(slot);
            ++answers;
            return true;
        }
    return false;
}

void BattlePlayer::Use(const std::string& id)
{
    if (Run().skillWaitTimeDict[id] > 0 || Run().skillRemainCountDict[id] <= 0)
        return;
    bool isUsed = battle.ReadyUseSkill(Run().GetSkillData(id, true));
    if (battle.readySkillData && !battle.enemyList.empty())
        isUsed = battle.UseSkill(battle.enemyList.front()->object->LocalPosition().XY());
    answers += isUsed;
}

void BattlePlayer::UseSkills(std::size_t foesWorthAnArrow)
{
    const bool hurt =
        std::ranges::any_of(battle.battleUnitList, [](const Unit* unit) { return unit->hp * 2 < unit->maxHP(); });
    for (const std::string& id : GameProcess::playerData().skills)
        if (hurt)
            Use(id);
    for (const std::string& id : GameProcess::playerData().skills2)
        if (battle.enemyList.size() >= foesWorthAnArrow)
            Use(id);
    if (hurt && MeetsGreatFoe())
        UseRelics();
}

// Most are gone with their use. Those that end the battle stay where they are.
void BattlePlayer::UseRelics()
{
    for (const auto& [id, relic] : OrderedMap(Run().relicDict))
        if (relic->originalGameData->inBattle && !relic->originalGameData->retreat &&
            battle.StateOfRelic(*relic) == GameProcess::RelicState::Ready)
            answers += battle.UseRelic(id);
}
