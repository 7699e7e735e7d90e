#include "engine/core/Engine.h"
#include "engine/ui/Widget.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "runstate/ExploreState.h"
#include "runstate/RowValues.h"
#include "runstate/TutorialState.h"
#include "runstate/UserDataManager.h"
#include "screens/march/MarchCountry.h"
#include "screens/march/MarchManager.h"
#include "screens/march/MarchSeats.h"

#include <algorithm>
#include <cmath>

// What an encounter looks like before it begins: what stands there, who waits there, and how the party comes.

static constexpr float kFade = 0.5f;

void MarchManager::ExecuteDirectionSet(float moveTime, const OriginalGameData_EncounterDirection* row, bool isArrival)
{
    static const OriginalGameData_EncounterDirection justWalksIn;
    if (alwaysViewUnitInfo)
        return;
    if (isArrival)
        LeaveOldSite(row ? row->arrivalPos : justWalksIn.arrivalPos, moveTime);
    else if (row && !row->siteBGs.empty())
    {
        ChangeBG(*row, kFade);
        if (isMain)
            Country().SetFigureScale(row->unitScale, row->unitAddY, kFade);
    }
    if (!row)
        return ArriveParty(moveTime, justWalksIn, isArrival);
    if (!isMain)
        return;

    Figures kept;
    if (row->resetBattleField)
        FadeOut(marchBattleEnemyList, kFade);
    else
        kept = marchBattleEnemyList;
    if (row->resetPlacementSets)
        placements.HideAll(kFade);
    placements.Remove(row->removePlacementSets, row->placementSets);
    placements.Place(Country(), row->placementSets, isArrival ? 0 : kFade);
    placementSets_off_startBattle = row->placementSets_off_startBattle;
    ShowBattles(*row, moveTime);
    ArriveParty(moveTime, *row, isArrival);
    ArriveFoes(row->moveBattleID ? speedPerSec * moveTime : 0, kept, isArrival);
}

// The party is about to be put before its seats at the new site.
void MarchManager::LeaveOldSite(eArrivalPos pos, float moveTime)
{
    Return(marchBattleEnemyList);
    placements.HideAll(kFade);
    RePosMarchUnit();
    if (marchUnitList.empty())
        return Country().Stay();
    const float start = Seats(pos).front().x - speedPerSec * moveTime;
    const float leap = start - marchUnitList.front()->x();
    if (Country().GoesAlong())
        placements.Shift(leap);
    Country().Arrive(leap, moveTime);
}

// ---- foes --------------------------------------------------------------------------------------------------------

// A stage, or one that a package stands for and that the story will then find there. Empty: none.
static std::string SelectStage(const std::string& battleID, bool reserve)
{
    GameDataManager& tables = GameDataManager::Instance();
    if (tables.GetStageData(battleID, false))
        return battleID;
    PackageFilter filter;
    filter.denieprevBattle = true;
    filter.playedWaveList = &Explore().playedBattleWave1List_CheckArea;
    std::vector<std::string> stages = tables.SelectInPackage(battleID, PackageUse::StoryEncounter, filter);
    filter.playedWaveList = nullptr;
    if (stages.empty())
        stages = tables.SelectInPackage(battleID, PackageUse::StoryEncounter, filter);
    const std::string chosen = stages.empty() ? "" : Run().SelectStageEncounter_ConditionCheck(stages, false);
    if (!chosen.empty() && reserve)
        tables.ReservePackageInStoryEncounter(battleID, chosen);
    return chosen;
}

void MarchManager::ShowBattles(const OriginalGameData_EncounterDirection& row, float moveTime)
{
    bool isFirst = true;
    for (const auto& battle : row.battleDataList)
    {
        const std::string stage = SelectStage(battle.battleID, row.reservePackageInStoryEncounter);
        LogInfo("selectedStageID - " + stage);
        if (stage.empty())
            continue;
        const float walk = row.moveBattleID ? speedPerSec * moveTime : 0;
        ViewAddBattleStage(stage,
                           {battle.battlePos, walk, battle.battleAddPos, battle.battleMulScaleX, battle.battleFlipX},
                           std::exchange(isFirst, false));
    }
}

void MarchManager::ViewAddBattleStage(const std::string& stageID, const PreviewOrder& order, bool clear)
{
    const auto stage = GameDataManager::Instance().GetStageData(stageID, true);
    if (!stage || stage->wave1List.empty())
        return;
    ShowWave(stage->wave1List.front(), order, clear);
}

void MarchManager::ShowWave(const std::string& waveID, const PreviewOrder& order, bool clear)
{
    static const OriginalGameData_PreviewSpawnTable usual = [] {
        OriginalGameData_PreviewSpawnTable values;
        values.preview_viewScreenOutEnemy = false;
        return values;
    }();
    prev_waveID = waveID;
    prev_Order = order;
    if (clear)
        Return(marchBattleEnemyList);
    const GameDataManager& tables = GameDataManager::Instance();
    const auto values = tables.GetPreviewSpawn(waveID, true);
    for (const PreviewedEnemy& enemy : LayOutEnemies(tables.GetSpawnGroup(waveID), values ? *values : usual, order))
        if (March_Unit* figure = NewFigure())
        {
            figure->Init_Enemy(this, enemy.row);
            figure->Order_Target(enemy.x, kGroundY, true, false);
            const Vec3 scale = figure->object->LocalScale();
            figure->object->SetLocalScale({order.flipX ? -scale.x : scale.x, scale.y, scale.z});
            marchBattleEnemyList.emplace_back(figure);
        }
}

void MarchManager::EditPreview(const OriginalGameData_PreviewSpawnTable& values)
{
    if (prev_waveID.empty())
        return;
    auto edited = std::make_shared<OriginalGameData_PreviewSpawnTable>(values);
    edited->id = prev_waveID;
    edited->edited_dev = true;
    GameDataManager::Instance().previewSpawnTableDict[prev_waveID] = std::move(edited);
    PreviewOrder order = prev_Order;
    order.walk = order.addPosX = 0;
    order.mulPosX = 1;
    order.flipX = false;
    ShowWave(prev_waveID, order, true);
}

// ---- the arrival -------------------------------------------------------------------------------------------------

// Where a row begins that starts from somewhere else than where it is.
static float StartOffset(eArrivalPos startPos, float lastSeat)
{
    if (startPos == eArrivalPos::LEFTMOST2 || startPos == eArrivalPos::LEFTMOST || startPos == eArrivalPos::CENTER)
        return ArrivalOffset(startPos, lastSeat);
    return 0;
}

void MarchManager::ArriveParty(float moveTime, const OriginalGameData_EncounterDirection& row, bool isArrival)
{
    FadeInView(row.autoFITime);
    lastArrivalPos = row.arrivalPos;
    RePosMarchUnit();
    const std::vector<MarchSeat> seats = Seats(row.arrivalPos);
    if (seats.empty())
        return;
    const float goal = seats.front().x, walk = speedPerSec * moveTime;
    auto order = [&](float beside, bool noMove, bool fastMove) {
        for (std::size_t i = 0; i < seats.size(); ++i)
            marchUnitList[i]->Order_Target(seats[i].x + beside, kGroundY + seats[i].beyond, noMove, fastMove);
    };
    if (isArrival)
        order(-walk, true, false);
    else if (row.startUnitPos != eArrivalPos::UNKNOW)
    {
        float start = StartOffset(row.startUnitPos, seats.back().x - goal);
        if (row.startUnit_MoveTime > 0 && start != goal)
            start = goal + std::copysign(speedPerSec * row.startUnit_MoveTime, start - goal);
        order(start - goal, true, false);
    }
    const bool isFar = !isArrival && std::fabs(marchUnitList.front()->x() - goal) > walk;
    order(0, false, row.unitMoveFast || isFar);
}

void MarchManager::ArriveFoes(float walk, const Figures& kept, bool isArrival)
{
    for (const auto& foe : marchBattleEnemyList)
    {
        if (!foe || std::ranges::count(kept, foe) > 0)
            continue;
        foe->Order_Target(foe->x() - walk, kGroundY, false, false);
        if (!isArrival)
            foe->FadeIn(kFade);
    }
}

void MarchManager::FadeInView(float seconds)
{
    auto* widget = object->Get<Widget>();
    if (!widget || !isMain || widget->Alpha() >= 1 || Tutorial().tutorialIdx == TutorialState::kBattles)
        return;
    viewFade.Cancel();
    viewFade = Tween(widget->Alpha(), 1, (1 - widget->Alpha()) * seconds, [this](float alpha) { SetAlpha(alpha); });
}

void MarchManager::FadeOut(Figures& figures, float seconds)
{
    if (figures.empty())
        return;
    auto going = std::make_shared<Figures>(std::exchange(figures, {}));
    if (!IsRunning())
        return Return(*going);
    auto show = [going](float alpha) {
        for (const auto& figure : *going)
            if (figure)
                figure->SetAlpha(alpha);
    };
    later.push_back(Tween(1, 0, seconds, show, {.done = [going] { Return(*going); }}));
}

// ---- menus -------------------------------------------------------------------------------------------------------

void MarchManager::HideReservePlacementAndUnit() { placements.DropFading(); }
