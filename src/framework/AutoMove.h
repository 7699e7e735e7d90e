#pragma once

#include "engine/core/Component.h"

template <class T>
class TypeBuilder;

// Scatters a piece of scenery: a place and a flip by lot.
class AutoMove : public Component
{
public:
    float Range_Xmin = 0, Range_Xmax = 0, Range_Ymin = 0, Range_Ymax = 0;
    bool allowFlipX = true, allowFlipY = true;

    void RefreshAutoMove();
    void CopyAutoMove(const AutoMove& other); // stands as that one does
    static void Describe(TypeBuilder<AutoMove>& type);

private:
    void Flip(bool x, bool y);
    bool isFlippedX = false, isFlippedY = false;
};
