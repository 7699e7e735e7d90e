#pragma once

#include "engine/core/Component.h"

#include <vector>

class ParticleSystem;
template <class T>
class TypeBuilder;

// Holds the particle systems of a soldier's or foe's buffs, which he plays by their objects' names.
class BuffParticleParent : public Component
{
public:
    std::vector<ParticleSystem*> buffParticleList;
    static void Describe(TypeBuilder<BuffParticleParent>& type);
};
