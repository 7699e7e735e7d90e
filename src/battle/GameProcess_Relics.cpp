#include "battle/GameProcess.h"
#include "battle/hud/UISkills2Info.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/Common.h"
#include "framework/PooledEffect.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/UserDataManager.h"
#include "units/Healing.h"
#include "units/Unit.h"

#include <algorithm>

// What relics do in a battle: they call soldiers, give arrows back, open the retreat, buff soldiers, or have a skill on
// either side, whose values count as they are in the table.

namespace {

const std::vector<std::string>& GroupsOf(const Unit& unit) { return unit.originalUnitData->group_inRelic; }
const std::vector<std::string>& GroupsOf(const Enemy& enemy) { return enemy.originalEnemyData->group_inRelic; }

template <class Fighter>
bool IsMeantFor(const OriginalGameData_Relic& relic, const Fighter& fighter)
{
    const std::vector<std::string>& own = GroupsOf(fighter);
    return !relic.skillTargetGroups || std::ranges::find_first_of(own, *relic.skillTargetGroups) != own.end();
}

bool IsWithinReach(const Unit& unit) { return unit.hp > 0; }
bool IsWithinReach(const Enemy& enemy) { return enemy.hp > 0 && !enemy.spawnScreenOut; } // nobody sees him before

bool IsInPicture(const Unit&) { return true; }
bool IsInPicture(const Enemy& enemy) { return enemy.IsInPicture(); }

template <class Fighter>
bool CanReach(const OriginalGameData_Relic& relic, const Fighter& fighter)
{
    return IsWithinReach(fighter) && IsMeantFor(relic, fighter);
}

// A raised shield wards off stuns.
template <class Fighter>
bool Defends(const OriginalGameData_Relic& relic, const Fighter& fighter)
{
    return !relic.skillTarget_ignoreDefenceState && fighter.state == decltype(fighter.state)::SHIELD;
}

bool OnlyStuns(const OriginalGameData_Skill& skill)
{
    return skill.stunTime > 0 && skill.damage <= 0 && skill.knockBack <= 0 && skill.splashRadius <= 0 &&
           skill.statusEffect == eStatusEffect::NONE && !skill.resetShield && !skill.callDirectLighting;
}

// Whose shell or nature saves him from what it does besides the blow
bool Withstands(const Enemy& enemy, const OriginalGameData_Skill& skill)
{
    const OriginalGameData_Enemy& row = *enemy.originalEnemyData;
    const bool isShelled = enemy.mShellRemainCount > 0, burns = skill.statusEffect == eStatusEffect::FIRE;
    return (skill.stunTime > 0 && isShelled && row.shell_ignoreStun) ||
           (burns && ((isShelled && row.shell_ignoreFire) || enemy.fireTime_LastMul() == 0));
}
bool Withstands(const Unit&, const OriginalGameData_Skill&) { return false; }

template <class Fighter>
bool WithstandsAll(const OriginalGameData_Relic& relic, const Fighter& fighter)
{
    return !relic.skills.empty() && std::ranges::all_of(relic.skills, [&](const std::string& id) {
        const auto row = GameDataManager::Instance().GetSkillData(id, false);
        return row && (Withstands(fighter, *row) || (OnlyStuns(*row) && Defends(relic, fighter)));
    });
}

// It helps nobody who is whole.
bool OnlyHeals(const OriginalGameData_Relic& relic)
{
    return relic.unitBuffs.empty() && std::ranges::all_of(relic.skills, [](const std::string& id) {
               const auto row = GameDataManager::Instance().GetSkillData(id, false);
               return row && row->damage <= 0 && (row->heal > 0 || row->heal2 > 0);
           });
}

// Those of the right group, as many as it reaches, each by chance; first those on whom it tells, and of these the ones
// in the picture
template <class Fighter>
std::vector<Fighter*> Draw(const OriginalGameData_Relic& relic, std::vector<Fighter*> fighters)
{
    std::erase_if(fighters, [&](const Fighter* fighter) { return !CanReach(relic, *fighter); });
    Common::ShuffleList(fighters);
    std::ranges::stable_partition(fighters, [](const Fighter* fighter) { return IsInPicture(*fighter); });
    std::ranges::stable_partition(fighters, [&](const Fighter* fighter) { return !WithstandsAll(relic, *fighter); });
    if (relic.skillTargetMaxCount > 0)
        fighters.resize(std::min(fighters.size(), static_cast<std::size_t>(relic.skillTargetMaxCount)));
    const float chance = relic.skillTaragetExeucteProb;
    std::erase_if(fighters, [=](const Fighter*) { return chance > 0 && RandomFloat(0, 1) > chance; });
    return fighters;
}

// One use of a relic's skill
class RelicSkill
{
public:
    RelicSkill(GameProcess& battle, const OriginalGameData_Relic& relic, const OriginalGameData_Skill& skill)
        : battle(battle), relic(relic), skill(skill)
    {}

    void Reach(Unit& unit) const;
    void Reach(Enemy& enemy) const;

private:
    void Strike(Unit& unit) const;
    void Strike(Enemy& enemy) const;
    void Splash(Unit& unit, Vec3 from) const;
    void Splash(Enemy& enemy, Vec3 from) const;
    void ShowCircle(const Object& middle) const;
    void ShowEffect(const Object& unit) const;

    template <class Fighter>
    void SplashAround(const std::vector<Fighter*>& all, const Component& middle) const
    {
        const Vec3 from = middle.object->LocalPosition();
        for (Fighter* fighter : all)
            if (skill.splashRadius > 0 && fighter != &middle && IsWithinReach(*fighter) &&
                fighter->GetDistance(from) <= skill.splashRadius)
                Splash(*fighter, from);
    }

    GameProcess& battle;
    const OriginalGameData_Relic& relic;
    const OriginalGameData_Skill& skill;
};

void RelicSkill::Reach(Unit& unit) const
{
    ShowCircle(*unit.object);
    ShowEffect(*unit.object);
    if (relic.skillTarget_Enemy)
        return SplashAround(battle.enemyList, unit);
    Strike(unit);
    SplashAround(battle.battleUnitList, unit);
}

void RelicSkill::Reach(Enemy& enemy) const
{
    ShowCircle(*enemy.object);
    if (!relic.skillTarget_Enemy)
        return SplashAround(battle.battleUnitList, enemy);
    Strike(enemy);
    SplashAround(battle.enemyList, enemy);
}

// --- On soldiers

void RelicSkill::Strike(Unit& unit) const
{
    if (skill.damage > 0)
        battle.LogUnitDamage(nullptr, unit.SetDamage(skill.damage, nullptr, skill.ignoreArmor, true), unit);
    unit.KnockBackAndStun({}, Defends(relic, unit) ? 0 : skill.stunTime, skill.knockbackSufferResist);
    unit.BreakOff(skill.resetRush, skill.resetShield);
    if (Heal(unit, skill.heal, skill.heal2))
        unit.ShowEffect("head", "effect_heal", nullptr);
}

void RelicSkill::Splash(Unit& unit, Vec3 from) const
{
    if (skill.splashDamage > 0)
        battle.LogUnitDamage(nullptr, unit.SetDamage(skill.splashDamage, nullptr, skill.ignoreArmor, true), unit);
    const Vec3 push = (unit.object->LocalPosition() - from).Normalized() * skill.splashKnockback;
    unit.KnockBackAndStun(push, Defends(relic, unit) ? 0 : skill.splashStunTime, skill.splashKnockbackSufferResist);
    unit.BreakOff(skill.splashResetRush, skill.splashResetShield);
}

// --- On foes

// Whom it throws goes back to where foes come from.
void RelicSkill::Strike(Enemy& enemy) const
{
    const Vec3 push(skill.knockBack, 0);
    const bool hadShell = enemy.mShellRemainCount > 0;
    if (skill.damage > 0)
        enemy.SetDamage(skill.damage, skill.ignoreStatusEffectDamage_Status, skill.ignoreArmor);
    enemy.KnockBackAndStun(push, Defends(relic, enemy) ? 0 : skill.stunTime, skill.knockbackSufferResist);
    enemy.BreakOff(skill.resetRush, skill.resetShield && !hadShell);
    enemy.AddStatusEffect(skill.statusEffect, skill.statusEffect_Time, skill.statusEffect_overlapping, hadShell);
    Heal(enemy, skill.heal, skill.heal2);
    if (skill.callDirectLighting)
        battle.LightningEnemy(enemy, true);
}

void RelicSkill::Splash(Enemy& enemy, Vec3 from) const
{
    const bool defends = Defends(relic, enemy), hadShell = enemy.mShellRemainCount > 0;
    enemy.SetDamage(skill.splashDamage, skill.splashIgnoreStatusEffectDamage_Status, skill.ignoreArmor);
    const Vec3 push = (enemy.object->LocalPosition() - from).Normalized() * skill.splashKnockback;
    if (skill.splashKnockback > 0 || skill.splashStunTime > 0)
        enemy.KnockBackAndStun(push, defends ? 0 : skill.splashStunTime, skill.splashKnockbackSufferResist);
    enemy.BreakOff(skill.splashResetRush && !defends, skill.splashResetShield && !defends && !hadShell);
    enemy.AddStatusEffect(skill.splashStatusEffect, skill.splashStatusEffect_Time, skill.splashStatusEffect_overlapping,
                          hadShell);
}

// --- Looks

void RelicSkill::ShowCircle(const Object& middle) const
{
    if (skill.splashRadius > 0)
        battle.ShowCircle(middle.Parent(), middle.LocalPosition(), skill.splashRadius, skill.value_splashRangeColor);
}

void RelicSkill::ShowEffect(const Object& unit) const
{
    Object* effect = skill.viewEffect.empty() ? nullptr : Spawn("Effect", skill.viewEffect, unit.Parent());
    if (!effect)
        return;
    effect->SetLocalPosition(unit.LocalPosition());
    if (auto* pooled = effect->Get<PooledEffect>())
        pooled->SetSortingOrder(Common::GetSortingOrder(unit, 1));
}

// Of those that were shot, the dearer first
void GiveArrowsBack(int count, int shotFire, int shotThunder)
{
    UserDataManager& run = Run();
    const int thunder = std::min(count, shotThunder);
    run.SetArrow_thunder(run.arrow_thunder() + thunder);
    run.SetArrow_fire(run.arrow_fire() + std::min(count - thunder, shotFire));
}

void ShowArrowAdd(Object* glow)
{
    if (!glow)
        return;
    glow->SetActive(false); // it plays from its beginning
    glow->SetActive(true);
}

} // namespace

GameProcess::RelicState GameProcess::StateOfRelic(const PlayData_Relic& relic) const
{
    const OriginalGameData_Relic& row = *relic.originalGameData;
    if (relic.useInBattle)
        return RelicState::Used;
    if (IsDecided())
        return RelicState::TooLate;
    if (row.addMagicArrow > 0 && useArrow_Fire + useArrowThunder <= 0)
        return RelicState::LacksArrows;
    auto canRun = [](const Unit* unit) { return unit->hp > 0 && !unit->backAction; };
    if (row.retreat && std::ranges::none_of(battleUnitList, canRun))
        return RelicState::LacksSoldiers; // they run already, or have fallen
    return row.retreat && !currentBattleStagedata->allowBack ? RelicState::LacksRetreat : ReachOfRelic(row);
}

// Whether somebody is there for what it does to fighters
GameProcess::RelicState GameProcess::ReachOfRelic(const OriginalGameData_Relic& relic) const
{
    using enum RelicState;
    if (!relic.callBattleSlotID.empty() || (relic.skills.empty() && relic.unitBuffs.empty()))
        return Ready;
    auto isReached = [&](const auto* fighter) { return CanReach(relic, *fighter) && !WithstandsAll(relic, *fighter); };
    if (relic.skillTarget_Enemy && std::ranges::any_of(enemyList, isReached))
        return Ready;
    if (relic.skillTarget_Enemy && relic.unitBuffs.empty())
        return LacksFoes;
    if (std::ranges::none_of(battleUnitList, isReached))
        return LacksSoldiers;
    auto isHurt = [&](const Unit* unit) { return isReached(unit) && unit->hp < unit->maxHP(); };
    return OnlyHeals(relic) && std::ranges::none_of(battleUnitList, isHurt) ? LacksWounded : Ready;
}

bool GameProcess::UseRelic(std::string_view id)
{
    const auto* held = Run().relicDict.Get(id);
    if (!held || IsSceneRunning() || StateOfRelic(**held) != RelicState::Ready)
        return false;
    const std::shared_ptr<PlayData_Relic> relic = *held; // the last of its kind goes with its use
    const OriginalGameData_Relic& row = *relic->originalGameData;
    if (const auto slot = Run().OpenBattleSlotOfRelic(row.id))
    {
        if (!CanCallUnits(*slot))
            return false;
        const std::string slotID = slot->key();
        SpendRelic(*relic);
        SpawnUnit(slotID);
        return true;
    }
    const bool helps = row.retreat || row.addMagicArrow > 0 || !row.skills.empty() || !row.unitBuffs.empty();
    if (helps)
    {
        TakeEffect(row);
        SpendRelic(*relic);
    }
    RefreshBattleSlotButton();
    return helps;
}

void GameProcess::TakeEffect(const OriginalGameData_Relic& relic)
{
    if (relic.retreat)
        RunawayAllUnit();
    if (relic.addMagicArrow > 0)
    {
        GiveArrowsBack(relic.addMagicArrow, useArrow_Fire, useArrowThunder);
        ShowArrowAdd(particle_ArrowAdd);
    }
    for (const std::string& skill : relic.skills)
        UseSkill_Relic(skill, relic);
    if (relic.skills.empty() && !relic.unitBuffs.empty())
        UseSkill_Relic("", relic);
}

void GameProcess::SpendRelic(PlayData_Relic& relic)
{
    relic.useInBattle = true;
    useRelicList.push_back(relic.originalGameData->logCode);
    Run().UseRelic(relic.originalGameDataID);
}

void GameProcess::UseSkill_Relic(std::string_view skillID, const OriginalGameData_Relic& relic)
{
    const auto row = skillID.empty() ? nullptr : GameDataManager::Instance().GetSkillData(skillID, false);
    const std::size_t buffs = std::min(relic.unitBuffs.size(), relic.unitBufftimes.size());
    for (Unit* unit : Draw(relic, battleUnitList))
    {
        for (std::size_t i = 0; i < buffs; ++i)
            unit->AddBuff(relic.unitBuffs[i], relic.unitBufftimes[i], unit);
        if (row)
            RelicSkill(*this, relic, *row).Reach(*unit);
    }
    if (row)
        for (Enemy* enemy : Draw(relic, enemyList))
            RelicSkill(*this, relic, *row).Reach(*enemy);
}

// --- The panel from which they are chosen. Time slows while it is open.

void GameProcess::OnClickRelcPanel() { ShowRelicPanel(!viewRelicPanel && !viewEndDirection); }

void GameProcess::ShowRelicPanel(bool on)
{
    constexpr float kOutOfView = 10000;
    if (skill2Button1)
        skill2Button1->HideViewButton(); // both slow the battle
    viewRelicPanel = slowPlay = on;
    if (relicPanel)
        relicPanel->SetActive(on);
    if (particle_ArrowAdd)
        particle_ArrowAdd->SetLocalX(on ? kOutOfView : 0);
}
