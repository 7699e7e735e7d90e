#pragma once

#include <string_view>
#include <vector>

// How well a line may end in front of a character.
enum class LineBreak : unsigned char {
    Never,
    InPhrase, // only where a phrase is longer than the line
    BetweenPhrases,
};

// One for each character, by the rules of the language that its letters tell. Line breaks count as blanks.
std::vector<LineBreak> FindLineBreaks(std::u32string_view text);

bool IsBlank(char32_t c);
bool EndsClause(char32_t c);
bool BeginsSpeech(char32_t c);
