#include "engine/draw/Drawable.h"

#include <algorithm>

namespace {

struct DrawableList
{
    std::vector<Drawable*> all;
    std::size_t gone = 0;
};

DrawableList& List()
{
    static auto& list = *new DrawableList; // outlives every game of the process
    return list;
}

} // namespace

Drawable::Drawable() : place(List().all.size()) { List().all.push_back(this); }

Drawable::~Drawable()
{
    DrawableList& list = List();
    list.all[place] = nullptr;
    if (++list.gone < 64 || list.gone < list.all.size() / 2)
        return;
    std::erase(list.all, nullptr);
    list.gone = 0;
    for (std::size_t i = 0; i < list.all.size(); ++i)
        list.all[i]->place = i;
}

const std::vector<Drawable*>& Drawable::All() { return List().all; }

void Drawable::SetSortingOrder(int order) { sortingOrder = std::clamp(order, -32768, 32767); }

int SortingOrderAt(float y, int add) { return static_cast<int>(y * -3 - 1000) + add; }
