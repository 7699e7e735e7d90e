/*
 * Sells soldiers and a rest that takes away fatigue. Show takes the store, blanks the rows and
 * draws them; after that a click on a row, a hire and a rest each call Refresh, which fills the
 * rows anew, drops a choice that no longer holds and redraws prices and buttons. Hiring runs
 * through OnClickBuyUnit: with room in the party it calls BuyUnit at once, otherwise
 * UnitPosScreen_ManyUnit takes over with this menu at hand. offers and unitList go together by
 * index, so they must stay equally long.
 */
#include "screens/stores/StoreMenu_Unit.h"

#include "battle/hud/UINeedRest.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Store.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/UnitDetailInfo.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/resources/Flash.h"
#include "screens/resources/LabelCost.h"
#include "screens/stores/RowPlaces.h"
#include "screens/stores/StoreMoney.h"

#include <algorithm>

// The alpha of a button that can't be used now. It only changes the look: the handlers that cost
// something check again for themselves.
static constexpr float kDimmed = 0.35f;

void StoreMenu_Unit::OnCreate()
{
    sInstance = this;
    // Taken before the first PlaceRows, which gets these places on each Show.
    rowX = PlacesOf(unitList);
}

void StoreMenu_Unit::OnDestroy()
{
    // When another menu has registered itself in the meantime, its pointer has to survive the end
    // of this one.
    if (sInstance == this)
        sInstance = nullptr;
}

void StoreMenu_Unit::Show(std::shared_ptr<PlayData_Store> store)
{
    Tell(&MarchWatcher::March_Camping);
    // The pointer is moved away here, so everything below reads storeData and not store.
    Open(std::move(store));
    unitDetailInfo->object->SetActive(false);
    selectedUnit = nullptr;
    // One empty id for each row. Nothing of the store shown before is kept, and FillRows can index
    // offers by row.
    offers.assign(unitList.size(), "");
    // Rows are placed only here, by the number of soldiers at the opening. Refresh leaves the
    // places alone, so the rows don't shift after a hire.
    PlaceRows(rowX, unitList, FillRows(), 117.5f);
    Refresh();
}

void StoreMenu_Unit::Refresh()
{
    // Remembered before FillRows, which may put another soldier into the same row. The row pointer
    // alone would still look valid then, and the player would buy somebody he never chose.
    const auto chosen = selectedUnit ? selectedUnit->originalUnitData : nullptr;
    label_NoBuy->object->SetActive(FillRows() == 0);
    if (selectedUnit && (!selectedUnit->object->IsActiveSelf() || selectedUnit->originalUnitData != chosen))
        selectedUnit = nullptr; // he has joined elsewhere
    // Comes after the check above, as it reads the soldier and the price of whoever is still
    // chosen.
    ShowSelection();
    ShowRest();
}

// Whoever has no place yet comes when another one was hired.
int StoreMenu_Unit::FillRows()
{
    storeData->LeaveOutWhoJoined();
    const int count = KeepRows(offers, storeData->buyUnitList);
    for (std::size_t i = 0; i < unitList.size(); ++i)
    {
        // Each row goes off first, and one without an offer stays off. Refresh relies on that to
        // see that the chosen row was emptied.
        unitList[i]->object->SetActive(false);
        if (!offers[i].empty())
        {
            unitList[i]->Show(offers[i]);
            unitList[i]->ShowPrice(storeData->costType);
        }
    }
    return count;
}

int StoreMenu_Unit::PriceOfSelected() const
{
    // 0 without a choice, so BuyUnit has to ask for it before it lets go of selectedUnit.
    return selectedUnit ? PriceOf(*selectedUnit->originalUnitData, storeData->costType) : 0;
}

// Who pays for a swordsman wants him in front. With both rows full, one is asked who leaves instead.
static std::string WarnOfFullRow(const OriginalGameData_Unit& soldier)
{
    const bool inFront = Run().ComesToTheFront(soldier);
    // No warning if he has the ability for the row he will get. One with ability_allow_Archer but
    // not ability_allow_Sword who comes to the front gives "text_store_back_full": his own row had
    // no place.
    if (Run().IsPartyFull() || (inFront ? soldier.ability_allow_Sword : soldier.ability_allow_Archer))
        return "";
    return GameDataManager::Instance().GetText(inFront ? "text_store_back_full" : "text_store_front_full");
}

void StoreMenu_Unit::ShowSelection()
{
    // False without a choice as well, so both buy buttons are dimmed until a row is clicked.
    const float alpha = AbleBuyCheck() ? 1 : kDimmed;
    button_UnitInfo->SetAlpha(selectedUnit ? 1 : kDimmed); // one may read about whom one can't pay yet
    button_BuyUnitSprite->SetAlpha(alpha);
    button_BuyUnit2->SetAlpha(alpha);
    label_unitDesc->SetText(selectedUnit ? WarnOfFullRow(*selectedUnit->originalUnitData) : "");
    selected->SetActive(selectedUnit);
    label_unitCost->object->Parent()->SetActive(selectedUnit); // with its coin
    ShowCoin(currencyBuyUnit, storeData->costType);
    ShowCoin(currencyBuyUnit2, storeData->costType);
    if (!selectedUnit)
        return;
    // A local position is copied, which fits as long as the marker and the rows are laid out in
    // the same parent space.
    selected->SetLocalPosition(selectedUnit->object->LocalPosition());
    for (LabelCost* cost : {label_unitCost, label_unitCost2})
        cost->SetData(storeData->costType, PriceOfSelected());
}

void StoreMenu_Unit::OnClickUnit(Object& row)
{
    auto* chosen = row.Get<UnitInfo_UnitList>();
    selectedUnit = chosen == selectedUnit ? nullptr : chosen;
    Refresh();
}

void StoreMenu_Unit::OnClickShowUnitDetail()
{
    if (selectedUnit)
        unitDetailInfo->Show(selectedUnit->originalUnitData->id);
    else
        label_unitDesc->SetText(GameDataManager::Instance().GetText("text_choose_first"));
}

void StoreMenu_Unit::OnClickCloseUnitDetail() { unitDetailInfo->Hide(); }

// ---- hiring ------------------------------------------------------------------------------------------------------

bool StoreMenu_Unit::AbleBuyCheck() const
{
    if (!selectedUnit)
        return false;
    const OriginalGameData_Unit& soldier = *selectedUnit->originalUnitData;
    // A cost type that isn't traded has price 0 and passes HasPrice, so only AbleGetUnit decides
    // then.
    return Run().AbleGetUnit(soldier.id) && HasPrice(storeData->costType, PriceOf(soldier, storeData->costType));
}

void StoreMenu_Unit::OnClickBuyUnit()
{
    if (!AbleBuyCheck())
        return;
    if (!Run().IsPartyFull())
    {
        if (BuyUnit())
            RunHostNow().PlaySound("Buy_Unit");
        return;
    }
    // Nothing is paid on this path yet. The screen gets the id and this menu, and BuyUnit checks
    // everything again whenever it is called.
    unitDetailInfo->object->SetActive(false);
    if (UnitPosScreen_ManyUnit::sInstance)
        UnitPosScreen_ManyUnit::sInstance->Show(selectedUnit->originalUnitData->id, this);
}

static std::string TellWhoJoins(const OriginalGameData_Unit& soldier)
{
    const GameDataManager& data = GameDataManager::Instance();
    // The name goes in first, because the right Korean particle depends on the sound the name ends
    // with.
    return FixKoreanParticles(
        Format(data.GetLanguageText("text_store_hired", false, true), data.CheckAndSetLanguageStr(soldier.name)));
}

bool StoreMenu_Unit::BuyUnit()
{
    if (!AbleBuyCheck())
        return false;
    const std::string id = selectedUnit->originalUnitData->id;
    // Both refusals come before Pay, so a failed hire costs nothing and leaves the list as it was.
    // CreateUnit isn't even tried for a soldier who is no longer on offer.
    const auto offered = std::ranges::find(storeData->buyUnitList, id);
    if (offered == storeData->buyUnitList.end() || !Run().CreateUnit(id))
        return false;
    Pay(storeData->costType, PriceOfSelected());
    labelText->SetText(TellWhoJoins(*selectedUnit->originalUnitData));
    // Nothing since the search may change buyUnitList, or offered would no longer be valid.
    storeData->buyUnitList.erase(offered);
    // Frees his row for the next soldier in the list: for the third row the search gives index 2,
    // and offers[2] becomes empty. It needs selectedUnit, which is reset only afterwards.
    offers[static_cast<std::size_t>(std::ranges::find(unitList, selectedUnit) - unitList.begin())].clear();
    ShowBand();
    unitDetailInfo->object->SetActive(false);
    selectedUnit = nullptr;
    Refresh();
    return true;
}

// ---- rest, which is always paid in gold --------------------------------------------------------------------------

bool StoreMenu_Unit::OffersRest() const { return storeData->priceRest() > 0 && storeData->restFatigueValue() > 0; }

bool StoreMenu_Unit::AbleRestCheck() const
{
    // Without fatigue there is nothing to sleep off, so the rest is refused however much gold
    // there is.
    return OffersRest() && Run().gold() >= storeData->priceRest() && Run().fatigue() > 0;
}

void StoreMenu_Unit::ShowRest()
{
    button_Rest->object->SetActive(OffersRest());
    needRest->object->SetActive(OffersRest());
    if (!OffersRest())
        return;
    labelCost_RestValue->SetData(eCostType::GOLD, storeData->priceRest());
    button_Rest->SetAlpha(AbleRestCheck() ? 1 : kDimmed);
}

void StoreMenu_Unit::OnClickRest()
{
    if (!AbleRestCheck())
        return;
    Run().SetFatigue(Run().fatigue() - storeData->restFatigueValue());
    // AbleRestCheck has made sure that the gold covers the price: 50 gold and a price of 50 leave
    // 0, not less.
    Run().SetGold(Run().gold() - storeData->priceRest());
    Refresh();
    Flash(restButtonHighlight);
    RunHostNow().PlaySound("Rest");
}

void StoreMenu_Unit::Describe(TypeBuilder<StoreMenu_Unit>& type)
{
    type.Inherit<StoreMenu>();
    // selectedUnit, offers and rowX are left out, as they are filled while the menu runs.
    FIELDS(type, unitDetailInfo, unitList, selected, label_unitDesc, label_NoBuy, button_UnitInfo, button_BuyUnitSprite,
           button_BuyUnit2, label_unitCost, label_unitCost2, currencyBuyUnit, currencyBuyUnit2, button_Rest,
           labelCost_RestValue, needRest, restButtonHighlight);
    HANDLERS(type, OnClickUnit, OnClickShowUnitDetail, OnClickCloseUnitDetail, OnClickBuyUnit, OnClickRest);
}
