#include "WayOpen.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Object.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

#include <algorithm>
#include <bitset>
#include <vector>

namespace {

constexpr int kCells = 12;                                     // to each side
constexpr float kCell = 8;                                     // how wide one is
constexpr float kDepth = 1.35f;                                // fighters keep so many times more room there
constexpr float kSqueezes = 0.85f, kClearly = 8, kNearer = 60; // units

struct Search
{
    const GameProcess& battle;
    const Enemy& foe;

    float RoomFor(float width) const { return (foe.originalEnemyData->size_collider1 + width) / 2; }
    static bool IsIn(Vec3 place, const Object& other, float room)
    {
        const Vec3 way = other.LocalPosition() - place;
        return Vec2{way.x, way.y / kDepth}.SquaredLength() < room * room;
    }
    bool IsFree(Vec3 place) const
    {
        return place.x >= battle.battleGround_minX && place.x <= battle.battleGround_maxX &&
               place.y >= battle.battleGround_minY && place.y <= battle.battleGround_maxY &&
               std::ranges::none_of(battle.enemyList,
                                    [&](const Enemy* other) {
                                        return other != &foe && other->hp > 0 &&
                                               IsIn(place, *other->object,
                                                    kSqueezes * RoomFor(other->originalEnemyData->size_collider1));
                                    }) &&
               std::ranges::none_of(battle.battleUnitList, [&](const Unit* unit) {
                   return unit->hp > 0 && IsIn(place, *unit->object, RoomFor(unit->originalUnitData->size_collider1));
               });
    }
    bool StrikesFrom(Vec3 place) const
    {
        const float reach = std::max(foe.range(), foe.range2()) - kClearly;
        return std::ranges::any_of(battle.battleUnitList, [&](const Unit* unit) {
            return unit->hp > 0 && !unit->backAction && unit->GetDistance(place) <= reach;
        });
    }
    bool IsNearer(Vec3 place) const
    {
        return foe.target->GetDistance(place) < foe.target->GetDistance(foe.object->LocalPosition()) - kNearer;
    }
};

} // namespace

bool IsWayOpen(const GameProcess& battle, const Enemy& foe)
{
    constexpr int kRow = 2 * kCells + 1, kMiddle = kCells * kRow + kCells;
    const Search search{battle, foe};
    const Vec3 here = foe.object->LocalPosition();
    std::bitset<kRow * kRow> seen;
    std::vector<int> open{kMiddle};
    seen.set(kMiddle);
    for (std::size_t next = 0; next < open.size(); ++next)
    {
        const int x = open[next] % kRow, y = open[next] / kRow;
        const Vec3 place =
            here + Vec3(kCell * static_cast<float>(x - kCells), kCell * kDepth * static_cast<float>(y - kCells));
        if (open[next] != kMiddle) // where he stands he can't, or he would
        {
            if (!search.IsFree(place))
                continue;
            if (search.StrikesFrom(place) || search.IsNearer(place))
                return true;
        }
        for (const auto& [besideX, besideY] : {std::pair{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}})
            if (const int cell = besideY * kRow + besideX; besideX >= 0 && besideX < kRow && besideY >= 0 &&
                                                           besideY < kRow && !seen[static_cast<std::size_t>(cell)])
            {
                seen.set(static_cast<std::size_t>(cell));
                open.push_back(cell);
            }
    }
    return false;
}
