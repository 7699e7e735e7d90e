#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "gamedata/Fighters.h"
#include "gamedata/HitEffects.h"
#include "gamedata/RowModel.h"
#include "runstate/PlayData_EnemyActionPattern.h"
#include "units/FullStep.h"
#include "units/Gait.h"

#include <optional>

class Unit;

// What a foe remembers from step to step, for itself alone. Like its open state it is forgotten with each new use.
struct EnemyMemory
{
    // Hits that wait for its next step
    struct RequestDamage
    {
        int damage = 0; // after its armour
        eStatusEffect ignoreStatusEffect{};
    };
    std::vector<RequestDamage> requestDamageList;
    int absorbArrow_ThunderCount = 0, absorbArrow_Fire_Count = 0; // swallowed, and not answered yet
    bool absorbArrow_ThisOrder = false;                           // has answered since its add-on was last taken off

    bool isPaused = false; // the battle stood still when its step began

    // The last full step
    std::optional<eEnemyState_Type> prevState;
    std::optional<bool> prevIsStun, prevIsKnockBack, prevPause, prevMeetTarget2, prevFlipX;
    bool prevWalks = false; // so its legs show
    std::string prevPartAnim;
    std::optional<float> prevAttackTime;
    std::optional<Vec3> prevPos;
    int processSkipCount2 = 0; // steps in a row without much thought
    int makeErrorCount = 0;    // steps until it fails, for developers
    int processErrorCheckCode = -1;
    bool isFailureTold = false;

    // Its way
    Vec3 prevDeltaMove, delta_lastMove; // the last step, and the last one of a walk
    Gait gait;
    Ref<Unit> standIn;      // whom it fights while others stand between it and its target
    float standDepth = 0;   // how far onto the field it comes to shoot
    float meetWaitTime = 0; // that its target has to stay within reach before it strikes
    float lastCheckAttackRange = 0;
    float range2Time = kEndless;             // until it makes do with its second range
    bool noStopAttackTime_KnockBack = false; // this push doesn't hold up its attack

    // Attacks
    float firstAttackTime = 0;                                 // the wait before the first one
    float attackInterval = 0;                                  // as it was in the last step
    float attackNoMeetTargetTime = 0;                          // towards a strike without meeting its target
    float remainAfterAtackWaitTime = 0;                        // rests after the last one
    bool neighboringAttack = false, readyNearbyAttack = false; // a soldier stands close: in this step, and the mode

    // What it does by its health
    std::vector<PlayData_EnemyActionPattern> enemyActionPatternList;
    std::string enemyActionPattern_SetAnim; // in place of all others, while a part lasts
    std::string enemyActionPattern_SetAnim_start, enemyActionPattern_SetAnim_end; // and at its beginning and end
    float enemyActionPattern_SetAnim_start_lifetime = 0, enemyActionPattern_SetAnim_end_time_beginwait = 0;
    std::string enemyActionPattern_Sound;
    float enemyActionPattern_SoundDelayTime = 0;
    OrderedMap<std::string, std::string> delaySkillIDAndPrevText; // skills that are coming, and how they announce it
    OrderedMap<std::string, float> delaySkillSeconds;             // until they come
    OrderedMap<std::string, std::vector<int>> skillTargetList;    // skill → whom it has reached

    // What it shows
    bool announces = false;                                      // something, to be heeded now
    float announcesAttackFor = 0;                                // seconds, unless it strikes before
    float hasAnnouncedFor = 0;                                   // seconds, lately; below 0: it is silent
    std::string thrownText;                                      // of what it has announced, while that still flies
    std::string animString, animString_Upper, animString_Shield; // what the layers were told to play
    bool attackReady = false;                                    // holds its weapon ready
    bool enemyDebuffViewEffect = false;
    bool areSlotsOld = true;
    int shownCount = -1;                              // beside its gauges; -1: what its last use left there
    float damageColorTime1 = 0, damageColorTime2 = 0; // of a flash: held, and fading
    float noFlashFor = 0;                             // seconds: under the blows of many it would be a flat shape
    Colour damageColor;
    float rushColorV = 0; // of the pulse that marks a charge: 0 to 2
};
