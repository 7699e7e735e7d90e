/*
 * Draws one named picture at its object's place, with a tint, a fill, flips and a size of its own
 * if one is set. The picture is looked up on first use and the pointer kept until another name
 * comes, so Draw and Size ask Art before they use it.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/core/Type.h"
#include "engine/draw/Batch.h"

void SpriteRenderer::SetPicture(std::string_view name)
{
    if (name == picture)
        return;
    picture = name;
    art = nullptr;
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
    // Turning an axis round mirrors the picture about the object's own origin.
    if (flipX)
        place.xx = -place.xx, place.xy = -place.xy;
    if (flipY)
        place.yx = -place.yx, place.yy = -place.yy;
    batch.SetAdditive(additive);
    if (radial < 1)
        batch.DrawSector(*art, place, wanted, 0, radial, tint, fill);
    else
        batch.DrawPicture(*art, place, tint, fill, wanted);
    // Put back, so that what is drawn next isn't additive as well.
    batch.SetAdditive(false);
}

void SpriteRenderer::Describe(TypeBuilder<SpriteRenderer>& type)
{
    FIELDS(type, picture, tint, additive, sortingOrder);
}
