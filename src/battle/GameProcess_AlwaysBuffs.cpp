#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

#include <algorithm>

// Buffs that an enemy's skill keeps on one whole side: whoever comes later gets them too.

void GameProcess::AddAlwaysEnemyBuffInSkill(Enemy& caster, const TableRow<OriginalGameData_EnemySkill>& skillData,
                                            float actionTime)
{
    const bool forEnemies = skillData->targetType == eEnemySkill_TargetType::ENEMY_ALLANDNEWSPAWN;
    if (!forEnemies && skillData->targetType != eEnemySkill_TargetType::UNIT_ALLANDNEWSPAWN)
        return;
    const GameDataManager& data = GameDataManager::Instance();
    for (std::size_t i = 0; i < skillData->buffs.size(); ++i)
    {
        PlayData_AlwaysEnemyBuff buff;
        buff.caster = &caster;
        buff.target_Enemy = forEnemies;
        buff.skillData = skillData;
        if (forEnemies)
            buff.enemyBuffData = data.GetEnemyBuff(skillData->buffs[i], true);
        else
            buff.unitBuffData = data.GetUnitBuffData(skillData->buffs[i], true);
        buff.buffTime = i < skillData->bufftimes.size() ? skillData->bufftimes[i] : actionTime;
        alwaysEnemyBuffList.push_back(std::move(buff));
    }
}

// What they have given stays.
void GameProcess::ForgetBuffsOfTheDead()
{
    std::erase_if(alwaysEnemyBuffList, [](const auto& buff) { return !buff.caster || buff.caster->hp <= 0; });
}

void GameProcess::ProcessAlwaysEnemyBuff_Unit(Unit& unit)
{
    for (const PlayData_AlwaysEnemyBuff& buff : alwaysEnemyBuffList)
        if (buff.unitBuffData && CheckEnemySkill_Tag(unit, *buff.skillData))
            unit.AddBuff(buff.unitBuffData->id, buff.buffTime, nullptr, buff.caster.Get(), nullptr, false);
}

void GameProcess::ProcessAlwaysEnemyBuff_Enemy(Enemy& enemy)
{
    for (const PlayData_AlwaysEnemyBuff& buff : alwaysEnemyBuffList)
        if (buff.enemyBuffData && CheckEnemySkill_Tag(enemy, *buff.skillData))
            enemy.AddBuff(nullptr, buff.caster.Get(), buff.enemyBuffData->id, buff.buffTime);
}

// --- Whom a skill is meant for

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
