#pragma once

#include "engine/ui/HitArea.h"
#include "engine/ui/Sprite.h"

// A hit area that shows its state on its object's picture. Switched off (SetEnabled) it shows the disabled look and
// can't be clicked.
class Button : public HitArea
{
public:
    enum class State { Normal, Hover, Pressed, Disabled };

    // Pictures per state; an empty one keeps the normal picture. "button-normal" finds its siblings by itself. A state
    // whose colour is white shows the normal colour, darkened where it has no picture of its own.
    std::string normalPicture, hoverPicture, pressedPicture, disabledPicture;
    Colour normalColour, hoverColour, pressedColour, disabledColour;
    void SetNormalPicture(std::string_view name); // with its siblings
    State CurrentState() const;
    void ShowState(); // after a change of pictures or colours

    bool CoversWhileOff() const override { return true; }
    float SeenFor() const override;
    void OnEnable() override { ShowState(); }
    void OnDisable() override;
    void Update() override;
    static void Describe(TypeBuilder<Button>& type);

private:
    void ChoosePictures(std::string_view name);
    void AdoptLook(const Sprite& sprite);
    Colour DefaultShade(State state) const;
    void ShowContent(bool disabled);
    void GiveWay(bool wasPressed);
    void NoteIfNew();

    double newSince = 0;
    int knownShowing = -1;

    State shown = State::Normal;
    Vec3 scaleAtRest{1, 1, 1};
    std::string shownPicture;
    Colour shownColour;
    bool hasShown = false;
    bool contentIsDisabled = false;
    Colour textColour; // while disabled: what it was before
    std::optional<Colour> iconColour;
};

class Toggle : public HitArea
{
public:
    bool Value() const { return value; }
    void Set(bool on, bool tell = true);
    int group = 0; // of siblings with the same number one is on
    Object* shownWhileOn = nullptr;
    std::function<void(Toggle&)> onChange;

    bool CoversWhileOff() const override { return true; }
    void OnCreate() override;
    static void Describe(TypeBuilder<Toggle>& type);

private:
    void Show();
    void SwitchOthersOff(bool tell);
    bool value = false;
};

class Slider : public HitArea
{
public:
    float Value() const { return value; }
    void Set(float newValue, bool tell = true);
    Sprite* fill = nullptr;
    Object* thumb = nullptr;
    std::function<void(Slider&)> onChange;

    bool CoversWhileOff() const override { return true; }
    void OnCreate() override;
    static void Describe(TypeBuilder<Slider>& type);

private:
    void Show();
    float value = 0;
};

// A bar with a value from 0 to 1, whole or in cells.
class Gauge : public Widget
{
public:
    float Value() const { return value; }
    void SetValue(float share) { value = Clamp01(share); }
    int cells = 0;
    Colour colour;

    void Draw(Batch& batch, const Affine& place, float alpha) override;
    static void Describe(TypeBuilder<Gauge>& type);

private:
    float value = 0;
};

// The buttons below it wake after a second: nobody shall press what he hasn't read.
void WakeButtonsLater(const Object& parent);
