#include "app/JourneyScene.h"

#include "engine/core/Engine.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "framework/WindowManager.h"
#include "screens/WeatherView.h"

// The controller comes first: what else stands in the scene reads the tables and the run from its start.
void RegisterJourney()
{
    RegisterExplore();
    RegisterScene("journey", [] {
        Instantiate("ExploreProcess", &Canvas());
        Object::Create("weather", &Canvas())->Add<WeatherView>();
        Instantiate("GameProcess", &Canvas());
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {
            "WindowBattleSlotInfo", "WindowRelicInfo",    "WindowConfig_InBattle",
            "WindowConfigSpeed",    "WindowBattleResult", "WindowMessageBox"};
    });
}
