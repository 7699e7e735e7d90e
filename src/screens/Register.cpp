#include "screens/Register.h"

#include "screens/RelicManager.h"
#include "screens/UIRelic.h"
#include "screens/UIRelicInfo.h"
#include "screens/WindowConfigSpeed.h"
#include "screens/WindowConfig_InBattle.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"
#include "screens/WindowSpeedCheck.h"
#include "screens/WindowUnlockRelic.h"

void RegisterScreens()
{
    RegisterComponent<RelicManager>("RelicManager");
    RegisterComponent<UIRelic>("UIRelic");
    RegisterComponent<UIRelicInfo>("UIRelicInfo");
    RegisterComponent<WindowNotice_Relic>("WindowNotice_Relic");
    RegisterComponent<WindowRelicInfo>("WindowRelicInfo");
    RegisterComponent<WindowUnlockRelic>("WindowUnlockRelic");
    RegisterComponent<WindowConfigSpeed>("WindowConfigSpeed");
    RegisterComponent<WindowConfig_InBattle>("WindowConfig_InBattle");
    RegisterComponent<WindowSpeedCheck>("WindowSpeedCheck");
}
