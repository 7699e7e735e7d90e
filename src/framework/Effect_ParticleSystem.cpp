#include "framework/Effect_ParticleSystem.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Particles.h"

#include <algorithm>

// Its owner may call it before it is first switched on.
void Effect_ParticleSystem::Init()
{
    if (!parts.empty())
        return;
    std::vector<ParticleSystem*> systems;
    object->Collect(systems);
    for (ParticleSystem* system : systems)
        parts.push_back({system, system->StartColour(), system->SortingOrder(), system->Duration(), system->Loops()});
}

void Effect_ParticleSystem::OnCreate()
{
    PooledEffect::OnCreate();
    Init();
}

// Nothing may be left of the last use.
void Effect_ParticleSystem::BeginUse()
{
    fade.Cancel();
    SetBrightness(1);
    for (const Part& part : parts)
    {
        part.system->SetLoops(part.loops);
        part.system->SetDuration(part.duration);
    }
    time = 0;
    mStopProcess = false;
}

void Effect_ParticleSystem::End() { StopEmitting(); }

void Effect_ParticleSystem::Play()
{
    for (const Part& part : parts)
        part.system->Play(false);
}

void Effect_ParticleSystem::StopEmitting()
{
    for (const Part& part : parts)
        part.system->Stop(false);
}

void Effect_ParticleSystem::Pause(bool pause)
{
    if (!pause)
        return Play();
    for (const Part& part : parts)
        part.system->Pause(false);
}

bool Effect_ParticleSystem::IsPause() const { return !parts.empty() && parts.front().system->IsPaused(); }

void Effect_ParticleSystem::Stop(bool deactive)
{
    StopEmitting();
    autoDeactive = deactive;
}

void Effect_ParticleSystem::SetBrightness(float share)
{
    brightness = share;
    for (const Part& part : parts)
        part.system->SetStartColour(part.system->StartColour().WithAlpha(part.startColour.a * share));
}

void Effect_ParticleSystem::Fade(float seconds, std::function<void()> done)
{
    Init();
    fade.Cancel();
    fade = Tween(brightness, 0, seconds, [this](float share) { SetBrightness(share); },
                 {.owner = object, .done = std::move(done)});
}

void Effect_ParticleSystem::FadeOut(float seconds)
{
    Fade(seconds, [this] { StopEmitting(); });
}

void Effect_ParticleSystem::FadeOutCancel()
{
    Init();
    fade.Cancel();
    mStopProcess = false;
    SetBrightness(1);
    Play();
}

void Effect_ParticleSystem::FOAndStop(float seconds)
{
    if (std::exchange(mStopProcess, true))
        return;
    Fade(seconds, [this] { Despawn(); });
}

void Effect_ParticleSystem::SetSortingOrder(int order)
{
    Init();
    for (const Part& part : parts)
        part.system->SetSortingOrder(order + part.order);
}

void Effect_ParticleSystem::Update()
{
    PooledEffect::Update();
    if (autoDeactive && !despawn && !IsAlive())
        return Despawn();
    time += DeltaTime();
    if (fo && timeToPause > 0 && time > timeToPause)
        EndLoops();
}

bool Effect_ParticleSystem::IsAlive() const
{
    return std::any_of(parts.begin(), parts.end(), [](const Part& part) { return part.system->IsAlive(false); });
}

void Effect_ParticleSystem::EndLoops()
{
    constexpr float kLastRound = 0.2f; // of its length
    for (const Part& part : parts)
        if (part.system->Loops())
        {
            part.system->SetLoops(false);
            part.system->SetDuration(part.duration * kLastRound);
        }
}

void Effect_ParticleSystem::Describe(TypeBuilder<Effect_ParticleSystem>& type)
{
    FIELDS(type, PoolName, fixedRotation, autoDeactive, fo, timeToPause);
}
