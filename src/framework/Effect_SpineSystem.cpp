#include "framework/Effect_SpineSystem.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Figure.h"

Figure* Effect_SpineSystem::Anim() const { return object->Get<Figure>(); }

void Effect_SpineSystem::OnEnable()
{
    PooledEffect::OnEnable();
    lifeTime = 0;
    if (!onlyPlay_CallPlay)
        Play();
}

void Effect_SpineSystem::Play()
{
    constexpr float kAfterTheEnd = 0.5f;
    Figure* anim = Anim();
    if (!anim)
        return;
    lifeTime = anim->TrackLength() + kAfterTheEnd;
    anim->SetTrackTime(0);
    anim->SetSpeed(1);
}

void Effect_SpineSystem::Pause(bool pause)
{
    if (Figure* anim = Anim())
        anim->SetSpeed(pause ? 0.0f : 1.0f);
}

bool Effect_SpineSystem::IsPause() const
{
    const Figure* anim = Anim();
    return anim && anim->Speed() < 1;
}

void Effect_SpineSystem::SetSortingOrder(int order)
{
    if (Figure* anim = Anim())
        anim->SetSortingOrder(order);
}

void Effect_SpineSystem::Update()
{
    PooledEffect::Update();
    if (lifeTime <= 0) // waits for Play
        return;
    lifeTime -= DeltaTime();
    if (lifeTime <= 0)
        Despawn();
}

void Effect_SpineSystem::Describe(TypeBuilder<Effect_SpineSystem>& type)
{
    FIELDS(type, PoolName, fixedRotation, onlyPlay_CallPlay);
}
