#pragma once

#include "engine/core/Component.h"
#include "engine/core/InputEvents.h"
#include "engine/core/Pools.h"
#include "engine/core/Routines.h"
#include "engine/core/Settings.h"
#include "engine/core/StepList.h"
#include "engine/core/Tweens.h"

#include <exception>
#include <filesystem>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// What the other parts of the engine hang into the frame. ConnectEngine (engine/Connect.cpp) fills it in.
struct FrameHooks
{
    struct InputStep
    {
        std::string name;
        std::function<void()> run;
    };
    std::vector<InputStep> inputSteps; // at the start of every frame, in this order
    std::function<void()> draw;        // nothing without drawing
    std::function<bool(const std::filesystem::path& png)> savePicture;

    // Templates and scenes that no function was registered for.
    std::function<bool(std::string_view name)> knowsTemplate;
    std::function<Object*(std::string_view name, Object* parent)> buildTemplate;
    std::function<bool(std::string_view name)> knowsScene;
    std::function<void(std::string_view name)> buildScene;
    std::function<float(std::string_view name)> readScene; // begins or goes on beforehand; the share that is done

    // Puts components into the order in which their objects are drawn, the frontmost last. Given in tree order.
    std::function<void(std::vector<Component*>& components)> sortByDrawing;
    // Where a press reaches the object of this name; nothing if it can't be hit.
    std::function<std::optional<Vec2>(std::string_view objectName)> touchPoint;
};

// One running game: the frame loop and everything that it steps. Game code sees it through Engine.h.
class World
{
public:
    World(std::string settingsFile, std::uint64_t seed);
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World* Current(); // null while no game runs
    static World& Get();     // there must be one

    void RunFrame(float seconds);

    FrameHooks hooks;
    InputEvents input;
    Routines routines;
    Tweens tweens;
    Pools pools;
    Settings settings;

    const std::vector<Object*>& Roots() const { return roots; }
    Component& Runner() { return *runner; } // always active, lives across scenes

    void RequestScene(std::string_view name) { nextScene = name; }
    const std::string& SceneName() const { return sceneName; }
    int SceneCount() const { return sceneCount; } // so far

    void Quit() { quits = true; } // OnQuit runs at the end of the frame
    bool HasQuit() const { return hasQuit; }
    bool HasFocus() const { return hasFocus; }

    // The running components of all objects, in tree order.
    std::vector<Component*> RunningComponents() const;

private:
    friend class Object;
    friend class Component;
    friend class BuildScope;

    // The stages of a frame
    void AdvanceClocks(float seconds);
    void TakeInput();
    void RunDueStarts();
    void RunFixedSteps();
    void RunFrameSteps();
    void DestroyDoomed();
    void DeliverQuit();
    void FlushSettings();
    void ChangeScene();

    void Answer(InputEvent& event);
    bool AskForBackKey();
    template <class Call>
    void TellEveryone(const char* hook, Call call);
    void EndScene();

    // Hooks of components
    void RunCreate(Component& component);
    void RunEnable(Component& component);
    void RunDisable(Component& component);
    void JoinSteps(Component& component);
    void SwitchOn(std::span<Object* const> tops);
    void SwitchOff(Object& top);
    void PutOnWalk(Object& top, bool active);

    // The end of objects
    void Doom(Object& object, float delay);
    void EndTree(Object& top);
    void End(Object& object);
    void DeleteEnded();
    static Object* FirstOfScene(const std::vector<Object*>& all);
    static Object* FirstPooled(const std::vector<Object*>& all);

    std::vector<Object*> roots;
    Component* runner = nullptr;
    int lastObjectId = 0;
    std::uint64_t componentsMade = 0;

    std::vector<Component*> dueStarts, startingNow;
    StepList frameSteps, fixedSteps;
    std::vector<Object*> walk; // objects whose hooks are being run, of all calls now running

    int openBuildScopes = 0;
    std::vector<Object*> waitingForBuild;

    struct DelayedEnd
    {
        double due;
        Ref<Object> object;
    };
    std::vector<DelayedEnd> delayedEnds;
    std::vector<Object*> doomed, ended;

    std::string sceneName, nextScene;
    int sceneCount = 0;
    double settingsDue = 0;
    bool quits = false, hasQuit = false, hasFocus = true;
};

// The main thread's work from OnMainThread.
void DoMainThreadWork();
void ForgetMainThreadWork();

// Runs a call of game code. What it throws is logged with the path of the component or object, and the frame goes on.
void LogFailure(const Component* where, const char* what, std::exception_ptr failure);
void LogFailure(const Object* where, const char* what, std::exception_ptr failure);

inline constexpr const Object* kNowhere = nullptr; // for calls that belong to no object

template <class Where, class Call>
bool Guarded(const Where* where, const char* what, Call&& call)
{
    try
    {
        call();
        return true;
    }
    catch (...)
    {
        LogFailure(where, what, std::current_exception());
        return false;
    }
}
