#pragma once

#include "engine/core/Component.h"
#include "explore/ExploreScene.h"

#include <string>
#include <string_view>
#include <vector>

template <class T>
class TypeBuilder;

// The journey's place in the main scene: its layout, its buttons, and the way in and out of a run.
class ExploreProcess : public Component, public ExploreScene
{
public:
    static inline ExploreProcess* sInstance = nullptr; // null while its scene isn't loaded

    void Start2(const std::vector<std::string>& modeList); // a new run
    bool LoadAndStart(const std::string& filename);        // a saved one; false: it can't be read, and nothing changed
    void GoMainMenu();                                     // to the lobby
    void Restart();                                        // to the choice of game modes

    void OnCreate() override;
    void OnDestroy() override;
    static void Describe(TypeBuilder<ExploreProcess>& type);
};
