#pragma once

#include "engine/core/Engine.h"

// The single component of its class: found in the loaded scenes or made at the first read, and kept across scenes.
template <class T>
class SingletonMono : public Component
{
public:
    // Null once the instance has gone, which happens when the game ends: nobody may bring it back then.
    static T* Instance();

    void OnDestroy() override
    {
        if (instance == static_cast<T*>(this)) // not a second one that goes with its scene
            goneWith = &AlwaysActive();
    }

private:
    static T* FindOrMake();

    static inline Ref<T> instance;
    static inline Ref<Component> goneWith; // the running game in which it went
};

template <class T>
T* SingletonMono<T>::Instance()
{
    if (goneWith)
    {
        LogWarning("[Singleton] Instance '" + TypeOf<T>().name +
                   "' already destroyed on application quit. Won't create again - returning null.");
        return nullptr;
    }
    return instance ? instance.Get() : FindOrMake();
}

template <class T>
T* SingletonMono<T>::FindOrMake()
{
    const std::vector<T*> found = FindComponents<T>(false);
    if (found.size() > 1)
    {
        LogErrorOnce("[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
                     "Reopenning the scene might fix it.");
        return found.front();
    }
    if (found.empty())
    {
        instance = &Object::Create("(singleton) " + TypeOf<T>().name)->template Add<T>();
        LogInfo("[Singleton] An instance of " + TypeOf<T>().name + " was made: " + instance->object->Name());
    }
    else
    {
        instance = found.front();
        LogInfo("[Singleton] Using instance already created: " + instance->object->Name());
    }
    instance->object->KeepAcrossScenes();
    return instance.Get();
}
