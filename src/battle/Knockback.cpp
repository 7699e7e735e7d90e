#include "battle/Knockback.h"

#include "battle/GameProcess.h"
#include "engine/core/Clock.h"
#include "gamedata/OriginalGameData_PlayerData.h"

#include <algorithm>

static const OriginalGameData_PlayerData& Tuning() { return GameProcess::playerData(); }

// Pushes never cancel each other: the stronger one keeps its strength, and they share the direction.
void Knockback::JoinPush(Vec3 push)
{
    push.z = 0;
    const float strength = std::max(knockBackPower.Length(), push.Length());
    knockBackPower = knockBackPower == Vec3() ? push : ((push + knockBackPower) / 2).Normalized() * strength;
}

float Knockback::Lift() const
{
    return largeKnockBack ? Tuning().gravityPerFrame_Large * static_cast<float>(Tuning().burstFrame_largeKnock)
                          : Tuning().gravityPerFrame * static_cast<float>(Tuning().burstFrame);
}

Vec3 Knockback::FlyOn()
{
    const Vec3 way = Vec3(knockBackPower.x, knockBackPower.y) * DeltaTime();
    knockBackPower *= largeKnockBack ? Tuning().knockBackDrag1 : Tuning().knockBackDrag2;
    height = std::max(height + knockBackHeightPerFrame, 0.0f);
    float fall = largeKnockBack ? Tuning().gravityPerFrame_Large : Tuning().gravityPerFrame;
    if (fall == 0 && height > 0) // he comes down whatever the tables say
        fall = Tuning().gravityPerFrame != 0 ? Tuning().gravityPerFrame : 1;
    knockBackHeightPerFrame -= fall;
    return way;
}

void Knockback::EndIfSlow(float way)
{
    if (height != 0 || way >= Tuning().skipKnockvackVelocity)
        return;
    knockBackPower = {};
    knockBackHeightPerFrame = 0;
}

bool Knockback::Lands() const
{
    constexpr int kStepsToLand = 5, kMostSteps = 7;
    if (height > 0)
        return height <= kStepsToLand * (largeKnockBack ? Tuning().gravityPerFrame_Large : Tuning().gravityPerFrame);
    int steps = 0;
    for (Vec3 push = knockBackPower; steps < kMostSteps && push.SquaredLength() * DeltaTime() > 1; ++steps)
        push *= Tuning().knockBackDrag1;
    return largeKnockBack || steps <= kStepsToLand;
}
