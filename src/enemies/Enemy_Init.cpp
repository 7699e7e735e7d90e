#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "framework/Effect_ParticleSystem.h"
#include "gamedata/Cells.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/RowValues.h"

#include <algorithm>

void Enemy::Init(const OriginalGameData_StageSpawnInfo& spawnInfo)
{
    ForgetLastUse();
    uniqueInstanceID = count++;
    processSkipCount2 = uniqueInstanceID % 10; // spreads heavy work over the foes
    BindRows(spawnInfo.enemyID);
    Place(spawnInfo.x, spawnInfo.y);
    firstAttackTime = spawnInfo.firstAttackTime;
    hp = std::max(maxHP(), 1); // nobody could beat whoever begins without any

    Dress();
    TakeFirstState(spawnInfo.startState);
    autoDefence_stunAttackRemainCount = originalEnemyData->autoDefence_stunAttack;
    mShellRemainCount = prevShellRemainCountThisFrame = originalEnemyData->shell_HitCount;
    ReadyLooks();
    NoteForTips();

    for (const auto& pattern : GameDataManager::Instance().GetEnemyActionPatterns(originalEnemyDataID))
        enemyActionPatternList.emplace_back(pattern);
    Battle().ProcessAlwaysEnemyBuff_Enemy(*this);
    CalcBuffValue();
}

// Everything that a use leaves behind
void Enemy::ForgetLastUse()
{
    CancelTweens(object);
    inPrefab_Sound_attackReady.Stop();
    TakeEffectsOff();
    SetSlotsToSetup();
    static_cast<EnemyData&>(*this) = {};
    static_cast<EnemyBuffValues&>(*this) = {};
    static_cast<EnemyMemory&>(*this) = {};
}

void Enemy::BindRows(std::string_view id)
{
    originalEnemyDataID = id;
    originalEnemyData = OrEmptyRow(GameDataManager::Instance().GetEnemyData(id, true));
    makeErrorCount = originalEnemyData->makeErrorCount;
    if (!HasState(eEnemyState_Type::DEFAULT))
        LogErrorOnce("EnemyStateTable: " + originalEnemyDataID + " needs a row for DEFAULT");
    originalEnemyStateData = OrEmptyRow(originalEnemyData->stateDataDict.Get(eEnemyState_Type::DEFAULT));
    meetWaitTime = originalEnemyStateData->meetWaitTime;
}

void Enemy::Place(float x, float y)
{
    constexpr float kDeepestStand = 70; // shooters don't line up along the edge
    constexpr float kSeenBeside = 24;   // so much the picture shows to the left of the ground
    const GameProcess& battle = Battle();
    object->SetLocalPosition({x + battle.currentBattleStagedata->addEnemyPosX, y});
    spawnScreenOut = !IsOnScreen();
    standDepth = RandomFloat(0, kDeepestStand);
    rvoController->layer = kWalkerLayer;
    rvoController->SetRadius(originalEnemyData->size_collider1 / 2);    // others look before it has moved
    rvoController->fromLeft = std::max(size() / 2 - kSeenBeside, 0.0f); // all of it is seen
    Stand();
}

// One of them by lot
void Enemy::TakeFirstState(const std::vector<std::string>& names)
{
    if (names.empty())
        return SetState(eEnemyState_Type::DEFAULT);
    const std::string name = Pick(names);
    const auto first = ParseMember<eEnemyState_Type>(Trim(name));
    if (!first)
        LogErrorOnce("StageSpawnInfoTable: \"" + name + "\" is no stance");
    SetState(first.value_or(eEnemyState_Type::DEFAULT));
    if (state != eEnemyState_Type::RUSH)
        return;
    GameProcess& battle = Battle();
    Explore().tipcheck_meet_ableparyying |= battle.hasSwordHero;
    battle.parrying_MaxCount_1wave += battle.currentWave <= 1;
}

// A lost run tells how to fight those whom the player has met.
void Enemy::NoteForTips() const
{
    ExploreState& run = Explore();
    const std::string& tag = originalEnemyData->enemyTag;
    run.tipcheck_meet_daemon |= originalEnemyData->autoDefence_stunAttack > 0;
    run.tipcheck_meet_larva |= tag == "larva";
    run.tipcheck_meet_zombieboom |= originalEnemyStateData->kamikaze;
    run.tipcheck_meet_ghostknight |= tag == "ghostknight";
    if (tag.starts_with("named_") || tag.starts_with("boss_"))
        run.tmp_tipcheck_meet_naemdAndBoss.push_back(tag);
}

// --- Looks

void Enemy::ReadyLooks()
{
    Face(false);
    StandInLight(Battle().unitDefaultOverlayColor, Battle().battleBG_UnitShadowColor);
    SizeShadow(originalEnemyData->size);
    SizeHealthBar();
    AttachEffects();
    SpawnLightMasks();
    animAdd->object->SetActive(false);
    animAddAbsorb->object->SetActive(false);
}

void Enemy::Dress()
{
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const bool isSeen = !row.animSkeleton.empty();
    for (Figure* layer : Layers())
        layer->object->SetActive(isSeen);
    if (isSeen)
    {
        Wear(row.animSkeleton, originalEnemyStateData->animsacle);
        WearSkin(originalEnemyStateData->animSkinName);
    }
    anim2Parent->SetLocalPosition({0, row.addAnimY});
    Sprite_Shadow->object->SetLocalY(row.addShadowY);
}

// The figure says where the places on its body are; the row may raise all of them.
void Enemy::Wear(const std::string& asset, float size)
{
    const bool isOther = anim2->Asset() != asset && WearFigure(asset);
    if (SizeFigure(size) || isOther)
    {
        transform_fire->SetLocalPosition(transform_Dead->LocalPosition());
        transform_Lightning->SetLocalPosition(transform_ArrowTarget->LocalPosition());
        placesRaisedBy = 0;
        areSlotsOld = true;
    }
    const float higher = originalEnemyData->addChildY - placesRaisedBy;
    placesRaisedBy = originalEnemyData->addChildY;
    if (higher != 0)
        for (Object* place : {gauges->object, transform_fire, transform_stun, transform_Dead, transform_Lightning,
                              transform_ArrowTarget, transform_ArrowStart, transform_Shield})
            place->SetLocalY(place->LocalPosition().y + higher);
}

void Enemy::SizeHealthBar()
{
    constexpr float kStep = 50, kStepWidth = 7; // of a bar whose length shows how much health it has,
    constexpr float kLongest = 44;              // up to this; the marks of more health stand closer
    const OriginalGameData_Enemy& row = *originalEnemyData;
    const auto stepsWide = static_cast<float>(static_cast<int>(static_cast<float>(row.hp) / kStep * kStepWidth));
    const auto height = static_cast<float>(row.hpBarHeight);
    Sprite_GaugeHPBG->object->SetActive(false);
    Sprite_GaugeHP_Marking->object->SetActive(row.hpBarStyle == 2);
    if (row.hpBarStyle == 0)
        SetHealthBarSize(static_cast<float>(row.hpBarWidth), height);
    else if (row.hpBarStyle == 1)
        SetHealthBarSize(static_cast<float>(row.hp * row.hpBarWidth / 200), height);
    else if (row.hpBarStyle == 2)
    {
        const bool isLong = row.hp > 300;
        const float width = isLong ? kLongest : stepsWide + 2, marks = isLong ? stepsWide - 2 : width - 3;
        SetHealthBarSize(width, height);
        Sprite_GaugeHP_Marking->SetWidth(marks);
        Sprite_GaugeHP_Marking->object->SetLocalScale({isLong ? kLongest / marks : 1, 1, 1});
    }
}

// They stay with it, switched off, until they are needed.
void Enemy::AttachEffects()
{
    const ExploreState& run = Explore();
    constexpr int kBefore = 3;
    auto attach = [this](bool wanted, const char* name, Object* place) -> Effect_ParticleSystem* {
        Object* effect = wanted ? Spawn("Effect", name, place) : nullptr;
        if (!effect)
            return nullptr;
        effect->SetLocalPosition({});
        effect->SetActive(false);
        auto* particles = effect->Get<Effect_ParticleSystem>();
        particles->SetSortingOrder(SortingOrder(kBefore));
        return particles;
    };
    stun = attach(run.LowSpecMode_StunParticle, "stun", transform_stun);
    effect_Fire = attach(run.LowSpecMode_FireParticle, "fire", transform_fire);
    effect_StrongFire = attach(run.LowSpecMode_FireParticle, "fire_2", transform_fire);
}

void Enemy::TakeEffectsOff()
{
    for (Ref<Effect_ParticleSystem>* effect : {&stun, &effect_Fire, &effect_StrongFire, &effect_Debuff})
    {
        if (*effect)
            (*effect)->Despawn();
        *effect = nullptr;
    }
}
