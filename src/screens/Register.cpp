/*
 * Ties component classes of the screens to the texts by which layouts name them. RegisterScreens
 * is one flat run of such calls, followed by RegisterSafeMode and RegisterMarch. The class is
 * checked when the code is built, the text is not: a misspelt one compiles all the same. Renaming
 * a class therefore leaves its text as it was, and the layouts with it.
 */
#include "screens/Register.h"

#include "screens/GameClearScreen.h"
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
#include "screens/WindowConfig.h"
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
#include "screens/Window_Processing.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitInfo_Short.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/band/UnitListScreen.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/band/WindowUnitList.h"
#include "screens/camp/CampfireManager.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/SelectUpgradeButton.h"
#include "screens/forge/UnitInfo_UnitUpgrade.h"
#include "screens/forge/UpgradeAble.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/map/ChapterGauge.h"
#include "screens/map/MapDragAndBG_HideSiteDetailInfo.h"
#include "screens/map/MapScreen.h"
#include "screens/map/MapView.h"
#include "screens/map/PanelSiteInfo.h"
#include "screens/map/SiteBGManager.h"
#include "screens/map/ViewAreaInMap.h"
#include "screens/map/ViewSiteInMap.h"
#include "screens/march/MarchManager.h"
#include "screens/resources/CheckPotion.h"
#include "screens/resources/GagueUserProperty.h"
#include "screens/resources/GoodsInfo.h"
#include "screens/resources/LabelCost.h"
#include "screens/resources/LabelUserProperty.h"
#include "screens/resources/OnOffAndHighlightButton.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/StoreMenu_Product.h"
#include "screens/stores/StoreMenu_Unit.h"
#include "screens/stores/Window_Store.h"

// Has to run before a layout that uses one of these names is built. A new window needs its header
// above and a line here.
void RegisterScreens()
{
    // The lines go by the alphabet of the texts, so a new one has its place and a double is easy
    // to spot.
    RegisterComponent<CampfireManager>("CampfireManager");
    RegisterComponent<ChapterGauge>("ChapterGauge");
    RegisterComponent<CheckPotion>("CheckPotion");
    RegisterComponent<EditPlayerUnit>("EditPlayerUnit");
    // Class, header and text share this spelling, and layouts have to use it letter by letter.
    RegisterComponent<GagueUserProperty>("GagueUserProperty");
    RegisterComponent<GameOverScreen>("GameOverScreen");
    // The one text here that differs from its class. Layouts say gameover_Clear, and the line is
    // sorted by that, after GameOverScreen.
    RegisterComponent<GameClearScreen>("gameover_Clear");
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
    // The developers' panel is registered like the rest, with no condition around it. Its
    // sInstance is filled by OnCreate, not by this line.
    RegisterComponent<Panel_BattleView>("Panel_BattleView");
    RegisterComponent<PlaceMenu>("PlaceMenu");
    RegisterComponent<ProductStoreMenu>("ProductStoreMenu");
    // The lists it shows are made of UIRelicInfo entries, which have their own line further down;
    // a layout with this window needs both.
    RegisterComponent<RelicManager>("RelicManager");
    RegisterComponent<RepairMenu>("RepairMenu");
    RegisterComponent<RestartInGame>("RestartInGame");
    // It works with UIRelic, UnitInfo_NameAndAddText and UnitDetailInfo, which have lines of their
    // own below, and with BattleSlotInfoAndAddText, which has none here.
    RegisterComponent<ResultAllGood>("ResultAllGood");
    // This class has no header of its own name above; it comes in with one of the others, as do
    // ViewSiteInfo, WindowAppellationList, WindowNoticeMainAchievement and
    // Window_MainAchievementInfo. Taking out an include can therefore break a line that doesn't
    // resemble it.
    RegisterComponent<SelectNextTargetSite>("SelectNextTargetSite");
    RegisterComponent<SelectUpgradeButton>("SelectUpgradeButton");
    RegisterComponent<SiteBGManager>("SiteBGManager");
    RegisterComponent<StoreMenu_Product>("StoreMenu_Product");
    RegisterComponent<StoreMenu_Unit>("StoreMenu_Unit");
    RegisterComponent<UIMainAchievement>("UIMainAchievement");
    RegisterComponent<UIRelic>("UIRelic");
    RegisterComponent<UIRelicInfo>("UIRelicInfo");
    RegisterComponent<UnitDetailInfo>("UnitDetailInfo");
    RegisterComponent<UnitInfo_NameAndAddText>("UnitInfo_NameAndAddText");
    RegisterComponent<UnitInfo_Short>("UnitInfo_Short");
    RegisterComponent<UnitInfo_UnitList>("UnitInfo_UnitList");
    RegisterComponent<UnitInfo_UnitPos>("UnitInfo_UnitPos");
    RegisterComponent<UnitInfo_UnitUpgrade>("UnitInfo_UnitUpgrade");
    RegisterComponent<UnitListScreen>("UnitListScreen");
    RegisterComponent<UnitPosScreen>("UnitPosScreen");
    RegisterComponent<UnitPosScreen_ManyUnit>("UnitPosScreen_ManyUnit");
    RegisterComponent<UpgradeAble>("UpgradeAble");
    RegisterComponent<UpgradeScreen>("UpgradeScreen");
    RegisterComponent<ViewAreaInMap>("ViewAreaInMap");
    RegisterComponent<ViewSiteInMap>("ViewSiteInMap");
    RegisterComponent<ViewSiteInfo>("ViewSiteInfo");
    RegisterComponent<WindowAchievement>("WindowAchievement");
    RegisterComponent<WindowAppellation>("WindowAppellation");
    RegisterComponent<WindowAppellationList>("WindowAppellationList");
    RegisterComponent<WindowBattleResult>("WindowBattleResult");
    // Options, which holds what such windows share, has no line of its own: its Describe is there
    // for windows to inherit.
    RegisterComponent<WindowConfig>("WindowConfig");
    RegisterComponent<WindowConfigSpeed>("WindowConfigSpeed");
    RegisterComponent<WindowConfig_InBattle>("WindowConfig_InBattle");
    RegisterComponent<WindowMainAchievement>("WindowMainAchievement");
    RegisterComponent<WindowNoticeAchievement>("WindowNoticeAchievement");
    RegisterComponent<WindowNoticeMainAchievement>("WindowNoticeMainAchievement");
    RegisterComponent<WindowNotice_Relic>("WindowNotice_Relic");
    RegisterComponent<WindowRelicInfo>("WindowRelicInfo");
    RegisterComponent<WindowScore>("WindowScore");
    RegisterComponent<WindowScorePlaying>("WindowScorePlaying");
    RegisterComponent<WindowSpeedCheck>("WindowSpeedCheck");
    RegisterComponent<WindowUnitList>("WindowUnitList");
    RegisterComponent<WindowUnlockRelic>("WindowUnlockRelic");
    RegisterComponent<Window_Autosave>("Window_Autosave");
    RegisterComponent<Window_MainAchievementInfo>("Window_MainAchievementInfo");
    RegisterComponent<Window_Processing>("Window_Processing");
    RegisterComponent<Window_Store>("Window_Store");
    // These two calls name no class and no text: what they register is decided where they are
    // defined. SafeModeProcess.h and MarchManager.h are included above, although neither of those
    // names is registered in a line here.
    RegisterSafeMode();
    RegisterMarch();
}
