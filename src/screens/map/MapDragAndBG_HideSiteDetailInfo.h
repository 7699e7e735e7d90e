#pragma once

#include "engine/core/Tween.h"
#include "engine/ui/Lists.h"

class MapScreen;
class PlayData_SiteInArea;

// The window onto the map: it is dragged, and a tap beside the sites closes what is told of one.
class MapDragAndBG_HideSiteDetailInfo : public ScrollView
{
public:
    // Brings a site into the middle, as far as the map reaches. Below 0 seconds the way decides how long it takes.
    void MoveMapCamera(const PlayData_SiteInArea& target, float moveTime);

    void OnCreate() override;
    static void Describe(TypeBuilder<MapDragAndBG_HideSiteDetailInfo>& type);

protected:
    Bounds ContentBounds() const override;

private:
    void MoveTo(Vec2 goal) { MoveBy(goal - offset); }

    TweenHandle moving;
    Vec3 place; // of the map in the layout
};
