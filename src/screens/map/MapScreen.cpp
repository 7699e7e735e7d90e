#include "screens/map/MapScreen.h"

#include "area/PlayData_Area.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "persistence/AchievementManager.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "runstate/WeatherDeck.h"
#include "screens/RelicManager.h"
#include "screens/WindowScorePlaying.h"
#include "screens/map/ChapterGauge.h"
#include "screens/map/MapDragAndBG_HideSiteDetailInfo.h"
#include "screens/map/MapLooks.h"
#include "screens/map/MapView.h"
#include "screens/map/PanelSiteInfo.h"
#include "screens/map/ViewAreaInMap.h"
#include "screens/map/ViewSiteInMap.h"
#include "screens/stores/StoreMenu.h"

#include <algorithm>

static const GameDataManager& Tables() { return GameDataManager::Instance(); }

// What follows a store comes before the march.
static bool IsStoreInTheWay() { return StoreMenu::shown && StoreMenu::shown->LeadsOn(); }

static bool IsEndOfArea() { return Explore().currentSite && !Explore().currentSite->nextSite; }

// Nothing is told of sites while the story is about to go on.
static bool IsStoryBusy() { return StoryShown().isShown && StoryShown().isWaiting; }

void MapScreen::OnCreate()
{
    promptPlace = labelFatigueSkill->object->LocalPosition();
    moveButtonX = moveButton->LocalPosition().x;
}

MapScreen::~MapScreen()
{
    if (sInstance == this)
        sInstance = nullptr;
}

void MapScreen::Hide()
{
    if (!fading.IsRunning())
        object->SetActive(false);
}

void MapScreen::FadeOut(float seconds)
{
    TweenAlpha::Begin(*object, seconds, 0);
    fading = DelayedCall(seconds, [this] { object->SetActive(false); }, {.owner = object});
}

void MapScreen::Show()
{
    fading.Cancel();
    object->SetActive(true);
    TweenAlpha::Begin(*object, 0, 1);
    prevChapter.reset();
    ShowSiteShortInfo(nullptr);
    relicManager->object->SetActive(false);
    ShowMoveButton();
    labelNoSelectTarget->SetText(Tables().GetText("text_mapScreen_needSelectSite"));
    ShowFatigueSkill();
    const auto& chapter = Explore().currentChapter;
    const std::string symbol = chapter ? chapter->mapscreen_viewsymbol : "";
    spriteAreaSymbol->SetActive(!symbol.empty());
    spriteAreaSymbol->Child("icon")->Get<Sprite>()->SetPicture(symbol);
    playHistory_NewMark->SetActive(AchievementManager::Instance().IsUpdateProcessMainAchievement());
    Update();
}

void MapScreen::ShowMoveButton()
{
    const bool isEnd = IsEndOfArea(), isBlocked = IsStoreInTheWay();
    label_MoveButton->SetText(isBlocked ? Tables().GetText("text_map_movebutton_store")
                              : isEnd   ? Tables().GetText("text_map_movebutton_end")
                                        : Tables().GetText("text_map_movebutton"));
    label_MoveButton->SetAlpha(isBlocked ? 0.6f : 1);
    moveButtonSprite->SetTint(isBlocked ? color_MoveDisableButton : isEnd ? color_NextAreaButton : color_MoveButton);
    ShowNextAreas(isEnd && !isBlocked);
}

void MapScreen::ShowNextAreas(bool isEnd)
{
    constexpr float kBehind = 85, kBeside = 68;
    nextArea_Up->Init(isEnd ? Explore().nextArea1 : nullptr);
    nextArea_Down->Init(isEnd ? Explore().nextArea2 : nullptr);
    if (!isEnd)
        return;
    const PlayData_SiteInArea& last = *Explore().currentSite;
    nextArea_Up->object->SetLocalPosition({last.x + kBehind, last.y + kBeside});
    nextArea_Down->object->SetLocalPosition({last.x + kBehind, last.y - kBeside});
}

// One of the band who slows it down on every march is named.
void MapScreen::ShowFatigueSkill()
{
    constexpr float kLine = 35;
    const auto& party = Run().unitList;
    const auto slow = std::ranges::find_if(party, [](const auto& unit) { return unit->nextStage_addFatigue() != 0; });
    const bool isShown = slow != party.end() && !StoryShown().isShown;
    labelFatigueSkill->SetText(isShown ? Tables().CheckAndSetLanguageStr((*slow)->originalGameData->abilityText2) : "");
    labelFatigueSkill->object->SetActive(isShown);
    labelNoSelectTarget->object->SetLocalPosition(promptPlace + Vec3{0, isShown ? kLine : 0});
}

// ---- each frame --------------------------------------------------------------------------------------------------

void MapScreen::Update()
{
    if (!UserDataManager::sInstance || !Explore().currentArea)
        return;
    if (panelSiteInfo->object->IsActiveSelf() && !selectedViewSiteInfo)
        HideSiteInfoDetail(); // it was a site of another map
    ShowButtons();
    ShowChapter();
    if (Explore().currentSite)
        ShowPrompts();
}

void MapScreen::ShowButtons()
{
    const bool isStory = StoryShown().isShown, isList = relicManager->object->IsActiveSelf();
    const int relics = Run().GetAllRelicCount(false);
    moveButton->SetActive(!isStory && !isList);
    backButton->SetActive(!isStory);
    relicButton->SetActive(!isStory && !isList && relics > 0);
    playHistoryButton->SetActive(!isStory);
    if (IsShown<WindowScorePlaying>()) // the player sees the news
        playHistory_NewMark->SetActive(false);
    if (isStory || isList)
        return;
    label_RelicCount->SetText(ToText(relics));
    newRelic->SetActive(Run().GetNewRelic());
    recommandRelic->SetActive(Run().GetRecommandRelic());
    moveButton->SetLocalX(relics > 0 ? moveButtonX : 0);
}

void MapScreen::ShowChapter()
{
    const int chapter = Run().chapter;
    if (prevChapter == chapter || !Explore().currentChapter)
        return;
    prevChapter = chapter;
    gauge_Chapter->Show(chapter, Run().maxChapter());
    labelChapter->SetText(Format(Tables().GetText("text_map_chapter"), chapter));
    labelMapDesc->SetText(Tables().CheckAndSetLanguageStr(Explore().currentChapter->desc_mapscreen));
}

void MapScreen::ShowPrompts()
{
    const ExploreState& now = Explore();
    const bool isStory = StoryShown().isShown, isEnd = IsEndOfArea();
    const bool offersAreas = now.nextArea1 || now.nextArea2;
    const bool canMarch = !isStory && !isEnd && !IsStoreInTheWay(), hasToChoose = canMarch && !now.ChosenWay();
    labelNoSelectTarget->object->SetActive(hasToChoose);
    moveButton->Get<Widget>()->SetAlpha(hasToChoose ? 0.5f : 1);
    labelFoodInfo->SetActive(canMarch && now.ChosenWay());
    labelNoSelectArea->SetActive(!isStory && isEnd && offersAreas && !now.selectNextArea);
    if (isStory)
        labelFatigueSkill->object->SetActive(false);
}

// ---- buttons -----------------------------------------------------------------------------------------------------

void MapScreen::Onclick_Move()
{
    RunHostNow().TutorialEvent(eTutorialEvent::TouchOfMapButton);
    if (IsStoreInTheWay())
        return;
    HideSiteInfoDetail();
    RunHostNow().OnClickNext(false);
}

void MapScreen::OnClick_Back()
{
    RunHostNow().PlaySound(Run().playerData->sound_ui_openMenu);
    if (relicManager->object->IsActive())
        relicManager->object->SetActive(false); // what is new in it stays new
    else
        RunHostNow().OnclickMenu_Default();
}

bool MapScreen::OnBackKey()
{
    if (StoryShown().isShown)
        return false;
    OnClick_Back();
    return true;
}

void MapScreen::OnClick_ViewRelicList()
{
    PlayClickSound();
    relicManager->Show();
}

void MapScreen::OffViewRelicList() { relicManager->Hide(); }

static void Tell(const std::string& text)
{
    if (text.empty())
        return;
    PlayClickSound();
    WindowMessageBox::sInstance->Show(text);
    WindowMessageBox::sInstance->AllowEscapeButton();
}

void MapScreen::OnClick_RelicInfo() { ::Tell(WeatherDeck::RelicDescription()); }

void MapScreen::OnClick_AreaSymbol()
{
    if (Explore().currentChapter)
        ::Tell(Tables().CheckAndSetLanguageStr(Explore().currentChapter->touch_mapscreen_viewsymbol_text));
}

// ---- what is known of a site -------------------------------------------------------------------------------------

static const std::string& DescriptionOf(const PlayData_SiteInArea& site, const OriginalGameData_SiteInfo& info)
{
    using enum ePlayDataSiteInAreaState;
    switch (site.state)
    {
    case PREVIEW:
        return info.desc_preview;
    case COMPLETE:
        return site.success ? info.desc_success : info.desc_fail;
    case PREVIEWSKIP:
        return info.desc_skipPreview;
    case BEFORESKIP:
        return info.desc_skipBefore;
    default:
        return info.desc_before;
    }
}

void MapScreen::ShowSiteInfoDetail(ViewSiteInMap& icon)
{
    const bool wasShown = selectedViewSiteInfo == icon.Site();
    ShowSiteShortInfo(nullptr);
    if (wasShown || !icon.Site())
        return;
    selectedViewSiteInfo = icon.Site();
    icon.viewSelected(true);
    const PlayData_SiteInArea& site = *icon.Site();
    std::string text = Tables().CheckAndSetLanguageStr(DescriptionOf(site, *SiteInfoOf(site)));
    if (const std::string forDevelopers = DeveloperTextOf(site); !forDevelopers.empty())
        text += "\n" + forDevelopers;
    if (text.empty() || IsStoryBusy())
        return;
    panelSiteInfo->Show(site, text);
    constexpr float kAbovePanel = 150; // with its ring
    if (icon.object->Position().y < panelSiteInfo->object->Position().y + kAbovePanel)
        MapViewPanel->MoveMapCamera(site, 0.3f);
}

void MapScreen::HideSiteInfoDetail()
{
    panelSiteInfo->object->SetActive(false);
    if (const ViewSiteInMap* icon = mapView->GetViewSiteInMap(selectedViewSiteInfo))
        icon->viewSelected(false);
    selectedViewSiteInfo = nullptr;
}

void MapScreen::ShowSiteShortInfo(ViewSiteInMap* icon)
{
    const bool wasSelected = icon && selectedViewSiteInfo == icon->Site();
    selectedViewSiteShortInfo->SetActive(false);
    HideSiteInfoDetail();
    if (!icon || !icon->Site() || wasSelected || IsStoryBusy())
        return;
    selectedViewSiteInfo = icon->Site();
    const std::string& words = SiteInfoOf(*icon->Site())->desc_short;
    label_SelectedViewSiteShortInfo->SetText(Tables().CheckAndSetLanguageStr(words) +
                                             (words.empty() ? "   " : "       "));
    selectedViewSiteShortInfo->SetLocalPosition(icon->object->LocalPosition());
    selectedViewSiteShortInfo->SetActive(true);
}

// ---- what the rules tell -----------------------------------------------------------------------------------------

void MapScreen::SetUnitPos()
{
    if (Explore().currentSite && object->IsActive())
        MapViewPanel->MoveMapCamera(*Explore().currentSite, 0);
}

void MapScreen::HighlightSite(const std::vector<PlayData_SiteInArea*>& list, bool highlight)
{
    for (const PlayData_SiteInArea* site : list)
        mapView->ViewHighlight(*site, highlight);
}

void MapScreen::ResetHighlightSite() { mapView->AllResetHighLight(); }

void MapScreen::MoveMapCamera(PlayData_SiteInArea& target, float moveTime)
{
    if (object->IsActive())
        MapViewPanel->MoveMapCamera(target, moveTime);
}

void MapScreen::LockMapPos(bool lock) { MapViewPanel->SetEnabled(!lock); }

void MapScreen::ViewUnderStory(bool view)
{
    if (view)
    {
        Show();
        mapView->RefreshSiteIconAndLineAndMyPos(false);
        SetUnitPos();
    }
    else if (!Explore().moving())
        Hide();
}

void MapScreen::Describe(TypeBuilder<MapScreen>& type)
{
    FIELDS(type, moveButton, moveButtonSprite, backButton, relicButton, playHistoryButton, playHistory_NewMark,
           label_RelicCount, newRelic, recommandRelic, label_MoveButton, labelFoodInfo, labelNoSelectTarget,
           labelNoSelectArea, labelFatigueSkill, labelChapter, labelMapDesc, gauge_Chapter, spriteAreaSymbol, mapView,
           MapViewPanel, relicManager, nextArea_Up, nextArea_Down, panelSiteInfo, selectedViewSiteShortInfo,
           label_SelectedViewSiteShortInfo, color_MoveDisableButton, color_MoveButton, color_NextAreaButton);
    HANDLERS(type, Onclick_Move, OnClick_Back, OnClick_ViewRelicList, OnClick_RelicInfo, OnClick_AreaSymbol,
             OnClick_OtherAreaSelectSite);
}
