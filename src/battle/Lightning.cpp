#include "battle/Lightning.h"

#include "battle/GameProcess.h"
#include "battle/LightningGenerator.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/Common.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

namespace {

constexpr float kGathers = 0.6f;  // seconds until the first bolt
constexpr float kFlash = 0.0125f; // and from each to the harm

// After a stroke: two or three beats of a twentieth of a second
float DrawPause()
{
    constexpr float kBeat = 0.05f;
    return kBeat * static_cast<float>(RandomInt(2, 4)) - kFlash;
}

bool Contains(const std::vector<Ref<Enemy>>& list, const Enemy& enemy)
{
    return std::ranges::any_of(list, [&](const Ref<Enemy>& each) { return each == &enemy; });
}

void Draw(GameProcess& battle, const Enemy& enemy)
{
    battle.PlaySound("Lightning");
    if (battle.lightningGenerator)
        battle.lightningGenerator->LightningStrikes(enemy);
}

void Hurt(Enemy& enemy)
{
    const UserDataManager& run = Run();
    const float share = run.playerData->lighting_damage2 * static_cast<float>(enemy.maxHP());
    enemy.SetDamage(run.lighting_damage1() + static_cast<int>(share), eStatusEffect::NONE, false);
    enemy.ViewHitLightning();
}

} // namespace

void Lightning::Target(Enemy& enemy, bool first)
{
    if (!Contains(lightningFirstTarget, enemy))
        lightningFirstTarget.insert(first ? lightningFirstTarget.begin() : lightningFirstTarget.end(), &enemy);
}

void Lightning::ShuffleTargets() { Common::ShuffleList(lightningFirstTarget); }

void Lightning::CallVolley(GameProcess& battle, int count, bool onlyFirstTarget, bool directCalc)
{
    battle.StartRoutine(coStrike(battle, Volley{lightningFirstTarget, count, onlyFirstTarget, directCalc}));
}

void Lightning::CallStroke(GameProcess& battle, Enemy& enemy)
{
    battle.CallInBattle(kGathers, [this, &battle, target = Ref<Enemy>(&enemy)] {
        if (!target)
            return;
        coLightningTargetEnemyList.push_back(target);
        if (!std::exchange(runCoLightningEnemy, true))
            battle.StartRoutine(coStrike(battle, {}));
    });
}

void Lightning::FillUp(Volley& volley, const std::vector<Enemy*>& enemies)
{
    const std::size_t count = static_cast<std::size_t>(std::max(volley.count, 0));
    if (!volley.onlyFirstTarget)
    {
        Targets others;
        for (Enemy* enemy : enemies)
            if (enemy->hp > 0 && !enemy->spawnScreenOut && !Contains(volley.targets, *enemy))
                others.push_back(enemy);
        Common::ShuffleList(others);
        std::ranges::stable_partition(others, [](const Ref<Enemy>& enemy) { return enemy->IsInPicture(); });
        volley.targets.insert(volley.targets.end(), others.begin(), others.end());
    }
    volley.targets.resize(std::min(volley.targets.size(), count));
}

Routine Lightning::coStrike(GameProcess& battle, std::optional<Volley> volley)
{
    const int serial = GameProcess::battleSerial; // the next battle has its own
    Targets& targets = volley ? volley->targets : coLightningTargetEnemyList;
    if (volley)
    {
        if (!volley->directCalc)
            co_await Frames(3);
        std::erase_if(targets, [](const Ref<Enemy>& enemy) { return !enemy || enemy->hp <= 0; });
        co_await Seconds(kGathers);
        if (serial != GameProcess::battleSerial)
            co_return;
        FillUp(*volley, battle.enemyList);
    }
    while (!targets.empty() && (volley || (!battle.viewStartDirection && !battle.viewEndDirection)))
    {
        const Ref<Enemy> enemy = targets.front();
        targets.erase(targets.begin());
        if (!enemy)
            continue;
        Draw(battle, *enemy);
        co_await Seconds(kFlash);
        if (enemy)
            Hurt(*enemy);
        co_await Seconds(DrawPause());
        if (!volley && battle.viewSpawnUnitDirection)
            co_await NextFrame();
        if (serial != GameProcess::battleSerial)
            co_return;
    }
    if (!volley)
        runCoLightningEnemy = false;
}
