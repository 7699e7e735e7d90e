#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Text.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>

// The log of a battle, for developers

namespace {

// How somebody ended, in the words of the log.
struct Fate
{
    const char* title; // over the ids
    const std::vector<Unit*>& units;
    const char* mark; // behind a name
    bool lives;
};

std::string HealthOf(const Unit& unit, const Fate& fate)
{
    return Format("{0}/{1}{2}", fate.lives ? unit.hp : 0, unit.maxHP(), fate.mark);
}

std::string ListIDs(const std::vector<Fate>& fates)
{
    std::string text = "유니크ID들\n";
    for (const Fate& fate : fates)
    {
        text += fate.title;
        for (const Unit* unit : fate.units)
            text += Format("{0},{1}{2}   {3}->{4}\n", unit->uniqueInstanceID, unit->playDataUniqueID,
                           unit->originalUnitDataID, unit->hp, unit->maxHP());
    }
    return text + "\n";
}

// Who is told by kind, not one by one: how many there were, and how many fell.
std::string ListKinds(const std::vector<std::string>& ids, const std::vector<Unit*>& dead)
{
    OrderedMap<std::string, int> counts;
    for (const std::string& id : ids)
        ++counts[id];
    std::string text;
    for (const auto& [id, count] : counts)
        if (auto row = GameDataManager::Instance().GetUnitData(id, false))
        {
            auto fallen = std::ranges::count(
                dead, id, [](const Unit* unit) -> const std::string& { return unit->originalUnitDataID; });
            text += Format("\n   {0}  {1}명 -> {2}명 (사망:{3} 명)", row->name, count, count - fallen, fallen);
        }
    return text;
}

} // namespace

// One of the party who is in no list: something went wrong.
std::string GameProcess::WarnOfMissingUnit() const
{
    std::string text = "로그바!! HP이상할듯 / ";
    if (debug_checkUnit1 || debug_checkUnit2)
        text += std::string("강제 후처리함") + (debug_checkUnit1 ? "1" : "") +
                (debug_checkUnit2 ? (debug_checkUnit1 ? ",2:" : "2:") + debug_checkUnit2_str : "");
    else
        text += "후처리안됨";
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(text);
    return "<<" + text + ">>";
}

std::string GameProcess::GetBattleLogText(bool uniqueID)
{
    const UserDataManager& run = Run();
    const std::vector<Fate> fates = {{"살아있음\n", battleUnitList, "", true},
                                     {"도망감\n", runaway_unitList, " *** 도망 ***", true},
                                     {"사망함\n", dead_unitList, " [사망]", false},
                                     {"사망함2\n", dead_unitList2, " [사망2]", false}};
    std::string text = Format(
        "플레이타임 : {0}s   -   \nWave : {1}\n화살소모 : {2},  포션소모 : {3}\n\t화염:{4},  천둥:{5}\n", playBatteTime,
        currentWave, useArrow_Fire + useArrowThunder, startPotion - run.potion(), useArrow_Fire, useArrowThunder);
    if (uniqueID)
        text += ListIDs(fates);

    std::vector<std::string> toldByKind;
    for (const auto& soldier : run.unitList)
    {
        if (soldier->originalGameData->viewMerge_BattleResult)
            toldByKind.push_back(soldier->originalUnitDataID);
        if (soldier->originalGameData->viewMerge_BattleResult || soldier->mHP <= 0)
            continue;
        text += Format("\n{0} {1} : ", soldier->militiaPos ? "근접" : "궁병", soldier->originalGameData->name);
        int hp = 0;
        bool isMissing = true;
        for (const Fate& fate : fates)
        {
            auto unit = std::ranges::find(fate.units, soldier->uniqueID, &Unit::playDataUniqueID);
            if (unit == fate.units.end())
                continue;
            text += HealthOf(**unit, fate);
            hp = fate.lives ? (*unit)->hp : hp;
            isMissing = false;
        }
        if (isMissing && !ConsoleManager::noCheat)
            text += WarnOfMissingUnit();
        text += Format("    {0}->{1}[{2}]", soldier->mHP, hp, soldier->uniqueID);
    }
    toldByKind.insert(toldByKind.end(), waitUnitIDList.begin(), waitUnitIDList.end());
    return text + "\n" + ListKinds(toldByKind, dead_unitList);
}
