#include "battle/TargetDispersal.h"

#include "battle/BattleData.h"
#include "battle/SortInPlace.h"
#include "enemies/Enemy.h"
#include "framework/Extensions.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

constexpr float kTakenByAnother = 10'000'000; // added to squared distances: behind everybody who is still free

Vec3 PlaceOf(const auto& actor) { return actor.object->LocalPosition(); }

// The highest first
template <class Actor>
void SortByHeight(std::vector<Actor*>& list)
{
    SortInPlace(list, [](const Actor* a, const Actor* b) { return PlaceOf(*a).y > PlaceOf(*b).y; });
}

// Fights somebody who still stands, and doesn't strike soon.
bool IsBusy(const Enemy& enemy)
{
    constexpr float kSoon = 1; // seconds
    const Unit* target = enemy.target.Get();
    return target && target->hp > 0 && target->object->IsActive() && enemy.SecondsToAttack() > kSoon;
}

void Assign(auto& actor, auto* target)
{
    actor.disperseTarget = target;
    actor.disperseTargetDis = target ? target->GetDistance(PlaceOf(actor)) : 0;
}

} // namespace

// --- Soldiers over foes

// Each archer takes the nearest foe, the nearest pair first. A foe who is taken comes after all the others, unless he
// matters most and those who aim at him won't bring him down.
void TargetDispersal::SpreadUnits(const BattleData& battle, bool withThoseOutside, bool inOrderOfHeight)
{
    ListFoes(battle, withThoseOutside);
    ListArchers(battle);
    while (Archer* next = NearestToHisChoice())
    {
        Foe& foe = foes[static_cast<std::size_t>(next->choice)];
        if (Distance(*next, foe) > next->distance)
        {
            Choose(*next); // another has taken this foe meanwhile
            continue;
        }
        next->choice = -1;
        Assign(*next->unit, foe.enemy);
        foe.health -= next->unit->attack();
        if (!foe.enemy->originalEnemyData->highpriorityArrowTarget || foe.health <= 0)
            foe.penalty += kTakenByAnother;
    }
    if (inOrderOfHeight && std::ranges::any_of(foes, [](const Foe& foe) { return !foe.enemy->spawnScreenOut; }))
        PairByHeight();
}

void TargetDispersal::ListFoes(const BattleData& battle, bool withThoseOutside)
{
    foes.clear();
    for (Enemy* enemy : battle.enemyList)
        if (enemy->hp > 0 && (withThoseOutside || !enemy->spawnScreenOut))
            foes.push_back({enemy, PlaceOf(*enemy).XY(), 0, enemy->hp});
}

void TargetDispersal::ListArchers(const BattleData& battle)
{
    archers.clear();
    std::size_t most = 0; // so many choose; the others go without
    for (Unit* unit : battle.battleUnitList)
    {
        if (unit->hp <= 0)
            continue;
        if (unit->type() == eUnit_Type::ARCHER)
            most += 2;
        if (unit->isDisperseTarget())
        {
            Assign(*unit, static_cast<Enemy*>(nullptr));
            Choose(archers.emplace_back(unit, PlaceOf(*unit).XY()));
        }
    }
    archers.resize(std::min(archers.size(), most));
}

TargetDispersal::Archer* TargetDispersal::NearestToHisChoice()
{
    Archer* nearest = nullptr;
    for (Archer& archer : archers)
        if (archer.choice >= 0 && (!nearest || archer.distance < nearest->distance))
            nearest = &archer;
    return nearest;
}

float TargetDispersal::Distance(const Archer& archer, const Foe& foe) const
{
    return (foe.place - archer.place).SquaredLength() + foe.penalty;
}

void TargetDispersal::Choose(Archer& archer) const
{
    const Foe* best = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Foe& foe : foes)
        if (float distance = Distance(archer, foe); distance < shortest)
            best = &foe, shortest = distance;
    archer.choice = best ? static_cast<int>(best - foes.data()) : -1;
    archer.distance = shortest;
}

// The same foes, but the highest archer aims at the highest of them: fewer arrows cross.
void TargetDispersal::PairByHeight()
{
    takers.clear();
    taken.clear();
    for (const Archer& archer : archers)
        if (Enemy* target = archer.unit->disperseTarget.Get())
        {
            takers.push_back(archer.unit);
            taken.push_back(target);
        }
    SortByHeight(takers);
    SortByHeight(taken);
    for (std::size_t i = 0; i < takers.size(); ++i)
        Assign(*takers[i], taken[i]);
}

// --- Foes over soldiers

// Who runs at whom: militia first, as long as there is any, then archers, and at last those who only help.
void TargetDispersal::SpreadEnemies(const BattleData& battle)
{
    ListSoldiers(battle);
    ListThoseWhoChoose(battle);
    if (soldiers.size() <= 1)
    {
        for (Enemy* enemy : battle.enemyList)
            if (enemy->isDisperseTarget())
                Assign(*enemy, soldiers.empty() ? nullptr : soldiers.front());
    }
    else if (choosing.size() < soldiers.size())
        SendToTheNearest(battle);
    else
        SendInEqualParts();
}

void TargetDispersal::ListSoldiers(const BattleData& battle)
{
    auto stays = [](const Unit* unit) { return unit->hp > 0 && !unit->backAction; };
    auto isThere = [&](eUnit_Type type) {
        return std::ranges::any_of(battle.battleUnitList,
                                   [&](const Unit* unit) { return stays(unit) && unit->type() == type; });
    };
    using enum eUnit_Type;
    kind = isThere(MILITIA) ? MILITIA : isThere(ARCHER) ? ARCHER : MAGICIAN;
    soldiers.clear();
    for (Unit* unit : battle.battleUnitList)
        if (stays(unit) && unit->type() == kind)
            soldiers.push_back(unit);
}

// Whoever is busy with his target keeps it.
void TargetDispersal::ListThoseWhoChoose(const BattleData& battle)
{
    choosing.clear();
    for (Enemy* enemy : battle.enemyList)
        if (enemy->isDisperseTarget() && !IsBusy(*enemy))
        {
            choosing.push_back(enemy);
            Assign(*enemy, static_cast<Unit*>(nullptr));
        }
}

// Fewer foes than soldiers: the nearest pair goes together, then the nearest of the others.
void TargetDispersal::SendToTheNearest(const BattleData& battle)
{
    free.clear();
    for (Unit* unit : battle.battleUnitList)
        if (unit->hp > 0 && unit->type() == kind)
            free.push_back(unit);
    ways.clear();
    for (Enemy* enemy : choosing)
        ways.push_back({enemy, nullptr, 0});
    auto findNearest = [this](Way& way) {
        constexpr float kOnItsWay = 0.8f; // so much nearer seems whom it goes to, or it would turn back again and again
        way.to = nullptr;
        for (Unit* unit : free)
        {
            const float distance =
                (PlaceOf(*unit) - PlaceOf(*way.enemy)).SquaredLength() * (way.enemy->target == unit ? kOnItsWay : 1);
            if (!way.to || distance < way.distance)
                way.to = unit, way.distance = distance;
        }
    };
    Extensions::ForEach(ways, findNearest);
    while (!ways.empty())
    {
        auto shortest = std::ranges::min_element(ways, {}, &Way::distance);
        Unit* taken = shortest->to;
        Assign(*shortest->enemy, taken);
        ways.erase(shortest);
        std::erase(free, taken);
        for (Way& way : ways)
            if (way.to == taken)
                findNearest(way);
    }
}

// More foes than soldiers: each soldier gets his share, from the highest to the lowest. Those who are left over go to
// the middle of the line. Soldiers who have chosen a foe near them keep him.
void TargetDispersal::SendInEqualParts()
{
    const std::size_t count = soldiers.size();
    SortByHeight(soldiers);
    SortByHeight(choosing);
    shares.assign(count, static_cast<int>(choosing.size() / count));
    for (std::size_t i = 0; i < choosing.size() % count; ++i)
        ++shares[i];
    if (count == 4)
        shares = {shares[2], shares[0], shares[1], shares[3]};
    if (count == 3)
        shares = {shares[1], shares[0], shares[2]};

    AnswerSoldiers();
    for (const Enemy* enemy : choosing)
        if (auto taken = std::ranges::find(soldiers, enemy->disperseTarget.Get()); taken != soldiers.end())
            --shares[static_cast<std::size_t>(taken - soldiers.begin())];

    std::size_t next = 0;
    for (Enemy* enemy : choosing)
        if (!enemy->disperseTarget)
        {
            if (shares[next] < 1)
                next = (next + 1) % count;
            Assign(*enemy, soldiers[next]);
            --shares[next];
        }
}

void TargetDispersal::AnswerSoldiers()
{
    constexpr float kSlowest = 50, kLongestWay = 5; // seconds
    for (Unit* soldier : soldiers)
    {
        Enemy* enemy = soldier->target.Get();
        if (!enemy || !enemy->isDisperseTarget())
            continue;
        const float distance = soldier->GetDistance(PlaceOf(*enemy));
        bool isNear = enemy->disperseTarget ? distance < enemy->disperseTargetDis
                                            : distance / std::max(soldier->moveSpeed(), kSlowest) <= kLongestWay;
        if (isNear)
        {
            enemy->disperseTarget = soldier;
            enemy->disperseTargetDis = distance;
        }
    }
}
