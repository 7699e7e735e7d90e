#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

#include <algorithm>

// The scene between two waves: the militia steps back, the new foes walk in.

namespace {

constexpr float kLongestWalk = 15; // seconds; then everybody is where he belongs
constexpr float kShortestPause = 0.2f;
constexpr float kSticksOut = 20; // of a figure: weapons

bool TakesPart(const Unit& unit)
{
    return unit.hp > 0 && unit.type() == eUnit_Type::MILITIA && !unit.isKnockBack() && !unit.isStun() && !unit.isHook();
}

class WaveWalk
{
public:
    explicit WaveWalk(const OriginalGameData_Stage& stage) : stage(stage) {}

    void StepBack(const std::vector<Unit*>& units)
    {
        for (Unit* unit : units)
            if (TakesPart(*unit) && BackX(*unit) < unit->object->LocalPosition().x)
            {
                soldiers.push_back(
                    {unit, BackX(*unit), unit->originalUnitData->moveSpeed * stage.nextWave_MoveSpeedScale});
                unit->SetAnim_NextWaveAndMove(stage.nextWave_AnimSpeedScale);
            }
    }

    // They start outside of the picture: the first of them at its edge, the others behind as they will stand.
    void ComeIn(const std::vector<Ref<Enemy>>& enemies, float edge)
    {
        float first = kFarthest, widest = 0;
        for (const Ref<Enemy>& enemy : enemies)
            if (enemy)
            {
                enemy->BeforeBattle_Pause(false);
                enemy->SetAnim_NextWave_Move(stage.nextWave_EnemyAnimSpeedScale);
                enemy->ResetFlipX();
                const float x = enemy->object->LocalPosition().x;
                foes.push_back({enemy, x, enemy->originalEnemyData->moveSpeed * stage.nextWave_EnemyMoveSpeedScale});
                first = std::min(first, enemy->object->Position().x);
                widest = std::max(widest, enemy->size());
            }
        for (const Walker<Enemy>& foe : foes)
            foe.actor->SetAddPos(edge + widest / 2 - first, 0);
    }

    // A frame's way. False when nobody had to move any more.
    bool GoOn(bool mustArrive)
    {
        bool moves = false;
        for (const Walker<Unit>& soldier : soldiers)
            if (soldier.actor && TakesPart(*soldier.actor) && Walk(soldier, mustArrive))
            {
                moves = true;
                if (soldier.HasArrived())
                {
                    soldier.actor->SetAnim_NextWaveAndIdle(stage.nextWave_AnimSpeedScale);
                    soldier.actor->ResetFlipX();
                }
            }
        for (const Walker<Enemy>& foe : foes)
            moves |= foe.actor && Walk(foe, mustArrive);
        return moves;
    }

private:
    template <class Actor>
    struct Walker // to the left
    {
        Ref<Actor> actor;
        float x; // where he stops
        float speed;
        bool HasArrived() const { return actor->object->LocalPosition().x <= x; }
    };

    // His own place if he stays. The band's own don't go behind where they began.
    float BackX(const Unit& unit) const
    {
        const float x = unit.object->LocalPosition().x;
        if (unit.battleSlotID.empty())
            return std::min(x, std::max(x - stage.nextWave_backMoveX_Hero, unit.lastSetPos.x));
        if (x < stage.nextWave_backCheckX_BattleSlot)
            return x;
        return std::min(x, std::max(x - stage.nextWave_backMoveX_BattleSlot, stage.nextWave_backMinX_BattleSlot));
    }

    // True if he moved. Who can't walk is there at once.
    template <class Actor>
    static bool Walk(const Walker<Actor>& walker, bool mustArrive)
    {
        if (walker.HasArrived())
            return false;
        Object& object = *walker.actor->object;
        const float next = object.LocalPosition().x - walker.speed * DeltaTime();
        const bool arrives = mustArrive || !(walker.speed > 0) || next <= walker.x;
        object.SetLocalX(arrives ? walker.x : next);
        return true;
    }

    const OriginalGameData_Stage& stage;
    std::vector<Walker<Unit>> soldiers;
    std::vector<Walker<Enemy>> foes;
};

std::string Banner(const OriginalGameData_Stage& stage, int wave)
{
    const std::string* texts[] = {&stage.startText_Wave2, &stage.startText_Wave3, &stage.startText_Wave4,
                                  &stage.startText_Wave5};
    if (wave < 2 || wave > 5)
        return "";
    return GameDataManager::Instance().CheckAndSetLanguageStr(*texts[wave - 2]);
}

} // namespace

Routine GameProcess::coNextWaveDirection(std::vector<Ref<Enemy>> spawnEnemyList, int wave)
{
    const TableRow<OriginalGameData_Stage> stage = currentBattleStagedata;
    BeginScene();
    viewNextWaveDirection = true;
    ShowBanner(Banner(*stage, wave));
    for (Enemy* enemy : enemyList)
        if (enemy->hp > 0)
            enemy->PauseAnim2();

    WaveWalk walk(*stage);
    walk.StepBack(battleUnitList);
    walk.ComeIn(spawnEnemyList, camera_Unit->Right() + kSticksOut);
    float time = 0;
    while (walk.GoOn(time > kLongestWalk))
    {
        time += DeltaTime();
        co_await NextFrame();
    }
    const float rest = stage->nextWave_MinViewTime - time;
    co_await Seconds(rest > 0 ? rest : kShortestPause);

    for (Unit* unit : battleUnitList)
        if (TakesPart(*unit))
            unit->ResetFlipX();
    ShowBanner("");
    viewNextWaveDirection = false;
    EndScene();
}
