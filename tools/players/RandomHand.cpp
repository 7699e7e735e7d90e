/*
 * Plays by pressing and releasing touch areas at random moments. Each call of Pass either lets go
 * of what is pressed or counts down to the next press, so a press is held until the call after it.
 * One shuffled search finds the place for blind and for meant presses alike.
 */
#include "RandomHand.h"

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/ui/Input.h"

#include <algorithm>

bool RandomHand::Lift(Host& host)
{
    const std::vector<Vec2> pressed = std::exchange(down, {});
    // The place in the list is the finger's number, just as Press gave it out.
    for (std::size_t finger = 0; finger < pressed.size(); ++finger)
        host.Release(pressed[finger], static_cast<int>(finger));
    return !pressed.empty();
}

void RandomHand::Pass(Host& host, float seconds)
{
    constexpr float kShortest = 0.1f, kLongest = 2;
    if (Lift(host))
        return;
    untilPress -= seconds;
    if (untilPress > 0)
        return;
    untilPress = random.Float(kShortest, kLongest);
    constexpr float kWithTwo = 0.2f;
    for (int fingers = random.Float(0, 1) < kWithTwo ? 2 : 1; fingers > 0; --fingers)
        if (const HitArea* area = Choose())
            Press(host, *area);
}

void RandomHand::Press(Host& host, std::string_view word)
{
    // Empties the list first, so that the new press is finger 0 and no older one stays down.
    Lift(host);
    if (const HitArea* area = Choose(word))
        Press(host, *area);
}

void RandomHand::Press(Host& host, const HitArea& area)
{
    last = area.object->Name();
    down.push_back(area.object->ToWorld(area.TouchBox().middle).XY());
    host.Press(down.back(), static_cast<int>(down.size()) - 1);
}

bool RandomHand::Leaves(const HitArea& area) const
{
    const std::string path = area.object->Path();
    return std::ranges::any_of(leaves, [&](const std::string& word) { return path.find(word) != path.npos; });
}

HitArea* RandomHand::Choose(std::string_view word)
{
    std::vector<HitArea*> areas = FindComponents<HitArea>();
    // After the shuffle, the first area that fits is a fair pick. Covered ones drop out, as
    // something else is frontmost at their middle.
    random.Shuffle(areas);
    const auto found = std::ranges::find_if(areas, [=, this](const HitArea* area) {
        const Vec2 middle = area->object->ToWorld(area->TouchBox().middle).XY();
        const bool isMeant = word.empty() ? !Leaves(*area) : area->object->Path().find(word) != std::string::npos;
        return area->TakesClicks() && isMeant && Input::FrontmostAt(middle) == area;
    });
    return found == areas.end() ? nullptr : *found;
}
