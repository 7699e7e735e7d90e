#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "runstate/Pick.h"

#include <algorithm>

void GameProcess::NextWave() { stageTime = currentWaveMaxStageTime; }

void GameProcess::ChangeWave()
{
    ++currentWave;
    stageTime -= currentWaveMaxStageTime; // what is over counts for the new wave
    currentWaveMaxStageTime = SecondsOfWave(currentWave);
    ShowNextFoes();
    std::vector<Enemy*> spawned = SpawnEnemy(stageID, currentWave);
    nextWaveScene = StartRoutine(coNextWaveDirection({spawned.begin(), spawned.end()}, currentWave));
}

// The last time given holds for all later waves.
float GameProcess::SecondsOfWave(int wave) const
{
    constexpr float kWhereNoneIsGiven = 30;
    const std::vector<float>& times = currentBattleStagedata->stageTimes;
    if (times.empty())
        return kWhereNoneIsGiven;
    return times[std::min(static_cast<std::size_t>(wave), times.size()) - 1];
}

static const std::vector<std::string>& GroupsOfWave(const OriginalGameData_Stage& stage, int wave)
{
    static const std::vector<std::string> none;
    switch (wave)
    {
    case 1:
        return stage.wave1List;
    case 2:
        return stage.wave2List;
    case 3:
        return stage.wave3List;
    case 4:
        return stage.wave4List;
    case 5:
        return stage.wave5List;
    default:
        return none;
    }
}

// The sign at the end of the time bar is that of the first of them.
void GameProcess::ShowNextFoes()
{
    const std::vector<std::string>& groups = GroupsOfWave(*currentBattleStagedata, currentWave + 1);
    if (!stageTimeSign || groups.empty())
        return;
    const GameDataManager& tables = GameDataManager::Instance();
    const auto& rows = tables.GetSpawnGroup(groups.front());
    const auto first = rows.empty() ? nullptr : tables.GetEnemyData(rows.front()->enemyID, false);
    const auto isOf = [&](std::string_view people) {
        return first && std::ranges::count(first->group_inRelic, people) > 0;
    };
    stageTimeSign->SetPicture(isOf("marauder") ? "icons/foes/marauders"
                              : isOf("undead") ? "icons/foes/the-dead"
                              : isOf("crown")  ? "icons/foes/the-crown"
                                               : "icons/foes/the-dark");
}

std::vector<Enemy*> GameProcess::SpawnEnemy(std::string_view stageid, int wave)
{
    std::vector<Enemy*> spawned;
    auto stage = GameDataManager::Instance().GetStageData(stageid, true);
    if (!stage || GroupsOfWave(*stage, wave).empty())
        return spawned;
    const std::vector<std::string>& groups = GroupsOfWave(*stage, wave);
    const std::string group = Pick(groups);
    const auto& rows = GameDataManager::Instance().GetSpawnGroup(group);
    if (rows.empty())
        LogErrorOnce(Format("Stage {0} names the spawn group \"{1}\", which nobody belongs to", stage->id, group));

    for (const auto& row : rows)
        if (auto enemyRow = GameDataManager::Instance().GetEnemyData(row->enemyID, true))
            if (Enemy* enemy = SpawnActor<Enemy>(enemyRow->prefab))
            {
                enemy->Init(*row);
                enemyList.push_back(enemy);
                spawned.push_back(enemy);
            }
    if (playerData().evil_resetStartWave)
        ghosts.Schedule(playerData());
    return spawned;
}
