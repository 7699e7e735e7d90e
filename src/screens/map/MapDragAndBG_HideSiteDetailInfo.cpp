#include "screens/map/MapDragAndBG_HideSiteDetailInfo.h"

#include "area/PlayData_SiteInArea.h"
#include "engine/core/Type.h"
#include "screens/map/MapScreen.h"
#include "screens/map/MapView.h"

#include <algorithm>

void MapDragAndBG_HideSiteDetailInfo::OnCreate()
{
    horizontal = vertical = true;
    content = MapScreen::sInstance->mapView->object;
    place = content->LocalPosition();
    ScrollView::OnCreate();
    OnClick([] {
        MapScreen::sInstance->HideSiteInfoDetail();
        MapScreen::sInstance->OnClick_OtherAreaSelectSite();
    });
    OnPress([this](bool down, const Pointer&) {
        if (down)
            moving.Cancel();
    });
}

// Round the sites there is land enough to bring the outermost ones near the middle.
ScrollView::Bounds MapDragAndBG_HideSiteDetailInfo::ContentBounds() const
{
    const MapView::Bounds sites = MapView::BoundsOfSites();
    const Vec2 window = object->Get<Widget>()->Size();
    const float scale = content->LocalScale().x;
    const Vec2 middle = (sites.low + sites.high) / 2 * scale + place.XY(), span = sites.high - sites.low;
    const Vec2 half =
        Vec2{std::max(span.x + 300, window.x / scale + 100), std::max(span.y + 400, window.y / scale + 200)} *
        (scale / 2);
    return {middle - half, middle + half};
}

void MapDragAndBG_HideSiteDetailInfo::MoveMapCamera(const PlayData_SiteInArea& target, float moveTime)
{
    constexpr float kSpeed = 400, kShortest = 0.3f, kLongest = 3;
    moving.Cancel();
    const float scale = content->LocalScale().x;
    const Vec2 from = offset;
    MoveTo({target.x * scale + place.x, -target.y * scale - place.y});
    const Vec2 goal = offset; // as far as the map reaches
    if (moveTime < 0)
        moveTime = Clamp((goal - from).Length() / kSpeed, kShortest, kLongest);
    if (moveTime <= 0)
        return;
    MoveTo(from);
    moving =
        Tween(0, 1, moveTime, [this, from, goal](float share) { MoveTo(Lerp(from, goal, share)); }, {.owner = object});
}

void MapDragAndBG_HideSiteDetailInfo::Describe(TypeBuilder<MapDragAndBG_HideSiteDetailInfo>& type)
{
    DescribeScrolling(type);
}
