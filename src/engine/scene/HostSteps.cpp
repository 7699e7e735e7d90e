/*
 * Plays a written list of steps on a running game and reports the first one that fails. RunSteps
 * cuts the text into lines, drops remarks and splits each line at its first space; Do then picks
 * the action and returns an empty text or the reason for the failure. Steps run in order on the
 * same Host, so each one meets the game as the last one left it.
 */
#include "engine/scene/HostSteps.h"

#include "engine/core/Text.h"

#include <optional>

namespace {

std::vector<float> Numbers(std::string_view text)
{
    std::vector<float> numbers;
    // Words with other characters are passed over, so a widget's name yields no numbers and a
    // click goes by name.
    for (const std::string& word : Split(text, " "))
        if (!word.empty() && word.find_first_not_of("-+.0123456789") == std::string::npos)
            numbers.push_back(ParseFloat(word));
    return numbers;
}

void Drag(Host& host, Vec2 from, Vec2 to)
{
    constexpr int kSteps = 10;
    host.Press(from);
    host.Step();
    // Ten moves with a step after each: from 200 to -200 the first one stops at 160.
    for (int i = 1; i <= kSteps; ++i)
    {
        host.Move(Lerp(from, to, static_cast<float>(i) / kSteps));
        host.Step();
    }
    host.Release(to);
    host.Step();
}

// What went wrong, if anything.
std::string Do(Host& host, std::string_view step, std::string_view what)
{
    // Waiting is counted in whole frames, rounded: 0.5 seconds are 25 steps.
    constexpr float kFrame = 1 / 50.0f;
    const std::vector<float> numbers = Numbers(what);
    if (step == "click" && numbers.size() == 2)
        host.Click({numbers[0], numbers[1]});
    else if (step == "click")
        return host.Click(what) ? "" : "\"" + std::string(what) + "\" can't be pressed";
    else if (step == "drag" && numbers.size() == 4)
        Drag(host, {numbers[0], numbers[1]}, {numbers[2], numbers[3]});
    else if (step == "key")
    {
        host.Key(what);
        host.Step();
    }
    else if (step == "type")
    {
        host.Type(what);
        host.Step();
    }
    else if (step == "wait" && numbers.size() == 1)
        host.Step(static_cast<int>(numbers[0] / kFrame + 0.5f), kFrame);
    else if (step == "save")
        return host.SavePicture(std::string(what)) ? "" : "can't save " + std::string(what);
    else
        return "unknown step";
    return "";
}

} // namespace

std::string RunSteps(Host& host, std::string_view steps)
{
    int number = 0;
    for (const std::string& line : Split(steps, "\n"))
    {
        ++number;
        const std::string_view step = Trim(std::string_view(line).substr(0, line.find('#')));
        if (step.empty())
            continue;
        // A step without a space is all command, and the rest is empty.
        const std::size_t space = std::min(step.find(' '), step.size());
        const std::string fault = Do(host, step.substr(0, space), Trim(step.substr(space)));
        if (!fault.empty())
            return "line " + ToText(number) + ": " + std::string(step) + ": " + fault;
    }
    return "";
}
