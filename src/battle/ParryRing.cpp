#include "battle/ParryRing.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/SpriteRange.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Projectile.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

namespace {

// When it closes, in seconds. Something can be parried for kHand before and after: a hand may be a tenth of a second
// off, and shields are up with the next step.
constexpr float kHand = 0.12f;
constexpr float kSlack = 0.04f;            // sooner, where there is room: nobody runs or flies quite as he should
constexpr float kPressed = 2 * kFixedStep; // what is over by then no hand reaches any more
constexpr float kAhead = 0.9f;             // it is seen no longer, so that it closes quickly enough to be waited for,
constexpr float kSeen = 0.3f;              // and no shorter, so that one sees it coming

// What else comes meanwhile. From kNear on a hand is on its way: the ring closes in time, or goes out.
constexpr float kNear = kHand;
constexpr float kNext = 0.4f;     // so much sooner or later it may close for another thing instead
constexpr float kMoment = 0.2f;   // it waits so long for nothing: a push holds nobody up for longer
constexpr float kHurries = 1.25f; // times its pace, rather than late: most who can be parried walk towards what comes
constexpr float kFastest = 2;     // times its pace: an eye can still follow it

constexpr float kToTip = 20; // from the middle of an arrow: what it will be made of nobody knows before it is shot

// How it looks
constexpr float kWidest = 0.8f;                // beyond its own size, as it begins
constexpr float kAboutHim = 120, kFlat = 0.4f; // on the ground: how wide it closes, and as the eye sees it
constexpr Colour kLantern{1, 0.91f, 0.72f, 1};

// While something can be parried: seconds from now, below 0: ago
struct Chance
{
    float begins = kFarthest, ends = kFarthest;
};

// Something flies a straight way, and waits at its end. Whom does it pass within reach?
Chance Passes(Vec2 from, Vec2 to, float way, float speed, float waits, Vec2 place, float reach)
{
    const Vec2 ahead = (to - from).Normalized(), there = place - from;
    if (speed <= 0 || ahead == Vec2())
        return there.Length() <= reach ? Chance{kNotSet} : Chance(); // it is there
    const float along = there.x * ahead.x + there.y * ahead.y;
    const float half = std::sqrt(std::max(reach * reach - (there - ahead * along).SquaredLength(), 0.0f));
    const float enters = along - half, leaves = along + half;
    if (half <= 0 || leaves < 0 || enters > way)
        return {}; // it passes him, or somebody else is in between
    return {enters / speed, leaves < way ? leaves / speed : way / speed + waits};
}

Chance ChanceOfCharge(const Enemy& enemy, const Unit& unit)
{
    const float reach = unit.ParryingReach(enemy);
    if (reach == kNotSet || enemy.isStun() || !enemy.target)
        return {};
    const Vec3 from = enemy.object->LocalPosition();
    const float way = std::max(enemy.target->GetDistance(from) - enemy.range(), 0.0f);
    return Passes(from.XY(), enemy.target->object->LocalPosition().XY(), way, enemy.moveSpeed(),
                  enemy.originalEnemyStateData->meetWaitTime, unit.object->LocalPosition().XY(),
                  reach + enemy.size() / 2);
}

// A shot flies for a blink only, so the ring begins while the bow is drawn.
Chance ChanceOfNextShot(const Enemy& enemy, const Enemy::NextShot& next, const OriginalGameData_Projectile& row,
                        const Unit& unit)
{
    const float reach = unit.ParryingReach(row, eUnitState_Type::SHIELD);
    if (reach == kNotSet)
        return {};
    const Vec3 from = enemy.arrowStart();
    const float way = std::max(next.at->GetDistanceForProjectile(from) - kToTip, 0.0f);
    const Chance flies = Passes(from.XY(), next.at->object->LocalPosition().XY(), way, row.speed,
                                row.parrying_AddCheckTime, unit.object->LocalPosition().XY(), reach);
    return flies.begins < kFarthest ? Chance{next.seconds + std::max(flies.begins, 0.0f), next.seconds + flies.ends}
                                    : Chance();
}

// kFarthest: it flies nowhere
float SecondsSinceThrown(const Arrow& arrow)
{
    const bool flies = arrow.waitDamageTime || arrow.SecondsToHit() >= kFarthest;
    if (!flies || arrow.speed <= 0)
        return kFarthest;
    const float hangs = arrow.waitDamageTime ? arrow.originalData->parrying_AddCheckTime - arrow.damageWaitTime : 0;
    return (arrow.object->LocalPosition() - arrow.startPos).XY().Length() / arrow.speed + hangs;
}

Chance ChanceOfShot(const Arrow& arrow, const Unit& unit)
{
    const float reach = arrow.target_Unit ? unit.ParryingReach(*arrow.originalData, eUnitState_Type::SHIELD) : kNotSet;
    if (reach == kNotSet)
        return {};
    const Vec3 from = arrow.object->LocalPosition();
    const float way =
        std::max(arrow.target_Unit->GetDistanceForProjectile(from) - static_cast<float>(arrow.arrowRange), 0.0f);
    const float rests = std::max(arrow.waitTime, 0.0f), hits = arrow.SecondsToHit(); // some wait before they fly
    const Chance chance = Passes(from.XY(), arrow.target_Unit->object->LocalPosition().XY(), way,
                                 hits < kFarthest ? 0 : arrow.speed, arrow.originalData->parrying_AddCheckTime,
                                 unit.object->LocalPosition().XY(), reach + static_cast<float>(arrow.parryingRange));
    return {std::max({chance.begins + rests, arrow.SecondsToParrying(), -SecondsSinceThrown(arrow)}),
            std::min(chance.ends + rests, hits)};
}

// What flies past one shield comes to the next: that is one chance.
void Join(std::vector<std::pair<const Unit*, Chance>>& chances)
{
    std::ranges::sort(chances, {}, [](const auto& chance) { return chance.second.begins; });
    std::size_t last = 0;
    for (std::size_t i = 1; i < chances.size(); ++i)
        if (Chance& all = chances[last].second; chances[i].second.begins <= all.ends)
            all.ends = std::max(all.ends, chances[i].second.ends);
        else
            chances[++last] = chances[i];
    if (!chances.empty())
        chances.resize(last + 1);
}

// When the ring closes for it, as near as can be to the moment that is wanted. kFarthest: it is too short.
float Closes(Chance chance, float wanted, float shortest)
{
    if (chance.ends - chance.begins < shortest || chance.ends <= kPressed)
        return kFarthest;
    const float earliest = chance.begins + kHand, latest = chance.ends - kHand - kSlack;
    return earliest < latest ? std::clamp(wanted, earliest, latest) : (chance.begins + chance.ends) / 2;
}

using Shields = std::vector<std::pair<const Unit*, float>>; // and the seconds until they are up

// Those who can parry a thing, from some moment on. The list holds until the next is asked for.
template <class ChanceOf>
const std::vector<std::pair<const Unit*, Chance>>& ListChances(const Shields& shields, float from, ChanceOf chanceOf)
{
    static std::vector<std::pair<const Unit*, Chance>> chances;
    chances.clear();
    for (const auto& [unit, ready] : shields)
    {
        Chance chance = chanceOf(*unit);
        chance.begins = std::max({chance.begins, from, ready > 0 ? ready : kNotSet});
        if (chance.begins < chance.ends)
            chances.emplace_back(unit, chance);
    }
    Join(chances);
    return chances;
}

// What a great foe has announced is what everybody waits for.
bool IsThrowAnnounced(const GameProcess& battle)
{
    return std::ranges::any_of(battle.enemyList, &Enemy::AnnouncesThrow) ||
           std::ranges::any_of(battle.arrowList,
                               [](const Arrow* arrow) { return arrow->isAnnounced && arrow->IsAbleParrying(); });
}

} // namespace

// Where a ring is shown it goes on, whatever it closes for. Else the first begins that one sees coming.
class ParryRing::Choice
{
public:
    Choice(float ring, bool isThrowAnnounced) : isShown(ring < kFarthest), onlyAnnounced(isThrowAnnounced)
    {
        if (!isShown)
            return;
        wanted = ring - (ring > kNear ? kHurries : 1) * DeltaTime();
        most = least = ring > kNear ? kNext : kHand;
    }

    // What a great foe has announced comes before everything else.
    bool Takes(bool isAnnounced) const { return isAnnounced || !onlyAnnounced; }
    void Weigh(const Unit* unit, Chance chance, bool isAnnounced)
    {
        const float seconds = Closes(chance, wanted, isShown ? kHand : 2 * kHand);
        const float waits = isShown ? std::abs(seconds - wanted) : seconds;
        if (waits >= (onlyAnnounced == isAnnounced ? least : most) || (!isShown && seconds < kSeen))
            return;
        onlyAnnounced = isAnnounced;
        least = waits;
        best = {unit, seconds};
    }
    const Closing& Best() const { return best; }

private:
    const bool isShown;
    bool onlyAnnounced;
    float wanted = kSeen;                      // seconds until it closes
    float most = kFarthest, least = kFarthest; // how far it may close from then, and the nearest so far
    Closing best;
};

// For the first charge or shot that can be parried
ParryRing::Closing ParryRing::Next(const GameProcess& battle) const
{
    static Shields shields; // only for the call, as these are
    static std::vector<Enemy::NextShot> shots;
    shields.clear();
    for (const Unit* unit : battle.battleUnitList)
        if (const float seconds = unit->SecondsToRaiseShield(); seconds < kFarthest)
            shields.emplace_back(unit, seconds);
    const auto ableFrom = [&](bool forAnnounced) {
        const float seconds = battle.parrying.SecondsUntilAble(battle.playerData(), forAnnounced);
        return seconds > 0 ? seconds : kNotSet;
    };
    const float able = ableFrom(false), ableForAnnounced = ableFrom(true);
    Choice choice(now.seconds, now.seconds >= kFarthest && IsThrowAnnounced(battle));
    auto weigh = [&](auto chanceOf, bool isAnnounced, float from) {
        if (choice.Takes(isAnnounced))
            for (const auto& [unit, chance] : ListChances(shields, from, chanceOf))
                choice.Weigh(unit, chance, isAnnounced);
    };
    for (const Enemy* enemy : battle.enemyList)
    {
        weigh([&](const Unit& unit) { return ChanceOfCharge(*enemy, unit); }, false, able);
        enemy->ListNextShots(shots);
        for (const Enemy::NextShot& shot : shots)
            if (const auto row = GameDataManager::Instance().GetProjectileData(shot.projectile, false))
                weigh([&](const Unit& unit) { return ChanceOfNextShot(*enemy, shot, *row, unit); }, shot.isAnnounced,
                      shot.isAnnounced ? ableForAnnounced : able);
    }
    for (const Arrow* arrow : battle.arrowList)
        weigh([&](const Unit& unit) { return ChanceOfShot(*arrow, unit); }, arrow->isAnnounced, able);
    return choice.Best();
}

// It closes evenly, and never opens again. It stands still while nobody knows what comes: who is pushed as he aims
// takes up his aim where he left it.
void ParryRing::Close(Closing next, bool canWait)
{
    const float step = DeltaTime(), waits = now.seconds > kNear ? kMoment : kSlack;
    if (next.unit && now.seconds < kFarthest)
        next.seconds = std::max(std::clamp(next.seconds, now.seconds - kFastest * step, now.seconds), 0.0f);
    else if (now.unit && now.seconds > 0 && now.lost < waits && canWait)
        next = {now.unit, now.seconds, now.lost + step};
    now = next;
}

void ParryRing::Follow(GameProcess& battle, bool isFightOn)
{
    Sprite* onButton = battle.parryReady;
    if (!onButton)
        return;
    if (isFightOn)
        Close(Next(battle), battle.IsAbleParraying());
    const bool isComing = isFightOn && now.seconds <= kAhead;
    if (!isComing)
        now = {};
    const float share = now.seconds / kAhead, scale = 1 + kWidest * share;
    const float alpha = now.seconds > 0 ? 0.35f + 0.5f * (1 - share) : 1;

    const OriginalGameData_PlayerData& rules = battle.playerData();
    onButton->object->SetActive(isComing && rules.viewParryingAble_Shield);
    onButton->object->SetLocalScale({scale, scale, 1});
    onButton->SetAlpha(alpha);
    ShowOnGround(battle, isComing && rules.viewParryingAble_Land ? now.unit.Get() : nullptr, scale, alpha);
}

// Who was too early sees how far away the ring still was. Whom a lesson told to raise them wasn't.
void ParryRing::NoteVain(const GameProcess& battle) const
{
    constexpr float kTries = 0.5f, kStays = 0.5f, kFades = 0.3f; // seconds; sooner nobody means the ring
    if (now.seconds > kTries || !battle.parryMissed || battle.pause())
        return;
    battle.parryMissed->object->SetLocalScale(battle.parryReady->object->LocalScale());
    battle.parryMissed->SetAlpha(1);
    TweenAlpha::Begin(*battle.parryMissed->object, kFades, 0, kStays);
    battle.Tell("text_too_early");
}

void ParryRing::ShowOnGround(GameProcess& battle, const Unit* unit, float scale, float alpha)
{
    if (!unit)
    {
        if (onGround)
            Despawn(onGround->object);
        onGround = nullptr;
        return;
    }
    if (!onGround)
        onGround = battle.CreateCircleArea(battle.BattleGroundParent, {});
    if (!onGround)
        return;
    const float width = kAboutHim * scale;
    onGround->object->SetLocalPosition(unit->object->LocalPosition());
    onGround->SetSize(width);
    onGround->object->SetLocalScale({width, width * kFlat, 1});
    onGround->SetColor(kLantern.WithAlpha(alpha));
}
