#pragma once

class Journey;
struct BattleOutcome;

// Takes a battle back into the run: health, losses, what is reserved for its end, and whether the run goes on.
class BattleReturn
{
public:
    explicit BattleReturn(Journey& journey) : journey(journey) {}

    void EndBattle(const BattleOutcome& outcome);

private:
    Journey& journey;
};
