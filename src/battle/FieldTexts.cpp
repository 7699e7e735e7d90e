#include "battle/FieldTexts.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/TextInfo.h"
#include "units/Unit.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <span>
#include <tuple>
#include <utility>

namespace {

struct Box
{
    Vec2 middle, half;
    Box Moved(Vec2 by) const { return {middle + by, half}; }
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
    Box words, sign;   // where they belong
    float left, right; // how far they can go aside within the picture
    float waits;       // for what waits less
    bool isNew = true; // it wasn't read in the last frame
};

float WaitOf(const Enemy& enemy)
{
    const Enemy::Coming coming = enemy.WhatComes();
    return coming.IsBlow() ? coming.seconds : coming.text.empty() ? kState : kPlan;
}

// The sign of a blow that shields have to take stands over the words.
Box SignOver(const Label& label, const Box& words)
{
    for (const Object* sign : label.object->Children())
        if (sign->IsActiveSelf())
        {
            const Vec2 half = sign->Get<Sprite>()->Size() / 2;
            return {words.middle + Vec2(0, words.half.y + half.y), half};
        }
    return words;
}

Text Measure(Label& label, float waits)
{
    constexpr float kLetters = 0.42f, kMargin = 6; // of the font size, to both sides of the middle; of the picture
    const float height = std::max(label.PrintedHeight() / 2, label.FontSize() * kLetters);
    const Box words{label.object->Position().XY(), {label.PrintedWidth() / 2, height}};
    const float room = words.half.x + kMargin;
    const Camera* camera = GameProcess::sInstance->camera_Unit;
    return {&label,
            words,
            SignOver(label, words),
            camera ? camera->Left() + room - words.middle.x : 0,
            camera ? camera->Right() - room - words.middle.x : 0,
            waits};
}

// Who has nothing to say is silent, so that nobody begins unasked.
void Gather(std::span<Label* const> labels, std::vector<Text>& texts, float first, float others = kBeside)
{
    constexpr float kFaint = 0.05f;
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
        texts.push_back(Measure(*label, waits));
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
            const std::tuple waits{text.waits - (text.label == before ? kGoesOn : 0), -text.words.middle.y};
            if (waits >= soonest || (text.label != before && ComesTooLate(text)))
                continue;
            soonest = waits;
            speaker = text.label;
        }
        const bool hasEnded = before && !speaker;
        quiet = std::get<0>(soonest) < kState - 1 || hasEnded ? 0 : quiet + DeltaTime();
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

constexpr Vec2 kHead{11, 13};
constexpr float kBelowBar = 20; // is the middle of a face

// Health bars and the marks of those in danger; and the faces below them
template <class Actor>
void GatherSigns(const std::vector<Actor*>& actors, std::vector<Box>& boxes, std::vector<Box>& heads)
{
    for (const Actor* actor : actors)
    {
        heads.push_back({actor->gauges->object->Position().XY() - Vec2(0, kBelowBar), kHead});
        for (const Object* part : actor->gauges->object->Children())
            if (const Sprite* sign = part->IsActive() ? part->Get<Sprite>() : nullptr)
                boxes.push_back({part->Position().XY(), sign->Size() / 2});
    }
}

// They tell who leads the band.
void GatherLanterns(const std::vector<Unit*>& units, std::vector<Box>& boxes)
{
    constexpr Vec2 kLantern{14, 20};
    for (const Unit* unit : units)
        if (const std::optional<Vec3> flame = unit->Flame())
            boxes.push_back({flame->XY(), kLantern});
}

// What is always so is read as the name of the next head below it. It comes where that is clear, and goes later.
bool NamesAnother(const Text& text, Vec2 place, const std::vector<Box>& heads)
{
    constexpr float kApart = 8;                               // are two faces that one can tell from each other
    const float aside = kHead.x * (text.isNew ? 2.5f : 1.5f); // is a head that isn't below it
    const Vec2 words = text.words.middle + place;
    const float low = text.label->object->Parent()->Position().y - kBelowBar + kHead.y + kApart;
    const Box below{{words.x, (low + words.y) / 2}, {aside, std::max((words.y - low) / 2, 0.0f)}};
    return std::ranges::any_of(heads, [&](const Box& head) { return below.Touches(head); });
}

// Near who says it, but before nobody's face and clear of all signs, if that is possible. It would rather stay.
std::optional<Vec2> BestPlace(const Text& text, const std::vector<Box>& taken, const std::vector<Box>& heads, Vec2 now)
{
    constexpr float kStep = 12, kHighest = 144, kFarAside = 96;
    constexpr float kHidden = 120; // units that it would rather go than hide one face
    const bool isName = text.waits == kState;
    const auto hides = [&text](Vec2 place, const std::vector<Box>& boxes) {
        const Box words = text.words.Moved(place), sign = text.sign.Moved(place);
        return std::ranges::count_if(boxes, [&](const Box& box) { return words.Touches(box) || sign.Touches(box); });
    };
    const float aside = std::min(text.words.half.x, isName ? 2 * kStep : kFarAside);
    std::optional<Vec2> best;
    float least = kFarthest;
    const auto weigh = [&](Vec2 place) {
        if (isName && (hides(place, heads) > 0 || NamesAnother(text, place, heads)))
            return;
        float price = place.y + 0.6f * std::abs(place.x) + 0.6f * (place - now).Length();
        if (price < least)
            price += kHidden * static_cast<float>(hides(place, taken) + hides(place, heads));
        if (price < least)
            std::tie(least, best) = std::tuple(price, place);
    };
    for (float y = 0; y <= kHighest; y += kStep)
    {
        weigh({0, y});
        for (float x = kStep; x <= aside; x += kStep)
        {
            if (x <= text.right)
                weigh({x, y});
            if (-x >= text.left)
                weigh({-x, y});
        }
    }
    return best;
}

} // namespace

void SpreadFieldTexts(const std::vector<Unit*>& units, const std::vector<Enemy*>& enemies,
                      const std::vector<Ref<TextInfo>>& fallen)
{
    constexpr float kSpeed = 400;   // units a second
    static std::vector<Text> texts; // these three only for the call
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
        Gather(enemy->Texts(), texts, WaitOf(*enemy));
    for (const Unit* unit : units)
        Gather(unit->Texts(), texts, kState, kDeed);
    for (const Ref<TextInfo>& name : fallen)
        if (name)
            Gather(std::array{name->label}, texts, kBeside);
    GatherSigns(units, taken, heads);
    GatherSigns(enemies, taken, heads);
    GatherLanterns(units, taken);
    for (Text& text : texts)
        text.isNew = std::ranges::count(shown, text.label) == 0;
    std::erase_if(texts, [](const Text& text) {
        const bool hasNoPlace = text.waits == kState && !BestPlace(text, {}, heads, {});
        if (hasNoPlace)
            text.label->SetEnabled(false);
        return hasNoPlace;
    });
    talk.Choose(texts);

    // What is said comes first, then the lowest.
    std::ranges::stable_sort(texts, {}, [](const Text& text) {
        return std::tuple(text.waits >= kBeside, text.words.middle.y + text.label->Offset().y);
    });
    for (const Text& text : texts)
    {
        const Vec2 now = text.isNew ? Vec2() : text.label->Offset(), place = *BestPlace(text, taken, heads, now);
        taken.insert(taken.end(), {text.words.Moved(place), text.sign.Moved(place)});
        const float way = (place - now).Length(), step = kSpeed * DeltaTime();
        text.label->SetOffset(text.isNew || way <= step ? place : now + (place - now) * (step / way));
    }
    shown.clear();
    for (const Text& text : texts)
        shown.push_back(text.label);
}
