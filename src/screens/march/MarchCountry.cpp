#include "screens/march/MarchCountry.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/SpriteRenderer.h"
#include "runstate/ExploreState.h"
#include "screens/march/MarchManager.h"
#include "screens/march/MarchOrders.h"
#include "units/TemplateParts.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace {

// The strips of the art are as large as the picture; whoever walks there stands 330 below their upper edge.
constexpr Vec2 kStrip = MarchManager::kSize;
constexpr float kFeet = MarchManager::kGroundY, kFeetBelowMiddle = 120;
constexpr float kDrawnScale = 0.6f; // of figures as they were drawn

// Each view has a layer that no other camera sees.
std::set<int>& UsedLayers()
{
    static std::set<int> used;
    return used;
}
int TakeLayer()
{
    constexpr int kFirst = 8;
    int layer = kFirst;
    while (!UsedLayers().insert(layer).second)
        ++layer;
    return layer;
}

void SetLayer(Object& object, int layer)
{
    object.layer = layer;
    for (Object* child : object.Children())
        SetLayer(*child, layer);
}

} // namespace

MarchCountry::MarchCountry(Vec2 size) : root(Object::Create("March")), rootLife(root)
{
    root->SetActive(false);
    camera = Put<Camera>("camera_march", root);
    camera->size = std::max(size.y, 1.0f) / std::max(size.x, 1.0f) * kStrip.x / 2;
    camera->object->SetLocalY(kFeet + kFeetBelowMiddle * camera->size / (kStrip.y / 2));
    camera->target = RenderTexture::Create(size);

    PutLand(strips[0], MarchOrder::kCountryBefore);
    PutLand(strips[1], MarchOrder::kCountry);
    holder = Object::Create("holder", root);
    holder->SetLocalY(kFeet);
    holder->SetLocalScale({1 / kDrawnScale, 1 / kDrawnScale, 1});
    UnitParent = Object::Create("UnitParent", holder);
    SetFigureScale(kDrawnScale, 0);
    world = Object::Create("world", UnitParent);
    world->SetLocalY(-kFeet);

    pool = Put<SpriteRenderer>("pool", world);
    pool->SetPicture("scenery/light/pool");
    pool->SetSize({620, 110});
    pool->SetSortingOrder(MarchOrder::kLight);
    halo = Put<SpriteRenderer>("halo", world);
    halo->SetPicture("scenery/light/halo");
    halo->SetSize({420, 420});
    halo->SetSortingOrder(MarchOrder::kLight);

    layer = TakeLayer();
    SetLayer(*root, layer);
    camera->layers = 1u << layer;
}

MarchCountry::~MarchCountry()
{
    for (TweenHandle* running : {&landFade, &eyeMove, &scaling})
        running->Cancel();
    UsedLayers().erase(layer);
    if (rootLife) // the scene may have ended before
        root->Destroy();
}

void MarchCountry::SetShown(bool shown) { root->SetActive(shown); }
std::shared_ptr<RenderTexture> MarchCountry::Picture() const { return camera->target; }
Vec3 MarchCountry::InPicture(const Object& seen) const { return camera->ToCanvas(seen.Position()); }
Object* MarchCountry::Bring(Object* spawned) const
{
    if (spawned)
        SetLayer(*spawned, layer);
    return spawned;
}

void MarchCountry::SetFigureScale(float scale, float y, float seconds)
{
    scaling.Cancel();
    auto show = [this, fromScale = UnitParent->LocalScale().x, fromY = UnitParent->LocalPosition().y, scale,
                 y](float share) {
        const float shown = Lerp(fromScale, scale, share);
        UnitParent->SetLocalScale({shown, shown, 1});
        UnitParent->SetLocalY(Lerp(fromY, y, share));
    };
    if (seconds <= 0 || !root->IsActive())
        return show(1);
    scaling = Tween(0, 1, seconds, show);
}

// ---- the land ----------------------------------------------------------------------------------------------------

void MarchCountry::PutLand(Strip& strip, int order)
{
    constexpr float kUpperEdge = kFeet + kFeetBelowMiddle + kStrip.y / 2;
    strip.behind = Put<Scenery>("land", root);
    strip.behind->SetLayers({"sky", "moon", "clouds", "far", "middle", "near", "ground"});
    strip.behind->SetSortingOrder(order);
    strip.before = Put<Scenery>("foreground", root);
    strip.before->SetLayers({"foreground"});
    strip.before->SetSortingOrder(MarchOrder::kForeground + order - MarchOrder::kCountryBefore);
    for (const Scenery* part : {strip.behind, strip.before})
        part->object->SetLocalY(kUpperEdge - kCanvas.y / 2);
}

void MarchCountry::Strip::Set(const std::string& name, float alpha)
{
    for (Scenery* part : {behind, before})
    {
        if (part->Place() != name)
            part->SetPlace(name);
        part->tint.a = alpha;
    }
}

static bool IsLand(const std::string& name) { return IsPlainName(name) && HasPicture("scenery/" + name + "/ground"); }

// The new land comes over the old one, which stays until it is covered.
void MarchCountry::ShowLand(const std::string& name, float fadeSeconds)
{
    const std::string wanted = IsLand(name) ? name : "";
    if (wanted == land && landFade.IsRunning())
        return;
    landFade.FinishEarly();
    const std::string before = std::exchange(land, wanted);
    if (before == land || fadeSeconds <= 0 || !root->IsActive())
    {
        strips[0].Set("", 0);
        strips[1].Set(land, 1);
        return;
    }
    strips[0].Set(before, 1);
    strips[1].Set(land, 0);
    landFade = Tween(0, 1, fadeSeconds,
                     [this](float share) {
                         strips[1].behind->tint.a = strips[1].before->tint.a = share;
                         strips[0].before->tint.a = 1 - share;
                         if (land.empty()) // nothing covers the old one
                             strips[0].behind->tint.a = 1 - share;
                     },
                     {.done = [this] { strips[0].Set("", 0); }});
}

void MarchCountry::FinishFades()
{
    for (TweenHandle* running : {&landFade, &eyeMove, &scaling})
        running->FinishEarly();
}

// ---- the eye -----------------------------------------------------------------------------------------------------

void MarchCountry::MoveEye(float newX)
{
    eye = newX;
    holder->SetLocalX(-eye);
}

void MarchCountry::GoAlong(float leaderX)
{
    eyeMove.Cancel();
    keepsLeaderAt = leaderX - eye;
    goesAlong = root->IsActive();
}

void MarchCountry::Arrive(float leap, float time)
{
    constexpr float kShortest = 1.3f;
    if (!goesAlong || time <= 0)
        return Stay();
    eyeMove.Cancel();
    goesAlong = false;
    passed -= leap; // the land stays where it is seen
    MoveEye(eye + leap);
    eyeMove =
        Tween(eye, 0, std::max(time, kShortest), [this](float x) { MoveEye(x); }, {.easing = Easing::EaseInOutSine});
}

void MarchCountry::Pan(float leap)
{
    constexpr float kTakes = 1.3f;
    eyeMove.Cancel();
    goesAlong = false;
    passed -= leap;
    for (Object* each : world->Children())
        each->SetLocalX(each->LocalPosition().x + leap);
    MoveEye(eye + leap);
    eyeMove = Tween(eye, 0, kTakes, [this](float x) { MoveEye(x); }, {.easing = Easing::EaseInOutSine});
}

void MarchCountry::Stay()
{
    eyeMove.Cancel();
    goesAlong = false;
    isNew = true;
    MoveEye(0);
}

// ---- each frame --------------------------------------------------------------------------------------------------

void MarchCountry::Update(const March_Unit* leader, const March_Unit* bearer, Colour glow)
{
    if (leader && !eyeMove.IsRunning())
        FollowLeader(leader->x());
    for (const Strip& strip : strips)
        strip.behind->camera = strip.before->camera = passed + eye;
    ShineLantern(bearer, glow);
    DrawClouds();
}

// At a site the eye only moves to keep his lantern in view, on the road it goes as he goes.
void MarchCountry::FollowLeader(float x)
{
    constexpr float kFarthestRight = 236, kQuickness = 4;
    const float goal = goesAlong ? x - std::min(keepsLeaderAt, kFarthestRight) : std::max(x - kFarthestRight, 0.0f);
    const float share = std::exchange(isNew, false) ? 1 : std::min(kQuickness * DeltaTime(), 1.0f);
    MoveEye(eye + (goal - eye) * share);
}

void MarchCountry::ShineLantern(const March_Unit* bearer, Colour glow)
{
    constexpr float kKindles = 0.7f, kHalo = 0.75f, kPool = 0.9f;
    light = std::clamp(light + (bearer ? DeltaTime() : -DeltaTime()) / kKindles, 0.0f, 1.0f);
    const double now = GameTime();
    const auto flicker = static_cast<float>(0.96 + 0.025 * std::sin(now * 7.1) + 0.015 * std::sin(now * 17.3));
    const float brightness = light * flicker * (bearer ? bearer->alpha() : 1);
    halo->SetTint(glow.WithAlpha(kHalo * brightness * glow.a));
    pool->SetTint(glow.WithAlpha(kPool * brightness * glow.a));
    if (!bearer)
        return;
    const Vec3 flame = world->ToLocal(bearer->Flame());
    halo->object->SetLocalPosition(flame);
    pool->object->SetLocalPosition({flame.x - 116, kFeet - 6});
}

void MarchCountry::DrawClouds()
{
    constexpr float kDraws = 2; // seconds
    const ExploreState& now = Explore();
    const bool rains = now.weather == eWeather::RAIN && !now.hideWeather;
    clouds = std::clamp(clouds + (rains ? DeltaTime() : -DeltaTime()) / kDraws, 0.0f, 1.0f);
    for (const Strip& strip : strips)
        strip.behind->rainClouds = clouds;
}
