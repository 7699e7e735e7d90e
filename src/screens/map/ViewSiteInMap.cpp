#include "screens/map/ViewSiteInMap.h"

#include "area/PlayData_Area.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "runstate/ExploreState.h"
#include "screens/MapViews.h"
#include "screens/map/MapLooks.h"
#include "screens/map/MapScreen.h"

#include <algorithm>
#include <cmath>
#include <limits>

void ViewSiteInMap::Init(PlayData_SiteInArea& site, Object& names)
{
    data = &site;
    object->SetName(site.siteID.empty() ? "site" : site.siteID);
    object->SetLocalPosition({site.x, site.y});
    label_Text->object->SetParent(&names);
    Refresh();
}

void ViewSiteInMap::OnDestroy()
{
    if (label_Text)
        label_Text->object->Destroy();
}

// What a story has done may show in it.
void ViewSiteInMap::AskForRow() const
{
    if (!data->siteID.empty())
        data->CheckAndRefreshSiteInfoData();
}

bool ViewSiteInMap::CheckAndRefresh()
{
    if (!data)
        return false;
    AskForRow();
    const bool isOther = SiteInfoOf(*data) != shownRow;
    if (isOther)
        Refresh();
    if (showsDeveloperTexts || label_DebugText->object->IsActive())
        ShowDeveloperText(); // what waits there changes on the way
    return isOther;
}

void ViewSiteInMap::ShowDeveloperText() const
{
    label_DebugText->object->SetActive(showsDeveloperTexts);
    std::string text = DeveloperTextOf(*data);
    if (data->originalInfoGameData)
        text += Format("\n{0}\n familiar : {1}\n named : {2}", shownRow->id, shownRow->familiarMark,
                       shownRow->namedandbossMark);
    const char* colour = shownRow->familiarMark ? "[ffff00]" : shownRow->namedandbossMark ? "[ff0000]" : "";
    label_DebugText->SetText(colour + text);
}

void ViewSiteInMap::Refresh()
{
    if (!data)
        return;
    AskForRow();
    shownRow = SiteInfoOf(*data);
    const SiteLook look = LookOf(*data);
    ShowDisc(*shownRow);
    ShowSiteMarks(*shownRow, mark, mark2, questmark);
    const bool isOver = look.isPassedBy || look.isVisited;
    for (Sprite* each : {mark, mark2, questmark})
        each->SetAlpha(isOver ? 0.5f : 1);
    ShowName(*shownRow, look);
    mainSprite->SetAlpha(look.isPassedBy ? 0.45f : 1);
    if (auto* select = sprite->object->Get<SelectNextTargetSite>())
        select->SetEnabled(data->state == ePlayDataSiteInAreaState::BEFORE);
}

void ViewSiteInMap::ShowDisc(const OriginalGameData_SiteInfo& info) const
{
    const SiteLook look = LookOf(*data);
    const std::string& sign = SignOf(*data, info);
    sprite->SetNormalPicture(look.disc);
    sprite->object->Get<Sprite>()->SetOwnSize({look.discSize, look.discSize});
    sprite->object->SetActive(!sign.empty());
    Object& icon = *sprite->object->Child("icon");
    icon.SetActive(look.signSize > 0);
    auto& drawn = *icon.Get<Sprite>();
    drawn.SetPicture(sign);
    drawn.SetOwnSize({look.signSize, look.signSize});
    drawn.SetFlat(Colour::Parse(look.signColour));
}

// A faint name has no outline, through which one would see its letters.
void ViewSiteInMap::ShowName(const OriginalGameData_SiteInfo& info, const SiteLook& look) const
{
    const bool isFaint = look.isPassedBy || look.isVisited;
    constexpr float kOutline = 1.5f;
    const bool hasSign = !SignOf(*data, info).empty();
    label_Text->SetText(hasSign ? GameDataManager::Instance().CheckAndSetLanguageStr(info.text) : "");
    label_Text->SetAlpha(isFaint ? 0.4f : 1);
    label_Text->SetOutline(isFaint ? 0 : kOutline, *Colour::Parse("0c0b10"));
    label_Text->object->SetLocalPosition({data->x, data->y + static_cast<float>(info.test_posy)});
}

static float Overlap(Vec2 place, Vec2 size, Vec2 otherPlace, Vec2 otherSize)
{
    const Vec2 both = (size + otherSize) / 2, apart = place - otherPlace;
    return std::max(both.x - std::abs(apart.x), 0.0f) * std::max(both.y - std::abs(apart.y), 0.0f);
}

// A name that the edge of the screen would cut moves inwards, where its site is seen.
static Vec2 InSight(Vec2 place, float half, Vec2 site, const Object& map)
{
    constexpr float kEdge = kCanvas.x / 2 - 6;
    const float middle = map.ToWorld(Vec2{}).x, scale = map.ToWorld(Vec2{1, 0}).x - middle;
    const float left = (-kEdge - middle) / scale, right = (kEdge - middle) / scale;
    if (site.x > left && site.x < right && right - left > 2 * half)
        place.x = std::clamp(place.x, left + half, right - half);
    return place;
}

// How much of others a name would cover there. Two that stand too close in a line read as one, and what stands right
// below or above a disc reads as its name.
float ViewSiteInMap::OverlapAt(Vec2 place, const std::vector<ViewSiteInMap*>& sites,
                               const std::vector<ViewSiteInMap*>& placed) const
{
    constexpr float kApart = 10, kReadsAsIts = 34, kCovered = 2; // worse than a name that is read wrongly
    constexpr float kMayTouch = 6;                               // its own disc
    constexpr Vec2 kFlag{-8, 46}, kFlagSize{44, 88};             // from the middle of the disc
    const Vec2 size = label_Text->PrintedSize();
    float covered = 0, misread = 0;
    for (const Vec2 band : PlacesOfBand())
        covered += Overlap(place, size, band + kFlag, kFlagSize);
    for (const ViewSiteInMap* other : sites)
    {
        const float across = 2 * LookOf(*other->data).radius;
        const Vec2 disc{other->data->x, other->data->y};
        const float seen = other == this ? across - 2 * kMayTouch : across;
        covered += Overlap(place, size, disc, {seen, seen});
        if (other != this)
            misread += Overlap(place, size, disc, {across, across + 2 * kReadsAsIts});
    }
    for (const ViewSiteInMap* other : placed)
        if (other != this && !other->label_Text->Text().empty())
            covered += Overlap(place, size + Vec2{kApart, 0}, other->label_Text->object->LocalPosition().XY(),
                               other->label_Text->PrintedSize() + Vec2{kApart, 0});
    return kCovered * covered + misread;
}

void ViewSiteInMap::KeepNameClear(const std::vector<ViewSiteInMap*>& sites,
                                  const std::vector<ViewSiteInMap*>& placed) const
{
    if (!data || label_Text->Text().empty())
        return;
    constexpr float kBeside = 36, kFurther = 1.4f, kNearIsBetter = 60, kAcceptable = 300;
    const Vec2 disc{data->x, data->y};
    const float y = static_cast<float>(shownRow->test_posy), half = label_Text->PrintedSize().x / 2;
    float least = std::numeric_limits<float>::max();
    bool isInSight = true;
    const auto tryAt = [&](Vec2 way, float cost) {
        const Vec2 place = isInSight ? InSight(disc + way, half, disc, *label_Text->object->Parent()) : disc + way;
        if (const float area = cost + OverlapAt(place, sites, placed); area < least)
        {
            least = area;
            label_Text->object->SetLocalPosition(place);
        }
    };
    const auto tryRows = [&](float above, float cost) {
        for (const float share : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
            for (const Vec2 way : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{1, -1}, Vec2{-1, -1}})
                tryAt({way.x * share * half, way.y * above}, cost);
    };
    const auto tryAll = [&] {
        tryRows(y, 0);
        for (const float side : {1.0f, -1.0f})
            tryAt({side * (kBeside + half), 0}, 0);
        tryRows(y * kFurther, kNearIsBetter);
    };
    tryAll();
    isInSight = Explore().moving2(); // else it can be read when the player moves the map
    if (least > kAcceptable && !isInSight)
        tryAll();
}

void ShowSiteMarks(const OriginalGameData_SiteInfo& info, Sprite* familiar, Sprite* named, Sprite* quest)
{
    const bool isEnglish = GameDataManager::Instance().selectLanguage == eLanguages::ENGLISH;
    familiar->object->SetActive(info.familiarMark);
    named->object->SetActive(info.namedandbossMark);
    quest->object->SetActive(info.text_questMark || (isEnglish && info.text_questMark_onlyEnglish));
}

void ViewSiteInMap::viewGlow(bool on) const { sprite_glow->object->SetActive(on); }
void ViewSiteInMap::viewSelected(bool on) const { sprite_selected->object->SetActive(on); }

void ViewSiteInMap::SetAlpha(float alpha) const
{
    mainSprite->SetAlpha(alpha);
    label_Text->SetAlpha(alpha);
}

void ViewSiteInMap::Describe(TypeBuilder<ViewSiteInMap>& type)
{
    FIELDS(type, mainSprite, sprite, sprite_glow, sprite_selected, mark, mark2, questmark, label_Text, label_DebugText);
}

// ---- clicks ------------------------------------------------------------------------------------------------------

void SelectNextTargetSite::OnClick()
{
    PlayData_SiteInArea* site = object->GetInParents<ViewSiteInMap>()->Site();
    if (site && site->state == ePlayDataSiteInAreaState::BEFORE)
        OnClickTarget(*site);
}

void SelectNextTargetSite::Describe(TypeBuilder<SelectNextTargetSite>& type) { HANDLERS(type, OnClick); }

void ViewSiteInfo::OnClick()
{
    if (MapScreen::sInstance && MapScreen::sInstance->object->IsActive())
        MapScreen::sInstance->ShowSiteInfoDetail(*object->GetInParents<ViewSiteInMap>());
}

void ViewSiteInfo::Describe(TypeBuilder<ViewSiteInfo>& type) { type.Handler("OnClick", &ViewSiteInfo::OnClick); }
