#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/hud/UISkills2Info.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/RunData.h"
#include "units/Unit.h"

// The scene before a battle: the soldiers march in and make ready, support volleys fly.

namespace {

constexpr float kOutOfView = -100000;
constexpr float kMarchTime = 1.5f, kMarchSpeed = 70;
constexpr float kBattleReadyTime = 1.6f;
constexpr float kLongestVolley = 5; // seconds; then archers who could not shoot go too

// From out of view, where nobody is struck, everybody takes his first step: it gives him his looks and his target. He
// keeps his skills for the battle.
void PrepareSoldier(Unit& unit)
{
    unit.Stop(true);
    unit.Process(false, false);
    unit.ResetStat();
    unit.SetAnim_BeforeBattle_Idle();
    unit.RefreshAttachementAndSlot();
}

void StandBeforeBattle(Enemy& enemy)
{
    if (enemy.state == eEnemyState_Type::DEFAULT)
        enemy.SetAnim_BeforeBattle_Idle();
    enemy.ResetFlipX();
}

void PrepareEnemy(Enemy& enemy)
{
    enemy.Process(false);
    StandBeforeBattle(enemy);
    enemy.BeforeBattle_Pause(true);
}

void MarchIn(Unit& unit)
{
    const float goal = unit.object->LocalPosition().x, start = goal - kMarchSpeed * kMarchTime;
    unit.object->SetLocalX(start);
    unit.SetAnim_BeforeBattle_Move();
    unit.ResetFlipX();
    unit.RefreshAttachementAndSlot();
    auto walk = [&unit](float x) {
        unit.object->SetLocalX(x);
        unit.RefreshAttachementAndSlot();
    };
    auto arrive = [&unit] {
        unit.SetAnim_BeforeBattle_Idle();
        unit.RefreshAttachementAndSlot();
    };
    Tween(start, goal, kMarchTime * LookRandom().Float(0.9f, 1.1f), walk, {.owner = unit.object, .done = arrive});
}

// One step of an archer who helps before the battle, from where he hides. True when he has shot, or never will.
bool ShootOnce(Unit& archer)
{
    constexpr bool kStandsStill = true;
    float before = archer.attackTime;
    archer.Process(false, kStandsStill);
    return !(archer.attackTime > before) || !(archer.attackSpeed() > 0);
}

} // namespace

// Until they march in
void GameProcess::HideBand()
{
    for (Unit* unit : battleUnitList)
    {
        unit->tempPos = unit->object->LocalPosition();
        unit->object->SetLocalX(kOutOfView);
    }
}

void GameProcess::OrderShield()
{
    onActionUnitType[eUnit_Type::MILITIA] = eUnitState_Type::SHIELD;
    for (Unit* unit : std::vector(battleUnitList))
        if (unit->type() == eUnit_Type::MILITIA)
            unit->SetState(eUnitState_Type::SHIELD, true);
}

// While a story is told on the field the foe who speaks stands over its page.
void GameProcess::ShowFoesOverPage()
{
    constexpr float kOverPage = 0.2f;
    for (Enemy* enemy : enemyList)
    {
        enemy->SetAnim_BeforeBattle_Idle();
        enemy->ResetFlipX();
    }
    if (panel_UI)
        TweenAlpha::Begin(*panel_UI->object, 0, 0);
    RaiseView(kOverPage);
}

// Whatever it has given takes part.
void GameProcess::TakeWhatWasTold()
{
    constexpr float kComesBack = 0.4f;
    Tween(viewRaised, 0, kComesBack, [this](float share) { RaiseView(share); },
          {.easing = Easing::EaseInOutSine, .owner = object});
    ShowLooks();
    GatherBand(ReadRun()->unitList);
    HideBand();
    ShowHud(false);
    ReadySlotsAndRelics();
    startPotion = ReadRun()->potion();
    if (skill2Button1)
        skill2Button1->Reset(false);
    RefreshScreen();
}

Routine GameProcess::coStartDirection(bool skipMove)
{
    BeginScene();
    HideBand();
    if (BattleHostNow().IsStoryShown())
    {
        ShowFoesOverPage();
        co_await While([] { return BattleHostNow().IsStoryShown(); });
        TakeWhatWasTold();
    }

    if (currentBattleStagedata->battleStartShieldState)
        OrderShield();
    for (Unit* unit : std::vector(battleUnitList))
        PrepareSoldier(*unit);
    for (Enemy* enemy : std::vector(enemyList))
        PrepareEnemy(*enemy);
    for (Unit* unit : battleUnitList)
    {
        unit->object->SetLocalPosition(unit->tempPos);
        unit->RefreshAttachementAndSlot();
    }

    if (skipMove)
        co_await NextFrame();
    else if (!battleUnitList.empty())
    {
        for (Unit* unit : battleUnitList)
            MarchIn(*unit);
        co_await Seconds(0.1f);
        for (Enemy* enemy : enemyList)
            enemy->BeforeBattle_EffectPause(true);
        co_await Seconds(0.3f);
        co_await Seconds(kMarchTime);
    }
    if (!playerData().fastBattleDirection)
    {
        for (Unit* unit : battleUnitList)
            unit->SetAnim_BeforeBattle_BattleReady();
        co_await Seconds(kBattleReadyTime);
    }

    if (!requestSupportArrowList.empty())
    {
        RoutineHandle volley = StartRoutine(coSupportVolley());
        co_await Ended(volley);
    }
    BeginBattle();

    co_await Frames(3);
    EndScene();
}

Routine GameProcess::coSupportVolley()
{
    for (const SupportArrow& data : requestSupportArrowList)
        ProcessSupportArrow(data);
    co_await NextFrame();
    ProcessDisperseTarget_Unit(true);
    co_await NextFrame();

    std::vector<Unit*> archers = supportUnitList;
    for (float time = 0; !archers.empty(); time += DeltaTime())
    {
        std::erase_if(archers, [&](Unit* archer) {
            bool isDone = ShootOnce(*archer) || time > kLongestVolley;
            if (isDone)
                archer->Kill(true);
            return isDone;
        });
        co_await NextFrame();
    }
}

void GameProcess::BeginBattle()
{
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    for (Unit* unit : battleUnitList)
        unit->Stop(false);
    viewStartDirection = false;
    for (Enemy* enemy : enemyList)
        enemy->BeforeBattle_EffectPause(false);
    if (stage.battleStartShieldState)
    {
        OrderShield();
        for (Unit* unit : battleUnitList)
            if (unit->type() == eUnit_Type::MILITIA)
                unit->SetAnim_Shield();
    }
    ghosts.Schedule(playerData());
    if (battleUnitList.empty())
        NobodyIsLeft(false);
    BattleHostNow().ShowTutorial(true);
    LogInfo("StartBattle2");
}
