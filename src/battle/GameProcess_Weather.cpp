#include "battle/GameProcess.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/ExploreState.h"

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

// --- Lightning

void GameProcess::TargetLightning(Enemy& enemy, bool first)
{
    if (rain())
        lightning.Target(enemy, first);
}

void GameProcess::TargetLightning(const std::vector<Enemy*>& enemies)
{
    for (Enemy* enemy : enemies)
        TargetLightning(*enemy, false);
}

void GameProcess::CallLightning(int count, bool onlyFirstTarget, bool directCalc)
{
    if (rain())
        lightning.CallVolley(*this, count, onlyFirstTarget, directCalc);
}

void GameProcess::LightningEnemy(Enemy& enemy, bool ignoreRain)
{
    if (rain() || ignoreRain)
        lightning.CallStroke(*this, enemy);
}

// --- Each step

void GameProcess::AdvanceWeather()
{
    if (wind())
        windInBattle.Blow(*this);
    if (evil())
        ghosts.Advance(*this);
}
