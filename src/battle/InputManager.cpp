#include "battle/InputManager.h"

#include "engine/ui/Input.h"

#include <algorithm>

using Phase = Pointer::Phase;

static bool IsHeld(const Pointer& finger) { return finger.phase == Phase::Moved || finger.phase == Phase::Stationary; }

static const Pointer* FirstHeld()
{
    const std::vector<Pointer>& fingers = Input::Pointers();
    auto held = std::ranges::find_if(fingers, IsHeld);
    return held == fingers.end() ? nullptr : &*held;
}

static bool IsAnyIn(Phase phase)
{
    return std::ranges::any_of(Input::Pointers(), [=](const Pointer& finger) { return finger.phase == phase; });
}

int InputManager::GetTouchID() { return FirstHeld() ? FirstHeld()->finger : 0; }

Vec2 InputManager::InputPosition() { return FirstHeld() ? FirstHeld()->at : Input::MousePosition().value_or(Vec2{}); }

bool InputManager::IsMultiTouch()
{
    return Input::MultiTouch() && Input::Pointers().size() == 2 && std::ranges::all_of(Input::Pointers(), IsHeld);
}

bool InputManager::GetTouchDown() { return IsAnyIn(Phase::Began); }
bool InputManager::GetTouchUp() { return IsAnyIn(Phase::Ended); }
