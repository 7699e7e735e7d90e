#include "battle/GameProcess.h"
#include "enemies/Edit_Enemy.h"
#include "enemies/Enemy.h"
#include "enemies/Register.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "units/FighterRim.h"
#include "units/TemplateParts.h"

namespace {

constexpr Colour kHealth{0.71f, 0.282f, 0.235f}, kShell{0.694f, 0.631f, 0.529f}, kGuard{0.54f, 0.74f, 0.82f};
constexpr Colour kWarning{1, 0.769f, 0.404f}, kDanger{0.88f, 0.25f, 0.12f};

Sprite* PutGauge(const char* name, Object* parent, Vec2 size, Colour colour)
{
    auto* gauge = Put<Sprite>(name, parent);
    gauge->SetPicture("interface/health-fill");
    gauge->SetSize(size);
    gauge->SetTint(colour);
    return gauge;
}

} // namespace

void Enemy::Build()
{
    BuildFighter(*object, *this, kFoes);
    looksLeft = true;
    transform_fire = Object::Create("placeFire", object);
    transform_Lightning = Object::Create("placeLightning", object);
    animAdd = Put<ParticleSystem>("added", transform_ArrowTarget);
    animAdd->object->SetActive(false);
    animAddAbsorb = Put<ParticleSystem>("absorb", transform_stun);
    animAddAbsorb->SetRecipe("curse_head");
    animAddAbsorb->object->SetActive(false);
    anim2_Upper->onEvent = [](std::string_view event) { // of heavy blows
        if (event == "quake")
            Battle().ShakeGround();
    };

    rim = Put<FighterRim>("rim", object);
    rim->fighter = this;
    BuildGauges();
}

void Enemy::BuildGauges()
{
    constexpr Vec2 kShellSize{40, 4}, kGuardSize{18, 4};
    constexpr float kFrame = 1, kAboveHealth = 8;
    Object* parent = gauges->object;
    Sprite_GaugeHP->SetTint(kHealth);
    Sprite_GaugeShellBG = Put<Sprite>("shell", parent);
    Sprite_GaugeShellBG->SetPicture("interface/health-frame");
    Sprite_GaugeShellBG->SetSize({kShellSize.x + 2 * kFrame, kShellSize.y + 2 * kFrame});
    Sprite_GaugeShellBG->object->SetLocalY(kAboveHealth);
    Sprite_GaugeShell = PutGauge("shellFill", Sprite_GaugeShellBG->object, kShellSize, kShell);
    Sprite_GaugeAutoDefence = PutGauge("guard", parent, kGuardSize, kGuard);
    Sprite_GaugeAutoDefence->object->SetLocalY(kAboveHealth);
    label_ShellOrAutoDefenceCount = PutText("defenceCount", parent, {0, 2.5f * kAboveHealth}, 13, kGuard);
    label_Debug = PutText("coming", parent, {0, 4 * kAboveHealth}, 18, kWarning);
    BuildHoldSign();
}

void Enemy::BuildHoldSign()
{
    constexpr float kSize = 44, kShield = 28;
    const auto put = [](const char* name, Object* parent, const char* picture, float size) {
        auto* part = Put<Sprite>(name, parent);
        part->SetPicture(picture);
        part->SetSize({size, size});
        return part;
    };
    holdSign = put("hold", label_Debug->object, "interface/badge-kind", kSize);
    holdSign->SetTint(kWarning);
    holdTime = put("time", holdSign->object, "interface/cooldown-shade-small", kSize);
    holdTime->SetFillKind(Sprite::FillKind::Radial);
    holdTime->SetFlat(kDanger);
    put("shield", holdSign->object, "icons/orders/shield", kShield);
    holdSign->object->SetActive(false);
}

void RegisterEnemies()
{
    RegisterComponent<Enemy>("Enemy");
    RegisterComponent<Edit_Enemy>("Edit_Enemy");
    RegisterTemplate("Enemy", [](Object& root) { root.Add<Enemy>().Build(); });
}
