#pragma once

#include <vector>

class GameProcess;
class Unit;
struct OriginalGameData_PlayerData;

// Soldiers parry together: however many do in a step, it costs one of their common charges, and who comes later has to
// wait. Charges come back with time; where the rules know none, only the wait counts.
class Parrying
{
public:
    void Begin(const OriginalGameData_PlayerData& rules); // with all charges
    void Advance(const OriginalGameData_PlayerData& rules, float seconds);

    bool IsAble(const OriginalGameData_PlayerData& rules) const;
    float SecondsUntilAble(const OriginalGameData_PlayerData& rules) const;
    void GetReady(); // for one more, whatever was parried before
    // Shields that were raised for nothing, or after the battle stood still, throw nothing back for a moment.
    void LoseMoment(const OriginalGameData_PlayerData& rules);
    // While somebody lets time pass slowly they throw nothing back at all. That costs one moment, too, as it ends.
    void Hold(const OriginalGameData_PlayerData& rules, bool on);
    bool IsAsked() const { return !parryingEnemyUnitList.empty() || !parryingProjectileUnitList.empty(); }
    void AskAgainstEnemies(Unit& unit) { parryingEnemyUnitList.push_back(&unit); }
    void AskAgainstProjectiles(Unit& unit) { parryingProjectileUnitList.push_back(&unit); }
    void Process(GameProcess& battle); // lets them who have asked in this step

    int AbleCount() const { return parryingAbleCount; } // charges left
    float WaitTime() const { return parryingWaitTime; } // seconds until the next parry,
    float AddTime() const { return parryingAddTime; }   // and until the next charge
    int LogCount() const { return LogParryingCount; }   // in this battle

private:
    float MomentLost(const OriginalGameData_PlayerData& rules) const;
    static void ParryEnemies(GameProcess& battle, const std::vector<Unit*>& units);
    static void ParryProjectiles(GameProcess& battle, const std::vector<Unit*>& units);

    int parryingAbleCount = 0, LogParryingCount = 0;
    float parryingWaitTime = 0, parryingAddTime = 0;
    bool isHeld = false;
    std::vector<Unit*> parryingEnemyUnitList, parryingProjectileUnitList; // who asked for one in this step
};
