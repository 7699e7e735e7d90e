#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/draw/Particles.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "projectiles/Arrow.h"
#include "units/Healing.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

// What a skill does to those whom it reaches.

using Row = OriginalGameData_EnemySkill;
using UnitState = eUnitState_Type;

void Enemy::DoSkill(const TableRow<Row>& row, const Part& caller, float time)
{
    GameProcess& battle = Battle();
    if (row->targetLimitRangeThis > 0)
        ShowCircle(row->value_targetLimitRangeThis_ColorRange, row->targetLimitRangeThis);
    GiveBuffs(*row, caller, time);
    if (row->nextWave)
        battle.NextWave();
    for (Enemy* enemy : skillTarget_EnemyList)
        if (enemy->hp > 0)
            HelpWithSkill(*row, *enemy);
    SpawnEffect(row->casterEffect, object->LocalPosition(), SortingOrder());
    for (Unit* unit : skillTarget_UnitList)
        if (unit->hp > 0)
            HitWithSkill(*row, *unit);

    battle.PlaySound(row->sound_start);
    battle.PlaySound(row->sound_start2);
    if (!skillTarget_EnemyList.empty() || !skillTarget_UnitList.empty())
        battle.PlaySound(row->sound_start_hasTarget);
    battle.AddAlwaysEnemyBuffInSkill(*this, row, time); // for those who come later, if it is such a skill
    ChangeAddedAnim(*row);
}

void Enemy::GiveBuffs(const Row& row, const Part& caller, float time)
{
    for (std::size_t i = 0; i < row.buffs.size(); ++i)
    {
        const float seconds = i < row.bufftimes.size() ? row.bufftimes[i] : time;
        for (Enemy* enemy : skillTarget_EnemyList)
            enemy->AddBuff(caller, this, row.buffs[i], seconds);
        for (Unit* unit : skillTarget_UnitList)
            if (!row.condition_noShield || unit->state != UnitState::SHIELD)
                unit->AddBuff(row.buffs[i], seconds, nullptr, this);
    }
}

void Enemy::HelpWithSkill(const Row& row, Enemy& enemy)
{
    Heal(enemy, row.heal, row.heal2);
    if (row.recovery_shell > 0)
        enemy.SetRecoverShell(row.recovery_shell);
    if (row.recovery_shell2 > 0)
        enemy.SetRecoverShell2(row.recovery_shell2);
    SpawnEffect(row.targetEffect, enemy.object->LocalPosition(), SortingOrder());
}

void Enemy::HitWithSkill(const Row& row, Unit& unit)
{
    if (!row.projectileID.empty())
        ShootWithSkill(row, unit);
    if (row.damage > 0)
        Hurt(unit, row.damage, row.ignoreArmor);
    if (row.knockBack > 0 || row.stunTime > 0)
        unit.KnockBackAndStun(Away(*object, *unit.object) * row.knockBack,
                              unit.state == UnitState::SHIELD ? 0 : row.stunTime, row.knockbackSufferResist);
    unit.BreakOff(row.resetRush, row.resetShield);
    if (row.splashRadius > 0)
        SplashWithSkill(row);
    SpawnEffect(row.targetEffect, unit.object->LocalPosition(), SortingOrder());
}

void Enemy::ShootWithSkill(const Row& row, Unit& unit)
{
    Arrow* arrow = Battle().CreateProjectile(*this, unit, row.projectileID);
    lastShotArrow = arrow;
    if (arrow && row.delayExecuteSkill > 0 && arrow->originalData->CanBeParried())
        Battle().NoteAnnounced(*arrow);
    if (arrow && !row.sound_projectile_hits.empty())
    {
        arrow->sound_hits = row.sound_projectile_hits;
        arrow->selectShieldSoundIdx = row.sound_projectile_selectShieldSound;
        arrow->attackSoundOption = row.sound_projectile_attackSoundOption;
    }
    if (row.projectile_ContinuityCount > 1)
        StartRoutine(coContinuityProjectile(row.projectile_ContinuityCount - 1, row.projectile_ContinuityTerm, &unit,
                                            row.projectileID));
}

// Around the foe itself, once for each soldier whom it has hit
void Enemy::SplashWithSkill(const Row& row)
{
    for (Unit* unit : Battle().battleUnitList)
    {
        if (unit->hp < 1 || std::ranges::count(skillTarget_UnitList, unit) > 0 ||
            unit->GetDistance(object->LocalPosition()) > row.splashRadius)
            continue;
        Hurt(*unit, row.splashDamage, row.ignoreArmor);
        unit->BreakOff(row.splashResetRush, row.splashResetShield);
        unit->KnockBackAndStun(Away(*object, *unit->object) * row.splashKnockback, row.splashStunTime,
                               row.splashKnockbackSufferResist);
    }
    ShowCircle(row.value_splashColor, row.splashRadius);
}

// --- What it shows about itself, for as long as it is so

void Enemy::ChangeAddedAnim(const Row& row)
{
    constexpr float kComes = 0.5f, kGoes = 1;
    if (row.addAnim.empty())
        return;
    if (row.addAnim != "@")
    {
        animAdd->SetRecipe(row.addAnim);
        animAdd->object->SetLocalScale(Vec3(1, 1, 1) * row.addAnimScale);
        StartRoutine(coFIAnimAdd(kComes));
        return;
    }
    StartRoutine(coFOAnimAdd(kGoes));
    // Who has just thrown back what it swallowed has been heard.
    if (row.id == "EnemySkill_Boss_Last_Wait_OffBuffImage" && !std::exchange(absorbArrow_ThisOrder, false))
        Battle().PlaySound("AbsorbOff");
}

Routine Enemy::coFIAnimAdd(float time)
{
    animAdd->object->SetActive(true);
    for (float passed = 0; passed < time && hp != 0; passed += DeltaTime())
    {
        animAdd->SetAlpha(passed / time);
        co_await NextFrame();
    }
    animAdd->SetAlpha(1);
}

Routine Enemy::coFOAnimAdd(float time)
{
    for (float passed = 0; passed < time && hp != 0; passed += DeltaTime())
    {
        animAdd->SetAlpha(1 - passed / time);
        co_await NextFrame();
    }
    animAdd->SetAlpha(0);
    animAdd->object->SetActive(false);
}
