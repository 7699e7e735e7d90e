/*
 * Replaces each two-form particle marker in a text with the form that fits the word before it.
 * FixKoreanParticles copies the text piece by piece into its result and looks up each marker in
 * kParticles. LastLetter then finds the last letter that counts at the end of the result so far,
 * and EndOf sorts it into one of three endings that pick the form. Because the look back is into
 * the result and not the source, a particle that follows another one sees the form already chosen.
 */
#include "gamedata/KoreanParticles.h"

#include "engine/core/Text.h"

#include <algorithm>

struct Particle
{
    std::string_view marker, afterConsonant, afterVowel;
};

static constexpr Particle kParticles[] = {
    {"(이)가", "이", "가"}, {"(와)과", "과", "와"},   {"(을)를", "을", "를"},   {"(은)는", "은", "는"},
    {"(아)야", "아", "야"}, {"(이)여", "이여", "여"}, {"(으)로", "으로", "로"}, {"(이)라", "이라", "라"},
};

enum class WordEnd { Vowel, Rieul, Consonant };

// Numbers and Latin letters end as they are read aloud.
static WordEnd EndOf(char32_t last)
{
    // Hangul syllables are laid out in runs of 28 that differ only in their final consonant, so
    // the remainder gives the final and 0 means none. For 울, 0xC6B8 - 0xAC00 = 6840 and 6840 % 28
    // = 8, which is Rieul.
    constexpr char32_t kFirstSyllable = 0xAC00, kLastSyllable = 0xD7A3;
    constexpr int kFinals = 28, kRieul = 8;
    if (last >= kFirstSyllable && last <= kLastSyllable)
    {
        int final = static_cast<int>(last - kFirstSyllable) % kFinals;
        return final == 0 ? WordEnd::Vowel : final == kRieul ? WordEnd::Rieul : WordEnd::Consonant;
    }
    if (std::u32string_view(U"178lLrR").find(last) != std::u32string_view::npos)
        return WordEnd::Rieul;
    if (std::u32string_view(U"036mMnN").find(last) != std::u32string_view::npos)
        return WordEnd::Consonant;
    // Whatever is left counts as a vowel, and so does the 0 that LastLetter returns when no word
    // comes before the marker.
    return WordEnd::Vowel;
}

static char32_t LastLetter(std::string_view text)
{
    std::u32string letters = ToCodePoints(text);
    while (!letters.empty())
    {
        // Marks and closing quotes can be nested in any order, so the loop peels one off the end
        // at a time. A ']' with no '[' before it is not a mark and is returned as the last letter.
        std::size_t markStart = letters.back() == U']' ? letters.rfind(U'[') : letters.npos;
        if (markStart != letters.npos)
            letters.resize(markStart);
        else if (std::u32string_view(U"'\"”’」』)").find(letters.back()) != std::u32string_view::npos)
            letters.pop_back();
        else
            return letters.back();
    }
    return 0;
}

std::string FixKoreanParticles(std::string_view text)
{
    std::string fixed;
    for (std::size_t open; (open = text.find('(')) != text.npos;)
    {
        fixed += text.substr(0, open);
        text.remove_prefix(open);
        auto particle = std::find_if(std::begin(kParticles), std::end(kParticles),
                                     [&](const Particle& p) { return text.starts_with(p.marker); });
        if (particle == std::end(kParticles))
        {
            // Only the bracket is copied, so a marker that starts right behind it is still found.
            // Taking it off the text is also what moves the loop on.
            fixed += '(';
            text.remove_prefix(1);
            continue;
        }
        constexpr std::size_t kLongestWord = 96; // with its marks; a cut letter before it does no harm
        WordEnd end =
            EndOf(LastLetter(std::string_view(fixed).substr(fixed.size() - std::min(fixed.size(), kLongestWord))));
        // Rieul is a consonant for the other particles, but before "(으)로" it acts like a vowel:
        // 서울(으)로 becomes 서울로, while 서울(이)가 becomes 서울이.
        bool asVowel = end == WordEnd::Vowel || (end == WordEnd::Rieul && particle->marker == "(으)로");
        fixed += asVowel ? particle->afterVowel : particle->afterConsonant;
        text.remove_prefix(particle->marker.size());
    }
    return fixed.append(text);
}
