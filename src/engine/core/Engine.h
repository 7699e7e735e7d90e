#pragma once

#include "engine/core/Clock.h"
#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Object.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/core/Tween.h"
#include "engine/core/Type.h"

#include <functional>
#include <string>

// Everything that game code needs of the running engine. What belongs to the frame loop itself is in Host.h.

// Scenes are built by name: by a function given here, else from content/scenes/<name>.json. The change takes effect
// after the current frame; the code behind the call still runs.
void RegisterScene(std::string name, std::function<void()> build);
void LoadScene(std::string_view name);
const std::string& CurrentScene();

// Reads a scene's files and pictures while the running scene goes on. It takes over after the frame that allows it to.
class SceneLoad
{
public:
    explicit SceneLoad(std::string name) : name(std::move(name)) {}
    float Progress() const; // 0.9 when everything is read, 1 when the scene has taken over
    void Allow();
    bool IsDone() const;

private:
    std::string name;
    int scenesBefore = -1; // it is held back
};

// Templates are built by a function given here, else from their layout file. The object comes with its fields bound
// and is switched on last. An unknown name logs once and gives null.
using TemplateBuilder = std::function<void(Object& root)>;
void RegisterTemplate(std::string name, TemplateBuilder build);
Object* Instantiate(std::string_view templateName, Object* parent);
bool HasTemplate(std::string_view templateName);

// While one exists, new objects wait with their OnCreate and OnEnable; the last one to go lets them run in tree order.
class BuildScope
{
public:
    BuildScope();
    ~BuildScope();
    BuildScope(const BuildScope&) = delete;
    BuildScope& operator=(const BuildScope&) = delete;
};

// The components of a type in the loaded scenes, in tree order.
template <class T>
std::vector<T*> FindComponents(bool activeOnly = true);

// Runs routines and calls that must outlive their window. Always active, lives across scenes.
Component& AlwaysActive();

// Work for the main thread, from any thread: done in a later frame.
void OnMainThread(std::function<void()> work);

enum class Platform { Desktop, Android, IPhone, Editor };
Platform CurrentPlatform();
void SetPlatform(Platform platform); // so that every branch can be tested
bool BackKeyExists();                // Escape is the back key, on all but the iPhone
std::string DeviceId();              // random, kept in the settings
std::string SystemLanguage();        // "ko", "en", "ja", "zh"
std::string DeviceModel();
std::string OperatingSystem();
std::string ApplicationVersion();
bool IsDebugBuild(); // the checked one
bool HasFocus();     // the game's window
void QuitGame();

const std::vector<Object*>& RootObjects();

template <class T>
std::vector<T*> FindComponents(bool activeOnly)
{
    std::vector<T*> found;
    for (Object* root : RootObjects())
        root->Collect(found, activeOnly);
    return found;
}
