#include "units/FallenBody.h"

#include "battle/FieldEffect.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "units/FighterBody.h"

#include <algorithm>

void FallenBody::OnCreate()
{
    PooledEffect::OnCreate();
    figure = &object->GetOrAdd<Figure>();
    figure->onEvent = [this](std::string_view event) {
        if (event == "step" || event == "quake")
            StrikeTheGround();
        if (event == "quake" && GameProcess::sInstance)
            GameProcess::sInstance->ShakeGround();
    };
}

// Heavy bodies are heard and raise dust.
void FallenBody::StrikeTheGround() const
{
    static const std::vector<std::string> kSounds{"giant_step_1", "giant_step_2", "giant_step_3"};
    SpawnFieldEffect(object->Parent(), "dust_ring", object->LocalPosition().XY(), figure->SortingOrder() - 1);
    if (GameProcess::sInstance)
        GameProcess::sInstance->PlaySound(kSounds);
}

void FallenBody::SetSortingOrder(int order) { figure->SetSortingOrder(order); }

bool FallenBody::Fall(const FighterBody& fighter, Vec3 place, Vec3 pushPerStep, int order)
{
    if (!fighter.anim2->HasAnimation("Fall"))
        return false;
    object->SetLocalPosition(place + Vec3(0, 0, fighter.anim2Parent->LocalPosition().y));
    object->SetLocalScale(fighter.anim2Parent->LocalScale());
    figure->GoOnFrom(fighter.Layers(), "Fall");
    SetSortingOrder(order);
    struck = figure->Fill();
    speed = Vec3(pushPerStep.x, pushPerStep.y) * (1 / kFixedStep);
    time = 0;
    return true;
}

void FallenBody::Update()
{
    PooledEffect::Update();
    constexpr float kLies = 0.7f, kFades = 0.6f, kFlash = 0.15f; // seconds
    constexpr float kSlides = 5, kDrops = 420;                   // how fast a push ends, and a body comes down
    const float step = DeltaTime(), whole = figure->TrackLength() + kLies;
    time += step;
    const Vec3 place = object->LocalPosition();
    object->SetLocalPosition(
        {place.x + speed.x * step, place.y + speed.y * step, std::max(place.z - kDrops * step, 0.0f)});
    speed = speed * std::max(1 - kSlides * step, 0.0f);

    figure->SetAlpha(Clamp01(1 - (time - whole) / kFades));
    const Colour own = GameProcess::sInstance ? GameProcess::sInstance->unitDefaultOverlayColor : Colour::clear;
    figure->SetFill(Lerp(struck, own, Clamp01(time / kFlash)));
    if (time >= whole + kFades)
        Despawn();
}

void RegisterFallenBody()
{
    RegisterTemplate("FallenBody", [](Object& root) { root.Add<FallenBody>(); });
}
