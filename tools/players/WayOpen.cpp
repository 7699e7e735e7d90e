/*
 * Decides whether a standing fighter has a better place to walk to. It lays a WayRound about him,
 * takes out the ground of the living, marks the places worth reaching and asks Find for a way.
 * Soldiers and foes share one template and differ in whom they count as opponents.
 */
#include "WayOpen.h"

#include "WayRound.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Object.h"
#include "framework/Extensions.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

#include <algorithm>

namespace {

Vec2 Measured(Vec3 place) { return {place.x, place.y / kRoomInDepth}; }

float WidthOf(const Unit& unit) { return unit.originalUnitData->size_collider1; }
float WidthOf(const Enemy& enemy) { return enemy.originalEnemyData->size_collider1; }

bool CanBeFought(const Unit& unit) { return unit.hp > 0 && !unit.backAction; }
bool CanBeFought(const Enemy& enemy) { return enemy.hp > 0 && !enemy.spawnScreenOut; }

template <class Fighter, class Opponent>
bool IsOpen(const GameProcess& battle, const Fighter& fighter, const std::vector<Opponent*>& opponents)
{
    constexpr float kClearly = 8, kNearer = 60; // units
    const Vec3 here = fighter.object->LocalPosition();
    WayRound ground(Measured({battle.battleGround_minX, battle.battleGround_minY}) - Measured(here),
                    Measured({battle.battleGround_maxX, battle.battleGround_maxY}) - Measured(here));
    // The reach is capped at the present distance, so that fighters who overlap can still part:
    // widths 60 and 40 give 50, but at 30 apart only 30 is blocked.
    const auto block = [&](const auto* other) {
        const Vec2 way = Measured(other->object->LocalPosition()) - Measured(here);
        if (other->hp > 0 && other->object != fighter.object)
            ground.Block(way, std::min((WidthOf(fighter) + WidthOf(*other)) / 2, way.Length()));
    };
    Extensions::ForEach(battle.battleUnitList, block);
    Extensions::ForEach(battle.enemyList, block);

    const auto wantToComeWithin = [&](const Opponent& opponent, float reach) {
        const Vec3 there = opponent.object->LocalPosition();
        // With 100 to his middle and 70 to his edge this is 30, which turns a reach to the edge
        // into one to the middle.
        const float inside = (there - here).XY().Length() - opponent.GetDistance(here); // how far his edge is out
        ground.Want(Measured(there) - Measured(here), reach + inside, kRoomInDepth);
    };
    // The fighter must have a target. At 60 units or less from its middle the sum is not positive,
    // and nothing gets marked.
    wantToComeWithin(*fighter.target, fighter.target->GetDistance(here) - kNearer);
    for (const Opponent* opponent : opponents)
        if (CanBeFought(*opponent))
            wantToComeWithin(*opponent, std::max(fighter.range(), fighter.range2()) - kClearly);
    // False, too, when he already stands in a wanted place.
    return ground.Find().has_value();
}

} // namespace

bool IsWayOpen(const GameProcess& battle, const Unit& soldier) { return IsOpen(battle, soldier, battle.enemyList); }
bool IsWayOpen(const GameProcess& battle, const Enemy& foe) { return IsOpen(battle, foe, battle.battleUnitList); }
