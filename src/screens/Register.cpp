#include "screens/Register.h"

#include "screens/GameOverScreen.h"
#include "screens/HardModeInfo.h"
#include "screens/NormalModeInfo.h"
#include "screens/Panel_BattleView.h"
#include "screens/RelicManager.h"
#include "screens/RestartInGame.h"
#include "screens/ResultAllGood.h"
#include "screens/SafeModeProcess.h"
#include "screens/UIMainAchievement.h"
#include "screens/UIRelic.h"
#include "screens/UIRelicInfo.h"
#include "screens/UnitDetailInfo.h"
#include "screens/UnitInfo_NameAndAddText.h"
#include "screens/WindowAchievement.h"
#include "screens/WindowAppellation.h"
#include "screens/WindowBattleResult.h"
#include "screens/WindowConfigSpeed.h"
#include "screens/WindowConfig_InBattle.h"
#include "screens/WindowMainAchievement.h"
#include "screens/WindowNoticeAchievement.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"
#include "screens/WindowScore.h"
#include "screens/WindowScorePlaying.h"
#include "screens/WindowSpeedCheck.h"
#include "screens/WindowUnlockRelic.h"
#include "screens/Window_Autosave.h"
#include "screens/map/ChapterGauge.h"
#include "screens/map/MapDragAndBG_HideSiteDetailInfo.h"
#include "screens/map/MapScreen.h"
#include "screens/map/MapView.h"
#include "screens/map/PanelSiteInfo.h"
#include "screens/map/SiteBGManager.h"
#include "screens/map/ViewAreaInMap.h"
#include "screens/map/ViewSiteInMap.h"
#include "screens/resources/GagueUserProperty.h"
#include "screens/resources/GoodsInfo.h"
#include "screens/resources/LabelCost.h"
#include "screens/resources/LabelUserProperty.h"
#include "screens/resources/OnOffAndHighlightButton.h"

void RegisterScreens()
{
    RegisterComponent<ChapterGauge>("ChapterGauge");
    RegisterComponent<GagueUserProperty>("GagueUserProperty");
    RegisterComponent<GameOverScreen>("GameOverScreen");
    RegisterComponent<GoodsInfo>("GoodsInfo");
    RegisterComponent<HardModeInfo>("HardModeInfo");
    RegisterComponent<LabelCost>("LabelCost");
    RegisterComponent<LabelUserProperty>("LabelUserProperty");
    RegisterComponent<MapDragAndBG_HideSiteDetailInfo>("MapDragAndBG_HideSiteDetailInfo");
    RegisterComponent<MapScreen>("MapScreen");
    RegisterComponent<MapView>("MapView");
    RegisterComponent<NormalModeInfo>("NormalModeInfo");
    RegisterComponent<OnOffAndHighlightButton>("OnOffAndHighlightButton");
    RegisterComponent<PanelSiteInfo>("PanelSiteInfo");
    RegisterComponent<Panel_BattleView>("Panel_BattleView");
    RegisterComponent<RelicManager>("RelicManager");
    RegisterComponent<RestartInGame>("RestartInGame");
    RegisterComponent<ResultAllGood>("ResultAllGood");
    RegisterComponent<SelectNextTargetSite>("SelectNextTargetSite");
    RegisterComponent<SiteBGManager>("SiteBGManager");
    RegisterComponent<UIMainAchievement>("UIMainAchievement");
    RegisterComponent<UIRelic>("UIRelic");
    RegisterComponent<UIRelicInfo>("UIRelicInfo");
    RegisterComponent<UnitDetailInfo>("UnitDetailInfo");
    RegisterComponent<UnitInfo_NameAndAddText>("UnitInfo_NameAndAddText");
    RegisterComponent<ViewAreaInMap>("ViewAreaInMap");
    RegisterComponent<ViewSiteInMap>("ViewSiteInMap");
    RegisterComponent<ViewSiteInfo>("ViewSiteInfo");
    RegisterComponent<WindowBattleResult>("WindowBattleResult");
    RegisterComponent<WindowConfigSpeed>("WindowConfigSpeed");
    RegisterComponent<WindowConfig_InBattle>("WindowConfig_InBattle");
    RegisterComponent<WindowNotice_Relic>("WindowNotice_Relic");
    RegisterComponent<WindowRelicInfo>("WindowRelicInfo");
    RegisterComponent<WindowScore>("WindowScore");
    RegisterComponent<WindowScorePlaying>("WindowScorePlaying");
    RegisterComponent<WindowSpeedCheck>("WindowSpeedCheck");
    RegisterComponent<WindowUnlockRelic>("WindowUnlockRelic");
    RegisterComponent<Window_Autosave>("Window_Autosave");
    RegisterSafeMode();
    RegisterComponent<WindowAchievement>("WindowAchievement");
    RegisterComponent<WindowAppellation>("WindowAppellation");
    RegisterComponent<WindowAppellationList>("WindowAppellationList");
    RegisterComponent<WindowMainAchievement>("WindowMainAchievement");
    RegisterComponent<Window_MainAchievementInfo>("Window_MainAchievementInfo");
    RegisterComponent<WindowNoticeAchievement>("WindowNoticeAchievement");
    RegisterComponent<WindowNoticeMainAchievement>("WindowNoticeMainAchievement");
}
