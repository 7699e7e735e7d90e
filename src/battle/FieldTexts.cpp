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
#include <utility>

namespace {

struct Box
{
    Vec2 middle, half;
    bool Touches(const Box& other) const
    {
        return std::abs(middle.x - other.middle.x) < half.x + other.half.x &&
               std::abs(middle.y - other.middle.y) < half.y + other.half.y;
    }
};

struct Text
{
    Label* label;
    Box box; // where it belongs
};

// Somebody else has the same to say, and isn't about to fall silent.
bool IsSaid(const Label& label, const std::vector<Text>& texts)
{
    constexpr float kFading = 0.3f;
    return std::ranges::any_of(texts, [&](const Text& other) {
        return other.label->Alpha() > label.Alpha() - kFading && other.label->Text() == label.Text();
    });
}

void Gather(std::span<Label* const> labels, std::vector<Text>& texts)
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
                  {label->PrintedWidth() / 2, std::max(label->PrintedHeight() / 2, label->FontSize() * kLetters)}}});
        else
        {
            label->SetEnabled(true);
            label->SetOffset({});
        }
    }
}

// The highest of them says it, for nobody stands behind his words; then he goes on.
void SayOnce(std::vector<Text>& texts)
{
    static std::vector<Text> all; // only for the call
    all.clear();
    std::swap(all, texts);
    std::ranges::stable_sort(all, std::greater(),
                             [](const Text& text) { return std::pair(text.label->IsEnabled(), text.box.middle.y); });
    for (const Text& text : all)
    {
        text.label->SetEnabled(!IsSaid(*text.label, texts));
        if (text.label->IsEnabled())
            texts.push_back(text);
        else
            text.label->SetOffset({});
    }
}

template <class Actor>
void GatherBars(const std::vector<Actor*>& actors, std::vector<Box>& boxes)
{
    for (const Actor* actor : actors)
        if (const Sprite* bar = actor->Sprite_GaugeHPBG; bar->object->IsActive())
            boxes.push_back({bar->object->Position().XY(), bar->Size() / 2});
}

} // namespace

void SpreadFieldTexts(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies,
                      const std::vector<Ref<TextInfo>>& fallen)
{
    constexpr float kStep = 6, kHighest = 180, kSpeed = 240; // units a second
    static std::vector<Text> texts;                          // both only for the call
    static std::vector<Box> taken;
    texts.clear();
    taken.clear();
    for (const Enemy* enemy : enemies)
        Gather(enemy->Texts(), texts);
    for (const Unit* unit : units)
        Gather(unit->Texts(), texts);
    for (const Ref<TextInfo>& name : fallen)
        if (name)
            Gather(std::array{name->label}, texts);
    if (texts.empty())
        return;
    SayOnce(texts);
    GatherBars(units, taken);
    GatherBars(enemies, taken);

    // The lowest keeps its place; who is over it goes higher.
    std::ranges::stable_sort(texts, {}, [](const Text& text) { return text.box.middle.y + text.label->Offset().y; });
    for (const Text& text : texts)
    {
        float lift = 0;
        Box box = text.box;
        while (lift < kHighest && std::ranges::any_of(taken, [&](const Box& other) { return box.Touches(other); }))
            box.middle.y = text.box.middle.y + (lift += kStep);
        taken.push_back(box);
        const float now = text.label->Offset().y, step = kSpeed * DeltaTime();
        text.label->SetOffset({0, now + Clamp(lift - now, -step, step)});
    }
}
