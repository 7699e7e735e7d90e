#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/draw/SpriteRenderer.h"
#include "framework/Common.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/Arrow.h"
#include "projectiles/ProjectileLine.h"
#include "runstate/TutorialState.h"
#include "units/Unit.h"

static void Show(Object* object, bool on)
{
    if (object)
        object->SetActive(on);
}

void Arrow::FrameStep()
{
    Move();
    ShowView();
    ShowLines();
}

void Arrow::Move()
{
    const bool stands = Battle().pause() && !std::exchange(movesInScene, false);
    if (stands || breakMove || velocity == Vec3())
        return;
    const Vec3 aim = RefreshTarget();
    const float before = GetTargetOrPosDistance_Sqrt(aim);
    update_prevPos = object->LocalPosition();
    object->SetLocalPosition(update_prevPos + velocity * DeltaTime());
    breakMove = !parrying && !absorb && GetTargetOrPosDistance_Sqrt(aim) > before;
    if (spin != 0)
        arrowView->SetLocalRotation(arrowView->LocalRotation() + spin * DeltaTime());
}

void Arrow::ShowView()
{
    Object* view = parrying && arrowView_Parrying                ? arrowView_Parrying
                   : !parrying && waitTime > 0 && arrowView_Wait ? arrowView_Wait
                                                                 : arrowView;
    const bool isOver = isDone || (waitDamageTime && !Tutorial().pause()); // it has struck, or strikes
    view->SetLocalZ(height);
    for (Object* each : {arrowView, arrowView_Parrying, arrowView_Wait})
        Show(each, each == view && !isOver && !absorb2);

    const int order = Common::GetSortingOrder(*object);
    for (SpriteRenderer* picture : pictures)
        picture->SetSortingOrder(order);
    if (!parringAbleView)
        return;
    Show(parringAbleView->object, hurtsUnits && IsAbleParrying() && GameProcess::playerData().viewParrinyEnemy);
    parringAbleView->SetSortingOrder(order + 1);
}

// From the shooter's weapon to the target's breast
void Arrow::ShowLines()
{
    if (sprite_preViewLine)
        Show(sprite_preViewLine->object, waitTime > 0);
    auto placeOf = [](const auto& fighter, const Object* part) {
        return fighter.object->LocalPosition() + part->LocalPosition();
    };
    auto draw = [&](ProjectileLine* line) {
        if (!line || !line->object->IsActiveSelf())
            return;
        line->from = caster_Enemy  ? placeOf(*caster_Enemy, caster_Enemy->transform_ArrowStart)
                     : caster_Unit ? placeOf(*caster_Unit, caster_Unit->transform_ArrowStart)
                                   : object->LocalPosition();
        line->to = target_Enemy  ? placeOf(*target_Enemy, target_Enemy->transform_ArrowTarget)
                   : target_Unit ? placeOf(*target_Unit, target_Unit->transform_ArrowTarget)
                                 : targetPos.value_or(tmpTargetPos);
    };
    draw(sprite_preViewLine);
    draw(sprite_afterViewLine);
}

// --- For whoever shoots it

void Arrow::SetTrail(bool on) { Show(trail, on); }

void Arrow::SetAlpha(float alpha)
{
    for (SpriteRenderer* picture : pictures)
        picture->SetAlpha(Clamp01(alpha));
}
