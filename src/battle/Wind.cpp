#include "battle/Wind.h"

#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/SoundManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"

void Wind::Blow(GameProcess& battle)
{
    Change(battle.playerData());
    SpreadFire(battle);
}

void Wind::Change(const OriginalGameData_PlayerData& rules)
{
    constexpr float kSightBeforeSound = 0.75f; // the storm is seen to calm this much before it does
    const float period = rules.windWeather_StrongWind_Period, time = rules.windWeather_StrongWind_Time;
    const bool before = mStrongWind;

    strongWindTimer += DeltaTime();
    if (strongWindTimer >= (before ? time : period))
    {
        strongWindTimer -= period; // also at the end of a storm: the calms after it are longer than the first
        mStrongWind = !before;
        BattleHostNow().Wind2(mStrongWind);
    }
    if (strongWindTimer >= (mStrongWind ? time - kSightBeforeSound : period))
        BattleHostNow().Wind2(!mStrongWind);

    if (mStrongWind && !before)
        SoundManager::instance().PlayLoopingSound("Wind", 0.5f);
    if (!mStrongWind && before)
        SoundManager::instance().PlayStopSound("Wind");
}

// Burning foes set those on fire who stand downwind.
void Wind::SpreadFire(GameProcess& battle)
{
    const OriginalGameData_PlayerData& rules = battle.playerData();
    const float period = mStrongWind ? rules.strongWind_SpreadPeriod : rules.windWeather_SpreadPeriod;
    const float range = mStrongWind ? rules.strongWind_SpreadRange : rules.windWeather_SpreadRange;
    fireSpreadTimer += DeltaTime();
    if (fireSpreadTimer < period)
        return;
    fireSpreadTimer -= period;

    std::vector<Enemy*> reached;
    for (const Enemy* burning : battle.enemyList)
    {
        if (burning->hp <= 0 || !burning->isStatusEffect(eStatusEffect::FIRE))
            continue;
        const Vec3 fire = burning->object->LocalPosition();
        for (Enemy* enemy : battle.enemyList)
            if (enemy->hp > 0 && !enemy->isStatusEffect(eStatusEffect::FIRE) &&
                enemy->object->LocalPosition().x > fire.x - burning->size() / 2 && enemy->GetDistance(fire) <= range)
                reached.push_back(enemy);
    }
    for (Enemy* enemy : reached)
        enemy->AddStatusEffect(eStatusEffect::FIRE, rules.windWeather_FireTime - rules.windWeather_AddTime,
                               eStatusEffect_Overlapping::MAX, enemy->mShellRemainCount > 0);
}
