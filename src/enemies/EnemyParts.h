#pragma once

#include "engine/core/Ref.h"
#include "engine/sound/Audio.h"

class Effect_ParticleSystem;
class FighterRim;
class FollowUnitAndEnemy;
class Label;
class Object;
class ParticleSystem;
class Sprite;

// What only foes carry about them. The template makes it; a use adds its effects and lights.
struct EnemyParts
{
    float placesRaisedBy = 0; // beyond where its figure has them

    FighterRim* rim = nullptr;                // while it announces something
    ParticleSystem* animAdd = nullptr;        // what a skill shows about it, until another ends that
    ParticleSystem* animAddAbsorb = nullptr;  // swallows an arrow
    Audio::Source inPrefab_Sound_attackReady; // hisses before an attack, unless it is held up

    Sprite *Sprite_GaugeShellBG = nullptr, *Sprite_GaugeShell = nullptr, *Sprite_GaugeAutoDefence = nullptr;
    Label* label_ShellOrAutoDefenceCount = nullptr;
    Label* label_Debug = nullptr; // what is coming, or else the text of a buff
    Sprite *holdSign = nullptr,
           *holdTime = nullptr; // over these words: a shield, on a disc that is full as a blow falls

    // Of this use
    Ref<Effect_ParticleSystem> effect_Fire, effect_StrongFire, effect_Debuff;
    Ref<FollowUnitAndEnemy> battleBGMask, upperLightMask;
};
