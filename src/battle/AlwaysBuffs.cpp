#include "battle/AlwaysBuffs.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

void AlwaysBuffs::Add(Enemy& caster, const TableRow<OriginalGameData_EnemySkill>& skill, float actionTime)
{
    const bool forEnemies = skill->targetType == eEnemySkill_TargetType::ENEMY_ALLANDNEWSPAWN;
    if (!forEnemies && skill->targetType != eEnemySkill_TargetType::UNIT_ALLANDNEWSPAWN)
        return;
    const GameDataManager& data = GameDataManager::Instance();
    for (std::size_t i = 0; i < skill->buffs.size(); ++i)
    {
        PlayData_AlwaysEnemyBuff buff;
        buff.caster = &caster;
        buff.target_Enemy = forEnemies;
        buff.skillData = skill;
        if (forEnemies)
            buff.enemyBuffData = data.GetEnemyBuff(skill->buffs[i], true);
        else
            buff.unitBuffData = data.GetUnitBuffData(skill->buffs[i], true);
        buff.buffTime = i < skill->bufftimes.size() ? skill->bufftimes[i] : actionTime;
        alwaysEnemyBuffList.push_back(std::move(buff));
    }
}

static bool LastsNoMore(const PlayData_AlwaysEnemyBuff& buff) { return !buff.caster || buff.caster->hp <= 0; }

void AlwaysBuffs::ForgetTheDead() { std::erase_if(alwaysEnemyBuffList, LastsNoMore); }

void AlwaysBuffs::GiveTo(Unit& newcomer) const
{
    for (const PlayData_AlwaysEnemyBuff& buff : alwaysEnemyBuffList)
        if (buff.unitBuffData && !LastsNoMore(buff) && GameProcess::CheckEnemySkill_Tag(newcomer, *buff.skillData))
            newcomer.AddBuff(buff.unitBuffData->id, buff.buffTime, nullptr, buff.caster.Get());
}

void AlwaysBuffs::GiveTo(Enemy& newcomer) const
{
    for (const PlayData_AlwaysEnemyBuff& buff : alwaysEnemyBuffList)
        if (buff.enemyBuffData && !LastsNoMore(buff) && GameProcess::CheckEnemySkill_Tag(newcomer, *buff.skillData))
            newcomer.AddBuff(nullptr, buff.caster.Get(), buff.enemyBuffData->id, buff.buffTime);
}
