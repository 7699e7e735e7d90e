#include "units/FighterBody.h"

#include "battle/FieldEffect.h"
#include "battle/GameProcess.h"
#include "battle/HealthBars.h"
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/FigurePose.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/SpriteRange.h"
#include "units/Blow.h"
#include "units/FallenBody.h"

#include <algorithm>
#include <cmath>

// --- The figure

bool FighterBody::WearFigure(std::string_view asset)
{
    if (anim2->Asset() == asset)
        return true;
    bool isThere = true;
    for (Figure* layer : Layers())
        isThere &= layer->SetAsset(asset);
    if (isThere)
        FindPlaces(*FindFigure(asset));
    return isThere;
}

bool FighterBody::SizeFigure(float size)
{
    if (anim2Parent->LocalScale().y == size)
        return false;
    anim2Parent->SetLocalScale(Vec3(1, 1, 1) * size);
    if (const auto figure = FindFigure(anim2->Asset()))
        FindPlaces(*figure);
    return true;
}

// Where the set-up pose has them
void FighterBody::FindPlaces(const FigureAsset& figure)
{
    constexpr float kAboveHead = 6;
    const float size = anim2Parent->LocalScale().y;
    const FigurePose pose(figure);
    auto put = [&](Object* place, std::string_view name) {
        const int found = FigureAsset::Find(figure.anchorNames, name);
        if (found == FigureAsset::kNone)
            return;
        const FigureAsset::Anchor& anchor = figure.anchors[static_cast<std::size_t>(found)];
        const Vec2 at = (pose.Place(anchor.bone, {}) * anchor.at) * size;
        place->SetLocalPosition({looksLeft ? -at.x : at.x, at.y});
    };
    put(transform_stun, "stun");
    put(transform_Shield, "shield");
    put(transform_Rush, "rush");
    put(transform_Weapon, "weapon");
    put(transform_Dead, "dead");
    put(transform_ArrowTarget, "arrow-target");
    put(transform_ArrowStart, "arrow-start");
    put(transform_ThrowStart, "throw-start");
    gauges->object->SetLocalY(transform_stun->LocalPosition().y + kAboveHead);
}

void FighterBody::WearSkin(std::string_view skin)
{
    for (Figure* layer : Layers())
        layer->SetSkin(skin);
}

void FighterBody::PauseAnim2()
{
    for (Figure* layer : Layers())
        layer->SetPaused(true);
}

void FighterBody::SetSlotsToSetup()
{
    for (Figure* layer : Layers())
        layer->SetSlotsToSetup();
}

void FighterBody::SetOverlayColor(Colour colour)
{
    for (Figure* layer : Layers())
        layer->SetFill(colour);
}

Colour FighterBody::GetOverlayColor() const { return anim2->Fill(); }

void FighterBody::StandInLight(Colour overlay, Colour shadow)
{
    SetOverlayColor(overlay);
    Sprite_Shadow->SetTint(shadow);
}

void FighterBody::Flinch()
{
    for (Figure* layer : {anim2_Upper, anim2_Shield})
        layer->Jolt("Hurt");
}

void FighterBody::HoldAt(Figure& layer, int frame)
{
    constexpr float kFramesPerSecond = 30;
    const auto held = static_cast<float>(frame);
    if (frame < 0 || std::nearbyint(layer.TrackTime() * kFramesPerSecond) < held)
        return;
    layer.SetTrackTime(held / kFramesPerSecond);
    layer.SetSpeed(0);
}

// While the body alone is seen, it shows what belongs to the others too; else it must not show it a second time.
void FighterBody::ShowAttachment(std::string_view group, std::string_view slot, std::string_view image)
{
    const bool all = group == "all", upper = group == "upper", shield = group == "shield";
    const bool upperIsOn = anim2_Upper->object->IsActiveSelf(), shieldIsOn = anim2_Shield->object->IsActiveSelf();
    if (group == "auto")
    {
        for (Figure* layer : Layers())
            if (layer->HasSlot(slot))
                layer->SetAttachment(slot, image);
        return;
    }
    if (all || upper)
        anim2_Upper->SetAttachment(slot, image);
    if (all || shield)
        anim2_Shield->SetAttachment(slot, image);
    if (all || group == "lower" || ((upper || shield) && !upperIsOn && !shieldIsOn))
        anim2->SetAttachment(slot, image);
    if ((upper && shieldIsOn) || (shield && upperIsOn))
        anim2->SetAttachment(slot, "");
}

void FighterBody::HideAttachment(std::string_view group, std::string_view slot)
{
    ShowAttachment(group, slot, "");
    if (group == "shield")
        anim2->SetAttachment(slot, "");
}

Object* FighterBody::PlaceFor(std::string_view part) const
{
    return part == "shield"   ? transform_Shield
           : part == "weapon" ? transform_Weapon
           : part == "head"   ? transform_stun
                              : nullptr;
}

// --- Places

Object* FighterBody::Root() const { return rvoController->object; }

Vec3 FighterBody::PlaceOf(const Object& part) const { return OnGround(part) + Vec3(0, 0, part.LocalPosition().y); }

Vec3 FighterBody::OnGround(const Object& place) const
{
    const Vec3 here = Root()->LocalPosition();
    return {here.x + place.LocalPosition().x, here.y};
}

Vec3 FighterBody::arrowTarget() const { return Root()->LocalPosition(); }
Vec3 FighterBody::arrowStart() const { return OnGround(*transform_ArrowStart); }
Vec3 FighterBody::throwStart() const { return OnGround(*transform_ThrowStart); }
float FighterBody::arrowEndHeight() const { return transform_ArrowTarget->LocalPosition().y; }
float FighterBody::arrowStartHeight() const { return transform_ArrowStart->LocalPosition().y; }

// Some ways are seen to be longer than they are on the ground.
static Vec3 ShortenedAsSeen(Vec3 way, float longest)
{
    const float seen = GameProcess::sInstance->BattleGroundParent->Slanted(way).Length();
    return seen > longest ? way * (longest / seen) : way;
}

void FighterBody::StepAside(float speed, const std::optional<Reach>& keeps)
{
    constexpr float kSlowly = 0.35f, kAtMost = 36; // of his speed: he fights on, and nobody takes him for one who walks
    constexpr float kAtLeast = 4;                  // behind a shield
    const float pace = Clamp(kSlowly * speed, kAtLeast, kAtMost);
    const Vec3 step = rvoController->StepAside(pace * DeltaTime());
    if (step == Vec3())
        return;
    const Vec3 here = Root()->LocalPosition();
    const bool leadsBack = keeps && step.x * (keeps->foe.x - here.x) < 0; // rather up or down than backwards
    for (const Vec3 way : {leadsBack ? Vec3(0, std::copysign(step.Length(), step.y)) : step, step, Vec3(0, step.y)})
        if (const Vec3 place = StepWithinField(ShortenedAsSeen(way, kAtMost * DeltaTime()));
            !(place == here) && (!keeps || keeps->Holds(place)))
            return Root()->SetLocalPosition(place);
}

Vec3 FighterBody::StepWithinField(Vec3 step) const
{
    const Vec3 here = Root()->LocalPosition(), there = here + step;
    const Ground ground = GameProcess::sInstance->BattleGround().For(here.XY(), rvoController->fromLeft);
    return {ground.Nearest(there.XY()), there.z};
}

// --- The health bar

void FighterBody::SetHealthBarSize(float width, float height)
{
    constexpr float kFrame = 1;
    Sprite_GaugeHPBG->SetSize({width, height});
    Sprite_GaugeHPBG->object->SetLocalY(RestOfHealthBar(height));
    Sprite_GaugeHP->SetSize({width - 2 * kFrame, height - 2 * kFrame});
    Sprite_GaugeHP_Marking->SetSize({width - 3 * kFrame, height - 2 * kFrame});
}

// --- The ground about him

void FighterBody::SizeShadow(float size)
{
    constexpr float kWider = 24, kFlat = 0.35f; // as the eye sees the ground
    Sprite_Shadow->SetSize({size + kWider, (size + kWider) * kFlat});
}

void FighterBody::ShowFan(float direction, float angle, float reach, Colour colour)
{
    Sprite_AttackRange->object->SetActive(true);
    Sprite_AttackRange->SetColor(colour);
    Sprite_AttackRange->SetSize(2 * WholeUnits(reach));
    Sprite_AttackRange->SetFill(angle / 360);
    Sprite_AttackRange->object->SetLocalRotation(-angle / 2 - direction);
}

void FighterBody::FadeFan(float perSecond)
{
    if (Sprite_AttackRange->alpha() <= 0)
        return;
    Sprite_AttackRange->SetAlpha(Sprite_AttackRange->alpha() - perSecond * DeltaTime());
    if (Sprite_AttackRange->alpha() <= 0)
        Sprite_AttackRange->object->SetActive(false);
}

void FighterBody::ShowRanges(bool on, std::span<const float> diameters)
{
    if (!on && debugRanges.empty())
        return;
    while (debugRanges.size() < diameters.size())
        debugRanges.push_back(&Object::Create("debugRange", Root())->Add<SpriteRange>());
    for (std::size_t i = 0; i < diameters.size(); ++i)
    {
        debugRanges[i]->object->SetActive(on);
        debugRanges[i]->SetSize(diameters[i]);
        debugRanges[i]->SetColor(Colour{1, 1, 1, 0.5f});
    }
}

// Who stands lower is nearer.
bool FighterBody::SortLayers(int order)
{
    if (anim2->SortingOrder() == order)
        return false;
    anim2->SetSortingOrder(order);
    anim2_Upper->SetSortingOrder(order + 1);
    anim2_Shield->SetSortingOrder(order - 1);
    if (stun)
        stun->SetSortingOrder(order + 3);
    return true;
}

bool FighterBody::LeaveBody(Vec3 pushPerStep, int order) const
{
    Object* spawned = Spawn("Effect", "FallenBody", Root()->Parent());
    auto* body = spawned ? spawned->Get<FallenBody>() : nullptr;
    const bool falls = body && body->Fall(*this, Root()->LocalPosition(), pushPerStep, order);
    if (body && !falls)
        body->Despawn();
    return falls;
}

PooledEffect* FighterBody::ShowDeath(std::string_view effect, std::string_view effectIfPushed, float scale, Vec3 push,
                                     int order) const
{
    constexpr float kPushed = 0.1f;  // squared, in a step
    constexpr float kMadeSmall = 10; // effects of the fallen are drawn at a tenth of their size
    const bool isPushed = push.SquaredLength() > kPushed;
    PooledEffect* shown =
        SpawnFieldEffect(Root()->Parent(), isPushed ? effectIfPushed : effect, PlaceOf(*transform_Dead), order);
    if (!shown)
        return nullptr;
    if (isPushed)
        shown->object->SetRight(Root()->Parent()->Slanted(push).XY());
    shown->object->SetLocalScale(Vec3(1, 1, 1) * (kMadeSmall * scale));
    return shown;
}
