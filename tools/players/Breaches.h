#pragma once

#include <map>
#include <string>

// What watchers found: for each rule who broke it, how often, and when first.
class Breaches
{
public:
    std::string moment; // what is watched just now, with its seed and the second

    void Tell(const std::string& rule, const std::string& who, const std::string& how);
    void Forget(const std::string& rule) { rules.erase(rule); }
    bool IsEmpty() const { return rules.empty(); }
    std::string Text() const;

private:
    struct Case
    {
        int times = 0;
        std::string first;
    };
    std::map<std::string, std::map<std::string, Case>> rules; // by rule, and by who broke it
};
