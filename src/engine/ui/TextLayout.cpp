/*
 * Turns a marked-up text into lines of placed letters and rules. LayOutText hands a text that
 * isn't empty to a Setter, whose Run reads the characters with their mark-up, measures them and,
 * if there is a width to wrap in, finds where lines may break. The paragraphs are first wrapped on
 * trial, to learn how many lines are left over, then set one by one, when spare lines may go into
 * ending lines with a clause. Trial and setting share EndOfLine, so both depend on the flags kept
 * in the Setter.
 */
#include "engine/ui/TextLayout.h"

#include "engine/core/Text.h"
#include "engine/core/WordJoiner.h"
#include "engine/draw/Glyphs.h"
#include "engine/ui/LineBreaks.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float kSmallerSize = 0.8f;    // of [sub] and [sup]
constexpr float kLoweredBy = 0.12f;     // of the font size, for [sub]
// The closing bracket is looked for only this far, so a mark holds eight characters at most.
constexpr std::size_t kLongestMark = 9; // "RRGGBBAA]"

int HexDigit(char c)
{
    if (c >= '0' && c <= '9')
        return c - '0';
    c = static_cast<char>(c | 0x20);
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

bool IsHex(std::string_view text)
{
    return std::all_of(text.begin(), text.end(), [](char c) { return HexDigit(c) >= 0; });
}

struct Character
{
    char32_t code;
    std::size_t source; // where it starts in the text as written
    int marks;          // which of the states of the mark-up holds
    // Includes the letter spacing and, once the next character is measured, the kerning towards
    // it, so a sum of advances is a pen position.
    float advance = 0;
    LineBreak lineBreak = LineBreak::Never; // in front of it
    bool isHeld = false;                    // to the one before it, whatever the rules say
};

// Reads the text character by character, then lays the characters out line by line.
class Setter
{
public:
    Setter(std::string_view text, const TextStyle& style) : text(text), style(style) {}

    TextLayout Run()
    {
        Read();
        Measure();
        if (style.room > 0)
            FindBreaks();
        layout.fontSize = style.fontSize;
        layout.step = style.fontSize + style.lineSpacing;
        FontMetrics font = MeasureFont(style.fontSize, style.bold);
        layout.middle = (font.ascent - font.descent) / 2;
        // With a step of 36 and a height of 150 four lines fit; paragraphs that need three of them
        // leave one free.
        linesFree = static_cast<int>(style.height / layout.step);
        // prefersClauses is still false here, so this counts the lines without clause ends. All
        // paragraphs must be counted before the first is set, or it would spend lines that later
        // ones need.
        ForEachParagraph([this](std::size_t from, std::size_t to) { linesFree -= Wrap(from, to, style.room).lines; });
        ForEachParagraph([this](std::size_t from, std::size_t to) { SetParagraph(from, to); });
        // BreakSource copies the source only as far as the last break; the rest follows here, the
        // whole text if nothing was wrapped.
        layout.processed.append(text.substr(copied));
        for (const TextLayout::Line& line : layout.lines)
            layout.width = std::max(layout.width, line.width);
        return std::move(layout);
    }

private:
    template <class Function>
    void ForEachParagraph(Function function)
    {
        std::size_t start = 0;
        // Runs one past the last character, so what follows the last newline is a paragraph too,
        // even if empty: "a\n" gives the ranges 0 to 1 and 2 to 2, neither with the newline in it.
        for (std::size_t at = 0; at <= characters.size(); ++at)
            if (at == characters.size() || characters[at].code == '\n')
            {
                function(start, at);
                start = at + 1;
            }
    }

    void Read()
    {
        TextMarks marks;
        states.push_back(marks);
        bool holds = false;
        for (std::size_t at = 0; at < text.size();)
        {
            if (std::size_t length = style.markup && text[at] == '[' ? marks.Read(text, at) : 0)
            {
                states.push_back(marks);
                at += length;
                continue;
            }
            std::size_t length = 1;
            // Takes a lead byte with its continuation bytes, four in all at most, so that a
            // character knows where it starts in the source.
            while (at + length < text.size() && (text[at + length] & 0xc0) == 0x80 && length < 4 && text[at] & 0x80)
                ++length;
            // A word joiner isn't kept but holds the next character that is. Control characters
            // other than newline and tab are dropped here, yet stay in the processed text, which
            // is copied from the source.
            for (char32_t code : ToCodePoints(text.substr(at, length)))
                if (code == kWordJoiner)
                    holds = true;
                else if (code == '\n' || code == '\t' || code >= 0x20)
                {
                    characters.push_back({code == '\t' ? ' ' : code, at, static_cast<int>(states.size()) - 1});
                    characters.back().isHeld = std::exchange(holds, false);
                }
            at += length;
        }
    }

    void Measure()
    {
        char32_t before = 0;
        for (std::size_t i = 0; i < characters.size(); ++i)
        {
            Character& character = characters[i];
            if (character.code == '\n')
            {
                before = 0;
                continue;
            }
            const TextMarks& marks = states[character.marks];
            float size = SizeOf(marks);
            bool bold = style.bold || marks.bold;
            character.advance = FindGlyph(character.code, size, bold, marks.italic).advance + style.letterSpacing;
            // Kerning goes to the character before, as it shifts the one after. Across a mark
            // there is none, since the two may differ in size or face.
            if (before && i && characters[i - 1].marks == character.marks)
                characters[i - 1].advance += Kerning(before, character.code, size, bold);
            before = character.code;
        }
    }

    float SizeOf(const TextMarks& marks) const
    {
        return marks.raised || marks.lowered ? style.fontSize * kSmallerSize : style.fontSize;
    }

    void FindBreaks()
    {
        constexpr char32_t kFirstEastAsian = 0x3001; // quotation marks and dashes lie before it
        std::u32string codes;
        // Newlines go in as well, so that the breaks found have the same indices as the
        // characters.
        for (const Character& character : characters)
            codes.push_back(character.code);
        fillsLines = style.fillsLines && std::ranges::none_of(codes, [](char32_t c) { return c >= kFirstEastAsian; });
        const std::vector<LineBreak> found = FindLineBreaks(codes);
        for (std::size_t i = 0; i < found.size(); ++i)
            characters[i].lineBreak = characters[i].isHeld ? LineBreak::Never : found[i];
    }

    bool CutsPhrase(std::size_t at) const { return characters[at].lineBreak != LineBreak::BetweenPhrases; }

    // Lines end with a clause where that needs no line more, or one is free.
    void ChooseEnds(std::size_t from, std::size_t to)
    {
        // Wrap reads this flag by way of EndOfClause, so it has to be off for the first count and
        // on for the second.
        prefersClauses = false;
        const int fewestLines = Wrap(from, to, style.room).lines;
        if (fewestLines == 1 || fillsLines)
            return;
        prefersClauses = true;
        const int linesMore = Wrap(from, to, style.room).lines - fewestLines;
        // If two lines become three and one is free, the clause ends are kept and linesFree drops
        // to 0; the next paragraph then gets them only if they cost nothing. The bound of 0 allows
        // that even in a text that is already too high.
        prefersClauses = linesMore <= std::max(0, linesFree);
        if (prefersClauses)
            linesFree -= linesMore;
    }

    void SetParagraph(std::size_t from, std::size_t to)
    {
        ChooseEnds(from, to);
        const float room = RoomFor(from, to);
        while (true)
        {
            // EndOfLine moves on by at least one character, so the loop ends. An empty paragraph
            // passes once and gets an empty line.
            std::size_t end = EndOfLine(from, to, room);
            SetLine(from, end);
            if (end < to)
            {
                layout.cutsPhrases = layout.cutsPhrases || CutsPhrase(end);
                BreakSource(end);
            }
            else if (to < characters.size())
                layout.characters.push_back('\n');
            if (end >= to)
                return;
            from = end;
        }
    }

    struct Wrapping
    {
        int lines = 1;
        float lastWidth = 0;
        bool cutsPhrases = false;
        bool endsWithOne = false; // phrase, alone in the last line, and nothing that somebody says
        bool endsWithClause = false;
    };
    Wrapping Wrap(std::size_t from, std::size_t to, float room) const
    {
        Wrapping made;
        for (std::size_t end = EndOfLine(from, to, room); end < to; end = EndOfLine(from, to, room))
        {
            made.cutsPhrases = made.cutsPhrases || CutsPhrase(end);
            ++made.lines;
            from = end;
        }
        made.endsWithOne = from < to && !BeginsSpeech(characters[from].code);
        made.endsWithClause = made.lines > 1 && EndsClause(characters[from - 1].code);
        made.lastWidth = WidthOf(from, to);
        // A single phrase has a phrase break in front of its first character and none further on.
        for (std::size_t at = from; at < to; ++at)
            made.endsWithOne = made.endsWithOne && CutsPhrase(at) == (at > from);
        return made;
    }

    // Next to nothing, or a short word alone. What is a clause of its own may be short.
    bool IsPoorEnd(const Wrapping& made) const
    {
        constexpr float kLeastOfLine = 0.25f, kLeastOfFilled = 0.1f, kLeastAlone = 0.4f, kLeastOfClause = 0.15f;
        // In a room of 400 the last line needs 60 after a clause, 160 for a lone phrase, 40 where
        // lines are filled and 100 otherwise. The first case that fits decides, so a lone phrase
        // needs its 160 in filled lines too.
        const float least = made.endsWithClause && !fillsLines ? kLeastOfClause
                            : made.endsWithOne                 ? kLeastAlone
                            : fillsLines                       ? kLeastOfFilled
                                                               : kLeastOfLine;
        return made.lastWidth < style.room * least;
    }

    // Where the last line is a poor end, those before it are shorter, and give it some of theirs.
    float RoomFor(std::size_t from, std::size_t to) const
    {
        constexpr float kNarrower = 0.95f, kNarrowest = 0.6f;
        const Wrapping whole = Wrap(from, to, style.room);
        if (whole.lines == 1 || !IsPoorEnd(whole))
            return style.room;
        // From a room of 400 it tries 380, 361 and so on, nine widths at most, down to about 252.
        // It gives up and takes the full room once a narrower one costs a line, or cuts a phrase
        // where the full room cut none.
        for (float room = style.room * kNarrower; room > style.room * kNarrowest; room *= kNarrower)
        {
            const Wrapping made = Wrap(from, to, room);
            if (made.lines > whole.lines || (made.cutsPhrases && !whole.cutsPhrases))
                break;
            if (!IsPoorEnd(made))
                return room;
        }
        return style.room;
    }

    // The start of the next line: the last phrase that begins before the edge. One that is wider than the line is
    // broken where its letters allow it, a word wherever it must.
    std::size_t EndOfLine(std::size_t from, std::size_t to, float room) const
    {
        if (room <= 0)
            return to;
        constexpr float kRounding = 0.01f;
        float width = 0;
        std::size_t phrase = from, inPhrase = from;
        for (std::size_t at = from; at < to; ++at)
        {
            const Character& character = characters[at];
            // The break in front is noted before the width is added, so the very character that
            // runs over may begin the next line.
            if (character.lineBreak == LineBreak::BetweenPhrases)
                phrase = at;
            else if (character.lineBreak == LineBreak::InPhrase)
                inPhrase = at;
            width += character.advance;
            // With advances of 10, a room of 50 and a phrase break before the first b, "aaa bbb"
            // runs over at the second b (60) and breaks behind the blank. Blanks may hang over the
            // edge, and the spacing after the last letter doesn't count. A line takes at least one
            // character, however narrow the room, or the callers' loops would not end.
            if (!IsBlank(character.code) && width - style.letterSpacing > room + kRounding && at > from)
                return phrase > from ? EndOfClause(from, phrase) : inPhrase > from ? inPhrase : at;
        }
        return to;
    }

    float WidthOf(std::size_t from, std::size_t to) const
    {
        float width = 0;
        for (std::size_t at = from; at < to; ++at)
            width += characters[at].advance;
        return width;
    }

    // The break moves to the end of a clause if enough of the line is left.
    std::size_t EndOfClause(std::size_t from, std::size_t lastBreak) const
    {
        constexpr float kLeast = 0.55f;
        // If the last break lies at 300, the clause must end at 165 or beyond; the search runs
        // backwards, so the one nearest the edge wins.
        const float least = WidthOf(from, lastBreak) * kLeast;
        for (std::size_t at = lastBreak; prefersClauses && at > from + 1 && WidthOf(from, at) >= least; --at)
            if (characters[at].lineBreak == LineBreak::BetweenPhrases && EndsClause(characters[at - 1].code))
                return at;
        return lastBreak;
    }

    // Writes the line break of the wrapping into the processed text, in place of the blanks there.
    void BreakSource(std::size_t at)
    {
        std::size_t blanks = at;
        while (blanks > 0 && IsBlank(characters[blanks - 1].code))
            --blanks;
        // "ab [b]cd" broken before the c becomes "ab", a newline and "[b]cd": the cut lies at the
        // blank, which the loop below skips, and the mark is copied later.
        std::size_t cut = blanks < at ? characters[blanks].source : characters[at].source;
        layout.processed.append(text.substr(copied, cut - copied));
        layout.processed.push_back('\n');
        copied = cut;
        for (std::size_t i = blanks; i < at; ++i) // mark-up between the blanks stays
        {
            layout.processed.append(text.substr(copied, characters[i].source - copied));
            copied = characters[i].source + (characters[i].code >= 0x80 ? Utf8Length(characters[i].code) : 1);
        }
        layout.characters.push_back('\n');
    }

    static std::size_t Utf8Length(char32_t code) { return code < 0x800 ? 2 : code < 0x10000 ? 3 : 4; }

    void SetLine(std::size_t from, std::size_t to)
    {
        TextLayout::Line line;
        // Blanks at the end get no letter, no place in layout.characters and no share of the
        // width.
        std::size_t visibleEnd = to;
        while (visibleEnd > from && IsBlank(characters[visibleEnd - 1].code))
            --visibleEnd;
        float pen = visibleEnd > from ? -BlankBefore(characters[from]) : 0;
        for (std::size_t at = from; at < visibleEnd; ++at)
        {
            const Character& character = characters[at];
            SetLetter(line, character, pen);
            pen += character.advance;
        }
        line.width = visibleEnd > from ? pen - style.letterSpacing : 0;
        layout.lines.push_back(std::move(line));
    }

    // A wide quotation mark carries a blank with it, with which its line would seem to be indented.
    float BlankBefore(const Character& first) const
    {
        const TextMarks& marks = states[first.marks];
        return BeginsSpeech(first.code)
                   ? FindGlyph(first.code, SizeOf(marks), style.bold || marks.bold, marks.italic).offset.x
                   : 0;
    }

    void SetLetter(TextLayout::Line& line, const Character& character, float pen)
    {
        const TextMarks& marks = states[character.marks];
        // With a middle of 10 and a font size of 28, y below becomes 10 * (1 - 0.8) = 2 for [sup]
        // and 2 - 3.36 = -1.36 for [sub]; at full size it is 0.
        float size = SizeOf(marks);
        bool bold = style.bold || marks.bold;
        int index = static_cast<int>(layout.characters.size());
        layout.characters.push_back(character.code);

        const bool isColoured = !marks.colours.empty();
        Colour colour = isColoured ? marks.colours.back() : Colour{};
        colour.a *= marks.alpha;
        // Smaller letters stand on the middle of the line, those of [sub] lower.
        float y = layout.middle * (1 - size / style.fontSize) - (marks.lowered ? kLoweredBy * style.fontSize : 0);
        // Blanks have no letter to draw but do get rules, so that the line under several words has
        // no gaps.
        if (!IsBlank(character.code))
        {
            const Glyph* outline =
                style.outline > 0 ? &FindGlyph(character.code, size, bold, marks.italic, style.outline) : nullptr;
            line.letters.push_back(
                {&FindGlyph(character.code, size, bold, marks.italic), outline, {pen, y}, colour, isColoured, index});
        }
        float thickness = std::max(1.0f, size / 16);
        if (marks.underlined)
            line.rules.push_back(
                {pen, pen + character.advance, y - size * 0.14f, thickness, colour, isColoured, index});
        if (marks.struck)
            line.rules.push_back(
                {pen, pen + character.advance, y + size * 0.32f, thickness, colour, isColoured, index});
    }

    std::string_view text;
    const TextStyle& style;
    std::vector<TextMarks> states;
    std::vector<Character> characters;
    bool fillsLines = false;
    bool prefersClauses = false;
    int linesFree = 0;
    std::size_t copied = 0; // how much of the text the processed text holds already
    TextLayout layout;
};

} // namespace

float TextLayout::Height() const
{
    // Callers count lines by height / step, cut to an integer: rounding must not lose one.
    float count = static_cast<float>(lines.size());
    float height = count * step;
    // The product may be rounded down, so that dividing gives slightly less than the count; each
    // pass adds the smallest step a float can take.
    while (step > 0 && height / step < count)
        height = std::nextafter(height, INFINITY);
    return height;
}

TextLayout LayOutText(std::string_view text, const TextStyle& style)
{
    // An empty text has no line and a height of 0. One of mark-up alone goes through the Setter
    // and gets one empty line.
    if (text.empty())
    {
        TextLayout nothing;
        nothing.fontSize = style.fontSize;
        nothing.step = style.fontSize + style.lineSpacing;
        return nothing;
    }
    return Setter(text, style).Run();
}

std::size_t TextMarks::Read(std::string_view text, std::size_t at)
{
    std::size_t end = text.substr(at + 1, kLongestMark).find(']');
    if (end == std::string_view::npos || end == 0)
        return 0;
    std::string_view mark = text.substr(at + 1, end);
    struct Switch
    {
        std::string_view name;
        bool TextMarks::*flag;
    };
    static constexpr Switch switches[] = {{"b", &TextMarks::bold},       {"i", &TextMarks::italic},
                                          {"u", &TextMarks::underlined}, {"s", &TextMarks::struck},
                                          {"sup", &TextMarks::raised},   {"sub", &TextMarks::lowered}};
    bool on = mark[0] != '/';
    // Comes before the test for digits, as "b" is a hex digit too. The flags don't nest: one [/b]
    // ends several [b].
    for (const Switch& known : switches)
        if (mark.substr(on ? 0 : 1) == known.name)
        {
            this->*known.flag = on;
            return end + 2;
        }
    if (mark == "-")
    {
        if (!colours.empty())
            colours.pop_back();
        return end + 2;
    }
    // "[add]" passes this test but has three digits, so in the end it is printed as it stands.
    if (!IsHex(mark))
        return 0;
    // [80] gives 128 / 255, about 0.5, and holds until the next such mark; unlike the colours,
    // alpha has no stack to go back to.
    if (mark.size() == 2)
        alpha = static_cast<float>(HexDigit(mark[0]) * 16 + HexDigit(mark[1])) / 255;
    else if (mark.size() == 6 || mark.size() == 8)
        colours.push_back(*Colour::Parse(mark));
    else
        return 0;
    return end + 2;
}
