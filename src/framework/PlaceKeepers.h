#pragma once

#include "engine/core/Component.h"

class BoneFollower;
class Figure;
template <class T>
class TypeBuilder;

// Keeps its object's rotation in the world, however its parents turn.
class FixedRotation : public Component
{
public:
    static constexpr int kStepOrder = 120; // after what turns its parents
    void OnCreate() override { rotation = object->Rotation(); }
    void Update() override { object->SetRotation(rotation); }

private:
    float rotation = 0;
};

// Keeps its object from being mirrored with its parents, or keeps it mirrored.
class FixGlobalScale : public Component
{
public:
    bool keepPositiveX = false, keepNagativeX = false, keepPositiveY = false, keepNagativeY = false;

    static constexpr int kStepOrder = 120;
    void Update() override;
    static void Describe(TypeBuilder<FixGlobalScale>& type);
};

// Keeps one object where another is, by scaled distances.
class TransformPosArrange : public Component
{
public:
    Object *source = nullptr, *target = nullptr;
    Vec3 scalePos{1, 1, 1}, addTargetPos;

    void Update() override; // also at once, after the source was put somewhere
    static void Describe(TypeBuilder<TransformPosArrange>& type);
};

// Lets the bone follower of its object hold on to the first figure, or to the second while the first is hidden.
class BoneFollowerController : public Component
{
public:
    Figure *skeletonRenderer_first = nullptr, *skeletonRenderer_second = nullptr;

    void OnStart() override;
    void Update() override;
    static void Describe(TypeBuilder<BoneFollowerController>& type);

private:
    BoneFollower* follower = nullptr;
};
