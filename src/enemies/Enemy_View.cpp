#include "battle/FieldEffect.h"
#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/Common.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/SpriteRange.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "units/FighterRim.h"
#include "units/TemplateParts.h"

#include <algorithm>
#include <utility>

void Enemy::Update()
{
    if (!originalEnemyData)
        return;
    const OriginalGameData_Enemy& row = *originalEnemyData;
    ShowRanges(Battle().viewDebugArea(), std::array{row.size, 2 * row.range, 2 * row.range2, row.size_collider1});
    ShowHealth();
    ShowDefences();
    FollowAnnouncedThrow();
    if (!delaySkillIDAndPrevText.empty())
        ShowBuffText();
    ShowHold();
    rim->Show(Speaks());
    // They stand over its own side. Who has fallen or is outside of the picture is silent, or others would leave it to
    // this one.
    const bool isInView = KeepInView(*label_Debug, announces ? 0.3f : 0);
    label_Debug->SetAlpha(isInView && hp > 0 ? 1.0f : 0.0f);
    FadeFan(1);
    SortParts();
    ShowStatus();
    ShowColour();
    RefreshSlots();
}

static float Share(int part, int whole) { return whole > 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0; }

// --- Gauges

void Enemy::ShowHealth()
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    Sprite_GaugeHPBG->object->SetActive((hp < row.hp && Battle().viewHP() && row.viewHPBar) ||
                                        (row.alwaysHPBar && hp >= 1));
    Sprite_GaugeHP->SetFillAmount(Share(hp, row.hp));
}

// What is left of its shell and of its guard, from the first hit on
void Enemy::ShowDefences()
{
    constexpr float kGuardWidth = 18; // for each stun
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const int shell = mShellRemainCount, guard = autoDefence_stunAttackRemainCount;
    Sprite_GaugeShellBG->object->SetActive(shell >= 1 && row.shell_viewGaugeBar && shell != row.shell_HitCount);
    Sprite_GaugeShell->SetFillAmount(Share(shell, row.shell_HitCount));

    Sprite_GaugeAutoDefence->object->SetActive(row.autoDefence_stunAttack >= 1 && guard >= 1 &&
                                               guard != row.autoDefence_stunAttack && row.autoDefence_viewGaugeBar);
    Sprite_GaugeAutoDefence->SetWidth(static_cast<float>(guard) * kGuardWidth);

    const int count = shell >= 1 && row.shell_viewCountText ? shell : row.autoDefence_viewCountText ? guard : 0;
    if (std::exchange(shownCount, count) != count)
        label_ShellOrAutoDefenceCount->SetText(count >= 1 ? ToText(count) : "");
}

// A blow that raised shields have to take falls as its disc is full. What they throw back has a ring on their button.
void Enemy::ShowHold()
{
    const Coming coming = Speaks() ? WhatComes() : Coming();
    const bool isShown = coming.kind == Coming::Kind::ToHold;
    holdSign->object->SetActive(isShown);
    if (!isShown)
        return;
    holdTime->SetFillAmount(1 - coming.seconds / coming.whole);
    const float above = (label_Debug->FontSize() + holdSign->Size().y) / 2;
    holdSign->object->SetLocalPosition(label_Debug->Offset() + Vec2(0, above));
}

// --- Before whom it stands

// Who announces something steps out of the crowd for the eye, and falls in his own place.
int Enemy::SortingOrder(int before) const
{
    constexpr int kBeforeOthers = 240; // who stand up to 80 units nearer
    return Common::GetSortingOrder(object->LocalPosition().y + originalEnemyData->addAnimY,
                                   before + (Speaks() ? kBeforeOthers : 0));
}

void Enemy::SortParts()
{
    const int order = SortingOrder();
    if (!SortLayers(order))
        return;
    rim->SetSortingOrder(order - 2);
    animAdd->SetSortingOrder(order + 3);
    effectParticleSystem_Rush->SetSortingOrder(order + 2);
    for (const Ref<Effect_ParticleSystem>& effect : {effect_Fire, effect_StrongFire, effect_Debuff})
        if (effect)
            effect->SetSortingOrder(order + 3);
}

// Stuns, fire and curses
void Enemy::ShowStatus()
{
    const ExploreState& run = Explore();
    if (stun)
        stun->object->SetActive(isStun() && height == 0 && run.LowSpecMode_StunParticle);
    const bool burns = isStatusEffect(eStatusEffect::FIRE) || (checkCoWaitAndProcessKill && !statusEffectList.empty());
    if (effect_Fire)
        effect_Fire->object->SetActive(burns && run.LowSpecMode_FireParticle && !Explore().speedCheckMode);
    if (effect_StrongFire)
        effect_StrongFire->object->SetActive(burns && Battle().strongWind());

    if (enemyDebuffViewEffect == static_cast<bool>(effect_Debuff))
        return;
    if (effect_Debuff)
        effect_Debuff->Despawn();
    else if (Object* curse = Spawn("Effect", "debuffs", transform_stun))
    {
        curse->SetLocalPosition({});
        effect_Debuff = curse->Get<Effect_ParticleSystem>();
        effect_Debuff->SetSortingOrder(SortingOrder(3));
    }
}

// --- Colour

void Enemy::ShowColour()
{
    noFlashFor -= DeltaTime();
    const GameProcess& battle = Battle();
    const Colour own = battle.unitDefaultOverlayColor;
    const bool rushes = state == eEnemyState_Type::RUSH;
    if (!rushes)
        rushColorV = 0;
    if (damageColorTime1 > 0)
    {
        damageColorTime1 -= DeltaTime();
        SetOverlayColor(damageColor);
    }
    else if (damageColorTime2 > 0)
    {
        damageColorTime2 -= DeltaTime();
        SetOverlayColor(Lerp(own, damageColor, damageColorTime2 / battle.damageColorMaxTime2));
    }
    else if (rushes && GameProcess::playerData().viewParrinyEnemy)
        ShowRushPulse();
    else if (!battle.mPause_SelectSkill2) // which gives its own colours
        SetOverlayColor(own);
}

// A charge can be parried: it pulses twice a second.
void Enemy::ShowRushPulse()
{
    constexpr float kSpeed = 4, kRound = 2;
    if (!Explore().LowSpecMode_ChangeSpineColor_compulsory)
        return;
    if (!Battle().pause())
        rushColorV += DeltaTime() * kSpeed;
    if (rushColorV > kRound)
        rushColorV -= kRound;
    const float strength = rushColorV <= 1 ? rushColorV : kRound - rushColorV;
    SetOverlayColor(Lerp(Battle().unitDefaultOverlayColor, Battle().enemyParryingTargetColor, strength));
}

void Enemy::RequestViewHitDamage(eStatusEffect ignoreStatusEffect)
{
    Flinch();
    const GameProcess& battle = Battle();
    const ExploreState& run = Explore();
    const bool isShielded = state == eEnemyState_Type::SHIELD, burns = IsFireDamage(ignoreStatusEffect);
    if (isShielded && battle.EnemyShieldDamageColor.a <= 0)
        return;
    const bool mayFlash = burns ? run.LowSpecMode_ChangeSpineColor_compulsory : run.LowSpecMode_ChangeSpineColor_other;
    if (mayFlash && noFlashFor <= 0)
    {
        constexpr float kRests = 0.5f;
        noFlashFor = kRests;
        damageColorTime1 = battle.damageColorMaxTime1;
        damageColorTime2 = battle.damageColorMaxTime2;
        damageColor = burns        ? battle.EnemyFireStatusDamageColor
                      : isShielded ? battle.EnemyShieldDamageColor
                                   : battle.EnemyDamageColor;
    }
    if (burns)
        ShowBurningHit(3);
}

void Enemy::RequestColorChanage(Colour colour, float time1, float time2)
{
    if (!Explore().LowSpecMode_ChangeSpineColor_other)
        return;
    damageColor = colour;
    damageColorTime1 = time1;
    damageColorTime2 = time2;
}

// --- Attachments: its shell, an empty guard, and what it holds for its first shots

void Enemy::RefreshSlots()
{
    if (!std::exchange(areSlotsOld, false))
        return;
    const OriginalGameData_Enemy& row = *originalEnemyData;
    RefreshShellViewSlot();
    if (row.autoDefence_stunAttack >= 1 && autoDefence_stunAttackRemainCount <= 0)
        ShowAttachments(row.autoDefence_stunAttack_viewSlot, true);
    if (!row.projecttile_First.empty())
        ShowAttachments(row.projecttile_First_ShowAttachmentsSlot, attackCount < std::ssize(row.projecttile_First));
}

// Groups of layer, slot and picture; "@" is none.
void Enemy::ShowAttachments(const std::vector<std::string>& groups, bool on)
{
    for (std::size_t i = 0; i + 2 < groups.size(); i += 3)
        ShowAttachment(groups[i], groups[i + 1], on && groups[i + 2] != "@" ? groups[i + 2] : "");
}

// --- Lights in the fog

void Enemy::SpawnLightMasks()
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    battleBGMask = SpawnLightMask(*object, "BattleMask", "Unit_Enemy_BattleMask", row.lightMaskAlpha,
                                  {row.lightMaskAddX, row.lightMaskAddY});
    if (battleBGMask)
        battleBGMask->object->SetLocalScale({row.lightMaskScaleX, row.lightMaskScaleY});
    upperLightMask = SpawnLightMask(*object, "LightUpperMask", "Unit_Enemy_BattleMask_Black", row.lightUpperMaskAlpha,
                                    {row.lightUpperMaskAddX, row.lightUpperMaskAddY});
    if (upperLightMask)
        upperLightMask->object->SetLocalScale({row.lightUpperMaskScaleX, row.lightUpperMaskScaleY});
    RefreshLowSpec();
}

void Enemy::RefreshLowSpec()
{
    if (object->IsActive())
        for (const Ref<FollowUnitAndEnemy>& mask : {battleBGMask, upperLightMask})
            if (mask)
                mask->object->SetActive(Explore().LowSpecMode_Fog);
}

// --- Effects

PooledEffect* Enemy::SpawnEffect(std::string_view name, Vec3 place, int order) const
{
    return SpawnFieldEffect(object->Parent(), name, place, order);
}

void Enemy::ShowCircle(Colour colour, float radius) const
{
    Battle().ShowCircle(object->Parent(), object->LocalPosition(), radius, colour);
}

void Enemy::ViewHitLightning() { SpawnEffect("hit_lightning", PlaceOf(*transform_Lightning), SortingOrder(2)); }
