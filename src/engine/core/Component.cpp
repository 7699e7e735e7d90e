#include "engine/core/Component.h"

#include "engine/core/Engine.h"
#include "engine/core/World.h"

void Component::SetEnabled(bool on)
{
    if (enabled == on)
        return;
    enabled = on;
    if (!object || !object->IsActive())
        return;
    if (on)
        object->world.RunEnable(*this);
    else
        object->world.RunDisable(*this);
}

RoutineHandle Component::StartRoutine(Routine routine)
{
    if (object->IsActive())
        return object->world.routines.Start(*this, std::move(routine));
    LogWarning(object->Path() + ": a routine of " + type->name + " can't start on an inactive object");
    return {};
}

void Component::StopRoutines() { object->world.routines.StopAllOf(*this); }

Component& AlwaysActive() { return World::Get().Runner(); }
