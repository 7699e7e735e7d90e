/*
 * ResourceDisplay::Update() calls the Show functions with level already renewed. A change writes
 * the number, lets a text float up and tints the label there and back, in a chain of tweens that
 * ends in ShowWarning(), which blinks or brings the own colour back. While isHolding is set the
 * chain rests after its first half, until ShowSame() finds the hold over and starts the way back.
 */
#include "screens/resources/LabelUserProperty.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/TextInfo.h"
#include "screens/GainColours.h"

using Warning = ResourceLevel::Warning;

static constexpr float kAppears = 0.5f, kStays = 1, kGoes = 0.5f; // seconds of a change
static constexpr float kForever = 1e30f;

void LabelUserProperty::OnCreate()
{
    textDefaulColor = object->Get<Widget>()->Tint();
    if (auto* label = object->Get<Label>())
        label->SetShrinks(true); // a long number stays in one line
}

void LabelUserProperty::OnDisable()
{
    if (textInfo)
        textInfo->Despawn();
    isHolding = false;
    ShowWarning();
}

void LabelUserProperty::Write()
{
    // NEEDREVIVAL is a yes or no, not an amount worth writing.
    if (!onlyColor && type != eCostType::NEEDREVIVAL)
        object->Get<Label>()->SetText(ToText(level.value));
}

void LabelUserProperty::ShowFirst()
{
    if (textInfo)
        textInfo->Despawn();
    isHolding = false;
    Write();
    ShowWarning();
}

void LabelUserProperty::ShowChange(int before)
{
    Write();
    if (upAndDownEffect)
        ShowDifference(level.value - before);
    else
        ShowWarning();
}

void LabelUserProperty::ShowDifference(int difference)
{
    const Colour colour = difference > 0 ? kGain : kLoss;
    isHolding = IsHeld();
    if (textInfo)
        textInfo->Despawn();
    textInfo = TextInfo::PutBelow(object, {29, 50}); // over the number
    // A loss brings its own minus: from 8 to 5 gives "-3", while from 5 to 8 needs the plus put
    // before the 3.
    if (textInfo)
        textInfo->ShowText(24, (difference > 0 ? "[b]+" : "[b]") + ToText(difference), colour, kAppears,
                           isHolding ? kForever : kStays, kGoes, 0, 0, 0);
    auto goBack = [this, colour] {
        if (!isHolding)
            StartColouring(colour, textDefaulColor, kGoes, kStays, [this] { ShowWarning(); });
    };
    StartColouring(textDefaulColor, colour, kAppears, 0, goBack);
}

void LabelUserProperty::ShowSame()
{
    // Runs in each frame without a change, but gets past this line once per hold, as isHolding
    // falls right below.
    if (!isHolding || IsHeld())
        return;
    isHolding = false;
    if (textInfo)
    {
        textInfo->SetTime(kStays);
        // The text was told to stay practically for ever. With a normal stay and its clock set to
        // the end of that stay, it goes now.
        textInfo->SetCurrentTime(textInfo->fiTime + kStays);
    }
    // Starts from the present tint, as the hold may end before the change's colour is fully
    // reached.
    StartColouring(object->Get<Widget>()->Tint(), textDefaulColor, kGoes, 0, [this] { ShowWarning(); });
}

void LabelUserProperty::ShowWarning()
{
    if (level.warning == Warning::None)
    {
        if (auto* tween = object->Get<TweenColour>())
            tween->SetEnabled(false);
        if (CheckAndProcessHideWarningColor)
            object->Get<Widget>()->SetTint(textDefaulColor);
        return;
    }
    // Has no end of its own: it blinks until another colouring or a level without warning takes
    // over. Out blinks twice as fast as Low.
    const bool isLow = level.warning == Warning::Low;
    StartColouring(textDefaulColor, isLow ? warning1Color : warning2Color, isLow ? 0.5f : 0.25f).style =
        WidgetTween::Style::PingPong;
}

TweenColour& LabelUserProperty::StartColouring(Colour from, Colour to, float seconds, float delay,
                                               std::function<void()> done)
{
    // Begin() is told only the goal, so the start must be on the widget first.
    object->Get<Widget>()->SetTint(from);
    auto& tween = TweenColour::Begin(*object, seconds, to, delay);
    tween.SetEnabled(true);
    // Drops what an earlier change still had planned, or its way back would cut into this one.
    tween.onFinished.clear();
    if (done)
        tween.onFinished.push_back(std::move(done));
    return tween;
}

void LabelUserProperty::Describe(TypeBuilder<LabelUserProperty>& type)
{
    DescribeInto(type);
    FIELDS(type, onlyColor, upAndDownEffect, CheckAndProcessHideWarningColor, warning1Color, warning2Color);
}
