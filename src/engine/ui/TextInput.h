#pragma once

#include "engine/ui/HitArea.h"

class Label;

// A field to write in, with the system's text cursor and input method.
class TextInput : public HitArea
{
public:
    const std::string& Value() const { return value; }
    void SetValue(std::string_view text, bool tell = true);
    int characterLimit = 0; // 0: none; counts characters, not bytes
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

    void OnCreate() override;
    void OnDisable() override;
    void Update() override;
    static void Describe(TypeBuilder<TextInput>& type);

private:
    void Show();
    std::string value, composing;
    int cursor = 0; // in characters
    Label* label = nullptr;
};
