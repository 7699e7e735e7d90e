#include "battle/FieldEffect.h"

#include "engine/core/Object.h"
#include "engine/core/Pool.h"
#include "framework/PooledEffect.h"

PooledEffect* SpawnFieldEffect(Object* field, std::string_view name, Vec3 place, int order)
{
    Object* spawned = name.empty() || name == "@" ? nullptr : Spawn("Effect", name, field);
    auto* effect = spawned ? spawned->Get<PooledEffect>() : nullptr;
    if (!effect)
        return nullptr;
    spawned->SetLocalPosition(place);
    effect->SetSortingOrder(order);
    return effect;
}
