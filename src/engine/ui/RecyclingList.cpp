/*
 * Shows a long list with just enough elements to cover the window. Each move of the scroll view
 * ends in OnScrolled, which frees the elements whose index has left the visible rows and has Take
 * and Fill supply the indices that lack one. The scroll range comes from the count and the item
 * size, since the existing children cover a mere part of the list. An index of -1 marks an element
 * as free, and such elements are switched off at the end of each pass.
 */
#include "engine/core/Engine.h"
#include "engine/ui/Lists.h"

#include <algorithm>

void RecyclingList::OnCreate()
{
    // Must come first: the base would otherwise take the first child for the content, and it ends
    // by placing the content, which already fills the list.
    EnsureContent();
    ScrollView::OnCreate();
}

void RecyclingList::EnsureContent()
{
    if (!content)
        content = Object::Create("content", object);
}

ScrollView::Bounds RecyclingList::ContentBounds() const
{
    const auto* window = object->Get<Widget>();
    const float width = itemSize.x * static_cast<float>(columns), top = window ? window->Size().y / 2 : 0;
    // Rounds up, so that a last row with gaps counts: 7 items in 3 columns make 3 rows.
    const int rows = (count + columns - 1) / columns;
    return {{-width / 2, top - itemSize.y * static_cast<float>(rows)}, {width / 2, top}};
}

void RecyclingList::SetCount(int newCount)
{
    count = std::max(0, newCount);
    // Frees even those still in sight, so that each is filled again from the new data.
    for (Shown& place : shown)
        place.index = -1;
    UpdatePosition();
    // UpdatePosition does nothing while the list is held. Where it did run, this second pass finds
    // the elements in place and refills none.
    OnScrolled();
}

void RecyclingList::RefreshAll()
{
    for (const Shown& place : shown)
        if (place.index >= 0 && onRefresh)
            onRefresh(*place.element, place.index);
}

Object* RecyclingList::Element(int index) const
{
    for (const Shown& place : shown)
        if (place.index == index && index >= 0)
            return place.element;
    return nullptr;
}

// Elements that have left the window stand in for those that come into it.
void RecyclingList::OnScrolled()
{
    const auto* window = object->Get<Widget>();
    if (!window || columns < 1 || itemSize.y <= 0)
        return;
    // With rows of 100, a window of 250 and an offset of 130, rows 1 to 3 are in sight; in 2
    // columns these are items 2 to 7. A pull beyond the beginning makes the offset negative, hence
    // the lower limit.
    const int firstRow = std::max(0, static_cast<int>(std::floor(offset.y / itemSize.y)));
    const int lastRow = static_cast<int>(std::floor((offset.y + window->Size().y) / itemSize.y));
    const int first = firstRow * columns, last = std::min(count, (lastRow + 1) * columns) - 1;
    // Freed before the filling, so that Take can hand them out in the same pass.
    for (Shown& place : shown)
        if (place.index < first || place.index > last)
            place.index = -1;
    for (int index = first; index <= last; ++index)
        if (!Element(index))
            if (Shown* place = Take())
                Fill(*place, index);
    // Switched off last, so an element that was reused in this pass isn't turned off and on again.
    for (const Shown& place : shown)
        place.element->SetActive(place.index >= 0);
}

// Gives a free element or makes one, null if the template yields none. The pointer holds until the
// next call, which may grow the vector and move its entries.
RecyclingList::Shown* RecyclingList::Take()
{
    for (Shown& place : shown)
        if (place.index < 0)
            return &place;
    EnsureContent(); // the list may be filled before it is first shown
    Object* element = Instantiate(elementPrefab, content);
    if (!element)
        return nullptr;
    auto& area = element->GetOrAdd<HitArea>();
    if (area.TouchBox().size.x == 0)
        area.size = itemSize;
    // Looks the index up at the click, since the element serves many in turn. It returns with the
    // call because onClick may change the list under the loop.
    area.OnClick([this, element] {
        for (const Shown& place : shown)
            if (place.element == element && place.index >= 0 && onClick)
                return onClick(*element, place.index);
    });
    return &shown.emplace_back(Shown{element, -1});
}

void RecyclingList::Fill(Shown& place, int index)
{
    // OnScrolled has already made sure of the widget.
    const Vec2 window = object->Get<Widget>()->Size();
    const float column = static_cast<float>(index % columns), row = static_cast<float>(index / columns);
    // Set before onRefresh, so that Element finds this index from within the callback.
    place.index = index;
    place.element->SetActive(true);
    // Columns are centred: 3 of width 100 stand at -100, 0 and 100.
    place.element->SetLocalPosition(
        {(column - static_cast<float>(columns - 1) / 2) * itemSize.x, window.y / 2 - (row + 0.5f) * itemSize.y});
    if (onRefresh)
        onRefresh(*place.element, index);
}

void RecyclingList::Describe(TypeBuilder<RecyclingList>& type)
{
    DescribeScrolling(type);
    FIELDS(type, elementPrefab, itemSize, columns);
}
