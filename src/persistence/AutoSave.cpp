/*
 * Decides whether a save is due, from the player's switch or safe mode, the current site and a
 * move counter that callers raise and reset.
 */
#include "persistence/AutoSave.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/core/Settings.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "runstate/SafeModeManager.h"

bool AutoSave::IsAutoSave() { return GameSettings().GetInt("autoSaveConfig") != 0; }
void AutoSave::SetAutoSave(bool on) { GameSettings().SetInt("autoSaveConfig", on); }

int AutoSave::GetAutoSave_MoveCount() { return GameSettings().GetInt("autoSaveMoveCount"); }
void AutoSave::SetAutoSave_AddMoveCount() { GameSettings().SetInt("autoSaveMoveCount", GetAutoSave_MoveCount() + 1); }
void AutoSave::SetAutoSave_RestMoveCount() { GameSettings().SetInt("autoSaveMoveCount", 0); }

bool AutoSave::IsAutoSaveTiming()
{
    if (!IsAutoSave() && !SafeModeManager::safeMode)
        return false;
    const PlayData_SiteInArea* site = Explore().currentSite;
    // From the second chapter on, a site with no prevSite is due at once, whatever the counter
    // says.
    if (ReadRun()->chapter > 1 && site && !site->prevSite)
        return true;
    const int moves = ReadRun()->playerData->autoSave_MoveCount;
    // With a limit of 3 the third counted move makes it due; a limit of 0 leaves counting out.
    return moves > 0 && GetAutoSave_MoveCount() >= moves;
}
