#pragma once

#include "engine/core/Colour.h"

#include <string>
#include <vector>

class Object;
class ParticleSystem;
class ProjectileLine;
class SpriteRenderer;

// What a template gives a projectile: how it moves, what it looks like, and how long its hits take. Effects are named;
// an empty name is the usual effect where there is one, "@" is none.
struct ArrowParts
{
    int arrowRange = 0;             // from its middle to its tip
    int parryingRange = 0;          // it can be parried from so much farther away
    bool gotoEndTarget = true;      // flies at the breast of its target, else at the feet
    bool onlyCheckWaitTime = false; // doesn't travel: it strikes where its target is, after its wait
    bool addHeightY = false;        // a foe's comes from as far up the field as it is high
    bool allowRotation = true, smoothAllowRotation = true; // turns along its way, at once or by and by
    float spin = 0;                                        // degrees a second: it tumbles
    bool iceStun = false;                                  // soldiers whom it stuns freeze
    bool viewOnlyOneParrying = false;                      // of several who parry it only the first shows so

    // Seconds from its arrival to what it does
    float delayUnitHit = 0;                          // the soldier whom it hits
    float delayTotalSplashDamageTime = 0;            // those around: all,
    float delaySplashDamageTime = 0;                 // and up to this much more for the farthest foe
    float delayTotalSplashDamageTime_OnlyDamage = 0; // after their push
    float delayKillWaitTime = 0;                     // more until it is gone

    // Looks. All but the first may be missing.
    Object* arrowView = nullptr;
    Object *arrowView_Parrying = nullptr, *arrowView_Wait = nullptr; // once parried, and before it flies
    Object* startStandardPos = nullptr;                              // what comes to lie where it is shot
    Object* trail = nullptr;
    SpriteRenderer* parringAbleView = nullptr;      // marks what can be parried
    ParticleSystem* absorb_anim = nullptr;          // when a foe swallows it
    ProjectileLine* sprite_preViewLine = nullptr;   // from the shooter to the target, while it waits
    ProjectileLine* sprite_afterViewLine = nullptr; // and when it strikes
    std::vector<SpriteRenderer*> pictures;          // all of it that fades and is sorted

    std::string effect_Hit, effect_HitAndShield;     // on a target, and on one behind a shield
    bool effectHitPos_TaragetArrowTargetPos = false; // on the target's breast, else where the tip is
    std::string effect_anim_End;                     // added to these
    bool hitAfterPosReset_AnimEffect = false;        // on the target's breast
    std::string effect_Splash, effect_Splash_onlyRain, effect_ParryingSplash;
    std::string parryingEffect;                          // on a soldier who parries it
    Colour splashColor{1, 0.92156863f, 0.015686275f, 1}; // of the circle that shows how far it reaches
    Colour tmpViewRangeColor = Colour::clear;            // in its place, where it has no alpha
};
