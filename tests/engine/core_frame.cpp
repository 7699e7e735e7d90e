#include "engine/core/Engine.h"
#include "engine/core/Host.h"

#include <gtest/gtest.h>

namespace {

std::string events;
void Note(std::string_view what) { events += std::string(what) + " "; }
std::string Taken() { return std::exchange(events, {}); }

class Noting : public Component
{
public:
    std::string Me() const { return object->Name(); }
    void OnCreate() override { Note("create:" + Me()); }
    void OnEnable() override { Note("enable:" + Me()); }
    void OnStart() override { Note("start:" + Me()); }
    void Update() override { Note("update:" + Me()); }
    void FixedUpdate() override { Note("fixed:" + Me()); }
    void OnDisable() override { Note("disable:" + Me()); }
    void OnDestroy() override { Note("destroy:" + Me()); }
    Routine coRun()
    {
        Note("first:" + Me());
        co_await NextFrame();
        Note("routine:" + Me());
    }
};

TEST(Frame, RunsItsStagesInOrder)
{
    Host host;
    Taken();
    Noting& a = Object::Create("a")->Add<Noting>();
    a.StartRoutine(a.coRun());
    DelayedCall(0, [] { Note("call"); });
    a.object->Destroy();
    host.Step();
    EXPECT_EQ(Taken(), "create:a enable:a first:a start:a fixed:a update:a routine:a call disable:a destroy:a ");
}

} // namespace
