/*
 * Decides when the game should go through safe mode, and holds what is to happen afterwards.
 * Returns to the lobby, cleared games and camps are each checked against limits, where a limit of
 * 0 is switched off. Restarts then sets the counters back, so that counting begins anew. The state
 * is static and shared by all callers.
 */
#include "runstate/SafeModeManager.h"

#include "runstate/Counting.h"

// Clears the switch and the limits only; the counters stay as they are.
void SafeModeManager::InitSafeMode()
{
    safeMode = false;
    safeMode_MaxLobbyCount = safeMode_MaxPlayChapter = 0;
    safeMode_Chapters.clear();
    safeMode_BattleCountInChapters.clear();
}

bool SafeModeManager::CountLobbyReturn()
{
    if (!safeMode)
        return false;
    // The limit is tested first, so lobbyCount rises only where returns are limited.
    const bool enoughReturns = safeMode_MaxLobbyCount > 0 && ++lobbyCount >= safeMode_MaxLobbyCount;
    // The chapter under way counts too: with a limit of 3, a playChapaterCount of 2 is enough.
    return enoughReturns || (safeMode_MaxPlayChapter > 0 && playChapaterCount + 1 >= safeMode_MaxPlayChapter);
}

// Where returns are counted, chapters aren't.
bool SafeModeManager::CountGameClear()
{
    if (!safeMode)
        return false;
    if (safeMode_MaxLobbyCount > 0)
        return ++lobbyCount >= safeMode_MaxLobbyCount;
    return safeMode_MaxPlayChapter > 0 && playChapaterCount + 1 >= safeMode_MaxPlayChapter;
}

static bool EnoughBattles(int chapter)
{
    const std::vector<int>& counts = SafeModeManager::safeMode_BattleCountInChapters;
    // Chapter 2 reads entry 1. Chapter 0 wraps to a huge number, which the size check turns down,
    // as it does chapters past the list.
    const auto place = static_cast<std::size_t>(chapter) - 1;
    return place < counts.size() && SafeModeManager::playBattleCount >= counts[place];
}

// At the first site of a chapter it waits for the story that begins there.
bool SafeModeManager::CheckCamp(int chapter, bool firstSite, bool startEncounterPlayed)
{
    if (!safeMode)
        return false;
    if (!firstSite)
        return EnoughBattles(chapter);
    if (chapter == 1 || !startEncounterPlayed)
        return false;
    // A listed chapter counts only until Restarts has noted it. Here playChapaterCount must reach
    // the limit itself, without the extra one.
    return EnoughBattles(chapter) ||
           (Contains(safeMode_Chapters, chapter) && !Contains(inGameSafeModeExcute_ChapterList, chapter)) ||
           (safeMode_MaxPlayChapter > 0 && playChapaterCount >= safeMode_MaxPlayChapter);
}

void SafeModeManager::SetSafeModeAfter(eSafeMode_GotoScreen screen, bool lobby, bool loadingText, std::string textTip,
                                       std::string imageTip, bool introBGM)
{
    afterGotoScreen = screen;
    viewLobby = lobby;
    viewLoadingText = loadingText;
    viewTextTip = std::move(textTip);
    viewImageTip = std::move(imageTip);
    playIntroBGM = introBGM;
}

void SafeModeManager::ContinueRunAfter()
{
    safeModeLoad = true;
    SetSafeModeAfter(eSafeMode_GotoScreen::CONTINUE, false, true, "", "", false);
}

void SafeModeManager::Restarts(int chapter)
{
    lobbyCount = playChapaterCount = playBattleCount = 0;
    // Noted once, so that CheckCamp doesn't ask again because of the same listed chapter.
    if (!Contains(inGameSafeModeExcute_ChapterList, chapter))
        inGameSafeModeExcute_ChapterList.push_back(chapter);
}
