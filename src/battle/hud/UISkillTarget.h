#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"

#include <optional>

class HitArea;
class SpriteRange;

// The battle ground as something to point at, while a skill waits for its place: a circle shows whom it would reach,
// under the mouse or the finger, and letting go uses it.
class UISkillTarget : public Component
{
public:
    void OnCreate() override;
    void Update() override;
    void OnDisable() override { ShowCircle({}); }

private:
    std::optional<Vec2> PointedAt() const; // on the canvas
    void ShowCircle(std::optional<Vec2> canvasPoint);

    HitArea* area = nullptr;
    std::optional<Vec2> pressed; // where the finger is
    Ref<SpriteRange> circle;
};
