#include "battle/BattleLog.h"

#include "enemies/Enemy.h"
#include "units/Unit.h"

#include <algorithm>

BattleLog::Attacks& BattleLog::AttacksOf(const TableRow<OriginalGameData_Enemy>& kind, bool rushing)
{
    auto known = std::ranges::find_if(
        LogEnemyAttack, [&](const Attacks& attacks) { return attacks.enemy == kind && attacks.rushing == rushing; });
    return known != LogEnemyAttack.end() ? *known : LogEnemyAttack.emplace_back(Attacks{kind, rushing});
}

void BattleLog::NoteHit(const Enemy* enemy, int damageTaken, const Unit& unit)
{
    NoteHit(enemy ? enemy->originalEnemyData : nullptr, enemy && enemy->state == eEnemyState_Type::RUSH, damageTaken,
            unit);
}

void BattleLog::NoteHit(const TableRow<OriginalGameData_Enemy>& kind, bool rushing, int damageTaken, const Unit& unit)
{
    Attacks& attacks = AttacksOf(kind, rushing); // also those that do no harm
    if (damageTaken < 1)
        return;
    ++attacks.count;
    attacks.damage += damageTaken;
    if (unit.type() != eUnit_Type::MILITIA)
        return;
    const bool hasShield = unit.state == eUnitState_Type::SHIELD;
    ++(hasShield ? attacks.count_MilitiaShield : attacks.count_MilitiaNoShield);
    (hasShield ? attacks.damage_MilitiaShield : attacks.damage_MilitiaNoShield) += damageTaken;
}
