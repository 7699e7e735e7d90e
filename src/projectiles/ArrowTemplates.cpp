#include "engine/core/Engine.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"
#include "projectiles/ArrowGhost.h"
#include "projectiles/ArrowGhost4.h"
#include "projectiles/ArrowHook.h"
#include "projectiles/ProjectileLine.h"
#include "projectiles/Register.h"
#include "units/TemplateParts.h"

#include <string>

// What flies looks like this. All of it lies to the right.

namespace {

constexpr Colour kNone{0, 0, 0, 0};
constexpr Colour kWarm{1, 0.61f, 0.25f}, kPale{0.75f, 0.85f, 0.95f, 0.5f}, kBlue{0.44f, 0.7f, 0.9f};
constexpr Colour kCold{0.36f, 0.75f, 0.75f}, kGold{1, 0.78f, 0.4f}, kParried{1, 0.87f, 0.62f};

struct Look
{
    const char* name;
    const char* picture;
    float size = 1;
    int reach = 20;                  // from its middle to its tip
    float spin = 0;                  // degrees a second; then it has no direction
    Colour light = kNone;            // about it
    Colour streak = kNone;           // behind it
    Colour circle = kNone;           // round the place that it strikes
    const char* splash = "";         // what is seen there,
    const char* splashInRain = "";   // and when it rains, if that is something else
    const char* swallowed = nullptr; // when a foe eats it
    const char* bolt = nullptr;      // it doesn't fly: this is seen from the shooter to his target
};

constexpr Look kLooks[] = {
    {.name = "Arrow", .picture = "effects/arrow", .streak = kPale},
    {.name = "GraveArrow", .picture = "effects/grave-arrow", .reach = 30, .streak = kCold},
    {.name = "Knife", .picture = "effects/knife-thrown", .reach = 15, .streak = kPale},
    {.name = "Spear", .picture = "effects/spear", .size = 0.8f, .reach = 38},
    {.name = "Axe", .picture = "effects/axe-thrown", .size = 0.9f, .reach = 14, .spin = -900},
    {.name = "Rock", .picture = "effects/rock", .reach = 12, .spin = -400},
    {.name = "Ember",
     .picture = "effects/flame-shot",
     .reach = 10,
     .light = kWarm,
     .streak = kWarm,
     .circle = {1, 0.55f, 0.23f, 0.3f},
     .splash = "ember_burst"},
    {.name = "FireArrow",
     .picture = "effects/fire-arrow",
     .reach = 22,
     .light = kWarm,
     .streak = kWarm,
     .circle = {1, 0.55f, 0.23f, 0.35f},
     .splash = "fire_ring",
     .splashInRain = "fire_ring_rain",
     .swallowed = "arrow_swallowed"},
    {.name = "ThunderArrow",
     .picture = "effects/thunder-arrow",
     .reach = 22,
     .light = kBlue,
     .streak = kBlue,
     .circle = {0.55f, 0.78f, 1, 0.35f},
     .splash = "hit_lightning",
     .swallowed = "arrow_swallowed"},
    {.name = "ThunderBolt",
     .picture = "effects/thunder-arrow",
     .reach = 22,
     .light = kBlue,
     .splash = "hit_lightning",
     .bolt = "effects/lightning-segment"},
    {.name = "ColdLight",
     .picture = "effects/ghost-bolt",
     .size = 0.75f,
     .reach = 16,
     .circle = {0.4f, 0.85f, 0.85f, 0.3f},
     .splash = "hit_spirit"},
    {.name = "CrownLight",
     .picture = "effects/crown-light",
     .reach = 14,
     .light = kGold,
     .streak = kGold,
     .circle = {1, 0.8f, 0.4f, 0.3f},
     .splash = "sparks"},
    {.name = "Lantern",
     .picture = "effects/lantern-thrown",
     .reach = 14,
     .spin = -260,
     .light = kWarm,
     .circle = {1, 0.6f, 0.25f, 0.4f},
     .splash = "powder_blast"},
    {.name = "Hook", .picture = "effects/hook", .size = 0.8f, .reach = 24},
};

SpriteRenderer& PutPicture(const char* name, Object* parent, const char* picture, float size)
{
    SpriteRenderer& sprite = *Put<SpriteRenderer>(name, parent);
    sprite.SetPicture(picture);
    sprite.object->SetLocalScale({size, size, 1});
    return sprite;
}

void PutLight(Arrow& arrow, Colour colour)
{
    constexpr float kSize = 0.9f, kDim = 0.3f;
    SpriteRenderer& light = PutPicture("light", arrow.arrowView, "effects/glow", kSize);
    light.SetTint({colour.r * kDim, colour.g * kDim, colour.b * kDim});
    light.SetAdditive(true);
    arrow.pictures.push_back(&light);
}

void PutStreak(Arrow& arrow, Colour colour)
{
    constexpr float kLength = 91;
    SpriteRenderer& streak = PutPicture("streak", arrow.arrowView, "effects/arrow-trail", 1);
    streak.SetTint(colour);
    streak.object->SetLocalX(-static_cast<float>(arrow.arrowRange) - kLength / 2);
    arrow.pictures.push_back(&streak);
}

void PutTrail(Arrow& arrow, Colour colour)
{
    Trail& trail = *Put<Trail>("trail", arrow.arrowView);
    trail.seconds = 0.25f;
    trail.width = 9;
    trail.startColour = colour.a > 0 ? colour.WithAlpha(0.8f) : kPale;
    arrow.trail = trail.object;
    arrow.trail->SetActive(false);
}

// Light round what can be parried
void PutParryingMark(Arrow& arrow)
{
    constexpr float kSize = 0.4f;
    arrow.parringAbleView = &PutPicture("parrying", arrow.arrowView, "effects/parrying-mark", kSize);
    arrow.parringAbleView->object->SetActive(false);
}

ProjectileLine& PutLine(const char* name, Object* parent, const char* picture, Colour tint)
{
    ProjectileLine& line = *Put<ProjectileLine>(name, parent);
    line.picture = picture;
    line.tint = tint;
    return line;
}

void PutBolt(Arrow& arrow, const char* picture)
{
    constexpr float kStays = 0.15f;
    arrow.onlyCheckWaitTime = true;
    arrow.delayKillWaitTime = kStays;
    arrow.sprite_afterViewLine = &PutLine("bolt", arrow.object, picture, Colour::white);
    arrow.sprite_afterViewLine->object->SetActive(false);
}

void Dress(Arrow& arrow, const Look& look)
{
    arrow.arrowRange = look.reach;
    arrow.spin = look.spin;
    arrow.allowRotation = look.spin == 0;
    arrow.arrowView = Object::Create("view", arrow.object);
    if (look.light.a > 0)
        PutLight(arrow, look.light);
    if (look.streak.a > 0)
        PutStreak(arrow, look.streak);
    arrow.pictures.push_back(&PutPicture("picture", arrow.arrowView, look.picture, look.size));
    PutTrail(arrow, look.streak);
    PutParryingMark(arrow);
    arrow.sprite_preViewLine = &PutLine("aim", arrow.object, "effects/arrow-trail", kParried.WithAlpha(0.5f));
    arrow.sprite_preViewLine->object->SetActive(false);
    arrow.splashColor = look.circle;
    arrow.effect_Splash = look.splash;
    arrow.effect_Splash_onlyRain = look.splashInRain;
    arrow.effect_ParryingSplash = look.splash;
    arrow.parryingEffect = "effect_parrying";
    if (look.bolt)
        PutBolt(arrow, look.bolt);
    if (look.swallowed)
    {
        arrow.absorb_anim = Put<ParticleSystem>("swallowed", arrow.object);
        arrow.absorb_anim->SetRecipe(look.swallowed);
        arrow.absorb_anim->object->SetActive(false);
    }
}

} // namespace

// --- Templates

static void BuildHook(Object& root, const Look& look)
{
    auto& arrow = root.Add<ArrowHook>();
    Dress(arrow, look);
    arrow.sprite_rope = &PutLine("rope", &root, "effects/chain-link", Colour::white);
    arrow.hookAfterView = &PutPicture("caught", &root, look.picture, look.size);
    arrow.hookAfterPosReset = true;
    arrow.Effect_Hook = "hitunit";
}

// It has no picture of its own: the night reaches for somebody.
static void BuildGhostStrike(Object& root)
{
    auto& arrow = root.Add<ArrowGhost4>();
    arrow.arrowView = Object::Create("view", &root);
    arrow.allowRotation = false;
    arrow.iceStun = true;
    arrow.splashColor = {0.4f, 0.85f, 0.85f, 0.3f};
    arrow.parryingEffect = "effect_parrying";
    arrow.effect_Hit = arrow.effect_HitAndShield = "hit_spirit";
    arrow.effect_ParryingSplash = "mist_ring";
    arrow.effect_GhostHit = "night_hand";
    arrow.disCheck = Object::Create("disCheck", &root);
    auto& hand = *Put<ParticleSystem>("hand", &root);
    hand.SetRecipe("ghost_strike");
    hand.object->SetActive(false);
    arrow.animList.push_back(&hand);
}

static void BuildGhostRing(Object& root)
{
    constexpr int kMost = 5;
    constexpr float kBreast = 36;
    auto& arrow = root.Add<ArrowGhost>();
    arrow.arrowView = Object::Create("view", &root);
    arrow.effect_Hit = arrow.effect_HitAndShield = "hit_spirit";
    arrow.allowRotation = false;
    arrow.startColor = kCold;
    arrow.trailsListParent = Object::Create("ring", &root);
    arrow.trailsListParent->SetLocalY(kBreast);
    for (int i = 0; i < kMost; ++i)
    {
        Object* arm = Object::Create("arm", arrow.trailsListParent);
        arm->SetActive(false);
        SpriteRenderer& head = PutPicture("ghost", arm, "effects/ghost-wisp-1", 0.8f);
        arrow.stacks.push_back({arm, &head.object->Add<Trail>(), &head});
    }
}

void RegisterProjectiles()
{
    for (const Look& look : kLooks)
        RegisterTemplate(look.name, [&look](Object& root) {
            if (std::string_view(look.name) == "Hook")
                BuildHook(root, look);
            else
                Dress(root.Add<Arrow>(), look);
        });
    RegisterTemplate("GhostStrike", BuildGhostStrike);
    RegisterTemplate("GhostRing", BuildGhostRing);
}
