#pragma once

// A journey keeps the tables and stories that it began with, also when newer ones have come: copies of them lie beside
// its save. There is one save, and one set of copies.
struct JourneyFiles
{
    static void Begin();      // a new journey. While another one is saved, the copies are that one's.
    static void Continue();   // the saved one
    static void KeepCopies(); // the journey is about to be saved in place of any other
    static void ReadNewest(); // no journey goes on

private:
    static inline bool areCopiesDue = false;
};
