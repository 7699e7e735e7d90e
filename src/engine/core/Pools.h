#pragma once

#include "engine/core/Object.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct ObjectPool;

// The objects of one pool that came from one template.
struct PoolShelf
{
    ObjectPool* pool;
    std::vector<Object*> idle;
};

struct ObjectPool
{
    Ref<Object> home; // the pool's own scene object
    std::map<std::string, PoolShelf, std::less<>> shelves;
    int inUse = 0;
};

class Pools
{
public:
    Object* Spawn(std::string_view pool, std::string_view templateName, Object* parent);
    void Despawn(Object& object);
    const ObjectPool* Find(std::string_view pool) const;
    void DropIdle(std::string_view pool);

    void Forget(Object& object); // it will be destroyed
    void EndScene() { pools.clear(); }

private:
    ObjectPool& Open(std::string_view pool);
    Object* Make(ObjectPool& pool, std::string_view templateName, Object* parent);

    std::map<std::string, ObjectPool, std::less<>> pools;
};
