/*
 * Settles the order in which the interface is drawn and goes by the same order to sort components
 * and to find what lies under a point. Canvases gives the roots and InDrawingOrder the children of
 * an object; the recursive walks visit a parent before its children, so what comes later in a
 * result is drawn later.
 */
#include "engine/ui/WidgetTree.h"

#include "engine/core/Engine.h"
#include "engine/ui/HitArea.h"

#include <algorithm>
#include <unordered_map>

namespace WidgetTree {

std::vector<const WidgetRoot*> Canvases()
{
    std::vector<const WidgetRoot*> canvases;
    for (const Object* root : RootObjects())
        if (auto* tree = root->Get<WidgetRoot>(); tree && !tree->inWorld && tree->IsRunning())
            canvases.push_back(tree);
    std::stable_sort(canvases.begin(), canvases.end(),
                     [](const WidgetRoot* a, const WidgetRoot* b) { return a->SortingOrder() < b->SortingOrder(); });
    return canvases;
}

// The result is either the object's own list of children or `sorted`, so the caller must keep
// `sorted` alive while using it. Depths 0, 5, 0 give the first, third and second child; an object
// without a widget counts as 0.
const std::vector<Object*>& InDrawingOrder(const Object& parent, std::vector<Object*>& sorted)
{
    const std::vector<Object*>& children = parent.Children();
    if (!Widget::DepthsInUse())
        return children;
    auto depthOf = [](const Object* child) {
        auto* widget = child->Get<Widget>();
        return widget ? widget->Depth() : 0;
    };
    auto nearer = [&](const Object* a, const Object* b) { return depthOf(a) < depthOf(b); };
    if (std::is_sorted(children.begin(), children.end(), nearer))
        return children;
    sorted = children;
    std::stable_sort(sorted.begin(), sorted.end(), nearer);
    return sorted;
}

static void Number(const Object& object, std::unordered_map<const Object*, int>& numbers)
{
    // Numbers start at 1, as SortByDrawing uses 0 for objects outside the canvases.
    numbers.emplace(&object, static_cast<int>(numbers.size()) + 1);
    std::vector<Object*> sorted;
    for (const Object* child : InDrawingOrder(object, sorted))
        Number(*child, numbers);
}

void SortByDrawing(std::vector<Component*>& components)
{
    std::unordered_map<const Object*, int> numbers;
    for (const WidgetRoot* canvas : Canvases())
        Number(*canvas->object, numbers);
    auto numberOf = [&](const Component* component) {
        auto found = numbers.find(component->object);
        return found == numbers.end() ? 0 : found->second; // what is no part of the interface lies behind it
    };
    // Stable, so that components on the same object keep the order they came in.
    std::stable_sort(components.begin(), components.end(),
                     [&](const Component* a, const Component* b) { return numberOf(a) < numberOf(b); });
}

static void CollectHits(const Object& object, Vec2 point, float reach, std::vector<Hit>& hits)
{
    if (!object.IsActiveSelf())
        return;
    if (auto* widget = object.Get<Widget>(); widget && widget->Alpha() <= 0)
        return;
    if (auto* area = object.Get<HitArea>(); area && (area->IsEnabled() || area->CoversWhileOff()))
        if (float distance = area->DistanceTo(point); distance <= reach)
            hits.push_back({area, distance});
    // Comes after the object's own area was tested: as in drawing, a panel clips only what lies
    // below it. The reach doesn't widen the panel, so at a size of 200 x 100 a point 120 to the
    // side of its middle finds none of its children.
    if (auto* panel = object.Get<Panel>(); panel && panel->clips)
    {
        Vec2 inside = object.ToLocal(point).XY() - panel->Middle(), half = panel->Size() / 2;
        if (std::abs(inside.x) > half.x || std::abs(inside.y) > half.y)
            return;
    }
    std::vector<Object*> sorted;
    for (const Object* child : InDrawingOrder(object, sorted))
        CollectHits(*child, point, reach, hits);
}

// Hits come in drawing order, not by distance: the last one is drawn on top.
std::vector<Hit> HitsAt(Vec2 canvasPoint, float reach)
{
    std::vector<Hit> hits;
    for (const WidgetRoot* canvas : Canvases())
        CollectHits(*canvas->object, canvasPoint, reach, hits);
    return hits;
}
} // namespace WidgetTree
