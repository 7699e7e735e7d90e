/*
 * Edits one line of text in whichever field has the focus. Take hands the window's events to that
 * field: Insert and Key work out new text and a new cursor, and Change stores them, redraws and
 * tells onChange. Positions count code points, so the stored UTF-8 is unpacked for each edit and
 * packed again. Text under composition is kept apart from the value and joins it on screen alone.
 * Show picks the stretch that fits the label and places the cursor.
 */
#include "engine/ui/TextInput.h"

#include "engine/core/Clock.h"
#include "engine/core/InputEvents.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/draw/Window.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

// Shared by all fields, so at most one has the focus.
static Ref<TextInput> focused;

// ---- focus -------------------------------------------------------------------------------------------------------

void TextInput::Focus()
{
    if (HasFocus() || !IsRunning())
        return;
    // The former field must end its writing and hide its cursor before this one starts.
    UnfocusAll();
    focused = this;
    cursor = static_cast<int>(ToCodePoints(value).size());
    const Box box = TouchBox();
    StartWriting(object->ToWorld(box.middle - box.size / 2).XY(), object->ToWorld(box.middle + box.size / 2).XY());
    Show();
}

void TextInput::Unfocus()
{
    if (!HasFocus())
        return;
    // Cleared before Show, which asks HasFocus whether to hide the cursor and return to the
    // beginning. Unfinished composition is dropped, not inserted.
    focused = nullptr;
    composing.clear();
    StopWriting();
    Show();
}

bool TextInput::HasFocus() const { return focused == this; }

void TextInput::UnfocusAll()
{
    if (focused)
        focused->Unfocus();
}

// ---- writing -----------------------------------------------------------------------------------------------------

void TextInput::SetValue(std::string_view text, bool tell)
{
    std::u32string characters = ToCodePoints(text);
    if (characterLimit > 0 && characters.size() > static_cast<std::size_t>(characterLimit))
        characters.resize(static_cast<std::size_t>(characterLimit));
    // Compared after the cut: with a limit of 4, setting "abcdef" over "abcd" changes nothing and
    // tells nobody.
    std::string before = value;
    value = FromCodePoints(characters);
    cursor = static_cast<int>(characters.size());
    Show();
    if (tell && value != before && onChange)
        onChange();
}

// Also serves plain cursor moves, which redraw but don't call onChange. The callback comes last
// and may read the new value.
void TextInput::Change(std::u32string text, int newCursor)
{
    cursor = newCursor;
    std::string written = FromCodePoints(text);
    bool changes = written != value;
    value = std::move(written);
    Show();
    if (changes && onChange)
        onChange();
}

void TextInput::Insert(std::string_view typed)
{
    // Finished text takes the place of what was being composed.
    composing.clear();
    std::u32string text = ToCodePoints(value);
    int at = std::min(cursor, static_cast<int>(text.size()));
    for (char32_t character : ToCodePoints(typed))
    {
        // Checked for each character against the text so far, including those just accepted. With
        // a limit of 5, typing "XYZ" after the first letter of "abc" gives "aXYbc" and drops the
        // Z. Line breaks and tabs fall under the control characters.
        bool isFull = characterLimit > 0 && static_cast<int>(text.size()) >= characterLimit;
        if (isFull || character < 0x20 || character == 0x7f || (filter && !filter(FromCodePoints(text), character)))
            continue;
        text.insert(static_cast<std::size_t>(at++), 1, character);
    }
    Change(std::move(text), at);
}

void TextInput::Compose(std::string_view unfinished)
{
    // Neither the value nor onChange is touched until the text arrives through Insert, where
    // filter and limit apply.
    composing = unfinished;
    Show();
}

void TextInput::Key(std::string_view key)
{
    std::u32string text = ToCodePoints(value);
    const int end = static_cast<int>(text.size());
    int at = std::min(cursor, end);
    // Backspace at the beginning and unknown keys match no branch and reach Change with the text
    // as it was.
    if (key == "Backspace" && at > 0)
        text.erase(static_cast<std::size_t>(--at), 1);
    else if (key == "Delete" && at < end)
        text.erase(static_cast<std::size_t>(at), 1);
    else if (key == "Left")
        at = std::max(0, at - 1);
    else if (key == "Right")
        at = std::min(end, at + 1);
    else if (key == "Home")
        at = 0;
    else if (key == "End")
        at = end;
    else if (key == "Escape")
        return Unfocus();
    else if (key == "Return" || key == "Keypad Enter")
    {
        // The field keeps its text and the focus.
        if (onSubmit)
            onSubmit();
        return;
    }
    Change(std::move(text), at);
}

// While a field is written in, letters are no shortcuts.
bool TextInput::Take(const InputEvent& event)
{
    if (!focused)
        return false;
    switch (event.kind)
    {
    case InputEvent::Kind::Text:
        focused->Insert(event.text);
        return true;
    case InputEvent::Kind::Compose:
        focused->Compose(event.text);
        return true;
    case InputEvent::Kind::Key:
        // The length test lets a plain F through to the field; the first two characters are enough
        // to tell F12 as well.
        if (event.text.size() > 1 && event.text[0] == 'F' && event.text[1] >= '1' && event.text[1] <= '9')
            return false; // F1 to F12 stay the developer's
        focused->Key(event.text);
        // Taken even if the key had no effect, so that it doesn't go on to act elsewhere.
        return true;
    default:
        return false;
    }
}

// ---- the looks ---------------------------------------------------------------------------------------------------

void TextInput::OnCreate()
{
    OnClick([this] { Focus(); });
    if (auto* label = object->Get<Label>())
    {
        // Typed characters are to appear as they are, and on one line, since Show fits the text by
        // its width alone.
        label->SetMarkup(false);
        label->SetWraps(false);
    }
    Show();
}

void TextInput::Show()
{
    auto* label = object->Get<Label>();
    if (!label)
        return;
    std::u32string text = ToCodePoints(value);
    const std::u32string unfinished = ToCodePoints(composing);
    std::size_t at = std::min(static_cast<std::size_t>(cursor), text.size());
    text.insert(at, unfinished);
    at += unfinished.size();
    // One dot for each character, so the cursor's index still holds.
    if (password)
        text.assign(text.size(), U'\u2022');

    // The part that fits, with the cursor in it; at rest the beginning.
    if (!HasFocus())
        firstShown = 0, at = 0;
    std::size_t first = std::min(static_cast<std::size_t>(firstShown), at), end = text.size();
    // Measures by setting the label's text, so each trial replaces what is shown.
    auto fits = [&](std::size_t from, std::size_t to) {
        label->SetText(FromCodePoints(std::u32string_view(text).substr(from, to - from)));
        return label->PrintedWidth() <= label->Size().x;
    };
    // Moves the beginning on until the cursor is in sight, then back while the rest still fits, as
    // after a deletion, and last cuts the tail. If 10 of 15 equal letters fit and the cursor is at
    // the end, letters 5 to 15 show; after Home it is 0 to 10.
    while (first < at && !fits(first, at))
        ++first;
    while (first > 0 && fits(first - 1, end))
        --first;
    while (end > at && !fits(first, end))
        --end;
    // The last trial may have been one that failed, so the chosen part is set again.
    fits(first, end);
    firstShown = static_cast<int>(first);
    // Restarts the blinking, so the cursor is visible right after each edit or move.
    sinceChange = 0;

    if (!HasFocus())
    {
        if (mark)
            mark->SetActive(false);
        return;
    }
    constexpr float kWidth = 2.5f;
    if (!mark)
    {
        mark = Object::Create("cursor", object);
        mark->Add<Sprite>().SetFade(label->Ink(), label->Ink());
    }
    mark->Get<Sprite>()->SetSize({kWidth, label->FontSize()});
    // Counted from the first character shown, not from the beginning of the text.
    Vec2 foot = label->CursorPosition(static_cast<int>(at - first));
    mark->SetLocalPosition({foot.x + kWidth / 2, foot.y + label->FontSize() / 2});
    mark->SetActive(true);
}

void TextInput::Update()
{
    if (!HasFocus() || !mark)
        return;
    constexpr float kBlink = 0.53f;
    sinceChange += UnscaledFrameTime();
    // On for 0.53 seconds and off for as long: at 0.6 it is hidden, at 1.1 it shows again.
    mark->SetActive(std::fmod(sinceChange, 2 * kBlink) < kBlink);
}

void TextInput::Describe(TypeBuilder<TextInput>& type)
{
    DescribeInto(type);
    FIELDS(type, characterLimit, password);
}
