#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Vector.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Glyph;

// How a text is to be set. Lengths are units of the canvas.
struct TextStyle
{
    float fontSize = 28;
    float letterSpacing = 0;
    float lineSpacing = 8;
    float outline = 0;
    float room = 0;   // the width in which lines are wrapped; 0: no wrapping
    float height = 0; // what room there is for lines: if more than needed, they may end early, with a clause
    bool bold = false;
    bool markup = true;
    bool fillsLines = false; // with words up to the edge, though few are left for the last line
    bool operator==(const TextStyle&) const = default;
};

// A text broken into lines, each letter with its place. x runs from the start of its line, y up from its base line.
struct TextLayout
{
    struct Letter
    {
        const Glyph* glyph;
        const Glyph* outline; // null without one
        Vec2 pen;
        Colour colour; // white, or with its alpha alone, where the mark-up names none
        bool isColoured;
        int character;
    };
    struct Rule // a line under or through the text
    {
        float from, to, y, thickness;
        Colour colour;
        bool isColoured;
        int character;
    };
    struct Line
    {
        std::vector<Letter> letters;
        std::vector<Rule> rules;
        float width = 0; // without blanks at its end
    };

    std::vector<Line> lines;
    std::u32string characters; // as printed: without mark-up, with the line breaks of the wrapping
    std::string processed;     // the text as written, with the line breaks of the wrapping
    float fontSize = 0;
    float step = 0;           // from one base line to the next
    float middle = 0;         // of the letters, above the base line
    float width = 0;          // of the widest line
    bool cutsPhrases = false; // one was wider than the room

    float Height() const; // for every line its font size and spacing
};

TextLayout LayOutText(std::string_view text, const TextStyle& style);

// What [b], [ff8040] and the like mean: the length of the mark-up that starts at `at`, 0 if it is only a bracket.
struct TextMarks
{
    bool bold = false, italic = false, underlined = false, struck = false, raised = false, lowered = false;
    float alpha = 1;
    std::vector<Colour> colours;

    std::size_t Read(std::string_view text, std::size_t at);
};
