#pragma once

#include "engine/core/Component.h"

#include <string>

// What all effects share: they stand in front of or behind others by the height of what they belong to, and go back to
// their pool. Whoever keeps an effect over frames keeps a Ref to it.
class PooledEffect : public Component
{
public:
    std::string PoolName = "Effect"; // empty: not from a pool, but a part of something else
    bool fixedRotation = false;      // keeps the rotation that it was made with

    void Despawn(); // once in each use

    // Sorts itself every frame, by the height of this object.
    void SetAutoSortingOrder(Object* standartTransform, bool on, int addValue = 0);
    virtual void SetSortingOrder(int order) = 0;

    void OnCreate() override;
    void OnEnable() override;
    void Update() override;

protected:
    virtual void BeginUse() {} // the pool has handed it out again
    virtual void End() {}      // it goes back

    bool despawn = false;

private:
    Ref<Object> thisUse, standartTransform;
    bool autoSortingOrder = false;
    int addValue = 0;
    float localRotation = 0; // as it was made
    Vec3 localScale;
};
