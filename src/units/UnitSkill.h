#pragma once

#include "runstate/UserData_UnitSkill.h"
#include "units/Unit.h"

class Effect_ParticleSystem;

// One of the skills that a soldier uses by himself, as it stands with him.
struct Unit::Skill
{
    Skill(std::shared_ptr<UserData_UnitSkill> data, int uses)
        : data(std::move(data)), remainCount(uses), remainCountWithDelay(uses)
    {}

    std::shared_ptr<UserData_UnitSkill> data; // never null
    int remainCount = 0;                      // uses left; kNoLimit is never counted down
    int remainCountWithDelay = 0;             // with those that are under way
    float coolTime = 0;                       // seconds until the next use
    bool isPrepared = false;                  // its condition has come; it waits before it looks for targets
    Ref<Effect_ParticleSystem> particle;      // on his body, as long as there are uses
    bool isPutAway = false;                   // none is left, and nothing shows it any more
};

// Which of several foes a skill takes first
enum class FoeOrder { AsTheyAre, NearestFirst, FarthestFirst };
FoeOrder OrderOfFoes(const UserData_UnitSkill& data);
