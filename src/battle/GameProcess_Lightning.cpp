#include "battle/GameProcess.h"
#include "battle/LightningGenerator.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/Common.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

// Lightning strikes foes one after the other: a volley on those whom an attack reached, and single strokes that relics
// call.

static bool Contains(const std::vector<Ref<Enemy>>& list, const Enemy& enemy)
{
    return std::ranges::any_of(list, [&](const Ref<Enemy>& each) { return each == &enemy; });
}

// --- The first targets of the next volley

void GameProcess::TargetLightning(Enemy& enemy, bool first)
{
    if (!rain() || Contains(lightningFirstTarget, enemy))
        return;
    lightningFirstTarget.insert(first ? lightningFirstTarget.begin() : lightningFirstTarget.end(), &enemy);
}

void GameProcess::TargetLightning(const std::vector<Enemy*>& enemies)
{
    for (Enemy* enemy : enemies)
        TargetLightning(*enemy, false);
}

void GameProcess::TargetLightningShuffle() { Common::ShuffleList(lightningFirstTarget); }

// --- Strokes

namespace {

constexpr float kGathers = 0.6f;  // seconds until the first bolt
constexpr float kFlash = 0.0125f; // and from each to the harm

// The pause after a stroke: two or three beats of a twentieth of a second
float Pause()
{
    constexpr float kBeat = 0.05f;
    return kBeat * static_cast<float>(RandomInt(2, 4)) - kFlash;
}

void Hurt(Enemy& enemy)
{
    const UserDataManager& run = Run();
    const float share = run.playerData->lighting_damage2 * static_cast<float>(enemy.maxHP());
    enemy.SetDamage(run.lighting_damage1() + static_cast<int>(share), eStatusEffect::NONE, false);
    enemy.ViewHitLightning();
}

} // namespace

void GameProcess::DrawLightning(const Enemy& enemy)
{
    PlaySound("Lightning");
    if (lightningGenerator)
        lightningGenerator->LightningStrikes(enemy);
}

// --- A volley

void GameProcess::CallLightning(int count, bool onlyFirstTarget, bool directCalc)
{
    if (rain())
        StartRoutine(coCallLightning(lightningFirstTarget, count, onlyFirstTarget, directCalc));
}

Routine GameProcess::coCallLightning(std::vector<Ref<Enemy>> targets, int count, bool onlyFirstTarget, bool directCalc)
{
    const int serial = battleSerial;
    if (!directCalc)
        co_await Frames(3);
    std::erase_if(targets, [](const Ref<Enemy>& enemy) { return !enemy || enemy->hp <= 0; });
    co_await Seconds(kGathers);

    if (!onlyFirstTarget)
        AddRandomTargets(targets, count);
    targets.resize(std::min(targets.size(), static_cast<std::size_t>(std::max(count, 0))));
    for (const Ref<Enemy>& enemy : targets)
    {
        if (serial != battleSerial)
            co_return;
        if (!enemy)
            continue;
        DrawLightning(*enemy);
        co_await Seconds(kFlash);
        if (enemy)
            Hurt(*enemy);
        co_await Seconds(Pause());
    }
}

void GameProcess::AddRandomTargets(std::vector<Ref<Enemy>>& targets, int count) const
{
    std::vector<Ref<Enemy>> others;
    for (Enemy* enemy : enemyList)
        if (enemy->hp > 0 && !Contains(targets, *enemy))
            others.push_back(enemy);
    Common::ShuffleList(others);
    for (std::size_t i = 0; i < others.size() && std::ssize(targets) < count; ++i)
        targets.push_back(others[i]);
}

// --- Single strokes

void GameProcess::LightningEnemy(Enemy& enemy, bool ignoreRain)
{
    if (!rain() && !ignoreRain)
        return;
    CallInBattle(kGathers, [this, target = Ref<Enemy>(&enemy)] {
        if (!target)
            return;
        coLightningTargetEnemyList.push_back(target);
        if (!runCoLightningEnemy)
            StartRoutine(coLightningEnemy());
    });
}

Routine GameProcess::coLightningEnemy()
{
    const int serial = battleSerial; // the next battle has a queue of its own
    runCoLightningEnemy = true;
    while (serial == battleSerial && !coLightningTargetEnemyList.empty() && !viewEndDirection && !viewStartDirection)
    {
        const Ref<Enemy> enemy = coLightningTargetEnemyList.front();
        coLightningTargetEnemyList.erase(coLightningTargetEnemyList.begin());
        if (!enemy)
            continue;
        DrawLightning(*enemy);
        co_await Seconds(kFlash);
        if (enemy)
            Hurt(*enemy);
        co_await Seconds(Pause());
        if (viewSpawnUnitDirection)
            co_await NextFrame();
    }
    if (serial == battleSerial)
        runCoLightningEnemy = false;
}
