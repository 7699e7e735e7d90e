/*
 * Draws a widget as a named picture, a render texture or a fade between two colours. The setters
 * merely store state and keep found pointing at what is to be drawn; Draw reads it all each time.
 * A fade is painted first and a picture, if there is one, over it.
 */
#include "engine/ui/Sprite.h"

#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"

void Sprite::SetPicture(std::string_view name)
{
    if (name == picture)
        return;
    picture = name;
    // Keeps the address of the picture, which has to stay where it is while the sprite uses it.
    found = picture.empty() ? nullptr : &FindPicture(picture);
}

void Sprite::SetTexture(std::shared_ptr<RenderTexture> seen)
{
    // found points into the texture, so the sprite shares its ownership. The name is cleared so
    // that setting the former picture again isn't taken for no change.
    texture = std::move(seen);
    picture.clear();
    found = texture ? &texture->Shown() : nullptr;
}

void Sprite::SetNaturalSize()
{
    if (found)
        SetSize(found->Box());
}

void Sprite::SetFillAmount(float share)
{
    fillAmount = Clamp01(share);
    // A whole picture ignores the amount, so it turns into a bar.
    if (fillKind == FillKind::Whole)
        fillKind = FillKind::Bar;
}

void Sprite::SetFlip(bool horizontal, bool vertical)
{
    flipX = horizontal;
    flipY = vertical;
}

void Sprite::SetFade(Colour newAbove, Colour newBelow)
{
    above = newAbove;
    below = newBelow;
    fades = true;
}

void Sprite::Draw(Batch& batch, const Affine& place, float alpha)
{
    Vec2 middle = Middle(), half = size / 2;
    if (fades)
    {
        auto shown = [&](Colour colour) { return (colour * tint).WithAlpha(colour.a * alpha); };
        batch.DrawRectangle(place, middle - half, middle + half, shown(above), shown(below));
    }
    // Mirrors about the widget's middle, which is why the picture is drawn centred; a flipped bar
    // therefore fills from the other side.
    Affine at = place * Affine{flipX ? -1.0f : 1.0f, 0, 0, flipY ? -1.0f : 1.0f, middle};
    if (!found || size.x <= 0 || size.y <= 0)
        return;
    ::Picture centred = found->Centred();
    Colour shown = tint.WithAlpha(alpha), fill = flat ? flat->WithAlpha(1) : Colour::clear;
    switch (fillKind)
    {
    case FillKind::Whole:
        return batch.DrawPicture(centred, at, shown, fill, size);
    case FillKind::Bar:
        // An amount of 0.25 shows the first quarter of the width at full height.
        return batch.DrawPart(centred, at, size, {0, 0}, {fillAmount, 1}, shown, fill);
    case FillKind::Radial:
        return batch.DrawSector(centred, at, size, 0, fillAmount, shown, fill);
    }
}

void Sprite::Describe(TypeBuilder<Sprite>&) {}
