#pragma once

#include "engine/draw/Drawable.h"

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

struct FigureAsset;
struct FigurePose;
template <class T>
class TypeBuilder;

// One layer of an animated figure: a skeleton that plays one animation at a time (track 0) and draws the slots of that
// animation's groups. A fighter has three: shield arm, legs, upper body. Choosing and timing work without drawing.
// Names that the asset doesn't know are ignored.
class Figure : public Drawable
{
public:
    Figure();
    ~Figure() override;

    const std::string& Asset() const { return asset; }
    bool SetAsset(std::string_view name); // rebuilds skeleton, skin and track; false if there is none
    const std::string& Skin() const { return skin; }
    void SetSkin(std::string_view name); // and all slots to their set-up pose
    void SetSlotsToSetup();
    void SetSetupPose(); // and nothing left of the pose before the running animation

    // Starts an animation from its beginning with the loop flag of that moment; an empty name stops the layer.
    void Play(std::string_view animation);
    void Play(std::string_view animation, bool loops);
    void Jolt(std::string_view animation); // once, added to what it plays
    // Goes on, with an animation that doesn't loop, from what these layers of another figure show together: the body
    // first, then those that are drawn over it.
    void GoOnFrom(std::span<Figure* const> layers, std::string_view animation);
    const std::string& Animation() const { return animation; }
    bool HasAnimation(std::string_view name) const;
    bool Loop() const { return loop; }
    void SetLoop(bool loops) { loop = loops; }
    float Speed() const { return isPaused ? 0 : speed; }
    void SetSpeed(float timeScale) { speed = timeScale, isPaused = false; }
    void SetPaused(bool on) { isPaused = on; }    // keeps its speed for later
    float TrackTime() const { return trackTime; } // runs on past the length in a loop
    void SetTrackTime(float seconds);
    float TrackLength() const; // of the running animation, 0 without one
    bool IsComplete() const;   // has reached its end at least once, loops too; true without one

    bool HasSlot(std::string_view slot) const;                         // with a picture in its set-up pose
    void SetAttachment(std::string_view slot, std::string_view image); // an empty image: none

    bool FlipX() const { return flipX; }
    void SetFlipX(bool flip) { flipX = flip; }
    float Alpha() const { return tint.a; }
    void SetAlpha(float alpha) { tint.a = alpha; }
    Colour Tint() const { return tint; }
    void SetTint(Colour colour) { tint = colour; }
    Colour Fill() const { return fill; } // overlay, as strong as its alpha
    void SetFill(Colour colour) { fill = colour; }

    // The world place of a bone or of one of the figure's named anchors; the object's own place if unknown.
    Vec3 BonePosition(std::string_view bone) const;
    float BoneRotation(std::string_view bone) const; // 0 to 360

    // Moves time on without a frame: for routines that step their actors themselves.
    void Advance(float seconds);
    // Called for each event that an animation passes ("hit", "shot").
    std::function<void(std::string_view event)> onEvent;
    bool realTime = false; // for menus

    void OnCreate() override;
    void OnDisable() override;
    void Update() override;
    void Draw(Batch& batch) override;
    void DrawRim(Batch& batch, float width, Colour light) const; // all of it, a little larger: to be seen behind it
    static void Describe(TypeBuilder<Figure>& type);

private:
    void TellEvents(float from);
    Affine Root() const;
    Affine BonePlace(std::string_view name) const;
    void DrawParts(Batch& batch, Vec2 aside, Colour colour, Colour over, bool isRim) const;

    std::string asset, skin, animation;
    std::shared_ptr<const FigureAsset> data;
    std::unique_ptr<FigurePose> pose;
    bool loop = true, flipX = false;
    bool trackLoops = true; // the flag that the running animation was started with
    unsigned plays = 0;     // animations started
    float speed = 1, trackTime = 0;
    bool isPaused = false;
    Colour tint, fill = Colour::clear;
};

// Keeps its object on a bone or anchor of a figure.
class BoneFollower : public Component
{
public:
    Figure* figure = nullptr;
    std::string bone;
    bool followRotation = true;

    static constexpr int kStepOrder = 110; // after the figures have moved
    void Update() override;
    static void Describe(TypeBuilder<BoneFollower>& type);
};

void PreloadFigure(std::string_view asset);
