#include "battle/GameProcess.h"
#include "battle/HealthBars.h"

#include "battle/BattleHost.h"
#include "battle/FieldTexts.h"
#include "battle/TargetDispersal.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/WoundedTap.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/WindowManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "runstate/TutorialState.h"
#include "units/Unit.h"

#include <algorithm>

GameProcess::GameProcess() : dispersal(std::make_unique<TargetDispersal>()) {}
GameProcess::~GameProcess() = default;

const OriginalGameData_PlayerData& GameProcess::playerData() { return *ReadRun()->playerData; }

void GameProcess::OnCreate()
{
    sInstance = this;
    BuildField();
}

void GameProcess::OnStart()
{
    SetTestModePause(false);
    if (!ReadRun()) // only looked at, as in a gallery of screens
        return;
    cameraOrthographicSize = static_cast<float>(playerData().cameraOrthographicSize);
    viewUnitInfo = playerData().viewUnitInfo;
    BattleHostNow().ShowBattleView(Explore().battleViewMode);
}

void GameProcess::OnDisable()
{
    ClearField(); // also when it is left in the middle of a battle
    ReturnAll();
    field->SetActive(false);
}

void GameProcess::OnDestroy()
{
    field->Destroy();
    if (sInstance == this)
        sInstance = nullptr;
}

void GameProcess::Init()
{
    debug_checkUnit2 = false;
    debug_checkUnit2_str.clear();
    onActionUnitType = {};
    BattleHostNow().ShowTutorial(false);
    ShowUnit0Window(false);
}

void GameProcess::CallInBattle(float seconds, std::function<void()> call, Object* owner)
{
    auto callIfStillOn = [serial = battleSerial, call = std::move(call)] {
        if (sInstance && battleSerial == serial)
            call();
    };
    DelayedCall(seconds, std::move(callIfStillOn), {.owner = owner});
}

// --- Standing still

bool GameProcess::pause() const { return Tutorial().pause() || pause_tutorialIgnore(); }

bool GameProcess::pause_tutorialIgnore() const { return viewUnit0Window || PausedBesidesUnit0Window(); }

bool GameProcess::IsSceneRunning() const
{
    return viewStartDirection || viewEndDirection || viewNextWaveDirection || viewSpawnUnitDirection;
}

bool GameProcess::PausedBesidesUnit0Window() const
{
    if (!currentBattleStagedata || IsSceneRunning() || testModePause())
        return true;
    if (mPause_SelectSkill2 && (playerData().pauseSkill2Select || playerData().pauseSkill2Select_Black))
        return true;
    return BattleHostNow().IsBattleViewShown() || WindowManager::IsBattleHeld();
}

// --- Choosing a skill: the game stands still

void GameProcess::SetPause_SelectSkill2(bool on)
{
    if (on == mPause_SelectSkill2)
        return;
    if (playerData().pauseSkill2Select_Black)
        on ? dimmed.Dim(*this) : dimmed.Light(*this);
    mPause_SelectSkill2 = on;
    SetTimeScale(on ? 0 : 1);
}

// --- Each frame

void GameProcess::Update()
{
    parrying.Hold(playerData(), slowPlay || mPause_SelectSkill2);
    ring.Follow(*this, IsBattleOn() && !IsSceneRunning());
    SpreadFieldTexts(battleUnitList, enemyList, fallenNames); // they are read while the fight stands still, too
    if (pause_tutorialIgnore())
        return;
    RefreshGauges(); // pages of the tutorial point at them
    AnswerTapOnWounded(*this);
    if (Tutorial().pause())
        return;
    SetPace();
    CalculationCameraPosAndSize();
    FollowFighters();
    ShakeView();
    SpreadHealthBars(battleUnitList, enemyList, *camera_Unit);
}

// Slow play eases in; it ends at once.
void GameProcess::SetPace()
{
    if (!slowPlay)
        SetTimeScale(1);
    else if (TimeScale() > slowPlayTimeScale)
        SetTimeScale(std::max(TimeScale() - kFixedStep / selectUnitFO, slowPlayTimeScale));
}

bool GameProcess::OnBackKey()
{
    if (Tutorial().pause() || BattleHostNow().IsLobbyShown())
        return false;
    if (slowPlay || mPause_SelectSkill2)
    {
        ShowRelicPanel(false); // or the choice of arrows
        return true;
    }
    if (PausedBesidesUnit0Window())
        return false;
    OnClick_Config();
    return true;
}

void GameProcess::OnFocus(bool focused)
{
    if (!focused && IsBattleOn() && !pause() && !Explore().speedCheckMode && !BattleHostNow().IsLobbyShown())
        OnClick_Config();
}

// --- Orders

void GameProcess::GiveOrder(eUnit_Type unitType, eUnitState_Type setState)
{
    if (skill2Button1)
        skill2Button1->HideViewButton(); // who gives another order has chosen
    eUnitState_Type before = std::exchange(onActionUnitType[unitType], setState);
    for (Unit* unit : std::vector(battleUnitList))
    {
        if (unit->hp <= 0)
            continue;
        if (unit->type() == unitType && unit->originalUnitData->ableActionControl)
            unit->SetState(setState, true);
        // Skills that go by orders heed those given to any kind.
        if (setState == eUnitState_Type::SHIELD && before != eUnitState_Type::SHIELD)
            unit->CheckUserOrderShield = true;
        if (setState == eUnitState_Type::DEFAULT && before != eUnitState_Type::DEFAULT)
            unit->CheckUserOrderAttack = true;
    }
    if (setState != eUnitState_Type::SHIELD || parrying.IsAsked())
        return;
    if (std::ranges::any_of(enemyList, &Enemy::AsksForShields)) // he does as he is told
        return parrying.LoseMoment(playerData());
    ring.NoteVain(*this);
    parrying.NoteVain(playerData());
}

void GameProcess::ProcessDisperseTarget_Unit(bool skipSpawnScreenOutCheck)
{
    dispersal->SpreadUnits(*this, skipSpawnScreenOutCheck, playerData().calcDisperseTarget_Y);
}

void GameProcess::ProcessDisperseTarget_Enemy() { dispersal->SpreadEnemies(*this); }

// --- Sounds

void GameProcess::PlaySound(std::string_view name) { sounds.Play(name); }

void GameProcess::PlaySound(const std::vector<std::string>& list) { sounds.Play(list); }

void GameProcess::PlayAttackSound(eAttackSoundOption option, const std::vector<std::string>& attackSoundList,
                                  int selectShiledSound, const ShieldSounds& shieldSounds)
{
    sounds.PlayAttack(option, attackSoundList, selectShiledSound, shieldSounds);
}

// --- Who is left

static int CountFighters(const std::vector<Unit*>& units, eUnit_Type type, bool OriginalGameData_Unit::*ability)
{
    return static_cast<int>(std::ranges::count_if(units, [=](const Unit* unit) {
        return unit->hp > 0 && !unit->backAction && unit->type() == type &&
               (!ability || unit->originalUnitData.get()->*ability);
    }));
}

int GameProcess::archerLiveCount() const { return CountFighters(battleUnitList, eUnit_Type::ARCHER, nullptr); }

int GameProcess::skillAbleLiveCount() const
{
    return CountFighters(battleUnitList, eUnit_Type::ARCHER, &OriginalGameData_Unit::ableArrowSkill);
}

int GameProcess::swordControlAbleLiveCount() const
{
    return CountFighters(battleUnitList, eUnit_Type::MILITIA, &OriginalGameData_Unit::ableActionControl);
}
