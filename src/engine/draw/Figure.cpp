#include "engine/draw/Figure.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/FigurePose.h"

#include <algorithm>
#include <cmath>
#include <utility>

Figure::Figure() = default;
Figure::~Figure() = default;

// ---- what it wears

bool Figure::SetAsset(std::string_view name)
{
    auto found = FindFigure(name);
    if (!found)
    {
        if (!data)
            asset = name; // is seen as a placeholder
        return false;
    }
    asset = name;
    data = found;
    pose = std::make_unique<FigurePose>(*data);

    // What was worn and played goes on in the new skeleton, as far as it knows the names.
    constexpr std::size_t kLongName = 32; // which needs no more room when it is played
    std::string before = std::exchange(animation, {});
    animation.reserve(kLongName);
    SetSkin(std::exchange(skin, {}));
    Play(before);
    return true;
}

void Figure::SetSkin(std::string_view name)
{
    int found = data ? FigureAsset::Find(data->skinNames, name) : FigureAsset::kNone;
    if (found == FigureAsset::kNone)
        return;
    skin = name;
    pose->Wear(data->skins[found]);
}

void Figure::SetSlotsToSetup()
{
    if (pose)
        pose->ForgetAttachments();
}

void Figure::SetSetupPose()
{
    if (!pose)
        return;
    pose->ForgetAttachments();
    pose->Settle();
}

bool Figure::HasSlot(std::string_view slot) const
{
    int found = data ? FigureAsset::Find(data->slotNames, slot) : FigureAsset::kNone;
    return found != FigureAsset::kNone && data->slots[found].image != FigureAsset::kNone;
}

void Figure::SetAttachment(std::string_view slot, std::string_view image)
{
    int place = data ? FigureAsset::Find(data->slotNames, slot) : FigureAsset::kNone;
    int shown = image.empty() || !data ? FigureAsset::kNone : FigureAsset::Find(data->imageNames, image);
    if (place != FigureAsset::kNone && (image.empty() || shown != FigureAsset::kNone))
        pose->SetAttachment(place, shown);
}

// ---- what it plays

bool Figure::HasAnimation(std::string_view name) const { return data && data->animationNames.contains(name); }

void Figure::Play(std::string_view name, bool loops)
{
    loop = loops;
    Play(name);
}

void Figure::Play(std::string_view name)
{
    if (name.empty())
        animation.clear();
    if (!HasAnimation(name))
        return;
    animation = name;
    trackLoops = loop;
    trackTime = 0;
    ++plays;
    pose->Start(data->animations[FigureAsset::Find(data->animationNames, name)]);
}

void Figure::Jolt(std::string_view name)
{
    if (HasAnimation(name) && !animation.empty())
        pose->Jolt(data->animations[FigureAsset::Find(data->animationNames, name)]);
}

void Figure::GoOnFrom(std::span<Figure* const> layers, std::string_view next)
{
    const Figure& body = *layers.front();
    if (!body.data)
        return;
    asset = body.asset;
    skin = body.skin;
    data = body.data;
    flipX = body.flipX;
    tint = body.tint;
    fill = body.fill;
    speed = 1;
    isPaused = false;
    pose = std::make_unique<FigurePose>(*body.pose);
    pose->seen = true;
    const FigureAsset::Animation& legs = *pose->animation;
    Play(next, false);
    for (const Figure* layer : layers.subspan(1))
    {
        if (!layer->object->IsActiveSelf() || layer->data != data)
            continue;
        const FigurePose& other = *layer->pose;
        for (int slot : other.animation->drawnSlots)
            pose->SetAttachment(slot, other.chosen[static_cast<std::size_t>(slot)]);
        for (int bone : other.animation->drawnBones)
            if (!pose->before.empty() && std::ranges::find(legs.drawnBones, bone) == legs.drawnBones.end())
                pose->before[static_cast<std::size_t>(bone)] = other.At(bone);
    }
}

float Figure::TrackLength() const { return animation.empty() ? 0 : pose->animation->length; }
bool Figure::IsComplete() const { return animation.empty() || trackTime >= pose->animation->length; }

void Figure::SetTrackTime(float seconds)
{
    if (animation.empty())
        return;
    float length = pose->animation->length;
    trackTime = trackLoops ? std::max(seconds, 0.0f) : Clamp(seconds, 0, length);
    pose->time = trackLoops && length > 0 ? std::fmod(trackTime, length) : trackTime;
}

void Figure::Advance(float seconds)
{
    if (!pose)
        return;
    pose->Advance(seconds);
    if (animation.empty())
        return;
    float from = trackTime;
    SetTrackTime(trackTime + seconds * Speed());
    if (onEvent && trackTime > from)
        TellEvents(from);
}

// The events between a time and now. Whoever hears of one may start another animation, which ends the round.
void Figure::TellEvents(float from)
{
    auto figure = data;
    auto tell = onEvent;
    const unsigned play = plays;
    const float length = pose->animation->length;
    const bool again = trackLoops && length > 0;
    const float until = again || trackTime < length ? trackTime : INFINITY; // with what stands at the very end
    const int lastPass = again ? static_cast<int>(trackTime / length) : 0;
    for (int pass = again ? static_cast<int>(from / length) : 0; pass <= lastPass; ++pass)
        for (const auto& event : pose->animation->events)
        {
            float at = static_cast<float>(pass) * length + event.time;
            if (at < from || at >= until)
                continue;
            tell(event.name);
            if (plays != play)
                return;
        }
}

void Figure::OnCreate()
{
    if (!data && !asset.empty()) // named by a scene file
        SetAsset(asset);
}

void Figure::OnDisable()
{
    if (pose)
        pose->Settle();
}

void Figure::Update() { Advance(realTime ? UnscaledFrameTime() : DeltaTime()); }

// ---- where it stands and how it looks

Affine Figure::Root() const
{
    Affine root = object->WorldMatrix();
    if (flipX)
        root.xx = -root.xx, root.xy = -root.xy;
    return root;
}

Affine Figure::BonePlace(std::string_view name) const
{
    if (!data)
        return Root();
    int anchor = FigureAsset::Find(data->anchorNames, name);
    int bone = anchor == FigureAsset::kNone ? FigureAsset::Find(data->boneNames, name) : data->anchors[anchor].bone;
    if (bone == FigureAsset::kNone)
        return Root();
    Affine place = pose->Place(bone, Root());
    if (anchor != FigureAsset::kNone)
        place.at = Vec3(place * data->anchors[anchor].at, place.at.z);
    return place;
}

Vec3 Figure::BonePosition(std::string_view bone) const { return BonePlace(bone).at; }

// Taken from the upright axis, so that a mirrored figure gives the mirrored angle and not one upside down.
float Figure::BoneRotation(std::string_view bone) const
{
    Affine place = BonePlace(bone);
    float degrees = std::atan2(-place.yx, place.yy) * kDegrees;
    return degrees < 0 ? degrees + 360 : degrees;
}

namespace {

// Figures say where a picture lies on its bone; the art itself knows only its middle.
const Picture& PictureOf(const FigureAsset::Image& image)
{
    if (!image.drawn)
    {
        image.drawn = &FindPicture(image.picture);
        image.shift = {image.drawn->pivot.x - image.pivot.x, image.pivot.y - image.drawn->pivot.y};
    }
    return *image.drawn;
}

} // namespace

void Figure::Draw(Batch& batch)
{
    if (!data)
    {
        if (!asset.empty())
            batch.DrawPicture(FindPicture("figures/" + asset), Root(), tint, fill); // a placeholder
        return;
    }
    DrawParts(batch, {}, tint, fill, false);
}

void Figure::DrawRim(Batch& batch, float width, Colour light) const
{
    constexpr float kSlanting = 0.7f;
    if (!data)
        return;
    for (const Vec2 way : {Vec2{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
    {
        const Vec2 between = Vec2{way.x + way.y, way.y - way.x} * kSlanting;
        for (const Vec2 aside : {way, between})
            DrawParts(batch, aside * width, tint, light, true);
    }
}

void Figure::DrawParts(Batch& batch, Vec2 aside, Colour colour, Colour over, bool isRim) const
{
    static std::vector<Affine> places; // one for all figures: drawing happens on one thread
    Affine root = Root();
    root.at += Vec3(aside.x, aside.y);
    pose->PlaceAll(root, places);
    for (int slot : pose->animation->drawnSlots)
    {
        int shown = pose->ImageIn(slot);
        float alpha = shown == FigureAsset::kNone ? 0 : colour.a * pose->AlphaOf(slot);
        if (alpha <= 0)
            continue;
        const FigureAsset::Image& image = data->images[shown];
        if (isRim && (image.isSoft || pose->AlphaOf(slot) < 1)) // it would shine through them
            continue;
        const Picture& picture = PictureOf(image);
        Affine place = places[data->slots[slot].bone];
        place.at = Vec3(place * image.shift, place.at.z);
        batch.DrawPicture(picture, place, colour.WithAlpha(alpha), over);
    }
}

void Figure::Describe(TypeBuilder<Figure>& type)
{
    FIELDS(type, asset, skin, animation, loop, speed, flipX, tint, fill, realTime, sortingOrder);
}

void PreloadFigure(std::string_view asset)
{
    if (auto figure = FindFigure(asset))
        for (const FigureAsset::Image& image : figure->images)
            PictureOf(image);
}

// ---- BoneFollower

void BoneFollower::Update()
{
    if (!figure)
        return;
    object->SetPosition(figure->BonePosition(bone));
    if (followRotation)
        object->SetRotation(figure->BoneRotation(bone));
}

void BoneFollower::Describe(TypeBuilder<BoneFollower>& type) { FIELDS(type, figure, bone, followRotation); }
