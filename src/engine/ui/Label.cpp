#include "engine/ui/Label.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Glyphs.h"
#include "engine/ui/TextLayout.h"

#include <algorithm>

Label::Label() = default;
Label::~Label() = default;

// ---- settings ----------------------------------------------------------------------------------------------------

void Label::Change() { layout.reset(); }
void Label::LayOutAnew() { Change(); }

template <class Value>
static bool Replace(Value& place, const Value& value)
{
    if (place == value)
        return false;
    place = value;
    return true;
}

void Label::SetText(std::string_view newText)
{
    if (text == newText)
        return;
    text = newText;
    Change();
}

void Label::SetFontSize(float units)
{
    if (Replace(fontSize, std::max(1.0f, units)))
        Change();
}

void Label::SetBold(bool on)
{
    if (Replace(bold, on))
        Change();
}

void Label::SetLetterSpacing(float units)
{
    if (Replace(letterSpacing, units))
        Change();
}

void Label::SetLineSpacing(float units)
{
    if (Replace(lineSpacing, units))
        Change();
}

void Label::SetOutline(float width, Colour colour)
{
    outlineColour = colour;
    if (Replace(outline, width))
        Change();
}

void Label::SetMarkup(bool on)
{
    if (Replace(markup, on))
        Change();
}

void Label::SetWraps(bool on)
{
    if (Replace(wraps, on))
        Change();
}

void Label::SetShrinks(bool on)
{
    if (Replace(shrinks, on))
        Change();
}

void Label::OnResize()
{
    if (wraps || shrinks)
        Change();
}

void Label::SetAlign(TextAlign horizontal, VerticalAlign vertical)
{
    if (align != horizontal)
        Change();
    align = horizontal;
    verticalAlign = vertical;
}

void Label::SetReveal(float characters, float stillAppearing)
{
    revealed = characters;
    appearing = stillAppearing;
}

// ---- the layout --------------------------------------------------------------------------------------------------

// A line may be a little higher than its box: letters seldom fill theirs.
static float HeightFor(float box, float fontSize) { return box + fontSize * 0.35f; }

bool Label::Fits(const TextLayout& made) const
{
    return (size.x <= 0 || made.width <= size.x + 1) &&
           (size.y <= 0 || made.lines.size() <= 1 || made.Height() <= HeightFor(size.y, fontSize));
}

const TextLayout& Label::Layout() const
{
    if (layout)
        return *layout;
    constexpr float kStep = 0.94f, kSmallest = 0.5f, kSmallestForPhrases = 0.8f;
    const bool isPage = align == TextAlign::Left;
    TextStyle style{fontSize,
                    letterSpacing,
                    lineSpacing,
                    outline,
                    wraps ? size.x : 0,
                    isPage && size.y > 0 ? HeightFor(size.y, fontSize) : 0,
                    bold,
                    markup,
                    isPage};
    layout = std::make_unique<TextLayout>(LayOutText(text, style));
    auto isPoor = [this](float next) { return !Fits(*layout) || (layout->cutsPhrases && next > kSmallestForPhrases); };
    for (float scale = kStep; shrinks && isPoor(scale) && scale > kSmallest; scale *= kStep)
    {
        style.fontSize = fontSize * scale;
        style.lineSpacing = lineSpacing * scale;
        *layout = LayOutText(text, style);
    }
    return *layout;
}

const std::string& Label::ProcessedText() const { return Layout().processed; }
Vec2 Label::PrintedSize() const { return {Layout().width, Layout().Height()}; }
float Label::ShownFontSize() const { return Layout().fontSize; }
bool Label::IsOverfull() const { return !Fits(Layout()); }
int Label::LineCount() const { return static_cast<int>(Layout().lines.size()); }
int Label::CharacterCount() const { return static_cast<int>(Layout().characters.size()); }
char32_t Label::CharacterAt(int index) const { return Layout().characters[static_cast<std::size_t>(index)]; }

float Label::UpperEdge() const
{
    const TextLayout& made = Layout();
    const float middle = Middle().y, height = made.step * static_cast<float>(made.lines.size());
    return verticalAlign == VerticalAlign::Top      ? middle + size.y / 2
           : verticalAlign == VerticalAlign::Bottom ? middle - size.y / 2 + height
                                                    : middle + height / 2;
}

// Where a line's pen starts, on its base line, from the object's place.
Vec2 Label::LineStart(int line) const
{
    const TextLayout& made = Layout();
    const Vec2 middle = Middle();
    const float width = made.lines[static_cast<std::size_t>(line)].width;
    const float left = align == TextAlign::Left    ? middle.x - size.x / 2
                       : align == TextAlign::Right ? middle.x + size.x / 2 - width
                                                   : middle.x - width / 2;
    constexpr float kRaised = 1; // letters look centred a little above the middle
    return {left, UpperEdge() - made.step * (static_cast<float>(line) + 0.5f) + kRaised - made.middle};
}

Vec2 Label::EndOfLastLine() const
{
    const TextLayout& made = Layout();
    if (made.lines.empty())
        return Middle();
    return LineStart(LineCount() - 1) + Vec2{made.lines.back().width, made.middle};
}

Vec2 Label::CursorPosition(int character) const
{
    const TextLayout& made = Layout();
    if (made.lines.empty())
    {
        float left = align == TextAlign::Left ? -size.x / 2 : align == TextAlign::Right ? size.x / 2 : 0;
        return Middle() + Vec2{left, -fontSize / 2};
    }
    for (int i = 0; i < LineCount(); ++i)
        for (const TextLayout::Letter& letter : made.lines[static_cast<std::size_t>(i)].letters)
            if (letter.character >= character)
                return LineStart(i) + Vec2{letter.pen.x, made.middle - fontSize / 2};
    return EndOfLastLine() - Vec2{0, fontSize / 2};
}

// ---- drawing -----------------------------------------------------------------------------------------------------

// Colours of the mark-up stand in place of the label's own.
Colour Label::LetterColour(Colour marked, bool isMarked, float alpha) const
{
    Colour colour = (isMarked ? marked : ink) * tint;
    return colour.WithAlpha(colour.a * alpha);
}

void Label::Draw(Batch& batch, const Affine& place, float alpha)
{
    const TextLayout& made = Layout();
    auto shownAt = [&](int character) {
        if (revealed < 0)
            return alpha;
        float behind = revealed - static_cast<float>(character);
        return alpha * (appearing > 0 ? Clamp01(behind / appearing) : behind > 0 ? 1.0f : 0.0f);
    };
    for (std::size_t i = 0; i < made.lines.size(); ++i)
    {
        const TextLayout::Line& line = made.lines[i];
        const Vec2 start = LineStart(static_cast<int>(i));
        for (const TextLayout::Letter& letter : line.letters)
            if (letter.outline)
                batch.DrawGlyph(
                    *letter.outline, place, start + letter.pen,
                    outlineColour.WithAlpha(outlineColour.a * letter.colour.a * ink.a * shownAt(letter.character)));
        for (const TextLayout::Letter& letter : line.letters)
            batch.DrawGlyph(*letter.glyph, place, start + letter.pen,
                            LetterColour(letter.colour, letter.isColoured, shownAt(letter.character)));
        for (const TextLayout::Rule& rule : line.rules)
        {
            Colour colour = LetterColour(rule.colour, rule.isColoured, shownAt(rule.character));
            Vec2 from = start + Vec2{rule.from, rule.y - rule.thickness / 2};
            batch.DrawRectangle(place, from, from + Vec2{rule.to - rule.from, rule.thickness}, colour, colour);
        }
    }
}

void Label::Describe(TypeBuilder<Label>&) {}

// ---- the typewriter ----------------------------------------------------------------------------------------------

void TypewriterEffect::ResetToBeginning()
{
    shown = 0;
    wait = 0;
    active = true;
    if (auto* label = object->Get<Label>())
        label->SetReveal(0, 0);
}

void TypewriterEffect::Finish()
{
    if (!active)
        return;
    active = false;
    if (auto* label = object->Get<Label>())
        label->SetReveal(-1, 0);
    if (onFinished)
        onFinished();
}

float TypewriterEffect::PauseAfter(char32_t character) const
{
    switch (character)
    {
    case '\n':
        return delayOnNewLine;
    case '.':
    case '!':
    case '?':
    case U'。':
    case U'！':
    case U'？':
        return delayOnPeriod;
    default:
        return 0;
    }
}

void TypewriterEffect::Update()
{
    auto* label = object->Get<Label>();
    if (!active || !label)
        return;
    const int count = label->CharacterCount();
    const float appearing = fadeIn * charactersPerSecond; // so many letters are on their way at a time
    const float end = static_cast<float>(count) + appearing;
    for (float left = UnscaledFrameTime(); left > 0 && shown < end && charactersPerSecond > 0;)
    {
        if (wait > 0)
        {
            float pause = std::min(wait, left);
            wait -= pause;
            left -= pause;
            continue;
        }
        const float next = std::floor(shown) + 1, needed = (next - shown) / charactersPerSecond;
        if (needed > left)
        {
            shown += left * charactersPerSecond;
            break;
        }
        left -= needed;
        shown = next;
        if (int written = static_cast<int>(next) - 1; written < count)
            wait = PauseAfter(label->CharacterAt(written));
    }
    if (shown >= end || charactersPerSecond <= 0)
        return Finish();
    label->SetReveal(shown, appearing);
}

void TypewriterEffect::Describe(TypeBuilder<TypewriterEffect>& type)
{
    type.Field("charsPerSecond", &TypewriterEffect::charactersPerSecond);
    type.Field("fadeInTime", &TypewriterEffect::fadeIn);
    FIELDS(type, delayOnPeriod, delayOnNewLine);
}
