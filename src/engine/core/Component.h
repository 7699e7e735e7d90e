#pragma once

#include "engine/core/Object.h"
#include "engine/core/Routine.h"

// The base of everything that sits on an object. A subclass overrides the hooks it needs; only those are called.
class Component
{
public:
    Component() = default;
    virtual ~Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;

    Object* object = nullptr; // set before the first hook, never changes

    // Its steps, hooks and clicks need this flag and an active object.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsRunning() const { return enabled && object->IsActive(); }

    virtual void OnCreate() {} // once, at the first activation
    virtual void OnEnable() {} // at every activation
    virtual void OnStart() {}  // once, before the first frame
    virtual void Update() {}   // every frame
    virtual void FixedUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}
    // Asked from the frontmost active component backwards until one answers true.
    virtual bool OnBackKey() { return false; }

    // The first segment runs inside the call. Refused, with a log line, on an inactive object. The routine ends when
    // the object is switched off or destroyed; the segment then running finishes.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    const LifeSlot* Life() const { return object->Life(); }
    const ComponentType& Type() const { return *type; }

private:
    friend class Object;
    friend class World;
    friend class StepList;
    friend class Routines;

    const ComponentType* type = nullptr;
    std::uint64_t number = 0; // counts up with every new component
    int stepOrder = 0;        // its class's
    int routines = 0;         // that have not ended
    bool enabled = true;
    bool created = false;
    bool running = false; // between OnEnable and OnDisable
    bool started = false;
    bool startIsDue = false;
    bool inUpdates = false, inFixedUpdates = false;
};
