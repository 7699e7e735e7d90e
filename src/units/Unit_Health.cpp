#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Clock.h"
#include "engine/core/Tween.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

#include <algorithm>

// --- Hits

int Unit::SetDamage(int damage, Enemy* attacker, bool ignoreArmor, bool relic)
{
    if (backAction)
        return 0;
    if (!relic)
        LastAtacker = attacker;
    if (!ignoreArmor)
        damage = static_cast<int>((1 - armorDamageMul()) * static_cast<float>(damage)) - armor();
    damage = std::max(minDamage(), damage);
    hp -= damage;
    if (damage >= 1 && warningView() && originalUnitData->ableUnitSkilTarget)
    {
        Battle().RequestCheckUnitWarning = true;
        LastWarningUnit = this;
    }
    if (hp <= 0)
    {
        hp = 0;
        Die();
    }

    EndBuffs([&](const auto& buff) { return buff.originalData->endCondition_Damage; });
    if (!relic)
        EndBuffs([&](const auto& buff) {
            return attacker ? buff.originalData->endCondition_DamageDirect
                            : buff.originalData->endCondition_DamageArrow;
        });
    CountHit(damage, attacker, relic);
    if (damage >= 1)
        RequestViewHitDamage();
    BattleHostNow().CheckTutorial(eResume_Condition::DamageUnit);
    return damage;
}

// For the skills that answer hits
void Unit::CountHit(int damage, bool byHand, bool relic)
{
    const bool shields = state == eUnitState_Type::SHIELD;
    if (byHand)
    {
        ++unitskillCheck_hitCount;
        ++(shields ? unitskillCheck_hitCount_OnlyShieldStatus : unitskillCheck_hitCount_NotShieldStatus);
    }
    ++unitskillCheck_hitAndArrowCount;
    if (shields)
        ++unitskillCheck_hitAndArrowCount_OnlyShieldStatus;
    else if (!byHand && !relic)
        ++unitskillCheck_hitAndArrowCount_NotShieldStatus;
    unitskillCheck_damage += damage;
}

// --- Health

void Unit::SetHP(int value) { hp = std::clamp(value, 0, std::max(maxHP(), 0)); }

// The fallen can't be healed: they are on their way off the field.
void Unit::SetHeal(int heal)
{
    if (requestKill)
        return;
    hp = std::min(hp + heal, maxHP());
}

void Unit::SetHeal2(float share) { SetHeal(static_cast<int>(static_cast<float>(maxHP()) * share)); }

void Unit::Die()
{
    showsDeath |= !requestKill;
    Kill(false);
}

void Unit::Kill(bool skipGameOver)
{
    constexpr float kFalls = 0.1f; // seconds until he is taken off the field
    if (requestKill)
        return;
    requestKill = true;
    hp = 0;
    if (stun)
        stun->Despawn();
    stun = nullptr;
    CancelTweens(object);

    GameProcess& battle = Battle();
    battle.RequestDisperseTarget_Enemy_UnitDead = true;
    if (skipGameOver)
        return battle.OnDeadUnit(*this, true);
    battle.CallInBattle(kFalls, [fallen = Ref<Unit>(this)] {
        if (fallen)
            Battle().OnDeadUnit(*fallen, false);
    });
}

// --- Retreat

void Unit::OnClickBack()
{
    if (backAction || warningView())
        SetBackAction(!backAction);
}

void Unit::SetBackAction(bool on)
{
    constexpr float kBehindTheField = -500; // x
    if (backAction == on || requestKill)
        return;
    backAction = on;
    if (!on)
    {
        SetAlpha(1);
        return SetState(StandingOrder(), false);
    }

    SetState(eUnitState_Type::BACK, false);
    backTarget = {kBehindTheField, object->LocalPosition().y};
    rvoController->SetRadius(0);
    currentStunTime = 0;
    isStun_Ice = false;
    knockBackPower = {}; // he runs, even if he has just been pushed into the air
    height = 0;
    anim2Parent->SetLocalY(0);
    backActionTimer = kBackTime;
}

void Unit::ResetBackAction()
{
    backAction = false;
    SetRvoEnable();
}

// He fades away as he runs, and is gone when he reaches the edge or can't be seen any more.
void Unit::Flee()
{
    constexpr float kMargin = 10;
    backActionTimer -= DeltaTime();
    if (object->LocalPosition().x - size() / 2 - kMargin < backTarget.x || backActionTimer <= 0)
        Runaway();
}

void Unit::Runaway() { Battle().OnRunawayUnit(*this); }
