#pragma once

#include "engine/core/EnumNames.h"
#include "engine/ui/Widget.h"

#include <functional>
#include <memory>
#include <string>

struct TextLayout;

enum class TextAlign { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

// Wrapped text. Printed sizes are right in the same call. Mark-up: [b] [i] [u] [s] [sub] [sup] with their closings,
// [RRGGBB] [RRGGBBAA] [AA] and [-]; unknown brackets stay as written.
class Label : public Widget
{
public:
    Label();
    ~Label() override;

    const std::string& Text() const { return text; }
    void SetText(std::string_view newText);
    void LayOutAnew(); // after a change of the language, which may write the same letters differently
    const std::string& ProcessedText() const; // with the line breaks of the wrapping

    float FontSize() const { return fontSize; }
    void SetFontSize(float units);
    void SetBold(bool on);
    void SetLetterSpacing(float units);
    float LineSpacing() const { return lineSpacing; }
    void SetLineSpacing(float units); // between the lines, on top of the font size
    void SetAlign(TextAlign horizontal, VerticalAlign vertical = VerticalAlign::Center);
    void SetOutline(float width, Colour colour = Colour::black);
    void SetMarkup(bool on);  // off for texts from strangers
    void SetWraps(bool on);   // off: one line, as wide as it needs
    void SetShrinks(bool on); // a text too large for the widget gets a smaller font
    // Shows the text up to a character and a share of it; the last ones are still appearing. -1: all of it.
    void SetReveal(float characters, float appearing);

    // The colour of the letters where the widget's tint is white, and their own alpha beside that of the object.
    Colour Ink() const { return ink; }
    void SetInk(Colour colour) { ink = colour; }

    Vec2 PrintedSize() const;
    float PrintedWidth() const { return PrintedSize().x; }
    float PrintedHeight() const { return PrintedSize().y; }
    int LineCount() const;
    float ShownFontSize() const;              // smaller than the set one where the text had to shrink
    bool IsOverfull() const;                  // the text leaves its box, however small it got
    Vec2 EndOfLastLine() const;               // from the object's place
    float UpperEdge() const;                  // of the first line, from there too
    int CharacterCount() const;               // printed ones with the breaks between lines, without mark-up
    char32_t CharacterAt(int index) const;    // of these
    Vec2 CursorPosition(int character) const; // the lower end of a text cursor in front of it, from the object's place

    void Draw(Batch& batch, const Affine& place, float alpha) override;
    void OnResize() override;
    static void Describe(TypeBuilder<Label>& type);

private:
    const TextLayout& Layout() const;
    void Change(); // drops the layout
    Colour LetterColour(Colour marked, bool isMarked, float alpha) const;
    bool Fits(const TextLayout& made) const;
    Vec2 LineStart(int line) const;

    std::string text;
    mutable std::unique_ptr<TextLayout> layout; // made when asked, dropped when something changes
    Colour ink, outlineColour = Colour::black;
    float fontSize = 28, letterSpacing = 0, lineSpacing = 8, outline = 0;
    float revealed = -1, appearing = 0; // characters; below 0 all
    TextAlign align = TextAlign::Center;
    VerticalAlign verticalAlign = VerticalAlign::Center;
    bool bold = false, markup = true, wraps = true, shrinks = false;
};

// Shows the text of its label letter by letter, on real time.
class TypewriterEffect : public Component
{
public:
    float charactersPerSecond = 30;
    float fadeIn = 0.1f; // of each letter
    float delayOnPeriod = 0, delayOnNewLine = 0;
    std::function<void()> onFinished;

    void ResetToBeginning(); // without showing the full text first
    void Finish();
    bool IsActive() const { return active; }

    void OnEnable() override { ResetToBeginning(); }
    void Update() override;
    static void Describe(TypeBuilder<TypewriterEffect>& type);

private:
    float PauseAfter(char32_t character) const;
    float shown = 0, wait = 0;
    bool active = false;
};
