#include "battle/SoldierFates.h"

#include "battle/BattleData.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"
#include "units/Unit.h"

#include <algorithm>

namespace {

struct Fate
{
    const char* title; // over the ids
    std::vector<Unit*> BattleData::*units;
    const char* mark; // behind the health
    bool lives;
};
constexpr Fate kFates[] = {{"살아있음\n", &BattleData::battleUnitList, "", true},
                           {"도망감\n", &BattleData::runaway_unitList, " *** 도망 ***", true},
                           {"사망함\n", &BattleData::dead_unitList, " [사망]", false},
                           {"사망함2\n", &BattleData::dead_unitList2, " [사망2]", false}};

bool IsToldByKind(const PlayData_Unit& soldier) { return soldier.originalGameData->viewMerge_BattleResult; }

} // namespace

bool SoldierFates::HasLine(const PlayData_Unit& soldier) { return !IsToldByKind(soldier) && soldier.mHP > 0; }

SoldierFates::Line SoldierFates::LineOf(const PlayData_Unit& soldier) const
{
    Line line{.text = soldier.militiaPos ? "근접 " : "궁병 ", .found = false};
    line.text.append(soldier.originalGameData->name).append(" : ");
    for (const Fate& fate : kFates)
    {
        const std::vector<Unit*>& units = battle.*fate.units;
        const auto unit = std::ranges::find(units, soldier.uniqueID, &Unit::playDataUniqueID);
        if (unit == units.end())
            continue;
        line.text.append(ToText(fate.lives ? (*unit)->hp : 0)).append("/").append(ToText((*unit)->maxHP()));
        line.text += fate.mark;
        line.hp = fate.lives ? (*unit)->hp : line.hp;
        line.found = true;
    }
    return line;
}

std::vector<std::string> SoldierFates::Kinds() const
{
    OrderedMap<std::string, int> counts;
    for (const auto& soldier : ReadRun()->unitList)
        if (IsToldByKind(*soldier))
            ++counts[soldier->originalUnitDataID];
    for (const std::string& id : battle.waitUnitIDList)
        ++counts[id];

    std::vector<std::string> lines;
    for (const auto& [id, count] : counts)
        if (const auto row = GameDataManager::Instance().GetUnitData(id, false))
        {
            const auto isOfKind = [&id = id](const Unit* unit) { return unit->originalUnitDataID == id; };
            const auto fallen = std::ranges::count_if(battle.dead_unitList, isOfKind);
            lines.push_back(Format("{0}  {1}명 -> {2}명 (사망:{3} 명)", row->name, count, count - fallen, fallen));
        }
    return lines;
}

std::string SoldierFates::IDs() const
{
    std::string text = "유니크ID들\n";
    for (const Fate& fate : kFates)
    {
        text += fate.title;
        for (const Unit* unit : battle.*fate.units)
            text += Format("{0},{1}{2}   {3}->{4}\n", unit->uniqueInstanceID, unit->playDataUniqueID,
                           unit->originalUnitDataID, unit->hp, unit->maxHP());
    }
    return text + "\n";
}
