#pragma once

#include <cassert>
#include <cstdint>

// Counts the lives of one object. It outlives the object, so that a stale reference can be told.
struct LifeSlot
{
    std::uint32_t life = 0;
};

// A checked reference to an object or to one of its components. It reads as null once the object is destroyed,
// returned to a pool or used again. Whatever is kept across frames and may go away is a Ref, never a bare pointer.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : pointer(target)
    {
        if (target)
        {
            slot = target->Life();
            life = slot->life;
        }
    }

    T* Get() const { return slot && slot->life == life ? pointer : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const
    {
        assert(Get());
        return pointer;
    }
    T& operator*() const
    {
        assert(Get());
        return *pointer;
    }

    // Two references to the same life of the same thing; all dead ones are equal to null.
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    T* pointer = nullptr;
    const LifeSlot* slot = nullptr;
    std::uint32_t life = 0;
};
