#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/SoundManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/ExploreState.h"
#include "units/Unit.h"

#include <algorithm>

// The run has its weather, but not every stage lets it in.
bool GameProcess::IsWeather(eWeather weather, bool OriginalGameData_Stage::*allowed) const
{
    const ExploreState& explore = Explore();
    if (explore.weather != weather)
        return false;
    return explore.battleViewMode ||
           (currentBattleStagedata && currentBattleStagedata.get()->*allowed && !explore.hideWeather);
}

bool GameProcess::rain() const { return IsWeather(eWeather::RAIN, &OriginalGameData_Stage::allowRain); }
bool GameProcess::wind() const { return IsWeather(eWeather::WIND, &OriginalGameData_Stage::allowWind); }
bool GameProcess::evil() const { return IsWeather(eWeather::EVIL, &OriginalGameData_Stage::allowEvil); }

void GameProcess::AdvanceWeather()
{
    if (wind())
    {
        ChangeWind();
        SpreadFire();
    }
    if (evil() && evilRemainCount > 0)
        SendGhosts();
}

void GameProcess::ChangeWind()
{
    constexpr float kSightBeforeSound = 0.75f; // the storm is seen to calm this much before it does
    const float period = playerData().windWeather_StrongWind_Period, time = playerData().windWeather_StrongWind_Time;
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

// Burning foes set those fire who stand downwind.
void GameProcess::SpreadFire()
{
    const OriginalGameData_PlayerData& data = playerData();
    const float period = mStrongWind ? data.strongWind_SpreadPeriod : data.windWeather_SpreadPeriod;
    const float range = mStrongWind ? data.strongWind_SpreadRange : data.windWeather_SpreadRange;
    fireSpreadTimer += DeltaTime();
    if (fireSpreadTimer < period)
        return;
    fireSpreadTimer -= period;

    tmpEnemyList.clear();
    for (const Enemy* burning : enemyList)
        if (burning->hp > 0 && burning->isStatusEffect(eStatusEffect::FIRE))
            for (Enemy* enemy : enemyList)
            {
                Vec3 fire = burning->object->LocalPosition();
                if (enemy->hp > 0 && !enemy->isStatusEffect(eStatusEffect::FIRE) &&
                    enemy->object->LocalPosition().x > fire.x - burning->size() / 2 &&
                    enemy->GetDistance(fire) <= range)
                    tmpEnemyList.push_back(enemy);
            }
    for (Enemy* enemy : tmpEnemyList)
        enemy->AddStatusEffect(eStatusEffect::FIRE, data.windWeather_FireTime - data.windWeather_AddTime,
                               eStatusEffect_Overlapping::MAX, enemy->mShellRemainCount > 0);
}

void GameProcess::ScheduleGhosts()
{
    waitEvilTime = playerData().value_evil_startprieod.GetValue();
    evilRemainCount = playerData().evil_count;
}

// A volley of ghosts falls on the militia, or on whoever else is left, the front first.
void GameProcess::SendGhosts()
{
    waitEvilTime -= DeltaTime();
    if (waitEvilTime > 0)
        return;
    waitEvilTime = kFarthest; // the volley sets the time of the next one
    --evilRemainCount;

    std::vector<Unit*> targets;
    auto add = [&](bool militia) {
        for (Unit* unit : battleUnitList)
            if (unit->hp > 0 && (unit->type() == eUnit_Type::MILITIA) == militia)
                targets.push_back(unit);
    };
    add(true);
    if (targets.empty())
        add(false);
    std::ranges::stable_sort(targets, std::greater<>{}, [](Unit* unit) { return unit->object->LocalPosition().x; });
    if (!targets.empty())
        StartRoutine(coProcessGhostArrow({targets.begin(), targets.end()}));
}
