#pragma once

#include "engine/ui/Widget.h"

#include <string>

class MapRoads;
class PlayData_Area;

// What lies under the sites of the map: paper, the light of the lantern, the ground of the area, its river, the roads.
// It fills all that is seen of the map.
class MapLand : public Widget
{
public:
    void Show(const PlayData_Area& area); // the same land for the same map

    Vec2 light; // where the band is
    const MapRoads* roads = nullptr;

    void Draw(Batch& batch, const Affine& place, float alpha) override;
    static void Describe(TypeBuilder<MapLand>& /*type*/) {}

private:
    std::string ground; // picture
    Vec2 groundStart;   // a corner of its tiles
    Vec2 river;         // x of its middle, y of a stretch's lower end
    bool hasRiver = false;
};
