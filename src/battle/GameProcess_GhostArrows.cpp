#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/ArrowGhost4.h"
#include "units/Unit.h"

#include <algorithm>

// A volley of ghosts: they show themselves, then strike. The first who is gone sets the time of the next volley.
Routine GameProcess::coProcessGhostArrow(std::vector<Ref<Unit>> targetList)
{
    const int serial = battleSerial;
    std::vector<Ref<Arrow>> ghosts;
    for (const Ref<Unit>& target : targetList)
        if (Arrow* arrow = target ? CreateProjectile_Ghost3(*target, target->object->LocalPosition()) : nullptr)
        {
            ghosts.push_back(arrow);
            if (auto* ghost = dynamic_cast<ArrowGhost4*>(arrow))
                ghost->Preview();
        }
    if (ghosts.empty())
        co_return;
    co_await Seconds(playerData().evil_previewTime);

    for (const Ref<Arrow>& arrow : ghosts)
        if (auto* ghost = dynamic_cast<ArrowGhost4*>(arrow.Get()))
            ghost->SetShootAbleParrying();
    auto oneIsGone = [&] { return serial != battleSerial || std::ranges::any_of(ghosts, std::logical_not<>{}); };
    co_await Until(oneIsGone);
    if (serial == battleSerial)
        waitEvilTime = playerData().value_evil_period.GetValue();
}
