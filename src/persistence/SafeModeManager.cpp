#include "persistence/SafeModeManager.h"

void SafeModeManager::InitSafeMode()
{
    safeMode = false;
    safeMode_MaxLobbyCount = safeMode_MaxPlayChapter = 0;
    safeMode_Chapters.clear();
    safeMode_BattleCountInChapters.clear();
}

bool SafeModeManager::CheckLobbyReturn()
{
    if (!safeMode)
        return false;
    const bool enoughReturns = safeMode_MaxLobbyCount > 0 && ++lobbyCount >= safeMode_MaxLobbyCount;
    return enoughReturns || (safeMode_MaxPlayChapter > 0 && playChapaterCount + 1 >= safeMode_MaxPlayChapter);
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
