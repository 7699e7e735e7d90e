#pragma once

#include "engine/core/Component.h"

#include <string>

template <class T>
class TypeBuilder;

// Returns its object to its pool after a time. Without a pool the object is destroyed.
class AutoDespawn : public Component
{
public:
    std::string poolManagerName;
    float leftTime = 0;

    void OnStart() override;
    void OnEnable() override { startTime = 0; }
    void Update() override;
    void OnDisable() override;
    static void Describe(TypeBuilder<AutoDespawn>& type);

private:
    float startTime = 0; // since it was switched on
};
