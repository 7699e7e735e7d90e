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
    Climb();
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

void Arrow::Climb()
{
    const bool fliesAtBreast = gotoEndTarget && !targetPos && !targetLock && !parrying && !absorb;
    const float whole = (tmpTargetPos - startPos).XY().Length();
    if (fliesAtBreast && velocity != Vec3() && whole > 0)
        climbed = (endHeight - startHeight) * Clamp01((object->LocalPosition() - startPos).XY().Length() / whole);
}

void Arrow::ShowView()
{
    Object* view = parrying && arrowView_Parrying                ? arrowView_Parrying
                   : !parrying && waitTime > 0 && arrowView_Wait ? arrowView_Wait
                                                                 : arrowView;
    const bool isOver = isDone || (waitDamageTime && !Tutorial().pause()); // it has struck, or strikes
    view->SetPosition(object->Position() + Vec3(-object->Parent()->Slanted({0, climbed}).x, 0, height));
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
    auto draw = [&](ProjectileLine* line) {
        if (!line || !line->object->IsActiveSelf())
            return;
        line->from = caster_Enemy  ? caster_Enemy->transform_ArrowStart->Position()
                     : caster_Unit ? caster_Unit->transform_ArrowStart->Position()
                                   : object->Position();
        line->to = target_Enemy  ? target_Enemy->transform_ArrowTarget->Position()
                   : target_Unit ? target_Unit->transform_ArrowTarget->Position()
                                 : object->Parent()->ToWorld(targetPos.value_or(tmpTargetPos));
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
