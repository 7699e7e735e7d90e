#include "battle/hud/WoundedTap.h"

#include "battle/GameProcess.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Input.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>

// From his feet to the sign above his head.
static bool IsAt(const Unit& unit, Vec3 place)
{
    constexpr float kHalfWidth = 46, kBelow = 21, kAbove = 178;
    const Vec3 fromFeet = place - unit.object->Position();
    return std::abs(fromFeet.x) < kHalfWidth && fromFeet.y > -kBelow && fromFeet.y < kAbove;
}

static void SayWhyHeStays(const GameProcess& battle, const Unit& unit)
{
    const float wait = GameProcess::playerData().backWaitTime - battle.playBatteTime;
    if (!battle.currentBattleStagedata->allowBack)
        battle.Refuse("text_refusal_no_way_back");
    else if (!unit.originalUnitData->ableWarningBack)
        battle.Refuse("text_refusal_reserve_stays");
    else if (wait > 0)
        battle.Refuse("text_refusal_wait", wait);
}

void AnswerTapOnWounded(const GameProcess& battle)
{
    for (const Pointer& finger : Input::Pointers())
    {
        if (finger.phase != Pointer::Phase::Began || Input::FrontmostAt(finger.at))
            continue;
        const auto unit = std::ranges::find_if(battle.battleUnitList, [&](const Unit* each) {
            return each->hp > 0 && each->warningView() && IsAt(*each, battle.camera_Unit->ToWorld(finger.at));
        });
        if (unit != battle.battleUnitList.end())
            SayWhyHeStays(battle, **unit);
    }
}
