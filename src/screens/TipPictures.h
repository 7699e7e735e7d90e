#pragma once

#include <string_view>

class Object;

// Of the tips that are shown with a picture; one is shown at a time.
struct TipPictures
{
    Object *texture_parrying = nullptr, *texture_parrying_projectile = nullptr, *texture_larva = nullptr;
    Object *texture_deamon = nullptr, *texture_zombiebomb = nullptr, *texture_firearrow = nullptr;
    Object* texture_ghostknight = nullptr;

    bool ShowPicture(std::string_view tip); // false: it has none of these, and all are hidden
};
