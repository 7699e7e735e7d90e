#include "battle/hud/UISkillTarget.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Input.h"
#include "framework/SpriteRange.h"
#include "runstate/UserData_Skill.h"

static Vec3 OnGround(Vec2 canvasPoint)
{
    const GameProcess& battle = *GameProcess::sInstance;
    return battle.BattleGroundParent->ToLocal(battle.camera_Unit->ToWorld(canvasPoint));
}

void UISkillTarget::OnCreate()
{
    area = &object->GetOrAdd<HitArea>();
    area->OnDrag([this](const Pointer& pointer) { pressed = pointer.at; });
    area->OnPress([this](bool down, const Pointer& pointer) {
        pressed = down ? std::optional(pointer.at) : std::nullopt;
        const bool isMeant = area->Contains(pointer.at) && HasFocus(); // outside he thinks better of it
        if (!down && isMeant && !GameProcess::sInstance->pause())
            GameProcess::sInstance->UseSkill(OnGround(pointer.at).XY());
    });
}

void UISkillTarget::Update()
{
    const GameProcess& battle = *GameProcess::sInstance;
    area->SetEnabled(battle.readySkillData && !battle.pause());
    ShowCircle(area->IsEnabled() ? PointedAt() : std::nullopt);
}

std::optional<Vec2> UISkillTarget::PointedAt() const
{
    return pressed || Input::Hovered() != area ? pressed : Input::MousePosition();
}

void UISkillTarget::ShowCircle(std::optional<Vec2> canvasPoint)
{
    if (!canvasPoint)
    {
        if (circle)
            Despawn(circle->object);
        circle = nullptr;
        return;
    }
    GameProcess& battle = *GameProcess::sInstance;
    if (!circle)
        circle = battle.CreateCircleArea(battle.BattleGroundParent, {});
    if (!circle)
        return;
    constexpr Colour kEmber{1, 0.77f, 0.4f, 0.6f};
    circle->SetSize(2 * battle.readySkillData->range());
    circle->SetColor(kEmber);
    circle->object->SetLocalPosition(OnGround(*canvasPoint));
}
