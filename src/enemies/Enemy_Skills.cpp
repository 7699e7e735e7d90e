#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "gamedata/OriginalGameData_Projectile.h"
#include "units/Unit.h"

#include <algorithm>

// The skills of its patterns: when they come, and whom they reach.

using Row = OriginalGameData_EnemySkill;
using enum eEnemySkill_TargetType;

void Enemy::ExecuteSkill(const std::string& id, const Part& caller, float time)
{
    const TableRow<Row> row = GameDataManager::Instance().GetEnemySkill(id, true);
    if (!row)
        return;
    LogInfo("ExecuteSkill - " + id);
    if (row->delayExecuteSkill != 0)
        StartRoutine(DelayAndProcessExecuteSkill(row, caller, time));
    else
        ProcessExecuteSkill(row, caller, time);
}

// It announces what is coming. Nobody is called where nobody is left to come.
Routine Enemy::DelayAndProcessExecuteSkill(TableRow<Row> row, Part caller, float time)
{
    const bool isAnnounced = row->delayExecuteSkill > 0 && !row->prevViewText.empty() &&
                             (!row->nextWave || Battle().currentWaveMaxStageTime > 0);
    if (isAnnounced)
    {
        delaySkillIDAndPrevText[row->id] = row->prevViewText;
        CalcBuffValue();
    }
    for (float wait = row->delayExecuteSkill; wait > 0;)
    {
        if (hp <= 0 || Battle().viewEndDirection)
            co_return;
        delaySkillSeconds[row->id] = wait;
        if (!Battle().pause() && !isStun() && !isKnockBack())
            wait -= DeltaTime();
        co_await NextFrame();
    }
    delaySkillSeconds.erase(row->id);
    if (isAnnounced)
    {
        delaySkillIDAndPrevText.erase(row->id);
        CalcBuffValue();
    }
    ProcessExecuteSkill(row, caller, time);
    if (isAnnounced && !row->projectileID.empty())
    {
        thrownText = row->prevViewText;
        ShowBuffText();
    }
}

// The one that it aims, and those that it is about to throw. Whom chance will choose nobody knows.
void Enemy::ListNextShots(std::vector<NextShot>& shots) const
{
    shots.clear();
    if (hp <= 0)
        return;
    if (const float seconds = SecondsToShot(); target && seconds < kFarthest)
        shots.push_back({target.Get(), projectile(), seconds});
    for (const auto& [id, seconds] : delaySkillSeconds)
    {
        const TableRow<Row> row = GameDataManager::Instance().GetEnemySkill(id, true);
        if (!row || row->projectileID.empty() || row->targetType == UNIT_RANDOM)
            continue;
        std::vector<Unit*> units;
        ChooseSkillTargets(*row, Battle().battleUnitList, units);
        for (const Unit* unit : units)
            shots.push_back({unit, row->projectileID, seconds, true});
    }
}

bool Enemy::AnnouncesThrow() const
{
    const GameDataManager& tables = GameDataManager::Instance();
    return hp > 0 && std::ranges::any_of(delaySkillSeconds, [&](const auto& skill) {
               const TableRow<Row> row = tables.GetEnemySkill(skill.first, true);
               const auto thrown = row ? tables.GetProjectileData(row->projectileID, false) : nullptr;
               return thrown && thrown->CanBeParried();
           });
}

void Enemy::ProcessExecuteSkill(const TableRow<Row>& row, const Part& caller, float time)
{
    skillTarget_EnemyList.clear();
    skillTarget_UnitList.clear();
    const eEnemySkill_TargetType who = row->targetType;
    if (who == THIS)
        skillTarget_EnemyList.push_back(this);
    else if (who >= UNIT_ALL)
        ChooseSkillTargets(*row, Battle().battleUnitList, skillTarget_UnitList);
    else if (who != NONE)
        ChooseSkillTargets(*row, Battle().enemyList, skillTarget_EnemyList);

    if (row->firstNewTarget || row->onlyNewTarget)
    {
        std::vector<int>& reached = skillTargetList[row->id];
        for (const Unit* unit : skillTarget_UnitList)
            reached.push_back(unit->uniqueInstanceID);
        for (const Enemy* enemy : skillTarget_EnemyList)
            reached.push_back(enemy->uniqueInstanceID);
    }
    DoSkill(row, caller, time);
}

template <class Actor>
void Enemy::ChooseSkillTargets(const Row& row, const std::vector<Actor*>& all, std::vector<Actor*>& chosen) const
{
    const Vec3 here = object->LocalPosition();
    const std::vector<int>* reached = skillTargetList.Get(row.id);
    auto isNew = [&](const Actor* actor) {
        return !reached || std::ranges::count(*reached, actor->uniqueInstanceID) == 0;
    };
    for (Actor* actor : all)
        if (static_cast<const Component*>(actor) != this && actor->hp > 0 &&
            (row.targetLimitRangeThis <= 0 || actor->GetDistance(here) <= row.targetLimitRangeThis) &&
            (!row.onlyNewTarget || isNew(actor)) && GameProcess::CheckEnemySkill_Tag(*actor, row))
            chosen.push_back(actor);

    auto distance = [&](const Actor* actor) { return actor->GetSqrMagnitude(here); };
    switch (row.targetType)
    {
    case ENEMY_NEAR:
    case UNIT_NEAR:
        std::ranges::stable_sort(chosen, std::less(), distance);
        break;
    case ENEMY_FAR:
    case UNIT_FAR:
        std::ranges::stable_sort(chosen, std::greater(), distance);
        break;
    case ENEMY_WARNING:
        std::ranges::stable_sort(chosen, std::less(), [](const Actor* actor) { return actor->hp; });
        break;
    case ENEMY_RANDOM:
    case UNIT_RANDOM:
        Common::ShuffleList(chosen);
        break;
    default:
        break;
    }
    if (!row.firstTargetTag.empty())
        std::ranges::stable_partition(
            chosen, [&](const Actor* actor) { return GameProcess::CheckEnemySkill_Tag(*actor, row.firstTargetTag); });
    if (row.firstNewTarget && reached)
        std::ranges::stable_partition(chosen, isNew);
    if (row.targetMaxCount >= 1 && std::ssize(chosen) > row.targetMaxCount)
        chosen.resize(static_cast<std::size_t>(row.targetMaxCount));
}
