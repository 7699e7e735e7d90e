#pragma once

#include "engine/draw/Drawable.h"

#include <string>

struct Picture;
template <class T>
class TypeBuilder;

// A picture in the world. Names are those of the art: "effects/arrow", "interface/gauge-fill".
class SpriteRenderer : public Drawable
{
public:
    const std::string& Picture() const { return picture; }
    void SetPicture(std::string_view name);
    Colour Tint() const { return tint; }
    void SetTint(Colour colour) { tint = colour; }
    void SetAlpha(float alpha) { tint.a = alpha; }
    Colour Fill() const { return fill; } // laid over the picture, as strong as its alpha
    void SetFill(Colour colour) { fill = colour; }
    bool FlipX() const { return flipX; }
    void SetFlipX(bool flip) { flipX = flip; }
    void SetFlipY(bool flip) { flipY = flip; }
    Vec2 Size() const;          // the natural size until another is set
    void SetSize(Vec2 newSize); // stretches, with the picture's nine slices if it has them
    void SetNaturalSize();
    void SetRadial(float share) { radial = share; } // draws a sector only, clockwise from the top, 0 to 1
    void SetAdditive(bool light) { additive = light; }

    void Draw(Batch& batch) override;
    static void Describe(TypeBuilder<SpriteRenderer>& type);

private:
    const ::Picture* Art() const;

    std::string picture;
    mutable const ::Picture* art = nullptr; // found when it is needed
    Colour tint, fill = Colour::clear;
    Vec2 size;
    bool sized = false, flipX = false, flipY = false, additive = false;
    float radial = 1;
};
