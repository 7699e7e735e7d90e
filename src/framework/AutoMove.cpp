#include "framework/AutoMove.h"

#include "engine/core/Random.h"
#include "engine/core/Type.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/SpriteRenderer.h"

// The order of the draws stays: the same seed gives the same field.
void AutoMove::RefreshAutoMove()
{
    Random& dice = LookRandom();
    const float x = dice.Float(Range_Xmin, Range_Xmax);
    const float y = dice.Float(Range_Ymin, Range_Ymax);
    object->SetLocalPosition({x, y});
    if (!object->Get<SpriteRenderer>() && !object->Get<Scenery>())
        return;
    const bool flipX = allowFlipX && dice.Float01() <= 0.5f;
    const bool flipY = allowFlipY && dice.Float01() <= 0.5f;
    Flip(flipX, flipY);
}

void AutoMove::CopyAutoMove(const AutoMove& other)
{
    object->SetLocalPosition(other.object->LocalPosition());
    Flip(other.isFlippedX, other.isFlippedY);
}

void AutoMove::Flip(bool x, bool y)
{
    isFlippedX = x;
    isFlippedY = y;
    if (auto* picture = object->Get<SpriteRenderer>())
    {
        picture->SetFlipX(x);
        picture->SetFlipY(y);
    }
    else if (object->Get<Scenery>())
        object->SetLocalScale({x ? -1.0f : 1.0f, y ? -1.0f : 1.0f, 1});
}

void AutoMove::Describe(TypeBuilder<AutoMove>& type)
{
    FIELDS(type, Range_Xmin, Range_Xmax, Range_Ymin, Range_Ymax, allowFlipX, allowFlipY);
}
