#pragma once

#include <atomic>
#include <mutex>

// The single instance of a class that is no scene object: made at the first read, from any thread, and there until
// Dispose. T may keep its constructor to itself and name this class a friend.
template <class T>
class Singleton
{
public:
    static T& Instance()
    {
        T* made = instance.load(std::memory_order_acquire);
        return made ? *made : Make();
    }

    // The next read makes a new instance. Nobody may still use the old one.
    static void Dispose()
    {
        std::lock_guard guard(lock);
        delete instance.exchange(nullptr);
    }

protected:
    Singleton() = default;
    ~Singleton() = default;
    Singleton(const Singleton&) = delete;
    Singleton& operator=(const Singleton&) = delete;

private:
    static T& Make()
    {
        std::lock_guard guard(lock);
        if (!instance.load(std::memory_order_relaxed))
            instance.store(new T(), std::memory_order_release);
        return *instance.load(std::memory_order_relaxed);
    }

    static inline std::atomic<T*> instance = nullptr;
    static inline std::mutex lock;
};
