/*
 * Introduces the game to the engine at start, calling the register functions of one part after
 * another, from the framework up to the scenes and developer tools, and then joins the parts
 * through the hosts.
 */
#include "app/Register.h"

#include "app/GameHosts.h"
#include "app/JourneyScene.h"
#include "app/SingleBattle.h"
#include "battle/Register.h"
#include "devtools/DevRuntimeManager.h"
#include "devtools/Gallery.h"
#include "devtools/GoogleSheetProcess_Runtime.h"
#include "enemies/Register.h"
#include "engine/core/Settings.h"
#include "framework/Register.h"
#include "frontend/Register.h"
#include "persistence/SaveLoadHelper.h"
#include "projectiles/Register.h"
#include "screens/Register.h"
#include "story/Register.h"
#include "units/Register.h"

void RegisterGame()
{
    RegisterFramework();
    RegisterUnits();
    RegisterEnemies();
    RegisterProjectiles();
    RegisterBattle();
    RegisterScreens();
    RegisterStory();
    RegisterSingleBattle();
    RegisterJourney();
    RegisterFrontend();
    RegisterGallery();
    RegisterDevRuntimeManager();
    RegisterDataLoader();
    ConnectHosts();
    // Hooked up last, so settings written during the registration above don't pass through this
    // handler.
    Settings::onWrite = SaveLoadHelper::HeedSettings;
}
