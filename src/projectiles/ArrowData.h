#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "gamedata/OriginalGameData_Projectile.h"

#include <optional>
#include <string>
#include <vector>

class Enemy;
class Unit;
struct OriginalGameData_Enemy;

// The state of a projectile in flight; its next flight begins with all of it as it is here. Others read it, and write
// what is marked so.
struct ArrowData
{
    // Never null after Init. It holds nothing for those shot with values of their own.
    TableRow<OriginalGameData_Projectile> originalData;

    // Who shot it, as long as he lives, and whom it harms
    Ref<Unit> caster_Unit;
    Ref<Enemy> caster_Enemy;
    TableRow<OriginalGameData_Enemy> casterKind; // of a foe, also when it has fallen
    bool hurtsUnits = false;
    Vec3 startPos, startPos_CasterPos; // from where, and where he stood

    // Its target: somebody, or a place. When he is gone, it goes on to where he was.
    Ref<Unit> target_Unit, target_BackUnit; // the second has begun to flee, and is hit only by luck
    Ref<Enemy> target_Enemy;
    std::optional<Vec3> targetPos;
    std::optional<Vec3> targetLock; // a place that goes before all this
    Vec3 tmpTargetPos;              // where he was last

    // Its flight
    float waitTime = 0;                   // until it begins
    float startHeight = 0, endHeight = 0; // above the ground
    float height = 0;
    float climbed = 0;           // since it began: it goes up the field for it, but is seen over its way
    Vec3 velocity;               // until the next step
    Vec3 update_prevPos;         // before the last frame
    bool movesInScene = false;   // a scene moves it while the battle stands still
    bool breakMove = false;      // has passed its aim
    bool waitDamageTime = false; // has arrived, and strikes
    float damageWaitTime = 0;    // in so many seconds: until then it can be parried
    bool isDone = false;         // has struck, and waits for what follows from it

    // Swallowed by a foe: on its way into him, and gone
    bool absorb = false, absorb2 = false;
    Ref<Enemy> absorbEnemy;
    float absorbdistance = 0;

    // Parried: it flies to another place and strikes there
    bool parrying = false;
    bool parryingTarget_Enemy = true; // whom it harms then
    Vec2 parryingStartPos, parryingTargetPos;
    float parryingDistance = 0, parryingStartHeight = 0, parryingStartClimbed = 0, parryingTime = 0;
    int parryingDamage = 0;
    float parryingRadius = 0, parryingKnockback = 0, parryingStunTime = 0;
    bool processViewOnlyOneParrying = false; // written by the first soldier who parries it

    // Written by whoever shoots it
    bool isAnnounced = false;                                                     // shields are ready for it
    bool skillArrow = false, skillArrow_Fire = false, skillArrow_Thunder = false; // of the player's skills
    int callLightingCount = 0;                                                    // bolts that it calls down
    bool callLightingCount_OnlyRange = false;                                     // on nobody but those whom it reached
    bool lastCallLighting = false;                                                // does so for its whole volley
    std::vector<std::string> sound_hits, sound_parrying_hits;
    eAttackSoundOption attackSoundOption{};
    int selectShieldSoundIdx = 1; // which of its target's
    bool waitShotMotion = false;  // the foe who threw it keeps his pose until it is gone
};
