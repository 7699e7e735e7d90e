#pragma once

#include "engine/core/EnumNames.h"

#include <string>
#include <vector>

// Where the main scene goes on after a restart.
NAMED_ENUM(eSafeMode_GotoScreen, LOBBY, START_EASY, START_NORMAL, START_HARD, CONTINUE)

// Leaving the main scene for a moment gives memory back. This says when that is due, and how the game goes on. It
// outlives scenes and runs.
struct SafeModeManager
{
    static void InitSafeMode(); // a run begins

    // Each says whether the way on leads over a restart.
    static bool CountLobbyReturn();
    static bool CountGameClear();
    static bool CheckCamp(int chapter, bool firstSite, bool startEncounterPlayed);

    static void SetSafeModeAfter(eSafeMode_GotoScreen screen, bool viewLobby, bool viewLoadingText,
                                 std::string viewTextTip, std::string viewImageTip, bool playIntroBGM);
    static void ContinueRunAfter();    // the run that was just saved
    static void Restarts(int chapter); // counts anew

    static inline bool safeMode = false;     // restarts happen by themselves
    static inline bool safeModeLoad = false; // the next load continues after one
    static inline bool firstExecute = true;  // the lobby wasn't shown yet

    // After how many returns to the lobby, starts of chapters and battles one is due; 0: never
    static inline int safeMode_MaxLobbyCount = 0, safeMode_MaxPlayChapter = 0;
    static inline std::vector<int> safeMode_Chapters, safeMode_BattleCountInChapters;
    static inline int lobbyCount = 0, playChapaterCount = 0, playBattleCount = 0; // since the last one
    static inline std::vector<int> inGameSafeModeExcute_ChapterList;              // chapters of this run that had one

    // What is seen meanwhile, and where it ends
    static inline eSafeMode_GotoScreen afterGotoScreen{};
    static inline bool viewLobby = false, viewLoadingText = false, playIntroBGM = false;
    static inline std::string viewTextTip, viewImageTip;
};
