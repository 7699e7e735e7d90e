/*
 * Puts the state of the run into one line of text at a time. The functions are independent of each
 * other and only read the run, the exploration or the fight, so they can be called at any moment
 * that has such a state.
 */
#include "Report.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Text.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <set>

std::string WhatItHad()
{
    // The set drops ids that stand in several lists and sorts the rest, so equal runs give equal
    // texts whatever the order of events.
    std::set<std::string> had(Run().hadUnitList.begin(), Run().hadUnitList.end());
    had.insert(Run().modeList.begin(), Run().modeList.end());
    had.insert(Run().hadAndHasRelicList.begin(), Run().hadAndHasRelicList.end());
    // An id can be listed at level 0, which doesn't count as learned; Band lists it all the same.
    for (const auto& [id, level] : Run().UpgradeLvDict)
        if (level > 0)
            had.insert(id);
    for (const auto& [id, times] : Explore().playedEncounterDict)
        had.insert(id);
    std::string text;
    for (const std::string& id : had)
        text += id + " ";
    return text;
}

std::string Band()
{
    std::string text;
    for (const auto& unit : Run().unitList)
        text += Format("{0} {1}/{2}{3}, ", unit->originalUnitDataID, unit->hp(), unit->maxHP(),
                       unit->isUpgrade() ? " trained" : "");
    for (const auto& [id, level] : Run().UpgradeLvDict)
        text += Format("{0} {1}, ", id, level);
    return text + Format("{0} followers, {1} potions", Run().GetAllBattleSlotUnitCount(), Run().potion());
}

// A template, so that Unit and Enemy need only share the names object, hp and state.
template <class Fighter>
static std::string Describe(const std::string& id, const Fighter& fighter)
{
    const Vec3 at = fighter.object->LocalPosition();
    return Format("{0} {1} at {2} {3} in stance {4}, ", id, fighter.hp, at.x, at.y, NameOf(fighter.state));
}

std::string Field()
{
    // Needs a fight: the instance is dereferenced without being asked for.
    const GameProcess& battle = *GameProcess::sInstance;
    std::string text = Format("{0} s, ", battle.playBatteTime);
    for (const Unit* unit : battle.battleUnitList)
        text += Describe(unit->originalUnitDataID, *unit);
    text += "against ";
    for (const Enemy* enemy : battle.enemyList)
        text += Describe(enemy->originalEnemyDataID, *enemy);
    return text;
}
