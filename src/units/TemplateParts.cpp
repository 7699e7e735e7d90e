#include "units/TemplateParts.h"

#include "battle/GameProcess.h"
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/Effect_ParticleSystem.h"
#include "framework/SpriteRange.h"
#include "units/FighterBody.h"

#include <algorithm>

Label* PutText(const char* name, Object* parent, Vec3 place, float size, Colour ink)
{
    auto* label = Put<Label>(name, parent);
    label->SetSize({400, size * 1.5f});
    label->SetFontSize(size);
    label->SetBold(true);
    label->SetInk(ink);
    label->SetOutline(3);
    label->object->SetLocalPosition(place);
    return label;
}

bool KeepInView(Label& text, float aside)
{
    constexpr float kMargin = 6;
    const Camera* camera = GameProcess::sInstance ? GameProcess::sInstance->camera_Unit : nullptr;
    if (!camera || text.Text().empty())
        return true;
    const float x = text.object->Parent()->Position().x, half = text.PrintedWidth() / 2 + kMargin;
    const float left = camera->Left(), right = camera->Right();
    const float place = right - left <= 2 * half ? x
                        : x <= left              ? std::min(x, left - half)
                        : x >= right             ? std::max(x, right + half)
                                                 : Clamp(x + aside * text.PrintedWidth(), left + half, right - half);
    text.object->SetLocalX(place - x);
    return left < x && x < right;
}

// --- What soldiers and foes have in common

namespace {

class HealthMarks : public Widget
{
public:
    void Draw(Batch& batch, const Affine& place, float alpha) override
    {
        constexpr float kApart = 7, kWidth = 1;
        const Colour dark{0.03f, 0.04f, 0.07f, 0.9f * alpha};
        for (float x = kApart - size.x / 2; x < size.x / 2; x += kApart)
            batch.DrawRectangle(place, {x, -size.y / 2}, {x + kWidth, size.y / 2}, dark, dark);
    }
};

Sprite* PutPicture(const char* name, Object* parent, const char* picture)
{
    auto* sprite = Put<Sprite>(name, parent);
    sprite->SetPicture(picture);
    return sprite;
}

} // namespace

void BuildFighter(Object& root, FighterBody& body, int party)
{
    constexpr int kShadow = -20000, kOverAll = 20000; // sorting orders
    body.rvoController = &root.Add<Agent>();
    body.rvoController->party = party;
    body.Sprite_Shadow = Put<SpriteRenderer>("shadow", &root);
    body.Sprite_Shadow->SetPicture(party == kSoldiers ? "effects/soldier-shadow" : "effects/foe-shadow");
    body.Sprite_Shadow->SetSortingOrder(kShadow);
    body.Sprite_AttackRange = Put<SpriteRange>("attackRange", &root);

    body.effectParticleSystem_Rush = Put<Effect_ParticleSystem>("rush", &root);
    body.effectParticleSystem_Rush->PoolName.clear();
    body.effectParticleSystem_Rush->autoDeactive = false;
    body.effectParticleSystem_Rush->object->Add<ParticleSystem>().SetRecipe("rush");

    body.anim2Parent = Object::Create("figure", &root);
    body.anim2_Shield = Put<Figure>("shield", body.anim2Parent);
    body.anim2 = Put<Figure>("body", body.anim2Parent);
    body.anim2_Upper = Put<Figure>("upper", body.anim2Parent);

    body.transform_stun = Object::Create("placeHead", &root);
    body.transform_Shield = Object::Create("placeShield", &root);
    body.transform_Rush = Object::Create("placeRush", &root);
    body.transform_Weapon = Object::Create("placeWeapon", &root);
    body.transform_Dead = Object::Create("placeDead", &root);
    body.transform_ArrowTarget = Object::Create("placeArrowTarget", &root);
    body.transform_ArrowStart = Object::Create("placeArrowStart", &root);
    body.transform_ThrowStart = Object::Create("placeThrowStart", &root);

    body.gauges = Put<WidgetRoot>("gauges", &root);
    body.gauges->inWorld = true;
    body.gauges->SetSortingOrder(kOverAll);
    body.Sprite_GaugeHPBG = PutPicture("health", body.gauges->object, "interface/health-frame");
    body.Sprite_GaugeHP = PutPicture("healthFill", body.Sprite_GaugeHPBG->object, "interface/health-fill");
    body.Sprite_GaugeHP_Marking = Put<HealthMarks>("healthMarks", body.Sprite_GaugeHPBG->object);
}
