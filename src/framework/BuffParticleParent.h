#pragma once

#include "engine/core/Component.h"

#include <vector>

class ParticleSystem;

// Holds the particle systems of a fighter's buffs; he plays them by the names of their objects.
class BuffParticleParent : public Component
{
public:
    std::vector<ParticleSystem*> buffParticleList;
};
