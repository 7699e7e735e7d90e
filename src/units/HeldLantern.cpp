#include "units/HeldLantern.h"

#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/SpriteRenderer.h"
#include "units/TemplateParts.h"

bool HasLight(const Figure& figure) { return figure.BonePosition("light").y > figure.object->Position().y + 1; }

// It goes with his body: it leans as he strikes, and bobs as he walks.
void HeldLantern::Build(Figure& figure, Side where)
{
    constexpr float kOverHeads = 38; // of those who fight beside him
    const Vec3 hand{15, 8 + (where == Side::Behind ? kOverHeads : 0)};
    constexpr Vec3 kPole{9.8f, 36.7f}, kHook{20.5f, 112.3f}, kLamp{0, -22.1f}, kFlame{0, -28.1f};
    holder = &figure;
    side = where;
    auto& follower = object->Add<BoneFollower>();
    follower.figure = &figure;
    follower.bone = "torso";
    pole = Put<SpriteRenderer>("pole", object);
    pole->SetPicture("figures/captain/pole");
    pole->object->SetLocalPosition(hand + kPole);
    glow = Put<SpriteRenderer>("glow", object);
    glow->SetPicture("figures/captain/glow");
    glow->object->SetLocalPosition(hand + kHook + kFlame);
    lamp = Put<SpriteRenderer>("lamp", object);
    lamp->object->SetLocalPosition(hand + kHook + kLamp);
    Show(false, true);
}

void HeldLantern::Show(bool held, bool burns)
{
    object->SetActive(held);
    glow->object->SetActive(burns);
    lamp->SetPicture(burns ? "figures/captain/lantern" : "figures/captain/lantern-out");
}

bool HeldLantern::IsHeld() const { return object->IsActiveSelf(); }
Vec3 HeldLantern::Flame() const { return glow->object->Position(); }
void HeldLantern::Update() { object->SetLocalScale({holder->FlipX() == (side == Side::Ahead) ? -1.0f : 1.0f, 1, 1}); }

void HeldLantern::SetTint(Colour colour)
{
    pole->SetTint(colour);
    for (SpriteRenderer* part : {glow, lamp}) // no land darkens a light
        part->SetTint(glow->object->IsActiveSelf() ? Colour::white.WithAlpha(colour.a) : colour);
}

void HeldLantern::SetSortingOrder(int order)
{
    for (SpriteRenderer* part : {pole, glow, lamp})
        part->SetSortingOrder(order);
}
