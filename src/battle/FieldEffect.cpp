#include "battle/FieldEffect.h"

#include "battle/GameProcess.h"
#include "engine/core/Object.h"
#include "engine/core/Pool.h"
#include "engine/draw/Particles.h"
#include "framework/PooledEffect.h"

PooledEffect* SpawnFieldEffect(Object* field, std::string_view name, Vec3 place, int order)
{
    Object* spawned = name.empty() || name == "@" ? nullptr : Spawn("Effect", name, field);
    auto* effect = spawned ? spawned->Get<PooledEffect>() : nullptr;
    if (!effect)
        return nullptr;
    spawned->SetLocalPosition(place);
    effect->SetSortingOrder(order);
    if (const auto* particles = spawned->Get<ParticleSystem>(); particles && GameProcess::sInstance)
        GameProcess::sInstance->PlaySound(particles->Sound());
    return effect;
}
