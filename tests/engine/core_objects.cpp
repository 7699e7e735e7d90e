#include "engine/Notes.h"
#include "engine/core/World.h"

#include <gtest/gtest.h>

namespace {

// Switches the child "window" on from its own OnCreate, as the window root does.
class Root : public Noting
{
public:
    void OnCreate() override
    {
        object->Child("window")->SetActive(true);
        NoteHook("create");
    }
};

TEST(Objects, HooksRunAtActivationInTreeOrder)
{
    Host host;
    TakeNotes();
    {
        BuildScope scope;
        Object* top = Object::Create("top");
        top->Add<Root>();
        Object* window = Object::Create("window", top);
        window->SetActive(false);
        window->Add<Noting>();
        {
            BuildScope within;
            Make("inner", Make("child", top).object);
        }
        EXPECT_EQ(TakeNotes(), "");
        EXPECT_FALSE(top->IsActive());
    }
    // A child that is switched on in its parent's OnCreate is created at once.
    EXPECT_EQ(TakeNotes(), "create:window enable:window create:top create:child create:inner enable:top enable:child "
                           "enable:inner ");
    host.Step();
    EXPECT_EQ(TakeNotes(), "start:top start:window start:child start:inner ");
}

TEST(Objects, AreActiveOnlyBelowActiveParents)
{
    Host host;
    Object* parent = Object::Create("parent");
    Object* child = Make("child", parent).object;
    host.Step();
    TakeNotes();
    parent->SetActive(false);
    EXPECT_TRUE(child->IsActiveSelf());
    EXPECT_FALSE(child->IsActive());
    child->SetActive(false);
    parent->SetActive(true);
    EXPECT_FALSE(child->IsActive());
    child->SetActive(true);
    EXPECT_TRUE(child->IsActive());
    child->SetParent(nullptr);
    parent->SetActive(false);
    EXPECT_TRUE(child->IsActive());
    child->SetParent(parent);
    EXPECT_FALSE(child->IsActive());
    EXPECT_EQ(TakeNotes(), "disable:child enable:child disable:child "); // OnCreate only ever once
}

TEST(Objects, AComponentNeedsItsOwnFlagToo)
{
    Host host;
    auto& a = Make("a");
    auto& doing = a.object->Add<Doing>();
    int updates = 0;
    doing.onUpdate = [&] { ++updates; };
    host.Step();
    TakeNotes();
    a.SetEnabled(false);
    doing.SetEnabled(false);
    host.Step();
    EXPECT_EQ(updates, 1);
    a.object->SetActive(false);
    a.SetEnabled(true);
    EXPECT_EQ(TakeNotes(), "disable:a ");
    EXPECT_FALSE(a.IsRunning());
    a.object->SetActive(true);
    EXPECT_EQ(TakeNotes(), "enable:a ");
    doing.SetEnabled(true);
    host.Step();
    EXPECT_EQ(updates, 2);
}

TEST(Objects, DestroyTakesEffectAtTheEndOfTheFrameAndReferencesReadAsNull)
{
    Host host;
    Object* parent = Object::Create("parent");
    auto& a = Make("a", parent);
    auto& inner = Make("inner", a.object);
    auto& later = Make("later");
    Ref<Object> object = a.object;
    Ref<Noting> component = &inner, delayed = &later;
    a.object->Destroy();
    a.object->Destroy();
    later.object->Destroy(0.1f);
    EXPECT_TRUE(object && component);
    EXPECT_TRUE(a.IsRunning());
    TakeNotes();
    host.Step();
    EXPECT_EQ(TakeNotes(), "start:a start:inner start:later disable:a disable:inner destroy:a destroy:inner ");
    EXPECT_FALSE(object || component);
    EXPECT_EQ(object, nullptr);
    EXPECT_TRUE(parent->Children().empty());

    // The memory and the life counter are used again; the old reference stays dead.
    for (int i = 0; i < 10; ++i)
        Object::Create("new");
    EXPECT_FALSE(object);

    host.Step(3);
    EXPECT_TRUE(delayed);
    host.Step(1);
    EXPECT_FALSE(delayed);
}

class Clinging : public Noting
{
public:
    void OnDisable() override { object->SetActive(true); }
    void Update() override {}
    void OnDestroy() override
    {
        NoteHook("destroy");
        Object::Create("orphan", object)->Add<Noting>();
        Object::Create("late")->Destroy();
    }
};

TEST(Objects, WhatResistsItsEndEndsAllTheSame)
{
    Host host;
    Ref<Object> clinging = Make<Clinging>("a").object;
    clinging->Destroy();
    host.Step(2);
    EXPECT_FALSE(clinging);
    EXPECT_EQ(RootObjects().size(), 1u); // AlwaysActive
}

TEST(Objects, AreFoundInTheTree)
{
    Host host;
    Object* top = Object::Create("top");
    Object* a = Object::Create("a", top);
    auto& deep = Make("x", a);
    Object* x = Object::Create("x", top);
    EXPECT_EQ(top->Child("x"), x);
    EXPECT_EQ(top->Find("x"), deep.object);
    EXPECT_EQ(deep.object->Path(), "top/a/x");
    EXPECT_EQ(top->GetInChildren<Noting>(), &deep);
    EXPECT_EQ(Make("y", deep.object).object->GetInParents<Root>(), nullptr);
    EXPECT_EQ(FindComponents<Noting>().size(), 2u);
    a->SetActive(false);
    EXPECT_EQ(FindComponents<Noting>().size(), 0u);
    EXPECT_EQ(FindComponents<Noting>(false).size(), 2u);

    x->SetSiblingIndex(0);
    EXPECT_EQ(top->Children(), (std::vector{x, a}));
    x->SetSiblingIndex(-1);
    EXPECT_EQ(top->Children(), (std::vector{a, x}));

    LogCapture log;
    top->SetParent(deep.object);
    EXPECT_EQ(top->Parent(), nullptr);
    EXPECT_EQ(log.Count("below itself"), 1);
}

void ExpectNear(Vec3 a, Vec3 b) { EXPECT_LT((a - b).Length(), 1e-3f) << a.x << " " << a.y << " " << a.z; }

TEST(Objects, HaveLocalAndWorldPlaces)
{
    Host host;
    Object* parent = Object::Create("parent");
    parent->SetLocalPosition({100, 50, 3});
    parent->SetLocalRotation(90);
    parent->SetLocalScale({2, 2, 2});
    Object* child = Object::Create("child", parent);
    child->SetLocalPosition({10, 0, 5});
    ExpectNear(child->Position(), {100, 70, 13});
    EXPECT_NEAR(child->Rotation(), 90, 1e-3f);

    child->SetPosition({0, 0, 0});
    ExpectNear(child->LocalPosition(), {-25, 50, -1.5f});
    ExpectNear(parent->ToLocal(parent->ToWorld({3, 4, 5})), {3, 4, 5});

    // Moving to another parent keeps the local place, or the world's.
    child->SetLocalPosition({10, 0, 5});
    child->SetParent(nullptr);
    ExpectNear(child->Position(), {10, 0, 5});
    child->SetLocalRotation(30);
    child->SetParent(parent, true);
    ExpectNear(child->Position(), {10, 0, 5});
    ExpectNear(child->Scale(), {1, 1, 1});
    EXPECT_NEAR(child->Rotation(), 30, 1e-3f);
}

TEST(Objects, StandUprightOnSlantedGround)
{
    Host host;
    Object* ground = Object::Create("ground");
    ground->SetSlant(0.5f);
    Object* man = Object::Create("man", ground);
    man->SetLocalPosition({10, 40, 5});
    ExpectNear(man->Position(), {30, 40, 5});
    ExpectNear(man->ToWorld({0, 20}), {30, 60, 5});
    Object* ring = Object::Create("ring", man);
    ring->LieFlat();
    ExpectNear(ring->ToWorld({0, 20}), {40, 60, 5});

    man->SetPosition({-10, 20, 0});
    ExpectNear(man->LocalPosition(), {-20, 20, 0});
    ExpectNear(ground->ToLocal(ground->ToWorld({3, 4, 5})), {3, 4, 5});
}

TEST(Objects, TurnTheOtherWayRoundBelowAMirroredParent)
{
    Host host;
    Object* parent = Object::Create("parent");
    Object* child = Object::Create("child", parent);
    child->SetLocalRotation(30);
    parent->SetLocalScale({-1, 1, 1});
    EXPECT_NEAR(child->Rotation(), 330, 1e-3f);
    EXPECT_LT(child->Scale().x, 0);

    // What is drawn along the object's x axis runs against Right, because of the flip.
    Vec2 drawn = (child->ToWorld({1, 0, 0}) - child->Position()).XY();
    EXPECT_EQ(drawn, -child->Right());
    child->SetRight({0, 2});
    EXPECT_NEAR(child->Rotation(), 90, 1e-3f);
    child->SetRight({0, 0}); // no direction: no turn
    EXPECT_NEAR(child->Rotation(), 90, 1e-3f);
}

TEST(Scenes, ChangeAfterTheFrameAndKeepWhatIsMarked)
{
    RegisterScene("first", [] { Make("old"); });
    RegisterScene("second", [] {
        Make("new");
        Make("below", Make("new2").object);
    });
    Host host;
    LoadScene("first");
    host.Step();
    Ref<Object> old = FindComponents<Noting>()[0]->object;
    Object* keeper = Make("keeper", old.Get()).object;
    keeper->KeepAcrossScenes();
    bool freeCallRan = false;
    DelayedCall(0.04f, [&] { freeCallRan = true; });
    LoadScene("second");
    EXPECT_TRUE(old);
    EXPECT_EQ(CurrentScene(), "first");
    TakeNotes();
    host.Step();
    EXPECT_EQ(TakeNotes(), "start:old start:keeper disable:old destroy:old create:new create:new2 create:below "
                           "enable:new enable:new2 enable:below ");
    EXPECT_FALSE(old);
    EXPECT_EQ(CurrentScene(), "second");
    host.Step(3);
    EXPECT_FALSE(freeCallRan);
    EXPECT_TRUE(keeper->IsActive());
    EXPECT_TRUE(AlwaysActive().IsRunning());

    LogCapture log;
    LoadScene("../etc/passwd");
    host.Step();
    EXPECT_EQ(log.Count("no scene"), 1);
    EXPECT_EQ(CurrentScene(), "second");
    EXPECT_EQ(FindComponents<Noting>().size(), 4u);
}

TEST(Scenes, AreReadBeforehandAndHeldBack)
{
    RegisterScene("large", [] {});
    Host host;
    float share = 0;
    World::Get().hooks.readScene = [&](std::string_view) { return share; };
    SceneLoad load("large");
    EXPECT_EQ(load.Progress(), 0);
    share = 1;
    host.Step(3);
    EXPECT_EQ(load.Progress(), 0.9f);
    EXPECT_EQ(CurrentScene(), "");
    load.Allow();
    EXPECT_FALSE(load.IsDone());
    host.Step();
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(load.Progress(), 1);
    EXPECT_EQ(CurrentScene(), "large");
}

TEST(Templates, ComeFinishedAndAreSwitchedOnLast)
{
    Host host;
    RegisterTemplate("badge", [](Object& root) {
        root.Add<Noting>();
        Make("icon", &root);
        root.SetName("badge1");
    });
    TakeNotes();
    Object* badge = Instantiate("badge", nullptr);
    EXPECT_EQ(TakeNotes(), "create:badge1 create:icon enable:badge1 enable:icon ");
    EXPECT_TRUE(badge->IsActive());

    LogCapture log;
    EXPECT_FALSE(HasTemplate("nothing"));
    EXPECT_EQ(Instantiate("nothing", nullptr), nullptr);
    EXPECT_EQ(Instantiate("nothing", nullptr), nullptr);
    EXPECT_EQ(log.Count("nothing"), 1);
}

} // namespace
