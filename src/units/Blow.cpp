#include "units/Blow.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "framework/Common.h"
#include "gamedata/OriginalGameData_UnitState.h"

#include <cmath>

void Blow::Land(Enemy& enemy, Vec3 from) const
{
    if (knockback > 0 || stunTime > 0)
        enemy.KnockBackAndStun((enemy.object->LocalPosition() - from).Normalized() * knockback, stunTime, sufferResist);
    const bool hasShell = enemy.mShellRemainCount > 0;
    enemy.SetDamage(damage, ignoreStatusEffectDamage_Status, ignoreArmor);
    if (sounds) // the push may have made him raise his guard, and the blow may beat it down
        GameProcess::sInstance->PlayAttackSound(sounds->attackSoundOption, sounds->sound_attacks,
                                                sounds->selectShieldSound, ShieldSounds(*enemy.originalEnemyStateData));
    enemy.BreakOff(resetRush, resetShield && !hasShell);
    enemy.AddStatusEffect(statusEffect, statusEffect_Time, statusEffect_overlapping, hasShell);
}

float DirectionTo(Vec3 from, Vec3 to) { return Common::GetAngleBetween3DVector(to - from, {0, 1, 0}); }

float WholeUnits(float length) { return std::isfinite(length) ? std::trunc(length) : 0; }

bool IsWithin(float angle, float direction, float middle)
{
    const float apart = std::abs(direction - middle);
    return (apart > 180 ? 360 - apart : apart) <= angle / 2;
}
