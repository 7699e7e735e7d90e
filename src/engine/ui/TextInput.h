#pragma once

#include "engine/ui/HitArea.h"

#include <string>
#include <string_view>

struct InputEvent;
class Label;

// A field to write in, with the system's text cursor and input method. The text shows on the object's label.
class TextInput : public HitArea
{
public:
    const std::string& Value() const { return value; }
    void SetValue(std::string_view text, bool tell = true); // without the filter, but within the limit
    int characterLimit = 0;                                 // 0: none; counts characters, not bytes
    bool password = false;
    // Keeps a character or drops it. Covers typed, pasted and composed text alike.
    std::function<bool(const std::string& textSoFar, char32_t character)> filter;
    std::function<void()> onChange, onSubmit;

    void Focus();
    void Unfocus();
    bool HasFocus() const;
    static void UnfocusAll();

    // From the window
    void Insert(std::string_view typed);
    void Compose(std::string_view unfinished);
    void Key(std::string_view key);
    static bool Take(const InputEvent& event); // true if a field had use for it

    bool CoversWhileOff() const override { return true; }
    void OnCreate() override;
    void OnDisable() override { Unfocus(); }
    void Update() override;
    static void Describe(TypeBuilder<TextInput>& type);

private:
    void Show();
    void Change(std::u32string text, int newCursor);

    std::string value;
    std::string composing;  // what the input method has not finished
    int cursor = 0;         // in characters
    int firstShown = 0;     // where the text is longer than the field
    float sinceChange = 0;  // the cursor blinks from then on
    Object* mark = nullptr; // the cursor
};
