#pragma once

#include "engine/core/Vector.h"
#include "gamedata/Enums.h"

#include <vector>

class Enemy;
class Unit;
struct BattleData;

// Spreads the fighters of each side over those of the other, so that archers don't all shoot at one foe and foes don't
// all run at one soldier. It writes disperseTarget and disperseTargetDis of those whose rows ask for it.
class TargetDispersal
{
public:
    void SpreadUnits(const BattleData& battle, bool withThoseOutside, bool inOrderOfHeight);
    void SpreadEnemies(const BattleData& battle);

private:
    struct Foe
    {
        Enemy* enemy;
        Vec3 place;
        float penalty; // for those who are taken already
        int health;    // once all who have chosen him have struck
    };
    struct Archer
    {
        Unit* unit;
        Vec3 place;
        std::vector<int> candidates; // the nearest foes
        int choice;                  // of these, the best now; -1: none
        float distance;              // to it, with its penalty
    };

    void ListFoes(const BattleData& battle, bool withThoseOutside);
    void ListArchers(const BattleData& battle, std::size_t mostCandidates);
    void Choose(Archer& archer) const;
    void PairByHeight();

    struct Way // of a foe to the nearest soldier who is free
    {
        Enemy* enemy;
        Unit* to;
        float distance;
    };
    void ListSoldiers(const BattleData& battle);
    void ListThoseWhoChoose(const BattleData& battle);
    void SendToTheNearest(const BattleData& battle);
    void SendInEqualParts();
    void AnswerSoldiers();

    // Reused in every step
    std::vector<Foe> foes;
    std::vector<Archer> archers; // only the first archerCount are of this step
    std::size_t archerCount = 0;
    std::vector<float> distances;
    std::vector<Unit*> takers, soldiers, free;
    std::vector<Enemy*> taken, choosing;
    std::vector<int> shares;
    std::vector<Way> ways;
    eUnit_Type kind{};
};
