#pragma once

#include "engine/core/OrderedMap.h"
#include "engine/core/Vector.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct Picture;

// A figure as its file describes it, shared by all that wear it. Names are told apart once, when it is loaded; posing
// and drawing use numbers.
struct FigureAsset
{
    static constexpr int kNone = -1;
    using NameIndex = std::unordered_map<std::string, int, TextHash, std::equal_to<>>;
    static int Find(const NameIndex& index, std::string_view name); // kNone if unknown

    struct Bone
    {
        int parent = kNone; // stands before its children
        Vec2 at;
        float turn = 0; // degrees
    };
    struct Slot // from back to front
    {
        int bone;
        unsigned group; // a bit
        int image;      // of the set-up pose
    };
    struct Image
    {
        std::string picture;                    // its name in the art
        Vec2 size, pivot;                       // from the upper left corner
        bool isSoft = false;                    // light, mist or dust: it has no edge
        mutable const Picture* drawn = nullptr; // found when it is first seen
        mutable Vec2 shift{};                   // from its own pivot to the one given here
    };
    struct Anchor
    {
        int bone;
        Vec2 at;
    };

    struct Key
    {
        float time, x, y;
    };
    struct Curve // a run of keys in time order
    {
        int first = 0, count = 0;
    };
    struct BoneCurves
    {
        Curve turn, move, scale;
    };
    struct SlotCurves
    {
        Curve alpha, image;
    };
    struct Event
    {
        float time;
        std::string name;
    };
    struct Animation
    {
        float length = 0;
        std::vector<Key> keys;
        std::vector<BoneCurves> bones; // of every bone
        std::vector<SlotCurves> slots; // of every slot
        std::vector<Event> events;     // in time order
        std::vector<int> drawnSlots;   // those of its groups
        std::vector<int> drawnBones;   // what these hang on

        // A value holds before the first and after the last key.
        Vec2 Between(Curve curve, float time, Vec2 withoutKeys) const;
        int ImageAt(Curve curve, float time) const;
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Image> images;
    std::vector<std::vector<int>> skins; // the image of every slot
    std::vector<Anchor> anchors;
    std::vector<Animation> animations;
    Animation setupPose; // without keys, of all groups
    NameIndex boneNames, slotNames, imageNames, skinNames, anchorNames, animationNames;
    float mix = 0;
};

// The figure of that name from content/art/figures; null, with one log line, if there is none or it is broken.
std::shared_ptr<const FigureAsset> FindFigure(std::string_view name);
