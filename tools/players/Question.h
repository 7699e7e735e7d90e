#pragma once

#include "Breaches.h"

#include <span>
#include <vector>

// A rule in the words in which a player would put it, and how to see that it holds.
template <class Sight>
struct Question
{
    const char* rule;
    bool (*holds)(const Sight&);
    float patience = 0; // seconds for which it may be otherwise
};

// Asks the same questions of one thing at every step. A breach is told once, until the rule holds again.
class Doubts
{
public:
    template <class Sight>
    void Ask(std::span<const Question<Sight>> questions, const Sight& sight, float seconds, Breaches& breaches)
    {
        broken.resize(questions.size());
        for (std::size_t i = 0; i < questions.size(); ++i)
        {
            const float before = broken[i];
            broken[i] = questions[i].holds(sight) ? 0 : before + seconds;
            if (broken[i] > questions[i].patience && before <= questions[i].patience)
                breaches.Tell(questions[i].rule, sight.Who(), sight.How());
        }
    }

private:
    std::vector<float> broken; // for so many seconds, each
};
