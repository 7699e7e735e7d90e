#pragma once

#include <nlohmann/json.hpp>

#include <string>
#include <string_view>
#include <vector>

// Where compiled stories lead, found without playing them.
class StoryWays
{
public:
    explicit StoryWays(std::string_view script);

    bool HasStory(const std::string& knot) const { return knots.contains(knot); }
    // What this story and all that can follow it give to a function of the game: one text for each call, empty if it
    // is computed while the story plays.
    std::vector<std::string> GivenTo(std::string_view function, const std::string& knot) const;

private:
    nlohmann::json knots;
};
