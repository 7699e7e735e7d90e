#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

#include <optional>
#include <vector>

class GameProcess;
class Unit;
struct OriginalGameData_PlayerData;

// In evil weather volleys of ghosts fall on the soldiers. They never overlap: the first ghost who is gone sets the time
// of the next volley.
class GhostVolleys
{
public:
    void Schedule(const OriginalGameData_PlayerData& rules); // as many as a wave has
    void Advance(GameProcess& battle);                       // for a step
    int Left() const { return evilRemainCount; }

private:
    Routine coProcessGhostArrow(GameProcess& battle, std::vector<Ref<Unit>> targetList);

    std::optional<float> waitEvilTime; // seconds to the next one; none while one falls
    int evilRemainCount = 0;
};
