#pragma once

// At some camps the player sees his run being saved, if he wants to. His choice and the moves since the last time stand
// in the settings.
struct AutoSave
{
    static bool IsAutoSave();
    static void SetAutoSave(bool on);

    static int GetAutoSave_MoveCount();
    static void SetAutoSave_AddMoveCount();  // a move begins
    static void SetAutoSave_RestMoveCount(); // the run was saved, or is gone

    static bool IsAutoSaveTiming(); // at the camp where the party is
};
