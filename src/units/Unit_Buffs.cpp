#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Label.h"
#include "framework/BuffParticleParent.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/Unit.h"

#include <algorithm>

using Buff = PlayData_UnitBuff;

void Unit::AddBuff(std::string_view id, float time, Unit* caster_unit, Enemy* caster_enemy, Enemy* buffTarget,
                   bool viewRemainTime)
{
    auto row = GameDataManager::Instance().GetUnitBuffData(id, true);
    if (!row)
        return;
    const float seconds = time == 0 ? kEndless : time;
    // What nobody cast hangs on the soldier himself. A caster who fell may be back in his pool, where he reads as none.
    Unit* const holder = caster_unit || caster_enemy ? caster_unit : this;
    UnitBuffList.push_back({.parent_unit = holder,
                            .parent_enemy = caster_enemy,
                            .remainTime = seconds,
                            .remainStarTime = seconds,
                            .target = buffTarget,
                            .conditionState = row->conditionUnitState,
                            .id = std::string(id),
                            .originalData = row,
                            .viewRemainTime = viewRemainTime});
    areAttachmentsOld |= !row->showAttachmentsSlot.empty();
    ShowNewBuff(*row, caster_unit == this);
    RefreshBuffAlwaysText();
}

void Unit::ShowNewBuff(const OriginalGameData_UnitBuff& row, bool isOwn)
{
    constexpr float kComes = 0.3f, kStays = 0.9f, kGoes = 0.6f;
    const std::string& text = isOwn ? row.text : row.text_Child;
    if (!text.empty())
        FlashText(isOwn ? *label_LeaderText : *label_FollowText, text, kComes, kStays, kGoes);
    if (row.viewEffect_ExecuteUnitSkill.size() >= 2)
        ShowEffect(ToLower(row.viewEffect_ExecuteUnitSkill[0]), row.viewEffect_ExecuteUnitSkill[1], nullptr);
    for (const std::string& name : row.viewEffectGameObjectTypes)
    {
        ParticleSystem& particles = ParticlesOfBuff(name);
        particles.object->SetActive(true);
        particles.Play();
    }
}

// What plays about him as long as he has the buff; made when it is first wanted.
ParticleSystem& Unit::ParticlesOfBuff(const std::string& name)
{
    std::vector<ParticleSystem*>& known = buffParticleParent->buffParticleList;
    auto found = std::ranges::find_if(known, [&](const auto* particles) { return particles->object->Name() == name; });
    if (found != known.end())
        return **found;
    ParticleSystem& made = Object::Create(name, buffParticleParent->object)->Add<ParticleSystem>();
    made.SetRecipe(name);
    made.SetSortingOrder(anim2->SortingOrder() + 2);
    known.push_back(&made);
    return made;
}

void Unit::AddBuffByProjectile(Unit* caster_unit, Enemy* caster_enemy, const std::vector<std::string>& normal,
                               const std::vector<float>& normalTimes, const std::vector<std::string>& rush,
                               const std::vector<float>& rushTimes, const std::vector<std::string>& shield,
                               const std::vector<float>& shieldTimes)
{
    using enum eUnitState_Type;
    auto add = [&](const std::vector<std::string>& ids, const std::vector<float>& times) {
        for (std::size_t i = 0; i < std::min(ids.size(), times.size()); ++i)
            AddBuff(ids[i], times[i], caster_unit, caster_enemy);
    };
    if (state == DEFAULT || state == DEFAULT_NEARBY)
        add(normal, normalTimes);
    else if (state == SHIELD)
        add(shield, shieldTimes);
    else if (state == RUSH)
        add(rush, rushTimes);
}

// --- Their course. Stats are folded anew in every step, in the order in which the buffs came.

void Unit::ProcessBuff()
{
    static_cast<UnitBuffValues&>(*this) = {};
    unitBuff_viewEffect_Unit_ByHitEnemy.clear();
    bool passesThroughOthers = false;
    const float passed = Battle().pause() ? 0 : DeltaTime();
    for (std::size_t i = 0; i < UnitBuffList.size();)
    {
        Buff& buff = UnitBuffList[i];
        buff.remainTime -= passed;
        if (IsOver(buff))
        {
            RemoveBuff(i);
            continue;
        }
        if (buff.conditionState == eUnitState_Type::ALL || buff.conditionState == state)
            FoldBuff(*buff.originalData, passesThroughOthers);
        ++i;
    }
    SetIgnoreOtherUnitHit(passesThroughOthers);
}

bool Unit::IsOver(const Buff& buff)
{
    const OriginalGameData_UnitBuff& row = *buff.originalData;
    const bool casterLives =
        (buff.parent_enemy && buff.parent_enemy->hp > 0) || (buff.parent_unit && buff.parent_unit->hp > 0);
    return buff.remainTime <= 0 || (row.endCondition_ParentDead && !casterLives) ||
           (row.endCondition_HitTarget && (!buff.target || buff.target->hp <= 0));
}

void Unit::RemoveBuff(std::size_t place)
{
    const auto row = UnitBuffList[place].originalData;
    UnitBuffList.erase(UnitBuffList.begin() + static_cast<std::ptrdiff_t>(place));
    for (const std::string& name : row->viewEffectGameObjectTypes)
        ParticlesOfBuff(name).Stop();
    RequestSetState_UserOrder |= row->changeState != eUnitState_Type::NONE;
    if (!row->showAttachmentsSlot.empty())
        SetSkeleton_SetSlotsToSetupPose();
    if (row->killUnitEndBuff)
        Die();
    RefreshBuffAlwaysText();
}

// His blow has reached a foe.
void Unit::EndBuffsByHit(const Enemy& enemy)
{
    const std::string& tag = enemy.originalEnemyData->enemyTag;
    EndBuffs([&](const Buff& buff) {
        const OriginalGameData_UnitBuff& row = *buff.originalData;
        return row.endCondition_Hit || (row.endCondition_HitTarget && buff.target == &enemy) ||
               (!tag.empty() && std::ranges::count(row.endConidition_HitEnemyTag, tag) > 0);
    });
}

// --- What they make him do

// The last of them that he can follow counts. He takes its stance once and stays in it.
void Unit::PostProcessBuff()
{
    if (backAction)
        return;
    auto forces = [this](const Buff& buff) { return HasState(buff.originalData->changeState); };
    const auto last = std::find_if(UnitBuffList.rbegin(), UnitBuffList.rend(), forces);
    if (last != UnitBuffList.rend() && Accepted(last->originalData->changeState) != state)
        SetState(last->originalData->changeState, false);
}

bool Unit::HasChangeRushState_Buff() const
{
    return !backAction && std::ranges::any_of(UnitBuffList, [](const Buff& buff) {
        return buff.originalData->changeState == eUnitState_Type::RUSH;
    });
}

void Unit::RefreshBuffAlwaysText()
{
    std::string text;
    for (const Buff& buff : UnitBuffList)
        if (const std::string& line = buff.originalData->alwaysText; !line.empty())
            text += (text.empty() ? "" : "\n") + GameDataManager::Instance().CheckAndSetLanguageStr(line);
    label_Text->SetText(text);
}
