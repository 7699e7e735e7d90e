#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/BuffParticleParent.h"
#include "framework/Common.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/ParticleSystemSimulation.h"
#include "framework/SpriteRange.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "units/HeldLantern.h"
#include "units/TemplateParts.h"
#include "units/UnitSkill.h"

#include <algorithm>

void Unit::Update()
{
    if (!originalUnitData)
        return;
    ShowRanges(Battle().viewDebugArea(),
               std::array{size(), 2 * range(), 2 * range2(), size_collider1(), size_collider2()});
    ShowHealth();
    ShowSkillCount();
    ShowRushReady();
    FadeFan(1.5f);
    ShowStun();
    SortParts();
    PutSpentSkillsAway();
    ShowColour();
    ShowParryingAble();
    for (Label* text : Texts())
        KeepInView(*text);
    if (std::exchange(showsDeath, false))
        ViewDeadEffect();
}

// --- Gauges

void Unit::ShowHealth()
{
    constexpr Colour kHealth{0.847f, 0.706f, 0.416f}, kInDanger{0.878f, 0.392f, 0.271f};
    const OriginalGameData_Unit& row = *originalUnitData;
    const int full = maxHP();
    Sprite_GaugeHPBG->object->SetActive((hp < full && Battle().viewHP() && row.viewHPBar) ||
                                        (row.alwaysHPBar && hp > 0));
    const float share = full > 0 ? static_cast<float>(hp) / static_cast<float>(full) : 1;
    const bool inDanger = warningView();
    Sprite_GaugeHP->SetFillAmount(share);
    Sprite_GaugeHP->SetTint(inDanger ? kInDanger : kHealth);
    warning->SetActive(inDanger && hp > 0);
}

// A mark for each use left, if there are few
void Unit::ShowSkillCount()
{
    constexpr float kAboveHealth = 12;
    int count = 0;
    bool rests = false;
    if (originalUnitData->viewSkillCount)
        for (const Skill& skill : UnitSkillList)
        {
            if (skill.remainCountWithDelay == kNoLimit)
                return skillMarks->SetActive(false);
            count += std::max(skill.remainCountWithDelay, 0);
            rests |= skill.remainCountWithDelay >= 1 && skill.remainCountWithDelay == skill.remainCount &&
                     skill.coolTime > skill.data->delayTime1() + skill.data->delayTime2();
        }
    const int most = static_cast<int>(skillMarks->Children().size());
    skillMarks->SetActive(count >= 1 && count <= most);
    if (count < 1 || count > most)
        return;
    skillMarks->SetLocalY(Sprite_GaugeHPBG->object->IsActiveSelf() ? kAboveHealth : 0);
    DrawSkillMarks(count, rests);
}

void Unit::DrawSkillMarks(int count, bool rests)
{
    static constexpr std::string_view kPictures[] = {"interface/gauge-cell", "icons/skills/heal",
                                                     "icons/skills/sharpen", "icons/skills/volley"};
    const int theme = static_cast<int>(originalUnitData->viewSkillTheme);
    const std::string_view picture = kPictures[theme > 3 ? theme - 3 : theme]; // the second set looks the same
    const float grey = theme == 0 ? (rests ? 0.4f : 0.8f) : 1, width = theme == 0 ? 14 : 16;
    for (int i = 0; i < static_cast<int>(skillMarks->Children().size()); ++i)
    {
        Object* mark = skillMarks->Children()[static_cast<std::size_t>(i)];
        mark->SetActive(i < count);
        auto* sprite = mark->Get<Sprite>();
        sprite->SetPicture(picture);
        sprite->SetTint({grey, grey, grey, 1});
        sprite->SetSize(theme == 0 ? Vec2{width - 2, 4} : Vec2{width, width});
        mark->SetLocalX((static_cast<float>(i) - static_cast<float>(count - 1) / 2) * width);
    }
}

// --- What gathers and fades

// The strength that he gathers for the effect of his stance
void Unit::ShowRushReady()
{
    constexpr float kShort = 0.95f, kLong = 1.25f; // how long the particles take
    const float time = addEffect_Time();
    const bool gathers = state == eUnitState_Type::DEFAULT && time > 0 && !GameProcess::playerData().rushView_OldStyle;
    const bool isShort = time < 1;
    particle_RushReady1->object->SetActive(gathers && !isShort);
    particle_RushReady2->object->SetActive(gathers && isShort);
    if (gathers)
        (isShort ? particle_RushReady2 : particle_RushReady1)->setSimulationTime =
            effectTime / time * (isShort ? kShort : kLong);
}

void Unit::ShowStun()
{
    stun_ice->SetActive(isStun() && isStun_Ice);
    if (stun)
        stun->object->SetActive(isStun() && !isStun_Ice && height == 0 && Explore().LowSpecMode_StunParticle);
}

void Unit::SortParts()
{
    const int order = Common::GetSortingOrder(*object);
    if (!SortLayers(order))
        return;
    heldLantern->SetSortingOrder(order - 2);
    stun_ice->Get<SpriteRenderer>()->SetSortingOrder(order + 3);
    effectParticleSystem_Rush->SetSortingOrder(order + 2);
    for (Object* particles : {particle_RushReady1->object, particle_RushReady2->object, particle_RushStart->object})
        particles->Get<ParticleSystem>()->SetSortingOrder(order + 2);
    for (ParticleSystem* particles : buffParticleParent->buffParticleList)
        particles->SetSortingOrder(order + 2);
}

// What a skill without uses had changed about him
void Unit::PutSpentSkillsAway()
{
    constexpr float kFades = 0.1f;
    if (waitExecuteSkill)
        return;
    for (Skill& skill : UnitSkillList)
    {
        if (skill.remainCount >= 1 || skill.isPutAway)
            continue;
        skill.isPutAway = true;
        if (skill.particle)
            skill.particle->FOAndStop(kFades);
        const std::vector<std::string>& changes = skill.data->changeAnimations_AbleSkill();
        for (std::size_t i = 0; i + 1 < changes.size(); i += 2)
            if (changes[i] == "anim_shield")
                anim_Shield = originalUnitData->anim_Shield;
            else if (changes[i] == "anim_parrying")
                anim_Parrying = originalUnitData->anim_Parrying;
    }
}

// --- Colour

void Unit::ShowColour()
{
    const GameProcess& battle = Battle();
    const Colour own = battle.unitDefaultOverlayColor;
    if (backAction)
        SetAlpha(backActionTimer / kBackTime);
    else if (battle.viewSpawnUnitDirection)
        SetAlpha(spawnBattleSlotAlpha >= 0 ? spawnBattleSlotAlpha : 1);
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
    else if (!battle.viewSpawnUnitDirection && !battle.mPause_SelectSkill2) // which give their own colours
        SetOverlayColor(own);
}

void Unit::RequestViewHitDamage()
{
    Flinch();
    if (!Explore().LowSpecMode_ChangeSpineColor_other)
        return;
    const GameProcess& battle = Battle();
    damageColorTime1 = battle.damageColorMaxTime1;
    damageColorTime2 = battle.damageColorMaxTime2;
    damageColor = state == eUnitState_Type::SHIELD ? battle.UnitShieldDamageColor : battle.UnitDamageColor;
}

void Unit::SetAlpha(float alpha)
{
    alpha = Clamp01(alpha);
    for (Figure* layer : Layers())
        layer->SetAlpha(alpha);
    Sprite_Shadow->SetAlpha(alpha);
    heldLantern->SetTint(Colour::white.WithAlpha(alpha));
    if (upperLightMask)
        upperLightMask->SetAlpha(originalUnitData->lightUpperMaskAlpha * alpha);
    if (battleBGMask)
        battleBGMask->SetAlpha(originalUnitData->lightMaskAlpha * alpha);
    Sprite_GaugeHPBG->SetAlpha(alpha);
    skillMarks->Get<Widget>()->SetAlpha(alpha);
}

// --- The mark of who could parry now

void Unit::ShowParryingAble()
{
    const auto& shield = originalUnitData->stateDataDict.Get(eUnitState_Type::SHIELD);
    const bool looks = shield && shield->addEffect_Range > 0 && state == eUnitState_Type::SHIELD;
    if (originalUnitData->parryingViewSlots.empty())
        return;
    const bool isNear = looks && GetParryingAbleAndDis(true, true) != kNotSet;
    UpdateParryingAbleView(isNear, isNear && !Battle().IsAbleParraying());
}

// The row names a slot and what it shows while he can parry, then the same for while he has to wait.
void Unit::UpdateParryingAbleView(bool inparryingArea, bool waitCoolTime)
{
    if (prev_UpdateParryingAbleView1 == inparryingArea && prev_UpdateParryingAbleView2 == waitCoolTime)
        return;
    prev_UpdateParryingAbleView1 = inparryingArea;
    prev_UpdateParryingAbleView2 = waitCoolTime;
    const std::vector<std::string>& slots = originalUnitData->parryingViewSlots;
    if (slots.size() < 4)
        return;
    anim2->SetAttachment(slots[0], "");
    anim2->SetAttachment(slots[2], "");
    if (inparryingArea)
        anim2->SetAttachment(slots[waitCoolTime ? 2 : 0], slots[waitCoolTime ? 3 : 1]);
}

// --- Lights

void Unit::HoldLantern(bool holds, bool burns) { heldLantern->Show(holds && !HasLight(*anim2), burns); }

std::optional<Vec3> Unit::Flame() const
{
    if (heldLantern->IsHeld())
        return heldLantern->Flame();
    const Figure& body = anim2_Upper->object->IsActiveSelf() ? *anim2_Upper : *anim2;
    return HasLight(body) ? std::optional(body.BonePosition("light")) : std::nullopt;
}

void Unit::SpawnLightMasks()
{
    const OriginalGameData_Unit& row = *originalUnitData;
    auto spawn = [this](std::string_view pool, std::string_view name, float alpha, Vec2 beside) {
        FollowUnitAndEnemy* mask = SpawnLightMask(*object, pool, name, alpha, beside);
        if (mask)
            mask->object->SetActive(battleSlotID.empty());
        return mask;
    };
    const Vec2 beside{row.lightMaskAddX, row.lightMaskAddY};
    battleBGMask = spawn("BattleMask", "Unit_Enemy_BattleMask", LightOf(row), beside);
    battleBGMask2 = spawn("BattleMask", "Unit_Enemy_BattleMask2", LightOf(row), beside);
    upperLightMask = spawn("LightUpperMask", "Unit_Enemy_BattleMask_Black", row.lightUpperMaskAlpha,
                           {row.lightUpperMaskAddX, row.lightUpperMaskAddY});
    if (upperLightMask)
        upperLightMask->object->SetLocalScale({row.lightUpperMaskScaleX, row.lightUpperMaskScaleY});
    if (battleSlotID.empty())
        RefreshFog();
}

void Unit::RefreshLowSpec()
{
    if (object->IsActive())
        RefreshFog();
}

// One light for a picture with bloom, the other one without. A lantern shines without fog as well.
void Unit::RefreshFog()
{
    const OriginalGameData_Unit& row = *originalUnitData;
    const bool fog = Explore().LowSpecMode_Fog, bloom = Battle().bloomEffect;
    if (battleBGMask)
    {
        battleBGMask->object->SetActive(!fog || !bloom);
        battleBGMask->object->SetLocalScale({row.lightMaskScaleX, row.lightMaskScaleY});
    }
    if (battleBGMask2)
    {
        battleBGMask2->object->SetActive(fog && bloom);
        battleBGMask2->object->SetLocalScale({row.lightMaskScaleX2, row.lightMaskScaleY2});
    }
    if (upperLightMask)
        upperLightMask->object->SetActive(fog);
}

// --- Effects

void Unit::ShowEffect(std::string_view part, std::string_view effectName, Object* parent)
{
    constexpr int kBeforeHim = 4;
    auto* effect = SpawnEffectOn(part, effectName, *transform_Custom2, kBeforeHim);
    if (effect && parent)
        effect->object->SetParent(parent, true);
}

Effect_ParticleSystem* Unit::SpawnEffectOn(std::string_view part, std::string_view name, BoneFollower& follower,
                                           int before)
{
    Object* place = PlaceFor(ToLower(part));
    if (!place)
    {
        follower.bone = part;
        follower.SetEnabled(true);
        follower.Update();
        place = follower.object;
    }
    Object* spawned = Spawn("Effect", name, place);
    auto* effect = spawned ? spawned->Get<Effect_ParticleSystem>() : nullptr;
    if (!effect)
        return nullptr;
    spawned->SetLocalPosition({});
    effect->SetAutoSortingOrder(object, true, before);
    std::erase_if(showEffectList, [](const auto& shown) { return !shown; });
    showEffectList.push_back(effect);
    return effect;
}

void Unit::ViewDeadEffect()
{
    const OriginalGameData_Unit& row = *originalUnitData;
    const Vec3 push = knockBackPower * kFixedStep;
    if (battleSlotID.empty())
        Battle().NameFallen(*this);
    UpdateParryingAbleView(false, false);
    anim2Parent->SetActive(!LeaveBody(push, Common::GetSortingOrder(*object)));
    ShowDeath(row.deadEffect, row.knockbackAndDeadEffect, row.deadEffectScale, push,
              Common::GetSortingOrder(*object, 2));
}

// --- Texts

// Comes, stays and goes where it is.
void Unit::FlashText(Label& label, const std::string& text, float comes, float stays, float goes)
{
    Object* shown = label.object;
    label.SetText(GameDataManager::Instance().CheckAndSetLanguageStr(text));
    TweenAlpha::Begin(*shown, comes, 1);
    CancelTweens(shown);
    DelayedCall(comes + stays, [shown, goes] { TweenAlpha::Begin(*shown, goes, 0); }, {.owner = shown});
}

// Without a health bar below them texts stand lower.
Vec3 Unit::AboveHealthBar(Vec3 place) const
{
    constexpr float kWithoutBar = -16;
    return place + Vec3{0, Sprite_GaugeHPBG->object->IsActiveSelf() ? 0 : kWithoutBar};
}

// Rises from the health bar to its place.
void Unit::ShowFloatingText(Label& label, const std::string& text)
{
    constexpr float kComes = 0.3f, kStays = 0.9f, kGoes = 0.6f;
    if (text.empty())
        return label.SetText("");
    label.SetAlpha(0);
    label.object->SetLocalPosition(AboveHealthBar(Sprite_GaugeHPBG->object->LocalPosition()));
    TweenPosition::Begin(*label.object, kComes, AboveHealthBar(label_FloatingTextPos));
    FlashText(label, text, kComes, kStays, kGoes);
}
