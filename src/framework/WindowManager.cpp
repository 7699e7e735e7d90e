#include "framework/WindowManager.h"

#include "engine/core/Engine.h"
#include "framework/BaseWindow.h"

#include <algorithm>
#include <utility>

void WindowManager::OnCreate()
{
    instance = this;
    for (Object* child : object->Children())
        if (!child->IsActiveSelf())
            startHideGameObject.push_back(child);
    for (Object* hidden : startHideGameObject)
        hidden->SetActive(true);
    for (const std::string& window : windows)
        if (Object* built = Instantiate(window, object))
            startHideGameObject.push_back(built);
}

void WindowManager::OnStart()
{
    for (Object* hidden : std::exchange(startHideGameObject, {}))
        hidden->SetActive(false);
    for (Object* child : object->Children())
        if (const AnyWindow* window = child->Get<AnyWindow>(); window && window->HoldsBattle())
            holdBattle.push_back(child);
}

void WindowManager::OnDestroy()
{
    if (instance == this)
        instance = nullptr;
}

bool WindowManager::IsShowChild() const
{
    return std::any_of(object->Children().begin(), object->Children().end(),
                       [](const Object* child) { return child->IsActive(); });
}

// One may have made way for a screen, as a story does for the band.
bool WindowManager::OnBackKey()
{
    return std::ranges::any_of(object->Children(), [](const Object* child) {
        const auto* panel = child->Get<Panel>();
        return child->IsActive() && (!panel || panel->Alpha() > 0);
    });
}

bool WindowManager::IsBattleHeld()
{
    return instance && std::ranges::any_of(instance->holdBattle,
                                           [](const Ref<Object>& window) { return window && window->IsActive(); });
}
