#pragma once

#include "engine/ui/TextInput.h"
#include "framework/ConsoleManager.h"
#include "runstate/UserDataManager.h"

// What the buttons of the developer panel share. Each change asks here whether it may happen at all.
template <class Change>
void ForDeveloper(Change change)
{
    if (ConsoleManager::IsAllowed() && UserDataManager::sInstance)
        change();
}

// With what was written into an input; an empty one changes nothing.
template <class Change>
void ForDeveloper(const TextInput& input, Change change)
{
    if (const std::string text = input.Value(); !text.empty())
        ForDeveloper([&] { change(text); });
}

// The place of a list after a step: it goes round at both ends. The list isn't empty.
inline int GoRound(int place, std::size_t length)
{
    const int count = static_cast<int>(length);
    return place < 0 ? count - 1 : place >= count ? 0 : place;
}
