#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vector.h"

#include <vector>

class BoneFollower;
class BuffParticleParent;
class Effect_ParticleSystem;
class FollowUnitAndEnemy;
class HeldLantern;
class Label;
class Object;
class ParticleSystem;
class ParticleSystemSimulation;
class SpriteRadialFill;

// What only soldiers carry about them. The template makes it; a use adds its effects and lights.
struct UnitParts
{
    BoneFollower *transform_Custom1 = nullptr, *transform_Custom2 = nullptr; // places on bones that rows name
    HeldLantern* heldLantern = nullptr;                                      // of a band without a light of its own
    Object* warning = nullptr;                                               // in danger
    Object* skillMarks = nullptr;                                            // one for each use left
    SpriteRadialFill* Sprite_EffectRange = nullptr;
    Object* stun_ice = nullptr;

    // A charge: strength that gathers for it, and the start
    ParticleSystemSimulation *particle_RushReady1 = nullptr, *particle_RushReady2 = nullptr;
    ParticleSystem* particle_RushStart = nullptr;
    BuffParticleParent* buffParticleParent = nullptr;

    Label* label_Text = nullptr; // of his buffs, always there
    // Texts that come and go: of the stance, a skill, the stance's effect, a hit, and of a buff from him or from others
    Label *label_FloatingText = nullptr, *label_FloatingText2 = nullptr, *label_AddEffectFloatingText = nullptr;
    Label *label_HitText = nullptr, *label_LeaderText = nullptr, *label_FollowText = nullptr;

    // Where those of the stance and its effect come to rest, and those of skills
    static constexpr Vec3 label_FloatingTextPos{0, 26}, label_FloatingTextPos2{0, 40};

    // Of this use
    Ref<FollowUnitAndEnemy> battleBGMask, battleBGMask2, upperLightMask;
    std::vector<Ref<Effect_ParticleSystem>> showEffectList;
};
