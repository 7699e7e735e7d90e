#include "battle/ArrivalScene.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "projectiles/Arrow.h"
#include "runstate/RunHost.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kFade = 0.4f; // seconds into the dark, and back

bool HasStruck(const Unit& unit) { return unit.attackTargetThisFrame || unit.hitTargetThisFrame; }

template <class Fighter>
void Freeze(Fighter& fighter)
{
    fighter.PauseAnim2();
    if (fighter.state == decltype(fighter.state)::RUSH)
        fighter.Pause_EffectParticleSystem_Rush(true);
}

template <class Act>
void ForEachAlive(const std::vector<Ref<Unit>>& units, Act act)
{
    for (const Ref<Unit>& unit : units)
        if (unit && unit->hp > 0)
            act(*unit);
}

} // namespace

bool ArrivalScene::IsOfSlot(const Unit& unit) const { return unit.battleSlotID == slot->id; }
bool ArrivalScene::MeetsParty() const { return slot->stopSpawnDirection_MeetUnitX != kNotSet; }

// --- The first frame

ArrivalScene::ArrivalScene(GameProcess& battle, std::vector<Ref<Unit>> arrivals,
                           TableRow<OriginalGameData_BattleSlot> slot)
    : battle(battle), arrivals(std::move(arrivals)), slot(std::move(slot))
{
    FreezeOthers();
    PlaceArrivals();
    battle.viewSpawnUnitDirection = true;
    RunHostNow().PlaySound(this->slot->sound);
    ReadyArrivals();
    SendParty();
    RememberColours();
    battle.ProcessDisperseTarget_Unit(true);
}

void ArrivalScene::FreezeOthers()
{
    for (Enemy* enemy : battle.enemyList)
        if (enemy->hp > 0)
        {
            if (!enemy->spawnScreenOut) // nobody is sent out to meet those who are still coming
                firstEnemyX = std::min(firstEnemyX, enemy->object->LocalPosition().x);
            Freeze(*enemy);
        }
    for (Unit* unit : battle.battleUnitList)
        if (unit->hp > 0)
            Freeze(*unit);
}

void ArrivalScene::PlaceArrivals()
{
    using enum eBattleSlotPosStandard;
    constexpr float kBeyondGround = 30;
    float front = kNotSet, left = kFarthest, right = kNotSet;
    for (const Unit* unit : battle.battleUnitList)
        if (unit->hp > 0)
            front = std::max(front, unit->object->LocalPosition().x);
    ForEachAlive(arrivals, [&](const Unit& unit) {
        left = std::min(left, unit.object->LocalPosition().x);
        right = std::max(right, unit.object->LocalPosition().x);
    });

    float move = 0;
    if (slot->standardPosX == X_LEFTX && front >= 0)
        move = front - left;
    else if (slot->standardPosX == X_RIGHT && front >= 0)
        move = front - right;
    else if (slot->standardPosX == X_ENEMYLEFTX && firstEnemyX != kFarthest)
        move = firstEnemyX;
    const OriginalGameData_Stage& stage = *battle.currentBattleStagedata;
    ForEachAlive(arrivals, [&](Unit& unit) {
        const float y = unit.object->LocalPosition().y;
        const float onGround = slot->limitBoundaryY ? std::max(std::min(y, stage.battleGroundMaxY + kBeyondGround),
                                                               stage.battleGroundMinY - kBeyondGround)
                                                    : y;
        unit.SetAddPos(move, onGround - y);
    });
}

void ArrivalScene::ReadyArrivals()
{
    constexpr float kLatestBlow = 0.5f;
    ForEachAlive(arrivals, [&](Unit& unit) {
        const OriginalGameData_Unit& row = *unit.originalUnitData;
        if (!row.startRush && !row.startRush_IgnoreUserInput)
            unit.SetState(eUnitState_Type::DEFAULT, false);
        unit.otherMoveSpeedScale = slot->direcitonMoveScale;
        unit.otherAnimSpeedScale = slot->direcitonAnimTimeScale;
        unit.spawnBattleSlotAlpha = 0;
        unit.SetAlpha(0);
        if (slot->fastAttack)
            unit.SetAttackTime(unit.attackSpeed() - RandomFloat(0, kLatestBlow));
    });
}

void ArrivalScene::SendParty()
{
    for (Unit* unit : battle.battleUnitList)
    {
        if (IsOfSlot(*unit))
            continue;
        unit->SetRvoDisable();
        if (!MeetsParty() || !unit->battleSlotID.empty() || unit->type() != eUnit_Type::MILITIA || unit->hp < 1 ||
            unit->isKnockBack() || unit->isStun() || unit->isHook())
            continue;
        unit->SetRvoEnable();
        unit->SetState(eUnitState_Type::DEFAULT, false);
        unit->SetAnim_NextWaveAndMove(slot->direcitonAnimTimeScale);
        party.push_back(unit);
    }
    walking = party;
}

void ArrivalScene::RememberColours()
{
    for (Unit* unit : battle.battleUnitList)
        if (!IsOfSlot(*unit))
            units.emplace_back(unit, unit->GetOverlayColor());
    for (Enemy* enemy : battle.enemyList)
        enemies.emplace_back(enemy, enemy->GetOverlayColor());
}

// --- The second frame: so far off that they reach the first foe soon, in their order. Without foes they stand where
// their slot has them.

void ArrivalScene::PutOnGround()
{
    constexpr float kSecondsAway = 1.4f;
    float front = kNotSet;
    ForEachAlive(arrivals, [&](const Unit& unit) { front = std::max(front, unit.lastSetPos.x); });
    std::vector<Vec2> taken;
    for (const Unit* unit : battle.battleUnitList)
        if (unit->hp > 0 && std::ranges::find(arrivals, unit, &Ref<Unit>::Get) == arrivals.end())
            taken.push_back(unit->object->LocalPosition().XY());
    for (const Enemy* enemy : battle.enemyList)
        if (enemy->hp > 0)
            taken.push_back(enemy->object->LocalPosition().XY());
    ForEachAlive(arrivals, [&](Unit& unit) {
        Vec2 wanted = unit.lastSetPos;
        if (slot->standardPosX == eBattleSlotPosStandard::X_AUTO && firstEnemyX != kFarthest &&
            unit.type() == eUnit_Type::MILITIA)
            wanted.x +=
                battle.currentBattleStagedata->addUserUnitPosX + firstEnemyX - kSecondsAway * unit.moveSpeed() - front;
        const Vec2 place = FreePlace(wanted, taken), way = place - unit.object->LocalPosition().XY();
        unit.SetAddPos(way.x, way.y);
        taken.push_back(place);
        unit.RefreshAttachementAndSlot();
    });
}

// Where he would stand, or the nearest place on the ground where he hides nobody; else where he hides the least.
Vec2 ArrivalScene::FreePlace(Vec2 wanted, const std::vector<Vec2>& taken) const
{
    constexpr Vec2 kRoom{58, 78}, kStep{20, 13};
    constexpr float kAlongIsFarther = 3;   // he shall reach the foes as soon as the others do
    constexpr float kHidingIsWorse = 1000; // than any way
    const Ground ground = battle.BattleGround();
    const Vec2 low = ground.low, high = ground.high;
    wanted = ground.Nearest(wanted);
    Vec2 best = wanted;
    float least = kFarthest;
    for (float x = low.x + std::fmod(wanted.x - low.x, kStep.x); x <= high.x; x += kStep.x)
        for (float y = low.y + std::fmod(wanted.y - low.y, kStep.y); y <= high.y; y += kStep.y)
        {
            const Vec2 place{x, y};
            if (!ground.Holds(place))
                continue;
            float cost = Vec2(kAlongIsFarther * (x - wanted.x), y - wanted.y).Length();
            for (const Vec2 other : taken)
            {
                const Vec3 way = battle.BattleGroundParent->Slanted(place - other);
                cost += kHidingIsWorse * std::max(1 - Vec2(way.x / kRoom.x, way.y / kRoom.y).Length(), 0.0f);
            }
            if (cost < least)
            {
                least = cost;
                best = place;
            }
        }
    return best;
}

// --- Each frame

bool ArrivalScene::Act()
{
    ShowDarkness();
    fade = std::min(fade + DeltaTime(), kFade);
    StepOthers();
    WalkParty();
    StepArrivals();
    time += DeltaTime();
    if (walking.empty())
        meetingTime += DeltaTime();
    return !IsOver();
}

void ArrivalScene::ShowDarkness()
{
    const float dark = fade / kFade;
    battle.SetBGColor(Lerp(Colour::white, Colour::white.WithAlpha(0.25f), dark));
    for (const auto& [unit, colour] : units)
        if (unit)
            unit->SetOverlayColor(Lerp(colour, {0, 0, 0, 0.7f}, dark));
    for (const auto& [enemy, colour] : enemies)
        if (enemy)
            enemy->SetOverlayColor(Lerp(colour, Colour{0, 0, 0, 0}, dark));
}

// Foes only suffer what is done to them; what soldiers have shot flies on.
void ArrivalScene::StepOthers()
{
    for (const auto& [enemy, colour] : enemies)
    {
        if (enemy)
            enemy->Process(true);
        if (enemy && enemy->hp > 0)
            enemy->PauseAnim2();
    }
    for (const Ref<Arrow>& arrow : std::vector<Ref<Arrow>>(battle.arrowList.begin(), battle.arrowList.end()))
        if (arrow && !arrow->hurtsUnits)
            arrow->Process();
}

// The party's militia comes back to those who arrive. Nobody steps back behind his own place.
void ArrivalScene::WalkParty()
{
    constexpr float kSlowly = 0.5f;
    float meetX = kNotSet;
    ForEachAlive(arrivals, [&](const Unit& unit) { meetX = std::max(meetX, unit.object->LocalPosition().x); });
    meetX += slot->stopSpawnDirection_MeetUnitX;
    std::erase_if(walking, [&](const Ref<Unit>& unit) {
        if (!unit || unit->hp < 1)
            return true;
        const float x = unit->object->LocalPosition().x;
        const float step = DeltaTime() * unit->originalUnitData->moveSpeed * slot->direcitonMoveScale * kSlowly;
        const bool blocked = x > meetX && (x <= unit->lastSetPos.x || !(step > 0));
        if (x > meetX && !blocked)
            unit->object->SetLocalX(std::max(x - step, meetX));
        if (!blocked && x - step > meetX)
            return false;
        (blocked ? isBlocked : hasMet) = true;
        unit->SetAnim_NextWaveAndIdle(slot->direcitonAnimTimeScale);
        unit->ResetFlipX();
        return true;
    });
}

void ArrivalScene::StepArrivals()
{
    noneRushes = true;
    if (hasMet && !isBlocked)
        return; // they stand together
    ForEachAlive(arrivals, [&](Unit& unit) {
        if (slot->stopSpawnDirection_attack && HasStruck(unit))
            return; // has done his part
        float& alpha = unit.spawnBattleSlotAlpha;
        if (alpha >= 0)
            alpha = alpha + DeltaTime() < 1 ? alpha + DeltaTime() : -1;
        unit.Process(true, false);
        if (HasStruck(unit) && slot->rushAnim_spawn)
            unit.SetAnim_Idle(slot->direcitonAnimTimeScale);
        noneRushes &= unit.state != eUnitState_Type::RUSH;
    });
}

bool ArrivalScene::IsOver() const
{
    constexpr float kLongest = 20; // seconds; whatever they wait for, the battle goes on
    auto alive = [](const auto& fighter) { return fighter && fighter->hp > 0; };
    auto waits = [&](const Ref<Unit>& unit) { return alive(unit) && !HasStruck(*unit); };
    if (time > kLongest || std::ranges::none_of(arrivals, alive) || std::ranges::none_of(battle.enemyList, alive))
        return true;
    const auto& shots = battle.arrowList_Spawning;
    if (slot->stopSpawnDirection_arriveProjectile && !shots.empty() && std::ranges::all_of(shots, std::logical_not<>()))
        return true;
    if (!walking.empty())
        return false;
    const float longest = slot->stopSpawnDirection_Time;
    const bool attacks = slot->stopSpawnDirection_attack, rushes = slot->stopSpawnDirection_noRush;
    return (attacks && std::ranges::none_of(arrivals, waits)) || (rushes && noneRushes) ||
           (longest > 0 && meetingTime >= longest) || (MeetsParty() && !attacks && !rushes && longest <= 0);
}

// --- Back into the battle

void ArrivalScene::ShowArrivals()
{
    ForEachAlive(arrivals, [](Unit& unit) {
        unit.spawnBattleSlotAlpha = -1;
        unit.SetAlpha(1);
    });
}

void ArrivalScene::BeginToJoin()
{
    fade = kFade;
    ShowArrivals();
    ForEachAlive(arrivals, [&](Unit& unit) {
        if (unit.originalUnitData->ableActionControl)
            unit.SetState(unit.StandingOrder(), false);
        unit.RefreshAttachementAndSlot();
    });
}

bool ArrivalScene::Join()
{
    ShowDarkness();
    if (fade <= 0)
        return false;
    fade = std::max(fade - DeltaTime(), 0.0f);
    StepOthers();
    for (const auto* group : {&arrivals, &party})
        ForEachAlive(*group, [&](Unit& unit) {
            unit.otherMoveSpeedScale = 1 + (slot->direcitonMoveScale - 1) * fade / kFade;
            unit.otherAnimSpeedScale = 1 + (slot->direcitonAnimTimeScale - 1) * fade / kFade;
            unit.Process(true, false);
        });
    return true;
}

ArrivalScene::~ArrivalScene()
{
    battle.viewSpawnUnitDirection = false;
    battle.RefreshBGColor();
    ShowArrivals(); // the battle may have ended while they came
    for (Unit* unit : battle.battleUnitList)
    {
        unit->Pause_EffectParticleSystem_Rush(false);
        unit->SetRvoEnable();
        unit->otherMoveSpeedScale = unit->otherAnimSpeedScale = 1;
        if (IsOfSlot(*unit))
            unit->SetSkeleton_SetSlotsToSetupPose();
    }
    for (const auto& [unit, colour] : units)
        if (unit)
            unit->SetOverlayColor(colour);
    for (const auto& [enemy, colour] : enemies)
        if (enemy)
        {
            enemy->Pause_EffectParticleSystem_Rush(false);
            enemy->SetOverlayColor(colour);
        }
    if (MeetsParty())
        for (const auto* group : {&party, &arrivals})
            ForEachAlive(*group, [](Unit& unit) { unit.SetState(unit.StandingOrder(), false); });
}
