#include "explore/ExploreScreen.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "explore/ExploreMenus.h"
#include "explore/ExploreScene.h"
#include "explore/Journey.h"
#include "explore/SiteMove.h"
#include "framework/TextInfo.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"
#include "runstate/StoryState.h"
#include "runstate/TutorialState.h"
#include "runstate/WeatherDeck.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitListScreen.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/map/MapScreen.h"

#include <algorithm>

// Layouts name widgets or their objects; all of them can be shown, hidden and faded.
static Object* ObjectOf(Object* object) { return object; }
static Object* ObjectOf(Widget* widget) { return widget ? widget->object : nullptr; }

template <class... Shown>
static void Hide(Shown*... shown)
{
    for (Object* object : {ObjectOf(shown)...})
        if (object)
            object->SetActive(false);
}

template <class... Shown>
static void Fade(float alpha, float seconds, float delay, Shown*... shown)
{
    for (Object* object : {ObjectOf(shown)...})
        if (object)
            TweenAlpha::Begin(*object, seconds, alpha, delay);
}

template <class... Shown>
static void Show(float alpha, Shown*... shown)
{
    for (Object* object : {ObjectOf(shown)...})
        if (object)
            object->SetActive(true);
    Fade(alpha, 0, 0, shown...);
}

static constexpr float kRoadClosed = 390, kRoadOpen = 1670; // how wide the map of the road is

static void OpenRoad(ExploreScene& scene, float width)
{
    if (Widget* road = scene.defaultScreen2 ? scene.defaultScreen2->Get<Widget>() : nullptr)
        road->SetWidth(width);
}

bool ExploreScreen::ShowChoiceOfBand()
{
    EditPlayerUnit* picker = EditPlayerUnit::sInstance;
    if (!scene || !picker)
        return false;
    if (ReadRun()->unitList.empty() && !picker->object->IsActive())
    {
        Show(1, scene->UI, scene->UI2, scene->defaultScreen1, scene->defaultScreen3);
        ExploreMenus(scene).ShowTab("band");
        SiteMove::ShowLand(Explore().currentSite->encounterID);
        picker->Start();
    }
    return IsChoosingBand();
}

bool ExploreScreen::IsChoosingBand()
{
    return IsShown<EditPlayerUnit>() || IsShown<UnitPosScreen>() || IsShown<UnitListScreen>();
}

void ExploreScreen::CancelFades()
{
    opening.Cancel();
    hiding.Cancel();
}

// ---- the march ---------------------------------------------------------------------------------------------------

void ExploreScreen::ShowMarch(bool tween)
{
    if (!scene)
        return;
    CancelFades();
    const float seconds = tween ? 0.5f : 0;
    if (tween && IsShown<MapScreen>() && !Explore().lockViewMapScreen)
        MapScreen::sInstance->FadeOut(seconds);
    ExploreMenus::HideStops();
    Show(0, scene->defaultScreen2);
    if (tween)
        Show(1, scene->onlyMovingBG);
    Fade(0, seconds, 0, scene->UI2, scene->defaultScreen_Button_Parent);
}

void ExploreScreen::ShowRoad()
{
    if (!scene)
        return;
    Show(1, scene->defaultScreen1);
    Fade(0, 0.9f, 0.8f, scene->defaultScreen1);
    Fade(1, 0.9f, 0.8f, scene->defaultScreen2);
    Hide(scene->defaultNoPlaceMenu);
    for (Label* info : scene->label_PlayInfoList)
        Fade(0, 0.2f, 0, info);
    opening = Tween(kRoadClosed, kRoadOpen, 0.5f, [this](float width) { OpenRoad(*scene, width); });
}

void ExploreScreen::ShowSite()
{
    if (!scene)
        return;
    Fade(1, 1.3f, 0, scene->defaultScreen1);
    Fade(0, 1.3f, 0, scene->defaultScreen2);
}

void ExploreScreen::HideRoad()
{
    if (!scene)
        return;
    CancelFades();
    OpenRoad(*scene, kRoadClosed);
    Hide(scene->defaultScreen2, scene->onlyMovingBG);
    Show(1, scene->defaultScreen1);
    Fade(0, 0, 0, scene->UI2, scene->defaultScreen_Button_Parent);
}

// ---- encounters --------------------------------------------------------------------------------------------------

void ExploreScreen::ShowBattle()
{
    if (!scene)
        return;
    HideTexts();
    CancelFades();
    ExploreMenus::HideStops();
    Hide(scene->defaultNoPlaceMenu, scene->onlyMovingBG);
    Fade(0, 1, 0, scene->UI, scene->defaultScreen1, scene->defaultScreen2, scene->defaultScreen3);
    if (!Tutorial().isInLessons())
        StoryShown().hideUITop = false;
    hiding = DelayedCall(
        1, [this] { Hide(scene->defaultScreen1, scene->defaultScreen2, scene->defaultScreen3, scene->UI2); });
}

void ExploreScreen::ShowStory(bool afterBattle)
{
    if (!scene)
        return;
    HideTexts();
    CancelFades();
    ExploreMenus::HideStops();
    if (Tutorial().tutorialIdx > TutorialState::kBattles)
        StoryShown().hideUITop = false;
    Show(afterBattle ? 0 : 1, scene->UI, scene->defaultScreen1, scene->defaultScreen3);
    if (afterBattle)
        Fade(1, 0.75f, 0, scene->UI, scene->defaultScreen1, scene->defaultScreen3);
    if (Explore().executeMoveEncounter())
        Fade(0, 0, 0, scene->UI2); // the march follows
    Hide(scene->defaultNoPlaceMenu);
}

void ExploreScreen::ShowReward()
{
    if (!scene)
        return;
    CancelFades();
    ExploreMenus::HideStops();
    Show(1, scene->UI, scene->defaultScreen1, scene->defaultScreen3, scene->onlyMovingBG);
}

void ExploreScreen::ShowWayBehind()
{
    if (!scene)
        return;
    ShowReward();
    Hide(scene->UI2);
    Show(1, scene->defaultScreen2);
    opening = Tween(kRoadClosed, kRoadOpen, 0.5f, [this](float width) { OpenRoad(*scene, width); });
}

void ExploreScreen::ShowStore()
{
    if (!scene)
        return;
    HideTexts();
    CancelFades();
    ExploreMenus::HideStops();
    Hide(scene->onlyMovingBG); // a reward may have lain over the store
    Show(1, scene->UI, scene->defaultScreen1, scene->defaultScreen3);
    if (!Explore().executeMoveEncounter() && scene->UI2)
    {
        scene->UI2->object->SetActive(true);
        Fade(1, 0.3f, 0, scene->UI2); // with the store
    }
    ExploreMenus(scene).ShowTab("store");
}

// ---- the camp ----------------------------------------------------------------------------------------------------

void ExploreScreen::ShowCamp()
{
    if (!scene)
        return;
    CancelFades();
    ExploreMenus::HideStops();
    OpenRoad(*scene, kRoadClosed);
    Show(1, scene->UI, scene->defaultScreen1, scene->defaultScreen3);
    Show(0, scene->UI2, scene->defaultScreen_Button_Parent);
    Hide(scene->defaultScreen2, scene->onlyMovingBG);
    ExploreMenus(scene).ShowTab("");
    const auto place = Explore().currentPlace;
    if (place && PlaceMenu::sInstance)
    {
        PlaceMenu::sInstance->Show(place);
        Show(0, PlaceMenu::sInstance->object);
    }
    else
        Show(0, scene->defaultNoPlaceMenu);
    if (EditPlayerUnit::sInstance && IsAtRunsFirstSite())
        EditPlayerUnit::sInstance->Start();
}

void ExploreScreen::FadeInCamp()
{
    if (!scene)
        return;
    const float seconds = Explore().currentPlace ? 0.5f : 0.3f;
    Fade(1, seconds, 0, scene->UI2, scene->defaultNoPlaceMenu, scene->defaultScreen_Button_Parent);
    if (PlaceMenu::sInstance)
        Fade(1, seconds, 0, PlaceMenu::sInstance->object);
    for (Label* info : scene->label_PlayInfoList)
        Fade(1, seconds, 0, info);
}

// ---- what follows the run by itself --------------------------------------------------------------------------------

void ExploreScreen::Refresh()
{
    if (!scene)
        return;
    RefreshNeedAndCanAlert();
    if (Explore().playing == Playing::Battle)
        ShowResourcesBesideBattle();
    RefreshUITop();
    RefreshRelicWeather();
    ExploreMenus(scene).RefreshTabs();
}

void ExploreScreen::RefreshNeedAndCanAlert()
{
    const bool somebodyLies = ReadRun()->IsNeedRevivalHeal();
    for (const auto& [sign, isShown] : {std::pair(scene->NeedRevival, somebodyLies),
                                        {scene->campSomebodyLies, somebodyLies},
                                        {scene->campAllStand, !somebodyLies}})
        if (sign)
            sign->SetActive(isShown);
}

// They go with the rest, unless something is told on the battlefield: it may ask for coins or give some.
void ExploreScreen::ShowResourcesBesideBattle()
{
    if (!StoryShown().isShown && !hiding.IsRunning())
        Hide(scene->UI);
    else if (StoryShown().isShown && (!scene->UI->object->IsActive() || scene->UI->Alpha() < 1))
        Show(1, scene->UI);
}

// A story may hide the resources, each with the chip that it lies on.
void ExploreScreen::RefreshUITop()
{
    const bool isShown = !StoryShown().hideUITop;
    for (Label* label : {scene->label_Gold, scene->label_Powder, scene->label_Potion})
        if (label)
            label->object->Parent()->SetActive(isShown);
    if (scene->sprite_GaugeFatigue)
        scene->sprite_GaugeFatigue->SetActive(isShown);
}

void ExploreScreen::RefreshRelicWeather()
{
    if (!scene->sprite_RelicWeather)
        return;
    const bool isHeld = Explore().relicWeatherTurn > 0;
    scene->sprite_RelicWeather->SetActive(isHeld);
    if (!isHeld)
        return;
    scene->label_RelicWeather->SetText(WeatherDeck::RelicText());
    if (Object* icon = scene->sprite_RelicWeather->Child("icon"))
        icon->Get<Sprite>()->SetPicture(Explore().relicWeatherIcon);
}

// ---- texts in the sky --------------------------------------------------------------------------------------------

static constexpr float kBelowResources = 243;

// High in the sky, above the counts of the followers
static void HangBelow(float top, TextInfo& info) { info.object->SetLocalY(top - info.label->PrintedSize().y / 2); }
static float Below(const TextInfo& info)
{
    constexpr float kGap = 7;
    return info.object->LocalPosition().y - info.label->PrintedSize().y / 2 - kGap;
}

// With a dark edge from the beginning
static void Write(TextInfo& info, int size, const std::string& text, Colour ink, float comes, float stays)
{
    constexpr float kGoes = 0.5f, kAtOnce = 0.01f;
    info.ShowText(size, text, ink, comes, stays, kGoes, 0, kAtOnce, 0);
}

TextInfo* ExploreScreen::ShowText(const std::string& text, float y)
{
    constexpr Colour kCream{0.93f, 0.85f, 0.7f};
    TextInfo* info = scene ? TextInfo::PutBelow(scene->defaultScreen1->object, {0, y}, "SkyText") : nullptr;
    if (info)
        Write(*info, 24, text, kCream, 0.2f, 2.75f);
    return info;
}

// Who is gone can be read until the new site comes into view: the map still covers the first moment, and the sky's
// other texts fade when the band sets out.
void ExploreScreen::ShowDeaths(const std::string& text, bool leaversFollow)
{
    constexpr float kUntilNewSite = 3.4f, kWhileOthersLeave = 1.4f;
    TextInfo* info = ShowText(text, 0);
    if (!info)
        return;
    HangBelow(kBelowResources, *info);
    belowDeaths = Below(*info);
    info->SetTime(kUntilNewSite + (leaversFollow ? kWhileOthersLeave : 0));
    info->object->SetParent(scene->defaultScreen3->object, true);
}

void ExploreScreen::ShowLeavers(const std::string& text, bool followsDeaths)
{
    if (TextInfo* info = ShowText(text, 0))
        HangBelow(followsDeaths ? belowDeaths : kBelowResources, *info);
}

void ExploreScreen::ShowPlaceText(const std::string& text)
{
    constexpr Colour kGold{1, 0.77f, 0.4f};
    TextInfo* info = ShowText(text, 0);
    if (info)
    {
        Write(*info, 28, text, kGold, 0.8f, 1.8f);
        HangBelow(kBelowResources, *info);
    }
    placeTextInfo = info;
}

void ExploreScreen::ShowCampText(const std::string& text)
{
    TextInfo* info = ShowText(text, 0);
    textInfoCampingStartText = info;
    if (!info)
        return;
    float top = kBelowResources;
    if (placeTextInfo)
    {
        top = Below(*placeTextInfo);
        placeTextInfo->SetCurrentTime(placeTextInfo->fiTime);
        placeTextInfo->SetTime(info->fiTime + info->time);
    }
    HangBelow(top, *info);
}

void ExploreScreen::HideTexts()
{
    for (Ref<TextInfo>* info : {&placeTextInfo, &textInfoCampingStartText})
        if (*info)
            (*info)->Despawn();
}
