#include "battle/BattleHost.h"
#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "projectiles/Arrow.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>
#include <utility>

// --- Where soldiers are

// The one way from place to place. Whoever falls in the end scene stays in sight until it is over.
void GameProcess::Move(Unit& unit, eUnitPlace place)
{
    using enum eUnitPlace;
    unit.place = place;
    std::erase(battleUnitList, &unit);
    auto* waiting = waitBattleUnitList.Get(unit.battleSlotID);
    if (waiting && std::erase(*waiting, &unit) > 0 && waiting->empty())
        waitBattleUnitList.erase(unit.battleSlotID);

    if (place == SLOT)
        waitBattleUnitList[unit.battleSlotID].push_back(&unit);
    if (place == FIELD)
        JoinField(unit);
    if (place == FIELD || !viewEndDirection)
        unit.object->SetActive(place == FIELD);
    PassLightOn();
}

// The party goes before those who are called, and the last of it first.
void GameProcess::JoinField(Unit& unit)
{
    const bool isOfParty = unit.battleSlotID.empty();
    auto join = [&](std::vector<Unit*>& list) { list.insert(isOfParty ? list.begin() : list.end(), &unit); };
    join(battleUnitList);
    if (std::ranges::find(supportUnitList, &unit) == supportUnitList.end())
        join(battleUnitList_all);
    hasSwordHero |= isOfParty && unit.type() == eUnit_Type::MILITIA &&
                    unit.originalUnitData->stateDataDict.Has(eUnitState_Type::SHIELD);
}

// While nobody on the field has a lantern of his own, the first of the party who fights by hand holds the band's, or
// else the first who is there. Only a story can put it out.
void GameProcess::PassLightOn()
{
    constexpr Vec2 kBeside{20, 140}, kScale{2.7f, 4.8f}; // as a lantern on a pole throws it
    auto hasLantern = [](const Unit* unit) { return BearsLantern(*unit->originalUnitData); };
    auto rank = [](const Unit* unit) { return 2 * unit->battleSlotID.empty() + (unit->type() == eUnit_Type::MILITIA); };
    Unit* bearer = nullptr;
    if (std::ranges::none_of(battleUnitList, hasLantern))
        for (Unit* unit : battleUnitList) // the first of the party stands behind the others of it
            if (!bearer || rank(unit) >= rank(bearer))
                bearer = unit;
    if (lightBearer == bearer)
        return;
    const bool burns = !BattleHostNow().IsLanternOut();
    if (lightBearer)
        lightBearer->HoldLantern(false, burns);
    if (bearer)
        bearer->HoldLantern(true, burns);
    lightBearer = bearer;
    if (bandLight)
        bandLight->Despawn();
    bandLight =
        bearer && burns ? SpawnLightMask(*bearer->object, "BattleMask", "Unit_Enemy_BattleMask", 1, kBeside) : nullptr;
    if (bandLight)
        bandLight->object->SetLocalScale(kScale);
}

void GameProcess::OnRunawayUnit(Unit& unit)
{
    if (battleUnitList.empty())
        return;
    Move(unit, eUnitPlace::LEFT);
    if (battleUnitList.empty())
        EndBattle(false);
    RequestDisperseTarget_Enemy_EnemyHugeProcess = true;
}

void GameProcess::OnDeadUnit(Unit& unit, bool skipGameoverCheck)
{
    if (battleUnitList.empty())
        return;
    Move(unit, eUnitPlace::LEFT);
    if (battleUnitList.empty() && !skipGameoverCheck)
        NobodyIsLeft(true);
    else
        RequestDisperseTarget_Enemy_EnemyHugeProcess = true;
}

// The battle is lost, unless others wait in slots: then the player calls them, or retreats.
void GameProcess::NobodyIsLeft(bool offersRetreat)
{
    if (waitBattleUnitList.empty() || RequestGameOver)
        return EndBattle(false);
    if (IsDecided())
        return;
    bool isRetreatOpen = currentBattleStagedata->allowBack && playBatteTime >= playerData().backWaitTime;
    ShowUnit0Window(true, offersRetreat && !isRetreatOpen);
}

void GameProcess::RunawayAllUnit()
{
    if (IsDecided())
        return;
    if (battleUnitList.empty())
        return EndBattle(false);
    isRetreating = true;
    for (Unit* unit : std::vector(battleUnitList))
        unit->SetBackAction(true);
}

void GameProcess::OnClick_CallBack()
{
    isRetreating = false;
    for (Unit* unit : std::vector(battleUnitList))
        unit->SetBackAction(false);
}

// --- Foes leave the field

// With the last of them the battle is won, unless it was lost before.
void GameProcess::OnFallenEnemy()
{
    auto lives = [](const auto* fighter) { return fighter->hp > 0; };
    const bool isLost = RequestGameOver || (waitBattleUnitList.empty() && std::ranges::none_of(battleUnitList, lives));
    isWon |= !isLost && std::ranges::none_of(enemyList, lives);
}

void GameProcess::OnDeadEnemy(Enemy& enemy)
{
    if (std::erase(enemyList, &enemy) > 0)
        Despawn(enemy.object);
}

// Whoever still waits to burst holds the end back.
void GameProcess::OnDeadEnemy2(bool skipClearCheck)
{
    if (enemyList.empty() && !skipClearCheck)
        ProcessClearStageAndNextStage();
}

void GameProcess::ProcessClearStageAndNextStage()
{
    for (Unit* unit : battleUnitList)
        unit->Stop(true);
    EndBattle(true);
}

void GameProcess::OnClick_Clear()
{
    for (const Ref<Enemy>& enemy : std::vector<Ref<Enemy>>(enemyList.begin(), enemyList.end()))
    {
        if (!enemy)
            continue;
        enemy->CountAsBeaten();
        enemy->Kill(true, false, false);
    }
}

// --- Ends that the player chooses

// The journey goes on if somebody has got away and a soldier is left, may he have fallen. Those who are left lying
// there are gone.
GameProcess::Defeat GameProcess::WhatDefeatIs(bool leavesFallen) const
{
    if (Tutorial().lostFightsComeAgain())
        return Defeat::ComesAgain;
    auto hasGotAway = [](const Unit* unit) { return unit->hp > 0 && unit->place == eUnitPlace::LEFT; };
    auto isLeft = [&](const auto& soldier) {
        auto isHe = [&](const Unit* unit) { return unit->hp <= 0 && unit->playDataUniqueID == soldier->uniqueID; };
        return !leavesFallen || std::ranges::none_of(battleUnitList_all, isHe);
    };
    const bool goesOn =
        std::ranges::any_of(battleUnitList_all, hasGotAway) && std::ranges::any_of(Run().unitList, isLeft);
    return goesOn ? Defeat::GoesOn : Defeat::EndsJourney;
}

void GameProcess::GameOver()
{
    if (IsDecided())
        return;
    RequestGameOver = true;
    if (battleUnitList.empty())
        return EndBattle(false);
    for (Unit* unit : std::vector(battleUnitList))
        unit->Die(); // the last report ends the battle
}

void GameProcess::OnClick_Unit0Retreat()
{
    if (IsDecided())
        return;
    unit0Retreat = true;
    EndBattle(false);
}

void GameProcess::EndBattle_SpeedCheckOnly() { EndBattle(false); }

void GameProcess::OnClick_SkipTutorail()
{
    if (Tutorial().tutorialIdx == TutorialState::kOff || !WindowMessageBox::sInstance)
        return;
    auto skip = [] {
        BattleHostNow().CancelBattleTutorial();
        if (sInstance)
            sInstance->OnClick_Clear();
    };
    WindowMessageBox::sInstance->Show_YesNo(GameDataManager::Instance().GetText("text_tutorial_skip"), skip);
}

void GameProcess::ClearAllUnit_Dev()
{
    for (Unit* unit : std::vector(battleUnitList))
        Move(*unit, eUnitPlace::LEFT);
}

// However many reasons there are to end a battle, it ends once.
void GameProcess::EndBattle(bool win)
{
    if (IsBattleOn() && (win || !isWon) && object->IsActive())
        StartRoutine(coEndDirection(win));
}

// --- The way back to the pools

// Soldiers stay in sight until the battle leaves the screen.
void GameProcess::ClearField()
{
    for (const Ref<Arrow>& arrow : std::vector<Ref<Arrow>>(arrowList.begin(), arrowList.end()))
        if (arrow)
            arrow->Kill(true);
    for (const Ref<Enemy>& enemy : std::vector<Ref<Enemy>>(enemyList.begin(), enemyList.end()))
        if (enemy)
            enemy->Kill(true, true, false);
    for (Enemy* enemy : std::exchange(enemyList, {})) // who waits to burst can't be killed
        Despawn(enemy->object);
    arrowList.clear();
    arrowList_Spawning.clear();
    battleUnitList.clear();
    waitBattleUnitList.clear();
}

// Soldiers, the fallen and the fled, and what is left of effects. Nobody asks any more what they were.
void GameProcess::ReturnAll()
{
    for (const Object* parent : {BattleGroundParent, fieldWords})
        for (Object* left : std::vector(parent->Children()))
            Despawn(left);
    for (auto* list : {&battleUnitList_all, &runaway_unitList, &dead_unitList, &dead_unitList2, &supportUnitList})
        list->clear();
}
