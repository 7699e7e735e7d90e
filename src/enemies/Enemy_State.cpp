#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "framework/Effect_ParticleSystem.h"
#include "runstate/ExploreState.h"

using enum eEnemyState_Type;

void Enemy::SetState(eEnemyState_Type newState)
{
    if (newState != SHIELD && state == SHIELD && autoDefenceRemainTime > 0 &&
        originalEnemyData->autoDefence_stunAttack > 0)
        return;
    if (newState == DEFAULT && readyNearbyAttack && HasState(DEFAULT_NEARBY))
        newState = DEFAULT_NEARBY;
    if (!HasState(newState))
        return LogErrorOnce("EnemyStateTable: " + originalEnemyDataID + " needs a row for " +
                            std::string(NameOf(newState)));

    const bool isNew = state != newState;
    state = newState;
    originalEnemyStateData = originalEnemyData->stateDataDict.Get(newState);
    if (isNew)
        meetWaitTime = originalEnemyStateData->meetWaitTime;
    ShowRush();
    CalcBuffValue();
}

void Enemy::BreakOff(bool rush, bool shield)
{
    if ((rush && state == RUSH) || (shield && state == SHIELD))
        SetState(DEFAULT);
}

void Enemy::ShowRush()
{
    constexpr float kFades = 0.2f;
    if (!Explore().LowSpecMode_RushParticle)
        return;
    if (state == RUSH)
        effectParticleSystem_Rush->FadeOutCancel();
    else
        effectParticleSystem_Rush->FadeOut(kFades);
}

// --- The shell

void Enemy::SetShellRemainCount(int hits)
{
    if (hits == mShellRemainCount)
        return;
    prevShellRemainCountThisFrame = mShellRemainCount;
    mShellRemainCount = hits;
    areSlotsOld = true;
    if (hits == 0)
        CheckAndProcessSheelRemainCount0_AppendAnim();
}

// Without its shell it moves differently: what it plays now begins anew under the other names.
void Enemy::CheckAndProcessSheelRemainCount0_AppendAnim()
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    if (row.value_shell_AppendAnim_Front.empty() && row.value_shell_AppendAnim_End.empty())
        return;
    for (Figure* layer : Layers())
        if (const std::string& anim = layer->Animation(); !anim.empty() && anim != "@")
            layer->Play(ProcessAppendAnim(anim));
}

void Enemy::RefreshShellViewSlot()
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    if (row.shell_HitCount <= 0)
        return;
    const float rest = static_cast<float>(mShellRemainCount) / static_cast<float>(row.shell_HitCount);
    for (const OriginalGameData_Enemy_Shell_viewSlot& slot : row.value_shell_viewSlot)
    {
        const bool isShown = rest <= slot.max && (slot.min == slot.max || rest > slot.min);
        ShowAttachment(slot.animtype, slot.slotname, isShown && slot.attachmentname != "@" ? slot.attachmentname : "");
    }
}
