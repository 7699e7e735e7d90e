#pragma once

#include "engine/core/Vector.h"
#include "engine/draw/Pictures.h"

// The letters of the game's font, for the text layout. Measures need no drawing and are units of the canvas for a font
// of the given size.
struct Glyph
{
    float advance = 0;
    Vec2 offset;     // of the picture's upper left corner from the pen on the base line, y up
    Picture picture; // white, to be tinted; empty for blanks
};

struct FontMetrics
{
    float ascent, descent, lineHeight; // both above 0
};

// Glyphs are drawn once for each size and weight in use, outlines as a picture of their own. Batch::DrawGlyph puts them
// on the canvas. The reference stays good.
const Glyph& FindGlyph(char32_t character, float fontSize, bool bold, bool italic = false, float outline = 0);
float Kerning(char32_t left, char32_t right, float fontSize, bool bold); // added to the left one's advance
FontMetrics MeasureFont(float fontSize, bool bold);

// "ko", "ja", "zh", "en": Chinese characters are written a little differently in each language. Texts that were laid
// out before keep their glyphs.
void SetGlyphLanguage(std::string_view language);
