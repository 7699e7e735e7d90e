#pragma once

#include "engine/core/Object.h"
#include "engine/draw/FigureAsset.h"

// What one layer of a figure shows at a moment: how its bones lie and what is in its slots.
struct FigurePose
{
    explicit FigurePose(const FigureAsset& asset);

    // The new animation takes over from the present pose within the figure's mix time, each bone the short way round.
    void Start(const FigureAsset::Animation& next);
    void Settle(); // ends taking over: nobody has seen the old pose
    void Advance(float seconds);

    void Wear(const std::vector<int>& images); // a skin
    void SetAttachment(int slot, int image) { chosen[slot] = image; }
    void ForgetAttachments();
    int ImageIn(int slot) const;
    float AlphaOf(int slot) const;

    // The world place of a bone, for a figure that stands on `root`; or of all that are drawn.
    Affine Place(int bone, const Affine& root) const;
    void PlaceAll(const Affine& root, std::vector<Affine>& places) const;

    struct Bone // beside the set-up pose
    {
        float turn = 0;
        Vec2 move, scale{1, 1};
    };
    Bone At(int bone) const;
    void Jolt(const FigureAsset::Animation& added) { jolt = &added, joltTime = 0; } // once, on top of the animation

    static constexpr int kSetup = -2; // a slot for which the game has chosen nothing

    const FigureAsset& asset;
    const FigureAsset::Animation* animation; // at first the set-up pose
    float time = 0;                          // within the animation
    std::vector<Bone> before, now;           // empty when the animation has taken over; and room for the next one
    float sinceStart = 0;
    bool seen = false; // somebody may have seen the present pose
    const FigureAsset::Animation* jolt = nullptr;
    float joltTime = 0;
    std::vector<int> worn, chosen; // images by slot
};
