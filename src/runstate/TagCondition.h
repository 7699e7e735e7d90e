#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class UserDataManager;

// A term of the condition language, read once, so that asking it costs no text work. It is a tag ("kind"), "#" and an
// achievement, "&" and a game mode of the player, or a "$" query of the run ("$gold", "$and(kind;$unit:archer)").
struct TagCondition
{
    explicit TagCondition(std::string_view term);
    bool IsSound() const; // else it is misspelt, or has a list of several terms within another

    std::string lowered; // lower case without blanks around: the name of a tag
    int (*ask)(const UserDataManager& run, const TagCondition& term) = nullptr; // null: a plain tag

    // What the query is about
    std::string name;
    int number = 0;
    std::vector<std::string> names;
    std::vector<TagCondition> terms;
};

// Each text is read once in the life of the process.
const std::shared_ptr<const TagCondition>& ReadCondition(std::string_view term);
