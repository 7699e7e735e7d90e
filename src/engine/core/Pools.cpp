#include "engine/core/Pool.h"

#include "engine/core/Engine.h"
#include "engine/core/Pools.h"
#include "engine/core/World.h"

Object* Spawn(std::string_view pool, std::string_view templateName, Object* parent)
{
    return World::Get().pools.Spawn(pool, templateName, parent);
}

void Despawn(Object* object)
{
    if (object)
        World::Get().pools.Despawn(*object);
}

bool PoolKnows(std::string_view pool, std::string_view templateName)
{
    const ObjectPool* found = World::Get().pools.Find(pool);
    return found && found->shelves.contains(templateName);
}

void DropIdle(std::string_view pool) { World::Get().pools.DropIdle(pool); }

int PoolInUse(std::string_view pool)
{
    const ObjectPool* found = World::Get().pools.Find(pool);
    return found ? found->inUse : 0;
}

Object* Pools::Spawn(std::string_view poolName, std::string_view templateName, Object* parent)
{
    ObjectPool& pool = Open(poolName);
    if (!parent)
        parent = pool.home.Get();
    auto shelf = pool.shelves.find(templateName);
    if (shelf == pool.shelves.end() || shelf->second.idle.empty())
        return Make(pool, templateName, parent);

    Object* object = shelf->second.idle.back();
    shelf->second.idle.pop_back();
    object->idle = false;
    ++pool.inUse;
    ++object->life->life;
    object->SetParent(parent);
    object->SetSiblingIndex(-1); // in front of its siblings, like a new one
    object->SetActive(true);
    return object;
}

Object* Pools::Make(ObjectPool& pool, std::string_view templateName, Object* parent)
{
    BuildScope untilItIsOnItsShelf;
    Object* object = Instantiate(templateName, parent);
    if (!object)
        return nullptr;
    PoolShelf& shelf = pool.shelves.try_emplace(std::string(templateName)).first->second;
    shelf.pool = &pool;
    object->shelf = &shelf;
    ++pool.inUse;
    object->SetActive(true);
    return object;
}

void Pools::Despawn(Object& object)
{
    if (object.idle || object.ended)
        return;
    if (object.shelf)
    {
        object.idle = true;
        --object.shelf->pool->inUse;
    }
    object.SetActive(false);
    if (object.shelf) // OnDisable may have destroyed it
    {
        World::Get().tweens.CancelBelow(object);
        ++object.life->life;
        object.shelf->idle.push_back(&object);
    }
}

const ObjectPool* Pools::Find(std::string_view pool) const
{
    auto found = pools.find(pool);
    return found == pools.end() ? nullptr : &found->second;
}

ObjectPool& Pools::Open(std::string_view name)
{
    auto found = pools.find(name);
    if (found == pools.end())
        found = pools.try_emplace(std::string(name)).first;
    ObjectPool& pool = found->second;
    if (!pool.home)
        pool.home = Object::Create(std::string(name));
    return pool;
}

void Pools::DropIdle(std::string_view name)
{
    auto found = pools.find(name);
    if (found == pools.end())
        return;
    for (auto& [templateName, shelf] : found->second.shelves)
        while (!shelf.idle.empty())
            shelf.idle.back()->Destroy(); // which takes it off its shelf
}

void Pools::Forget(Object& object)
{
    if (object.idle)
        std::erase(object.shelf->idle, &object);
    else
        --object.shelf->pool->inUse;
    object.shelf = nullptr;
    object.idle = false;
}
