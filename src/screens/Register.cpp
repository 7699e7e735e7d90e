#include "screens/Register.h"

#include "screens/RelicManager.h"
#include "screens/UIRelic.h"
#include "screens/UIRelicInfo.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"
#include "screens/WindowUnlockRelic.h"

void RegisterScreens()
{
    RegisterComponent<RelicManager>("RelicManager");
    RegisterComponent<UIRelic>("UIRelic");
    RegisterComponent<UIRelicInfo>("UIRelicInfo");
    RegisterComponent<WindowNotice_Relic>("WindowNotice_Relic");
    RegisterComponent<WindowRelicInfo>("WindowRelicInfo");
    RegisterComponent<WindowUnlockRelic>("WindowUnlockRelic");
}
