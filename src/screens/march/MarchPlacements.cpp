#include "screens/march/MarchPlacements.h"

#include "engine/core/Engine.h"
#include "engine/core/Text.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/SpriteRenderer.h"
#include "screens/march/MarchCountry.h"
#include "screens/march/MarchFollowColor.h"
#include "screens/march/MarchOrders.h"
#include "units/TemplateParts.h"

#include <algorithm>
#include <utility>

namespace {

constexpr const char* kTemplate = "March_Placement";
constexpr float kFade = 0.5f;

using Texts = std::vector<std::string>;
constexpr std::ptrdiff_t kTexts = 7; // of one thing

bool IsSame(const Texts& thing, Texts::const_iterator set) { return std::equal(thing.begin(), thing.end(), set); }

// What burns has flames of its own, so high above its place.
struct Fire
{
    std::string_view picture, recipe;
    float y;
};
constexpr Fire kFires[] = {{"scenery/stops/campfire", "campfire", 4}};

void ShowFire(Object& placed, const std::string& picture)
{
    auto* fire = placed.Child("fire")->Get<ParticleSystem>();
    const auto* found = std::ranges::find(kFires, picture, &Fire::picture);
    fire->object->SetActive(found != std::end(kFires));
    if (found == std::end(kFires))
        return;
    fire->SetRecipe(found->recipe);
    fire->object->SetLocalY(found->y);
    fire->Play();
}

MarchFollowColor* PlaceOne(const MarchCountry& country, const std::string* set)
{
    const std::string& picture = set[0];
    if (!HasPicture(picture))
    {
        LogErrorOnce("There is no \"" + picture + "\" to place beside the road");
        return nullptr;
    }
    Object* placed = Spawn("March", kTemplate, &country.World());
    if (!placed)
        return nullptr;
    placed->SetLocalPosition({ParseFloat(set[1]), ParseFloat(set[2]), 0});
    placed->SetLocalRotation(0);
    placed->SetLocalScale({ParseFloat(set[3]), ParseFloat(set[4]), 1});
    auto* sprite = placed->Get<SpriteRenderer>();
    sprite->SetPicture(picture);
    sprite->SetNaturalSize();
    auto* look = placed->Get<MarchFollowColor>();
    look->onlyAlphaFollow = !set[5].empty();
    look->originalColor = Colour::Parse(set[5]).value_or(Colour::white);
    ShowFire(*placed, picture);
    country.Bring(placed);
    return look;
}

} // namespace

// Each stands before those that come earlier in the set, also what was there already.
void MarchPlacements::Place(const MarchCountry& country, const std::vector<std::string>& sets, float delay)
{
    for (auto set = sets.begin(); sets.end() - set >= kTexts; set += kTexts)
    {
        const auto isIt = [&](const Thing& thing) { return thing.look && IsSame(thing.set, set); };
        if (const auto known = std::ranges::find_if(shown, isIt); known != shown.end())
            std::rotate(known, known + 1, shown.end());
        else if (MarchFollowColor* look = PlaceOne(country, &*set))
        {
            look->SetAlpha(0);
            look->Update();
            shown.push_back({look, {set, set + kTexts}, 0, 1 / kFade, delay});
        }
    }
    int order = MarchOrder::kPlacements;
    for (const Thing& thing : shown)
        if (thing.look)
            thing.look->object->Get<SpriteRenderer>()->SetSortingOrder(order++);
}

// Places are compared in whole units.
static bool IsNamed(const Texts& thing, const Texts& sets)
{
    auto isAt = [&](std::size_t i, std::size_t axis) {
        return static_cast<int>(ParseFloat(thing[axis])) == static_cast<int>(ParseFloat(sets[i + axis]));
    };
    for (std::size_t i = 0; i + 3 <= sets.size(); i += 3)
        if (sets[i] == thing[0] && isAt(i, 1) && isAt(i, 2))
            return true;
    return false;
}

static bool IsAmong(const Texts& thing, const Texts& sets)
{
    for (auto set = sets.begin(); sets.end() - set >= kTexts; set += kTexts)
        if (IsSame(thing, set))
            return true;
    return false;
}

void MarchPlacements::Remove(const std::vector<std::string>& sets, const std::vector<std::string>& next)
{
    for (Thing& thing : std::exchange(shown, {}))
        if (!thing.look)
            continue;
        else if ((thing.set.back() == "true" && !IsAmong(thing.set, next)) || IsNamed(thing.set, sets))
            Hide(thing, kFade);
        else
            shown.push_back(thing);
}

void MarchPlacements::HideAll(float seconds)
{
    for (Thing& thing : std::exchange(shown, {}))
        Hide(thing, seconds);
}

void MarchPlacements::Hide(Thing thing, float seconds)
{
    thing.change = -1 / std::max(seconds, 0.01f);
    thing.delay = 0;
    going.push_back(thing);
}

void MarchPlacements::DropFading()
{
    for (Thing& thing : std::exchange(going, {}))
        if (thing.look)
            Despawn(thing.look->object);
    for (Thing& thing : shown)
    {
        thing.alpha = 1, thing.change = 0;
        if (thing.look)
            thing.look->SetAlpha(1);
    }
}

void MarchPlacements::Clear()
{
    HideAll(0);
    DropFading();
}

void MarchPlacements::Shift(float x) const
{
    for (const auto* list : {&shown, &going})
        for (const Thing& thing : *list)
            if (thing.look)
                thing.look->object->SetLocalX(thing.look->object->LocalPosition().x + x);
}

void MarchPlacements::Update()
{
    for (auto* list : {&shown, &going})
        for (Thing& thing : *list)
        {
            if (thing.change == 0 || !thing.look || (thing.delay -= DeltaTime()) > 0)
                continue;
            thing.alpha = std::clamp(thing.alpha + thing.change * DeltaTime(), 0.0f, 1.0f);
            thing.look->SetAlpha(thing.alpha);
            thing.look->object->Child("fire")->Get<ParticleSystem>()->SetAlpha(thing.alpha);
        }
    std::erase_if(going, [](const Thing& thing) {
        if (thing.look && thing.alpha > 0)
            return false;
        if (thing.look)
            Despawn(thing.look->object);
        return true;
    });
}

void RegisterMarchPlacements()
{
    RegisterTemplate(kTemplate, [](Object& root) {
        auto& look = root.Add<MarchFollowColor>();
        look.follow_unitColorList = {&root.Add<SpriteRenderer>()};
        auto* fire = Put<ParticleSystem>("fire", &root);
        fire->playsWhenEnabled = false;
        fire->SetSortingOrder(MarchOrder::kPlacements + 500);
    });
}
