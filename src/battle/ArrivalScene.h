#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"
#include "gamedata/RowModel.h"

#include <vector>

class Enemy;
class GameProcess;
class Unit;
struct OriginalGameData_BattleSlot;

// Called soldiers arrive: the field grows dark, all others stand still, and they strike the first blows. The battle
// leads the scene frame by frame. However it ends, everybody is as he was when it is gone.
class ArrivalScene
{
public:
    ArrivalScene(GameProcess& battle, std::vector<Ref<Unit>> arrivals, TableRow<OriginalGameData_BattleSlot> slot);
    ~ArrivalScene();
    ArrivalScene(const ArrivalScene&) = delete;
    ArrivalScene& operator=(const ArrivalScene&) = delete;

    void PutOnGround(); // in the second frame
    bool Act();         // a frame's step; false when they have done what they came for
    void BeginToJoin();
    bool Join(); // a frame's step back into the light; false when it is over

private:
    void FreezeOthers();
    void PlaceArrivals();
    void ReadyArrivals();
    void SendParty();
    void RememberColours();
    Vec2 FreePlace(Vec2 wanted, const std::vector<Vec2>& taken) const;

    bool IsOfSlot(const Unit& unit) const;
    bool MeetsParty() const;
    void ShowDarkness();
    void StepOthers();
    void StepArrivals();
    void ShowArrivals();
    void WalkParty();
    bool IsOver() const;

    GameProcess& battle;
    std::vector<Ref<Unit>> arrivals;
    std::vector<Ref<Unit>> party, walking; // who come to meet them, and who are still on their way
    TableRow<OriginalGameData_BattleSlot> slot;
    std::vector<std::pair<Ref<Unit>, Colour>> units; // what everybody else looked like
    std::vector<std::pair<Ref<Enemy>, Colour>> enemies;
    float firstEnemyX = kFarthest;
    float fade = 0;                         // seconds into the dark
    float time = 0, meetingTime = 0;        // of all, and since the party has come
    bool hasMet = false, isBlocked = false; // somebody of the party
    bool noneRushes = false;
};
