/*
 * Sets up one game, runs its frames and takes it down. A frame moves the clocks first, then
 * handles input, due starts, fixed steps, frame steps, routines and tweens; doomed objects are
 * destroyed only after these, so they stay in memory while the steps run. Hooks of components are
 * called through Guarded, so one that throws is logged and the rest still run. The game is reached
 * through one static pointer, set by the constructor and cleared at the very end of the
 * destructor.
 */
#include "engine/core/World.h"

#include "engine/core/Clocks.h"
#include "engine/core/Engine.h"

#include <algorithm>
#include <cassert>
#include <stdexcept>

namespace {

World* current = nullptr;

// Every write waits for the disk: so changes are gathered for a moment. Failed writes are tried again after a longer
// time, so that a full disk is logged now and then only.
constexpr double kSettingsMoment = 0.5, kSettingsRetry = 10;

class AlwaysActiveRunner : public Component
{};

} // namespace

World* World::Current() { return current; }

World& World::Get()
{
    if (!current)
        throw std::logic_error("no game is running: make a Host first");
    return *current;
}

World::World(std::string settingsFile, std::uint64_t seed)
    : settings(std::move(settingsFile)), frameSteps(&Component::inUpdates), fixedSteps(&Component::inFixedUpdates)
{
    assert(!current);
    current = this;
    theClocks = {};
    RuleRandom().Seed(seed);
    // The complement gives the second generator a different seed, while one number still
    // reproduces both.
    LookRandom().Seed(~seed);

    Object* always = Object::Create("AlwaysActive");
    always->KeepAcrossScenes();
    runner = &always->Add<AlwaysActiveRunner>();
}

// The hooks that run here may still call World::Get(), so the pointer is cleared last. Settings
// are written after the objects have ended, so what OnDestroy changes is saved too.
World::~World()
{
    EndScene();
    while (!roots.empty()) // what was kept across scenes, AlwaysActive last
        EndTree(*roots.back());
    DeleteEnded();
    settings.Flush();
    ForgetMainThreadWork();
    current = nullptr;
}

void World::RunFrame(float seconds)
{
    AdvanceClocks(seconds);
    TakeInput();
    RunDueStarts();
    RunFixedSteps();
    RunFrameSteps();
    routines.ResumeDue();
    tweens.Advance();
    DestroyDoomed();
    DeliverQuit();
    FlushSettings();
    if (hooks.draw)
        hooks.draw();
    // Comes after drawing, so the picture shows the scene that was stepped in this frame.
    ChangeScene();
}

// Only realTime takes the full length; the others are capped at kLongestFrame, so a stall doesn't
// make the game leap. At a timeScale of 0.5, a frame of 0.02 moves menuTime by 0.02 and gameTime
// by 0.01.
void World::AdvanceClocks(float seconds)
{
    Clocks& clocks = theClocks;
    ++clocks.frameCount;
    clocks.realTime += seconds;
    clocks.unscaledFrameTime = Clamp(seconds, 0, kLongestFrame);
    clocks.frameTime = clocks.unscaledFrameTime * clocks.timeScale;
    clocks.menuTime += clocks.unscaledFrameTime;
    clocks.gameTime += clocks.frameTime;
    clocks.fixedTimeLeft += clocks.frameTime;
    clocks.step = clocks.frameTime;
}

void World::TakeInput()
{
    DoMainThreadWork();
    input.BeginFrame();
    for (const FrameHooks::InputStep& step : hooks.inputSteps)
        Guarded(kNowhere, step.name.c_str(), step.run);
    for (std::size_t i = 0; i < input.OfThisFrame().size(); ++i)
        Answer(input.OfThisFrame()[i]);
}

void World::Answer(InputEvent& event)
{
    if (event.isTaken)
        return;
    // Makes FlushSettings write at the end of this very frame.
    if (event.kind == InputEvent::Kind::Focus || event.kind == InputEvent::Kind::Pause)
        settingsDue = 0; // there may be no later frame
    switch (event.kind)
    {
    case InputEvent::Kind::Key:
        if (event.text == "Escape" && !event.isRepeated && BackKeyExists())
            event.isTaken = AskForBackKey();
        break;
    case InputEvent::Kind::Focus:
        hasFocus = event.on;
        TellEveryone("OnFocus", [on = event.on](Component& component) { component.OnFocus(on); });
        break;
    case InputEvent::Kind::Pause:
        TellEveryone("OnPause", [on = event.on](Component& component) { component.OnPause(on); });
        break;
    case InputEvent::Kind::Quit:
        Quit();
        break;
    default:
        break;
    }
}

std::vector<Component*> World::RunningComponents() const
{
    std::vector<Component*> all;
    for (const Object* root : roots)
        root->Collect(all, true);
    std::erase_if(all, [](const Component* component) { return !component->running; });
    return all;
}

template <class Call>
void World::TellEveryone(const char* hook, Call call)
{
    // The list is made beforehand, so hooks may change the tree. Each component is checked again,
    // as an earlier hook may have switched it off.
    for (Component* component : RunningComponents())
        if (component->running)
            Guarded(component, hook, [&] { call(*component); });
}

// True if somebody had use for it.
bool World::AskForBackKey()
{
    std::vector<Component*> asked = RunningComponents();
    if (hooks.sortByDrawing)
        hooks.sortByDrawing(asked);
    // From the back, where the frontmost stands after sorting, up to the first that answers. One
    // that throws counts as not having answered.
    for (auto component = asked.rbegin(); component != asked.rend(); ++component)
    {
        bool isAnswered = false;
        if ((*component)->running)
            Guarded(*component, "OnBackKey", [&] { isAnswered = (*component)->OnBackKey(); });
        if (isAnswered)
            return true;
    }
    return false;
}

// Each runs even if an earlier one has switched its object off. What they create starts in the same frame.
void World::RunDueStarts()
{
    while (!dueStarts.empty())
    {
        // With the lists swapped, components enabled by an OnStart gather in the other list and
        // don't disturb this loop; the next round takes them.
        std::swap(dueStarts, startingNow);
        std::erase_if(startingNow, [](Component* component) {
            if (!component->running)
                component->startIsDue = false; // until it is switched on again
            return !component->running;
        });
        // The creation number settles ties, since std::sort doesn't keep the order of equals.
        std::sort(startingNow.begin(), startingNow.end(), [](const Component* a, const Component* b) {
            int first = a->type->startOrder, second = b->type->startOrder;
            return first != second ? first < second : a->number < b->number;
        });
        for (Component* component : startingNow)
        {
            // Set before the call, so that switching off and on inside OnStart doesn't queue a
            // second start.
            component->started = true;
            component->startIsDue = false;
            Guarded(component, "OnStart", [&] { component->OnStart(); });
            JoinSteps(*component);
        }
        startingNow.clear();
    }
}

void World::RunFixedSteps()
{
    Clocks& clocks = theClocks;
    clocks.step = kFixedStep;
    // Uses up the gathered time in whole steps and keeps the rest: with a step of 0.02, say, 0.05
    // gives two steps and leaves 0.01. The scale is read again each time, so a step that stops the
    // game also ends the loop.
    while (clocks.fixedTimeLeft + kTimeTolerance >= kFixedStep && clocks.timeScale > 0)
    {
        clocks.fixedTimeLeft -= kFixedStep;
        fixedSteps.Settle();
        for (std::size_t i = 0; i < fixedSteps.Count(); ++i)
            if (Component& component = fixedSteps[i]; component.running)
                Guarded(&component, "FixedUpdate", [&] { component.FixedUpdate(); });
    }
    clocks.step = clocks.frameTime;
}

void World::RunFrameSteps()
{
    frameSteps.Settle();
    for (std::size_t i = 0; i < frameSteps.Count(); ++i)
        if (Component& component = frameSteps[i]; component.running)
            Guarded(&component, "Update", [&] { component.Update(); });
}

void World::DeliverQuit()
{
    if (!quits || hasQuit)
        return;
    // Raised before the hooks and never lowered, so OnQuit is delivered once however often Quit is
    // called.
    hasQuit = true;
    TellEveryone("OnQuit", [](Component& component) { component.OnQuit(); });
}

void World::FlushSettings()
{
    // Goes by realTime, so settings are also written while the game stands still.
    if (theClocks.realTime >= settingsDue)
        settingsDue = theClocks.realTime + (settings.Flush() ? kSettingsMoment : kSettingsRetry);
}
