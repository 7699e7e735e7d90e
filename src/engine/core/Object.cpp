/*
 * Keeps the tree of objects: each hangs below a parent or among the roots of its world, and can be
 * found, moved, switched and given components. An object is active in the tree only if it and all
 * its ancestors are switched on. RefreshActive compares this with the state so far and leaves a
 * change to the world, so whatever alters the parent or the object's own switch must call it
 * afterwards.
 */
#include "engine/core/Object.h"

#include "engine/core/Log.h"
#include "engine/core/Type.h"
#include "engine/core/World.h"

#include <algorithm>
#include <deque>

namespace {

// Slots are used again, with their lives counting on, and outlast every game of the process.
struct LifeSlots
{
    // A deque leaves its elements in place when it grows at the end; objects keep pointers to
    // these slots.
    std::deque<LifeSlot> all;
    std::vector<LifeSlot*> free;

    LifeSlot* Take()
    {
        if (free.empty())
            return &all.emplace_back();
        LifeSlot* slot = free.back();
        free.pop_back();
        return slot;
    }
};

LifeSlots& Slots()
{
    static LifeSlots& slots = *new LifeSlots; // never destroyed: static references may be read until the very end
    return slots;
}

} // namespace

Object* Object::Create(std::string name, Object* parent)
{
    auto* object = new Object(World::Get(), std::move(name));
    // The parent comes first, because RefreshActive reads its state.
    object->JoinParent(parent);
    object->RefreshActive();
    return object;
}

Object::Object(World& world, std::string name)
    : world(world), name(std::move(name)), id(++world.lastObjectId), life(Slots().Take())
{}

Object::~Object() { Slots().free.push_back(life); }

std::string Object::Path() const { return parent ? parent->Path() + "/" + name : name; }

void Object::SetActive(bool active)
{
    activeSelf = active;
    RefreshActive();
}

void Object::RefreshActive()
{
    bool now = activeSelf && (!parent || parent->activeInTree) && !ended;
    if (now == activeInTree)
        return;
    // Switching off happens at once, while switching on waits in a list as long as a build scope
    // is open.
    if (!now)
        world.SwitchOff(*this);
    else if (world.openBuildScopes > 0)
        world.waitingForBuild.push_back(this);
    else
    {
        Object* self = this;
        world.SwitchOn({&self, 1});
    }
}

void Object::Destroy(float delay) { world.Doom(*this, delay); }

void Object::KeepAcrossScenes()
{
    SetParent(nullptr, true);
    keptAcrossScenes = true;
}

Object* Object::Child(std::string_view childName) const
{
    for (Object* child : children)
        if (child->name == childName)
            return child;
    return nullptr;
}

// Goes depth first: a match anywhere below the first child is found before a second child of that
// name. Child looks at direct children only.
Object* Object::Find(std::string_view childName) const
{
    for (Object* child : children)
    {
        if (child->name == childName)
            return child;
        if (Object* found = child->Find(childName))
            return found;
    }
    return nullptr;
}

void Object::SetParent(Object* newParent, bool keepWorldPlace)
{
    if (newParent == parent)
        return;
    // Starts at the new parent itself, so an object can't become its own parent either. A ring
    // would cut the branch off from the roots, and Path would never come to an end.
    for (const Object* above = newParent; above; above = above->parent)
        if (above == this)
            return LogError(Path() + " can't be moved below itself");

    // Read while the old parent is still linked, since the place in the world depends on it.
    Vec3 worldPosition = Position(), worldScale = Scale();
    float worldRotation = Rotation();
    LeaveParent();
    JoinParent(newParent);
    MarkMoved();
    if (keepWorldPlace)
    {
        // Takes the parent's scale out of the object's own: 2 in the world below a parent of 4
        // becomes 0.5. A parent scale of 0 can't be divided out, so the value stays as it is.
        auto share = [](float part, float whole) { return whole != 0 ? part / whole : part; };
        Vec3 outer = parent ? parent->Scale() : Vec3(1, 1, 1);
        SetLocalScale({share(worldScale.x, outer.x), share(worldScale.y, outer.y), share(worldScale.z, outer.z)});
        SetRotation(worldRotation);
        SetPosition(worldPosition);
    }
    // The new parent may be active where the old one was not, or the other way round.
    RefreshActive();
}

void Object::JoinParent(Object* newParent)
{
    parent = newParent;
    (parent ? parent->children : world.roots).push_back(this);
}

void Object::LeaveParent()
{
    auto& siblings = parent ? parent->children : world.roots;
    // The object must stand in this list, since erasing at the end of a vector is undefined;
    // JoinParent sees to that.
    siblings.erase(std::find(siblings.begin(), siblings.end(), this));
    parent = nullptr;
}

void Object::SetSiblingIndex(int index)
{
    auto& siblings = parent ? parent->children : world.roots;
    auto last = static_cast<int>(siblings.size()) - 1;
    auto from = std::find(siblings.begin(), siblings.end(), this);
    // A negative index, or one beyond the end, means the last place.
    auto to = siblings.begin() + (index < 0 || index > last ? last : index);
    // The others keep their order: in A B C D, moving A to 2 gives B C A D, and moving D to 1
    // gives A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
}

Component* Object::Add(const ComponentType& type)
{
    auto component = type.make();
    // Taken before ownership moves on to the object; the component itself stays at its address.
    Component* added = component.get();
    Attach(std::move(component), type);
    return added;
}

void Object::Attach(std::unique_ptr<Component> component, const ComponentType& type)
{
    Component& added = *component;
    added.object = this;
    added.type = &type;
    added.stepOrder = type.stepOrder;
    added.number = ++world.componentsMade;
    components.push_back(std::move(component));
    // Comes last, so the component already knows its object and type when it is enabled. On an
    // inactive object this step is left out.
    if (activeInTree)
        world.RunEnable(added);
}
