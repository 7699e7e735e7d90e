#include "engine/Notes.h"

#include <atomic>
#include <gtest/gtest.h>

#ifdef LANTERN_CHECKED
// Of the address sanitizer, whose header Debian leaves out. A build may be without it.
extern "C" int __attribute__((weak))
__sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*, std::size_t),
                                          void (*onFree)(const volatile void*));
#endif

namespace {

class PoolsTest : public testing::Test
{
protected:
    PoolsTest()
    {
        RegisterTemplate("arrow", [](Object& root) {
            root.Add<Noting>();
            Object::Create("tip", &root);
        });
        RegisterScene("empty", [] {});
        TakeNotes();
    }
    Host host;
};

TEST_F(PoolsTest, ReuseObjectsAsTheyWere)
{
    Object* field = Object::Create("field");
    Object* arrow = Spawn("Pool", "arrow", field);
    EXPECT_EQ(TakeNotes(), "create:arrow enable:arrow ");
    host.Step();
    arrow->SetLocalPosition({1, 2, 3});
    arrow->SetLocalRotation(45);
    arrow->SetLocalScale({-1, 1, 1});
    Ref<Object> flying = arrow, tip = arrow->Child("tip");
    EXPECT_TRUE(PoolKnows("Pool", "arrow"));
    EXPECT_FALSE(PoolKnows("Effect", "arrow"));
    TakeNotes();

    Despawn(arrow);
    Despawn(arrow);
    Despawn(nullptr);
    EXPECT_EQ(TakeNotes(), "disable:arrow ");
    EXPECT_EQ(PoolInUse("Pool"), 0);
    EXPECT_FALSE(flying);
    EXPECT_EQ(arrow->Parent(), field); // until its next use
    Ref<Object> idle = arrow;

    Object* other = Object::Create("other");
    EXPECT_EQ(Spawn("Pool", "arrow", other), arrow);
    EXPECT_EQ(TakeNotes(), "enable:arrow ");
    EXPECT_FALSE(flying || idle);
    EXPECT_TRUE(tip); // what belongs to it keeps its references
    EXPECT_EQ(arrow->Parent(), other);
    EXPECT_EQ(arrow->LocalPosition(), Vec3(1, 2, 3));
    EXPECT_EQ(arrow->LocalRotation(), 45);
    EXPECT_EQ(arrow->LocalScale(), Vec3(-1, 1, 1));
    EXPECT_NE(Spawn("Pool", "arrow", other), arrow);
    host.Step();
    EXPECT_EQ(TakeNotes(), "create:arrow enable:arrow start:arrow ");

    Despawn(arrow);
    EXPECT_EQ(Spawn("Pool", "arrow", other), arrow);
    EXPECT_EQ(other->Children().back(), arrow); // in front, like a new one
}

TEST_F(PoolsTest, EndWithTheirSceneAndForgetWhatIsDestroyed)
{
    Object* keeper = Object::Create("keeper");
    keeper->KeepAcrossScenes();
    Object* field = Object::Create("field");
    Ref<Object> kept = Spawn("Pool", "arrow", keeper), homeless = Spawn("Pool", "arrow", nullptr);
    EXPECT_EQ(homeless->Parent()->Name(), "Pool");
    Ref<Object> destroyed = Spawn("Pool", "arrow", field);
    Despawn(destroyed.Get());
    field->Destroy();
    host.Step();
    EXPECT_TRUE(Spawn("Pool", "arrow", nullptr)->IsActive()); // not the one that went with the field
    EXPECT_EQ(PoolInUse("Pool"), 3);
    Spawn("Pool", "arrow", nullptr)->Destroy();
    EXPECT_EQ(PoolInUse("Pool"), 3);

    Object* dropped = Spawn("Pool", "arrow", nullptr);
    Despawn(dropped);
    DropIdle("Pool");
    EXPECT_NE(Spawn("Pool", "arrow", nullptr), dropped);

    LoadScene("empty");
    host.Step();
    EXPECT_FALSE(kept || homeless);
    EXPECT_EQ(PoolInUse("Pool"), 0);
    EXPECT_FALSE(PoolKnows("Pool", "arrow"));
    EXPECT_EQ(RootObjects().size(), 2u); // AlwaysActive and the keeper
}

TEST_F(PoolsTest, AnUnknownTemplateLogsOnceAndGivesNothing)
{
    LogCapture log;
    EXPECT_EQ(Spawn("Pool", "nothing", nullptr), nullptr);
    EXPECT_EQ(Spawn("Pool", "nothing", nullptr), nullptr);
    EXPECT_EQ(log.Count("nothing"), 1);
    Object* own = Object::Create("own");
    Despawn(own); // of no pool: only switched off
    host.Step();
    EXPECT_FALSE(own->IsActive());
}

#ifdef LANTERN_CHECKED
std::atomic<int> allocations = 0;

class Waiting : public Component
{
public:
    Routine coWait()
    {
        for (;;)
            co_await NextFrame();
    }
};

TEST_F(PoolsTest, AWarmEngineAllocatesNothingButTheFramesOfRoutines)
{
    Object* field = Object::Create("field");
    auto& waiting = field->Add<Waiting>();
    Ref<Waiting> reference = &waiting;
    auto play = [&] {
        Object* arrow = Spawn("Pool", "arrow", field);
        waiting.StartRoutine(waiting.coWait());
        host.Step();
        host.Step();
        waiting.StopRoutines();
        Despawn(arrow);
        EXPECT_TRUE(reference);
        notes.clear();
    };
    for (int i = 0; i < 5; ++i)
        play();
    if (!__sanitizer_install_malloc_and_free_hooks)
        GTEST_SKIP() << "built without the address sanitizer";
    static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    ASSERT_GT(installed, 0);
    allocations = 0;
    play();
    EXPECT_EQ(allocations, 1);
}
#endif

} // namespace
