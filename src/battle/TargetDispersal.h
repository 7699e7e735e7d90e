#pragma once

#include "engine/core/Vector.h"
#include "gamedata/Fighters.h"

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
        Vec2 place;
        float penalty; // for those who are taken already
        int health;    // once all who have chosen him have struck
    };
    struct Archer
    {
        Unit* unit = nullptr;
        Vec2 place;
        int choice = -1;    // the best foe; -1: there is none, or he has him already
        float distance = 0; // squared, with the penalty that the foe had then
    };

    void ListFoes(const BattleData& battle, bool withThoseOutside);
    void ListArchers(const BattleData& battle);
    Archer* NearestToHisChoice();
    float Distance(const Archer& archer, const Foe& foe) const;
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
    std::vector<Archer> archers;
    std::vector<Unit*> takers, soldiers, free;
    std::vector<Enemy*> taken, choosing;
    std::vector<int> shares;
    std::vector<Way> ways;
    eUnit_Type kind{};
};
