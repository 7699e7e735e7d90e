#include "screens/march/MarchFollowColor.h"

#include "engine/core/Type.h"
#include "engine/draw/SpriteRenderer.h"
#include "screens/march/MarchManager.h"

void MarchFollowColor::Update()
{
    if (const MarchManager* march = MarchManager::marchManager_main)
        Show(march->unitColor, march->unitLightColor);
}

void MarchFollowColor::Show(Colour unitColor, Colour lightColor) const
{
    auto paint = [this](const std::vector<SpriteRenderer*>& sprites, Colour colour) {
        for (SpriteRenderer* sprite : sprites)
            if (sprite)
                sprite->SetTint(colour.WithAlpha(colour.a * alpha));
    };
    if (onlyAlphaFollow)
        return paint(follow_unitColorList, originalColor.WithAlpha(originalColor.a * unitColor.a));
    paint(follow_unitColorList, unitColor);
    paint(follow_lightColorList, lightColor);
}

void MarchFollowColor::Describe(TypeBuilder<MarchFollowColor>& type)
{
    FIELDS(type, follow_unitColorList, follow_lightColorList, onlyAlphaFollow, originalColor);
}
