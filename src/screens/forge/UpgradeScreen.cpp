/*
 * Runs the forge's two pages, upgrades for all and lessons for single soldiers. Each press changes
 * the choice or the run and then goes through RefreshInfo, which redraws both pages, the hidden
 * one too, from the run. The choice lives in selectUpgradeID and selectUnit; a purchase checks it
 * again, since a dimmed button is only paler. After a purchase come the sound and the
 * achievements.
 */
#include "screens/forge/UpgradeScreen.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "persistence/AchievementManager.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/Notices.h"
#include "screens/UnitDetailInfo.h"
#include "screens/forge/SelectUpgradeButton.h"
#include "screens/forge/UnitInfo_UnitUpgrade.h"
#include "screens/resources/Flash.h"
#include "screens/resources/Lacking.h"

#include <algorithm>

// TextOf looks up a key of the text table, while Localised takes the text that stands in a data
// row.
static std::string TextOf(std::string_view key) { return GameDataManager::Instance().GetText(key); }
static std::string Localised(std::string_view text) { return GameDataManager::Instance().CheckAndSetLanguageStr(text); }

// Opens with nothing chosen and on the page for all. The choice is cleared before ShowPage,
// because that already draws it.
void UpgradeScreen::Show()
{
    selectUpgradeID.clear();
    selectUnit = nullptr;
    unitDetailInfo->object->SetActive(false);
    object->SetActive(true);
    ShowPage(false);
}

void UpgradeScreen::ShowPage(bool units)
{
    gameObject_TroopUpgrade->SetActive(!units);
    gameObject_UnitUpgrade->SetActive(units);
    RefreshInfo();
}

void UpgradeScreen::RefreshInfo()
{
    for (SelectUpgradeButton* button : selectUpgradeButtonList)
        button->Refresh(Run().playerData->previewUpgrade);
    ShowUpgrade();
    button_ResetUpgrade->SetActive(Explore().battleViewMode);
    button_Hide->SetActive(Explore().battleViewMode);
    const std::string learners = GetUnitUpgradeHashCode();
    // The mark compares the kinds here now with those stored when the second page was last opened
    // by its button. With A,B stored, a new kind C gives A,B,C and lights it; with nobody to teach
    // it stays dark.
    gameObjectNewMark_ChangeUnitButton_InTroop->SetActive(!learners.empty() && learners != Run().unitUpgradeHashCode);
    // ShowUnits must come before ShowUnitUpgrade, which drops the chosen card if it is no longer
    // active.
    ShowUnits();
    ShowUnitUpgrade();
}

// ---- upgrades for all --------------------------------------------------------------------------------------------

// What a press would do, and for how much.
static void ShowOffer(Label& caption, Widget& button, Label& cost, const char* key, int price)
{
    // Compared as a string_view, since == on two char pointers would compare addresses. Only this
    // one key stands for a press that works, so every other offer is dimmed.
    const bool isAble = std::string_view(key) == "text_upgrade_selected";
    caption.SetText(TextOf(key));
    button.SetAlpha(isAble ? 1 : 0.5f);
    // A price of 0 means there is nothing to pay and hides the cost. At 30 powder a price of 50 is
    // marked as lacking; at 50 it is plain.
    cost.object->SetActive(price > 0);
    cost.SetText(Run().powder() < price ? Lacking("[b]" + ToText(price) + "[/b]") : ToText(price));
}

void UpgradeScreen::ShowUpgrade()
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto chosen = std::ranges::find(selectUpgradeButtonList, selectUpgradeID, &SelectUpgradeButton::upgradeID);
    const bool isChosen = !selectUpgradeID.empty() && chosen != selectUpgradeButtonList.end();
    sprite_selectBG->SetActive(isChosen);
    if (!isChosen)
    {
        ShowEquipment({});
        label_Title->SetText("");
        label_Desc->SetText("");
        return ShowOffer(*label_Buy1, *button_Buy, *label_Buy2, "text_upgrade_select", 0);
    }
    sprite_selectBG->SetLocalPosition((*chosen)->object->LocalPosition());
    const int level = Run().GetUpgradeLv(selectUpgradeID);
    // There is no next row once the last level is reached. Then the row of the present level gives
    // the name and text_MaxLv: at level 2 of 3 the text is that of level 3, at level 3 it is the
    // closing one.
    const auto next = data.GetUpgradeData(selectUpgradeID, level + 1, false);
    const auto row = next ? next : data.GetUpgradeData(selectUpgradeID, level, false);
    label_Title->SetText(row ? Localised(row->name) : "");
    label_Desc->SetText(!row ? "" : Localised(next ? row->text : row->text_MaxLv));
    if (!next)
        return ShowOffer(*label_Buy1, *button_Buy, *label_Buy2, "text_upgrade_complete", 0);
    ShowEquipment(next->uiinfo);
    const bool isLocked = !Run().AbleUpgrade(selectUpgradeID, true);
    // The reason for the refusal goes below the description, and only if the row has one.
    if (isLocked && !next->text_cannot.empty())
        label_Desc->SetText(Localised(next->text) + "\n" + Localised(next->text_cannot));
    // Being locked is asked first, so the lack of powder is named only when powder is all that is
    // missing.
    const char* offer = isLocked                                     ? "text_upgrade_disable"
                        : !Run().AbleUpgrade(selectUpgradeID, false) ? "text_upgrade_lack_powder"
                                                                     : "text_upgrade_selected";
    ShowOffer(*label_Buy1, *button_Buy, *label_Buy2, offer, next->powderPrcie);
}

// Lights the pictures whose word is in the list and darkens the others, so an empty list darkens
// all. The list's words are put in lower case first, so the names passed to light must be in lower
// case too. One word may light several pictures, as armor does.
void UpgradeScreen::ShowEquipment(const std::vector<std::string>& lit)
{
    auto light = [&](std::string_view name, std::initializer_list<Sprite*> pictures) {
        const bool isLit = std::ranges::any_of(lit, [&](const std::string& word) { return ToLower(word) == name; });
        for (Sprite* picture : pictures)
            picture->object->SetActive(isLit);
    };
    light("sword", {Militia_Sword});
    light("shield", {Militia_Shield});
    light("arrow", {Archer_Bow});
    light("armor", {Militia_Armor, Archer_Armor});
}

void UpgradeScreen::OnClickSelectUpgrade(Object& button)
{
    selectUpgradeID = button.Get<SelectUpgradeButton>()->upgradeID;
    RefreshInfo();
}

// To be called after the run has changed, as the achievements are checked against what has been
// learnt.
static void TellWhatWasLearnt()
{
    RunHostNow().PlaySound("Upgrade");
    AchievementManager::Instance().CheckAndProcessInUpgradeAfter();
    Notices::ViewNewAchievementUpgradeAfter();
}

void UpgradeScreen::OnClickUpgrade()
{
    // The button can be pressed while dimmed, so choice and price are checked here again.
    if (selectUpgradeID.empty() || !Run().AbleUpgrade(selectUpgradeID, false))
        return;
    Run().Upgrade(selectUpgradeID, Run().GetUpgradeLv(selectUpgradeID) + 1, false, false);
    RefreshInfo();
    Flash(buttonHighlight);
    TellWhatWasLearnt();
}

// ---- what single soldiers learn ----------------------------------------------------------------------------------

// One of each kind who has something to learn, in the order of the table.
static std::vector<std::shared_ptr<PlayData_Unit>> Learners()
{
    // Goes through the table and not the party, so the order doesn't depend on who joined first.
    // Of several soldiers of a kind, the first in the party stands for all. Those who have already
    // learnt are included; their card shows it.
    std::vector<std::shared_ptr<PlayData_Unit>> learners;
    for (const auto& row : GameDataManager::Instance().unitList)
    {
        const auto& party = Run().unitList;
        const auto first = std::ranges::find(party, row->id, &PlayData_Unit::originalUnitDataID);
        if (row->upgradeCostPowder > 0 && first != party.end())
            learners.push_back(*first);
    }
    return learners;
}

// Joins the ids with commas, such as A,B. As Learners keeps the order of the table, the same kinds
// give the same string however the party is arranged, and a second soldier of a kind changes
// nothing.
std::string UpgradeScreen::GetUnitUpgradeHashCode() const
{
    std::string kinds;
    for (const auto& unit : Learners())
        kinds += (kinds.empty() ? "" : ",") + unit->originalUnitDataID;
    return kinds;
}

// Up to four stand in one centred row: the first of three gets x = (0 - 1) * 168 = -168 and y =
// 83. From five on there are two rows with the same four columns, so the sixth gets x = (1 - 1.5)
// * 168 = -84 and y = -54. There are places for eight; a ninth would share that of the fifth.
static Vec2 PlaceOf(std::size_t button, std::size_t count)
{
    constexpr float kStep = 168, kMiddle = 83, kUpper = 205, kLower = -54;
    constexpr std::size_t kInRow = 4;
    const bool isTwoRows = count > kInRow;
    const std::size_t inRow = isTwoRows || count == 0 ? kInRow : count;
    const float x = (static_cast<float>(button % kInRow) - static_cast<float>(inRow - 1) / 2) * kStep;
    return {x, !isTwoRows ? kMiddle : button < kInRow ? kUpper : kLower};
}

void UpgradeScreen::ShowUnits()
{
    const auto learners = Learners();
    // Neither list may be overrun: learners beyond the last button aren't shown, and spare buttons
    // stay off.
    const std::size_t count = std::min(learners.size(), selectUnitButtonList.size());
    noUnitObject->SetActive(count == 0);
    for (std::size_t i = 0; i < selectUnitButtonList.size(); ++i)
    {
        Object& button = *selectUnitButtonList[i]->object;
        // Show turns the button on again, so only those with a soldier end up active.
        button.SetActive(false);
        if (i >= count)
            continue;
        selectUnitButtonList[i]->Show(learners[i]);
        const Vec2 place = PlaceOf(i, count);
        button.SetLocalPosition({place.x, place.y, button.LocalPosition().z});
    }
}

void UpgradeScreen::ShowUnitUpgrade()
{
    // The card may have lost its soldier in ShowUnits. Clearing the choice here lets everything
    // below rely on selectUnit being null or on show.
    if (selectUnit && !selectUnit->object->IsActiveSelf())
        selectUnit = nullptr;
    viewSelectUnitObject->SetActive(selectUnit);
    label_UnitUpgrade_Title->SetText(selectUnit ? TextOf(selectUnit->originalUnitData->upgradeTitle) : "");
    label_UnitUpgrade_Desc->SetText(selectUnit ? TextOf(selectUnit->originalUnitData->upgradeDesc) : "");
    const char* offer = "text_upgrade_select_unit";
    int price = 0;
    if (selectUnit)
    {
        viewSelectUnitObject->SetLocalPosition(selectUnit->object->LocalPosition());
        const bool canLearn = selectUnit->playUnitData->ableUpgrade();
        // A soldier who can't learn gets the price 0, which hides the cost and leaves the refusal
        // alone.
        price = canLearn ? selectUnit->originalUnitData->upgradeCostPowder : 0;
        offer = !canLearn                ? "text_upgrade_disable"
                : Run().powder() < price ? "text_upgrade_lack_powder"
                                         : "text_upgrade_selected";
    }
    ShowOffer(*label_UnitUpgrade_Buy, *button_UnitUpgrade_Buy, *label_UnitUpgrade_Cost, offer, price);
}

void UpgradeScreen::OnClick_Unit(Object& button)
{
    selectUnit = button.Get<UnitInfo_UnitUpgrade>();
    RefreshInfo();
}

void UpgradeScreen::OnClick_UpgradeUnit()
{
    // UpgradeUnit does the work and tells whether it succeeded; on false there is no sound and no
    // redraw.
    if (!selectUnit || !selectUnit->playUnitData->UpgradeUnit())
        return;
    RefreshInfo();
    TellWhatWasLearnt();
    // The views of the march are told as well, so that they can redraw the soldier's figure.
    Tell(&MarchWatcher::RefreshUnitSpineAnim);
}

void UpgradeScreen::Onclick_UnitDesc()
{
    if (selectUnit)
        unitDetailInfo->Show(selectUnit->playUnitData);
}

// ---- the pages ---------------------------------------------------------------------------------------------------

void UpgradeScreen::OnClick_TroopMode() { ShowPage(false); }

void UpgradeScreen::OnClick_UnitMode()
{
    // Stored before the page is drawn, so the mark for newcomers goes out in the same refresh.
    Run().unitUpgradeHashCode = GetUnitUpgradeHashCode();
    ShowPage(true);
}

void UpgradeScreen::OnClickReset()
{
    Run().UpgradeReset_OnlyTest();
    RefreshInfo();
}

void UpgradeScreen::OnClickHide() { Hide(); }

// The sound comes either way. In battleViewMode the forge is just hidden; otherwise the host's
// default menu action takes over. The key counts as handled in both cases.
bool UpgradeScreen::OnBackKey()
{
    RunHostNow().PlaySound(Run().playerData->sound_ui_openMenu);
    if (Explore().battleViewMode)
        Hide();
    else
        RunHostNow().OnclickMenu_Default();
    return true;
}

void UpgradeScreen::Describe(TypeBuilder<UpgradeScreen>& type)
{
    FIELDS(type, gameObject_TroopUpgrade, gameObject_UnitUpgrade, gameObjectNewMark_ChangeUnitButton_InTroop,
           unitDetailInfo, Archer_Bow, Archer_Armor, Militia_Sword, Militia_Armor, Militia_Shield,
           selectUpgradeButtonList, sprite_selectBG, button_Buy, buttonHighlight, label_Buy1, label_Buy2, label_Title,
           label_Desc);
    FIELDS(type, selectUnitButtonList, noUnitObject, viewSelectUnitObject, button_UnitUpgrade_Buy,
           label_UnitUpgrade_Buy, label_UnitUpgrade_Cost, label_UnitUpgrade_Title, label_UnitUpgrade_Desc,
           button_ResetUpgrade, button_Hide);
    // OnClickSelectUpgrade and OnClick_Unit take the pressed object, from which they read the
    // component that tells what was chosen; the others need no argument.
    HANDLERS(type, OnClickSelectUpgrade, OnClickUpgrade, OnClick_Unit, OnClick_UpgradeUnit, Onclick_UnitDesc,
             OnClick_TroopMode, OnClick_UnitMode, OnClickReset, OnClickHide);
}
