#include "screens/map/MapLand.h"

#include "area/PlayData_Area.h"
#include "engine/core/Random.h"
#include "engine/draw/Batch.h"
#include "gamedata/OriginalGameData_Area.h"
#include "screens/map/MapRoads.h"

#include <algorithm>
#include <cmath>

static constexpr float kTile = 640; // of the ground; a stretch of the river is as high
static constexpr float kRiverWidth = 100;

// How near the middle of a river comes to a site, in x.
static float RoomBeside(const PlayData_Area& area, Vec2 river)
{
    constexpr float kBend = 27;
    float room = INFINITY;
    for (const auto& site : area.allSiteInAreaList)
    {
        const float middle = river.x - kBend * std::sin(2 * kPi * (site->y - river.y) / kTile);
        room = std::min(room, std::abs(site->x - middle));
    }
    return room;
}

void MapLand::Show(const PlayData_Area& area)
{
    const PlayData_SiteInArea& last = *area.mainRouteSiteList.back();
    Random random(static_cast<std::uint64_t>(std::abs(last.x * 100)) * 1000003 +
                  static_cast<std::uint64_t>(std::abs(last.y * 100)));
    const auto& places = area.originalGameData->default_siteBGs;
    ground = places.empty() ? "" : "pictures/map-" + places.front();
    if (ground.empty() || !HasPicture(ground))
        ground = "pictures/map-ground";
    groundStart = {random.Float(0, kTile), random.Float(0, kTile)};

    constexpr float kFirst = 150, kBeforeEnd = 60, kEnough = 42;
    constexpr int kMostTries = 60;
    hasRiver = last.x - kBeforeEnd > kFirst;
    float best = -1;
    for (int i = 0; hasRiver && i < kMostTries && best <= kEnough; ++i)
    {
        const Vec2 tried{random.Float(kFirst, last.x - kBeforeEnd), random.Float(0, kTile)};
        if (const float room = RoomBeside(area, tried); room > best)
        {
            best = room;
            river = tried;
        }
    }
}

void MapLand::Draw(Batch& batch, const Affine& place, float alpha)
{
    const Colour faded = Colour::white.WithAlpha(alpha);
    const Vec2 half = kCanvas / 2 / place.xx; // of what is seen
    const Vec2 low = (place.at.XY() / -place.xx) - half, high = low + half * 2;
    auto draw = [&](std::string_view picture, Vec2 at, Vec2 pictureSize) {
        batch.DrawPicture(FindPicture(picture).Centred(), place * Affine{1, 0, 0, 1, at}, faded, Colour::clear,
                          pictureSize);
    };

    const Colour paper = Colour::Parse("614d40")->WithAlpha(alpha);
    batch.DrawRectangle(place, low, high, paper, paper);
    draw("interface/map-light", light, {700, 700});
    auto firstTile = [](float start, float edge) { return start + std::floor((edge - start) / kTile) * kTile; };
    for (float x = firstTile(groundStart.x, low.x); x < high.x; x += kTile)
        for (float y = firstTile(groundStart.y, low.y); y < high.y; y += kTile)
            draw(ground, {x + kTile / 2, y + kTile / 2}, {kTile, kTile});
    for (float y = firstTile(river.y, low.y); hasRiver && y < high.y; y += kTile)
        draw("pictures/map-river", {river.x, y + kTile / 2}, {kRiverWidth, kTile});
    if (roads)
        roads->Draw(batch, place, alpha);
}
