#pragma once

#include <string>

class Journey;
struct BattleOutcome;
struct PlayData_Unit;

// Takes a battle back into the run: health, losses, what is reserved for its end, and whether the run goes on.
class BattleReturn
{
public:
    explicit BattleReturn(Journey& journey) : journey(journey) {}

    void EndBattle(const BattleOutcome& outcome);

private:
    // The stages of EndBattle. Those that take the outcome read the battle's lists, which end with the call.
    static void TakeHealth(const BattleOutcome& outcome);
    static void TakeFallen(const BattleOutcome& outcome);
    static void DismissSlotsOfRelics();
    static void CountWounded(const std::string& battleSlotID, int wounded);
    static void NoteLoss(const std::string& battleSlotID, int wounded, int dead);
    static void TakeKilled(const BattleOutcome& outcome);
    static void TakeForgotten(const BattleOutcome& outcome);
    void GoOn(bool win, bool nobodyIsLeft);
    static void TireOfDefeat();

    Journey& journey;
};
