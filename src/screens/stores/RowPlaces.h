#pragma once

#include "engine/core/Object.h"

#include <algorithm>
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

// What is still on offer keeps its row, so that nothing moves under the player's thumb. A row that got empty (a
// Thing{}) is for what had none yet. Returns how many are in use.
template <class Thing>
int KeepRows(std::vector<Thing>& rows, std::vector<Thing> onOffer)
{
    for (Thing& thing : rows)
        if (const auto found = std::ranges::find(onOffer, thing); found != onOffer.end())
            onOffer.erase(found);
        else
            thing = {};
    auto next = onOffer.begin();
    for (Thing& thing : rows)
        if (thing == Thing{} && next != onOffer.end())
            thing = *next++;
    return static_cast<int>(rows.size() - std::ranges::count(rows, Thing{}));
}
