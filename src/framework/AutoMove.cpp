#include "framework/AutoMove.h"

#include "engine/core/Random.h"
#include "engine/core/Type.h"
#include "engine/draw/SpriteRenderer.h"

// The order of the draws stays: the same seed gives the same field.
void AutoMove::RefreshAutoMove()
{
    Random& dice = LookRandom();
    const float x = dice.Float(Range_Xmin, Range_Xmax);
    const float y = dice.Float(Range_Ymin, Range_Ymax);
    object->SetLocalPosition({x, y});
    auto* picture = object->Get<SpriteRenderer>();
    if (!picture)
        return;
    picture->SetFlipX(allowFlipX && dice.Float01() <= 0.5f);
    picture->SetFlipY(allowFlipY && dice.Float01() <= 0.5f);
}

void AutoMove::CopyAutoMove(const AutoMove& other)
{
    object->SetLocalPosition(other.object->LocalPosition());
    auto* picture = object->Get<SpriteRenderer>();
    const auto* model = other.object->Get<SpriteRenderer>();
    if (!picture || !model)
        return;
    picture->SetFlipX(model->FlipX());
    picture->SetFlipY(model->FlipY());
}

void AutoMove::Describe(TypeBuilder<AutoMove>& type)
{
    FIELDS(type, Range_Xmin, Range_Xmax, Range_Ymin, Range_Ymax, allowFlipX, allowFlipY);
}
