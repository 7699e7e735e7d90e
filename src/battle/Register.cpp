#include "battle/Register.h"

#include "battle/FollowUnitAndEnemy.h"
#include "battle/GameProcess.h"
#include "battle/hud/Register.h"
#include "engine/core/Type.h"

void RegisterBattle()
{
    RegisterComponent<GameProcess>("GameProcess");
    RegisterLightMasks();
    RegisterBattleHud();
}
