/*
 * Draws a range circle with two renderers, one for the full circle and one for a sector, of which
 * RefreshColor enables at most one. Fill, colour and alpha are kept in fields and shown through
 * RefreshColor. SetFadeOut starts a wait and a fade that Update counts down.
 */
#include "framework/SpriteRange.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/SpriteRenderer.h"

#include <algorithm>

void SpriteRange::OnCreate()
{
    object->LieFlat();
    renderer2 = &object->Add<SpriteRenderer>();
    renderer_radial = &object->Add<SpriteRenderer>();
    renderer_radial->SetPicture("effects/sector-disc");
    renderer_radial->SetFlipX(true); // so that it opens counter-clockwise
    for (SpriteRenderer* renderer : {renderer2, renderer_radial})
        renderer->SetSize({1, 1}); // the object's scale makes it as large as it is
    // Leaves the scale as it is, but picks the picture for it, which needs the renderers made
    // above.
    SetSize(size());
    SetSortingOrder(kOnGround);
}

void SpriteRange::OnEnable()
{
    // Each use starts without a fade left over from the last one.
    waitTime = foTime = foTimeMax = -1;
    SetFill(1);
    SetAlpha(0);
}

void SpriteRange::SetFill(float share)
{
    fill = share;
    RefreshColor();
}

void SpriteRange::SetColor(Colour colour)
{
    color = colour;
    RefreshColor();
}

void SpriteRange::SetAlpha(float alpha)
{
    color.a = Clamp01(alpha);
    RefreshColor();
}

void SpriteRange::RefreshColor()
{
    if (!renderer2) // not switched on yet
        return;
    renderer2->SetTint(color);
    renderer_radial->SetTint(color);
    renderer_radial->SetRadial(fill);
    // A full circle needs a fill of 1 or more; at alpha 0 both renderers are off.
    renderer2->SetEnabled(color.a > 0 && fill >= 1);
    renderer_radial->SetEnabled(color.a > 0 && fill < 1);
}

void SpriteRange::SetFadeOut(float newWaitTime, float newFoTime)
{
    waitTime = newWaitTime;
    foTime = foTimeMax = newFoTime;
    // The fade starts from the alpha of this moment, so the alpha has to be set before.
    foStartAlpha = color.a;
}

void SpriteRange::Update()
{
    // With a wait of 1, a fade of 0.5 and alpha 0.8, nothing changes for a second; 0.25 seconds
    // later the alpha is 0.25 / 0.5 * 0.8 = 0.4. The wait is capped at exactly 0, which starts the
    // fade, while -1 fits neither branch.
    if (waitTime > 0)
        waitTime = std::max(waitTime - DeltaTime(), 0.0f);
    else if (waitTime == 0)
    {
        foTime = std::max(foTime - DeltaTime(), 0.0f);
        // The test also avoids dividing by a fade time of 0, which hides the circle at once.
        SetAlpha(foTime > 0 ? foTime / foTimeMax * foStartAlpha : 0);
    }
}

void SpriteRange::SetSize(float diameter)
{
    // Finds the last width that isn't above the diameter, so the list must ascend. For 400 the
    // first larger width is 600 at index 2, so picture 1 is taken; a diameter below the first
    // width gets picture 0.
    const auto larger = std::upper_bound(rangeMaxWidthList.begin(), rangeMaxWidthList.end(), diameter);
    const auto place = std::max<std::ptrdiff_t>(larger - rangeMaxWidthList.begin() - 1, 0);
    if (renderer2 && place < std::ssize(rangeSpriteList))
        renderer2->SetPicture(rangeSpriteList[static_cast<std::size_t>(place)]);
    object->SetLocalScale({diameter, diameter, object->LocalScale().z});
}

void SpriteRange::SetSortingOrder(int order)
{
    if (!renderer2)
        return;
    renderer2->SetSortingOrder(order);
    // The sector lies one step in front of the full circle.
    renderer_radial->SetSortingOrder(order + 1);
}

void SpriteRange::Describe(TypeBuilder<SpriteRange>& type) { FIELDS(type, color, rangeSpriteList, rangeMaxWidthList); }
