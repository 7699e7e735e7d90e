#include "battle/FollowUnitAndEnemy.h"

#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/draw/SpriteRenderer.h"
#include "gamedata/OriginalGameData_Unit.h"

#include <algorithm>
#include <utility>

static constexpr Vec2 kSize{260, 130}; // of a light that nobody stretches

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
    const Vec3 place = followTransform->Position();
    object->SetPosition({place.x + addPos.x, place.y + addPos.y, addPos.z});
    if (spriteRenderer && IsLight())
        ShineOnGround();
}

// It ends where the ground does: what lies behind is far away, and bright mist would burn out.
void FollowUnitAndEnemy::ShineOnGround()
{
    constexpr float kSeen = 0.7f, kBehindField = 45; // of its half height: the rest is too faint
    const GameProcess* battle = GameProcess::sInstance;
    const float scale = object->LocalScale().y, half = kSize.y / 2 * scale, y = object->Position().y;
    if (!battle || scale <= 0)
        return;
    const float far = std::min(y + kSeen * half, battle->battleGround_maxY + kBehindField), near = y - kSeen * half;
    const float fits = std::max(far - near, 0.0f) / 2 / kSeen;
    object->SetPosition({object->Position().x, far - kSeen * fits, addPos.z});
    spriteRenderer->SetSize({kSize.x, 2 * fits / scale});
}

// Lights that fall on the same ground don't add up without end.
float FollowUnitAndEnemy::ShareOfLight() const
{
    float others = 0;
    const Vec3 here = object->Position();
    for (const Ref<FollowUnitAndEnemy>& other : allFollowUnitAndEnemyDict)
        if (other && other != this && other->IsLight() && other->object->IsActive())
        {
            const float reach = kSize.x / 2 * std::max(object->LocalScale().x, other->object->LocalScale().x);
            const Vec3 way = other->object->Position() - here;
            others += other->strength * Clamp01(1 - Vec2(way.x, 2 * way.y).Length() / reach);
        }
    return 1 / (1 + others);
}

void FollowUnitAndEnemy::Update()
{
    const bool isThere = followTransform && followTransform->IsActive();
    if (!isThere && autoDespawn)
        Despawn();
    else if (followTransform)
    {
        Follow();
        if (IsLight())
            ShowStrength(strength * ShareOfLight());
    }
}

void FollowUnitAndEnemy::SetAlpha(float alpha)
{
    strength = alpha;
    ShowStrength(alpha);
}

void FollowUnitAndEnemy::ShowStrength(float alpha)
{
    if (!spriteRenderer)
        return;
    if (!mOriginalAlpha)
        mOriginalAlpha = spriteRenderer->Tint();
    spriteRenderer->SetAlpha(mOriginalAlpha->a * alpha);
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

bool BearsLantern(const OriginalGameData_Unit& row) { return row.lightMaskAlpha >= 1; }

float LightOf(const OriginalGameData_Unit& row)
{
    return BearsLantern(row) && BattleHostNow().IsLanternOut() ? 0 : row.lightMaskAlpha;
}

static void BuildMask(Object& root, Colour colour, const char* pool)
{
    constexpr int kOnTheGround = -30000; // before the scenery, behind all fighters
    auto& sprite = root.Add<SpriteRenderer>();
    sprite.SetPicture("effects/glow");
    sprite.SetSize(kSize);
    sprite.SetTint(colour);
    sprite.SetAdditive(colour.r > 0); // the dark one covers what is there
    sprite.SetSortingOrder(kOnTheGround);
    root.Add<FollowUnitAndEnemy>().poolName = pool;
}

void RegisterLightMasks()
{
    constexpr Colour lantern{1, 0.62f, 0.3f, 0.75f}, brighter{1, 0.62f, 0.3f, 0.65f}, night{0, 0, 0, 1};
    RegisterTemplate("Unit_Enemy_BattleMask", [=](Object& root) { BuildMask(root, lantern, "BattleMask"); });
    RegisterTemplate("Unit_Enemy_BattleMask2", [=](Object& root) { BuildMask(root, brighter, "BattleMask"); });
    RegisterTemplate("Unit_Enemy_BattleMask_Black", [=](Object& root) { BuildMask(root, night, "LightUpperMask"); });
}
