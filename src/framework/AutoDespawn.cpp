#include "framework/AutoDespawn.h"

#include "engine/core/Clock.h"
#include "engine/core/Pool.h"
#include "engine/core/Type.h"

void AutoDespawn::OnStart()
{
    if (poolManagerName.empty())
        object->Destroy(leftTime);
}

void AutoDespawn::Update()
{
    startTime += DeltaTime();
    if (!poolManagerName.empty() && startTime > leftTime)
        Despawn(object);
}

// Who is switched off with what stands above him doesn't wait there for his time.
void AutoDespawn::OnDisable()
{
    if (!poolManagerName.empty())
        Despawn(object);
}

void AutoDespawn::Describe(TypeBuilder<AutoDespawn>& type) { FIELDS(type, poolManagerName, leftTime); }
