/*
 * Fills a list with the kinds of soldier that can be chosen at the start and hands the chosen id
 * to the caller's function. The list's rows and selectIndex are both positions in unitListID, so
 * the ids must be gathered before the rows are counted and drawn. Ok and Cancel each close the
 * window before they call back.
 */
#include "screens/band/WindowUnitList.h"

#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/RunData.h"
#include "screens/band/UnitInfo_Short.h"

void WindowUnitList::OnCreate()
{
    BaseWindow::OnCreate();
    wrapper->onRefresh = [this](Object& element, int index) {
        element.Get<UnitInfo_Short>()->Show(unitListID[static_cast<std::size_t>(index)]);
    };
    wrapper->onClick = [this](Object&, int index) {
        selectIndex = index;
        Refresh();
    };
}

void WindowUnitList::ShowAllUnitList(bool onlyNoHas, std::function<void(const std::string&)> yes,
                                     std::function<void()> no)
{
    unitListID.clear();
    // With onlyNoHas, kinds already in the run are left out. Without it the run isn't read at all.
    for (const auto& [id, row] : GameDataManager::Instance().unitDict)
        if (row->useStartSelectUnit && !(onlyNoHas && ReadRun()->HasUnit(id)))
            unitListID.push_back(id);
    action_yes = std::move(yes);
    action_no = std::move(no);
    // An index from the last visit could lie beyond the new list.
    selectIndex = -1;
    object->SetActive(true);
    wrapper->SetCount(static_cast<int>(unitListID.size()));
    wrapper->RefreshAll();
    Refresh();
}

void WindowUnitList::Refresh()
{
    const GameDataManager& data = GameDataManager::Instance();
    // Below 0 nobody is chosen, and the label asks for a choice instead of describing a kind.
    const auto chosen =
        selectIndex < 0 ? nullptr : data.GetUnitData(unitListID[static_cast<std::size_t>(selectIndex)], true);
    label_SelectUnitDesc->SetText(chosen ? DescribeKind(*chosen) : data.GetText("text_unitlist_select"));
}

void WindowUnitList::OnClick_Ok()
{
    // Without a choice the window stays open.
    if (selectIndex < 0)
        return;
    object->SetActive(false);
    // The function is moved out before it runs, so it is called once at most, and a function it
    // sets by opening this window again isn't overwritten.
    if (const auto yes = std::exchange(action_yes, {}))
        yes(unitListID[static_cast<std::size_t>(selectIndex)]);
}

void WindowUnitList::OnClick_Cancel()
{
    object->SetActive(false);
    if (const auto no = std::exchange(action_no, {}))
        no();
}

bool WindowUnitList::OnBackKey()
{
    OnClick_Cancel();
    return true;
}

void WindowUnitList::Describe(TypeBuilder<WindowUnitList>& type)
{
    FIELDS(type, wrapper, label_SelectUnitDesc);
    HANDLERS(type, OnClick_Ok, OnClick_Cancel);
}
