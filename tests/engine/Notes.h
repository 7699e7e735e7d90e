#pragma once

#include "engine/core/Engine.h"
#include "engine/core/Host.h"

#include <string>
#include <string_view>
#include <utility>

// What happened, in order: "create:a start:a ".
inline std::string notes;
inline void Note(std::string_view what) { (notes += what) += ' '; }
inline std::string TakeNotes() { return std::exchange(notes, {}); }

// Notes the hooks that mark its life.
class Noting : public Component
{
public:
    void NoteHook(std::string_view hook) const { Note(std::string(hook) + ":" + object->Name()); }
    void OnCreate() override { NoteHook("create"); }
    void OnEnable() override { NoteHook("enable"); }
    void OnStart() override { NoteHook("start"); }
    void OnDisable() override { NoteHook("disable"); }
    void OnDestroy() override { NoteHook("destroy"); }
};

template <class T = Noting>
T& Make(std::string name, Object* parent = nullptr)
{
    return Object::Create(std::move(name), parent)->Add<T>();
}

// Does what a test gives it, in the hooks.
class Doing : public Component
{
public:
    std::function<void()> onStart, onUpdate, onFixedUpdate;
    void OnStart() override { Call(onStart); }
    void Update() override { Call(onUpdate); }
    void FixedUpdate() override { Call(onFixedUpdate); }

private:
    static void Call(const std::function<void()>& call)
    {
        if (call)
            call();
    }
};
