#include "story/StoryMarkup.h"

#include "engine/core/Text.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/StringHelper.h"

#include <utility>

static std::string ConvertColours(std::string text)
{
    constexpr std::string_view kStart = "<color=\"", kEnd = "\">";
    for (std::size_t at = 0; (at = text.find(kStart, at)) != text.npos;)
    {
        text.replace(at, kStart.size(), "[");
        if (const std::size_t end = text.find(kEnd, at); end != text.npos)
            text.replace(end, kEnd.size(), "]");
    }
    return ReplaceAll(text, "</color>", "[-]");
}

std::string InkScriptContextToLabel(std::string_view text)
{
    static const std::vector<std::pair<std::string, std::string>> kMarkup = {
        {"<b>", "[b]"},   {"</b>", "[/b]"}, {"<s>", "[s]"},   {"</s>", "[/s]"}, {"<u>", "[u]"},
        {"</u>", "[/u]"}, {"<i>", "[i]"},   {"</i>", "[/i]"}, {"<br>\n", "\n"}, {"<br>", "\n"},
        {"&nbsp;", " "},  {"&lt;", "<"},    {"&gt;", ">"},    {"&amp;", "&"}};
    const std::string shown = FixKoreanParticles(ConvertColours(StringHelper::Text(text, kMarkup)));
    const std::string_view start = Trim(shown);
    return shown.substr(0, start.empty() ? 0 : static_cast<std::size_t>(start.data() + start.size() - shown.data()));
}
