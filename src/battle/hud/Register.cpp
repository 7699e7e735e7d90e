#include "battle/hud/Register.h"

#include "battle/hud/BattleSlotInfoAndAddText.h"
#include "battle/hud/CheckAndViewNoSwordOrNoArcher.h"
#include "battle/hud/CheckClickUnit.h"
#include "battle/hud/CheckNeedAllHeal.h"
#include "battle/hud/KeptTap.h"
#include "battle/hud/Tutorial_BattleSlot.h"
#include "battle/hud/UIAllBack.h"
#include "battle/hud/UIBattleSlot.h"
#include "battle/hud/UICallUnit.h"
#include "battle/hud/UINeedRest.h"
#include "battle/hud/UIRelicButton.h"
#include "battle/hud/UIRetreat.h"
#include "battle/hud/UISkillInfo.h"
#include "battle/hud/UISkillTarget.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/UIUnitInfo.h"
#include "battle/hud/WindowBattleSlotInfo.h"

void RegisterBattleHud()
{
    RegisterComponent<BattleSlotInfoAndAddText>("BattleSlotInfoAndAddText");
    RegisterComponent<CheckAndViewNoSwordOrNoArcher>("CheckAndViewNoSwordOrNoArcher");
    RegisterComponent<CheckClickUnit>("CheckClickUnit");
    RegisterComponent<CheckNeedAllHeal>("CheckNeedAllHeal");
    RegisterComponent<KeptTap>("KeptTap");
    RegisterComponent<Tutorial_BattleSlot>("Tutorial_BattleSlot");
    RegisterComponent<UIAllBack>("UIAllBack");
    RegisterComponent<UIBattleSlot>("UIBattleSlot");
    RegisterComponent<UICallUnit>("UICallUnit");
    RegisterComponent<UINeedRest>("UINeedRest");
    RegisterComponent<UIRelicButton>("UIRelicButton");
    RegisterComponent<UIRetreat>("UIRetreat");
    RegisterComponent<UISkillInfo>("UISkillInfo");
    RegisterComponent<UISkillTarget>("UISkillTarget");
    RegisterComponent<UISkills2_ElementInfo>("UISkills2_ElementInfo");
    RegisterComponent<UISkills2_VisibleControlOtherUI>("UISkills2_VisibleControlOtherUI");
    RegisterComponent<UISkills2Info>("UISkills2Info");
    RegisterComponent<UIUnitInfo>("UIUnitInfo");
    RegisterComponent<WindowBattleSlotInfo>("WindowBattleSlotInfo");
}
