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

    bool IsAble(const OriginalGameData_PlayerData& rules) const { return SecondsUntilAble(rules, false) <= 0; }
    float SecondsUntilAble(const OriginalGameData_PlayerData& rules, bool forAnnounced) const;
    void GetReady(); // for what is announced, whatever was parried before
    // Shields that were raised for nothing throw nothing back for a moment. It is twice as long each time, until they
    // have been left alone for a while.
    void NoteVain(const OriginalGameData_PlayerData& rules);
    void LoseMoment(const OriginalGameData_PlayerData& rules); // the battle stood still, or a foe asked for shields
    // While somebody lets time pass slowly they throw nothing back at all. That costs a moment, too, as it ends.
    void Hold(const OriginalGameData_PlayerData& rules, bool on);
    bool IsAsked() const { return !parryingEnemyUnitList.empty() || !parryingProjectileUnitList.empty(); }
    void AskAgainstEnemies(Unit& unit) { parryingEnemyUnitList.push_back(&unit); }
    void AskAgainstProjectiles(Unit& unit) { parryingProjectileUnitList.push_back(&unit); }
    void Process(GameProcess& battle); // lets them who have asked in this step

    int AbleCount() const { return parryingAbleCount; } // charges left
    float WaitTime() const;                             // seconds until the next parry,
    float AddTime() const { return parryingAddTime; }   // and until the next charge
    int LogCount() const { return LogParryingCount; }   // in this battle

private:
    static void ParryEnemies(GameProcess& battle, const std::vector<Unit*>& units);
    static void ParryProjectiles(GameProcess& battle, const std::vector<Unit*>& units);

    int parryingAbleCount = 0, LogParryingCount = 0;
    float parryingWaitTime = 0, parryingAddTime = 0;
    float lostTime = 0, lastLost = 0; // seconds until a moment that was lost is over, and how long the last one was
    bool isHeld = false;
    std::vector<Unit*> parryingEnemyUnitList, parryingProjectileUnitList; // who asked for one in this step
};
