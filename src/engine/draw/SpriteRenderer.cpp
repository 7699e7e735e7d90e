#include "engine/draw/SpriteRenderer.h"

#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"

void SpriteRenderer::SetPicture(std::string_view name)
{
    if (name == picture && !texture)
        return;
    picture = name;
    texture = nullptr;
    art = nullptr;
}

void SpriteRenderer::SetTexture(std::shared_ptr<RenderTexture> seen)
{
    texture = std::move(seen);
    picture.clear();
    art = texture ? &texture->Shown() : nullptr;
}

const Picture* SpriteRenderer::Art() const
{
    if (!art && !picture.empty())
        art = &FindPicture(picture);
    return art;
}

Vec2 SpriteRenderer::Size() const { return sized || !Art() ? size : Art()->Box(); }

void SpriteRenderer::SetSize(Vec2 newSize)
{
    size = newSize;
    sized = true;
}

void SpriteRenderer::SetNaturalSize() { sized = false; }

void SpriteRenderer::Draw(Batch& batch)
{
    if (!Art() || (sized && (size.x <= 0 || size.y <= 0)))
        return;
    const Vec2 wanted = sized ? size : Vec2{};
    Affine place = object->WorldMatrix();
    if (flipX)
        place.xx = -place.xx, place.xy = -place.xy;
    if (flipY)
        place.yx = -place.yx, place.yy = -place.yy;
    batch.SetAdditive(additive);
    batch.SetShading(shading);
    if (radial < 1)
        batch.DrawSector(*art, place, wanted, 0, radial, tint, fill);
    else if (bar < 1)
        batch.DrawPart(*art, place, wanted, {0, 0}, {bar, 1}, tint, fill);
    else
        batch.DrawPicture(*art, place, tint, fill, wanted);
    batch.SetAdditive(false);
    batch.SetShading(false);
}

void SpriteRenderer::Describe(TypeBuilder<SpriteRenderer>& type)
{
    type.Field("picture", &SpriteRenderer::picture);
    type.Field("tint", &SpriteRenderer::tint);
    type.Field("additive", &SpriteRenderer::additive);
    type.Field("sortingOrder", &SpriteRenderer::sortingOrder);
}
