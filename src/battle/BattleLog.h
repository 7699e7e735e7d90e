#pragma once

#include "gamedata/RowModel.h"

#include <vector>

class Enemy;
class Unit;
struct OriginalGameData_Enemy;

// What the foes of a battle have done to soldiers, kind by kind.
class BattleLog
{
public:
    struct Attacks // of one kind of foe, apart from its rushes; no kind: by the player's own skills
    {
        TableRow<OriginalGameData_Enemy> enemy;
        bool rushing = false;
        int damage = 0, damage_MilitiaShield = 0, damage_MilitiaNoShield = 0;
        int count = 0, count_MilitiaShield = 0, count_MilitiaNoShield = 0;
    };

    void NoteHit(const Enemy* enemy, int damageTaken, const Unit& unit);
    void NoteHit(const TableRow<OriginalGameData_Enemy>& kind, bool rushing, int damageTaken, const Unit& unit);
    const std::vector<Attacks>& AllAttacks() const { return LogEnemyAttack; } // in the order of their first hits

private:
    Attacks& AttacksOf(const TableRow<OriginalGameData_Enemy>& kind, bool rushing);

    std::vector<Attacks> LogEnemyAttack;
};
