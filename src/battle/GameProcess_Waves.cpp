#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

#include <algorithm>

void GameProcess::NextWave() { stageTime = currentWaveMaxStageTime; }

void GameProcess::ChangeWave()
{
    ++currentWave;
    stageTime -= currentWaveMaxStageTime; // what is over counts for the new wave
    currentWaveMaxStageTime = SecondsOfWave(currentWave);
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

std::vector<Enemy*> GameProcess::SpawnEnemy(std::string_view stageid, int wave)
{
    std::vector<Enemy*> spawned;
    auto stage = GameDataManager::Instance().GetStageData(stageid, true);
    if (!stage || GroupsOfWave(*stage, wave).empty())
        return spawned;
    const std::vector<std::string>& groups = GroupsOfWave(*stage, wave);
    const std::string& group = groups[static_cast<std::size_t>(RandomInt(0, static_cast<int>(groups.size())))];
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
        ScheduleGhosts();
    return spawned;
}

// --- The scene between two waves: the militia steps back, the new foes walk in

namespace {

// Somebody on his way to the left, and where he stops.
template <class Actor>
struct Walker
{
    Ref<Actor> actor;
    float x;
    float speed;
};

constexpr float kLongestWalk = 15; // seconds; then everybody is where he belongs

bool TakesPart(const Unit& unit)
{
    return unit.hp > 0 && unit.type() == eUnit_Type::MILITIA && !unit.isKnockBack() && !unit.isStun() && !unit.isHook();
}

// Where a soldier steps back to; his own place if he stays.
float BackX(const Unit& unit, const OriginalGameData_Stage& stage)
{
    float x = unit.object->LocalPosition().x;
    if (unit.battleSlotID.empty())
        return std::min(x, std::max(x - stage.nextWave_backMoveX_Hero, unit.lastSetPos.x));
    if (x >= stage.nextWave_backCheckX_BattleSlot && x > stage.nextWave_backMinX_BattleSlot)
        return std::max(x - stage.nextWave_backMoveX_BattleSlot, stage.nextWave_backMinX_BattleSlot);
    return x;
}

// A frame's way to the left. True if he moved; who can't walk is there at once.
template <class Actor>
bool Walk(Walker<Actor>& walker, bool mustArrive)
{
    Object& object = *walker.actor->object;
    float x = object.LocalPosition().x;
    if (x <= walker.x)
        return false;
    float next = x - walker.speed * DeltaTime();
    bool arrives = mustArrive || !(walker.speed > 0) || next <= walker.x;
    object.SetLocalX(arrives ? walker.x : next);
    return true;
}

} // namespace

static std::vector<Walker<Unit>> StepBack(const std::vector<Unit*>& units, const OriginalGameData_Stage& stage)
{
    std::vector<Walker<Unit>> walkers;
    for (Unit* unit : units)
        if (TakesPart(*unit) && BackX(*unit, stage) < unit->object->LocalPosition().x)
        {
            float speed = unit->originalUnitData->moveSpeed * stage.nextWave_MoveSpeedScale;
            walkers.push_back({unit, BackX(*unit, stage), speed});
            unit->SetAnim_NextWaveAndMove(stage.nextWave_AnimSpeedScale);
        }
    return walkers;
}

// The new foes start outside: the first of them at the edge of the field, the others behind as they will stand.
static std::vector<Walker<Enemy>> ComeIn(const std::vector<Ref<Enemy>>& enemies, const OriginalGameData_Stage& stage,
                                         float edge)
{
    float first = kFarthest;
    std::vector<Walker<Enemy>> walkers;
    for (const Ref<Enemy>& enemy : enemies)
        if (enemy)
        {
            enemy->BeforeBattle_Pause(false);
            enemy->SetAnim_BeforeBattle_Move(stage.nextWave_EnemyAnimSpeedScale);
            enemy->ResetFlipX();
            float x = enemy->object->LocalPosition().x;
            walkers.push_back({enemy, x, enemy->originalEnemyData->moveSpeed * stage.nextWave_EnemyMoveSpeedScale});
            first = std::min(first, x);
        }
    for (const Walker<Enemy>& walker : walkers)
        walker.actor->object->SetLocalX(walker.x + edge - first);
    return walkers;
}

static std::string BannerOfWave(const OriginalGameData_Stage& stage, int wave)
{
    const std::string* texts[] = {&stage.startText_Wave2, &stage.startText_Wave3, &stage.startText_Wave4,
                                  &stage.startText_Wave5};
    if (wave < 2 || wave > 5)
        return "";
    return GameDataManager::Instance().CheckAndSetLanguageStr(*texts[wave - 2]);
}

Routine GameProcess::coNextWaveDirection(std::vector<Ref<Enemy>> spawnEnemyList, int wave)
{
    const TableRow<OriginalGameData_Stage> stage = currentBattleStagedata;
    BeginScene();
    viewNextWaveDirection = true;
    ShowBanner(BannerOfWave(*stage, wave));

    std::vector<Walker<Unit>> soldiers = StepBack(battleUnitList, *stage);
    for (Enemy* enemy : enemyList)
        if (enemy->hp > 0)
            enemy->PauseAnim2();
    std::vector<Walker<Enemy>> enemies = ComeIn(spawnEnemyList, *stage, battleGround_maxX);

    float time = 0;
    for (bool moves = true; moves;)
    {
        moves = false;
        for (Walker<Unit>& soldier : soldiers)
            if (soldier.actor && TakesPart(*soldier.actor) && Walk(soldier, time > kLongestWalk))
            {
                moves = true;
                if (soldier.actor->object->LocalPosition().x <= soldier.x)
                {
                    soldier.actor->SetAnim_NextWaveAndIdle(stage->nextWave_AnimSpeedScale);
                    soldier.actor->ResetFlipX();
                }
            }
        for (Walker<Enemy>& enemy : enemies)
            if (enemy.actor && Walk(enemy, time > kLongestWalk))
            {
                moves = true;
                if (enemy.actor->object->LocalPosition().x <= enemy.x)
                    enemy.actor->ResetFlipX();
            }
        if (moves)
        {
            time += DeltaTime();
            co_await NextFrame();
        }
    }
    constexpr float kShortestPause = 0.2f;
    float rest = stage->nextWave_MinViewTime - time;
    co_await Seconds(rest > 0 ? rest : kShortestPause);

    for (Unit* unit : battleUnitList)
        if (TakesPart(*unit))
            unit->ResetFlipX();
    ShowBanner("");
    viewNextWaveDirection = false;
    EndScene();
}
