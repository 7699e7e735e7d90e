// How the fields of a layout file become pictures, texts and things to press.

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Scenery.h"
#include "engine/scene/Followers.h"
#include "engine/scene/LayoutRoot.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/WidgetTweens.h"

#include <algorithm>

namespace {

// The look a text starts from. AddText takes a value from here only where the form has no
// fontSize, colour, bold or textAlpha of its own.
struct TextLook
{
    const char* name;
    float size;
    const char* colour;
    bool bold;
    float alpha;
};

// What Colour::Parse makes of these is dereferenced without a check, so each has to stay a colour
// that it can read.
constexpr const char *kCream = "ecd9b2", *kAmber = "ffc467", *kNight = "0c0b10", *kEmber = "e09a4c";
constexpr float kLineHeight = 1.32f; // times the font size

const TextLook& FindTextLook(std::string_view name)
{
    // Static, because the returned reference points into this table and has to outlive the call.
    static constexpr TextLook looks[] = {{"body", 28, kCream, false, 1},   {"title", 40, kAmber, true, 1},
                                         {"heading", 32, kAmber, true, 1}, {"small", 24, kCream, false, .72f},
                                         {"number", 30, kCream, false, 1}, {"numbers", 30, kCream, false, 1}};
    for (const TextLook& look : looks)
        if (look.name == name)
            return look;
    // An unknown style gets the first entry, so body has to stay at the front.
    return looks[0];
}

// Finds the word anywhere in the text, so one field can carry two directions: "bottomleft" holds
// both "bottom" and "left".
bool Holds(std::string_view text, std::string_view word) { return text.find(word) != std::string_view::npos; }

} // namespace

std::string WidgetDress::Kind() const { return ReadText(form, "kind"); }

// -0.5 to 0.5: which point of the widget its object stands on.
Vec2 WidgetDress::PivotShare() const
{
    const std::string pivot = ReadText(form, "pivot");
    // Up is positive: "topleft" gives {-0.5, 0.5}. An axis that the text doesn't mention stays at
    // 0, the middle.
    return {Holds(pivot, "left")    ? -0.5f
            : Holds(pivot, "right") ? 0.5f
                                    : 0,
            Holds(pivot, "bottom") ? -0.5f
            : Holds(pivot, "top")  ? 0.5f
                                   : 0};
}

Vec2 WidgetDress::Size() const
{
    const std::string piece = ReadText(form, "piece");
    // The form's own size wins. Without one the widget is as large as its picture, and without a
    // picture either it is {0, 0}.
    return ReadPair(form, "size", piece.empty() ? Vec2{} : FindPicture(piece).Box());
}

// Turns one form into components and children of the object. Most steps leave at once if the form
// lacks their fields, and they take a component or child that is already there before they make
// one, so a second run doesn't double the parts. The order matters: PlaceObject sets the alpha of
// the widget that the first steps add, and AddTween starts a movement from the position that
// PlaceObject has set.
void WidgetDress::Apply()
{
    AddPanel();
    AddPicture();
    AddIcon();
    AddText();
    AddFigure();
    AddPlace();
    AddSlider();
    AddList();
    AddTouch();
    PlaceObject();
    AddFollowers();
    AddTween();
    object.SetActive(ReadFlag(form, "shown", true));
}

// Whatever has no look of its own still has a size and an alpha.
void WidgetDress::AddPanel()
{
    const std::string kind = Kind();
    // These three get a Sprite, a Label or a Gauge in the next steps, and that carries the size in
    // place of a panel.
    if (kind == "sprite" || kind == "label" || kind == "gauge")
        return;
    auto& panel = object.GetOrAdd<Panel>();
    panel.clips = kind == "scroll" || kind == "list";
    panel.SetOwnSize(Size());
    panel.SetPivot(PivotShare());
}

void WidgetDress::AddPicture()
{
    const std::string kind = Kind(), piece = ReadText(form, "piece");
    const Json* fade = Member(form, "fade");
    if (kind == "gauge")
    {
        auto& gauge = object.GetOrAdd<Gauge>();
        gauge.SetOwnSize(Size());
        gauge.cells = static_cast<int>(ReadNumber(form, "cells"));
        // With cells the value counts cells: 3 of 5 gives 0.6. Without them it is taken as the
        // share itself, divided by 1 instead of by zero.
        gauge.SetValue(ReadNumber(form, "value", 1) / (gauge.cells > 0 ? static_cast<float>(gauge.cells) : 1));
        gauge.colour = ReadColour(form, "tint", *Colour::Parse(kEmber));
        return;
    }
    // Any kind can carry a picture on its own object, but only "sprite" gets the component when
    // the form names no piece, fade or plain colour.
    if (kind != "sprite" && piece.empty() && !fade && !Member(form, "plain"))
        return;
    auto& sprite = object.GetOrAdd<Sprite>();
    sprite.SetPivot(PivotShare());
    sprite.SetPicture(piece);
    // The tint gives only the colour; how transparent the widget is comes from the field "alpha"
    // in PlaceObject.
    sprite.SetTint(ReadColour(form, "tint").WithAlpha(1));
    sprite.SetFlip(ReadFlag(form, "flip"));
    sprite.SetFlat(Colour::Parse(ReadText(form, "flat")));
    // A toggle shows its piece at the picture's own size, because its Size may be a larger area to
    // press: a 48 by 48 box in a toggle of 300 by 60 stays 48 by 48. Other kinds stretch the
    // picture over the whole widget unless pieceSize is given.
    sprite.SetOwnSize(
        ReadPair(form, "pieceSize", kind == "toggle" && !piece.empty() ? FindPicture(piece).Box() : Size()));
    // A fade counts only as a pair of two texts, and a colour that can't be read becomes clear. A
    // plain colour is a fade with the same colour at both ends, used when there is no valid pair.
    if (fade && fade->is_array() && fade->size() == 2 && (*fade)[0].is_string() && (*fade)[1].is_string())
        sprite.SetFade(Colour::Parse((*fade)[0].get<std::string>()).value_or(Colour::clear),
                       Colour::Parse((*fade)[1].get<std::string>()).value_or(Colour::clear));
    else if (Member(form, "plain"))
        sprite.SetFade(ReadColour(form, "plain"), ReadColour(form, "plain"));
    if (Member(form, "sweep"))
        sprite.SetFillKind(Sprite::FillKind::Radial);
    // "sweep" goes before "fill" if both are there. With neither, the amount isn't touched, so a
    // sprite that is dressed again keeps the one it has.
    if (Member(form, "sweep") || Member(form, "fill"))
        sprite.SetFillAmount(ReadNumber(form, "sweep", ReadNumber(form, "fill", 1)));
}

void WidgetDress::AddIcon()
{
    const std::string icon = ReadText(form, "icon");
    Object* sign = object.Child("icon");
    if (icon.empty())
    {
        // Only hidden, so that a later run with an icon finds the child again.
        if (sign)
            sign->SetActive(false);
        return;
    }
    if (!sign)
    {
        sign = Object::Create("icon", &object);
        sign->SetSiblingIndex(0);
        sign->Add<Sprite>();
    }
    const float side = ReadNumber(form, "iconSize", 48);
    const Vec2 pivot = PivotShare(), size = Size(), at = ReadPair(form, "iconAt");
    auto& sprite = *sign->Get<Sprite>();
    sprite.SetPicture(icon);
    sprite.SetOwnSize({side, side});
    sprite.SetFlat(Colour::Parse(ReadText(form, "iconColour")));
    // "iconAt" counts from the middle of the widget, but the child's position counts from the
    // pivot. With the pivot at the left of a widget 200 wide, the middle lies 100 to the right,
    // and at.x + 100 is what comes out.
    sign->SetLocalPosition({at.x - pivot.x * size.x, at.y - pivot.y * size.y});
    sign->SetActive(true);
}

void WidgetDress::AddText()
{
    const std::string kind = Kind();
    // A "sample" gives any kind a label, so a button gets its caption here and a list the text
    // that its TextList works with.
    if (kind != "label" && kind != "input" && !Member(form, "sample"))
        return;
    auto& label = object.GetOrAdd<Label>();
    const TextLook& look = FindTextLook(ReadText(form, "style", "body"));
    const Vec2 size = Size(), pivot = PivotShare();
    const bool isPressed = kind == "button" || kind == "input";
    constexpr float kButtonEnds = 48; // of the width, for caps and rivets
    const Vec2 room = ReadPair(form, "textSize", isPressed ? Vec2{size.x - kButtonEnds, size.y} : size);
    const Vec2 at = ReadPair(form, "textAt");
    label.SetPivot(pivot);
    label.SetOwnSize(room);
    // Moves the middle of the text's room onto the middle of the widget, then by "textAt". A
    // button 240 wide leaves a room of 192; with the pivot at the left the offset is -0.5 * (192 -
    // 240) = 24, the same margin on both sides.
    label.SetOffset({at.x + pivot.x * (room.x - size.x), at.y + pivot.y * (room.y - size.y)});

    const float fontSize = ReadNumber(form, "fontSize", look.size);
    const std::string align = ReadText(form, "align", "center");
    // The mere presence of "pivot" counts here, whatever it says.
    const bool isFree = Holds(align, "top") || Holds(align, "bottom") || Member(form, "pivot");
    label.SetFontSize(fontSize);
    label.SetBold(ReadFlag(form, "bold", look.bold));
    // The form gives the whole height of a line, the label wants only what is added to the font
    // size: 1.32 at size 28 adds 8.96.
    label.SetLineSpacing((ReadNumber(form, "lineHeight", kLineHeight) - 1) * fontSize);
    label.SetAlign(Holds(align, "left")    ? TextAlign::Left
                   : Holds(align, "right") ? TextAlign::Right
                                           : TextAlign::Center,
                   Holds(align, "top")      ? VerticalAlign::Top
                   : Holds(align, "bottom") ? VerticalAlign::Bottom
                                            : VerticalAlign::Center);
    label.SetShrinks(!isFree && kind != "input"); // the others have room to grow, or code that measures them
    Colour ink = ReadColour(form, "colour", *Colour::Parse(look.colour));
    // "textAlpha" replaces the alpha of the style but multiplies that of the colour: an ink of 0.5
    // in the style "small" ends at 0.36.
    ink.a *= ReadNumber(form, "textAlpha", look.alpha);
    label.SetInk(ink);
    label.SetOutline(ReadNumber(form, "outline"), *Colour::Parse(kNight));
}

// One layer for each animation, from back to front.
void WidgetDress::AddFigure()
{
    const std::string asset = ReadText(form, "figure");
    if (asset.empty())
        return;
    std::vector<std::string> animations = Split(ReadText(form, "play"), "+");
    // The rank of a layer by its name: "Run_Upper+Run+Run_Shield" is sorted into Run_Shield, Run,
    // Run_Upper. The sort is stable, so names of equal rank keep the order of the form.
    auto layerOf = [](const std::string& name) { return Holds(name, "_Shield") ? 0 : Holds(name, "_Upper") ? 2 : 1; };
    std::ranges::stable_sort(animations, {}, layerOf);
    std::vector<Figure*> figures;
    object.Collect(figures);
    // Only figures on this very object are its layers; those that belong to other objects must not
    // be taken over.
    std::erase_if(figures, [&](const Figure* figure) { return figure->object != &object; });
    while (figures.size() < animations.size())
        figures.push_back(&object.Add<Figure>());
    for (std::size_t i = 0; i < figures.size(); ++i)
    {
        Figure& figure = *figures[i];
        // Layers left from an earlier run with more animations are switched off, not removed, and
        // serve again when they are needed.
        figure.SetEnabled(i < animations.size());
        if (!figure.IsEnabled())
            continue;
        figure.realTime = true;
        figure.SetAsset(asset);
        figure.SetSkin(ReadText(form, "skin", "default"));
        figure.Play(animations[i], true);
        figure.SetTrackTime(ReadNumber(form, "time"));
        // In a still layout the figure stands at the moment that "time" has just set.
        figure.SetSpeed(layout.isStill ? 0 : 1);
        figure.SetFlipX(ReadFlag(form, "flip"));
        figure.SetTint(ReadColour(form, "tint"));
    }
}

void WidgetDress::AddPlace()
{
    const std::string place = ReadText(form, "place");
    if (place.empty())
        return;
    auto& scenery = object.GetOrAdd<Scenery>();
    scenery.SetPlace(place);
    scenery.SetLayers(ReadNames(form, "layers"));
    scenery.camera = ReadNumber(form, "camera");
}

// Finds the child by name or makes it, then sets its picture, size and tint anew each time. The
// reference is to a component of the child, so it is good only as long as the child lives.
static Sprite& ChildSprite(Object& parent, const char* name, const char* picture, Vec2 size, Colour tint = {})
{
    Object* child = parent.Child(name);
    if (!child)
        child = Object::Create(name, &parent);
    auto& sprite = child->GetOrAdd<Sprite>();
    sprite.SetPicture(picture);
    sprite.SetOwnSize(size);
    sprite.SetTint(tint);
    return sprite;
}

void WidgetDress::AddSlider()
{
    if (Kind() != "slider")
        return;
    auto& slider = object.GetOrAdd<Slider>();
    ChildSprite(object, "groove", "slider-track", {Size().x, 16});
    slider.fill = &ChildSprite(object, "fill", "gauge-fill", {0, 8}, *Colour::Parse(kEmber));
    slider.thumb = ChildSprite(object, "thumb", "slider-knob", {38, 54}).object;
    // Comes last, because fill and thumb have to be in place before the slider is given its value.
    slider.Set(ReadNumber(form, "value", 0.5f), false);
}

void WidgetDress::AddList()
{
    const std::string kind = Kind();
    if (kind == "list" && Member(form, "sample"))
    {
        object.GetOrAdd<TextList>();
        return;
    }
    // With "scrolls" false only the panel from AddPanel remains, which still has clips set.
    if ((kind != "scroll" && kind != "list") || !ReadFlag(form, "scrolls", true))
        return;
    ScrollView& view = kind == "list" ? object.GetOrAdd<RecyclingList>() : object.GetOrAdd<ScrollView>();
    // Content from an earlier run is kept, with whatever was put into it.
    if (!view.content)
        view.content = Object::Create("content", &object);
}

void WidgetDress::AddTouch()
{
    const std::string kind = Kind();
    if (kind == "button")
    {
        auto& button = object.GetOrAdd<Button>();
        button.normalColour = ReadColour(form, "tint").WithAlpha(1);
        button.SetNormalPicture(ReadText(form, "piece"));
    }
    else if (kind == "toggle")
        object.GetOrAdd<Toggle>();
    else if (kind == "input")
    {
        auto& input = object.GetOrAdd<TextInput>();
        // A sample is there to show the layout; in any other case the field starts empty.
        input.SetValue(layout.showsSamples ? ReadText(form, "sample") : "", false);
    }
    else if (!object.Get<HitArea>() && (ReadFlag(form, "cover") || Member(form, "calls") || Member(form, "touch")))
        object.Add<HitArea>();

    auto* area = object.Get<HitArea>();
    if (area)
    {
        area->costs = ReadFlag(form, "costs");
        area->byThePiece = ReadFlag(form, "byThePiece");
    }
    // Without these two fields the area keeps the size it has. "pieceSize" makes the picture
    // differ from the widget, so the area is then set to the widget's size unless "touch" gives
    // another.
    if (!area || (!Member(form, "touch") && !Member(form, "pieceSize")))
        return;
    const Vec2 size = Size(), pivot = PivotShare();
    area->size = ReadPair(form, "touch", size);
    // From the pivot back to the middle of the widget: with the pivot at the top of a height of
    // 100 the offset is -50.
    area->offset = {-pivot.x * size.x, -pivot.y * size.y};
}

void WidgetDress::PlaceObject()
{
    const Vec2 size = Size(), pivot = PivotShare(), at = ReadPair(form, "at");
    // "at" places the middle of the widget, whatever its pivot: at 0 with a width of 200 and the
    // pivot at the left, the object stands 100 left of the parent's middle.
    object.SetLocalPosition({parentMiddle.x + at.x + pivot.x * size.x, parentMiddle.y + at.y + pivot.y * size.y});
    const float scale = ReadNumber(form, "scale", 1);
    object.SetLocalScale({scale, scale, 1});
    object.SetLocalRotation(ReadNumber(form, "turn") - layout.TurnAround(form));
    if (auto* widget = object.Get<Widget>())
        widget->SetAlpha(ReadNumber(form, "alpha", 1));
}

void WidgetDress::AddFollowers()
{
    for (const char* field : {"over", "after"})
    {
        const Json* rule = Member(form, field);
        // A rule is a pair of a part's name and a gap, like ["title", 12]. Anything of another
        // shape is passed over.
        if (!rule || !rule->is_array() || rule->size() != 2 || !(*rule)[0].is_string() || !(*rule)[1].is_number())
            continue;
        const LayoutRoot::Part* text = layout.Find((*rule)[0].get<std::string>());
        // Both fields share one component, so "after", which is read second, wins over "over".
        auto& follower = object.GetOrAdd<FollowsText>();
        // A name that isn't found, or a part without an object, leaves the label null.
        follower.label = text && text->object ? text->object->Get<Label>() : nullptr;
        follower.side = field == std::string_view("over") ? FollowsText::Side::Above : FollowsText::Side::Behind;
        follower.gap = (*rule)[1].get<float>();
    }
}

void WidgetDress::AddTween()
{
    const Json* tween = Member(form, "tween");
    if (!tween || !tween->is_object())
        return;
    const std::string change = ReadText(*tween, "change");
    WidgetTween* added = nullptr;
    if (change == "alpha")
    {
        auto& alpha = object.GetOrAdd<TweenAlpha>();
        alpha.from = ReadNumber(*tween, "from");
        alpha.to = ReadNumber(*tween, "to", 1);
        added = &alpha;
    }
    else if (change == "scale")
    {
        auto& scale = object.GetOrAdd<TweenScale>();
        const float from = ReadNumber(*tween, "from", 1), to = ReadNumber(*tween, "to", 1);
        scale.from = {from, from, 1};
        scale.to = {to, to, 1};
        added = &scale;
    }
    else if (change == "colour")
    {
        auto& colour = object.GetOrAdd<TweenColour>();
        colour.from = ReadColour(*tween, "from", Colour::white);
        colour.to = ReadColour(*tween, "to", Colour::white);
        added = &colour;
    }
    else if (change == "position")
    {
        // The movement is relative: it starts where PlaceObject has put the object, and "by" [0,
        // 20] ends 20 higher.
        auto& position = object.GetOrAdd<TweenPosition>();
        position.from = object.LocalPosition();
        position.to = position.from + Vec3(ReadPair(*tween, "by"));
        added = &position;
    }
    // An unknown "change" adds no tween, so there is nothing to time.
    if (!added)
        return;
    added->seconds = ReadNumber(*tween, "seconds", 1);
    added->delay = ReadNumber(*tween, "delay");
    // Either spelling will do, and both go before "loop".
    const bool isPingPong = ReadText(*tween, "style") == "pingpong" || ReadFlag(*tween, "pingPong");
    added->style = isPingPong                            ? WidgetTween::Style::PingPong
                   : ReadText(*tween, "style") == "loop" ? WidgetTween::Style::Loop
                                                         : WidgetTween::Style::Once;
    // What a field of the class holds is started by its code.
    added->runs = ReadFlag(*tween, "runs", !Member(*tween, "in")) && !layout.isStill;
}
