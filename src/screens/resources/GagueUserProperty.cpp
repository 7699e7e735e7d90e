#include "screens/resources/GagueUserProperty.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"
#include "runstate/ExploreState.h"

#include <algorithm>

using Warning = ResourceLevel::Warning;

static constexpr float kWait = 0.6f, kSlide = 0.5f; // seconds of a change

void GagueUserProperty::OnCreate()
{
    slider_defaulColor = slider->Tint();
    slider2_defaulColor = slider2->Tint();
    sliderBG_defaulColor = sprite_sliderBG->Tint();
}

float GagueUserProperty::Share(int value) const
{
    return level.most > 0 ? static_cast<float>(value) / static_cast<float>(level.most) : 0;
}

void GagueUserProperty::ShowFirst()
{
    blinking.Cancel();
    RestoreColours();
    slider->SetFillAmount(Share(level.value));
    slider2->SetFillAmount(Share(level.value));
    ShowMarks();
    ShowWarning();
}

// With a warning only its own mark is there. The others stand for equal parts of the way to it.
void GagueUserProperty::ShowMarks()
{
    const int marks = static_cast<int>(levelSpriteList.size()) - 2;
    if (level.warnsAt == ResourceLevel::kNever || marks < 0)
        return;
    for (int i = 0; i < marks + 2; ++i)
    {
        const bool isLeft =
            i<marks&& static_cast<float>(level.warnsAt * (i + 1)) / static_cast<float>(marks)> static_cast<float>(
                level.value);
        const bool isShown = level.warning == Warning::Out   ? i == marks + 1
                             : level.warning == Warning::Low ? i == marks
                                                             : isLeft;
        levelSpriteList[static_cast<std::size_t>(i)]->object->SetActive(isShown);
    }
}

void GagueUserProperty::ShowChange(int before)
{
    ShowMarks();
    blinking.Cancel();
    RestoreColours();
    const bool rises = level.value > before;
    changeColor = rises ? subColor : addColor;
    moving = rises ? slider : slider2;
    (rises ? slider2 : slider)->SetFillAmount(Share(level.value));
    from = Share(before);
    moving->SetFillAmount(from);
    effectTime = Explore().moving2() ? -0.1f : 0;
    slider2->SetTint(changeColor.WithAlpha(0.5f));
    sprite_sliderBG->SetTint(changeColor);
}

void GagueUserProperty::ShowSame()
{
    if (!moving)
        return ShowWarning();
    if (IsHeld())
        effectTime = std::max(effectTime, kWait);
    else
        effectTime += DeltaTime();
    if (effectTime >= kWait)
        Slide(std::min((effectTime - kWait) / kSlide, 1.0f));
}

void GagueUserProperty::Slide(float share)
{
    moving->SetFillAmount(std::lerp(from, Share(level.value), share));
    slider2->SetTint(Lerp(changeColor.WithAlpha(0.5f), slider2_defaulColor, share));
    sprite_sliderBG->SetTint(Lerp(changeColor, sliderBG_defaulColor, share));
    if (share >= 1)
        moving = nullptr;
}

void GagueUserProperty::RestoreColours()
{
    slider->SetTint(slider_defaulColor);
    slider2->SetTint(slider2_defaulColor);
    sprite_sliderBG->SetTint(sliderBG_defaulColor);
    shownWarning = Warning::None;
    moving = nullptr;
}

// There, back, and there to stay.
void GagueUserProperty::ShowWarning()
{
    if (shownWarning == level.warning)
        return;
    blinking.Cancel();
    RestoreColours();
    shownWarning = level.warning;
    if (level.warning == Warning::None)
        return;
    const bool isLow = level.warning == Warning::Low;
    auto show = [this, goal = isLow ? warning1Color : warning2Color](float way) {
        slider->SetTint(Lerp(slider_defaulColor, goal, way <= 1 ? way : std::abs(2 - way)));
    };
    blinking = Tween(0, 3, 3 * (isLow ? 0.5f : 0.35f), show, {.owner = object});
}

void GagueUserProperty::Describe(TypeBuilder<GagueUserProperty>& type)
{
    DescribeInto(type);
    FIELDS(type, slider, slider2, sprite_sliderBG, levelSpriteList, subColor, addColor, warning1Color, warning2Color);
}
