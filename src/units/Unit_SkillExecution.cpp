#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Label.h"
#include "framework/SpriteRange.h"
#include "projectiles/Arrow.h"
#include "projectiles/HitValues.h"
#include "units/Blow.h"
#include "units/Healing.h"
#include "units/UnitSkill.h"

#include <algorithm>
#include <span>

// What a soldier's skill does to those whom he has chosen.

using Timing = eUnitSkill_ExecuteTiming;

namespace {

// Those who are still there when a delay is over
template <class Actor>
class Chosen
{
public:
    explicit Chosen(const std::vector<Actor*>& actors) : refs(actors.begin(), actors.end()) {}
    std::vector<Actor*> Left() const
    {
        std::vector<Actor*> left;
        for (const Ref<Actor>& ref : refs)
            if (ref)
                left.push_back(ref.Get());
        return left;
    }

private:
    std::vector<Ref<Actor>> refs;
};

template <class Actor>
std::span<Actor* const> FirstOf(const std::vector<Actor*>& actors, int most)
{
    return {actors.data(), std::min(actors.size(), static_cast<std::size_t>(std::max(most, 0)))};
}

} // namespace

void Unit::ExecuteUnitSkill_Enemy(Skill& skill, std::vector<Enemy*>& enemies)
{
    const float wait = BeginSkill(skill, 1);
    if (wait <= 0)
        return HitEnemies(skill, enemies);
    Battle().CallInBattle(
        wait,
        [this, &skill, chosen = Chosen(enemies)] {
            std::vector<Enemy*> left = chosen.Left();
            HitEnemies(skill, left);
        },
        object);
}

void Unit::ExecuteUnitSkill_Unit(Skill& skill, const std::vector<Unit*>& units, Enemy* enemy)
{
    const float wait = BeginSkill(skill, originalUnitData->anim_ReadySkillTimeScale);
    PlaySkillSounds(skill);
    if (wait <= 0)
        return HelpUnits(skill, units, enemy);
    Battle().CallInBattle(
        wait,
        [this, &skill, chosen = Chosen(units), foe = Ref<Enemy>(enemy)] { HelpUnits(skill, chosen.Left(), foe.Get()); },
        object);
}

// Takes a use and lets him get ready. Returns how long that takes. He strikes no blows meanwhile, if the skill says so.
float Unit::BeginSkill(Skill& skill, float readySpeed)
{
    const UserData_UnitSkill& data = *skill.data;
    if (skill.remainCount != kNoLimit)
        --skill.remainCount;
    waitExecuteSkill = true;
    if (data.executeTiming() != Timing::DIRECT)
        attackTime = kNotSet;
    const bool isBlow = data.executeTiming() == Timing::NORMALATTACK;
    const float beforeText = isBlow ? 0 : data.delayTime1(), total = isBlow ? 0 : beforeText + data.delayTime2();

    constexpr float kComes = 0.3f, kGoes = 0.6f;
    auto showText = [this, text = &data.floatingText(), stays = data.delayTime2()] {
        label_FloatingText2->object->SetLocalPosition(AboveHealthBar(label_FloatingTextPos2));
        label_FloatingText2->SetAlpha(1); // can be read at once: it soon goes
        FlashText(*label_FloatingText2, *text, kComes, stays, kGoes);
    };
    if (!data.floatingText().empty() && beforeText > 0)
        Battle().CallInBattle(beforeText, showText, object);
    else if (!data.floatingText().empty())
        showText();

    if (total > 0 && !originalUnitStateData->animSkinName.empty() && !originalUnitData->anim_SkillReady.empty())
        Battle().CallInBattle(
            std::max(total - originalUnitData->anim_SkillTiming, 0.0f),
            [this, readySpeed] { SetAnim_SkillReady(readySpeed); }, object);
    return total;
}

void Unit::EndSkill(Skill& skill)
{
    if (skill.data->executeTiming() != Timing::DIRECT)
        attackTime = 0;
    if (skill.remainCountWithDelay != kNoLimit)
        --skill.remainCountWithDelay;
    areAttachmentsOld = true;
    const std::vector<std::string>& effect = skill.data->viewEffect_ExecuteUnitSkill();
    if (effect.size() >= 2)
        ShowEffect(effect[0], effect[1], nullptr);
}

void Unit::PlaySkillSounds(const Skill& skill)
{
    Battle().PlaySound(skill.data->originalData->sound_start);
    Battle().PlaySound(skill.data->originalData->sound_start2);
}

// --- Soldiers: health and buffs

void Unit::HelpUnits(Skill& skill, const std::vector<Unit*>& units, Enemy* enemy)
{
    const UserData_UnitSkill& data = *skill.data;
    waitExecuteSkill = false;
    if (data.projectilePrefab().empty())
        for (Unit* unit : FirstOf(units, data.targetMaxCount()))
        {
            Heal(*unit, data.heal(), data.heal2());
            for (std::size_t i = 0; i < std::min(data.buffs().size(), data.bufftimes().size()); ++i)
                unit->AddBuff(data.buffs()[i], data.bufftimes()[i], this, nullptr, enemy,
                              data.buffs()[i] == data.viewbufftime());
        }
    EndSkill(skill);
}

// --- Foes: blows, or shots

void Unit::HitEnemies(Skill& skill, std::vector<Enemy*>& enemies)
{
    const UserData_UnitSkill& data = *skill.data;
    waitExecuteSkill = false;
    std::erase_if(enemies, [](const Enemy* enemy) { return enemy->hp <= 0; });
    if (data.projectilePrefab().empty())
        for (Enemy* enemy : FirstOf(enemies, data.targetMaxCount()))
            HitWithSkill(data, *enemy);
    else
        ShootWithSkill(data, enemies);
    EndSkill(skill);
    PlaySkillSounds(skill);
}

void Unit::HitWithSkill(const UserData_UnitSkill& data, Enemy& middle)
{
    const Vec3 here = object->LocalPosition();
    auto hit = [&](Enemy& enemy, const Blow& blow) {
        blow.Land(enemy, here);
        for (std::size_t i = 0; i < std::min(data.buffs().size(), data.bufftimes().size()); ++i)
            enemy.AddBuff(nullptr, this, data.buffs()[i], data.bufftimes()[i]);
    };
    const HitValues values = ValuesOfSkill(data);
    hit(middle, values.OnTarget());
    if (data.splashAngle() <= 0 || data.splashRadius() <= 0)
        return;

    const float direction = DirectionTo(here, middle.object->LocalPosition());
    ShowSkillFan(data, direction);
    for (Enemy* enemy : Battle().enemyList)
        if (enemy != &middle && enemy->GetDistance(here) <= data.splashRadius() &&
            IsWithin(data.splashAngle(), DirectionTo(here, enemy->object->LocalPosition()), direction))
            hit(*enemy, values.OnOthers());
}

void Unit::ShowSkillFan(const UserData_UnitSkill& data, float direction)
{
    const Colour colour = Colour::Parse(data.splashColor()).value_or(Colour::clear);
    SpriteRange* fan = Battle().ShowCircle(object->Parent(), object->LocalPosition(), data.splashRadius(), colour);
    if (!fan)
        return;
    fan->SetFill(data.splashAngle() / 360);
    fan->object->SetLocalRotation(-data.splashAngle() / 2 - direction);
}

void Unit::ShootWithSkill(const UserData_UnitSkill& data, std::vector<Enemy*>& enemies)
{
    const FoeOrder order = OrderOfFoes(data);
    if (order != FoeOrder::AsTheyAre)
        SortByDistance(enemies, order == FoeOrder::FarthestFirst); // they have moved while he got ready

    const OriginalGameData_UnitSkill& row = *data.originalData;
    const HitValues values = ValuesOfSkill(data);
    for (Enemy* enemy : FirstOf(enemies, data.targetMaxCount()))
    {
        Arrow* arrow =
            Battle().CreateProjectile(data.projectilePrefab(), data.guidedProjectile(), *this, *enemy, values);
        if (!arrow)
            continue;
        if (int lightnings = row.value_callLighting.GetValueI(); lightnings > 0)
            arrow->SetCallLightning(lightnings, row.callLightingCount_onlyRange, true);
        if (row.sound_projectile_hits.empty())
            continue;
        arrow->sound_hits = row.sound_projectile_hits;
        arrow->selectShieldSoundIdx = row.sound_projectile_selectShieldSound;
        arrow->attackSoundOption = row.sound_projectile_attackSoundOption;
    }
}
