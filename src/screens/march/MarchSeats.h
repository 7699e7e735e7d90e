#pragma once

#include "gamedata/OriginalGameData_EncounterDirection.h"

#include <string>
#include <vector>

// Who walks in the row: what the distances go by.
struct MarchGuest
{
    bool isSoldier = false, inFront = false; // of the party, and in which of its rows
    bool isSwordman = false;                 // of the followers: one of the battle slot "swordman"
    std::string marchKey;
    bool hasFallen = false;
};

// Where a row stands, from its first figure at 0 to the left. Long rows close up.
std::vector<float> MarchSeats(const std::vector<MarchGuest>& row);

// Where the first figure of a row arrives whose last one stands at lastSeat.
float ArrivalOffset(eArrivalPos pos, float lastSeat);

// Where a row arrives so that the whole party can be seen, and so much of the ground before it.
struct MarchSeat
{
    float x = 0;
    float beyond = 0; // so much farther away than the first rank
};
std::vector<MarchSeat> SeatsInPicture(const std::vector<MarchGuest>& row, eArrivalPos pos, float ahead = 0);
