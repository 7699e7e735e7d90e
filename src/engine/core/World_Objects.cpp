// How objects and their components come to life, and how they end.

#include "engine/core/Clocks.h"
#include "engine/core/Log.h"
#include "engine/core/Type.h"
#include "engine/core/World.h"

#include <algorithm>

// Runs OnCreate once in a component's life, as soon as it may run. The flag is set before the
// hook, so a hook that leads back here doesn't enter twice, and one that throws isn't tried again.
void World::RunCreate(Component& component)
{
    if (component.created || !component.IsRunning())
        return;
    component.created = true;
    Guarded(&component, "OnCreate", [&] { component.OnCreate(); });
}

// The running flag pairs the hooks: OnEnable runs only while it is down, OnDisable only while it
// is up. A component that has had its OnStart joins the step lists directly; a new one waits in
// dueStarts for RunDueStarts.
void World::RunEnable(Component& component)
{
    RunCreate(component);
    if (component.running || !component.IsRunning())
        return;
    component.running = true;
    Guarded(&component, "OnEnable", [&] { component.OnEnable(); });
    if (component.started)
        JoinSteps(component);
    else if (component.running && !component.startIsDue)
    {
        component.startIsDue = true;
        dueStarts.push_back(&component);
    }
}

void World::RunDisable(Component& component)
{
    if (!component.running)
        return;
    // Lowered before the hook, so switching off again from inside OnDisable does nothing.
    component.running = false;
    if (component.inUpdates)
        frameSteps.SomeoneStopped();
    if (component.inFixedUpdates)
        fixedSteps.SomeoneStopped();
    Guarded(&component, "OnDisable", [&] { component.OnDisable(); });
}

void World::JoinSteps(Component& component)
{
    // The hook that ran just before may have switched the component off.
    if (!component.running)
        return;
    if (component.type->hasUpdate)
        frameSteps.Add(component);
    if (component.type->hasFixedUpdate)
        fixedSteps.Add(component);
}

// The hooks may change the tree and switch objects on and off themselves, so they run along a list made before.
void World::SwitchOn(std::span<Object* const> tops)
{
    // All running calls share the walk: each works on its own stretch and cuts it off at the end.
    // It goes by index, since a nested call may make the list move.
    std::size_t first = walk.size();
    for (Object* top : tops)
        if (!top->activeInTree && top->activeSelf && (!top->parent || top->parent->activeInTree))
            PutOnWalk(*top, true);
    std::size_t last = walk.size();

    // Every component on the walk gets its OnCreate before the first OnEnable, so an OnEnable can
    // count on its neighbours being set up.
    for (std::size_t i = first; i < last; ++i)
        for (std::size_t c = 0; c < walk[i]->components.size(); ++c)
            RunCreate(*walk[i]->components[c]);
    for (std::size_t i = first; i < last; ++i)
        for (std::size_t c = 0; c < walk[i]->components.size(); ++c)
            RunEnable(*walk[i]->components[c]);
    walk.resize(first);
}

void World::SwitchOff(Object& top)
{
    std::size_t first = walk.size();
    PutOnWalk(top, false);
    std::size_t last = walk.size();

    for (std::size_t i = first; i < last; ++i)
        for (std::size_t c = 0; c < walk[i]->components.size() && !walk[i]->activeInTree; ++c)
        {
            Component& component = *walk[i]->components[c];
            routines.StopAllOf(component);
            RunDisable(component);
        }
    walk.resize(first);
}

// Parents come before their children. A child that is switched off itself keeps its whole branch
// out when its parent comes on.
void World::PutOnWalk(Object& top, bool active)
{
    if (top.activeInTree == active || (active && !top.activeSelf))
        return;
    top.activeInTree = active;
    walk.push_back(&top);
    for (Object* child : top.children)
        PutOnWalk(*child, active);
}

// A delay counts in game time, so it stands still with the game. Without one the object is only
// marked and listed, once, and stays in memory until DestroyDoomed.
void World::Doom(Object& object, float delay)
{
    if (delay > 0)
        delayedEnds.push_back({theClocks.gameTime + delay, &object});
    else if (!object.destroyed)
    {
        object.destroyed = true;
        if (object.shelf)
            pools.Forget(object);
        doomed.push_back(&object);
    }
}

void World::DestroyDoomed()
{
    // Delayed ends that are due join the doomed here and are carried out in the same pass. Entries
    // whose object is gone drop out.
    std::erase_if(delayedEnds, [this](DelayedEnd& end) {
        bool isDue = theClocks.gameTime + kTimeTolerance >= end.due;
        if (isDue && end.object)
            Doom(*end.object, 0);
        return isDue || !end.object;
    });
    for (std::size_t i = 0; i < doomed.size(); ++i) // OnDestroy may doom more
        if (!doomed[i]->ended)
            EndTree(*doomed[i]);
    DeleteEnded();
}

// OnDisable runs through the whole tree before the first OnDestroy. Leaving the parent has to take
// the top out of its list, as the loops that empty the roots wait for that.
void World::EndTree(Object& top)
{
    top.ended = true; // can't be switched on again from now on
    SwitchOff(top);
    End(top);
    top.LeaveParent();
}

void World::End(Object& object)
{
    object.ended = object.destroyed = true;
    // Only components that had their OnCreate get an OnDestroy. The objects are not deleted here,
    // so pointers held by callers stay good until DeleteEnded.
    for (std::size_t i = 0; i < object.components.size(); ++i)
        if (Component& component = *object.components[i]; component.created)
            Guarded(&component, "OnDestroy", [&] { component.OnDestroy(); });
    if (object.shelf)
        pools.Forget(object);
    ++object.life->life;
    ended.push_back(&object);
    for (std::size_t i = 0; i < object.children.size(); ++i)
        if (!object.children[i]->ended)
            End(*object.children[i]);
}

void World::DeleteEnded()
{
    if (ended.empty())
        return;
    // End appends to the list being walked, so newly ended objects are searched as well.
    for (std::size_t i = 0; i < ended.size(); ++i) // what OnDestroy has hung below them
        for (std::size_t c = 0; c < ended[i]->children.size(); ++c)
            if (!ended[i]->children[c]->ended)
                End(*ended[i]->children[c]);

    // These lists hold plain pointers and must let go of the ended before the memory is freed.
    frameSteps.Settle();
    fixedSteps.Settle();
    std::erase_if(dueStarts, [](const Component* component) { return component->object->ended; });
    std::erase_if(doomed, [](const Object* object) { return object->ended; });
    for (Object* object : ended)
        delete object;
    ended.clear();
}

// Everything but what was marked to outlive its scene, and what pools have hung below that.
void World::EndScene()
{
    tweens.CancelFree();
    // Searched anew each time, because OnDestroy may change the roots.
    while (Object* root = FirstOfScene(roots))
        EndTree(*root);
    while (Object* pooled = FirstPooled(roots))
        EndTree(*pooled);
    pools.EndScene();
    DeleteEnded();
}

Object* World::FirstOfScene(const std::vector<Object*>& all)
{
    auto found = std::find_if(all.begin(), all.end(), [](const Object* root) { return !root->keptAcrossScenes; });
    return found == all.end() ? nullptr : *found;
}

// Depth first, and stops at the topmost pooled object of a branch; ending that one takes along
// what hangs below it.
Object* World::FirstPooled(const std::vector<Object*>& all)
{
    for (Object* object : all)
    {
        if (object->shelf)
            return object;
        if (Object* below = FirstPooled(object->children))
            return below;
    }
    return nullptr;
}

void LogFailure(const Component* where, const char* what, std::exception_ptr failure)
{
    // For a component of type TownMenu the log reads "Update of TownMenu failed: " and the reason,
    // behind the path of its object.
    std::string call = std::string(what) + " of " + where->Type().name;
    LogFailure(where->object, call.c_str(), std::move(failure));
}

void LogFailure(const Object* where, const char* what, std::exception_ptr failure)
{
    std::string reason = "unknown reason";
    try
    {
        // An exception_ptr can only be looked into by throwing it again. Whatever isn't a
        // std::exception keeps the unknown reason.
        std::rethrow_exception(std::move(failure));
    }
    catch (const std::exception& exception)
    {
        reason = exception.what();
    }
    catch (...)
    {}
    LogError((where ? where->Path() + ": " : std::string()) + what + " failed: " + reason);
}
