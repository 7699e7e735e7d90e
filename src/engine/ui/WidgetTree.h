#pragma once

#include "engine/ui/Widget.h"

#include <string_view>
#include <vector>

class HitArea;

// How the parts of the interface walk through the widgets. Game code needs none of this.
namespace WidgetTree {

// The canvases of the running game, the frontmost last.
std::vector<const WidgetRoot*> Canvases();

// The children in the order in which they are drawn. `sorted` holds them where that isn't their own order.
const std::vector<Object*>& InDrawingOrder(const Object& parent, std::vector<Object*>& sorted);

// Puts components into the order in which their objects are drawn, the frontmost last.
void SortByDrawing(std::vector<Component*>& components);

// What can be pressed at a point, the frontmost last. Areas that the point misses by less than `reach` are there too.
struct Hit
{
    HitArea* area;
    float distance; // 0 inside
};
std::vector<Hit> HitsAt(Vec2 canvasPoint, float reach = 0);
} // namespace WidgetTree
