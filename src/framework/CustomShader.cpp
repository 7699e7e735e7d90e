#include "framework/CustomShader.h"

#include "engine/core/Type.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

template <class Picture>
void PictureLight<Picture>::OnStart()
{
    picture = object->Get<Picture>();
    if (picture)
        unlit = picture->Tint();
}

template <class Picture>
void PictureLight<Picture>::Update()
{
    const std::array<float, 3> wanted{intensity, brightnessFactor, distance};
    if (!picture || wanted == shown)
        return;
    shown = wanted;
    const Colour lit = Lerp(unlit, Colour::white, intensity);
    const float light = brightnessFactor / (1 + std::max(distance, 0.0f));
    auto part = [light](float channel) { return Clamp01(channel * light); };
    picture->SetTint(Colour{part(lit.r), part(lit.g), part(lit.b)}.WithAlpha(picture->Tint().a));
}

template <class Picture>
void PictureLight<Picture>::Describe(TypeBuilder<PictureLight>& type)
{
    FIELDS(type, intensity, brightnessFactor, distance);
}

template class PictureLight<SpriteRenderer>;
template class PictureLight<Sprite>;
