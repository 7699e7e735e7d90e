#pragma once

#include "engine/core/Engine.h"

// Goes on to the game's main scene, a moment after its own has started.
class RestartInGame : public Component
{
public:
    std::string inGameSceneName = "ingame";

    void OnStart() override
    {
        auto load = [this] {
            LoadScene(inGameSceneName);
            object->SetActive(false);
        };
        DelayedCall(0.2f, load, {.owner = object});
    }
    static void Describe(TypeBuilder<RestartInGame>& type) { FIELDS(type, inGameSceneName); }
};
