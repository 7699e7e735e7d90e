/*
 * Small components that correct a placement anew in every Update: the sign of a scale, a position
 * derived from another object, and the figure that a bone follower holds on to. They keep no
 * record of earlier frames, so a change of their sources shows at the next Update.
 */
#include "framework/PlaceKeepers.h"

#include "engine/core/Type.h"
#include "engine/draw/Figure.h"

void FixGlobalScale::Update()
{
    // A world scale of 0 has no sign and is never wrong.
    const auto isWrong = [](bool keepPositive, bool keepNegative, float world) {
        return (keepPositive && world < 0) || (keepNegative && world > 0);
    };
    // Turning the local sign turns the world's too: under a parent of -1, a local x of 2 is -2 in
    // the world, and keepPositiveX makes it -2 locally and 2 in the world.
    const Vec3 world = object->Scale(), local = object->LocalScale();
    const bool turnX = isWrong(keepPositiveX, keepNagativeX, world.x);
    const bool turnY = isWrong(keepPositiveY, keepNagativeY, world.y);
    if (turnX || turnY)
        object->SetLocalScale({turnX ? -local.x : local.x, turnY ? -local.y : local.y, local.z});
}

void FixGlobalScale::Describe(TypeBuilder<FixGlobalScale>& type)
{
    FIELDS(type, keepPositiveX, keepNagativeX, keepPositiveY, keepNagativeY);
}

void TransformPosArrange::Update()
{
    if (!source || !target)
        return;
    const Vec3 from = source->LocalPosition();
    // With a source x of 10, a scale of 0.5 and 3 added, the target's x is 8. The source's z plays
    // no part.
    target->SetLocalPosition(
        {from.x * scalePos.x + addTargetPos.x, from.y * scalePos.y + addTargetPos.y, addTargetPos.z});
}

void TransformPosArrange::Describe(TypeBuilder<TransformPosArrange>& type)
{
    FIELDS(type, source, target, scalePos, addTargetPos);
}

void BoneFollowerController::OnStart() { follower = object->Get<BoneFollower>(); }

void BoneFollowerController::Update()
{
    // Chosen again each frame, because the first figure can be hidden or shown at any time.
    // Without a first figure the follower keeps what it had.
    if (follower && skeletonRenderer_first)
        follower->figure =
            skeletonRenderer_first->object->IsActive() ? skeletonRenderer_first : skeletonRenderer_second;
}

void BoneFollowerController::Describe(TypeBuilder<BoneFollowerController>& type)
{
    FIELDS(type, skeletonRenderer_first, skeletonRenderer_second);
}
