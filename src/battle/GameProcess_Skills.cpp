#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/Arrow.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "units/Healing.h"
#include "units/Unit.h"

#include <algorithm>

// The player's skills: potions for the whole field, and magic arrows that his archers shoot.

namespace {

bool IsArcher(const Unit& unit, eUnit_Type type)
{
    return unit.hp > 0 && unit.type() == type && unit.originalUnitData->ableArrowSkill && !unit.backAction;
}

bool IsHeld(const Unit& unit) { return unit.isStun() || unit.isKnockBack(); }

// What was paid for is seen to hit: his own target, or the nearest in the picture. Nobody wastes one on a foe who
// hasn't come into view yet.
Enemy* Aim(const Unit& unit, const std::vector<Enemy*>& enemies)
{
    Enemy* own = unit.target.Get();
    if (!own || own->IsInPicture())
        return own;
    const Vec3 here = unit.object->LocalPosition();
    auto distance = [here](const Enemy* enemy) {
        return enemy->hp > 0 && enemy->IsInPicture() ? enemy->GetDistance(here) : kFarthest;
    };
    const auto nearest = std::ranges::min_element(enemies, {}, distance);
    if (nearest != enemies.end() && distance(*nearest) < kFarthest)
        return *nearest;
    return own->spawnScreenOut ? nullptr : own;
}

bool CanShoot(const Unit& unit, eUnit_Type type, const std::vector<Enemy*>& enemies)
{
    return IsArcher(unit, type) && !IsHeld(unit) && Aim(unit, enemies);
}

} // namespace

// --- Choosing

bool GameProcess::ReadyUseSkill(std::shared_ptr<UserData_Skill> skill)
{
    const bool isCancelled = skill && readySkillData && readySkillData->key() == skill->key();
    if (isCancelled)
        readySkillData = nullptr;
    else if (skill)
        readySkillData = skill;
    if (readySkillData && readySkillData->range() == kFarthest)
        return UseSkill({0, 0});
    ShowSkillReady();
    return true;
}

void GameProcess::ShowSkillReady()
{
    if (!label_skillReady)
        return;
    label_skillReady->object->SetActive(readySkillData != nullptr);
    if (!readySkillData)
        return;
    const GameDataManager& data = GameDataManager::Instance();
    const std::string text = data.GetLanguageText("text_skill_ready", false, true);
    label_skillReady->SetText(
        Format(text.empty() ? "[{0}]을 사용할 지점 정해" : text, data.CheckAndSetLanguageStr(readySkillData->name())));
}

// --- Use

bool GameProcess::UseSkill(Vec2 targetPos)
{
    const std::shared_ptr<UserData_Skill> skill = std::exchange(readySkillData, nullptr);
    ShowSkillReady();
    if (!skill || IsDecided())
        return false;
    const eUnit_Type shooters = skill->casterUnitType();
    if (shooters != eUnit_Type::ALL &&
        std::ranges::none_of(battleUnitList, [&](const Unit* unit) { return CanShoot(*unit, shooters, enemyList); }))
        return false;
    if (shooters == eUnit_Type::ALL && HelpsNobody(*skill, battleUnitList_all))
        return false;

    SpendSkill(*skill);
    PlaySound(skill->originalData->sound_starts);
    if (shooters == eUnit_Type::ALL)
        UseOnField(*skill, targetPos);
    else
        ShootSkillArrows(*skill);
    return true;
}

std::string_view GameProcess::WhyNobodyShoots() const
{
    const auto isArcher = [](const Unit* unit) { return IsArcher(*unit, eUnit_Type::ARCHER); };
    if (std::ranges::none_of(battleUnitList, isArcher))
        return "text_refusal_no_archer";
    const auto isHeld = [&](const Unit* unit) { return !isArcher(unit) || IsHeld(*unit); };
    return std::ranges::all_of(battleUnitList, isHeld) ? "text_refusal_archers_held" : "text_refusal_no_foe";
}

void GameProcess::SpendSkill(const UserData_Skill& skill)
{
    const std::string& id = skill.id();
    Run().skillFirstUseDict[id] = false;
    Run().skillWaitTimeDict[id] = skill.coolTime();
    useArrow_Fire += id == kFireArrowSkill;
    useArrowThunder += id == kThunderArrowSkill;

    if (id == kPotionSkill)
        Run().SetPotion(Run().potion() - 1);
    else if (playerData().shareSkill2Count && (id == kFireArrowSkill || id == kThunderArrowSkill))
        Run().SetArrow_thunder(Run().arrow_thunder() - 1);
    else if (int& left = Run().skillRemainCountDict[id]; left != kNoLimit)
        --left;
}

// --- On all within reach of a place

void GameProcess::UseOnField(const UserData_Skill& skill, Vec2 targetPos)
{
    const bool ignoreArmor = skill.ignoreArmor();
    auto isReached = [&](const auto& fighter) { return fighter.GetDistance(targetPos) <= skill.range(); };
    auto heal = [&](auto& fighter) { return Heal(fighter, skill.heal(), skill.heal2()); };
    if (skill.enemyTarget())
    {
        for (Enemy* enemy : enemyList)
            if (isReached(*enemy))
            {
                if (skill.damage() > 0)
                    enemy->SetDamage(skill.damage(), skill.ignoreStatusEffectDamage_Status(), ignoreArmor);
                heal(*enemy);
            }
        return;
    }
    for (Unit* unit : battleUnitList)
        if (isReached(*unit))
        {
            if (skill.damage() > 0)
                LogUnitDamage(nullptr, unit->SetDamage(skill.damage(), nullptr, ignoreArmor), *unit);
            if (heal(*unit))
                unit->ShowEffect("head", "effect_heal", nullptr);
        }
    for (Unit* unit : battleUnitList_all) // also those who have fled
        if (unit->place == eUnitPlace::LEFT && isReached(*unit))
            heal(*unit);
}

// --- Magic arrows. Of a volley that calls lightning, the one with the farthest way calls for all.

void GameProcess::ShootSkillArrows(const UserData_Skill& skill)
{
    const int lightnings = skill.value_callLighting().GetValueI();
    if (lightnings > 0)
        ResetTargetLightning();
    const HitValues values = ValuesOfSkill(skill);
    Arrow* last = nullptr;
    float longest = -1;
    for (Unit* unit : battleUnitList)
    {
        if (!CanShoot(*unit, skill.casterUnitType(), enemyList))
            continue;
        unit->target = Aim(*unit, enemyList);
        Arrow* arrow = unit->ExcuteArrowSkill(skill.projectilePrefab(), skill.guidedProjectile(), values, true);
        if (!arrow)
            continue;
        DressSkillArrow(*arrow, skill, lightnings);
        if (const Enemy* target = arrow->target_Enemy.Get())
        {
            arrow->SetTargetLock(target->object->LocalPosition());
            if (const float way = target->GetDistance(arrow->object->LocalPosition()); way > longest)
            {
                longest = way;
                last = arrow;
            }
        }
        CheckAndProcessAbsorbArrow(*arrow);
    }
    if (last && lightnings > 0)
        last->lastCallLighting = true;
}

void GameProcess::DressSkillArrow(Arrow& arrow, const UserData_Skill& skill, int lightnings)
{
    const OriginalGameData_Skill& row = *skill.originalData;
    if (!row.sound_hits.empty())
    {
        arrow.sound_hits = row.sound_hits;
        arrow.attackSoundOption = eAttackSoundOption::ONLYATTACK_SOUND;
    }
    arrow.SetTrail(Run().GetUpgradeLv(row.addTrail_Condition_Upgrade) > 0);
    arrow.skillArrow = arrow.target_Enemy.Get() != nullptr;
    arrow.skillArrow_Fire = arrow.skillArrow && skill.id() == kFireArrowSkill;
    arrow.skillArrow_Thunder = arrow.skillArrow && skill.id() == kThunderArrowSkill;
    arrow.callLightingCount = std::max(lightnings, 0);
}
