#include "HabitPlayer.h"

#include "battle/GameProcess.h"
#include "battle/hud/UISkills2Info.h"
#include "enemies/Enemy.h"
#include "engine/core/Random.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "projectiles/Arrow.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "units/Unit.h"

#include <algorithm>
#include <ranges>
#include <string>
#include <vector>

void HabitPlayer::Pass(float seconds)
{
    if (simple)
        return simple->Act();
    untilLook -= seconds;
    if (untilLook <= 0)
    {
        untilLook += static_cast<float>(LookRandom().Int(200, 301)) / 100;
        Look();
    }
    FollowRing();
}

void HabitPlayer::FollowRing()
{
    const bool expectsBlows = untilCharge < 2.6f || arrowsFly;
    if (habit.shields == Habit::WithTheRing && expectsBlows && !ShieldsAreUp() && CanParry())
        Order(eUnitState_Type::SHIELD);
    if (habit.shields == Habit::TwiceForTheRing)
        PressTwice();
    if (habit.shields == Habit::InSlowMotion)
        WaitInSlowMotion();
    if (Hammers() && !battle.pause())
        Order(habit.shields == Habit::Hammered ? eUnitState_Type::SHIELD : eUnitState_Type::RUSH);
    sawRing = SeesRing();
}

void HabitPlayer::PressTwice()
{
    if ((SeesRing() && !sawRing) || CanParry())
        Order(eUnitState_Type::SHIELD);
}

void HabitPlayer::WaitInSlowMotion()
{
    if (battle.slowPlay && (CanParry() || !SeesRing()))
        Order(eUnitState_Type::SHIELD);
    else if (SeesRing() && !battle.slowPlay && !battle.pause())
        battle.skill2Button1->OnClick();
}

void HabitPlayer::Look()
{
    if (!battle.viewUnit0Window && battle.pause())
        return;
    SeeField();
    if (!battle.viewUnit0Window)
    {
        ChooseStance();
        if (habit.sendsBack && battle.playBatteTime > GameProcess::playerData().backWaitTime)
            SendWoundedBack();
        UseSkills();
    }
    CallReserves();
}

void HabitPlayer::SeeField()
{
    foes = charging = behind = unburnt = 0;
    untilCharge = 1e9f;
    for (const Enemy* foe : battle.enemyList)
    {
        if (foe->hp <= 0 || foe->spawnScreenOut)
            continue;
        const OriginalGameData_Enemy& row = *foe->originalEnemyData;
        const bool charges = foe->state == eEnemyState_Type::RUSH;
        ++foes;
        charging += charges;
        behind += !charges && (!row.projectile.empty() || row.highpriorityArrowTarget);
        unburnt += !foe->isStatusEffect(eStatusEffect::FIRE);
        if (!charges || foe->isStun() || foe->moveSpeed() <= 0)
            continue;
        constexpr float kReach = 55;
        for (const Unit* unit : battle.battleUnitList)
            if (unit->type() == eUnit_Type::MILITIA)
                untilCharge =
                    std::min(untilCharge, std::max(foe->GetDistance(unit->object->LocalPosition()) - kReach, 0.f) /
                                              foe->moveSpeed());
    }
    arrowsFly = std::ranges::any_of(battle.arrowList, [](const Arrow* arrow) { return arrow->caster_Enemy.Get(); });

    int whole = 0, left = 0;
    isSomebodyLow = false;
    for (const Unit* unit : battle.battleUnitList)
        if (unit->battleSlotID.empty())
        {
            whole += unit->maxHP();
            left += unit->hp;
            isSomebodyLow |= unit->hp * 5 < unit->maxHP() * 2;
        }
    health = whole > 0 ? static_cast<float>(left) / static_cast<float>(whole) : 0;
}

// ---- orders ------------------------------------------------------------------------------------------------------

void HabitPlayer::ChooseStance()
{
    constexpr float kNear = 2.6f; // seconds: until about the next look
    const bool raises = habit.shields == Habit::AtALook && (untilCharge < kNear || arrowsFly);
    const bool isBusy = Hammers() || (habit.shields > Habit::WithTheRing && SeesRing());
    if (!isBusy)
        Order(raises ? eUnitState_Type::SHIELD : eUnitState_Type::DEFAULT);
    if (habit.charges && charging == 0 && behind >= 2)
        Order(eUnitState_Type::RUSH);
}

void HabitPlayer::Order(eUnitState_Type stance) { battle.GiveOrder(eUnit_Type::MILITIA, stance); }

void HabitPlayer::SendWoundedBack()
{
    for (Unit* unit : std::vector(battle.battleUnitList))
        if (unit->warningView() && !unit->backAction)
            unit->OnClickBack();
}

void HabitPlayer::CallReserves()
{
    const bool isInNeed = health < 0.6f || foes >= 10;
    const bool isFitting = isInNeed || foes >= 6;
    const bool calls = battle.viewUnit0Window            ? habit.reserves != When::Never
                       : habit.reserves == When::Fitting ? isFitting
                       : habit.reserves == When::InNeed  ? isInNeed
                                                         : habit.reserves == When::AtOnce;
    if (calls)
        for (const auto& [id, waiting] : battle.waitBattleUnitList)
            if (const auto* slot = Run().battleSlotDict.Get(id);
                !waiting.empty() && slot && (battle.viewUnit0Window || battle.CanCallUnits(**slot)))
                return battle.SpawnUnit(std::string(id));
    if (battle.viewUnit0Window)
        battle.OnClick_Unit0Retreat();
}

void HabitPlayer::UseSkills()
{
    if (isSomebodyLow)
        potions += Use(kPotionSkill);
    if (foes == 0)
        return;
    const bool isCrowd = unburnt >= 5 || (unburnt >= 3 && battle.playBatteTime > 30);
    if (habit.fire == When::AtOnce || (habit.fire == When::Fitting && isCrowd))
        fires += Use(kFireArrowSkill);
    if (habit.thunder == When::AtOnce || (habit.thunder == When::Fitting && charging >= 2 && untilCharge < 1.5f))
        thunders += Use(kThunderArrowSkill);
}

bool HabitPlayer::Use(const std::string& skill)
{
    return Run().skillWaitTimeDict[skill] <= 0 && Run().skillRemainCountDict[skill] > 0 &&
           battle.ReadyUseSkill(Run().GetSkillData(skill, true));
}

bool HabitPlayer::SeesRing() const { return battle.parryReady->object->IsActive(); }

bool HabitPlayer::ShieldsAreUp() const
{
    return battle.onActionUnitType[eUnit_Type::MILITIA] == eUnitState_Type::SHIELD;
}

bool HabitPlayer::CanParry() const
{
    return !battle.pause() && battle.IsAbleParraying() &&
           std::ranges::any_of(battle.battleUnitList, [](const Unit* unit) {
               return unit->type() == eUnit_Type::MILITIA && unit->GetParryingAbleAndDis(true, true) >= 0;
           });
}
