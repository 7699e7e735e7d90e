#include "gamedata/StoryWays.h"

#include "engine/core/JsonSize.h"

#include <algorithm>
#include <iterator>

using nlohmann::json;

namespace {

class Walk
{
public:
    Walk(const json& knots, std::string_view function) : knots(knots), function(function) {}

    std::vector<std::string> given;

    void Follow(const std::string& knot)
    {
        found = {knot};
        for (std::size_t i = 0; i < found.size(); ++i)
            Read(knots[found[i]], nullptr);
    }

private:
    // Values stand before the call that takes them.
    void Read(const json& part, const json* before)
    {
        if (part.is_string())
            return Note(part);
        if (!part.is_structured())
            return;
        if (part.is_object() && part.contains("x()") && part["x()"] == function)
            given.push_back(before && before->is_string() && IsText(*before) ? TextOf(*before) : "");
        before = nullptr;
        for (const json& inner : part)
        {
            Read(inner, before);
            before = &inner;
        }
    }

    // A story that is named follows: as the goal of a choice, or as what the journey is asked to play next.
    void Note(const std::string& word)
    {
        const std::string text = TextOf(word), knot = text.substr(0, text.find('.'));
        if (knots.contains(knot) && std::ranges::find(found, knot) == found.end())
            found.push_back(knot);
    }

    static bool IsText(const std::string& word) { return word.starts_with('^'); }
    static std::string TextOf(const std::string& word) { return word.substr(IsText(word)); }

    const json& knots;
    std::string_view function;
    std::vector<std::string> found;
};

} // namespace

// The knots are the last part of a compiled story.
StoryWays::StoryWays(std::string_view script) : knots(json::object())
{
    json story = HoldsTooMuch(script) ? json() : json::parse(script, nullptr, false);
    if (!story.is_object() || !story["root"].is_array() || story["root"].empty())
        return;
    if (json& last = story["root"].back(); last.is_object())
        knots = std::move(last);
}

std::vector<std::string> StoryWays::GivenTo(std::string_view function, const std::string& knot) const
{
    Walk walk(knots, function);
    if (HasStory(knot))
        walk.Follow(knot);
    return walk.given;
}
