#include "PaidWatch.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "projectiles/Arrow.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr const char* kVolley = "a volley"; // must hurt: its arrows push, too, and the fight begins as they fly

// `stunned`: for so many seconds more
template <class Fighter>
void Note(const Fighter& fighter, float stunned, float time, std::size_t buffs, std::vector<int>& state)
{
    const int wakes = stunned > 0 ? static_cast<int>(std::lround(2 * (time + stunned))) : 0; // to half a second
    state.insert(state.end(), {fighter.uniqueInstanceID, fighter.hp, static_cast<int>(fighter.state), wakes,
                               fighter.isKnockBack(), static_cast<int>(buffs)});
}

// Everything about the fighters that a player could see change, apart from their steps
std::vector<int> StateOfAll(const GameProcess& battle)
{
    std::vector<int> state;
    for (const Unit* unit : battle.battleUnitList_all) // a potion reaches those who fled, too
        Note(*unit, unit->currentStunTime, battle.playBatteTime, unit->UnitBuffList.size(), state);
    for (const Enemy* enemy : battle.enemyList)
        Note(*enemy, enemy->stunTime, battle.playBatteTime,
             enemy->buffList.size() + enemy->isStatusEffect(eStatusEffect::FIRE), state);
    for (const BattleLog::Attacks& attacks : battle.log.AllAttacks()) // who is healed and hit at once looks as before
        state.push_back(attacks.count);
    return state;
}

int HealthOfFoes(const GameProcess& battle)
{
    int health = 0;
    for (const Enemy* enemy : battle.enemyList)
        health += std::max(enemy->hp, 0) + enemy->mShellRemainCount;
    return health;
}

} // namespace

void PaidWatch::Look()
{
    const float passed = battle.playBatteTime - std::exchange(time, battle.playBatteTime);
    NotePromises();
    std::vector<int> now = StateOfAll(battle);
    const bool somebodyChanged = now != fighters;
    fighters = std::move(now);
    const int health = HealthOfFoes(battle);
    const bool foesHurt = std::exchange(foesHealth, health) > health;
    std::erase_if(open, [&](Promise& promise) {
        return IsDone(promise, promise.what == kVolley ? foesHurt : somebodyChanged, passed);
    });
}

void PaidWatch::NotePromises()
{
    const UserDataManager& run = Run();
    const int shot = battle.useArrow_Fire + battle.useArrowThunder;
    const bool gotArrows = std::exchange(arrows, run.totalArrow()) < run.totalArrow();
    if (std::exchange(potions, run.potion()) > run.potion())
        Open("a potion");
    if (std::exchange(relics, battle.useRelicList.size()) < battle.useRelicList.size() && !gotArrows)
        Open("relic " + battle.useRelicList.back());
    if (std::exchange(arrowsShot, shot) < shot)
        Open("magic arrows", [](const Arrow& arrow) { return arrow.skillArrow; });
    const bool awaits = battle.viewStartDirection && !battle.requestSupportArrowList.empty();
    if (std::exchange(awaitsVolley, awaits) && !awaits) // nobody else has shot yet
        Open(kVolley, [](const Arrow& arrow) { return !arrow.hurtsUnits; });
}

void PaidWatch::Open(const std::string& what, bool (*isShot)(const Arrow&))
{
    Promise& promise = open.emplace_back(what);
    if (isShot)
        std::ranges::copy_if(battle.arrowList, std::back_inserter(promise.shots),
                             [=](const Arrow* arrow) { return isShot(*arrow); });
}

// Who is hit takes the damage in his next step; later on others may have hurt him. Some swallow arrows, and some fall
// before they are hit.
bool PaidWatch::IsDone(Promise& promise, bool hasWorked, float passed) const
{
    constexpr float kSoon = 2.5f * kFixedStep;
    const auto isInVain = [](const Arrow* arrow) {
        const Enemy* target = arrow->target_Enemy.Get();
        return arrow->absorb || !target || target->hp <= 0;
    };
    const std::size_t landed = std::erase_if(promise.shots, [this](const Arrow* arrow) {
        return std::ranges::count(battle.arrowList, arrow) == 0 || arrow->isDone;
    });
    if (std::ranges::any_of(promise.shots, isInVain))
        return true;
    promise.waits = landed > 0 ? 0 : promise.waits + passed;
    if (promise.waits <= kSoon && hasWorked)
        return true;
    if (!promise.shots.empty() || promise.waits <= kSoon)
        return false;
    breaches.Tell("What was paid for or promised changes something", promise.what,
                  Format("{0} soldiers, {1} foes", battle.battleUnitList.size(), battle.enemyList.size()));
    return true;
}
