#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/draw/Particles.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "runstate/ExploreState.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

using enum eUnitState_Type;

void Unit::SetState(eUnitState_Type wanted, bool userInput)
{
    const eUnitState_Type before = state;
    if (userInput)
    {
        if (IgnoresOrders())
            return;
        const bool waits = HasToWait(wanted) || WouldChargeTooSoon(wanted);
        orderState = waits ? std::optional(wanted) : std::nullopt; // in place of an older one
        if (orderState)
            return;
    }
    else if (before == RUSH && std::exchange(isOnlyRush_IgnoreUserInputState, false))
        RequestSetState_UserOrder = true;

    wanted = Accepted(wanted);
    if (wanted != RUSH && before == RUSH)
        penetrationRush = false;
    // A charge isn't called off by the order to hold.
    if (userInput && wanted == DEFAULT && (before == DEFAULT || before == RUSH))
        return;
    if (!HasState(wanted))
        return;

    state = backAction && HasState(BACK) ? BACK : wanted;
    if ((wanted == SHIELD) != (before == SHIELD))
        ChangeGuard(wanted == SHIELD);
    originalUnitStateData = originalUnitData->stateDataDict.Get(state);
    ShowFloatingText(*label_FloatingText, originalUnitStateData->floatingText);
    attackTime = effectTime = 0;
    EnterState(before, userInput);
    ShowRush(before);
}

// Who takes no orders would never be told to end what this one began.
eUnitState_Type Unit::StandingOrder() const
{
    return originalUnitData->ableActionControl ? Battle().onActionUnitType[type()] : DEFAULT;
}

void Unit::BreakOff(bool rush, bool shield)
{
    if ((rush && state == RUSH) || (shield && state == SHIELD))
        SetState(DEFAULT, false);
}

// While a foe fights him hand to hand, he holds near.
eUnitState_Type Unit::Accepted(eUnitState_Type wanted) const
{
    return wanted == DEFAULT && readyNearbyAttack && HasState(DEFAULT_NEARBY) ? DEFAULT_NEARBY : wanted;
}

bool Unit::IgnoresOrders() const
{
    return std::ranges::any_of(UnitBuffList, [](const auto& buff) { return buff.originalData->ignoreUserOrder; });
}

// Who is pushed behind his shield may raise it anew.
bool Unit::HasToWait(eUnitState_Type order) const
{
    return isStun() || isHook() || isOnlyRush_IgnoreUserInputState ||
           (isKnockBack() && !(order == SHIELD && (state == SHIELD || IsPushedForABlink())));
}

// His blow wouldn't be due yet when he arrives.
bool Unit::WouldChargeTooSoon(eUnitState_Type order) const { return order == RUSH && !IsChargeDue(); }

void Unit::ObeyStandingOrder()
{
    if (const eUnitState_Type order = StandingOrder(); WouldChargeTooSoon(order))
        orderState = order;
    else
        SetState(order, false);
}

// Until he may charge again he fights on.
void Unit::ObeyWaitingOrder()
{
    if (!orderState || backAction || HasToWait(*orderState))
        return;
    if (!WouldChargeTooSoon(*orderState))
        SetState(*std::exchange(orderState, std::nullopt), false);
    else if (state != DEFAULT && state != DEFAULT_NEARBY)
        SetState(DEFAULT, false);
}

void Unit::ChangeGuard(bool raisesShield)
{
    if (raisesShield)
        EndBuffs([](const auto& buff) { return buff.originalData->endCondition_Shield; });
    else
        EndBuffs([](const auto& buff) { return buff.originalData->endCondition_Attack; });
    unitskillCheck_hitCount_OnlyShieldStatus = unitskillCheck_hitCount_NotShieldStatus = 0;
    unitskillCheck_hitAndArrowCount_OnlyShieldStatus = unitskillCheck_hitAndArrowCount_NotShieldStatus = 0;
}

// What happens once as he takes the stance. Its effect may lead him into the next one, but never round in a circle.
void Unit::EnterState(eUnitState_Type before, bool userInput)
{
    const bool raisesShield = before != SHIELD || (userInput && type() == eUnit_Type::MILITIA);
    const bool parries = state == SHIELD && raisesShield && Battle().IsAbleParraying();
    const unsigned entered = 1u << static_cast<unsigned>(state);
    if ((enteredStates & entered) || (!parries && (state == SHIELD || state == before)))
        return;
    enteredStates |= entered;
    const OriginalGameData_UnitState& stance = *originalUnitStateData;
    if (parries)
    {
        parryingSuccess = false;
        parryingSuccess_Effect.clear();
    }
    if (parries && !Battle().viewSpawnUnitDirection)
        ParryEnemy();
    else if (!parries && addEffect_Time() == 0 && stance.addEffect_Range > 0)
        ProcessEffect(stance.addEffect_Range, 0, {}, 0, 0, nullptr, false);
    if (stance.projectileParryingRange > 0)
        ParryProjectile();
    moveSpeed_CurveTime = 0;
    enteredStates &= ~entered;
}

void Unit::ShowRush(eUnitState_Type before)
{
    constexpr float kFades = 0.2f;
    if (before == DEFAULT && state == RUSH && !GameProcess::playerData().rushView_OldStyle)
        particle_RushStart->Play();
    if (Explore().LowSpecMode_RushParticle && state == RUSH)
    {
        effectParticleSystem_Rush->object->SetActive(true);
        effectParticleSystem_Rush->FadeOutCancel();
    }
    else if (before == RUSH)
        effectParticleSystem_Rush->FadeOut(kFades);
    if (state == RUSH)
        BattleHostNow().CheckTutorial(eResume_Condition::Rush);
}
