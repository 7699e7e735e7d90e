#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/draw/Pictures.h"

#include <functional>
#include <memory>
#include <optional>

class Batch;
template <class T>
class TypeBuilder;

// A picture that cameras draw into and widgets show.
class RenderTexture
{
public:
    static std::shared_ptr<RenderTexture> Create(Vec2 units); // sharp at the size of the window in use
    virtual ~RenderTexture() = default;
    virtual Vec2 Size() const = 0;
    virtual const Picture& Shown() const = 0; // to be drawn like any other picture
};

// Sees the objects of its layers, with half the height of what it shows as its size. Cameras draw in order of `depth`.
// The interface is drawn over all of them by the widget tree itself.
class Camera : public Component
{
public:
    Camera();
    ~Camera() override;

    float size = 640;
    unsigned layers = 1; // a bit for each layer
    int depth = 0;
    std::optional<Colour> background;
    std::shared_ptr<RenderTexture> target; // none: the screen
    float viewportY = 0;                   // moves the picture up, as a share of the canvas' height
    bool everyFrame = true;                // false: its target keeps what it shows until Redraw is called

    Vec3 ToCanvas(Vec3 world) const;
    Vec3 ToWorld(Vec3 canvas) const; // on the ground, z = 0
    float Left() const;              // the sides of what it shows
    float Right() const;

    void RenderNow();               // once, out of turn
    void Redraw() { isDue = true; } // with the next frame
    bool TakeTurn() const;          // true: it draws in this frame, and what Redraw asked for is done
    void DrawWorld(Batch& batch) const;
    static void Describe(TypeBuilder<Camera>& type);

private:
    float Scale() const; // units of the target for one of the world

    mutable bool isDue = true;
};

// Draws what all cameras see, those with a target first, and the effects over it. What lies over the farthest picture
// is drawn before the next.
void DrawCameras(Batch& batch, const std::function<void()>& drawOverFarthest);

// Passes over what the cameras have drawn on the screen.
struct ScreenEffects
{
    bool bloom = false;
    float bloomThreshold = 0.65f, bloomStrength = 0.6f;
    bool fog = false;
    Colour fogColour{0.2f, 0.27f, 0.36f, 0.3f};
    float bottom = -640, top = 640; // of what is seen: above and below it the interface hides everything
};
ScreenEffects& TheScreenEffects();
