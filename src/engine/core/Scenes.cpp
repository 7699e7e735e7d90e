// Scenes and templates by name.

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/World.h"

#include <map>

namespace {

// The transparent std::less<> lets find and contains take a string_view without building a string.
template <class Build>
using Builders = std::map<std::string, Build, std::less<>>;

// They stay when a game ends: the next one in this process has the same scenes.
Builders<std::function<void()>>& Scenes()
{
    // Made at the first call, so a scene may register during static initialization, whatever the
    // order of the source files.
    static Builders<std::function<void()>> scenes;
    return scenes;
}

Builders<TemplateBuilder>& Templates()
{
    static Builders<TemplateBuilder> templates;
    return templates;
}

} // namespace

void RegisterScene(std::string name, std::function<void()> build)
{
    // A second registration under the same name replaces the first.
    Scenes().insert_or_assign(std::move(name), std::move(build));
}

void LoadScene(std::string_view name) { World::Get().RequestScene(name); }

const std::string& CurrentScene() { return World::Get().SceneName(); }

float SceneLoad::Progress() const
{
    constexpr float kEverythingRead = 0.9f;
    if (IsDone())
        return 1;
    const auto& readScene = World::Get().hooks.readScene;
    // Reading counts for the first nine tenths, so a scene half read gives 0.45. The rest comes
    // only with the scene change itself.
    return kEverythingRead * (readScene ? Clamp01(readScene(name)) : 1);
}

void SceneLoad::Allow()
{
    // Noted before the request, so that the next scene change raises the count above it. A
    // negative value means that Allow hasn't been called.
    scenesBefore = World::Get().SceneCount();
    LoadScene(name);
}

bool SceneLoad::IsDone() const { return scenesBefore >= 0 && World::Get().SceneCount() > scenesBefore; }

void World::ChangeScene()
{
    if (nextScene.empty())
        return;
    // The request is taken out first: an unknown name isn't tried again, and a scene requested
    // while this one builds stays for the next call.
    std::string name = std::exchange(nextScene, {});
    auto registered = Scenes().find(name);
    bool hasFile = IsPlainName(name) && hooks.knowsScene && hooks.knowsScene(name);
    // Checked before EndScene, so a wrong name leaves the present scene running.
    if (registered == Scenes().end() && !hasFile)
        return LogError("There is no scene \"" + name + "\"");

    EndScene();
    sceneName = name;
    ++sceneCount;
    // Held over the whole build, so that objects are switched on together when it closes.
    BuildScope scope;
    Guarded(kNowhere, ("The scene " + name).c_str(), [&] {
        if (registered != Scenes().end())
            registered->second();
        else
            hooks.buildScene(name);
    });
}

void RegisterTemplate(std::string name, TemplateBuilder build)
{
    Templates().insert_or_assign(std::move(name), std::move(build));
}

bool HasTemplate(std::string_view name)
{
    const FrameHooks& hooks = World::Get().hooks;
    return Templates().contains(name) || (IsPlainName(name) && hooks.knowsTemplate && hooks.knowsTemplate(name));
}

Object* Instantiate(std::string_view name, Object* parent)
{
    if (!HasTemplate(name))
    {
        LogErrorOnce("There is no template \"" + std::string(name) + "\"");
        return nullptr;
    }
    BuildScope scope;
    auto registered = Templates().find(name);
    // A registered builder goes before the hook. HasTemplate has just made sure that the hook
    // knows any other name.
    if (registered == Templates().end())
        return World::Get().hooks.buildTemplate(name, parent);

    Object* root = Object::Create(std::string(name), parent);
    Guarded(root, "Building it", [&] { registered->second(*root); });
    // The root is returned even when its builder failed, with whatever was built until then.
    return root;
}

BuildScope::BuildScope() { ++World::Get().openBuildScopes; }

BuildScope::~BuildScope()
{
    World& world = World::Get();
    // Scopes nest: an Instantiate within a scene's build goes from 2 back to 1 and leaves the
    // switching on to the outermost scope.
    if (--world.openBuildScopes > 0)
        return;
    // The list is emptied before SwitchOn, so objects that join meanwhile go into a fresh one and
    // don't disturb this one.
    std::vector<Object*> waiting = std::exchange(world.waitingForBuild, {});
    world.SwitchOn(waiting);
}

const std::vector<Object*>& RootObjects() { return World::Get().Roots(); }
