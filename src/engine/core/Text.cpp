/*
 * Converts between UTF-8, code points, numbers and times. TakeCodePoint decodes one code point and
 * shortens the view it is given, and the functions that count, cut, trim or check text loop over
 * it. AppendCodePoint is the way back. Numbers go through to_chars and from_chars, which ignore
 * the locale.
 */
#include "engine/core/Text.h"

#include "engine/core/Files.h"
#include "engine/core/WordJoiner.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>

namespace {

constexpr char32_t kReplacement = 0xFFFD;

// Takes one code point off the front. A byte sequence that is none gives U+FFFD, once for each start of one.
char32_t TakeCodePoint(std::string_view& text, bool* isValid = nullptr)
{
    auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    // The text must not be empty here; callers check that first.
    unsigned first = byte(0);
    // Length 0 marks bytes that can't begin a code point: continuation bytes, C0 and C1, which
    // only begin overlong forms, and F5 upwards, which lies beyond U+10FFFF. As one byte is taken
    // in any case, such a length is never reached and the replacement results.
    std::size_t length = first < 0x80   ? 1
                         : first < 0xC2 ? 0
                         : first < 0xE0 ? 2
                         : first < 0xF0 ? 3
                         : first < 0xF5 ? 4
                                        : 0;
    // The first byte gives its low bits, and each further one adds six. For E2 82 AC this goes
    // from 2 to 0x82 to 0x20AC.
    char32_t codePoint = length == 1 ? first : length == 2 ? first & 0x1F : length == 3 ? first & 0x0F : first & 0x07;
    std::size_t taken = 1;
    for (; taken < length && taken < text.size(); ++taken)
    {
        unsigned next = byte(taken);
        // The second byte tells overlong forms, surrogates and what lies beyond the last code point.
        unsigned low = taken == 1 && first == 0xE0 ? 0xA0 : taken == 1 && first == 0xF0 ? 0x90 : 0x80;
        unsigned high = taken == 1 && first == 0xED ? 0x9F : taken == 1 && first == 0xF4 ? 0x8F : 0xBF;
        // The byte that doesn't fit isn't taken, as it may begin the next code point: E2 41 gives
        // U+FFFD and then "A".
        if (next < low || next > high)
            break;
        codePoint = codePoint << 6 | (next & 0x3F);
    }
    text.remove_prefix(taken);
    if (taken == length)
        return codePoint;
    if (isValid)
        *isValid = false;
    return kReplacement;
}

// Beyond U+FFFF UTF-16 needs a surrogate pair. A word joiner counts nothing, so adding one doesn't
// shift positions or lengths.
int Utf16Units(char32_t codePoint) { return codePoint == kWordJoiner ? 0 : codePoint > 0xFFFF ? 2 : 1; }

bool IsSpace(char32_t c)
{
    return (c >= 0x09 && c <= 0x0D) || c == 0x20 || c == 0x85 || c == 0xA0 || c == 0x1680 ||
           (c >= 0x2000 && c <= 0x200A) || c == 0x2028 || c == 0x2029 || c == 0x202F || c == 0x205F || c == 0x3000;
}

template <class Number>
std::string WholeText(Number value)
{
    // The longest 64-bit number takes 20 characters, sign included, so to_chars has room. It
    // writes no closing zero, and the end comes from ptr.
    char digits[24];
    return {digits, std::to_chars(digits, digits + sizeof digits, value).ptr};
}

template <class Number>
std::string DecimalText(Number value)
{
    if (value == 0)
        return "0"; // also for -0
    char digits[64];
    Number size = std::abs(value);
    // In this range the text has no exponent: 100000 stays "100000" and doesn't become "1e+05".
    // Outside of it the general form keeps the text short.
    bool isReadable = size >= Number(1e-5) && size < Number(1e15);
    auto form = isReadable ? std::chars_format::fixed : std::chars_format::general;
    return {digits, std::to_chars(digits, digits + sizeof digits, value, form).ptr};
}

// from_chars knows no leading '+', and takes "inf" and "nan" for numbers.
template <class Number>
Number Parse(std::string_view text)
{
    text = Trim(text);
    // "+-5" keeps its plus, so that from_chars refuses it instead of reading -5.
    if (StartsWith(text, "+") && !StartsWith(text, "+-"))
        text.remove_prefix(1);
    Number value{};
    auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be the number: "12px" gives 0, and so does a value too great for the
    // type.
    bool isNumber = fault == std::errc{} && end == text.data() + text.size();
    if constexpr (std::is_floating_point_v<Number>)
        isNumber = isNumber && std::isfinite(value);
    return isNumber ? value : Number{};
}

} // namespace

std::string ToText(int value) { return WholeText(value); }
std::string ToText(std::int64_t value) { return WholeText(value); }
std::string ToText(std::size_t value) { return WholeText(value); }
std::string ToText(float value) { return DecimalText(value); }
std::string ToText(double value) { return DecimalText(value); }
std::string ToText(bool value) { return value ? "True" : "False"; }

std::u32string ToCodePoints(std::string_view text)
{
    std::u32string codePoints;
    // Each code point takes at least one byte, so this is always enough.
    codePoints.reserve(text.size());
    while (!text.empty())
        codePoints += TakeCodePoint(text);
    return codePoints;
}

std::string FromCodePoints(std::u32string_view codePoints)
{
    std::string text;
    text.reserve(codePoints.size());
    for (char32_t codePoint : codePoints)
        AppendCodePoint(text, codePoint);
    return text;
}

void AppendCodePoint(std::string& text, char32_t c)
{
    // Surrogates and values beyond the last code point have no UTF-8 form. Replacing them keeps
    // the appended bytes valid.
    if (c > 0x10FFFF || (c >= 0xD800 && c <= 0xDFFF))
        c = kReplacement;
    auto add = [&text](char32_t byte) { text += static_cast<char>(byte); };
    // Gives a continuation byte of six bits, highest group first. U+1F600 becomes F0, then 9F, 98
    // and 80 with the shifts 12, 6 and 0.
    auto addRest = [&](int shift) { add(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80)
        return add(c);
    if (c < 0x800)
        add(0xC0 | c >> 6);
    else if (c < 0x10000)
    {
        add(0xE0 | c >> 12);
        addRest(6);
    }
    else
    {
        add(0xF0 | c >> 18);
        addRest(12);
        addRest(6);
    }
    addRest(0);
}

bool IsValidUtf8(std::string_view text)
{
    bool isValid = true;
    // Stops at the first bad sequence. An empty text is valid.
    while (!text.empty() && isValid)
        TakeCodePoint(text, &isValid);
    return isValid;
}

int Utf16Length(std::string_view text)
{
    int length = 0;
    while (!text.empty())
        length += Utf16Units(TakeCodePoint(text));
    return length;
}

std::string Utf16Cut(std::string_view text, int start, int length)
{
    std::string cut;
    // Added in 64 bits, so a very great length, meant as "to the end", doesn't overflow.
    std::int64_t end = static_cast<std::int64_t>(start) + length;
    for (std::int64_t at = 0; !text.empty() && at < end;)
    {
        char32_t codePoint = TakeCodePoint(text);
        int units = Utf16Units(codePoint);
        // A pair that lies across either end is left out whole: one unit cut from a single U+1F600
        // gives an empty text. With a negative start the units before the text use up length, so
        // -1 and 3 give the first two.
        if (at >= start && at + units <= end)
            AppendCodePoint(cut, codePoint);
        at += units;
    }
    return cut;
}

std::string_view Trim(std::string_view text)
{
    // The rest runs one code point ahead, and the text follows only when that one was a space.
    for (std::string_view rest = text; !rest.empty() && IsSpace(TakeCodePoint(rest));)
        text = rest;
    while (!text.empty())
    {
        std::size_t last = text.size() - 1;
        // Steps back over continuation bytes to where the last code point begins. For C2 A0, a
        // no-break space, it goes from A0 to C2, and both bytes are dropped.
        while (last > 0 && (text[last] & 0xC0) == 0x80)
            --last;
        std::string_view end = text.substr(last);
        if (!IsSpace(TakeCodePoint(end)))
            break;
        text = text.substr(0, last);
    }
    return text;
}

std::string ToLower(std::string_view text)
{
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z')
            c = static_cast<char>(c - 'A' + 'a');
    return lower;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> parts;
    std::size_t start = 0;
    // Empty parts are kept: "a,,b" gives three. An empty separator leaves the text whole, and an
    // empty text gives one empty part, so the result is never empty.
    if (!separator.empty())
        for (std::size_t end; (end = text.find(separator, start)) != text.npos; start = end + separator.size())
            parts.emplace_back(text.substr(start, end - start));
    parts.emplace_back(text.substr(start));
    return parts;
}

std::string ReplaceAll(std::string_view text, std::string_view what, std::string_view with)
{
    // An empty search text would be found again and again at the same place, and the loop below
    // would not end.
    if (what.empty())
        return std::string(text);
    std::string replaced;
    std::size_t start = 0;
    // The search goes on in the original text, behind the match, so what was put in isn't replaced
    // again.
    for (std::size_t end; (end = text.find(what, start)) != text.npos; start = end + what.size())
        replaced.append(text.substr(start, end - start)).append(with);
    return replaced.append(text.substr(start));
}

bool StartsWith(std::string_view text, std::string_view start) { return text.starts_with(start); }
bool EndsWith(std::string_view text, std::string_view end) { return text.ends_with(end); }

int ParseInt(std::string_view text) { return Parse<int>(text); }
float ParseFloat(std::string_view text) { return Parse<float>(text); }

std::string LocalTimeText(std::string_view pattern) { return LocalTimeText(pattern, UnixSeconds()); }

std::string LocalTimeText(std::string_view pattern, std::int64_t unixSeconds)
{
    std::time_t seconds = unixSeconds;
    std::tm local{};
    localtime_r(&seconds, &local);
    // Case tells months (MM) from minutes (mm). For hh, hour 0 becomes 12 and hour 13 becomes 1.
    const std::pair<std::string_view, int> parts[] = {
        {"yyyy", local.tm_year + 1900},        {"MM", local.tm_mon + 1}, {"dd", local.tm_mday}, {"HH", local.tm_hour},
        {"hh", (local.tm_hour + 11) % 12 + 1}, {"mm", local.tm_min},     {"ss", local.tm_sec},
    };
    std::string text;
    while (!pattern.empty())
    {
        // Letters of the pattern that match no part are copied. There is no way to quote, so an
        // "mm" within a word is replaced too.
        auto part = std::find_if(std::begin(parts), std::end(parts),
                                 [&](const auto& known) { return pattern.starts_with(known.first); });
        if (part == std::end(parts))
        {
            text += pattern.front();
            pattern.remove_prefix(1);
            continue;
        }
        std::string digits = ToText(part->second);
        // Fills up with zeros to the width of the part: 7 becomes "07". The min keeps the unsigned
        // difference from wrapping when there are more digits than letters.
        text.append(part->first.size() - std::min(part->first.size(), digits.size()), '0').append(digits);
        pattern.remove_prefix(part->first.size());
    }
    return text;
}

std::int64_t UnixSeconds()
{
    return std::chrono::duration_cast<std::chrono::seconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}
