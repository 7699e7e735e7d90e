#include "engine/core/Engine.h"
#include "framework/Common.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/TutorialState.h"
#include "screens/march/MarchCountry.h"
#include "screens/march/MarchManager.h"
#include "screens/march/MarchOrders.h"
#include "screens/march/MarchSeats.h"

#include <algorithm>
#include <utility>

// How battles begin and end in the march: those who fell there fall here too, before the others close ranks.

static constexpr float kFallAfter = 0.75f, kMournAfter = 1.25f; // seconds
static constexpr float kForTheBeaten = 240;                     // of the picture, before the band
static constexpr float kRightEdge = MarchManager::kSize.x / 2;

static bool IsAt(TutorialState::Stage stage) { return Tutorial().tutorialIdx == stage; }

void MarchManager::Request_StartBattle()
{
    constexpr float kFade = 0.5f;
    if (alwaysViewUnitInfo)
        return ResetMarch();
    if (placementSets_off_startBattle)
        placements.HideAll(kFade);
    SetPos(Arrival(eArrivalPos::CENTER, eArrivalPos::LEFTMOST2), false, false, 0, true);
}

// ---- what is told before the end ---------------------------------------------------------------------------------

void MarchManager::Request_EndBattle_DeadBattleSlot(const std::string& battleSlotID, int, int deadCount)
{
    deadFollowers[battleSlotID] += deadCount;
}

// He leaves the row at once: a layout would dismiss whoever is no longer in the party.
void MarchManager::Request_EndBattle_KillUnit(int uniqueID)
{
    for (const auto& figure : Figures(marchUnitList))
        if (figure && figure->IsSoldier() && figure->linkUnitPlayData->uniqueID == uniqueID)
        {
            killed.push_back(figure);
            std::erase(marchUnitList, figure);
        }
}

void MarchManager::Request_EndBattle(const std::string& stageID, bool win)
{
    if (alwaysViewUnitInfo)
        return ResetMarch();
    Figures fallen = std::exchange(killed, {});
    std::ranges::copy(TakeVictims(), std::back_inserter(fallen));
    deadFollowers.clear();

    PreviewOrder order = prev_Order;
    order.walk = order.addPosX = 0;
    order.mulPosX = 1;
    order.flipX = false;
    ViewAddBattleStage(stageID, order, true);

    // After a victory they come on a little, after a defeat they fall back.
    const eArrivalPos pos = win ? Arrival(eArrivalPos::CENTER, eArrivalPos::LEFTMOST2)
                                : Arrival(eArrivalPos::LEFTMOST2, eArrivalPos::CENTER);
    RePosMarchUnit();
    const std::vector<MarchSeat> seats = Seats(pos, win ? kForTheBeaten : 0);
    OrderTo(seats, false, true, win ? 1.0f : -1.0f);
    OrderTo(seats, false);
    if (win && !seats.empty())
        MoveFoesAhead(seats.front().x);
    EndFoes(win);
    Bury(fallen);
}

// ---- the fallen --------------------------------------------------------------------------------------------------

// As many followers as have died, whoever. With fewer figures than that nobody falls here: the next march takes
// them away.
MarchManager::Figures MarchManager::TakeVictims()
{
    Figures victims;
    for (const auto& [slot, count] : deadFollowers)
    {
        Figures followers = FollowersOf(slot);
        if (count <= 0 || followers.size() < static_cast<std::size_t>(count))
            continue;
        LookRandom().Shuffle(followers);
        followers.resize(static_cast<std::size_t>(count));
        for (const auto& victim : followers)
        {
            std::erase(marchUnitList, victim);
            victims.push_back(victim);
        }
    }
    return victims;
}

void MarchManager::Bury(const Figures& fallen)
{
    if (fallen.empty())
        return;
    auto bury = [this, fallen] {
        for (const auto& figure : fallen)
            if (figure)
            {
                ShowDeath(*figure);
                Despawn(figure->object);
            }
        SetPos(Arrival(eArrivalPos::CENTER, eArrivalPos::LEFTMOST2), true);
    };
    std::ranges::copy(fallen, std::back_inserter(marchExitUnitList)); // should the run end before
    Later(IsAt(TutorialState::kAfterBattles) ? 0 : kMournAfter, bury);
}

static Effect_ParticleSystem* ShowEffect(const MarchCountry& country, const std::string& name, Vec3 at, float scale)
{
    constexpr float kOfTemplate = 10; // the effects of the fallen are made so much smaller
    if (name.empty() || name == "@")
        return nullptr;
    Object* shown = Spawn("CampEffect", name, &country.World());
    if (!shown)
        return nullptr;
    shown->SetLocalPosition(at);
    shown->SetLocalRotation(0);
    shown->SetLocalScale({kOfTemplate * scale, kOfTemplate * scale, kOfTemplate * scale});
    auto* effect = country.Bring(shown)->Get<Effect_ParticleSystem>();
    effect->SetSortingOrder(MarchOrder::kEffects);
    return effect;
}

// The tables measure from 160 above the place on the body where an effect begins.
static constexpr float kAboveBody = 160 + 37;

void MarchManager::ShowDeath(const March_Unit& figure)
{
    constexpr float kBelow = 160;
    const auto row = figure.IsSoldier()
                         ? figure.linkUnitPlayData->originalGameData
                         : OrEmptyRow(GameDataManager::Instance().GetUnitData(figure.originalMarchData->linkID, true));
    if (IsRunning())
        ShowEffect(Country(), row->deadEffect, {figure.x(), kGroundY - kBelow + kAboveBody}, row->deadEffectScale);
}

// ---- the foes ----------------------------------------------------------------------------------------------------

// The band comes to where they stood. They fall between it and the picture's edge.
void MarchManager::MoveFoesAhead(float bandX)
{
    constexpr float kBetween = 45, kSeen = 0.6f;
    if (marchBattleEnemyList.empty())
        return;
    const auto [first, last] =
        std::ranges::minmax(marchBattleEnemyList, {}, [](const auto& figure) { return figure->x(); });
    const float from = first->x(), to = std::max(from, bandX + kBetween + HalfBreadth(first->linkEnemyID));
    const float room = kRightEdge - kSeen * HalfBreadth(last->linkEnemyID) - to;
    const float share = std::min(room / std::max(last->x() - from, 1.0f), 1.0f);
    for (const auto& foe : marchBattleEnemyList)
        foe->object->SetLocalX(to + share * (foe->x() - from));
}

static bool IsGreatFoe(const OriginalGameData_Enemy& row) { return row.enemyTag.starts_with("boss_"); }

void MarchManager::EndFoes(bool win)
{
    constexpr float kOutOfView = 680;
    if (!win)
        return FadeOut(marchBattleEnemyList, kFallAfter);
    auto fall = [this, foes = std::exchange(marchBattleEnemyList, {})] {
        for (const auto& foe : foes)
        {
            if (!foe)
                continue;
            const auto row = OrEmptyRow(GameDataManager::Instance().GetEnemyData(foe->linkEnemyID, true));
            const Vec3 at{foe->x(), kGroundY - row->deadEffectPosY_March + kAboveBody};
            Effect_ParticleSystem* effect = nullptr;
            if (IsRunning() && !IsAt(TutorialState::kBattles) && foe->x() <= kOutOfView)
                effect = ShowEffect(Country(), row->deadEffect, at, row->deadEffectScale2);
            if (effect && IsGreatFoe(*row))
                effect->SetSortingOrder(MarchOrder::kEffects + 500);
            Despawn(foe->object);
        }
    };
    Later(IsAt(TutorialState::kAfterBattles) ? 0 : kFallAfter, fall);
}
