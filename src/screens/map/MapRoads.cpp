#include "screens/map/MapRoads.h"

#include "area/PlayData_Area.h"
#include "engine/core/Type.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Spline.h"
#include "screens/map/MapLooks.h"

#include <algorithm>

static constexpr int kRoadLayer = 24;          // that no other camera sees
static constexpr float kPictureScale = 1.5f;   // units of the screen for one of the map
static constexpr float kMargin = 20;           // roads bend out beyond the sites
static constexpr float kMostPixels = 4096;     // of its longer side
static constexpr float kGapBeforeSite = 4;     // between a road's end and the disc of the site
static constexpr float kPassedByAlpha = 0.45f; // of ways not taken

MapRoads& MapRoads::Create()
{
    auto& roads = Object::Create("roads of the map")->Add<MapRoads>();
    roads.camera = &Object::Create("camera", roads.object)->Add<Camera>();
    roads.camera->layers = 1u << kRoadLayer;
    roads.camera->everyFrame = false;
    return roads;
}

SplineRibbon& MapRoads::OpenRibbon(std::size_t place)
{
    if (place == roads.size())
    {
        Object* made = Object::Create("road", object);
        made->layer = kRoadLayer;
        roads.push_back({0, &made->Add<SplineRibbon>()});
    }
    return *roads[place].ribbon;
}

static float RadiusOf(const PlayData_SiteInArea* site) { return site ? LookOf(*site).radius : 0; }

static void Dress(SplineRibbon& ribbon, RoadLook look)
{
    ribbon.picture = look == RoadLook::Walked ? "route-line"
                     : look == RoadLook::Open ? "route-dash"
                                              : "route-dash-seen";
    ribbon.spacing = look == RoadLook::Walked ? 0 : look == RoadLook::Open ? 12.6f : 10; // a walked one is a strip
    ribbon.width = 9 / kPictureScale;
    ribbon.SetSortingOrder(look == RoadLook::Walked);
    ribbon.colour = Colour::white.WithAlpha(look == RoadLook::PassedBy ? kPassedByAlpha : 1);
}

// The points between the ends lie about at random. Where they crowd, the road would double back in a spike: each has to
// lead on.
static std::vector<Vec2> WithoutSpikes(const std::vector<Vec2>& points)
{
    constexpr float kLeastWay = 18;
    if (points.size() < 3)
        return points;
    const Vec2 start = points.front(), end = points.back(), ahead = (end - start).Normalized();
    const float length = (end - start).Length();
    std::vector<Vec2> road = {start};
    float reached = 0;
    for (std::size_t i = 1; i + 1 < points.size(); ++i)
    {
        const Vec2 from = points[i] - start;
        const float way = from.x * ahead.x + from.y * ahead.y;
        if (way < reached + kLeastWay || way > length - kLeastWay)
            continue;
        road.push_back(points[i]);
        reached = way;
    }
    road.push_back(end);
    return road;
}

void MapRoads::Show(const PlayData_Area& area)
{
    std::size_t count = 0;
    Vec2 low{1e9f, 1e9f}, high = -low;
    for (const RouteLine& line : area.layout.lines)
    {
        SplineRibbon& ribbon = OpenRibbon(count);
        roads[count++].site = line.site;
        const RoadLook look = LookOf(area, line);
        std::vector<SplinePoint> points;
        for (Vec2 at : WithoutSpikes(line.points))
        {
            SplinePoint& point = points.emplace_back();
            point.position = at;
            point.size = look == RoadLook::Walked ? 1 : 1 / kPictureScale; // single marks keep their own size
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
        ribbon.SetPoints(std::move(points));
        Dress(ribbon, look);
        const float length = std::max(ribbon.Length(), 1.0f);
        ribbon.clipFrom = (RadiusOf(SourceOf(area, line)) + kGapBeforeSite) / length;
        ribbon.clipTo = 1 - (RadiusOf(area.FindSite(line.site)) + kGapBeforeSite) / length;
    }
    for (std::size_t i = 0; i < roads.size(); ++i)
        roads[i].ribbon->object->SetActive(i < count);
    if (count > 0)
        FitPicture(low, high);
    camera->Redraw();
}

void MapRoads::ShowAround(const PlayData_Area& area, const PlayData_SiteInArea* site)
{
    Show(area);
    for (std::size_t i = 0; i < area.layout.lines.size(); ++i)
    {
        const RouteLine& line = area.layout.lines[i];
        const PlayData_SiteInArea *to = area.FindSite(line.site), *from = SourceOf(area, line);
        SplineRibbon& ribbon = *roads[i].ribbon;
        const bool comesHere = to == site && from && from->state == ePlayDataSiteInAreaState::COMPLETE;
        const bool isBetween = IsNextTo(site, from) && IsNextTo(site, to);
        ribbon.object->SetActive(site && (comesHere || from == site || isBetween));
        if (comesHere)
            ribbon.clipFrom = 0.5f;
        else if (isBetween)
            ribbon.clipTo = 0.5f;
    }
}

void MapRoads::FitPicture(Vec2 low, Vec2 high)
{
    const Vec2 wanted = high - low + Vec2{2 * kMargin, 2 * kMargin};
    middle = (low + high) / 2;
    camera->object->SetLocalPosition(middle);
    if (picture && wanted == size)
        return;
    size = wanted;
    const float longest = std::max(size.x, size.y) * kPictureScale * TheAtlas().PixelsPerUnit();
    picture = RenderTexture::Create(size * (kPictureScale * std::min(1.0f, kMostPixels / longest)));
    camera->target = picture;
    camera->size = size.y / 2;
}

void MapRoads::OnDisable() { camera->target = picture = nullptr; }

void MapRoads::Draw(Batch& batch, const Affine& map, float alpha) const
{
    if (picture)
        batch.DrawPicture(picture->Shown(), map * Affine{1, 0, 0, 1, middle}, Colour::white.WithAlpha(alpha),
                          Colour::clear, size);
}

const SplineRibbon* MapRoads::RoadTo(const PlayData_SiteInArea& site, Vec2 from) const
{
    for (const Road& road : roads)
        if (road.site == site.uniqueInstanceID && road.ribbon->object->IsActiveSelf() &&
            (road.ribbon->Points().front().position.XY() - from).Length() < 1)
            return road.ribbon;
    return nullptr;
}
