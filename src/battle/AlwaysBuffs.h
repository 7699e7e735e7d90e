#pragma once

#include "runstate/PlayData_AlwaysEnemyBuff.h"

#include <vector>

class Unit;

// Buffs that a foe keeps on a whole side as long as it lives: whoever comes later gets them too.
class AlwaysBuffs
{
public:
    // Only skills that are meant for those to come; those on the field get theirs from the skill itself.
    void Add(Enemy& caster, const TableRow<OriginalGameData_EnemySkill>& skill, float actionTime);
    void ForgetTheDead(); // what they have given stays

    void GiveTo(Unit& newcomer) const;
    void GiveTo(Enemy& newcomer) const;

private:
    std::vector<PlayData_AlwaysEnemyBuff> alwaysEnemyBuffList;
};
