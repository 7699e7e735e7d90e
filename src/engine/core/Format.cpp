/*
 * Puts ready-made texts into the numbered placeholders of a pattern. FormatList copies what is
 * plain and passes the inside of each pair of braces to Fill, which has Read take it apart and
 * Shape apply the form, then pads the value. A placeholder that fails on the way stays in the
 * result as it was written, and isSound becomes false; it is never set to true here, so the caller
 * has to do that first.
 */
#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <utility>

namespace {

// "{1,-5:D2}": which value, how wide, in which form.
struct Placeholder
{
    std::size_t index = 0;
    int width = 0; // negative: padded behind
    std::string_view form;
};

// Cuts the number off the front of the text. Blanks and a plus sign are refused, and so is a minus
// for the unsigned index. A number too large for its type fails as well, though its digits are
// gone from the text by then.
template <class Number>
bool TakeNumber(std::string_view& text, Number& number)
{
    auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    return fault == std::errc{};
}

// From what stands between the braces.
std::optional<Placeholder> Read(std::string_view inside)
{
    constexpr int kWidest = 200; // an outside text can't ask for a million blanks
    Placeholder placeholder;
    if (!TakeNumber(inside, placeholder.index))
        return {};
    if (StartsWith(inside, ","))
    {
        inside.remove_prefix(1);
        // With nothing but blanks left the search gives npos, and substr throws beyond the end;
        // the smaller of the two is an empty rest.
        inside = inside.substr(std::min(inside.find_first_not_of(' '), inside.size()));
        if (!TakeNumber(inside, placeholder.width) || placeholder.width < -kWidest || placeholder.width > kWidest)
            return {};
    }
    // The form reaches to the end, so the inside is emptied here. Without a colon, anything left
    // over, as in "0x", makes the placeholder bad.
    if (StartsWith(inside, ":"))
        placeholder.form = std::exchange(inside, {}).substr(1);
    if (!inside.empty())
        return {};
    return placeholder;
}

// "D3": a whole number with at least three digits. Nothing else is in use.
bool Shape(std::string& value, std::string_view form)
{
    if (form.empty())
        return true;
    int digits = 0;
    if (form.front() != 'D' && form.front() != 'd')
        return false;
    form.remove_prefix(1);
    // A bare "D" is sound and asks for 0 digits, which changes nothing.
    if (!form.empty() && (!TakeNumber(form, digits) || !form.empty() || digits < 0 || digits > 20))
        return false;
    std::size_t sign = StartsWith(value, "-") ? 1 : 0;
    std::size_t present = value.size() - sign;
    bool isWhole = present > 0 && std::all_of(value.begin() + static_cast<std::ptrdiff_t>(sign), value.end(),
                                              [](char c) { return c >= '0' && c <= '9'; });
    // The zeros go behind the sign: "-7" in the form D3 has one digit, lacks two and becomes
    // "-007". A value that is no whole number passes unchanged and still counts as success.
    if (isWhole && present < static_cast<std::size_t>(digits))
        value.insert(sign, static_cast<std::size_t>(digits) - present, '0');
    return true;
}

// Appends to the text only after every check has passed, so that after a failure the caller can
// still write out the placeholder itself.
bool Fill(std::string& text, std::string_view inside, const std::vector<std::string>& values)
{
    std::optional<Placeholder> placeholder = Read(inside);
    if (!placeholder || placeholder->index >= values.size())
        return false;
    std::string value = values[placeholder->index];
    if (!Shape(value, placeholder->form))
        return false;
    // Width -5 and "abc" leave two blanks, put behind. A value longer than its width gives a
    // negative number here and is not cut.
    int missing = std::abs(placeholder->width) - Utf16Length(value);
    std::string blanks(static_cast<std::size_t>(std::max(missing, 0)), ' ');
    text += placeholder->width > 0 ? blanks + value : value + blanks;
    return true;
}

} // namespace

std::string FormatList(std::string_view pattern, const std::vector<std::string>& values, bool* isSound)
{
    std::string text;
    while (!pattern.empty())
    {
        std::size_t brace = std::min(pattern.find_first_of("{}"), pattern.size());
        text += pattern.substr(0, brace);
        pattern.remove_prefix(brace);
        if (pattern.empty())
            break;
        // Asked before placeholders are, so "{{0}}" comes out as "{0}" and takes no value.
        if (StartsWith(pattern, "{{") || StartsWith(pattern, "}}"))
        {
            text += pattern.front();
            pattern.remove_prefix(2);
            continue;
        }
        std::size_t end = pattern.find('}');
        if (pattern.front() == '{' && end != pattern.npos && Fill(text, pattern.substr(1, end - 1), values))
            pattern.remove_prefix(end + 1);
        else
        {
            // Only this one brace is given up, so a later placeholder still works: "{a {0}" with
            // the value 7 becomes "{a 7". A lone closing brace ends up here too.
            text += pattern.front(); // the rest of a bad placeholder follows as it is
            pattern.remove_prefix(1);
            if (isSound)
                *isSound = false;
        }
    }
    return text;
}
