#pragma once

#include "engine/ui/Widget.h"

#include <memory>
#include <optional>

struct Picture;
class RenderTexture;

// A picture of the interface.
class Sprite : public Widget
{
public:
    const std::string& Picture() const { return picture; }
    void SetPicture(std::string_view name); // keeps the size
    void SetNaturalSize();                  // that of the picture
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float share); // kept within 0 and 1; a bar, unless the kind is set
    enum class FillKind { Whole, Bar, Radial };
    void SetFillKind(FillKind kind) { fillKind = kind; }
    void SetFlip(bool horizontal, bool vertical = false);
    std::optional<Colour> Flat() const { return flat; }
    void SetFlat(std::optional<Colour> colour) { flat = colour; } // the picture's outline in one colour
    void SetFade(Colour above, Colour below);                     // no picture: a rectangle between two colours
    void SetTexture(std::shared_ptr<RenderTexture> seen);         // what a camera draws, in place of a picture

    void Draw(Batch& batch, const Affine& place, float alpha) override;
    static void Describe(TypeBuilder<Sprite>& type);

private:
    std::string picture;
    const ::Picture* found = nullptr;
    std::shared_ptr<RenderTexture> texture;
    std::optional<Colour> flat;
    Colour above, below;
    FillKind fillKind = FillKind::Whole;
    float fillAmount = 1;
    bool flipX = false, flipY = false, fades = false;
};
