/*
 * Shows the state of buttons, toggles, sliders and gauges in pictures, colours and sizes. A button
 * compares its state with the shown one at each Update and calls ShowState when they differ; that
 * first adopts what code has put on the sprite, then writes the new look and remembers it for the
 * next comparison. Toggles and sliders change through Set, which stores and shows the value before
 * onChange is told. A gauge keeps no look: Draw works it out from the value.
 */
#include "engine/ui/Button.h"

#include "engine/core/Clock.h"
#include "engine/core/Tween.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"

#include <algorithm>

// ---- buttons -----------------------------------------------------------------------------------------------------

void Button::SetNormalPicture(std::string_view name)
{
    ChoosePictures(name);
    ShowState();
}

// "button-primary" has the siblings "button-pressed" and "button-disabled"; "round-button-small-normal" its own.
void Button::ChoosePictures(std::string_view name)
{
    normalPicture = name;
    // Emptied first, or a name without siblings would keep the pictures of the former family. The
    // hover picture is not derived, so it has to be set again afterwards.
    hoverPicture = pressedPicture = disabledPicture = "";
    // Without a hyphen rfind gives npos, and npos + 1 is 0: the family is empty and no siblings
    // are sought.
    std::string family = normalPicture.substr(0, normalPicture.rfind('-') + 1);
    if (family.find("button-") != std::string::npos)
    {
        pressedPicture = family + "pressed";
        disabledPicture = family + "disabled";
    }
}

// What code has given to the sprite itself is the normal look from then on.
void Button::AdoptLook(const Sprite& sprite)
{
    // Before the first showing there is nothing to compare with, and the sprite's look would
    // replace the fields of the button.
    if (!hasShown)
        return;
    if (sprite.Picture() != shownPicture)
        ChoosePictures(sprite.Picture());
    // Compared without alpha, so that fading the sprite doesn't count as a new colour.
    if (!(sprite.Tint().WithAlpha(1) == shownColour))
        normalColour = sprite.Tint().WithAlpha(1);
}

Button::State Button::CurrentState() const
{
    // The order ranks the states: a button switched off while it is held shows as disabled, and
    // one held under the pointer as pressed, not hover.
    if (!IsEnabled())
        return State::Disabled;
    if (IsPressed())
        return State::Pressed;
    return Input::Hovered() == this ? State::Hover : State::Normal;
}

// Without pictures of their own, pressed and disabled buttons are darker.
Colour Button::DefaultShade(State state) const
{
    constexpr float kPressed = 0.78f, kDisabled = 0.5f;
    float light = state == State::Pressed && pressedPicture.empty()     ? kPressed
                  : state == State::Disabled && disabledPicture.empty() ? kDisabled
                                                                        : 1;
    return {light, light, light, 1};
}

// What stands on a disabled button is blue-grey.
void Button::ShowContent(bool disabled)
{
    // A second run while disabled would save the grey as the colour to return to.
    if (disabled == contentIsDisabled)
        return;
    contentIsDisabled = disabled;
    const Colour closed = *Colour::Parse("596273");
    if (auto* label = object->Get<Label>())
    {
        if (disabled)
            textColour = label->Ink();
        label->SetInk(disabled ? closed : textColour);
    }
    Object* icon = object->Child("icon");
    if (auto* sign = icon ? icon->Get<Sprite>() : nullptr)
    {
        if (disabled)
            iconColour = sign->Flat();
        sign->SetFlat(disabled ? closed : iconColour);
    }
}

// A button whose looks are those of its children yields to the thumb.
void Button::GiveWay(bool wasPressed)
{
    constexpr float kPressed = 0.94f;
    const bool isPressed = shown == State::Pressed;
    // The scale at rest is taken only on the way into the press. Taken again during it, 0.94 would
    // become the new rest and the button would shrink further.
    if (isPressed == wasPressed)
        return;
    if (isPressed)
        scaleAtRest = object->LocalScale();
    object->SetLocalScale(isPressed ? scaleAtRest * kPressed : scaleAtRest);
}

void Button::ShowState()
{
    // Read before shown is overwritten; GiveWay needs both to see the change.
    const bool wasPressed = shown == State::Pressed;
    shown = CurrentState();
    ShowContent(shown == State::Disabled);
    auto* sprite = object->Get<Sprite>();
    if (!sprite)
        return GiveWay(wasPressed);
    // Has to come before the sprite is written to, since what code had set there would be lost.
    AdoptLook(*sprite);
    struct Look
    {
        const std::string& picture;
        Colour colour;
    };
    const Look looks[] = {{normalPicture, normalColour},
                          {hoverPicture, hoverColour},
                          {pressedPicture, pressedColour},
                          {disabledPicture, disabledColour}};
    // The rows stand in the order of the enum State, which is the index.
    const Look& look = looks[static_cast<int>(shown)];
    if (!normalPicture.empty())
        sprite->SetPicture(look.picture.empty() ? normalPicture : look.picture);
    // White means no colour of its own: a pressed button without a pressed picture gets the normal
    // colour times 0.78.
    Colour colour =
        look.colour == Colour::white && shown != State::Normal ? normalColour * DefaultShade(shown) : look.colour;
    sprite->SetTint(colour.WithAlpha(sprite->Alpha()));
    // Read back from the sprite, because without a normal picture it has kept its own.
    shownPicture = sprite->Picture();
    shownColour = colour.WithAlpha(1);
    hasShown = true;
}

void Button::Update()
{
    if (CurrentState() != shown)
        ShowState();
    if (costs)
        NoteIfNew();
}

// It is, as long as it still comes into view or something lies over it.
void Button::NoteIfNew()
{
    constexpr float kVisible = 0.3f;
    const bool isOpen =
        TotalAlpha(*object) > kVisible && Input::FrontmostAt(object->ToWorld(TouchBox().middle).XY()) == this;
    // The start moves along until the button is open, so time counts from the last Update in which
    // it wasn't. Covered until second 10, it has been seen for 2.5 at 12.5.
    if (!isOpen || knownShowing != Showings())
        newSince = RealTime();
    knownShowing = Showings();
}

float Button::SeenFor() const
{
    if (!costs)
        return HitArea::SeenFor();
    // After a new showing this stays 0 until Update has noted it; the time of the former showing
    // doesn't count.
    return knownShowing == Showings() ? static_cast<float>(RealTime() - newSince) : 0;
}

void Button::OnDisable()
{
    // Counts the showing, by which NoteIfNew later finds that the button was away.
    HitArea::OnDisable();
    ShowState();
}

void Button::Describe(TypeBuilder<Button>& type)
{
    HitArea::DescribeInto(type);
    FIELDS(type, normalPicture, hoverPicture, pressedPicture, disabledPicture, normalColour, hoverColour, pressedColour,
           disabledColour);
}

// ---- toggles -----------------------------------------------------------------------------------------------------

void Toggle::OnCreate()
{
    OnClick([this] {
        if (!group || !value) // one of a group stays on
            Set(!value);
    });
    Show();
}

void Toggle::Set(bool on, bool tell)
{
    // The value is stored before the others are switched off, so their onChange, which runs first,
    // already finds this one on. Set(false) doesn't touch siblings, which ends the recursion.
    bool changes = on != value;
    value = on;
    Show();
    if (on && group)
        SwitchOthersOff(tell);
    if (changes && tell && onChange)
        onChange(*this);
}

void Toggle::SwitchOthersOff(bool tell)
{
    // Only children of the same parent are asked: the same number elsewhere is another group.
    for (const Object* sibling : object->Parent()->Children())
        if (auto* other = sibling->Get<Toggle>(); other && other != this && other->group == group && other->value)
            other->Set(false, tell);
}

void Toggle::Show()
{
    if (shownWhileOn)
        shownWhileOn->SetActive(value);
    auto* sprite = object->Get<Sprite>();
    // A sprite with any other picture is left alone.
    if (sprite && (sprite->Picture() == "toggle-on" || sprite->Picture() == "toggle-off"))
        sprite->SetPicture(value ? "toggle-on" : "toggle-off");
}

void Toggle::Describe(TypeBuilder<Toggle>& type)
{
    HitArea::DescribeInto(type);
    FIELDS(type, group, shownWhileOn);
}

// ---- sliders -----------------------------------------------------------------------------------------------------

namespace {
constexpr Vec2 kKnob{38, 54};
constexpr float kGroove = 16, kGrooveRim = 4;
} // namespace

void Slider::OnCreate()
{
    auto follow = [this](const Pointer& pointer) {
        Box box = TouchBox();
        // The knob's middle travels the width less one knob. In a box 238 wide that is 200, and a
        // pointer 50 right of the middle gives 50 / 200 + 0.5 = 0.75.
        float way = box.size.x - kKnob.x;
        if (way > 0)
            Set((object->ToLocal(pointer.at).x - box.middle.x) / way + 0.5f);
    };
    OnPress([follow](bool down, const Pointer& pointer) {
        if (down)
            follow(pointer);
    });
    OnDrag(follow);
    Show();
}

void Slider::Set(float newValue, bool tell)
{
    // Compared after clamping, so dragging on beyond an end tells nobody again.
    bool changes = Clamp01(newValue) != value;
    value = Clamp01(newValue);
    Show();
    if (changes && tell && onChange)
        onChange(*this);
}

void Slider::Show()
{
    const auto* groove = object->Get<Widget>();
    float width = groove ? groove->Size().x : 0;
    if (fill)
    {
        float longest = width - 2 * kGrooveRim;
        fill->SetSize({longest * value, kGroove - 2 * kGrooveRim});
        // Moves the middle so that the left end stays put: at 230 longest and value 0.5 the fill
        // is 115 wide and sits at -57.5, from -115 to 0.
        fill->object->SetLocalX(longest * (value - 1) / 2);
    }
    if (thumb)
        thumb->SetLocalX((width - kKnob.x) * (value - 0.5f));
}

void Slider::Describe(TypeBuilder<Slider>& type)
{
    HitArea::DescribeInto(type);
    FIELDS(type, fill, thumb);
}

// ---- gauges ------------------------------------------------------------------------------------------------------

void Gauge::Draw(Batch& batch, const Affine& place, float alpha)
{
    constexpr float kRim = 5, kGap = 3;
    const Vec2 inside{size.x - 2 * kRim, size.y - 2 * kRim};
    auto draw = [&](const char* name, float left, float width, float height, Colour shown) {
        if (width <= 0 || height <= 0)
            return;
        // left counts from the gauge's left edge, but pictures are placed by their middle: 40 wide
        // at 5 in a gauge of 100 lies at 5 - 30 = -25.
        Affine at = place * Affine{1, 0, 0, 1, Middle() + Vec2{left + (width - size.x) / 2, 0}};
        batch.DrawPicture(FindPicture(name).Centred(), at, shown.WithAlpha(alpha), Colour::clear, {width, height});
    };
    draw("interface/gauge-frame", 0, size.x, size.y, tint);
    if (cells <= 0)
        return draw("interface/gauge-fill", kRim, inside.x * value, inside.y, colour);

    const Colour empty = *Colour::Parse("1c2230");
    // A gauge 103 wide with 4 cells has 93 inside; less three gaps of 3, each cell gets 21.
    const float cell = (inside.x - kGap * (cells - 1)) / cells;
    // A cell begun is lit whole: 0.55 of 4 cells lights three. The 0.01 keeps a rounding error at
    // 0.5 from lighting a third.
    for (int i = 0; i < cells; ++i)
        draw("interface/gauge-cell", kRim + i * (cell + kGap), cell, inside.y,
             i < value * cells - 0.01f ? colour : empty);
}

void Gauge::Describe(TypeBuilder<Gauge>& type) { FIELDS(type, cells, colour); }

void WakeButtonsLater(const Object& parent)
{
    constexpr float kReading = 1;
    std::vector<Button*> buttons;
    parent.Collect(buttons);
    for (Button* button : buttons)
    {
        // Buttons that were off before are switched on with the rest when the time is up.
        button->SetEnabled(false);
        DelayedCall(kReading, [button] { button->SetEnabled(true); }, {.realTime = true, .owner = button->object});
    }
}
