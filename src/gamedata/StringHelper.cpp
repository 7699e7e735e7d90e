/*
 * Makes texts for display: words put into templates, time spans, shortened amounts of money and
 * word counts.
 */
#include "gamedata/StringHelper.h"

#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>

std::string StringHelper::Text(std::string_view text, const std::vector<std::pair<std::string, std::string>>& pairs)
{
    std::string replaced(text);
    // The order of the pairs matters: a value that contains a later key is replaced again.
    for (const auto& [key, value] : pairs)
        replaced = ReplaceAll(replaced, key, value);
    return ReplaceAll(replaced, "\\n", "\n");
}

std::string StringHelper::GetTimeSpanString(double time)
{
    constexpr double kRoundUp = 0.9f; // a started second shows
    constexpr double kLongest = 1e9;
    // Rounding to milliseconds absorbs the error of 0.9f: 0.1 seconds gives 1000 and shows as 1,
    // not 0. The clamp keeps the cast below within an int.
    double milliseconds = std::round((std::clamp(time, -kLongest, kLongest) + kRoundUp) * 1000);
    int seconds = static_cast<int>(milliseconds / 1000);
    int hours = seconds / 3600 % 24;
    if (hours <= 0)
        return Format("{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60);
    return Format("{0:D2}:{1:D2}:{2:D2}", hours, seconds / 60 % 60, seconds % 60);
}

std::string StringHelper::GetMoneyText(std::int64_t money)
{
    double value = static_cast<double>(money);
    char letter = 'A';
    // 2500000 is divided twice and gives "2.5C"; the floor below cuts 1999999 to "1.999C" instead
    // of rounding up.
    for (; value >= 1000; ++letter)
        value /= 1000;
    return ToText(std::floor(value * 1000) / 1000) + letter;
}

int StringHelper::GetWordCount(std::string_view text)
{
    std::u32string letters = ToCodePoints(text);
    // The first word is counted up front, for three letters or more; the loop adds each later
    // start after a space.
    int count = letters.size() > 2 ? 1 : 0;
    for (std::size_t i = 1; i < letters.size(); ++i)
    {
        auto isSpace = [&](char32_t c) { return Trim(FromCodePoints({&c, 1})).empty(); };
        bool isSymbol = std::u32string_view(U"$+<=>^`|~").find(letters[i]) != std::u32string_view::npos;
        count += isSpace(letters[i - 1]) && !isSpace(letters[i]) && !isSymbol;
    }
    return count;
}
