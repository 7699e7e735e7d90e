#include "engine/ui/LineBreaks.h"

#include <algorithm>

namespace {

bool IsOneOf(char32_t c, std::u32string_view set) { return set.find(c) != std::u32string_view::npos; }

bool IsMadeOf(std::u32string_view text, std::u32string_view set) { return text.find_first_not_of(set) == text.npos; }

bool IsHiragana(char32_t c) { return c >= 0x3041 && c <= 0x309f; }
bool IsKatakana(char32_t c) { return c >= 0x30a1 && c <= 0x30ff && c != U'・'; }
bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }
bool IsHangul(char32_t c) { return c >= 0xac00 && c <= 0xd7a3; }
bool IsHan(char32_t c)
{
    return (c >= 0x3400 && c <= 0x9fff) || (c >= 0xf900 && c <= 0xfaff) || (c >= 0x20000 && c <= 0x3ffff) ||
           c == U'々' || c == U'〇';
}
bool IsEastAsianMark(char32_t c) { return (c >= 0x3001 && c <= 0x303f) || c == U'・' || (c >= 0xff01 && c <= 0xff60); }

bool NeverStartsLine(char32_t c)
{
    return IsOneOf(c, U"、。，．・：；！？）」』】〉》〕］｝ゝゞ々ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ"
                      U",.!?:;)]}%…’”");
}
bool NeverEndsLine(char32_t c) { return IsOneOf(c, U"（「『【〈《〔［｛([{‘“"); }

// Signs of Chinese and Japanese stand side by side, and each may begin a line.
bool StandsAlone(char32_t c) { return IsHan(c) || IsHiragana(c) || IsKatakana(c) || IsEastAsianMark(c); }

// Phrases are found by a few signs that hardly ever deceive. A word that they would cut anyway is held together by its
// text, with a U+2060: don't add it here.

// A phrase begins with kanji, katakana or a number, and goes on in hiragana. Kanji behind the stem of a verb belong to
// it: 振り返る, かすり傷.
bool StartsJapanesePhrase(char32_t left, char32_t right)
{
    if (EndsClause(left))
        return !(IsHiragana(right) && IsOneOf(left, U"）」』】》”…"));
    return left == U'・' || left == U'を' || NeverEndsLine(right) ||
           (IsHiragana(left) && !IsHiragana(right) &&
            !(IsHan(right) && (IsOneOf(left, U"おきぎけしちっつねびみめり") || IsOneOf(right, U"者上中子"))));
}

// Particles stay behind their word. A preposition or a pronoun begins a phrase.
bool StartsChinesePhrase(char32_t left, char32_t right)
{
    constexpr std::u32string_view particles = U"的了着们";
    return EndsClause(left) || NeverEndsLine(right) || (IsOneOf(left, particles) && !IsOneOf(right, particles)) ||
           IsOneOf(right, U"把被从往跟你我他她它这那也还又");
}

// Korean phrases end at blanks. But a word of one syllable, and what counts or points, stays with the next word, and a
// noun that can't stand alone with the one before: 두 번, 안 간다, 집 안, 갈 수. Verbs of one syllable (든, 쏠) belong
// to both.
class KoreanPhrases
{
public:
    explicit KoreanPhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        std::size_t end = at;
        while (end > 0 && IsBlank(text[end - 1]))
            --end;
        const std::u32string_view before = WordBefore(end);
        const bool leansOnNext =
            before == U"우리" || IsMadeOf(before, U"0123456789") ||
            IsMadeOf(before, U"한두세네몇첫일이삼사오육칠팔구십백천만열안맨잘큰") ||
            (before.size() == 2 && IsOneOf(before[1], U"섯곱덟홉흔른")) ||
            (before.size() == 1 && IsHangul(before[0]) && !MayBeVerb(before[0]) && !IsOneOf(before[0], kLeaning));
        const std::u32string_view next = WordAt(at);
        const bool leansOnLast = end > 0 && IsHangul(text[end - 1]) &&
                                 (IsDigit(text[at]) || IsOneOf(text[at], U"있않못싶놓것뿐때쪽") ||
                                  (!next.empty() && next.size() <= 2 && IsOneOf(next[0], kLeaning)));
        return end > 0 && !leansOnNext && !leansOnLast;
    }

private:
    static bool MayBeVerb(char32_t syllable) // ends in ㄴ or ㄹ
    {
        const char32_t last = (syllable - U'가') % 28;
        return last == 4 || last == 8;
    }
    static constexpr std::u32string_view kLeaning = U"수때줄준줬줘본봐봤둔번동전만데건걸게채";

    std::u32string_view WordBefore(std::size_t end) const
    {
        std::size_t start = end;
        while (start > 0 && !IsBlank(text[start - 1]) && !NeverEndsLine(text[start - 1]))
            --start;
        return text.substr(start, end - start);
    }
    std::u32string_view WordAt(std::size_t at) const
    {
        std::size_t end = at;
        while (end < text.size() && IsHangul(text[end]))
            ++end;
        return text.substr(at, end - at);
    }

    std::u32string_view text;
};

// Whoever begins to speak at the end of a line says more there than a word.
bool PartsSpeechFromFirstWord(std::u32string_view text, std::size_t at)
{
    constexpr std::size_t kWord = 4; // signs, where there are no blanks
    std::size_t end = at;
    while (end > 0 && IsBlank(text[end - 1]))
        --end;
    std::size_t start = end;
    while (start > 0 && !IsBlank(text[start - 1]) && !NeverEndsLine(text[start - 1]) &&
           !IsOneOf(text[start - 1], U"”’」』"))
        --start;
    return start > 0 && start < end && BeginsSpeech(text[start - 1]) && (end < at || end - start <= kWord);
}

// Nor does a sentence begin there with a word and its comma: もう、
bool PartsSentenceFromFirstWord(std::u32string_view text, std::size_t at)
{
    constexpr std::size_t kWord = 4; // signs
    std::size_t start = at - 1;
    while (start > 0 && !EndsClause(text[start - 1]) && !IsBlank(text[start - 1]))
        --start;
    return start > 0 && at - start <= kWord && IsOneOf(text[at - 1], U"、，") && IsOneOf(text[start - 1], U"。！？");
}

} // namespace

bool BeginsSpeech(char32_t c) { return IsOneOf(c, U"“‘「『"); }
bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == '\n' || c == 0x3000; }
bool EndsClause(char32_t c) { return IsOneOf(c, U"、。，：；！？）」』】》”…"); }

std::vector<LineBreak> FindLineBreaks(std::u32string_view text)
{
    const bool isJapanese = std::ranges::any_of(text, [](char32_t c) { return IsHiragana(c) || IsKatakana(c); });
    const bool isKorean = !isJapanese && std::ranges::any_of(text, IsHangul);
    const KoreanPhrases korean(text);
    std::vector<LineBreak> breaks(text.size(), LineBreak::Never);
    for (std::size_t at = 1; at < text.size(); ++at)
    {
        const char32_t left = text[at - 1], right = text[at];
        if (IsBlank(right))
            continue;
        if (IsBlank(left))
            breaks[at] = isKorean && !korean.StartAt(at) ? LineBreak::InPhrase : LineBreak::BetweenPhrases;
        else if ((StandsAlone(left) || StandsAlone(right) || (EndsClause(left) && BeginsSpeech(right))) &&
                 !NeverStartsLine(right) && !NeverEndsLine(left))
        {
            const bool starts =
                isJapanese ? StartsJapanesePhrase(left, right) : isKorean || StartsChinesePhrase(left, right);
            breaks[at] = starts ? LineBreak::BetweenPhrases : LineBreak::InPhrase;
        }
        if (breaks[at] == LineBreak::BetweenPhrases &&
            (PartsSpeechFromFirstWord(text, at) || PartsSentenceFromFirstWord(text, at)))
            breaks[at] = LineBreak::InPhrase;
    }
    return breaks;
}
