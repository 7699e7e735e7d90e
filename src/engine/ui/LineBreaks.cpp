#include "engine/ui/LineBreaks.h"

#include <algorithm>
#include <array>

namespace {

bool IsOneOf(char32_t c, std::u32string_view set) { return set.find(c) != std::u32string_view::npos; }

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

// ---- Japanese ----------------------------------------------------------------------------------------------------

// A phrase is a word with its endings and particles: mostly one that begins with kanji, katakana or a number, and goes
// on in hiragana. Where hiragana follow hiragana only particles tell, and where in doubt the phrase goes on.
class JapanesePhrases
{
public:
    explicit JapanesePhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        if (left == U'、' && right == U'と') // who says it
            return !(IsHan(After(at)) || IsOneOf(After(at), U"あいかのくみな、"));
        if (EndsClause(left))
            return !(IsHiragana(right) && IsOneOf(left, U"）」』】》”…"));
        if (left == U'・' || NeverEndsLine(right))
            return true;
        if (IsHiragana(right))
            return IsPoliteWord(at) ? !IsHiragana(left) || IsOneOf(left, U"はがをにのともでへやたるいなう")
                                    : IsHiragana(left) && EndsWithParticle(at);
        return IsHiragana(left) && !GoesOnInKanji(at);
    }

private:
    char32_t Before(std::size_t at, std::size_t steps) const { return at >= steps ? text[at - steps] : 0; }
    char32_t After(std::size_t at) const { return at + 1 < text.size() ? text[at + 1] : 0; }
    static bool BeginsWord(char32_t c) { return IsHan(c) || IsKatakana(c) || (c > ' ' && c < 0x80); }

    bool IsPoliteWord(std::size_t at) const { return IsOneOf(text[at], U"おご") && IsHan(After(at)); }

    // A particle straight behind a noun, unless what follows makes another word or a longer particle of it.
    bool EndsWithParticle(std::size_t at) const
    {
        struct Particle
        {
            char32_t letter;
            std::u32string_view goesOn;
        };
        static constexpr std::array particles{
            Particle{U'は', U""},
            Particle{U'が', U"るりれっらろんのさしすせそなずけか"},
            Particle{U'の', U"だにではがをもかよさみり"},
            Particle{U'に', U"はもてだよねしさかでと"},
            Particle{U'と', U"さしすせそはもかのいっんだてれま"},
            Particle{U'で', U"なるたてらまはもすしきあきねと"},
            Particle{U'も', U"るりっれのうらしとだつかが"},
            Particle{U'へ', U"のはとも"},
        };
        const char32_t left = text[at - 1], right = text[at], noun = Before(at, 2);
        if (left == U'を')
            return true;
        if (noun == U'に' && IsOneOf(left, U"はも") && BeginsWord(Before(at, 3)))
            return !IsOneOf(right, U"いうつたぐち");
        if (!BeginsWord(noun) && !IsOneOf(noun, U"」』"))
            return false;
        const auto found = std::ranges::find(particles, left, &Particle::letter);
        return found != particles.end() && !IsOneOf(right, found->goesOn);
    }

    // Words such as 行き先, 引っ越し, 女の子, ひと晩 and 六つ目: kanji, kana and kanji again.
    bool GoesOnInKanji(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        std::size_t start = at - 1;
        while (start > 0 && IsHiragana(text[start - 1]))
            --start;
        const std::u32string_view kana = text.substr(start, at - start);
        const char32_t stem = Before(start, 1);
        if (left == U'っ' || (left == U'ん' && kana.size() == 1))
            return true;
        for (std::u32string_view first : {U"ひと", U"ふた", U"その", U"この", U"あの", U"どの", U"もう", U"あと"})
            if (kana.ends_with(first))
                return true;
        if (!IsHan(right))
            return false;
        if (IsOneOf(left, U"おご") || (IsOneOf(right, U"子側分目方順先上") && !IsOneOf(left, U"をがはにで")) ||
            (IsOneOf(right, U"来行") && IsOneOf(left, U"てで")) || (left == U'か' && IsOneOf(right, U"所月")) ||
            (left == U'に' && right == U'合') || (left == U'つ' && IsOneOf(stem, U"一二三四五六七八九")))
            return true;

        // The stem of a verb, which another word follows.
        if (!IsOneOf(left, U"きぎしじちぢみびりけげせめべれねえい"))
            return false;
        for (std::u32string_view particle : {U"だけ", U"より", U"ばかり"})
            if (kana.ends_with(particle))
                return false;
        if (kana.size() == 1)
            return true;
        const bool isAdjective = left == U'い' && !IsOneOf(kana[kana.size() - 2], U"かま");
        return !isAdjective && (IsHan(stem) || kana.size() == 2);
    }

    std::u32string_view text;
};

// ---- Korean ------------------------------------------------------------------------------------------------------

// Its phrases end at blanks. But what counts or points stays with its noun (삼 주, 몇 해, 이 길), and a noun that can't
// stand alone with what is said of it (갈 수, 올 때).
class KoreanPhrases
{
public:
    explicit KoreanPhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        std::size_t end = at;
        while (end > 0 && IsBlank(text[end - 1]))
            --end;
        return end > 0 && !IsDigit(text[at]) && !LeansOnNext(WordBefore(end)) && !LeansOnLast(WordAt(at));
    }

private:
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

    // Numbers, words that point, and those that stand before what they change: 안, 못, 더.
    static bool LeansOnNext(std::u32string_view word)
    {
        static constexpr std::array<std::u32string_view, 19> counting{
            U"다섯", U"여섯", U"일곱", U"여덟", U"아홉", U"열한", U"열두", U"열세", U"열네", U"스무",
            U"서른", U"마흔", U"예순", U"일흔", U"두어", U"서너", U"여러", U"어느", U"무슨"};
        if (word.size() == 1)
            return IsOneOf(word[0], U"한두세네석넉서너열쉰몇첫일이삼사오육칠팔구십백천만반그저새헌옛각매맨안못더덜");
        return std::ranges::all_of(word, IsDigit) || std::ranges::find(counting, word) != counting.end();
    }
    static bool LeansOnLast(std::u32string_view word)
    {
        if (word.size() == 1)
            return IsOneOf(word[0], U"것건게걸수줄때땐뿐적채듯데전");
        return word.size() == 2 && IsOneOf(word[0], U"것수줄때뿐적채데전만") &&
               IsOneOf(word[1], U"이가은는을를도만에로의");
    }

    std::u32string_view text;
};

// ---- Chinese -----------------------------------------------------------------------------------------------------

// Nothing stands between its words, so what is sure tells them apart: particles and endings stay behind their word,
// numbers and words that point before theirs, and a phrase begins where a particle has closed the one before, or with a
// preposition or a pronoun. What lies close behind such a place stays together.
class ChinesePhrases
{
public:
    explicit ChinesePhrases(std::u32string_view text) : text(text) {}

    bool StartAt(std::size_t at) const
    {
        constexpr std::size_t kTogether = 5;
        if (BeginsPhrase(at))
            return true;
        for (std::size_t near = at - 1; near > 0 && near + kTogether >= at; --near)
            if (BeginsPhrase(near))
                return false;
        return !IsInWord(at);
    }

private:
    bool BeginsPhrase(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        if (EndsClause(left) || NeverEndsLine(right))
            return true;
        return !IsInWord(at) &&
               (IsOneOf(left, U"的了着们") || IsOneOf(right, U"在把被从往向跟给和你我他她它这那就也都还"
                                                             U"又才不没一"));
    }

    bool IsInWord(std::size_t at) const
    {
        const char32_t left = text[at - 1], right = text[at];
        if (!IsHan(left) || !IsHan(right))
            return false;
        return IsOneOf(right, U"子么们的了着吗呢吧呀啊儿得者币净") ||
               (IsOneOf(right, U"来去起过上下里面边头间") && !IsOneOf(left, U"的了着")) ||
               IsOneOf(left, U"一二两三四五六七八九十百千几第这那哪每各某同不没很最更太别再只也都就还又才刚正"
                             U"把被在从往向朝对和跟与给替让叫用比像为所什怎多有以") ||
               (left == U'着' && IsOneOf(right, U"急火凉")) || (left == U'了' && right == U'解');
    }

    std::u32string_view text;
};

} // namespace

bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == '\n' || c == 0x3000; }
bool EndsClause(char32_t c) { return IsOneOf(c, U"、。，：；！？）」』】》”…"); }

std::vector<LineBreak> FindLineBreaks(std::u32string_view text)
{
    const bool isJapanese = std::ranges::any_of(text, [](char32_t c) { return IsHiragana(c) || IsKatakana(c); });
    const bool isKorean = !isJapanese && std::ranges::any_of(text, IsHangul);
    const JapanesePhrases japanese(text);
    const KoreanPhrases korean(text);
    const ChinesePhrases chinese(text);
    std::vector<LineBreak> breaks(text.size(), LineBreak::Never);
    for (std::size_t at = 1; at < text.size(); ++at)
    {
        const char32_t left = text[at - 1], right = text[at];
        if (IsBlank(right))
            continue;
        if (IsBlank(left))
            breaks[at] = isKorean && !korean.StartAt(at) ? LineBreak::InPhrase : LineBreak::BetweenPhrases;
        else if ((StandsAlone(left) || StandsAlone(right)) && !NeverStartsLine(right) && !NeverEndsLine(left))
        {
            const bool starts = isJapanese ? japanese.StartAt(at) : isKorean || chinese.StartAt(at);
            breaks[at] = starts ? LineBreak::BetweenPhrases : LineBreak::InPhrase;
        }
    }
    return breaks;
}
