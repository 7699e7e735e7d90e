#include "battle/GameProcess.h"

#include "battle/BattleHost.h"
#include "battle/TargetDispersal.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>

GameProcess::GameProcess() : dispersal(std::make_unique<TargetDispersal>()) {}
GameProcess::~GameProcess() = default;

const OriginalGameData_PlayerData& GameProcess::playerData() { return *Run().playerData; }

void GameProcess::OnCreate()
{
    sInstance = this;
    BuildField();
}

void GameProcess::OnStart()
{
    SetTestModePause(false);
    if (!UserDataManager::sInstance) // only looked at, as in a gallery of screens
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
    onActionUnitType_Cooltime = {};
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
    if (!currentBattleStagedata || IsSceneRunning() || testModePause() || IsShown<WindowMessageBox>())
        return true;
    if (mPause_SelectSkill2 && (playerData().pauseSkill2Select || playerData().pauseSkill2Select_Black))
        return true;
    const BattleHost& host = BattleHostNow();
    return host.IsStoryShown() || host.IsMenuShown() || host.IsBattleViewShown();
}

// --- Choosing a skill: the game stands still, and those who have no part in it grow dim

void GameProcess::SetPause_SelectSkill2(bool on)
{
    if (on == mPause_SelectSkill2)
        return;
    if (playerData().pauseSkill2Select_Black)
        on ? DimFighters() : LightFighters();
    mPause_SelectSkill2 = on;
    SetTimeScale(on ? 0 : 1);
}

void GameProcess::DimFighters()
{
    constexpr float kDim = 0.25f, kThinner = 0.75f;
    SetBGColor(Colour::white.WithAlpha(kDim));
    const Colour dim = unitDefaultOverlayColor.WithAlpha(unitDefaultOverlayColor.a * kThinner);
    auto dimEach = [dim](const auto& all, auto& colours, auto takesPart) {
        colours.clear();
        for (auto* fighter : all)
            if (fighter->hp > 0 && fighter->object->IsActiveSelf() && !takesPart(*fighter))
            {
                colours.emplace_back(fighter, fighter->GetOverlayColor());
                fighter->SetOverlayColor(dim);
            }
    };
    dimEach(battleUnitList, dimmedUnits,
            [](const Unit& unit) { return unit.type() == eUnit_Type::ARCHER || !unit.battleSlotID.empty(); });
    dimEach(enemyList, dimmedEnemies, [](const Enemy&) { return false; });
}

void GameProcess::LightFighters()
{
    RefreshBGColor();
    auto lightEach = [](auto& colours) {
        for (auto& [fighter, colour] : std::exchange(colours, {}))
            if (fighter && fighter->hp > 0)
                fighter->SetOverlayColor(colour);
    };
    lightEach(dimmedUnits);
    lightEach(dimmedEnemies);
}

// --- Each frame

void GameProcess::Update()
{
    if (pause_tutorialIgnore())
        return;
    RefreshGauges(); // pages of the tutorial point at them
    if (Tutorial().pause())
        return;
    SetPace();
    CoolDownOrders();
    CalculationCameraPosAndSize();
    FollowFighters();
}

// Slow play eases in; it ends at once.
void GameProcess::SetPace()
{
    if (!slowPlay)
        SetTimeScale(1);
    else if (TimeScale() > slowPlayTimeScale)
        SetTimeScale(std::max(TimeScale() - kFixedStep / selectUnitFO, slowPlayTimeScale));
}

void GameProcess::CoolDownOrders()
{
    for (float& seconds : onActionUnitType_Cooltime.values)
        seconds = std::max(seconds - DeltaTime(), 0.0f);
}

bool GameProcess::OnBackKey()
{
    if (Tutorial().pause() || PausedBesidesUnit0Window() || BattleHostNow().IsLobbyShown())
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
    eUnitState_Type before = std::exchange(onActionUnitType[unitType], setState);
    onActionUnitType_Cooltime[unitType] = 0;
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
}

void GameProcess::BreakTime(bool large)
{
    const OriginalGameData_PlayerData& data = playerData();
    BreakTime_ShowAttack = 0;
    BreakTime_ShowAttackMax = large ? data.knockBackDelayTime_largeknocback : data.knockBackDelayTime;
    BreakTime_MaxValue = large ? data.knockBackTimeScale_largeknocback : data.knockBackTimeScale;
}

void GameProcess::ProcessDisperseTarget_Unit(bool skipSpawnScreenOutCheck)
{
    dispersal->SpreadUnits(*this, skipSpawnScreenOutCheck, playerData().calcDisperseTarget_Y);
}

void GameProcess::ProcessDisperseTarget_Enemy() { dispersal->SpreadEnemies(*this); }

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
