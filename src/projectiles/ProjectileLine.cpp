#include "projectiles/ProjectileLine.h"

#include "engine/core/Clock.h"
#include "engine/draw/Batch.h"

void ProjectileLine::Flash()
{
    object->SetActive(true);
    fades = true;
    alpha = 1;
}

void ProjectileLine::Update()
{
    constexpr float kFades = 0.35f;
    if (!fades)
        return;
    alpha -= DeltaTime() / kFades;
    if (alpha <= 0)
        object->SetActive(false);
}

void ProjectileLine::Draw(Batch& batch)
{
    const Vec2 start{from.x, from.y + from.z}, way = Vec2{to.x, to.y + to.z} - start, along = way.Normalized();
    const Picture& art = FindPicture(picture);
    const Picture piece = art.WithPivot({art.margin, art.size.y / 2});
    const float length = way.Length(), step = piece.Box().x;
    const Colour seen = fades ? tint.WithAlpha(tint.a * alpha) : tint;
    Affine place{along.x, along.y, -along.y, along.x, {}};
    for (float done = 0; done < length && step > 0; done += step)
    {
        place.at = start + along * done;
        batch.DrawPart(piece, place, {}, {0, 0}, {(length - done) / step, 1}, seen);
    }
}
