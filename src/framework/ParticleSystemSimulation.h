#pragma once

#include "engine/core/Component.h"

#include <vector>

class ParticleSystem;
template <class T>
class TypeBuilder;

// Shows a particle effect at a time of somebody's choice, instead of letting it play: strength that gathers for a
// charge. Left alone it runs backwards from startTime.
class ParticleSystemSimulation : public Component
{
public:
    float startTime = 2;
    float simulationSpeedScale = 1;
    float setSimulationTime = -1; // 0 or more: the effect is shown so long after startTime

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    static void Describe(TypeBuilder<ParticleSystemSimulation>& type);

private:
    void Show() const;

    struct Part
    {
        ParticleSystem* system;
        float time;      // from startTime
        bool randomSeed; // as it was before
    };
    std::vector<Part> particleSystems;
};
