#include "Looks.h"

#include "engine/core/Engine.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"

#include <algorithm>

namespace {

constexpr float kSmallestText = 22, kSmallestTouch = 88;
constexpr Vec2 kSafe{360, 600}; // half of the screen, without its ends
constexpr float kRounding = 0.6f;

std::string Named(const Component& component, const std::string& text)
{
    return component.object->Path() + ": " + text;
}

void CheckText(const Label& label, std::vector<std::string>& found)
{
    if (label.Text().empty() || TotalAlpha(*label.object) <= 0)
        return;
    const float size = label.ShownFontSize() * std::abs(label.object->Scale().y);
    if (label.IsOverfull())
        found.push_back(Named(label, "the text is too long: " + label.Text()));
    else if (size < kSmallestText - kRounding)
        found.push_back(Named(label, Format("the text is only {0} high: {1}", std::round(size), label.Text())));
}

struct Touch
{
    const HitArea* area;
    Vec2 middle, half;
};

// Where it is pressed. False for what can't be, and for the ground of a whole screen.
bool Measure(const HitArea& area, Touch& touch)
{
    const HitArea::Box box = area.TouchBox();
    const Vec3 scale = area.object->Scale();
    touch = {&area, area.object->ToWorld(box.middle).XY(), {box.size.x * scale.x / 2, box.size.y * scale.y / 2}};
    return area.TakesClicks() && touch.half.y < kSafe.y - kRounding && Input::FrontmostAt(touch.middle) == &area;
}

void CheckTouch(const Touch& touch, const std::vector<Touch>& before, std::vector<std::string>& found)
{
    if (2 * std::min(touch.half.x, touch.half.y) < kSmallestTouch - kRounding)
        found.push_back(Named(*touch.area, Format("only {0} x {1} to press", std::round(2 * touch.half.x),
                                                  std::round(2 * touch.half.y))));
    if (std::abs(touch.middle.x) + touch.half.x > kSafe.x + kRounding ||
        std::abs(touch.middle.y) + touch.half.y > kSafe.y + kRounding)
        found.push_back(Named(*touch.area, "is pressed where the screen ends"));
    for (const Touch& other : before)
        if (std::abs(touch.middle.x - other.middle.x) < touch.half.x + other.half.x - kRounding &&
            std::abs(touch.middle.y - other.middle.y) < touch.half.y + other.half.y - kRounding)
            found.push_back(Named(*touch.area, "is pressed over " + other.area->object->Name()));
}

} // namespace

std::vector<std::string> FindPoorLooks()
{
    std::vector<std::string> found;
    for (const Label* label : FindComponents<Label>())
        CheckText(*label, found);
    std::vector<Touch> touches;
    for (const HitArea* area : FindComponents<HitArea>())
        if (Touch touch; Measure(*area, touch))
        {
            CheckTouch(touch, touches, found);
            touches.push_back(touch);
        }
    return found;
}
