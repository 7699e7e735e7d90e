#include "framework/TextInfo.h"

#include "engine/core/Clock.h"
#include "engine/core/Pool.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"

// How much of something is seen that comes, stays and goes; below 0 once it has gone.
static float Visibility(float now, float comes, float stays, float goes)
{
    if (now < comes)
        return now / comes;
    if (now < comes + stays)
        return 1;
    const float left = comes + stays + goes - now;
    return left > 0 ? left / goes : -1;
}

TextInfo* TextInfo::PutBelow(Object* parent, Vec3 place, std::string_view look)
{
    Object* text = parent ? Spawn("UIPool", look, parent) : nullptr;
    if (!text)
        return nullptr;
    text->SetLocalScale({1, 1, 1});
    text->SetLocalPosition(place);
    return text->Get<TextInfo>();
}

void TextInfo::ShowText(int fontsize, std::string_view text, Colour textColor, float newFiTime, float newTime,
                        float newFoTime, float newFiOutline, float newOutlienTime, float newFoOutlienTime)
{
    currentTime = currentOutlineTime = 0;
    fiTime = newFiTime;
    time = newTime;
    foTime = newFoTime;
    fiOutline = newFiOutline;
    outlienTime = newOutlienTime;
    foOutlienTime = newFoOutlienTime;
    if (!label)
        return;
    label->SetFontSize(static_cast<float>(fontsize));
    label->SetText(text);
    label->SetOffset({}); // a field may have lifted it in an earlier life
    label->SetTint(textColor);
    outline = textColor;
    ShowState();
}

void TextInfo::ShowText_Outline(int fontsize, std::string_view text, Colour colour)
{
    ShowText(fontsize, text, colour, 0.2f, 2.25f, 0.5f, 0, 0.45f, 0.25f);
}

void TextInfo::ShowText_Outline(int fontsize, std::string_view text)
{
    ShowText(fontsize, text, Colour::white, 0.2f, 2.75f, 0.5f, 0, 0.45f, 0.25f);
}

void TextInfo::ShowText_NoOutline(int fontsize, std::string_view text)
{
    ShowText(fontsize, text, Colour::white, 0.2f, 2, 0.5f, 0, 0, 0);
}

void TextInfo::ShowState() const
{
    constexpr float kOutlineWidth = 4, kOutlineLight = 0.3f; // a glow: letters of many lines stay readable
    constexpr Colour kShade{0.05f, 0.04f, 0.06f, 0.7f};      // and then a dark edge, over lanterns and the moon
    label->SetAlpha(std::max(Visibility(currentTime, fiTime, time, foTime), 0.0f));
    const float glow = std::max(Visibility(currentOutlineTime, fiOutline, outlienTime, foOutlienTime), 0.0f);
    label->SetOutline(outlienTime > 0 ? kOutlineWidth : 0, Lerp(kShade, outline.WithAlpha(kOutlineLight), glow));
}

void TextInfo::Update()
{
    currentTime += DeltaTime();
    currentOutlineTime += DeltaTime();
    if (Visibility(currentTime, fiTime, time, foTime) < 0)
        return Despawn();
    if (label)
        ShowState();
}

void TextInfo::Despawn() { ::Despawn(object); }

void TextInfo::Describe(TypeBuilder<TextInfo>& type) { FIELDS(type, label); }
