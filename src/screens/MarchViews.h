#pragma once

#include "engine/core/Colour.h"
#include "runstate/RemoveAction.h"
#include "screens/Watchers.h"

#include <optional>
#include <string>

struct OriginalGameData_EncounterDirection;
struct PlayData_Unit;

// How a site looks on the march.
struct MarchLook
{
    std::string siteBGID;
    Colour unitColor, lightColor;
    float unitScale = 0.6f, unitAddY = 0; // only of the main march
};

// What the rules tell the marches seen from the side: Tell(&MarchWatcher::EnterSite). MarchManager derives from it.
class MarchWatcher : public Watchers<MarchWatcher>
{
public:
    // The party
    virtual void ResetMarch() {} // a run begins
    virtual void ClearUnit() {}  // or is left
    virtual void ApplyMarch() {} // after a battle or a store, or to close ranks
    virtual void GotoNextSite() {}
    virtual void EnterSite() {}
    virtual void March_Camping() {} // everybody takes his place, at the fire or at a stop
    virtual void ViewUnitInfo(bool /*show*/) {}
    virtual void ViewRevivalButton(bool /*show*/) {}
    virtual void HideReservePlacementAndUnit() {}

    // Who dies or leaves on the road goes in sight of the player.
    virtual void March_RemoveAction(eRemoveAction /*how*/) {} // how those leave who are missing at the next ApplyMarch2
    virtual void ApplyMarch2() {}                             // the figures follow the party and its battle slots
    virtual void ShowLosses(eRemoveAction /*how*/) {}         // at once; for the dead nobody moves
    virtual void SetAlpha(float /*alpha*/) {}                 // of the main march
    virtual void ViewUnitInfoFO() {}                          // for a moment
    virtual void RefreshUnitSpineAnim() {}                    // somebody was trained
    virtual void Request_EndStore() {}                        // the next ApplyMarch leaves the band before the seller
    virtual void Request_HPEffectView() {}                    // a camp healed or harmed
    virtual void Request_HPEffectView_ClickHeal() {}          // a potion healed
    virtual void ShowHealEffect(const PlayData_Unit& /*unit*/) {} // it woke him
    virtual void ShowAbilityIcon(const PlayData_Unit& /*unit*/, const std::string& /*label*/) {}

    // The site and its encounters. Without a row the party just walks in.
    virtual void RefreshBG(const MarchLook& /*look*/) {}
    virtual void ChangeBG(const OriginalGameData_EncounterDirection& /*row*/, float /*time*/) {} // fades
    virtual void SaveBG() {}
    virtual void RestoreBG(float /*time*/) {}
    virtual void ExecuteDirectionSet(float /*moveTime*/, const OriginalGameData_EncounterDirection* /*row*/,
                                     bool /*isArrival*/)
    {}

    // Battles
    virtual void Request_StartBattle() {}
    virtual void Request_EndBattle_DeadBattleSlot(const std::string& /*battleSlotID*/, int /*wounded*/, int /*dead*/) {}
    virtual void Request_EndBattle_KillUnit(int /*uniqueID*/) {} // who still stands in the party
    virtual void Request_EndBattle(const std::string& /*stageID*/, bool /*win*/) {}

    virtual bool IsPartyWalking() const { return false; } // most of it has not arrived yet
};

bool IsPartyWalking(); // in any of the marches
