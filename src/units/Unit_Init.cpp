#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "framework/BuffParticleParent.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/ParticleSystemSimulation.h"
#include "framework/SpriteRadialFill.h"
#include "framework/SpriteRange.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/ExploreState.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"
#include "units/UnitSkill.h"

#include <algorithm>
#include <cmath>

void Unit::Init(std::string_view id, eUnitState_Type startState, int newPlayDataUniqueID, bool upgraded,
                std::string_view newBattleSlotID)
{
    ForgetLastUse();
    TakeNumber();
    playDataUniqueID = newPlayDataUniqueID;
    BindRows(id, newBattleSlotID);
    ReadUpgrades();

    WearFigure(upgraded && !originalUnitData->animSkeleton_upgrade.empty() ? originalUnitData->animSkeleton_upgrade
                                                                           : originalUnitData->animSkeleton);
    SetState(startState, false);
    ResetFlipX();
    hp = unitskillCheck_PrevHP = maxHP();
    lifeTime = originalUnitData->lifeTime;

    ListSkills(upgraded);
    DressForSkills();
    TakeFirstBuffs(upgraded);
    ReadyLooks();
    SetRvoEnable();
    rvoController->SetRadius(size_collider1() / 2); // others look before he has moved
}

// Everything that a use leaves behind
void Unit::ForgetLastUse()
{
    CancelTweens(object);
    StopRoutines();
    for (const Ref<Effect_ParticleSystem>& effect : showEffectList)
        if (effect)
            effect->Despawn();
    showEffectList.clear();
    for (Label* text :
         {label_FloatingText2, label_AddEffectFloatingText, label_HitText, label_LeaderText, label_FollowText})
        text->SetText("");
    for (const Ref<FollowUnitAndEnemy>& light : {battleBGMask, battleBGMask2, upperLightMask})
        if (light)
            light->Despawn();
    HoldLantern(false, true);
    UnitSkillList.clear();
    static_cast<UnitData&>(*this) = {};
    static_cast<UnitBuffValues&>(*this) = {};
    unitBuff_viewEffect_Unit_ByHitEnemy.clear();
    static_cast<UnitMemory&>(*this) = {};
}

// Heavy work is done only every few steps; the numbers spread it over the soldiers.
void Unit::TakeNumber()
{
    uniqueInstanceID = count++;
    processSkipCount = processSkipCount2 = uniqueInstanceID % 10;
    processSkipCount3 = uniqueInstanceID % 3;
}

void Unit::BindRows(std::string_view id, std::string_view slotID)
{
    const GameDataManager& tables = GameDataManager::Instance();
    battleSlotID = slotID;
    if (!battleSlotID.empty())
        battleSlotData = tables.GetBattleSlotData(battleSlotID, false);
    originalUnitDataID = id;
    originalUnitData = OrEmptyRow(tables.GetUnitData(id, true));
    if (!HasState(eUnitState_Type::DEFAULT))
        LogErrorOnce("UnitStateTable: " + originalUnitDataID + " needs a row for DEFAULT");
    originalUnitStateData = OrEmptyRow(originalUnitData->stateDataDict.Get(eUnitState_Type::DEFAULT));
}

// An upgrade that names this kind of soldier counts in every stance and in all together: twice.
void Unit::ReadUpgrades()
{
    using enum eUpgradeStatName;
    for (int number = 0; number < static_cast<int>(eUnitState_Type::NONE); ++number)
    {
        const auto stance = static_cast<eUnitState_Type>(number);
        auto sum = [&](eUpgradeStatName stat) {
            auto of = [&](eUnitState_Type which) {
                return Run().GetUpgradeStat(type(), which, originalUnitDataID, group(), stat, true);
            };
            return of(stance) + of(eUnitState_Type::ALL);
        };
        if (HasState(stance))
            preloadUpgradeStatDict[static_cast<std::size_t>(number)] = {
                sum(eUpgradeStatName::hp), sum(attack_add),           sum(attack_mul), sum(armor_add), sum(armor_mul),
                sum(armordamagemul_add),   sum(statuseffect_time_add)};
    }
    auto projectiles =
        Run().GetUpgradeStat_Str(type(), state, originalUnitDataID, group(), eUpgradeStatName::projectile);
    projectileOfUpgrade = projectiles.empty() ? "" : projectiles.front();
}

// --- Skills and buffs that he comes with

void Unit::ListSkills(bool upgraded)
{
    const OriginalGameData_Unit& row = *originalUnitData;
    for (const std::string& id : row.skills)
        AddSkill(id, kNoLimit);
    const bool isChanged = upgraded && !std::ranges::count(row.upgrade_SkillLimited_Change, "@");
    for (const std::string& id : isChanged ? row.upgrade_SkillLimited_Change : row.skills_limited)
        AddSkill(id, 1);
    if (upgraded && !isChanged)
        for (const std::string& id : row.upgrade_SkillLimited_Add)
            AddSkill(id, 1);
}

// A skill that is listed again may be used once more; one without a limit stays so.
void Unit::AddSkill(const std::string& id, int uses)
{
    auto known = std::ranges::find_if(UnitSkillList, [&](const Skill& skill) { return skill.data->id() == id; });
    if (known == UnitSkillList.end())
    {
        if (auto data = Run().GetUnitSkillData(id, true))
            UnitSkillList.push_back(Skill(data, uses));
    }
    else if (uses != kNoLimit && known->remainCount != kNoLimit)
        known->remainCountWithDelay = ++known->remainCount;
}

// What his body shows of his row and of the skills that he can use
void Unit::DressForSkills()
{
    AttachEffect(originalUnitData->attachBoneAndEffect, *transform_Custom1);
    ChooseShieldAnims();
    for (Skill& skill : UnitSkillList)
    {
        skill.particle = AttachEffect(skill.data->attachBoneAndEffect(), *transform_Custom2);
        const std::vector<std::string>& changes = skill.data->changeAnimations_AbleSkill();
        for (std::size_t i = 0; i + 1 < changes.size(); i += 2)
            if (changes[i] == "anim_shield")
                anim_Shield = changes[i + 1];
            else if (changes[i] == "anim_parrying")
                anim_Parrying = changes[i + 1];
    }
    SetSkeleton_SetSlotsToSetupPose();
}

Effect_ParticleSystem* Unit::AttachEffect(const std::vector<std::string>& boneAndEffect, BoneFollower& follower)
{
    constexpr int kBeforeHim = 2;
    return boneAndEffect.size() < 2 ? nullptr : SpawnEffectOn(boneAndEffect[0], boneAndEffect[1], follower, kBeforeHim);
}

void Unit::ChooseShieldAnims()
{
    const OriginalGameData_Unit& row = *originalUnitData;
    anim_Shield = row.anim_Shield;
    anim_Parrying = row.anim_Parrying;
    auto choose = [this](const std::string& upgrade, const std::string& shield, const std::string& parrying) {
        if (upgrade.empty() || Run().GetUpgradeLv(upgrade) <= 0)
            return false;
        if (!shield.empty())
            anim_Shield = shield;
        if (!parrying.empty())
            anim_Parrying = parrying;
        return true;
    };
    if (!choose(row.condition_upgrade_AnimShield3, row.anim_Shield3, row.anim_Parrying3))
        choose(row.condition_upgrade_AnimShield2, row.anim_Shield2, row.anim_Parrying2);
}

void Unit::TakeFirstBuffs(bool upgraded)
{
    auto take = [this](const std::vector<std::string>& ids) {
        for (const std::string& id : ids)
            AddBuff(id, 0, this);
    };
    take(originalUnitData->defaultBuff);
    if (upgraded)
        take(originalUnitData->upgrade_defaultBuff);
    take(Run().GetUpgradeStat_Str(type(), state, originalUnitDataID, group(), eUpgradeStatName::buff));
    RefreshBuffAlwaysText();
}

// --- Looks

void Unit::ReadyLooks()
{
    if (!stun && Explore().LowSpecMode_StunParticle)
        if (Object* effect = Spawn("Effect", "stun", transform_stun))
        {
            effect->SetLocalPosition({});
            effect->SetActive(false);
            stun = effect->Get<Effect_ParticleSystem>();
            stun->SetSortingOrder(anim2->SortingOrder() + 3); // it may have hung on somebody else
        }
    SpawnLightMasks();
    SizeHealthBar();
    ReadyParticles();
    anim2Parent->SetLocalY(0);
    anim2Parent->SetActive(true);
    Sprite_EffectRange->object->SetActive(false);
    Sprite_AttackRange->object->SetActive(false);
    StandInLight(Battle().unitDefaultOverlayColor, Battle().battleBG_UnitShadowColor);
    SizeShadow(size());
    SetAlpha(1);
    UpdateParryingAbleView(false, false);
}

void Unit::SizeHealthBar()
{
    constexpr float kStep = 50, kStepWidth = 7; // of a bar whose length shows how much health he has
    const OriginalGameData_Unit& row = *originalUnitData;
    const auto height = static_cast<float>(row.hpBarHeight);
    if (row.hpBarStyle == 0)
        SetHealthBarSize(static_cast<float>(row.hpBarWidth), height);
    else if (row.hpBarStyle == 1)
        SetHealthBarSize(static_cast<float>(row.hpBarWidth * maxHP() / 200), height);
    else if (row.hpBarStyle == 2)
        SetHealthBarSize(std::trunc(static_cast<float>(maxHP()) / kStep * kStepWidth) + 2, height);
    Sprite_GaugeHP_Marking->object->SetActive(row.hpBarStyle == 2);
}

void Unit::ReadyParticles()
{
    particle_RushReady1->object->SetActive(false);
    particle_RushReady2->object->SetActive(false);
    particle_RushStart->object->SetActive(!GameProcess::playerData().rushView_OldStyle);
    effectParticleSystem_Rush->object->SetActive(state == eUnitState_Type::RUSH);
    for (ParticleSystem* particles : buffParticleParent->buffParticleList)
        particles->object->SetActive(false);
}

// --- Before he takes part

void Unit::ResetStat()
{
    unitskillCheck_PrevHP = hp; // being set up is no hit
    attackTime = effectTime = 0;
    currentStunTime = 0;
    isStun_Ice = false;
    moveSpeed_CurveTime = 0;
}

// He comes out of his slot, and is given what foes have laid on everybody.
void Unit::Init_SpawnUnit()
{
    RefreshFog();
    Battle().ProcessAlwaysEnemyBuff_Unit(*this);
}
