#include "battle/FieldTexts.h"

#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/TextInfo.h"
#include "units/Unit.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <span>
#include <tuple>
#include <utility>

namespace {

struct Box
{
    Vec2 middle, half;
    Box Lifted(float by) const { return {middle + Vec2(0, by), half}; }
    bool Touches(const Box& other) const
    {
        return std::abs(middle.x - other.middle.x) < half.x + other.half.x &&
               std::abs(middle.y - other.middle.y) < half.y + other.half.y;
    }
};

struct Text
{
    Label* label;
    Box box;    // where it belongs
    float feet; // of who says it: how far below
    float blow; // seconds until the one that it announces; kFarthest: none
    float Below() const { return -feet - 24; }
};

// Somebody else has the same to say, or tells of a blow that comes before, and isn't about to fall silent.
bool IsSaid(const Text& text, const std::vector<Text>& texts)
{
    constexpr float kFading = 0.3f;
    return std::ranges::any_of(texts, [&](const Text& other) {
        return other.label->Alpha() > text.label->Alpha() - kFading &&
               (other.label->Text() == text.label->Text() || std::max(other.blow, text.blow) < kFarthest);
    });
}

void Gather(std::span<Label* const> labels, std::vector<Text>& texts, float ground, float blow = kFarthest)
{
    constexpr float kFaint = 0.05f, kLetters = 0.42f; // of the font size, to both sides of the middle
    for (Label* label : labels)
    {
        if (!label)
            continue;
        if (!label->Text().empty() && label->Alpha() > kFaint && label->object->IsActive())
            texts.push_back(
                {label,
                 {label->object->Position().XY(),
                  {label->PrintedWidth() / 2, std::max(label->PrintedHeight() / 2, label->FontSize() * kLetters)}},
                 label->object->Position().y - ground,
                 label == labels.front() ? blow : kFarthest});
        else
        {
            label->SetEnabled(true);
            label->SetOffset({});
        }
    }
}

// The next blow is told, not all at once. Of several with the same words the highest says it, for nobody stands behind
// them; then he goes on.
void SayOnce(std::vector<Text>& texts)
{
    static std::vector<Text> all; // only for the call
    all.clear();
    std::swap(all, texts);
    std::ranges::stable_sort(all, std::greater(), [](const Text& text) {
        return std::tuple(-text.blow, text.label->IsEnabled(), text.box.middle.y);
    });
    for (const Text& text : all)
    {
        text.label->SetEnabled(!IsSaid(text, texts));
        if (text.label->IsEnabled())
            texts.push_back(text);
        else
            text.label->SetOffset({});
    }
}

// Health bars and the marks of those in danger; and the faces below them
template <class Actor>
void GatherSigns(const std::vector<Actor*>& actors, std::vector<Box>& boxes, std::vector<Box>& heads)
{
    constexpr Vec2 kHead{11, 13};
    constexpr float kBelowBar = 20;
    for (const Actor* actor : actors)
    {
        heads.push_back({actor->gauges->object->Position().XY() - Vec2(0, kBelowBar), kHead});
        for (const Object* part : actor->gauges->object->Children())
            if (const Sprite* sign = part->IsActive() ? part->Get<Sprite>() : nullptr)
                boxes.push_back({part->Position().XY(), sign->Size() / 2});
    }
}

// How much higher it has to be written to be clear of them
float LiftOf(const Box& box, std::initializer_list<const std::vector<Box>*> others, float most)
{
    constexpr float kStep = 6;
    float lift = 0;
    const auto isFree = [&](const std::vector<Box>* boxes) {
        return std::ranges::none_of(*boxes, [&](const Box& other) { return box.Lifted(lift).Touches(other); });
    };
    while (lift < most && !std::ranges::all_of(others, isFree))
        lift += kStep;
    return lift;
}

// At the feet of an ordinary fighter, and far enough from others that nobody takes it for theirs
bool HasRoomBelow(const Text& text, const std::vector<Box>& taken, const std::vector<Box>& heads)
{
    constexpr float kTall = 145, kGrass = -122; // what grows before the nearest would hide it
    const Box around{text.box.Lifted(text.Below()).middle, text.box.half + Vec2(8, 16)};
    const auto touches = [&](const Box& other) { return around.Touches(other); };
    return text.feet < kTall && around.middle.y > kGrass && std::ranges::none_of(taken, touches) &&
           std::ranges::none_of(heads, touches);
}

} // namespace

void SpreadFieldTexts(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies,
                      const std::vector<Ref<TextInfo>>& fallen)
{
    constexpr float kNear = 48, kHighest = 180, kSpeed = 240; // units a second
    static std::vector<Text> texts;                           // these three only for the call
    static std::vector<Box> taken, heads;
    static std::vector<const Label*> shown; // in the last frame
    texts.clear();
    taken.clear();
    heads.clear();
    for (const Enemy* enemy : enemies)
        Gather(enemy->Texts(), texts, enemy->object->Position().y, enemy->SecondsToSaidBlow());
    for (const Unit* unit : units)
        Gather(unit->Texts(), texts, unit->object->Position().y);
    for (const Ref<TextInfo>& name : fallen)
        if (name)
            Gather(std::array{name->label}, texts, name->object->Position().y);
    SayOnce(texts);
    GatherSigns(units, taken, heads);
    GatherSigns(enemies, taken, heads);

    // The lowest keeps its place; who is over it goes higher.
    std::ranges::stable_sort(texts, {}, [](const Text& text) { return text.box.middle.y + text.label->Offset().y; });
    for (const Text& text : texts)
    {
        float lift = LiftOf(text.box, {&taken, &heads}, kNear);
        if (lift >= kNear) // in a crowd it stays with who says it
            lift = HasRoomBelow(text, taken, heads) ? text.Below() : LiftOf(text.box, {&taken}, kHighest);
        taken.push_back(text.box.Lifted(lift));
        const float now = text.label->Offset().y;
        const bool jumps = std::ranges::count(shown, text.label) == 0 || (now < 0) != (lift < 0); // not across his face
        const float step = jumps ? kHighest : kSpeed * DeltaTime();
        text.label->SetOffset({0, now + Clamp(lift - now, -step, step)});
    }
    shown.clear();
    for (const Text& text : texts)
        shown.push_back(text.label);
}
