#include "area/PlayData_SiteInArea.h"
#include "battle/BattleHost.h"
#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/ConsoleManager.h"
#include "framework/SoundManager.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/Lessons.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>
#include <charconv>

// The scene after a battle: what has become of everybody is settled, handed over and cleared away.

Routine GameProcess::coEndDirection(bool win)
{
    LogInfo(win ? "EndBattle1True" : "EndBattle1False");
    StopScenes();
    viewEndDirection = true; // until the next battle
    BeginScene();
    ShowRelicPanel(false);
    ShowHud(Tutorial().isInLessons()); // pages still point at it
    for (Unit* unit : battleUnitList)
        unit->Stop(true);

    if (win)
    {
        for (Unit* unit : std::vector(battleUnitList))
        {
            unit->Process(false, false);
            unit->SetAnim_Idle(1);
        }
        co_await Seconds(Explore().speedCheckMode ? 0 : 0.5f);
    }
    else
    {
        co_await NextFrame();
        BattleHostNow().CheckFail();
        ShowHud(false);
    }
    // What the player still reads doesn't stay open over the next screen.
    co_await While([] { return !Explore().speedCheckMode && WindowManager::IsBattleHeld(); });
    if (Tutorial().tutorialIdx == TutorialState::kBattles && !Explore().speedCheckMode)
    {
        RoutineHandle fade = StartRoutine(coTutorialFade(win));
        co_await Ended(fade);
    }

    ListFates();
    NoteParryingTips();
    FollowUnitAndEnemy::AllDespawn();
    const bool isRead = !ConsoleManager::noCheat && !Explore().speedCheckMode; // in that one nobody of the run fought
    lastBattleLogText = isRead ? GetBattleLogText(true) : "";
    if (Explore().battleViewMode)
        EndForDeveloper();
    else if (Explore().speedCheckMode)
        ShowUnit0Window(false);
    else
        HandOver(win);
    SoundManager::instance().PlayStopSound("Wind");
    ClearField();

    // The run may go on to its next battle at once. That one prepares itself when this scene has left the screen.
    const int serial = ++battleSerial;
    co_await NextFrame();
    if (battleSerial == serial)
        LeaveScreen();
}

// The first tutorial ends in the dark.
Routine GameProcess::coTutorialFade(bool win)
{
    BattleHost& host = BattleHostNow();
    if (win && host.CheckWIN())
        co_await While([] { return Tutorial().WaitEndGame; });
    host.SetBlackScreen_TutorialA_InBattle(true, 0);
    host.SetTutorialAlpha(0);
    ShowHud(false);

    constexpr float kFadeTime = 0.6f;
    for (float time = 0; time < kFadeTime;)
    {
        time += UnscaledFrameTime();
        host.SetBlackScreen_TutorialA_InBattle(true, std::min(time / kFadeTime, 1.0f));
        co_await NextFrame();
    }
    auto show = [](float alpha) { BattleHostNow().SetBlackScreen_TutorialA_InBattle(alpha > 0, alpha); };
    Tween(1, 0, 1, show, {.delay = 0.2f});
}

// What has become of everybody: fallen, fled, or still on the field. Support archers are in none of the lists.
void GameProcess::ListFates()
{
    std::vector<Unit*>& fallen = unit0Retreat ? dead_unitList2 : dead_unitList;
    battleUnitList.clear();
    for (Unit* unit : battleUnitList_all)
        if (unit->hp <= 0)
        {
            fallen.push_back(unit);
            debug_checkUnit1 |= !unit->requestKill;
        }
        else
            (unit->place == eUnitPlace::LEFT || unit->backAction ? runaway_unitList : battleUnitList).push_back(unit);
}

// The lowest shares of what could have been parried in a first wave: the tips of a lost run go by them.
void GameProcess::NoteParryingTips()
{
    auto note = [](float& lowest, int parried, int all) {
        if (all <= 0)
            return;
        float share = static_cast<float>(parried) / static_cast<float>(all);
        lowest = lowest < 0 ? share : std::min(lowest, share);
    };
    note(Explore().tipcheck_paryying_prob, parrying_Count_1wave, parrying_MaxCount_1wave);
    note(Explore().tipcheck_paryying_projectile_prob, parryingProjectile_Count_1wave,
         parryingProjectile_MaxCount_1wave);
}

void GameProcess::ForgetFoesOfTips()
{
    ExploreState& explore = Explore();
    explore.tmp_tipcheck_meet_naemdAndBoss.clear();
    explore.tipcheck_meet_daemon = explore.tipcheck_meet_larva = false;
    explore.tipcheck_meet_zombieboom = explore.tipcheck_meet_ghostknight = false;
}

// A lost run tells how to fight those whom the band fell to, and nobody whom it has beaten.
void GameProcess::NoteFoesOfTips(bool win)
{
    ExploreState& explore = Explore();
    const std::vector<std::string> met = explore.tmp_tipcheck_meet_naemdAndBoss;
    ForgetFoesOfTips();
    for (const Enemy* enemy : enemyList)
        if (enemy->hp > 0)
            enemy->NoteForTips();
    std::vector<std::string>& unbeaten = explore.tipcheck_runaway_naemdAndBoss;
    if (win)
        std::erase_if(unbeaten, [&](const std::string& tag) { return std::ranges::count(met, tag) > 0; });
    else
        unbeaten = explore.tmp_tipcheck_meet_naemdAndBoss;
}

// --- To the run

static void CountVictory(bool win)
{
    UserDataManager& run = Run();
    if (win)
        run.winningstreak_max = std::max(run.winningstreak_max, ++run.winningstreak_count);
    else
    {
        ++run.failcount;
        run.winningstreak_count = 0;
    }
    run.CheckAppellation({}, {});
}

// Everybody is as he was before the fight, and who followed the band does so still.
static void TakeBackLosses(BattleData& battle)
{
    std::ranges::copy(std::exchange(battle.dead_unitList, {}), std::back_inserter(battle.runaway_unitList));
    std::erase_if(battle.runaway_unitList, [](const Unit* unit) { return !unit->battleSlotID.empty(); });
    for (Unit* unit : battle.battleUnitList_all)
        if (const auto soldier = Run().GetUnitData(unit->playDataUniqueID))
            unit->hp = soldier->hp();
}

void GameProcess::HandOver(bool win)
{
    BattleHost& host = BattleHostNow();
    const bool counts = FightCounts(stageID, win);
    host.Log_FireBase_BattleResult(win);
    ShowUnit0Window(false);
    if (counts)
    {
        for (const auto& [tag, count] : beatenEnemies)
            Run().EnemyTagKillCount(tag, count);
        CountVictory(win);
        WriteSlotsBack();
        host.CheckAndProcessInBattle();
    }

    NoteFoesOfTips(win);
    const bool comesAgain = !win && host.ProcessFail(stageID); // a lesson is no lost battle, and nobody stays behind
    if (comesAgain)
        std::ranges::copy(std::exchange(dead_unitList2, {}), std::back_inserter(dead_unitList));
    if (!counts)
        TakeBackLosses(*this);
    const PlayData_SiteInArea* site = Explore().currentSite; // the journey may end with this battle
    const bool isLastSite = site && !site->nextSite;
    host.EndBattle({.stageID = stageID,
                    .win = win,
                    .comesAgain = comesAgain,
                    .unitList = battleUnitList,
                    .runaway_unitList = runaway_unitList,
                    .deadunitList = dead_unitList,
                    .deadAndKillUnitList = dead_unitList2,
                    .allList = battleUnitList_all});
    if (win && isLastSite && Run().chapter == Run().maxChapter())
        MarkFinalBattle();
    ShowPauseButtonAs(0.3f);
}

// A slot that gathers soldiers keeps those who were called and live.
void GameProcess::WriteSlotsBack()
{
    for (const std::string& id : spawnBattleSlotIDList)
    {
        const auto* slot = Run().battleSlotDict.Get(id);
        if (!slot || !(*slot)->originalGameData->accumulate)
            continue;
        auto lives = [&](const Unit* unit) { return unit->hp > 0 && unit->battleSlotID == id; };
        auto count = std::ranges::count_if(battleUnitList, lives) + std::ranges::count_if(runaway_unitList, lives);
        Run().SetBattleSlotUnitAndCallCount(id, static_cast<int>(count));
    }
}

// How the last battle of a run was won: titles ask for it.
void GameProcess::MarkFinalBattle()
{
    UserDataManager& run = Run();
    run.chapter10BattleClear_NoDeadNattleslot = run.chapter10BattleClear_NoDeadUnit = true;
    for (const Unit* unit : dead_unitList)
        (unit->battleSlotID.empty() ? run.chapter10BattleClear_NoDeadUnit : run.chapter10BattleClear_NoDeadNattleslot) =
            false;
    run.chapter10BattleClear_1waveclear = currentWave == 1;

    constexpr std::size_t kFullParty = 8;
    run.chapter10BattleClear_8battleunit = run.chapter10BattleClear_8nobattleunit = run.unitList.size() >= kFullParty;
    for (const auto& unit : run.unitList)
        (unit->originalGameData->group2 == "battle" ? run.chapter10BattleClear_8nobattleunit
                                                    : run.chapter10BattleClear_8battleunit) = false;
}

// --- To the developer who chose the battle

void GameProcess::EndForDeveloper()
{
    BattleHostNow().Wind2(false);
    if (Explore().battleLog && WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show("[sub]" + GetBattleLogText(false) + "[/sub]", [] {
            if (sInstance)
                sInstance->ViewSelectStage();
        });
    else
        ViewSelectStage();
    ShowUnit0Window(false);

    // The calls that were used are there again.
    const std::vector<std::string>& slots = playerData().battleSlots;
    for (std::size_t i = 0; i + 1 < slots.size(); i += 2)
        if (auto row = GameDataManager::Instance().GetBattleSlotData(slots[i], false); row && !row->accumulate)
            if (int count = ParseInt(slots[i + 1]); count != 0)
                Run().SetBattleSlotUnitAndCallCount(slots[i], count);
}

// --- Off the screen

void GameProcess::LeaveScreen()
{
    BattleHost& host = BattleHostNow();
    LeaveView();
    if (std::exchange(Explore().speedCheckMode, false))
        return;
    const int tutorial = Tutorial().tutorialIdx;
    if (Explore().battleViewMode || tutorial == TutorialState::kBattles || tutorial == TutorialState::kRest)
        host.ShowTutorial(false);
    const bool isFollowed =
        Explore().playing != Playing::Nothing && GameDataManager::Instance().GetStageData(Explore().encounter, false);
    const bool nextLesson = tutorial == TutorialState::kBattles && isFollowed; // begins in the dark of this one
    if (!Explore().battleViewMode && !nextLesson)
        object->SetActive(false); // this routine ends with the call that is running
    host.ProcessTutorialB();
}
