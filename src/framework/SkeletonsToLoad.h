#pragma once

#include "engine/core/Component.h"

#include <string>
#include <vector>

template <class T>
class TypeBuilder;

// Reads figures at the start of a scene, so that they needn't be waited for when they appear.
class SkeletonsToLoad : public Component
{
public:
    std::vector<std::string> skeletonsToLoad;
    bool AutoStart = true;

    void PreloadSkeletons() const;
    void OnStart() override;
    static void Describe(TypeBuilder<SkeletonsToLoad>& type);
};
