#include "explore/ExploreProcess.h"

#include "analytics/GameLogProcess.h"
#include "analytics/PlayTime.h"
#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/core/Tween.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "explore/ExploreMenus.h"
#include "explore/ExploreScreen.h"
#include "explore/Journey.h"
#include "explore/JourneySave.h"
#include "framework/SoundManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/JourneyNeeds.h"
#include "persistence/JourneyFiles.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/UserDataManager.h"
#include "screens/GameClearScreen.h"
#include "screens/GameOverScreen.h"
#include "screens/GraphicsSettings.h"
#include "screens/MapViews.h"
#include "screens/MarchViews.h"
#include "screens/WeatherView.h"
#include "screens/WindowAppellation.h"
#include "screens/WindowBattleResult.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/Window_Autosave.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/map/MapView.h"
#include "screens/resources/Flash.h"
#include "story/Window_StoryEncounter.h"

ExploreProcess::ExploreProcess() = default;
ExploreProcess::~ExploreProcess() = default;

void ExploreProcess::OnCreate()
{
    sInstance = this;
    ProcesSpecConfig();
    SoundManager::instance().Init();
    GameDataManager::Instance().ResetRead();
    JourneyFiles::ReadNewest();
    LoadTriedTables();
    GameModes::LoadMode();
    if (mainMapview)
        Explore().mapDistances = *mainMapview;
    run = std::make_unique<UserDataManager>();
}

// After a restart for memory's sake the game goes on where it was to go.
void ExploreProcess::OnStart()
{
    Reset();
    using enum eSafeMode_GotoScreen;
    const auto goal = std::exchange(SafeModeManager::afterGotoScreen, LOBBY);
    if (goal == CONTINUE)
        RunHostNow().ShowAndContinue();
    else if (goal == START_EASY || goal == START_HARD)
        RunHostNow().ShowLobby(true, goal == START_HARD, goal == START_EASY);
    else
        RunHostNow().ShowLobby(goal == START_NORMAL, {}, {});
}

// What waits for the disk is written before anything can happen to the process.
void ExploreProcess::OnFocus(bool) { SaveLoadHelper::ProcessSave(); }
void ExploreProcess::OnPause(bool) { Keep(); }
void ExploreProcess::OnQuit() { Keep(); }

// Whoever closes the game at a camp has what he did there.
void ExploreProcess::Keep()
{
    PlayTime::UpdateTotalPlayTime();
    if (Explore().phase == Phase::Orders || Explore().phase == Phase::Visit)
        SaveLoadHelper::Save(true, SaveLoadHelper::kSlot);
    else
        SaveLoadHelper::ProcessSave();
}

void ExploreProcess::OnDestroy()
{
    SaveLoadHelper::ProcessSave();
    Journey::End();
    if (sInstance == this)
        sInstance = nullptr;
}

template <class... Windows>
static void HideWindows()
{
    ((Windows::sInstance ? Windows::sInstance->object->SetActive(false) : void()), ...);
}

void ExploreProcess::Reset()
{
    Journey::End();
    ExploreMenus::HideStops();
    HideWindows<EditPlayerUnit, UnitPosScreen_ManyUnit, Window_Autosave, WindowAppellation, WindowBattleResult,
                WindowNotice_Relic>();
    Explore().ResetJourney();
    if (Window_StoryEncounter* stories = Window_StoryEncounter::sInstance)
        stories->ResetRun();
    if (gameoverScreen)
        gameoverScreen->object->SetActive(false);
    if (gameover_Clear)
        gameover_Clear->SetActive(false);
    Tell(&MarchWatcher::ClearUnit);
    if (GameProcess::sInstance)
    {
        GameProcess::sInstance->Init();
        GameProcess::sInstance->object->SetActive(false);
    }
}

void ExploreProcess::Start2(const std::vector<std::string>& modeList)
{
    Reset();
    GameSettings().SetInt("replayCount", GameSettings().GetInt("replayCount") + 1);
    run->Init(modeList);
    UserDataManager::SetSaveload_count(0);
    UserDataManager::SetSaveload_viewmsg_count(0);
    UserDataManager::SetLastMoveSiteID({});
    ++SafeModeManager::playChapaterCount;
    Tell(&MarchWatcher::ResetMarch);
    if (!Journey::Begin(encounters, this).StartRun())
        return LeaveRun(); // the tables know no first chapter
    if (GameLogProcess::instance)
        GameLogProcess::instance->StartLog();
}

// Who tries the same way again and again is told that it was noticed.
static Routine coTellOfReload()
{
    const int count = UserDataManager::saveload_count();
    if (count <= 0 || count == UserDataManager::saveload_viewmsg_count())
        co_return;
    co_await Seconds(1.5f);
    UserDataManager::SetSaveload_viewmsg_count(count);
    const std::string text = GameDataManager::Instance().GetText("text_saveload_count_" + ToText(count), true);
    if (!text.empty() && WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show(text);
}

bool ExploreProcess::LoadAndStart(const std::string& filename)
{
    if (!JourneySave::Load(filename))
        return false;
    Tell(&MarchWatcher::ResetMarch);
    Tell(&MapWatcher::DrawMap, *Explore().currentArea);
    Tell(&MapWatcher::RefreshSiteIconAndLineAndMyPos, false);
    if (WeatherView::sInstance && !Explore().hideWeather)
        WeatherView::sInstance->Show(Explore().weather);
    Journey& journey = Journey::Begin(encounters, this);
    if (std::exchange(SafeModeManager::safeModeLoad, false))
        journey.Screen().FadeBlackScreens(1, 0, 0.3f);
    else
        journey.StartRoutine(coTellOfReload());
    if (GameLogProcess* log = GameLogProcess::instance)
    {
        ++log->restartCount;
        log->StartLog();
    }
    journey.Continue();
    return true;
}

// After a journey's end there is nothing left to stay for, and the log is sent in the lobby, too.
void ExploreProcess::GoMainMenu()
{
    if (Explore().gameOver() || !RunHostNow().IsLogWaiting())
        return LeaveRun();
    const std::string question = GameDataManager::Instance().GetText("text_dev_remainPlayLog");
    WindowMessageBox::sInstance->Show_YesNo(Format(question, RunHostNow().WaitingLogCount()), [this] { LeaveRun(); });
}

// The run ends first, and all that it still had to do: nothing of it can touch the next one.
void ExploreProcess::LeaveRun()
{
    if (!Explore().gameOver())
        SaveLoadHelper::Save(true, SaveLoadHelper::kSlot);
    Reset();
    const std::vector<std::string> prevModeList = run->modeList;
    run = std::make_unique<UserDataManager>();
    if (GameLogProcess::instance)
        ++GameLogProcess::instance->restartCount;
    if (std::exchange(requestRestart, false))
        return StartAgain(prevModeList);
    RunHostNow().ShowLobby(false, {}, {});
}

// Lessons are taken once.
void ExploreProcess::StartAgain(std::vector<std::string> modeList)
{
    constexpr float kSoon = 0.1f;
    std::erase(modeList, "MODE_Tutorial");
    DelayedCall(kSoon, [this, modeList] { Start2(modeList); }, {.owner = object});
}

void ExploreProcess::GameClearAndGotoMainMenu()
{
    gameover_Clear->Get<GameClearScreen>()->Leave([this] {
        if (!SafeModeManager::CountGameClear())
            return GoMainMenu();
        SafeModeManager::SetSafeModeAfter(eSafeMode_GotoScreen::LOBBY, true, false, "", "", true);
        LoadSafeModeScene(true);
    });
}

void ExploreProcess::LoadSafeModeScene(bool stopSound)
{
    CancelAllTweens();
    if (stopSound)
        SoundManager::instance().StopAll(true);
    SafeModeManager::Restarts(run->chapter);
    LoadScene("SafeMode");
}

void ExploreProcess::Test_SafeMode_InGame()
{
    if (!SaveLoadHelper::Save(true, SaveLoadHelper::kSlot))
        return;
    SafeModeManager::ContinueRunAfter();
    LoadSafeModeScene(false);
}

// Where no way leads on the chapter ends, else the map shows the ways.
void ExploreProcess::OnClickMove()
{
    const PlayData_SiteInArea* site = Explore().currentSite;
    if (Explore().moveAndNoCamping() || !site)
        return;
    RunHostNow().TutorialEvent(eTutorialEvent::TouchOfMapButton);
    Journey::sInstance->Screen().HideTexts();
    if (site->nextSite)
        return OnclickMenu_Map();
    Tell(&MarchWatcher::ViewUnitInfo, true);
    Tell(&MarchWatcher::ViewRevivalButton, false);
    Journey::sInstance->OnClickNext(false);
}

void ExploreProcess::OnclickMenu_Default() { ExploreMenus(this).OnclickMenu_Default(); }
void ExploreProcess::OnclickMenu_Map() { ExploreMenus(this).OnclickMenu_Map(); }
void ExploreProcess::OnClickMenu_Upgrade() { ExploreMenus(this).OnClickMenu_Upgrade(); }
void ExploreProcess::OnClickMenu_UnitList() { ExploreMenus(this).OnClickMenu_UnitList(); }
void ExploreProcess::OnClickMenu_Config() { ExploreMenus(this).OnClickMenu_Config(); }
void ExploreProcess::OnClick_ShowRepair() { ExploreMenus(this).OnClick_ShowRepair(); }

bool ExploreProcess::OnBackKey()
{
    if (!ExploreMenus(this).IsAbleBackButton())
        return false;
    OnClickMenu_Config();
    return true;
}

void ExploreProcess::OnClick_Heal()
{
    if (!run->IsNeedAllHeal() || run->potion() <= 0)
        return;
    Flash(healButtonHighlight1);
    Flash(PlaceMenu::sInstance ? PlaceMenu::sInstance->healButtonHighlight2 : nullptr);
    run->UseHealAllUnit();
    Tell(&MarchWatcher::Request_HPEffectView_ClickHeal);
}

void ExploreProcess::Describe(TypeBuilder<ExploreProcess>& type)
{
    FIELDS(type, UI, UI2, defaultScreen1, defaultScreen2, defaultScreen3, defaultNoPlaceMenu, onlyMovingBG,
           defaultScreen_Button_Parent, mainMapview, marchRenderTexture, NeedRevival, campAllStand, campSomebodyLies,
           label_PlayInfoList, healButtonHighlight1, label_Gold, label_Powder, label_Potion, label_TotalArrow,
           sprite_GaugeFatigue, label_RelicWeather, sprite_RelicWeather, blackScreen_SafeMode_InGame1,
           blackScreen_SafeMode_InGame2);
    HANDLERS(type, OnClickMove, OnclickMenu_Default, OnclickMenu_Map, OnClickMenu_Upgrade, OnClickMenu_UnitList,
             OnClickMenu_Config, OnClick_ShowRepair, OnClick_Heal, GameClearAndGotoMainMenu, Test_SafeMode_InGame);
}

void RegisterExplore() { RegisterComponent<ExploreProcess>("ExploreProcess"); }
