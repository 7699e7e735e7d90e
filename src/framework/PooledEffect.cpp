#include "framework/PooledEffect.h"

#include "engine/core/Pool.h"
#include "framework/Common.h"

void PooledEffect::OnCreate()
{
    localRotation = object->LocalRotation();
    localScale = object->LocalScale();
    thisUse = object;
}

// What belongs to a soldier is switched off and on with him and stays as it was. Only the pool's effects begin anew.
void PooledEffect::OnEnable()
{
    despawn = false;
    if (thisUse)
        return;
    thisUse = object;
    object->SetLocalRotation(localRotation);
    object->SetLocalScale(localScale);
    autoSortingOrder = false;
    BeginUse();
}

void PooledEffect::Despawn()
{
    if (despawn)
        return;
    despawn = true;
    End();
    if (!PoolName.empty())
        ::Despawn(object);
}

void PooledEffect::SetAutoSortingOrder(Object* newStandard, bool on, int newAddValue)
{
    standartTransform = newStandard;
    autoSortingOrder = on;
    addValue = newAddValue;
}

void PooledEffect::Update()
{
    if (autoSortingOrder && standartTransform)
        SetSortingOrder(Common::GetSortingOrder(*standartTransform, addValue));
    if (fixedRotation)
        object->SetLocalRotation(localRotation);
}
