#include "battle/GhostVolleys.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/ArrowGhost4.h"
#include "units/Unit.h"

#include <algorithm>

void GhostVolleys::Schedule(const OriginalGameData_PlayerData& rules)
{
    waitEvilTime = rules.value_evil_startprieod.GetValue();
    evilRemainCount = rules.evil_count;
}

// They fall on the militia, or on whoever else is left, the front first.
static std::vector<Unit*> TargetsAmong(const std::vector<Unit*>& units)
{
    std::vector<Unit*> targets;
    for (bool militia : {true, false})
        if (targets.empty())
            std::ranges::copy_if(units, std::back_inserter(targets), [=](const Unit* unit) {
                return unit->hp > 0 && (unit->type() == eUnit_Type::MILITIA) == militia;
            });
    std::ranges::stable_sort(targets, std::greater<>{}, [](Unit* unit) { return unit->object->LocalPosition().x; });
    return targets;
}

void GhostVolleys::Advance(GameProcess& battle)
{
    if (evilRemainCount <= 0 || !waitEvilTime)
        return;
    *waitEvilTime -= DeltaTime();
    if (*waitEvilTime > 0)
        return;
    waitEvilTime.reset();
    --evilRemainCount;
    const std::vector<Unit*> targets = TargetsAmong(battle.battleUnitList);
    if (!targets.empty())
        battle.StartRoutine(coProcessGhostArrow(battle, {targets.begin(), targets.end()}));
}

// They show themselves, then strike.
Routine GhostVolleys::coProcessGhostArrow(GameProcess& battle, std::vector<Ref<Unit>> targetList)
{
    const int serial = GameProcess::battleSerial;
    std::vector<Ref<Arrow>> ghosts;
    for (const Ref<Unit>& target : targetList)
        if (Arrow* arrow = target ? battle.CreateProjectile_Ghost3(*target, target->object->LocalPosition()) : nullptr)
        {
            ghosts.push_back(arrow);
            if (auto* ghost = dynamic_cast<ArrowGhost4*>(arrow))
                ghost->Preview(battle.playerData().evil_previewTime);
        }
    if (ghosts.empty())
        co_return;
    co_await Seconds(battle.playerData().evil_previewTime);

    for (const Ref<Arrow>& arrow : ghosts)
        if (auto* ghost = dynamic_cast<ArrowGhost4*>(arrow.Get()))
            ghost->SetShootAbleParrying();
    auto oneIsGone = [&] {
        return serial != GameProcess::battleSerial || std::ranges::any_of(ghosts, std::logical_not<>{});
    };
    co_await Until(oneIsGone);
    if (serial == GameProcess::battleSerial)
        waitEvilTime = battle.playerData().value_evil_period.GetValue();
}
