#include "Breaches.h"

#include "engine/core/Text.h"

void Breaches::Tell(const std::string& rule, const std::string& who, const std::string& how)
{
    Case& found = rules[rule][who];
    if (found.times++ == 0)
        found.first = moment + ": " + how;
}

std::string Breaches::Text() const
{
    std::string text;
    for (const auto& [rule, cases] : rules)
    {
        text += rule + "\n";
        for (const auto& [who, found] : cases)
            text += Format("    {0} x {1}, first in {2}\n", found.times, who, found.first);
    }
    return text;
}
