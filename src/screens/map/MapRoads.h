#pragma once

#include "engine/core/Component.h"
#include "engine/core/Vector.h"

#include <memory>
#include <vector>

class Batch;
class Camera;
class PlayData_Area;
class PlayData_SiteInArea;
class RenderTexture;
class SplineRibbon;
struct RouteLine;

// The roads of the drawn map. They are many small marks, and the map is dragged: a camera of their own draws them into
// one picture when something has changed.
class MapRoads : public Component
{
public:
    static MapRoads& Create(); // beside the interface; whoever shows it switches it on and destroys it

    void Show(const PlayData_Area& area);
    void ShowAround(const PlayData_Area& area, const PlayData_SiteInArea* site); // what leads on ends halfway
    void Draw(Batch& batch, const Affine& map, float alpha) const;

    // The road that begins at a place and leads to the site, or null.
    const SplineRibbon* RoadTo(const PlayData_SiteInArea& site, Vec2 from) const;

    void OnDisable() override; // its picture is large: it isn't kept

private:
    struct Road
    {
        int site;
        SplineRibbon* ribbon;
    };
    SplineRibbon& OpenRibbon(std::size_t place);
    void FitPicture(Vec2 low, Vec2 high);

    std::vector<Road> roads;
    Camera* camera = nullptr;
    std::shared_ptr<RenderTexture> picture;
    Vec2 middle, size; // of what it shows of the map
};
