#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vector.h"

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class Component;
class World;
struct ComponentType;
struct PoolShelf;
template <class T>
const ComponentType& TypeOf();

// Turns and scales about the origin, then moves. z is height above the ground: it is drawn upwards (y + z) and
// doesn't turn.
struct Affine
{
    float xx = 1, xy = 0, yx = 0, yy = 1; // columns (xx, xy) and (yx, yy)
    Vec3 at;
    float zz = 1; // scales heights

    Vec2 operator*(Vec2 v) const { return {xx * v.x + yx * v.y + at.x, xy * v.x + yy * v.y + at.y}; }
    Affine operator*(const Affine& inner) const;
};

// Hears when an object's place in the world changes, by its own moves or those above it: once until it is read again.
class MoveWatcher
{
public:
    virtual void OnMoved() = 0;

protected:
    ~MoveWatcher() = default;
};

// A named thing in the tree of the scene. Components give it behaviour and looks.
class Object
{
public:
    // Objects are made by Create, from templates or by the scene loader, and live until Destroy.
    static Object* Create(std::string name, Object* parent = nullptr);
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    std::string Path() const; // "root/parent/name", for logs
    int Id() const { return id; }
    const LifeSlot* Life() const { return life; }

    // The object's own flag, and whether it and all its parents are on.
    bool IsActiveSelf() const { return activeSelf; }
    bool IsActive() const { return activeInTree; }
    void SetActive(bool active);

    void Destroy(float delay = 0); // takes effect at the end of the frame; until then everything goes on
    void KeepAcrossScenes();       // moves it to the top of the tree

    // The tree
    Object* Parent() const { return parent; }
    const std::vector<Object*>& Children() const { return children; }
    Object* Child(std::string_view childName) const; // direct, the first of that name
    Object* Find(std::string_view childName) const;  // anywhere below, depth first
    void SetParent(Object* newParent, bool keepWorldPlace = false);
    void SetSiblingIndex(int index);

    // Ground that one sees at an angle: what stands on it a unit farther back is seen so much farther to the right.
    // Local places are those on the ground. Whoever stands there stays upright; only what lies flat is slanted, too.
    void SetSlant(float toTheRight);
    Vec3 Slanted(Vec3 onGround) const { return {onGround.x + slant * onGround.y, onGround.y, onGround.z}; }
    void LieFlat(); // on the ground, or about the feet of somebody there

    // The place
    Vec3 LocalPosition() const { return localPosition; }
    float LocalRotation() const { return localRotation; } // degrees, counter-clockwise
    Vec3 LocalScale() const { return localScale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalX(float x) { SetLocalPosition({x, localPosition.y, localPosition.z}); }
    void SetLocalY(float y) { SetLocalPosition({localPosition.x, y, localPosition.z}); }
    void SetLocalZ(float z) { SetLocalPosition({localPosition.x, localPosition.y, z}); }
    void SetLocalRotation(float degrees);
    void SetLocalScale(Vec3 scale);
    Vec3 Position() const { return WorldMatrix().at; }
    void SetPosition(Vec3 worldPosition);
    float Rotation() const; // in the world, 0 to 360; a flip by a negative scale is no turn
    void SetRotation(float degrees);
    Vec3 Scale() const; // in the world, with signs
    Vec2 Right() const; // the world direction of the object's own x axis, before its flips
    void SetRight(Vec2 direction);
    const Affine& WorldMatrix() const;
    void TellMovesTo(MoveWatcher* newWatcher) { moveWatcher = newWatcher; }
    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;

    // Components. Adding one to an active object runs its OnCreate and OnEnable at once.
    template <class T>
    T& Add()
    {
        auto component = std::make_unique<T>();
        T& added = *component;
        Attach(std::move(component), TypeOf<T>());
        return added;
    }
    Component* Add(const ComponentType& type);
    template <class T>
    T* Get() const
    {
        for (const auto& component : components)
            if (T* found = dynamic_cast<T*>(component.get()))
                return found;
        return nullptr;
    }
    template <class T>
    T& GetOrAdd()
    {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    T* GetInParents() const // on itself or the nearest parent
    {
        for (const Object* at = this; at; at = at->parent)
            if (T* found = at->Get<T>())
                return found;
        return nullptr;
    }
    template <class T>
    T* GetInChildren() const // on itself or below, depth first
    {
        if (T* found = Get<T>())
            return found;
        for (Object* child : children)
            if (T* found = child->template GetInChildren<T>())
                return found;
        return nullptr;
    }
    template <class T>
    void Collect(std::vector<T*>& found, bool activeOnly = false) const // on itself and below, in tree order
    {
        if (activeOnly && !activeInTree)
            return;
        for (const auto& component : components)
            if (T* match = dynamic_cast<T*>(component.get()))
                found.push_back(match);
        for (Object* child : children)
            child->Collect(found, activeOnly);
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    int layer = 0; // cameras choose what they draw by layer

private:
    friend class World;
    friend class Component;
    friend class Pools;
    Object(World& world, std::string name);
    ~Object();

    void Attach(std::unique_ptr<Component> component, const ComponentType& type);
    void JoinParent(Object* newParent);
    void LeaveParent();
    void RefreshActive();
    void MarkMoved();
    float SlantOfGround() const;

    World& world;
    std::string name;
    int id;
    LifeSlot* life;
    Object* parent = nullptr;
    std::vector<Object*> children;
    std::vector<std::unique_ptr<Component>> components;
    Vec3 localPosition;
    Vec3 localScale{1, 1, 1};
    float localRotation = 0;
    mutable Affine worldMatrix;
    mutable bool moved = true; // the world matrix is out of date
    MoveWatcher* moveWatcher = nullptr;
    bool activeSelf = true;
    bool activeInTree = false;
    bool destroyed = false; // Destroy was called
    bool ended = false;     // OnDestroy has run
    bool keptAcrossScenes = false;
    PoolShelf* shelf = nullptr; // where it goes back to
    bool idle = false;          // lies there
    bool liesFlat = false;
    float slant = 0;
};
