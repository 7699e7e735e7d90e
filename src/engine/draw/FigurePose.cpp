#include "engine/draw/FigurePose.h"

#include <cmath>
#include <numeric>

FigurePose::FigurePose(const FigureAsset& asset)
    : asset(asset), animation(&asset.setupPose), chosen(asset.slots.size(), kSetup)
{
    for (const auto& slot : asset.slots)
        worn.push_back(slot.image);
    before.reserve(asset.bones.size()); // fighters turn to new animations all the time
    now.reserve(asset.bones.size());
}

void FigurePose::Start(const FigureAsset::Animation& next)
{
    now.clear();
    if (seen && asset.mix > 0)
        for (std::size_t bone = 0; bone < asset.bones.size(); ++bone)
            now.push_back(At(static_cast<int>(bone)));
    before.swap(now);
    sinceStart = 0;
    animation = &next;
    time = 0;
    seen = true;
}

void FigurePose::Settle()
{
    before.clear();
    seen = false;
}

void FigurePose::Advance(float seconds)
{
    sinceStart += seconds;
    if (sinceStart >= asset.mix)
        before.clear();
    joltTime += seconds;
    if (jolt && joltTime >= jolt->length)
        jolt = nullptr;
}

void FigurePose::Wear(const std::vector<int>& images)
{
    worn = images;
    ForgetAttachments();
}

void FigurePose::ForgetAttachments() { chosen.assign(chosen.size(), kSetup); }

// A slot stays empty when the game or the animation empties it: a hidden weapon is not drawn by a blow, and a bowman
// who shoots doesn't hold the knife that he was given.
int FigurePose::ImageIn(int slot) const
{
    const FigureAsset::Curve& keys = animation->slots[slot].image;
    bool free = chosen[slot] == kSetup;
    if (!keys.count)
        return free ? worn[slot] : chosen[slot];
    int keyed = animation->ImageAt(keys, time);
    return free || keyed == FigureAsset::kNone ? keyed : chosen[slot];
}

float FigurePose::AlphaOf(int slot) const { return animation->Between(animation->slots[slot].alpha, time, {1, 0}).x; }

FigurePose::Bone FigurePose::At(int bone) const
{
    const FigureAsset::BoneCurves& curves = animation->bones[bone];
    Bone now{animation->Between(curves.turn, time, {}).x, animation->Between(curves.move, time, {}),
             animation->Between(curves.scale, time, {1, 1})};
    if (jolt)
    {
        const FigureAsset::BoneCurves& added = jolt->bones[bone];
        now.turn += jolt->Between(added.turn, joltTime, {}).x;
        now.move = now.move + jolt->Between(added.move, joltTime, {});
    }
    if (before.empty())
        return now;

    const Bone& old = before[bone];
    float share = sinceStart / asset.mix;
    now.turn = old.turn + std::remainder(now.turn - old.turn, 360.0f) * share;
    now.move = Lerp(old.move, now.move, share);
    now.scale = Lerp(old.scale, now.scale, share);
    return now;
}

namespace {

Affine Attach(const Affine& parent, const FigureAsset::Bone& setup, const FigurePose::Bone& now)
{
    float angle = (setup.turn + now.turn) / kDegrees;
    float c = std::cos(angle), s = std::sin(angle);
    Affine place;
    place.xx = (parent.xx * c + parent.yx * s) * now.scale.x;
    place.xy = (parent.xy * c + parent.yy * s) * now.scale.x;
    place.yx = (parent.yx * c - parent.xx * s) * now.scale.y;
    place.yy = (parent.yy * c - parent.xy * s) * now.scale.y;
    place.at = Vec3(parent * (setup.at + now.move), parent.at.z);
    return place;
}

} // namespace

Affine FigurePose::Place(int bone, const Affine& root) const
{
    const FigureAsset::Bone& setup = asset.bones[bone];
    return Attach(setup.parent == FigureAsset::kNone ? root : Place(setup.parent, root), setup, At(bone));
}

void FigurePose::PlaceAll(const Affine& root, std::vector<Affine>& places) const
{
    places.resize(asset.bones.size());
    for (int bone : animation->drawnBones)
    {
        const FigureAsset::Bone& setup = asset.bones[bone];
        places[bone] = Attach(setup.parent == FigureAsset::kNone ? root : places[setup.parent], setup, At(bone));
    }
}
