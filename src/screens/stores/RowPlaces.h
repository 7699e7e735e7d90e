#pragma once

#include "engine/core/Object.h"

#include <vector>

// Up to three things on offer stand side by side in the middle; more keep the places of the layout.
template <class Row>
std::vector<float> PlacesOf(const std::vector<Row*>& rows)
{
    std::vector<float> places;
    for (const Row* row : rows)
        places.push_back(row->object->LocalPosition().x);
    return places;
}

template <class Row>
void PlaceRows(const std::vector<float>& places, const std::vector<Row*>& rows, int count, float asideOfTwo)
{
    constexpr float kAsideOfThree = 235;
    for (std::size_t i = 0; i < rows.size(); ++i)
        rows[i]->object->SetLocalX(count == 1   ? 0
                                   : count == 2 ? (i == 0 ? -asideOfTwo : asideOfTwo)
                                   : count == 3 ? (static_cast<float>(i) - 1) * kAsideOfThree
                                                : places[i]);
}
