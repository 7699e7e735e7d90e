#pragma once

#include "engine/core/Ref.h"

#include <array>

class AudioSource;
class Effect_ParticleSystem;
class Figure;
class FollowUnitAndEnemy;
class Label;
class Object;
class ParticleSystem;
class Sprite;
class SpriteRange;

// What only foes carry about them. The template makes it; a use adds its effects and lights. Everything may be missing.
struct EnemyParts
{
    Figure *animAdd = nullptr, *animAddAbsorb = nullptr; // what a skill adds to its figure, and how it swallows arrows
    Effect_ParticleSystem* effectParticleSystem_Rush = nullptr;
    ParticleSystem *particle_Effect_OnlyNoShell = nullptr, *particle_Effect_Attack = nullptr;

    Sprite *Sprite_GaugeShellBG = nullptr, *Sprite_GaugeShell = nullptr, *Sprite_GaugeAutoDefence = nullptr;
    Label* label_ShellOrAutoDefenceCount = nullptr;
    Label* label_Debug = nullptr; // the texts of its buffs, and of the skills that are coming

    // Of this use
    Ref<Effect_ParticleSystem> effect_Fire, effect_StrongFire, effect_Debuff;
    Ref<FollowUnitAndEnemy> battleBGMask, upperLightMask;
};
