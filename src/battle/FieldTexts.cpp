#include "battle/FieldTexts.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/TextInfo.h"
#include "units/Unit.h"

#include <algorithm>
#include <array>
#include <cmath>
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

// What somebody says has to wait for what is worth more: the next blow, by the seconds until it falls, then what foes
// are about to do, what soldiers have just done, and what is always so. Names and numbers stand beside it.
constexpr float kPlan = 1000, kDeed = 2000, kState = 3000, kBeside = kFarthest;

struct Text
{
    Label* label;
    Box box;     // where it belongs
    float feet;  // of who says it: how far below
    float waits; // for what waits less
    float Below() const { return -feet - 24; }
};

float WaitOf(const Enemy& enemy)
{
    const Enemy::Coming coming = enemy.WhatComes();
    return coming.IsBlow() ? coming.seconds : coming.text.empty() ? kState : kPlan;
}

// The sign of a blow that shields have to take stands over the words.
float RoomOfSign(const Label& label)
{
    for (const Object* sign : label.object->Children())
        if (sign->IsActiveSelf())
            return sign->Get<Sprite>()->Size().y;
    return 0;
}

// Who has nothing to say is silent, so that nobody begins unasked.
void Gather(std::span<Label* const> labels, std::vector<Text>& texts, float ground, float first, float others = kBeside)
{
    constexpr float kFaint = 0.05f, kLetters = 0.42f; // of the font size, to both sides of the middle
    for (Label* label : labels)
    {
        if (!label)
            continue;
        const float waits = label == labels.front() ? first : others;
        if (label->Text().empty() || label->Alpha() <= kFaint || !label->object->IsActive())
        {
            label->SetEnabled(waits >= kBeside);
            label->SetOffset({});
            continue;
        }
        const Vec2 place = label->object->Position().XY();
        const float sign = RoomOfSign(*label) / 2;
        const float half = std::max(label->PrintedHeight() / 2, label->FontSize() * kLetters) + sign;
        texts.push_back({label, {place + Vec2(0, sign), {label->PrintedWidth() / 2, half}}, place.y - ground, waits});
    }
}

// One thing is said at a time. Of several that are worth the same the highest says it, for nobody stands behind him;
// then he goes on. What a soldier has done isn't told later, and what is always so not between two blows.
class Talk
{
public:
    void Choose(std::vector<Text>& texts)
    {
        const Label* before = std::exchange(speaker, nullptr);
        std::tuple soonest{kBeside, kNotSet};
        for (const Text& text : texts)
        {
            constexpr float kGoesOn = 0.25f; // seconds that another blow must come sooner
            const std::tuple waits{text.waits - (text.label == before ? kGoesOn : 0), -text.box.middle.y};
            if (waits >= soonest || (text.label != before && ComesTooLate(text)))
                continue;
            soonest = waits;
            speaker = text.label;
        }
        quiet = std::get<0>(soonest) < kState - 1 ? 0 : quiet + DeltaTime();
        silent.clear();
        std::erase_if(texts, [this](const Text& text) {
            const bool isHeard = text.waits >= kBeside || text.label == speaker;
            text.label->SetEnabled(isHeard);
            if (!isHeard)
                silent.push_back(text.label);
            return !isHeard;
        });
    }

private:
    bool ComesTooLate(const Text& text) const
    {
        constexpr float kPause = 0.6f; // seconds
        return text.waits == kDeed ? std::ranges::count(silent, text.label) > 0
                                   : text.waits == kState && quiet < kPause;
    }

    const Label* speaker = nullptr;
    std::vector<const Label*> silent; // who had something to say in the last frame
    float quiet = kFarthest;          // seconds without any news
};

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
    static Talk talk;                       // of this battle
    static int battle = 0;
    if (std::exchange(battle, GameProcess::battleSerial) != GameProcess::battleSerial)
        talk = {};
    texts.clear();
    taken.clear();
    heads.clear();
    for (const Enemy* enemy : enemies)
        Gather(enemy->Texts(), texts, enemy->object->Position().y, WaitOf(*enemy));
    for (const Unit* unit : units)
        Gather(unit->Texts(), texts, unit->object->Position().y, kState, kDeed);
    for (const Ref<TextInfo>& name : fallen)
        if (name)
            Gather(std::array{name->label}, texts, name->object->Position().y, kBeside);
    talk.Choose(texts);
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
