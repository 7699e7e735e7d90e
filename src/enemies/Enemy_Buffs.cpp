#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "units/BuffChange.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

void Enemy::AddBuff(Part callAction, Enemy* caster, std::string_view id, float time)
{
    TakeBuff(std::move(callAction), caster, nullptr, id, time);
}

void Enemy::AddBuff(Part callAction, Unit* caster, std::string_view id, float time)
{
    TakeBuff(std::move(callAction), nullptr, caster, id, time);
}

void Enemy::TakeBuff(Part callAction, Enemy* caster_enemy, Unit* caster_unit, std::string_view id, float time)
{
    auto row = GameDataManager::Instance().GetEnemyBuff(id, true);
    if (!row)
        return;
    // What nobody cast hangs on the foe itself. A caster who fell may be back in the pool, where it reads as none.
    Enemy* const holder = caster_enemy || caster_unit ? caster_enemy : this;
    buffList.emplace_back(std::move(callAction), holder, caster_unit, std::move(row), time);
    CalcBuffValue();
}

void Enemy::AddBuffByProjectile(Unit* caster_unit, Enemy* caster_enemy, const std::vector<std::string>& normal,
                                const std::vector<float>& normalTimes, const std::vector<std::string>& rush,
                                const std::vector<float>& rushTimes, const std::vector<std::string>& shield,
                                const std::vector<float>& shieldTimes)
{
    using enum eEnemyState_Type;
    auto add = [&](const std::vector<std::string>& ids, const std::vector<float>& times) {
        for (std::size_t i = 0; i < std::min(ids.size(), times.size()); ++i)
        {
            if (caster_unit)
                AddBuff(nullptr, caster_unit, ids[i], times[i]);
            if (caster_enemy)
                AddBuff(nullptr, caster_enemy, ids[i], times[i]);
        }
    };
    if (state == DEFAULT || state == DEFAULT_NEARBY)
        add(normal, normalTimes);
    else if (state == RUSH)
        add(rush, rushTimes);
    else if (state == SHIELD)
        add(shield, shieldTimes);
}

// --- What they change: folded anew whenever the buffs or the stance change, the oldest first

void Enemy::CalcBuffValue()
{
    enemyDebuffViewEffect = false;
    static_cast<EnemyBuffValues&>(*this) = {};
    for (const PlayData_EnemyBuff& buff : buffList)
    {
        enemyDebuffViewEffect |= buff.originalData->debuffView;
        FoldBuff(*buff.originalData);
    }
    ShowBuffText();
}

// A stat that no earlier buff has touched starts from what it is by then.
template <class Stat, class Own>
static void Apply(const BuffChange& change, std::optional<Stat>& stat, Own own)
{
    if (!stat)
        stat = own;
    change.Fold(*stat);
}

static void ApplyToPace(const BuffChange& change, std::optional<float>& factor)
{
    if (!factor)
        factor = 1;
    change.FoldPaceFactor(*factor);
}

void Enemy::FoldBuff(const OriginalGameData_EnemyBuff& row)
{
    using enum eEnemyBuff_changeValueName;
    const auto takeText = [](std::string& value, std::string_view text) {
        if (!text.empty())
            value = text;
    };
    for (std::size_t i = 0; i < row.value_ChangeValueNameList.size(); ++i)
    {
        const BuffChange change(row, i);
        switch (row.value_ChangeValueNameList[i])
        {
        case attackBarrier_Range:
            Apply(change, enemyBuff_attackBarrier_Range, originalEnemyData->attackBarrier_Range);
            break;
        case attackBarrier_Damage:
            Apply(change, enemyBuff_attackBarrier_Damage, originalEnemyData->attackBarrier_Damage);
            break;
        case attackBarrier_Knockback:
            Apply(change, enemyBuff_attackBarrier_Knockback, originalEnemyData->attackBarrier_Knockback);
            break;
        case attackBarrier_StunTime:
            Apply(change, enemyBuff_attackBarrier_StunTime, originalEnemyData->attackBarrier_StunTime);
            break;
        case eEnemyBuff_changeValueName::attack:
            Apply(change, enemyBuff_attack, this->attack());
            break;
        case eEnemyBuff_changeValueName::armor:
            Apply(change, enemyBuff_armor, this->armor());
            break;
        case eEnemyBuff_changeValueName::minDamage:
            Apply(change, enemyBuff_minDamage, this->minDamage());
            break;
        case attackSpeed_LastMul:
            ApplyToPace(change, enemyBuff_attackSpeed_LastMul);
            break;
        case moveSpeed_LastMul:
            ApplyToPace(change, enemyBuff_moveSpeed_LastMul);
            break;
        case attack_LastMul:
            Apply(change, enemyBuff_attack_LastMul, 1);
            break;
        case armor_LastMul:
            Apply(change, enemyBuff_armor_LastMul, 1);
            break;
        case stunTime_LastMul:
            Apply(change, enemyBuff_stunTimeLastMul, originalEnemyData->stunTime_LastMul);
            break;
        case fireTime_LastMul:
            Apply(change, enemyBuff_fireTimeLastMul, originalEnemyData->fireTime_LastMul);
            break;
        case absorb_arrowthunder_counterAttackTime:
            Apply(change, enemyBuff_absorb_arrowthunder_counterAttackTime, 0);
            break;
        case absorb_arrowfire_counterAttackTime:
            Apply(change, enemyBuff_absorb_arrowfire_counterAttackTime, 0);
            break;
        case absorb_arrowthunder_counterProjectileID:
            takeText(enemyBuff_absorb_arrowthunder_counterProjectileID, change.text);
            break;
        case absorb_arrowfire_counterProjectileID:
            takeText(enemyBuff_absorb_arrowfire_counterProjectileID, change.text);
            break;
        }
    }
}

// --- Their course

void Enemy::ProcessBuff()
{
    AnswerAbsorbed(absorbArrow_ThunderCount, enemyBuff_absorb_arrowthunder_counterProjectileID,
                   enemyBuff_absorb_arrowthunder_counterAttackTime);
    AnswerAbsorbed(absorbArrow_Fire_Count, enemyBuff_absorb_arrowfire_counterProjectileID,
                   enemyBuff_absorb_arrowfire_counterAttackTime);

    const float passed = isPaused || isStun() || isKnockBack() ? 0 : DeltaTime();
    const std::size_t before = buffList.size();
    std::erase_if(buffList, [passed](PlayData_EnemyBuff& buff) {
        buff.remainTime -= passed;
        const bool casterLives =
            (buff.parent_Enemy && buff.parent_Enemy->hp >= 1) || (buff.parent_Unit && buff.parent_Unit->hp >= 1);
        return buff.remainTime <= 0 || (buff.originalData->endCondition_ParentDead && !casterLives);
    });
    if (buffList.size() != before)
        CalcBuffValue();
}

// Throws back what it has swallowed since its last step. Until its buffs are folded again it swallows no more of it.
void Enemy::AnswerAbsorbed(int& count, std::string& projectileID, std::optional<float>& time)
{
    if (count <= 0)
        return;
    StartRoutine(
        coAutoTargetingProjectile(time.value_or(0), std::exchange(count, 0), std::exchange(projectileID, {}), true));
    time.reset();
    absorbArrow_ThisOrder = true;
}
