#pragma once

#include "../players/BattlePlayer.h"

#include <string>

class Host;
struct Ending;

// Counts the fights of a journey, those lost in a row, and those that thoughtless players would have won.
class Fights
{
public:
    Fights(Host& host, Ending& ending, bool tells) : host(host), ending(ending), tells(tells) {}

    bool Note();              // with each look at the journey; true: one begins
    void TryWithoutThought(); // the one that runs, once, if it is an ordinary one
    bool NeedsReserves();     // the one that runs: without them the band loses it, or somebody falls

private:
    void CountDefeats();
    void CountLeftBehind();
    bool IsHelped();
    bool IsOrdinary() const;
    bool WouldWin(BattlePlayer::Manner manner, When reserves = When::AtOnce, bool cleanly = false);

    Host& host;
    Ending& ending;
    bool tells;                 // of each on stderr
    bool runs = false;          // one, at the last look
    int fails = 0, defeats = 0; // lost in all; since the last good moment
    int potions = 0, fatigue = 0;
    int lost = 0; // soldiers, for good
    std::string fought;
    int tried = 0; // the last one that others fought, too
};
