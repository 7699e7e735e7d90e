#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "units/Unit.h"

#include <algorithm>

// Whom a foe's skill is meant for

static bool FitsTags(const std::vector<std::string>& wanted, const std::vector<std::string>& own)
{
    return wanted.empty() || std::ranges::find_first_of(wanted, own) != wanted.end();
}

bool GameProcess::CheckEnemySkill_Tag(const Unit& unit, const std::vector<std::string>& tagskill)
{
    return FitsTags(tagskill, unit.originalUnitData->tag_skill);
}
bool GameProcess::CheckEnemySkill_Tag(const Enemy& enemy, const std::vector<std::string>& tagskill)
{
    return FitsTags(tagskill, enemy.originalEnemyData->tag_skill);
}
bool GameProcess::CheckEnemySkill_Tag(const Unit& unit, const OriginalGameData_EnemySkill& skillData)
{
    return CheckEnemySkill_Tag(unit, skillData.targetTag);
}
bool GameProcess::CheckEnemySkill_Tag(const Enemy& enemy, const OriginalGameData_EnemySkill& skillData)
{
    return CheckEnemySkill_Tag(enemy, skillData.targetTag);
}
