#include "battle/GameProcess.h"
#include "battle/SortInPlace.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "units/UnitSkill.h"

#include <algorithm>
#include <iterator>

// When a soldier uses a skill, and on whom.

using Condition = eUnitSkill_ConditionType;
using Target = eUnitSkill_TargetType;
using Target2 = eUnitSkill_TargetType2;

void Unit::ProcessUnitSkill()
{
    if (!Battle().pause())
        for (Skill& skill : UnitSkillList)
            skill.coolTime = std::max(skill.coolTime - DeltaTime(), 0.0f);
    if (isStun() || isKnockBack() || isHook() || stop || backAction || requestKill)
        return;
    for (Skill& skill : UnitSkillList)
    {
        if (skill.remainCount <= 0 || skill.coolTime > 0 || skill.isPrepared || !IsDue(*skill.data))
            continue;
        SpendHits(*skill.data);
        if (skill.data->delayTime_Process() > 0)
            StartRoutine(coProcessUnitSkill2AndWaitTime(skill.data->delayTime_Process(), &skill));
        else
            ProcessUnitSkill2(skill);
    }
    unitskillCheck_PrevHP = hp; // from where the next wounds take him: those of a push count after it
}

// The hits that a skill waits for; null: it waits for something else
static int UnitMemory::*HitsFor(Condition condition)
{
    switch (condition)
    {
    case Condition::HIT:
        return &UnitMemory::unitskillCheck_hitCount;
    case Condition::HIT_ONLYSHIELDSTATUS:
        return &UnitMemory::unitskillCheck_hitCount_OnlyShieldStatus;
    case Condition::HIT_NOTSHILESTATUS:
        return &UnitMemory::unitskillCheck_hitCount_NotShieldStatus;
    case Condition::HITANDARROW:
        return &UnitMemory::unitskillCheck_hitAndArrowCount;
    case Condition::HITANDARROW_ONLYSHIELDSTATUS:
        return &UnitMemory::unitskillCheck_hitAndArrowCount_OnlyShieldStatus;
    case Condition::HITANDARROW_NOTSHILESTATUS:
        return &UnitMemory::unitskillCheck_hitAndArrowCount_NotShieldStatus;
    default:
        return nullptr;
    }
}

// The damage that a skill waits for
float Unit::DamageFor(const UserData_UnitSkill& data) const
{
    if (data.coditionType() == Condition::DAMAGE)
        return data.coditionVal();
    return data.coditionType() == Condition::DAMAGE2 ? data.coditionVal() * static_cast<float>(maxHP()) : 0;
}

// What a skill waited for counts once.
void Unit::SpendHits(const UserData_UnitSkill& data)
{
    if (const auto hits = HitsFor(data.coditionType()))
        this->*hits = 0;
    unitskillCheck_damage -= static_cast<int>(DamageFor(data));
}

// Whether its condition has come
bool Unit::IsDue(const UserData_UnitSkill& data) const
{
    const Condition condition = data.coditionType();
    const float value = data.coditionVal();
    auto enough = [value](int count) { return value <= static_cast<float>(count); };
    if (const auto hits = HitsFor(condition))
        return enough(this->*hits);
    switch (condition)
    {
    case Condition::CHECKENEMY_STUN:
        return CheckEnemyStun && enough(Battle().UnitSkill_CheckStatusDict[condition]);
    case Condition::CHECKENEMY_FIRE:
        return CheckEnemyStatusEffect_Fire && enough(Battle().UnitSkill_CheckStatusDict[condition]);
    case Condition::CHECK_WARNIGUNIT:
        return CheckUnitWarning && enough(Battle().UnitSkill_CheckStatusDict[condition]);
    case Condition::STARTBATTLE:
        return true;
    case Condition::CHECK_WARNINGME:
    case Condition::CHECK_WARNING_ME:
        return warningView();
    case Condition::FIRST_SHIELD:
        return state == eUnitState_Type::SHIELD;
    case Condition::FIRST_RUSH:
        return state == eUnitState_Type::RUSH;
    case Condition::DAMAGE:
    case Condition::DAMAGE2:
        return DamageFor(data) <= static_cast<float>(unitskillCheck_damage);
    case Condition::CHECK_DAMAGE_MYHP: {
        const float limit = value * static_cast<float>(maxHP());
        return limit < static_cast<float>(unitskillCheck_PrevHP) && limit >= static_cast<float>(hp);
    }
    case Condition::USERORDER_SHIELD:
        return CheckUserOrderShield;
    case Condition::USERORDER_ATTACK:
        return CheckUserOrderAttack;
    default:
        return false;
    }
}

// It waits on while the battle stands still, and is dropped when he falls or the battle ends.
Routine Unit::coProcessUnitSkill2AndWaitTime(float time, Skill* skill)
{
    skill->isPrepared = true;
    while (time > 0)
    {
        if (hp <= 0 || Battle().viewEndDirection)
            co_return;
        co_await NextFrame();
        time -= Battle().pause() ? 0 : DeltaTime();
    }
    ProcessUnitSkill2(*skill);
    skill->isPrepared = false;
}

// --- On whom

namespace {

enum class Foes { None, All, Fitting, Last, Target };

// Those whom the skill is for
Foes FoesOf(Target target)
{
    switch (target)
    {
    case Target::ENEMY_ALL:
    case Target::ENEMY_FAR:
    case Target::ENEMY_NEAR:
        return Foes::All;
    case Target::ENEMY_CHECKALL:
    case Target::ENEMY_CHECKALL_FAR:
    case Target::ENEMY_CHECKALL_NEAR:
        return Foes::Fitting;
    case Target::ENEMY_CHECKLAST:
        return Foes::Last;
    case Target::ENEMY_LASTTARGET:
        return Foes::Target;
    default:
        return Foes::None;
    }
}

// Those to whom a skill for soldiers refers
Foes FoesOf(Target2 target)
{
    switch (target)
    {
    case Target2::ENEMY_FAR:
    case Target2::ENEMY_NEAR:
        return Foes::All;
    case Target2::ENEMY_CHECKALL_FAR:
    case Target2::ENEMY_CHECKALL_NEAR:
        return Foes::Fitting;
    case Target2::ENEMY_LASTTARGET:
        return Foes::Target;
    case Target2::NONE:
        break;
    }
    return Foes::None;
}

bool Fits(const Enemy& enemy, Condition condition)
{
    if (condition == Condition::CHECKENEMY_FIRE)
        return enemy.isStatusEffect(eStatusEffect::FIRE);
    if (condition == Condition::CHECKENEMY_STUN)
        return enemy.isStun();
    return condition != Condition::CHECK_WARNIGUNIT;
}

} // namespace

FoeOrder OrderOfFoes(const UserData_UnitSkill& data)
{
    const Target who = data.targetType();
    const Target2 reference = data.targetType2();
    if (who == Target::ENEMY_FAR || who == Target::ENEMY_CHECKALL_FAR || reference == Target2::ENEMY_FAR ||
        reference == Target2::ENEMY_CHECKALL_FAR)
        return FoeOrder::FarthestFirst;
    if (who == Target::ENEMY_NEAR || who == Target::ENEMY_CHECKALL_NEAR || reference == Target2::ENEMY_NEAR ||
        reference == Target2::ENEMY_CHECKALL_NEAR)
        return FoeOrder::NearestFirst;
    return FoeOrder::AsTheyAre;
}

void Unit::SortByDistance(std::vector<Enemy*>& enemies, bool farFirst) const
{
    const Vec3 here = object->LocalPosition();
    SortInPlace(enemies, [&](const Enemy* a, const Enemy* b) {
        const float x = a->GetSqrMagnitude(here), y = b->GetSqrMagnitude(here);
        return farFirst ? x > y : x < y;
    });
}

// What would reach nobody is kept for later.
void Unit::ProcessUnitSkill2(Skill& skill)
{
    static std::vector<Enemy*> enemies; // one for all: skills are used one after the other
    static std::vector<Unit*> units;
    const UserData_UnitSkill& data = *skill.data;
    ListEnemies(data, enemies);
    SortByDistance(enemies, OrderOfFoes(data) == FoeOrder::FarthestFirst);
    if (FoesOf(data.targetType()) == Foes::None)
    {
        ListUnits(data, units);
        if (units.empty())
            return;
        ExecuteUnitSkill_Unit(skill, units, enemies.empty() ? nullptr : enemies.front());
    }
    else if (enemies.empty())
        return;
    else
        ExecuteUnitSkill_Enemy(skill, enemies);
    skill.coolTime = data.waitCoolTime() + data.delayTime1() + data.delayTime2();
}

void Unit::ListEnemies(const UserData_UnitSkill& data, std::vector<Enemy*>& enemies) const
{
    const Condition condition = data.coditionType();
    const Foes direct = FoesOf(data.targetType()), foes = direct == Foes::None ? FoesOf(data.targetType2()) : direct;
    enemies.clear();
    auto add = [&](const Ref<Enemy>& enemy) {
        if (enemy && enemy->hp > 0 && enemy->object->IsActive())
            enemies.push_back(enemy.Get());
    };
    if (foes == Foes::All || foes == Foes::Fitting)
        std::ranges::copy_if(Battle().enemyList, std::back_inserter(enemies), [&](const Enemy* enemy) {
            return enemy->hp > 0 && !enemy->spawnScreenOut && (foes == Foes::All || Fits(*enemy, condition));
        });
    else if (foes == Foes::Target)
        add(target);
    else if (foes == Foes::Last && condition == Condition::CHECKENEMY_FIRE)
        add(Enemy::LastFireEnemy);
    else if (foes == Foes::Last && condition == Condition::CHECKENEMY_STUN)
        add(Enemy::LastStunEnemy);
    else if (foes == Foes::Last && (condition == Condition::HIT || condition == Condition::HIT_ONLYSHIELDSTATUS ||
                                    condition == Condition::HIT_NOTSHILESTATUS))
        add(LastAtacker);
}

void Unit::ListUnits(const UserData_UnitSkill& data, std::vector<Unit*>& units)
{
    const Target who = data.targetType();
    const bool fromDanger = data.coditionType() == Condition::CHECK_WARNIGUNIT;
    units.clear();
    if (who == Target::THIS)
        units.push_back(this);
    if (who == Target::UNIT_CHECKLAST && fromDanger && LastWarningUnit && LastWarningUnit->hp > 0)
        units.push_back(LastWarningUnit.Get());
    if (who == Target::NONE || who == Target::THIS || who == Target::UNIT_CHECKLAST)
        return;
    std::ranges::copy_if(Battle().battleUnitList, std::back_inserter(units), [&](const Unit* unit) {
        return unit->hp > 0 && unit->originalUnitData->ableUnitSkilTarget &&
               (who != Target::UNIT_CHECKALL_ARCHERONLY || unit->type() == eUnit_Type::ARCHER) &&
               (who != Target::UNIT_CHECKALL_MILITIAONLY || unit->type() == eUnit_Type::MILITIA) &&
               (who == Target::US || !fromDanger || unit->warningView());
    });
}
