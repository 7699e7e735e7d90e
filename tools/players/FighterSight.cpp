#include "FighterSight.h"

#include "WayOpen.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Object.h"
#include "engine/core/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {

constexpr int Stance(eUnitState_Type stance) { return static_cast<int>(stance); }
constexpr int Stance(eEnemyState_Type stance) { return static_cast<int>(stance); }

bool IsHeld(const Unit& unit) { return unit.isKnockBack() || unit.isStun() || unit.isHook() || unit.backAction; }
bool IsHeld(const Enemy& enemy) { return enemy.isKnockBack() || enemy.isStun() || enemy.spawnScreenOut; }

bool Burns(const Unit&) { return false; }
bool Burns(const Enemy& enemy) { return enemy.isStatusEffect(eStatusEffect::FIRE); }

bool CanStrike(const Unit& unit) { return unit.hp > 0 && !unit.isStun() && !unit.isHook() && !unit.backAction; }
bool CanStrike(const Enemy& enemy) { return enemy.hp > 0 && !enemy.isStun(); }

const OriginalGameData_Unit& RowOf(const Unit& unit) { return *unit.originalUnitData; }
const OriginalGameData_Enemy& RowOf(const Enemy& enemy) { return *enemy.originalEnemyData; }

// Some lift their weapon with the whole body: then the legs' own layer is put away.
template <class Fighter>
bool Runs(const Fighter& fighter)
{
    const std::string& legs = fighter.anim2->Animation();
    const auto& row = RowOf(fighter);
    return fighter.anim2->Speed() > 0 && fighter.anim2->object->IsActiveSelf() &&
           (legs == row.anim_Move_LowerBody || legs == row.anim_Rush || legs == row.anim_AttackReadyToRush);
}

template <class Fighter>
FighterMoment LookAt(const Fighter& fighter)
{
    return {.place = fighter.object->LocalPosition(),
            .seen = fighter.object->Position(),
            .health = fighter.hp,
            .stance = Stance(fighter.state),
            .speed = fighter.moveSpeed(),
            .interval = fighter.attackSpeed(),
            .isHeld = IsHeld(fighter),
            .canStrike = CanStrike(fighter),
            .runs = Runs(fighter),
            .looksLeft = fighter.anim2->FlipX(),
            .burns = Burns(fighter)};
}

const std::vector<Unit*>& OwnSide(const SoldierSight& sight) { return sight.battle.battleUnitList; }
const std::vector<Enemy*>& OwnSide(const FoeSight& sight) { return sight.battle.enemyList; }

bool HasComeIn(const Enemy& enemy) { return !enemy.spawnScreenOut && enemy.hp > 0; }
bool SomeHaveComeIn(const GameProcess& battle)
{
    return std::ranges::any_of(battle.enemyList, [](const Enemy* enemy) { return HasComeIn(*enemy); });
}

bool IsOnTheGround(const SoldierSight& sight)
{
    constexpr float kEdge = 5;
    const Vec2 at = sight.now.place.XY();
    return (at - sight.battle.BattleGround().Nearest(at)).Length() <= kEdge;
}

// Some foes shove whoever stands in their way, and who was called back comes in over the edge.
bool IsShoved(const SoldierSight& sight)
{
    constexpr float kBeside = 20;
    return sight.now.place.x < sight.battle.BattleGround().Left(sight.now.place.y) + kBeside ||
           std::ranges::any_of(sight.battle.enemyList, [&](const Enemy* enemy) {
               const float reach = enemy->originalEnemyData->pushOtherTarget_Distance;
               return reach > 0 && enemy->GetDistance(sight.now.place) < reach + kBeside;
           });
}
bool IsShoved(const FoeSight&) { return false; }

// ---- rules for both sides ----------------------------------------------------------------------------------------

template <class Sight>
bool HasHealthOfHisOwn(const Sight& sight)
{
    return sight.now.health >= 0 && sight.now.health <= sight.fighter.maxHP();
}

template <class Sight>
bool StaysDown(const Sight& sight)
{
    return sight.before.health > 0 || sight.now.health <= 0;
}

template <class Sight>
bool WalksAsFastAsHeCan(const Sight& sight)
{
    constexpr float kRoom = 2.2f, kJostle = 0.5f;
    const float speed = std::max({sight.before.speed, sight.now.speed, 0.0f});
    return !sight.MovesFreely() || IsShoved(sight) || sight.Way() <= speed * sight.seconds * kRoom + kJostle;
}

template <class Sight>
bool WalksOnHisFeet(const Sight& sight)
{
    constexpr float kSlides = 40; // units per second
    const float way = (sight.now.seen - sight.before.seen).XY().Length();
    return !sight.MovesFreely() || IsShoved(sight) || way <= kSlides * sight.seconds ||
           sight.fighter.anim2->Animation() != RowOf(sight.fighter).anim_Idle_LowerBody;
}

template <class Sight>
bool GetsAheadIfHeRuns(const Sight& sight)
{
    constexpr float kShare = 0.15f, kClearly = 10; // of his speed, units per second
    return !sight.now.runs || !sight.MovesFreely() ||
           sight.course.pace.Length() > std::min(kShare * sight.now.speed, kClearly);
}

template <class Sight>
bool LooksWhereHeRuns(const Sight& sight)
{
    // Of his way: who walks up or down is seen to go half as far aside, and needn't turn for it. A second
    constexpr float kBack = 0.56f, kClearly = 15;
    const float ahead = sight.now.looksLeft ? -sight.course.pace.x : sight.course.pace.x;
    return !sight.now.runs || !sight.MovesFreely() || IsShoved(sight) ||
           ahead >= -std::max(kBack * sight.course.pace.Length(), kClearly);
}

constexpr float kOften = 5; // in a second or so

template <class Sight>
bool KnowsWhereToLook(const Sight& sight)
{
    return sight.course.turns < kOften;
}

template <class Sight>
bool KnowsWhetherToGo(const Sight& sight)
{
    return sight.course.changes < kOften;
}

template <class Sight>
bool StandsOnTheGround(const Sight& sight)
{
    return sight.fighter.height <= 0;
}

template <class Sight>
bool StandsBehindHisShield(const Sight& sight)
{
    constexpr float kJostle = 0.1f;
    const int shield = Stance(decltype(sight.fighter.state)::SHIELD);
    return !sight.KeepsStance(shield) || !sight.MovesFreely() || IsShoved(sight) || sight.Way() <= kJostle;
}

template <class Sight>
bool HasAPlaceOfHisOwn(const Sight& sight)
{
    constexpr float kOnePlace = 8;
    const int rush = Stance(decltype(sight.fighter.state)::RUSH);
    return !sight.MovesFreely() || sight.now.stance == rush ||
           std::ranges::none_of(OwnSide(sight), [&](const auto* other) {
               return other != &sight.fighter && other->hp > 0 && !IsHeld(*other) &&
                      (other->object->LocalPosition() - sight.now.place).XY().Length() < kOnePlace;
           });
}

template <class Sight>
bool StrikesOnlyWhenHeCan(const Sight& sight)
{
    return !sight.strikes || sight.before.canStrike || sight.now.canStrike;
}

template <class Sight>
bool ShowsHisHealth(const Sight& sight)
{
    constexpr float kSeen = 0.02f;
    const float share = static_cast<float>(sight.now.health) / static_cast<float>(sight.fighter.maxHP());
    return std::abs(sight.fighter.Sprite_GaugeHP->FillAmount() - share) < kSeen;
}

template <class Sight>
bool IsSeen(const Sight& sight)
{
    return !sight.MovesFreely() || sight.fighter.anim2->Alpha() > 0.99f;
}

template <class Sight>
bool KeepsNoFlash(const Sight& sight)
{
    constexpr float kSeen = 0.03f;
    const Colour own = sight.battle.unitDefaultOverlayColor, is = sight.fighter.GetOverlayColor();
    const int rush = Stance(decltype(sight.fighter.state)::RUSH); // some glow while they charge
    const bool isHitAgain = sight.now.health < sight.before.health;
    return isHitAgain || sight.now.health <= 0 || sight.now.stance == rush || IsShoved(sight) ||
           std::abs(is.a - own.a) < kSeen;
}

// By hand, also from a second row
template <class Sight>
bool Reaches(const Sight& sight, float room = 0)
{
    const float range = std::max(sight.fighter.range(), sight.fighter.range2());
    return sight.fighter.target->GetDistance(sight.now.place) <= range + room;
}

template <class Sight>
bool ReachesWhomHeStrikes(const Sight& sight)
{
    constexpr float kStep = 25;
    const auto* target = sight.fighter.target.Get();
    return !sight.strikes || !target || target->hp <= 0 || !sight.fighter.projectile().empty() || Reaches(sight, kStep);
}

template <class Sight>
bool LooksAtWhomHeStrikes(const Sight& sight)
{
    constexpr float kBeside = 25;
    const auto* target = sight.fighter.target.Get();
    const float way = target ? target->object->Position().x - sight.now.seen.x : 0;
    return !sight.strikes || std::abs(way) < kBeside || sight.fighter.flipX == (way < 0);
}

// Who is told to charge whom he has met strikes him with that, from where he stands.
bool IsToldToCharge(const SoldierSight& sight)
{
    return sight.battle.onActionUnitType.values[static_cast<std::size_t>(sight.fighter.type())] ==
           eUnitState_Type::RUSH;
}
bool IsToldToCharge(const FoeSight&) { return false; }

// A foe comes onto the field first, and leaves some alone.
bool HasMet(const SoldierSight& sight) { return sight.fighter.target && Reaches(sight); }
bool HasMet(const FoeSight& sight) { return sight.fighter.meetTarget; }

template <class Sight>
bool HasMetWhomHeStrikes(const Sight& sight)
{
    const auto* target = sight.fighter.target.Get();
    const int hold = Stance(decltype(sight.fighter.state)::DEFAULT);
    return !IsToldToCharge(sight) && sight.MovesFreely() && sight.now.stance == hold && HasMet(sight) && target &&
           target->state != decltype(target->state)::RUSH && sight.fighter.attackSpeed() > 0;
}

template <class Sight>
bool StrikesWhomHeHasMet(const Sight& sight)
{
    constexpr float kPatience = 5, kBlows = 2; // seconds, and the time of so many
    const float interval = sight.fighter.attackSpeed();
    return interval <= 0 || sight.owesBlow < kPatience + kBlows * interval;
}

template <class Sight>
bool GoesToWhomHeFights(const Sight& sight)
{
    constexpr float kJostle = 0.05f;
    const int hold = Stance(decltype(sight.fighter.state)::DEFAULT);
    return sight.Way() > kJostle || !sight.MovesFreely() || sight.now.stance != hold || sight.fighter.meetTarget ||
           !sight.fighter.target || sight.now.speed <= 0 || sight.strikes;
}

// Some leave those alone who are in certain stances.
bool LeavesAlone(const Unit&, const Enemy&) { return false; }
bool LeavesAlone(const Enemy& foe, const Unit& soldier)
{
    return std::ranges::count(foe.originalEnemyStateData->value_attackDenyStateList, soldier.state) > 0;
}

// Who is kept off waits for a place.
template <class Sight>
bool GoesWhereThereIsAWay(const Sight& sight)
{
    return GoesToWhomHeFights(sight) || LeavesAlone(sight.fighter, *sight.fighter.target) ||
           !IsWayOpen(sight.battle, sight.fighter);
}

template <class Sight>
bool StandsAtTheSide(const Sight& sight)
{
    constexpr float kBeside = 2;
    const GameProcess& battle = sight.battle;
    const Vec3 at = sight.now.place;
    const Ground ground = battle.BattleGround();
    return at.x <= ground.Left(at.y) + kBeside || at.x >= ground.Right(at.y) - kBeside ||
           at.y <= battle.battleGround_minY + kBeside || at.y >= battle.battleGround_maxY - kBeside;
}

// Who waits there stands.
template <class Sight>
bool TurnsBackAtTheSide(const Sight& sight)
{
    return !StandsAtTheSide(sight) || GoesToWhomHeFights(sight) ||
           sight.fighter.anim2->Animation() != RowOf(sight.fighter).anim_Move_LowerBody;
}

template <class Sight>
bool IsDoneWithHisCharge(const Sight& sight)
{
    return sight.now.stance != Stance(decltype(sight.fighter.state)::RUSH) || IsHeld(sight.fighter) ||
           !sight.fighter.target;
}

// ---- soldiers ----------------------------------------------------------------------------------------------------

bool StrikesNobodyBehindHisShield(const SoldierSight& sight)
{
    return !sight.strikes || !sight.KeepsStance(Stance(eUnitState_Type::SHIELD));
}

// Buffs shorten what the stance gives, but never by more than half, and who comes with his weapon raised strikes a
// little sooner.
bool TakesTimeBetweenBlows(const SoldierSight& sight)
{
    constexpr float kShare = 0.3f;
    const OriginalGameData_UnitState& stance = *sight.fighter.originalUnitStateData;
    const float own = sight.fighter.originalUnitData->attackSpeed * stance.attackSpeedMul + stance.attackSpeedAdd;
    return !sight.strikes || sight.before.stance != sight.now.stance || sight.sinceBlow >= own * kShare;
}

bool TakesOrders(const SoldierSight& sight)
{
    const Unit& unit = sight.fighter;
    const bool isForced = std::ranges::any_of(unit.UnitBuffList, [](const PlayData_UnitBuff& buff) {
        return buff.originalData->ignoreUserOrder || buff.originalData->changeState != eUnitState_Type::NONE;
    });
    return !isForced && sight.MovesFreely() && !unit.isOnlyRush_IgnoreUserInputState;
}

bool IsToldToShield(const SoldierSight& sight)
{
    const Unit& unit = sight.fighter;
    return unit.originalUnitData->ableActionControl &&
           sight.battle.onActionUnitType[unit.type()] == eUnitState_Type::SHIELD;
}

bool IsToldToShieldIfHeDoes(const SoldierSight& sight)
{
    return sight.now.stance != Stance(eUnitState_Type::SHIELD) || IsToldToShield(sight) || !TakesOrders(sight);
}

// Blows may beat it down, and push or stun him then.
bool KeepsHisShieldUp(const SoldierSight& sight)
{
    const int shield = Stance(eUnitState_Type::SHIELD);
    return sight.before.stance != shield || sight.now.stance == shield || !IsToldToShield(sight) || !TakesOrders(sight);
}

bool ChargesOn(const SoldierSight& sight)
{
    constexpr float kJostle = 0.05f;
    const Enemy* target = sight.fighter.target.Get();
    return sight.now.stance != Stance(eUnitState_Type::RUSH) || !sight.MovesFreely() || !target ||
           target->spawnScreenOut || sight.Way() > kJostle ||
           target->GetDistance(sight.now.place) <= sight.fighter.range();
}

bool CanWalkWhereHisStanceWalks(const SoldierSight& sight)
{
    const Unit& unit = sight.fighter;
    const bool walks = unit.originalUnitData->moveSpeed * unit.originalUnitStateData->moveSpeedMul > 0;
    return sight.now.speed >= 0 && (!walks || sight.now.speed > 0);
}

bool AimsAtWhomHeSees(const SoldierSight& sight)
{
    const Enemy* target = sight.fighter.target.Get();
    return !sight.MovesFreely() || !target || !target->spawnScreenOut || !SomeHaveComeIn(sight.battle);
}

constexpr float kLongCharge = 12;

constexpr Question<SoldierSight> kOfSoldiers[] = {
    {"A soldier's health lies between none and full", HasHealthOfHisOwn},
    {"Who has fallen stays down", StaysDown},
    {"Who has fallen is gone in a moment", [](const SoldierSight& sight) { return sight.now.health > 0; }, 0.3f},
    {"Nobody moves faster than he can walk", WalksAsFastAsHeCan},
    {"Who walks moves his legs", WalksOnHisFeet, 0.4f},
    {"Who runs gets ahead", GetsAheadIfHeRuns, 0.6f},
    {"Nobody runs backwards", LooksWhereHeRuns, 0.6f},
    {"Nobody turns round and round", KnowsWhereToLook},
    {"Nobody sets off again and again", KnowsWhetherToGo},
    {"Who was thrown up comes down", StandsOnTheGround, 2},
    {"Soldiers fight on the ground that is seen",
     [](const SoldierSight& sight) { return !sight.MovesFreely() || IsOnTheGround(sight); }, 3},
    {"Who charges isn't held up", ChargesOn, 4},
    {"A charge ends", IsDoneWithHisCharge, kLongCharge},
    {"Behind his shield nobody walks", StandsBehindHisShield},
    {"Behind his shield nobody strikes", StrikesNobodyBehindHisShield},
    {"Nobody stands behind his shield unasked", IsToldToShieldIfHeDoes, 1},
    {"Nobody lowers his shield unasked", KeepsHisShieldUp},
    {"Blows take their time", TakesTimeBetweenBlows},
    {"Who may walk can", CanWalkWhereHisStanceWalks, 0.05f},
    {"Who has fallen, is stunned or flees strikes nobody", StrikesOnlyWhenHeCan},
    {"Who strikes reaches his foe", ReachesWhomHeStrikes},
    {"Who strikes looks at his foe", LooksAtWhomHeStrikes},
    {"Who has met his foe strikes him", StrikesWhomHeHasMet},
    {"Who has a foe goes to him", GoesWhereThereIsAWay, 6},
    {"Nobody presses against the field's side", TurnsBackAtTheSide, 3},
    {"Nobody aims at a foe who can't be seen while others can", AimsAtWhomHeSees, 0.3f},
    {"Soldiers don't stand in one place", HasAPlaceOfHisOwn, 3},
    {"Health bars tell the truth", ShowsHisHealth, 0.1f},
    {"Who fights is seen", IsSeen, 0.1f},
    {"The colour of a hit fades", KeepsNoFlash, 2},
};

// ---- foes --------------------------------------------------------------------------------------------------------

// Archers shoot from where they come in. Who comes from behind is met at the edge, where one sees all of him.
bool StandsInThePicture(const FoeSight& sight)
{
    constexpr float kEdge = 2;
    const GameProcess& battle = sight.battle;
    const Vec3 at = sight.now.place;
    const Camera& camera = *battle.camera_Unit;
    const float x = sight.fighter.object->Position().x;
    return !sight.MovesFreely() ||
           (x >= camera.Left() + sight.fighter.size() / 2 && x <= camera.Right() &&
            at.y >= battle.battleGround_minY - kEdge && at.y <= battle.battleGround_maxY + kEdge);
}

// What is thrown back flies far, and fire spreads.
bool IsHurtOnlyWhereHeIsSeen(const FoeSight& sight)
{
    return !sight.fighter.spawnScreenOut || sight.fighter.object->Position().x < sight.battle.camera_Unit->Right() ||
           sight.now.health >= sight.before.health || sight.isShotAt || sight.before.burns ||
           !SomeHaveComeIn(sight.battle);
}

bool BurnsOnlyIfHeCan(const FoeSight& sight)
{
    return sight.fighter.fireTime_LastMul() > 0 || !sight.fighter.isStatusEffect(eStatusEffect::FIRE);
}

bool FoeTakesTimeBetweenBlows(const FoeSight& sight)
{
    constexpr float kShare = 0.45f;
    return !sight.strikes || sight.before.stance != sight.now.stance || IsHeld(sight.fighter) ||
           sight.sinceBlow >= sight.before.interval * kShare;
}

// Some have a minute's way.
bool ComesIn(const FoeSight& sight)
{
    return !sight.fighter.spawnScreenOut || std::abs(sight.now.place.x) < std::abs(sight.before.place.x);
}

constexpr Question<FoeSight> kOfFoes[] = {
    {"A foe's health lies between none and full", HasHealthOfHisOwn},
    {"A fallen foe stays down", StaysDown},
    {"A fallen foe is gone in a moment", [](const FoeSight& sight) { return sight.now.health > 0; }, 2},
    {"No foe moves faster than he can walk", WalksAsFastAsHeCan},
    {"A foe who walks moves his legs", WalksOnHisFeet, 0.4f},
    {"A foe who runs gets ahead", GetsAheadIfHeRuns, 0.6f},
    {"No foe runs backwards", LooksWhereHeRuns, 0.6f},
    {"No foe turns round and round", KnowsWhereToLook},
    {"No foe sets off again and again", KnowsWhetherToGo},
    {"A foe who was thrown up comes down", StandsOnTheGround, 2},
    {"Foes come into the picture", ComesIn, 5},
    {"Foes fight in the picture", StandsInThePicture, 3},
    {"Foes don't stand in one place", HasAPlaceOfHisOwn, 3},
    {"A foe's charge ends", IsDoneWithHisCharge, kLongCharge},
    {"Behind his shield no foe walks", StandsBehindHisShield},
    {"A foe's blows take their time", FoeTakesTimeBetweenBlows},
    {"Fallen and stunned foes strike nobody", StrikesOnlyWhenHeCan},
    {"A foe who strikes reaches his man", ReachesWhomHeStrikes},
    {"A foe who strikes looks at his man", LooksAtWhomHeStrikes},
    {"A foe who has met his man strikes him", StrikesWhomHeHasMet},
    {"A blow that is announced is struck",
     [](const FoeSight& sight) { return sight.warns < 6; }}, // ghosts circle first
    {"A foe goes to whom he can fight", GoesWhereThereIsAWay, 6},
    {"No foe presses against the field's side", TurnsBackAtTheSide, 2},
    {"Nobody strikes a foe who can't be seen while others can", IsHurtOnlyWhereHeIsSeen},
    {"Who can't burn doesn't", BurnsOnlyIfHeCan, 0.1f},
    {"A foe's health bar tells the truth", ShowsHisHealth, 0.1f},
    {"A foe who fights is seen", IsSeen, 0.1f},
    {"The colour of a hit on a foe fades", KeepsNoFlash, 3},
};

std::string BuffsOn(const Unit& unit)
{
    std::string ids;
    for (const PlayData_UnitBuff& buff : unit.UnitBuffList)
        ids += " " + buff.id;
    return ids;
}
std::string BuffsOn(const Enemy& enemy)
{
    std::string ids;
    for (const PlayData_EnemyBuff& buff : enemy.buffList)
        ids += " " + buff.originalData->id;
    return ids;
}

const std::string& IdOf(const Unit& unit) { return unit.originalUnitDataID; }
const std::string& IdOf(const Enemy& enemy) { return enemy.originalEnemyDataID; }

} // namespace

void Course::Note(const FighterMoment& before, const FighterMoment& now, float seconds)
{
    constexpr float kMoment = 0.2f, kLately = 1; // seconds
    pace += ((now.seen - before.seen).XY() / seconds - pace) * std::min(seconds / kMoment, 1.0f);
    const bool isFree = !before.isHeld && !now.isHeld;
    const float fades = 1 - seconds / kLately;
    turns = turns * fades + static_cast<float>(isFree && before.looksLeft != now.looksLeft);
    changes = changes * fades + static_cast<float>(isFree && before.runs != now.runs);
}

FighterMoment Look(const Unit& unit) { return LookAt(unit); }
FighterMoment Look(const Enemy& enemy) { return LookAt(enemy); }

bool IsToStrike(const SoldierSight& sight) { return HasMetWhomHeStrikes(sight); }
bool IsToStrike(const FoeSight& sight) { return HasMetWhomHeStrikes(sight); }

std::span<const Question<SoldierSight>> QuestionsOfSoldiers() { return kOfSoldiers; }
std::span<const Question<FoeSight>> QuestionsOfFoes() { return kOfFoes; }

template <class Fighter>
std::string FighterSight<Fighter>::Who() const
{
    return IdOf(fighter);
}

template <class Fighter>
std::string FighterSight<Fighter>::How() const
{
    const auto* target = fighter.target.Get();
    return Format(
        "{0} with {1} health at {2},{3}, moved {4} at speed {5}, lately {11},{12} a second in {13} to the {14}, last "
        "blow {6} s ago of {10}, foe {7} {8} away;{9}",
        NameOf(fighter.state), now.health, std::lround(now.place.x), std::lround(now.place.y), Way(), now.speed,
        sinceBlow, target ? IdOf(*target) : "none", target ? target->GetDistance(now.place) : 0.0f, BuffsOn(fighter),
        before.interval, std::lround(course.pace.x), std::lround(course.pace.y), fighter.anim2->Animation(),
        now.looksLeft ? "left" : "right");
}

template struct FighterSight<Unit>;
template struct FighterSight<Enemy>;
