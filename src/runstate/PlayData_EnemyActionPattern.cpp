/*
 * Plays an enemy's pattern as a chain of steps. The constructor turns the row's steps into parts
 * with their own use counters and settles on one list. NextActionPattern then moves currentSkill
 * on and restarts currentTime, while Coming looks ahead without changing anything. Both work from
 * executeIdx, in which a first step, if there is one, takes place 0.
 */
#include "runstate/PlayData_EnemyActionPattern.h"

#include "engine/core/Random.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "gamedata/OriginalGameData_EnemySkill.h"

#include <algorithm>

// Whether the buff multiplies attack speed by 0. Names and values are parallel lists that may
// differ in length: a name that isn't found gives place the size of names, and a name without a
// value lies beyond the shorter list, so both end in false.
static bool HoldsAttack(const std::string& buff)
{
    const auto row = GameDataManager::Instance().GetEnemyBuff(buff, false);
    if (!row)
        return false;
    const auto& names = row->value_ChangeValueNameList;
    const auto place = std::ranges::find(names, eEnemyBuff_changeValueName::attackSpeed_LastMul) - names.begin();
    return place < std::min(std::ssize(names), std::ssize(row->changeValue)) &&
           row->changeValue[static_cast<std::size_t>(place)] == 0;
}

PlayData_EnemyActionPatternPart::PlayData_EnemyActionPatternPart(
    const OriginalGameData_EnemyActionPattern_ActionPart& data)
    : skillID(data.enemySkillID), time(data.time), remainCount(data.maxCount), maxcount(data.maxCount), uid(++count),
      data(std::make_shared<const OriginalGameData_EnemyActionPattern_ActionPart>(data)),
      skillData(OrEmptyRow(GameDataManager::Instance().GetEnemySkill(skillID, true)))
{
    holdsAttack =
        skillData->targetType == eEnemySkill_TargetType::THIS && std::ranges::any_of(skillData->buffs, HoldsAttack);
}

PlayData_EnemyActionPattern::PlayData_EnemyActionPattern(TableRow<OriginalGameData_EnemyActionPattern> row)
    : data(OrEmptyRow(std::move(row)))
{
    if (data->value_executeFirstSkill)
        firstSkill = std::make_shared<PlayData_EnemyActionPatternPart>(*data->value_executeFirstSkill);
    // The first list that has steps is the one that counts.
    random = !data->value_executeSkillList_RandomPick.empty();
    // RandomPick goes before RandomOnce, and RandomOnce before Order; the lists are never mixed.
    bool shuffled = !random && !data->value_executeSkillList_RandomOnce.empty();
    for (const auto& part : random     ? data->value_executeSkillList_RandomPick
                            : shuffled ? data->value_executeSkillList_RandomOnce
                                       : data->value_executeSkillList_Order)
        skillList.push_back(std::make_shared<PlayData_EnemyActionPatternPart>(part));
    // Shuffled a single time here; random stays false, so the list is then walked in this order
    // like a fixed one.
    if (shuffled)
        Common::ShuffleList(skillList);
}

void PlayData_EnemyActionPattern::NextActionPattern()
{
    bool isFirst = executeCount == 0 && firstSkill;
    if (!isFirst && skillList.empty())
    {
        currentSkill = nullptr;
        return;
    }
    int steps = static_cast<int>(skillList.size());
    int before = firstSkill ? 1 : 0; // the first step has the place before the others
    int place = 0;
    if (!isFirst)
    {
        // With a first step and A, B, C, the second call has executeIdx 1 and takes place 0. After
        // C it is 4, and (4 - 1) % 3 leads back to A; storing place + before keeps the index
        // small.
        place = random ? RandomInt(0, steps) : (executeIdx - before) % steps;
        executeIdx = random ? executeIdx : place + before;
    }
    currentSkill = isFirst ? firstSkill : skillList[static_cast<std::size_t>(place)];
    // The counter goes down only where maxcount sets a limit. A used-up step leaves the list while
    // currentSkill still shares ownership of it, and executeIdx stays, since B slides into A's
    // place when A is erased.
    bool isUsedUp = currentSkill->maxcount >= 1 && --currentSkill->remainCount <= 0;
    if (isUsedUp && !isFirst && !random)
        skillList.erase(skillList.begin() + place); // the next one moves to its place
    else
        ++executeIdx;
    currentTime = 0;
    ++executeCount;
}

PlayData_EnemyActionPattern::Part PlayData_EnemyActionPattern::Coming(int steps) const
{
    if (random || skillList.empty())
        return nullptr;
    // After A of A, B, C without a first step executeIdx is 1, so Coming(0) gives B and Coming(2)
    // wraps round to A.
    const int place = executeIdx - (firstSkill ? 1 : 0) + steps;
    return skillList[static_cast<std::size_t>(place) % skillList.size()];
}
