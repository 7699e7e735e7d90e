#include "app/JourneyScene.h"

#include "analytics/GameLogProcess.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "explore/ExploreProcess.h"
#include "framework/ConsoleManager.h"
#include "framework/WindowManager.h"
#include "frontend/TutorialManager.h"
#include "screens/GameOverScreen.h"
#include "screens/WeatherView.h"

// What the player does at a stop. The screens register before they are hidden.
class StopScreens : public Component
{
public:
    void OnCreate() override
    {
        for (const char* screen : {"PlaceMenu", "RepairMenu", "StoreMenu_Product", "StoreMenu_Unit", "UpgradeScreen",
                                   "UnitPosScreen", "UnitListScreen", "EditPlayerUnit"}) // from back to front
            Instantiate(screen, object);
    }
    void OnStart() override
    {
        for (Object* screen : object->Children())
            screen->SetActive(false);
    }
    static constexpr int kStartOrder = StartOrder::window + 1;
};

// From back to front: whatever one of them opens comes after it
static const std::vector<std::string> kWindows = {
    "Window_StoryEncounter",       //
    "UnitPosScreen_ManyUnit",      //
    "WindowBattleSlotInfo",        //
    "WindowRelicInfo",             //
    "WindowConfig",                //
    "WindowConfig_Lobby",          //
    "WindowConfig_InBattle",       //
    "WindowConfigSpeed",           //
    "WindowLanguage",              //
    "WindowSupport",               //
    "WindowCredit",                //
    "WindowBattleResult",          //
    "WindowMainAchievement",       //
    "WindowAchievement",           //
    "WindowScorePlaying",          //
    "Window_MainAchievementInfo",  //
    "WindowRanking",               //
    "WindowScore",                 //
    "Window_RankingInputName",     //
    "Window_ModeInfo",             //
    "WindowNewMode",               //
    "WindowNotice",                //
    "WindowNotice_Relic",          //
    "WindowAppellation",           //
    "WindowAppellationList",       //
    "WindowNoticeAchievement",     //
    "WindowNoticeMainAchievement", //
    "Window_Autosave",             //
    "WindowSpeedCheck",            //
    "Window_PrivacyPolicy",        //
    "Window_Processing",           //
    "WindowMessageBox",            //
};

// The controller comes first: what else stands in the scene reads the tables and the run from its start.
void RegisterJourney()
{
    RegisterExplore();
    RegisterScene("ingame", [] {
        Object::Create("GameLogProcess")->Add<GameLogProcess>();
        auto& explore = *Instantiate("ExploreProcess", &Canvas())->Get<ExploreProcess>();
        Object::Create("weather", &Canvas())->Add<WeatherView>();
        Instantiate("MapScreen", &Canvas())->SetActive(false);
        Object::Create("stops", &Canvas())->Add<StopScreens>();
        auto& battle = *Instantiate("GameProcess", &Canvas())->Get<GameProcess>();
        battle.sprite_Black->object->SetParent(&Canvas()); // the march fades over the dark in which a battle is made
        battle.sprite_Black->object->SetSiblingIndex(0);
        explore.UI->object->SetParent(&Canvas()); // the resources, with what they tell, lie over every screen
        explore.gameoverScreen = Instantiate("GameOverScreen", &Canvas())->Get<GameOverScreen>();
        explore.gameoverScreen->object->SetActive(false);
        explore.gameover_Clear = Instantiate("gameover_Clear", &Canvas());
        explore.gameover_Clear->SetActive(false);
        const auto& tutorial = *Instantiate("TutorialManager", &Canvas())->Get<TutorialManager>();
        battle.skipButton->SetParent(tutorial.overlay->object); // over the darkness of its pages
        Instantiate("Lobby", &Canvas());
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = kWindows;
        if (ConsoleManager::IsAllowed())
        {
            Instantiate("DevRuntimeManager", &Canvas());
            Instantiate("LowSpecControlUI", battle.object);
        }
        ConsoleManager::instance().Init();
    });
}
