/*
 * Drives particle systems by hand: OnEnable collects them and fixes their seeds, Update moves an
 * offset for each, and Show simulates each at startTime plus its offset. OnDisable gives every
 * system its own seed setting back.
 */
#include "framework/ParticleSystemSimulation.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Particles.h"

void ParticleSystemSimulation::OnEnable()
{
    std::vector<ParticleSystem*> systems;
    object->Collect(systems, true);
    particleSystems.clear();
    for (ParticleSystem* system : systems)
    {
        particleSystems.push_back({system, 0, system->HasAutomaticSeed()});
        system->SetAutomaticSeed(false); // each frame shows the same particles
    }
    // A time set during an earlier use is dropped, so the effect runs backwards again until
    // somebody sets a new one.
    setSimulationTime = -1;
    Show();
}

void ParticleSystemSimulation::OnDisable()
{
    for (const Part& part : particleSystems)
        part.system->SetAutomaticSeed(part.randomSeed);
}

void ParticleSystemSimulation::Update()
{
    // With startTime 2 and both speeds 1, half a second leads to offset -0.5 and shows the effect
    // at 1.5. A setSimulationTime of 0.5 shows it at 2.5 instead.
    for (Part& part : particleSystems)
        if (setSimulationTime >= 0)
            part.time = setSimulationTime;
        else
            part.time -= (part.system->IsRealTime() ? UnscaledFrameTime() : DeltaTime()) * part.system->Speed() *
                         simulationSpeedScale;
    Show();
}

void ParticleSystemSimulation::Show() const
{
    // A sum of exactly 0 is still simulated; below it the run backwards is over and the system is
    // stopped.
    for (const Part& part : particleSystems)
        if (startTime + part.time >= 0)
            part.system->Simulate(startTime + part.time, false);
        else
            part.system->Stop(false, true);
}

void ParticleSystemSimulation::Describe(TypeBuilder<ParticleSystemSimulation>& type)
{
    FIELDS(type, startTime, simulationSpeedScale);
}
