#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

class Batch;

// Everything that stands in the world and is seen by cameras. Larger sorting orders are drawn in front; equal ones in
// order of creation.
class Drawable : public Component
{
public:
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order); // kept within 16 bits

    virtual void Draw(Batch& batch) = 0;

protected:
    int sortingOrder = 0;
};

// The order of things that stand at height y of the field: who stands lower is nearer.
int SortingOrderAt(float y, int add = 0);
