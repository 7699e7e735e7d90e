#include "units/FighterRim.h"

#include "engine/core/Clock.h"
#include "engine/core/Object.h"
#include "engine/draw/Figure.h"
#include "units/FighterBody.h"

#include <algorithm>

void FighterRim::Show(bool on)
{
    constexpr float kPerSecond = 6;
    const float step = kPerSecond * DeltaTime();
    strength = on ? std::min(strength + step, 1.0f) : std::max(strength - step, 0.0f);
}

void FighterRim::Draw(Batch& batch)
{
    constexpr Colour kLight{1, 0.78f, 0.4f};
    constexpr float kWidth = 2.2f;
    if (strength > 0 && fighter->anim2Parent->IsActive())
        for (const Figure* layer : fighter->Layers())
            if (layer->object->IsActiveSelf())
                layer->DrawRim(batch, kWidth * strength, kLight);
}
