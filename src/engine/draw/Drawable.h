#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <cstdint>
#include <vector>

class Batch;

// Everything that stands in the world and is seen by cameras. Larger sorting orders are drawn in front; equal ones in
// order of creation.
class Drawable : public Component
{
public:
    Drawable();
    ~Drawable() override;

    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order); // kept within 16 bits

    virtual void Draw(Batch& batch) = 0;

    // All there are, seen or not, in order of creation. Gone ones leave a null for a while.
    static const std::vector<Drawable*>& All();

protected:
    int sortingOrder = 0;

private:
    std::size_t place; // in All()
};

// The order of things that stand at height y of the field: who stands lower is nearer.
int SortingOrderAt(float y, int add = 0);
