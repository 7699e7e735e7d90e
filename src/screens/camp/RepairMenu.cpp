/*
 * Draws the camp's menu from the run's numbers and turns presses into changes of those numbers. A
 * press checks again what it needs, changes the run and calls Refresh, which redraws the costs and
 * then the row of the fallen. Update does the same when potions, powder or health change from
 * elsewhere. revivalMode swaps the arrow buttons for the fallen, and each change of it goes out to
 * the MarchWatcher views too.
 */
#include "screens/camp/RepairMenu.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/resources/Lacking.h"

#include <algorithm>

static constexpr float kDimmed = 0.6f; // what can't be done

void RepairMenu::Show()
{
    Tell(&MarchWatcher::ViewUnitInfo, true);
    object->SetActive(true);
    revivalMode = false;
    Refresh();
}

void RepairMenu::Hide() { object->SetActive(false); }

// However the window is closed, the question ends with it, so the next Show starts with the
// arrows. Nothing is redrawn here, as Show refreshes.
void RepairMenu::OnDisable()
{
    revivalMode = false;
    Tell(&MarchWatcher::ViewRevivalButton, false);
}

void RepairMenu::Refresh()
{
    ShowCosts();
    ShowFallen();
}

// Dimming changes only the alpha, so the click handlers check the powder for themselves.
static void ShowPowderCost(Label& label, Widget& button, int cost)
{
    const bool isEnough = Run().powder() >= cost;
    label.SetText(isEnough ? ToText(cost) : Lacking(ToText(cost)));
    button.SetAlpha(isEnough ? 1 : kDimmed);
}

bool RepairMenu::AbleRevivalCheck() const { return Run().IsNeedRevivalHeal() && Run().potion() > 0; }

void RepairMenu::ShowCosts()
{
    const bool hasPotion = Run().potion() > 0;
    button_Heal->SetAlpha(Run().IsNeedAllHeal() && hasPotion ? 1 : kDimmed);
    button_Revival->SetAlpha(AbleRevivalCheck() ? 1 : kDimmed);
    for (Label* label : {label_CostPotion, label_CostPotion2})
        label->SetText(hasPotion ? "1" : Lacking("1"));
    ShowPowderCost(*label_CostPowder_Arrow_Thunder, *button_MakeArrowThunder, Run().costPowder_arrow_Thunder());
    ShowPowderCost(*label_CostPowder_Arrow_Fire, *button_MakeArrowFire, Run().costPowder_arrow_fire());
}

// Rows of four in the middle between the buttons.
static Vec3 PlaceOfFallen(std::size_t number, std::size_t count)
{
    // Takes a number below count, since the unsigned subtraction below would wrap otherwise. For
    // number 4 of 6, row is 1 of 2 and inRow is 2, so x is (0 - 0.5) * 174 = -87 and y is -257 -
    // 0.5 * 114 = -314.
    constexpr std::size_t kInRow = 4;
    constexpr float kStepX = 174, kStepY = 114, kMiddle = -257;
    const std::size_t row = number / kInRow, rows = (count + kInRow - 1) / kInRow;
    const std::size_t inRow = std::min(count - row * kInRow, kInRow);
    const auto fromMiddle = [](std::size_t i, std::size_t n) {
        return static_cast<float>(i) - static_cast<float>(n - 1) / 2;
    };
    return {fromMiddle(number % kInRow, inRow) * kStepX, kMiddle - fromMiddle(row, rows) * kStepY};
}

void RepairMenu::ShowFallen()
{
    arrows->object->SetActive(!revivalMode);
    heading->SetActive(!revivalMode);
    label_SelectRevival->object->SetActive(revivalMode);
    // Counts the slots in use. Outside revivalMode it stays 0 and every slot is hidden; with more
    // fallen than slots, the surplus is left out.
    std::size_t count = 0;
    for (const auto& unit : Run().unitList)
        if (revivalMode && unit->hp() <= 0 && count < fallenList.size())
            fallenList[count++]->Show(unit);
    for (std::size_t i = 0; i < fallenList.size(); ++i)
    {
        fallenList[i]->object->SetActive(i < count);
        if (i < count)
            fallenList[i]->object->SetLocalPosition(PlaceOfFallen(i, count));
    }
}

// A potion may take effect only after a question, and the resources may change behind the menu.
void RepairMenu::Update()
{
    // The sum of all hp stands for the band's health: when one of the fallen is woken it rises,
    // and Refresh takes him off the list.
    int health = 0;
    for (const auto& unit : Run().unitList)
        health += unit->hp();
    const bool isShown = shownPotions == Run().potion() && shownPowder == Run().powder() && shownHealth == health;
    // Stored before Refresh, so one change causes one redraw.
    shownPotions = Run().potion();
    shownPowder = Run().powder();
    shownHealth = health;
    if (!isShown)
        Refresh();
}

// ---- the work ----------------------------------------------------------------------------------------------------

void RepairMenu::OnClick_Heal()
{
    if (!Run().IsNeedAllHeal() || Run().potion() <= 0)
        return;
    Run().UseHealAllUnit();
    Refresh();
}

// Checks before it takes, so a refusal leaves the powder untouched: with 5 powder and a cost of 8
// it returns false and 5 remain. Callers add the arrow only on true.
static bool PayPowder(int cost)
{
    if (Run().powder() < cost)
        return false;
    Run().SetPowder(Run().powder() - cost);
    return true;
}

void RepairMenu::OnClick_MakeArrowThunder()
{
    if (PayPowder(Run().costPowder_arrow_Thunder()))
        Run().SetArrow_thunder(Run().arrow_thunder() + 1);
    Refresh();
}

void RepairMenu::OnClick_MakeArrowFire()
{
    if (PayPowder(Run().costPowder_arrow_fire()))
        Run().SetArrow_fire(Run().arrow_fire() + 1);
    Refresh();
}

void RepairMenu::OnClick_UnitRevivalMode()
{
    // Leaving comes before the check, because the mode must still end when the last potion is gone
    // or nobody needs waking any more.
    if (revivalMode)
        return CompleteRevival();
    if (!AbleRevivalCheck())
        return;
    revivalMode = true;
    Tell(&MarchWatcher::ViewRevivalButton, true);
    Refresh();
}

void RepairMenu::CompleteRevival()
{
    revivalMode = false;
    Tell(&MarchWatcher::ViewRevivalButton, false);
    Refresh();
}

// While the question is open the key only takes that back; the next press closes the menu.
bool RepairMenu::OnBackKey()
{
    if (revivalMode)
        CompleteRevival();
    else
        Hide();
    return true;
}

void RepairMenu::Describe(TypeBuilder<RepairMenu>& type)
{
    FIELDS(type, heading, label_SelectRevival, arrows, label_CostPotion, label_CostPotion2,
           label_CostPowder_Arrow_Thunder, label_CostPowder_Arrow_Fire, button_Heal, button_MakeArrowThunder,
           button_MakeArrowFire, button_Revival, fallenList);
    HANDLERS(type, Show, Hide, OnClick_Heal, OnClick_MakeArrowThunder, OnClick_MakeArrowFire, OnClick_UnitRevivalMode);
}
