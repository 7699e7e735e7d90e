/*
 * Offers a newcomer a place in the band in exchange for one of its soldiers, either hired through
 * a store or joining freely. A touch sets both the framed seat and leaving; the frame may go while
 * leaving stays, and leaving is what the decision uses. Both decisions are asked as yes-or-no
 * questions whose answers arrive later, so each carries the number of its visit and is ignored
 * after another Show. Replace tests everything again before it discharges anybody.
 */
#include "screens/band/UnitPosScreen_ManyUnit.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/UnitDetailInfo.h"
#include "screens/band/BandRows.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/stores/StoreMenu_Unit.h"

static std::string NameOf(const OriginalGameData_Unit& row)
{
    return GameDataManager::Instance().CheckAndSetLanguageStr(row.name);
}

void UnitPosScreen_ManyUnit::Show(std::string_view unitID, StoreMenu_Unit* store)
{
    // An id without a row doesn't open the window.
    newUnitData = GameDataManager::Instance().GetUnitData(unitID, true);
    if (!newUnitData)
        return;
    buyInfo = store;
    leaving = nullptr;
    // Outdates questions still open from before: one asked at visit 3 no longer counts once this
    // makes it 4.
    ++visits;
    object->SetActive(true);
    newUnitInfo->Show(newUnitData);
    const BandRows rows;
    Fill(unitInfoList_militia, rows.front);
    Fill(unitInfoList_archer, rows.back);
    unitDetailInfo->object->SetActive(false);
    unitDetailInfo2->object->SetActive(false);
    // Clears the frame only, which is why leaving is reset separately above.
    Cancel();
}

void UnitPosScreen_ManyUnit::Refresh()
{
    selectObject->SetActive(selectedUnitInfo);
    if (selectedUnitInfo)
        selectObject->SetLocalPosition(selectedUnitInfo->object->LocalPosition());
}

void UnitPosScreen_ManyUnit::Cancel()
{
    // leaving stays on purpose: after reading about a soldier, with the frame gone, the player can
    // still dismiss him.
    selectedUnitInfo = nullptr;
    Refresh();
}

void UnitPosScreen_ManyUnit::OnClick_SelectUnit(Object& seat)
{
    auto* chosen = seat.Get<UnitInfo_UnitPos>();
    // A second touch on the framed seat takes back the whole choice. After the details have been
    // read there is no frame, so the same touch chooses him again.
    if (chosen == selectedUnitInfo)
    {
        leaving = nullptr;
        return Cancel();
    }
    selectedUnitInfo = chosen;
    leaving = chosen->playUnitData;
    Refresh();
}

void UnitPosScreen_ManyUnit::OnClick_UnitDetailInfo()
{
    if (!selectedUnitInfo)
        return;
    unitDetailInfo->Show(selectedUnitInfo->playUnitData);
    Cancel();
}

void UnitPosScreen_ManyUnit::OnClick_NewUnitInfo() { unitDetailInfo2->Show(newUnitData->id); }

// ---- the decision ------------------------------------------------------------------------------------------------

std::string UnitPosScreen_ManyUnit::PriceText() const { return ToText(buyInfo->PriceOfSelected()); }

void UnitPosScreen_ManyUnit::OnClick_RemoveUnit()
{
    if (!leaving)
        return;
    const GameDataManager& data = GameDataManager::Instance();
    const std::string goes = NameOf(*leaving->originalGameData), comes = NameOf(*newUnitData);
    // PriceText reads the store, so it may be called only where buyInfo is set.
    const std::string question = buyInfo ? Format(data.GetText("text_unitmax_buy"), goes, comes, PriceText())
                                         : Format(data.GetText("text_unitmax_newunit"), goes, comes);
    // The id and visit are copied into the answer, which thus concerns the soldier named in the
    // question even if leaving changes meanwhile.
    RunHostNow().Show_YesNo(FixKoreanParticles(question),
                            [this, id = leaving->uniqueID, visit = visits] { Replace(id, visit); });
}

// Somebody goes only if the other one really comes.
void UnitPosScreen_ManyUnit::Replace(int uniqueID, int visit)
{
    // Time has passed since the question: the window may be closed or opened for another, the
    // soldier gone, or the purchase no longer possible. All of it is tested before the discharge,
    // which nothing here takes back.
    if (!object->IsActive() || visit != visits || !Run().GetUnitData(uniqueID) || (buyInfo && !buyInfo->AbleBuyCheck()))
        return;
    // The band is full, so he must go before the newcomer is added.
    Run().DischargeUnit(uniqueID);
    if (buyInfo)
        buyInfo->BuyUnit();
    else
        Run().CreateUnit(newUnitData->id);
    Tell(&MarchWatcher::March_RemoveAction, eRemoveAction::EXIT);
    Tell(&MarchWatcher::ApplyMarch2);
    object->SetActive(false);
}

void UnitPosScreen_ManyUnit::OnClick_Cancel()
{
    const GameDataManager& data = GameDataManager::Instance();
    const std::string comes = NameOf(*newUnitData);
    const std::string question = buyInfo ? Format(data.GetText("text_unitmax_buycancel"), comes, PriceText())
                                         : Format(data.GetText("text_unitmax_cancel"), comes);
    RunHostNow().Show_YesNo(FixKoreanParticles(question), [this, visit = visits] {
        // A late answer may not close the window on a newer visitor.
        if (visit == visits)
            object->SetActive(false);
    });
}

bool UnitPosScreen_ManyUnit::OnBackKey()
{
    // The first press takes back the choice, even one whose frame is already gone; with no choice
    // left, the next asks whether to send the newcomer away.
    if (std::exchange(leaving, nullptr))
        Cancel();
    else
        OnClick_Cancel();
    return true;
}

void UnitPosScreen_ManyUnit::Describe(TypeBuilder<UnitPosScreen_ManyUnit>& type)
{
    FIELDS(type, unitInfoList_militia, unitInfoList_archer, newUnitInfo, unitDetailInfo, unitDetailInfo2, selectObject);
    HANDLERS(type, OnClick_SelectUnit, OnClick_UnitDetailInfo, OnClick_NewUnitInfo, OnClick_RemoveUnit, OnClick_Cancel);
}
