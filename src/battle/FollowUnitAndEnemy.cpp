#include "battle/FollowUnitAndEnemy.h"

#include "engine/core/Engine.h"
#include "engine/draw/SpriteRenderer.h"

#include <utility>

void FollowUnitAndEnemy::OnCreate() { spriteRenderer = object->Get<SpriteRenderer>(); }

void FollowUnitAndEnemy::Init(Object& follow)
{
    followTransform = &follow;
    bDespawn = false;
    std::erase_if(allFollowUnitAndEnemyDict, [this](const auto& known) { return !known || known == this; });
    allFollowUnitAndEnemyDict.push_back(this);
    Follow();
}

void FollowUnitAndEnemy::Follow()
{
    const Vec3 place = followTransform->LocalPosition();
    object->SetLocalPosition({place.x + addPos.x, place.y + addPos.y, addPos.z});
}

void FollowUnitAndEnemy::Update()
{
    const bool isThere = followTransform && followTransform->IsActive();
    if (!isThere && autoDespawn)
        Despawn();
    else if (followTransform)
        Follow();
}

// A light mask grows brighter with the alpha, a dark one darker.
void FollowUnitAndEnemy::SetAlpha(float alpha)
{
    if (!spriteRenderer)
        return;
    if (!mOriginalAlpha)
        mOriginalAlpha = spriteRenderer->Tint();
    const Colour own = *mOriginalAlpha;
    const float grey = 1 - alpha;
    spriteRenderer->SetTint(own.r > 0.5f ? Colour{own.r * alpha, own.g * alpha, own.b * alpha, own.a}
                                         : Colour{grey, grey, grey, own.a});
}

void FollowUnitAndEnemy::Despawn()
{
    if (std::exchange(bDespawn, true))
        return;
    std::erase_if(allFollowUnitAndEnemyDict, [this](const auto& known) { return known == this; });
    ::Despawn(object);
}

void FollowUnitAndEnemy::AllDespawn()
{
    for (const Ref<FollowUnitAndEnemy>& mask : std::exchange(allFollowUnitAndEnemyDict, {}))
        if (mask)
            mask->Despawn();
}

void FollowUnitAndEnemy::Describe(TypeBuilder<FollowUnitAndEnemy>& type)
{
    FIELDS(type, poolName, addPos, autoDespawn);
}

// --- The masks

FollowUnitAndEnemy* SpawnLightMask(Object& fighter, std::string_view pool, std::string_view name, float alpha,
                                   Vec2 beside)
{
    Object* mask = alpha > 0 ? Spawn(pool, name, fighter.Parent()) : nullptr;
    if (!mask)
        return nullptr;
    auto* follower = mask->Get<FollowUnitAndEnemy>();
    follower->addPos = beside;
    follower->Init(fighter);
    follower->SetAlpha(alpha);
    return follower;
}

static void BuildMask(Object& root, Colour light, float width, const char* pool)
{
    constexpr int kOnTheGround = -30000; // before the scenery, behind all fighters
    auto& sprite = root.Add<SpriteRenderer>();
    sprite.SetPicture("effects/glow");
    sprite.SetSize({width, width / 2});
    sprite.SetTint(light);
    sprite.SetAdditive(true);
    sprite.SetSortingOrder(kOnTheGround);
    root.Add<FollowUnitAndEnemy>().poolName = pool;
}

void RegisterLightMasks()
{
    constexpr Colour lantern{1, 0.62f, 0.3f, 0.75f}, brighter{1, 0.62f, 0.3f, 0.65f}, night{0, 0, 0, 0.3f};
    RegisterTemplate("Unit_Enemy_BattleMask", [=](Object& root) { BuildMask(root, lantern, 260, "BattleMask"); });
    RegisterTemplate("Unit_Enemy_BattleMask2", [=](Object& root) { BuildMask(root, brighter, 260, "BattleMask"); });
    RegisterTemplate("Unit_Enemy_BattleMask_Black",
                     [=](Object& root) { BuildMask(root, night, 260, "LightUpperMask"); });
}
