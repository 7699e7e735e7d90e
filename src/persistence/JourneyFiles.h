#pragma once

// A journey keeps the tables and stories that it began with, also when newer ones have come: copies of them lie beside
// its save. There is one save, and two sets of copies: the save names its own, so both change in the same moment.
struct JourneyFiles
{
    static void Begin();                    // a new journey
    static void Continue(bool isSecondSet); // the saved one
    static bool KeepCopies();               // before the journey is saved. False if they find no room
    static void ReadNewest();               // no journey goes on

    static inline bool isSecondSet = false; // belongs to this journey

private:
    static inline bool areCopiesDue = false;
};
