/*
 * Gathers gains and losses into one panel and lays it out anew after each addition. Reset empties
 * it; the Add methods then add to a running total, take a free row or append a line, and finish
 * with RefreshPos. That walks a Cursor down through the sections, losses before gains: each Place
 * method sets its objects, lowers y, adds to height and widens width where needed. The sums become
 * the size of sprite_BG, and a panel with nothing in it hides itself.
 */
#include "screens/ResultAllGood.h"

#include "battle/hud/BattleSlotInfoAndAddText.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "screens/UIRelic.h"
#include "screens/UnitDetailInfo.h"
#include "screens/UnitInfo_NameAndAddText.h"

#include <algorithm>
#include <cmath>

// Set in front of a number, so that the label's text leaves its start free for the icon.
static constexpr std::string_view kRoomForIcon = "         ";

// ---- lines -------------------------------------------------------------------------------------------------------

template <class Row>
static Row* FirstFree(const std::vector<Row*>& list)
{
    // Being active is what marks a row as taken. Null means that the layout has no row left; the
    // callers then drop the entry from view.
    const auto free = std::ranges::find_if(list, [](const Row* row) { return !row->object->IsActiveSelf(); });
    return free == list.end() ? nullptr : *free;
}

template <class Row>
static void HideAll(const std::vector<Row*>& list)
{
    for (Row* row : list)
        row->object->SetActive(false);
}

void ResultAllGood::Reset()
{
    if (detailInfo)
        detailInfo->object->SetActive(false);
    battleSlotDict.clear();
    gold = fatigue = potion = powder = 0;
    // AddLine appends to what these hold, so hiding them wouldn't do. The resource labels are
    // overwritten whole and need no emptying.
    for (Label* text : {label_bad_Others, label_good_Others, label_systemmsg})
        text->SetText("");
    HideAll<Label>({label_bad_Fatigue, label_bad_Potion, label_bad_Powder, label_bad_Gold, label_good_Fatigue,
                    label_good_Potion, label_good_Powder, label_good_Gold, label_bad_Others, label_good_Others,
                    label_systemmsg});
    for (const auto* list : {&UnitInfo_veryBadList, &UnitInfo_BadList, &UnitInfo_veryGoodList, &UnitInfo_GoodList})
        HideAll(*list);
    for (const auto* list : {&BattleSlotInfo_BadList, &BattleSlotInfo_BadDetailList, &BattleSlotInfo_GoodList})
        HideAll(*list);
    HideAll(relic_BadList);
    HideAll(relic_GoodList);
    // With nothing active the width stays 0, and this switches the whole panel off.
    RefreshPos();
}

static void ShowTotal(Label& shown, Label& hidden, int total, std::string_view unit = "")
{
    shown.SetText(std::string(kRoomForIcon) + ToText(total) + std::string(unit));
    shown.object->SetActive(true);
    hidden.object->SetActive(false);
}

void ResultAllGood::AddResource(int& total, int v, Label& bad, Label& good)
{
    if (v == 0)
        return;
    // The label shows the sum so far, not the single change: 30 and then -50 move it from good to
    // bad with -20. A sum that returns to 0 stays on the good side.
    total += v;
    ShowTotal(total < 0 ? bad : good, total < 0 ? good : bad, total);
    RefreshPos();
}

void ResultAllGood::AddGold(int v) { AddResource(gold, v, *label_bad_Gold, *label_good_Gold); }
void ResultAllGood::AddPowder(int v) { AddResource(powder, v, *label_bad_Powder, *label_good_Powder); }
void ResultAllGood::AddPotion(int v) { AddResource(potion, v, *label_bad_Potion, *label_good_Potion); }

// Less of it is good.
void ResultAllGood::AddFatigue(int v)
{
    if (v == 0)
        return;
    fatigue += v;
    // The sides are swapped against the other resources: -10 shows as good, 15 as bad, and 0
    // counts as good.
    if (fatigue <= 0)
        ShowTotal(*label_good_Fatigue, *label_bad_Fatigue, fatigue, "%");
    else
        ShowTotal(*label_bad_Fatigue, *label_good_Fatigue, fatigue, "%");
    RefreshPos();
}

void ResultAllGood::AddRelic_Good(std::string_view id)
{
    if (UIRelic* row = FirstFree(relic_GoodList))
        row->Show(id);
    RefreshPos();
}

void ResultAllGood::AddRelic_Bad(std::string_view id)
{
    if (UIRelic* row = FirstFree(relic_BadList))
        row->Show(id);
    RefreshPos();
}

void ResultAllGood::AddUnit(const std::vector<UnitInfo_NameAndAddText*>& list, std::string_view unitID,
                            std::string_view text)
{
    if (UnitInfo_NameAndAddText* row = FirstFree(list))
        row->Show(unitID, text, detailInfo);
    RefreshPos();
}

void ResultAllGood::AddUnitInfo_VeryGood(std::string_view id, std::string_view text)
{
    AddUnit(UnitInfo_veryGoodList, id, text);
}
void ResultAllGood::AddUnitInfo_Good(std::string_view id, std::string_view text)
{
    AddUnit(UnitInfo_GoodList, id, text);
}
void ResultAllGood::AddUnitInfo_Bad(std::string_view id, std::string_view text) { AddUnit(UnitInfo_BadList, id, text); }
void ResultAllGood::AddUnitInfo_VeryBad(std::string_view id, std::string_view text)
{
    AddUnit(UnitInfo_veryBadList, id, text);
}

void ResultAllGood::AddBattleSlot(std::string_view id, int count)
{
    if (count == 0)
        return;
    // Changes of one slot are summed, and a sum can change sides: 2 and then -3 take it from good
    // to bad. So both lists are cleared and filled again from the dictionary; a slot whose sum is
    // 0 gets no row.
    battleSlotDict[std::string(id)] += count;
    HideAll(BattleSlotInfo_BadList);
    HideAll(BattleSlotInfo_GoodList);
    for (const auto& [slot, change] : battleSlotDict)
        if (auto* row =
                change == 0 ? nullptr : FirstFree(change < 0 ? BattleSlotInfo_BadList : BattleSlotInfo_GoodList))
            row->Show(slot, (change > 0 ? "+" : "") + ToText(change));
    RefreshPos();
}

void ResultAllGood::AddBattleSlotBadDetail(std::string_view id, std::string_view text)
{
    constexpr std::size_t kRoomForSlot = 19; // icon and name stand there
    // No sum here: each call takes a row of its own, even for the same slot.
    if (auto* row = FirstFree(BattleSlotInfo_BadDetailList))
        row->Show(std::string(id), std::string(kRoomForSlot, ' ') + std::string(text));
    RefreshPos();
}

static void AddLine(Label& label, std::string_view text)
{
    label.SetText(label.Text().empty() ? std::string(text) : label.Text() + "\n" + std::string(text));
    label.object->SetActive(true);
}

void ResultAllGood::AddBad_Other(std::string_view text)
{
    AddLine(*label_bad_Others, text);
    RefreshPos();
}

void ResultAllGood::AddGood_Other(std::string_view text)
{
    AddLine(*label_good_Others, text);
    RefreshPos();
}

void ResultAllGood::View_SystemMessage(std::string_view text)
{
    AddLine(*label_systemmsg, text);
    RefreshPos();
}

// ---- places ------------------------------------------------------------------------------------------------------

// Up to four rows: on one line or two, which hold one or two each.
struct ResultAllGood::Grid
{
    float above, step;            // before the first line, and from it to the second
    float column;                 // how far from the middle two rows of one line stand
    float below;                  // after the last line
    float heightOne, heightTwo;   // what one line and two add to the panel
    float widthNarrow, widthWide; // what rows in the middle and rows side by side need
};

template <class Row>
static std::vector<Object*> Shown(const std::vector<Row*>& list)
{
    std::vector<Object*> shown;
    // PlaceGrid has places for four; further active rows are left out of the layout.
    for (const Row* row : list)
        if (row->object->IsActiveSelf() && shown.size() < 4)
            shown.push_back(row->object);
    return shown;
}

void ResultAllGood::RefreshPos()
{
    // The numbers follow the order of Grid's fields. The first two grids differ in widthNarrow
    // alone, 380 against 370.
    constexpr Grid kLeavers{1, 56, 165, 65, 70, 125, 380, 680}, kSoldiers{1, 56, 165, 65, 70, 125, 370, 680};
    constexpr Grid kSlots{0, 56, 120, 65, 70, 125, 250, 500};
    constexpr Grid kLostRelics{8, 86, 120, 95, 100, 175, 250, 500}, kRelics{18, 86, 145, 95, 110, 195, 310, 620};

    Cursor cursor;
    width = 0;
    // The order of these calls is the order on the screen, from top to bottom; a section without
    // active objects returns early and takes no room.
    PlaceResources({label_bad_Fatigue, label_bad_Potion, label_bad_Powder, label_bad_Gold}, cursor);
    PlaceGrid(Shown(UnitInfo_veryBadList), kLeavers, cursor);
    PlaceGrid(Shown(UnitInfo_BadList), kSoldiers, cursor);
    PlaceGrid(Shown(BattleSlotInfo_BadList), kSlots, cursor);
    PlaceDetails(cursor);
    PlaceGrid(Shown(relic_BadList), kLostRelics, cursor);
    PlaceText(*label_bad_Others, 13, 20, 40, cursor);

    PlaceResources({label_good_Fatigue, label_good_Potion, label_good_Powder, label_good_Gold}, cursor);
    PlaceGrid(Shown(UnitInfo_veryGoodList), kSoldiers, cursor);
    PlaceGrid(Shown(UnitInfo_GoodList), kSoldiers, cursor);
    PlaceGrid(Shown(BattleSlotInfo_GoodList), kSlots, cursor);
    PlaceGrid(Shown(relic_GoodList), kRelics, cursor);
    PlaceText(*label_good_Others, 13, 50, 40, cursor);
    PlaceText(*label_systemmsg, 0, 0, 20, cursor);

    sprite_BG->SetSize({std::trunc(width), std::trunc(cursor.height)});
    // The placing methods widen width as soon as they place something, so 0 means an empty panel.
    object->SetActive(width > 0);
}

void ResultAllGood::WidthCheck(float v) { width = std::max(width, v); }

// Side by side, the row in the middle.
void ResultAllGood::PlaceResources(const std::vector<Label*>& labels, Cursor& cursor)
{
    constexpr float kGap = 30;
    float whole = 0;
    // Measured first, because the start depends on the whole. Widths of 100 and 80 make 240 with
    // their gaps: the first label starts at -105, the second at 25, and the row ends at 105.
    for (const Label* label : labels)
        if (label->object->IsActiveSelf())
            whole += label->PrintedWidth() + kGap;
    if (whole == 0)
        return;
    float x = -(whole - kGap) / 2;
    for (Label* label : labels)
        if (label->object->IsActiveSelf())
        {
            label->object->SetLocalPosition({x, cursor.y - 13});
            x += label->PrintedWidth() + kGap;
        }
    WidthCheck(whole + kGap);
    cursor.y -= 58;
    cursor.height += 65;
}

void ResultAllGood::PlaceGrid(const std::vector<Object*>& rows, const Grid& grid, Cursor& cursor)
{
    const std::size_t count = rows.size();
    if (count == 0)
        return;
    const float first = cursor.y - grid.above, second = first - grid.step;
    for (std::size_t i = 0; i < count; ++i)
    {
        // Two rows stand one under the other, both in the middle. Of three, the first two share
        // the upper line and the third is alone below; four fill both lines.
        const bool isAlone = count <= 2 || (count == 3 && i == 2);
        const float side = i % 2 == 0 ? -grid.column : grid.column;
        rows[i]->SetLocalPosition({isAlone ? 0 : side, i < (count + 1) / 2 ? first : second});
    }
    WidthCheck(count > 2 ? grid.widthWide : grid.widthNarrow);
    cursor.height += count > 1 ? grid.heightTwo : grid.heightOne;
    // Three rows of kSoldiers from y = 0 have their lines at -1 and -57; the next section starts
    // from -122, and the height grows by 125.
    cursor.y = (count > 1 ? second : first) - grid.below;
}

// Each under the other. The icon and the name of the slot stand where its text has left room: the layout holds both in
// one object.
void ResultAllGood::PlaceDetails(Cursor& cursor)
{
    constexpr float kStep = 70, kBelow = 75, kMargin = 10;
    int count = 0;
    for (BattleSlotInfoAndAddText* row : BattleSlotInfo_BadDetailList)
    {
        if (!row->object->IsActiveSelf())
            continue;
        const float textWidth = row->label_AddText->PrintedWidth();
        row->object->SetLocalPosition({0, cursor.y - kStep * static_cast<float>(count++)});
        // Text centred on 0 begins at minus half its width; the icon and name move there, over the
        // spaces that AddBattleSlotBadDetail put in front.
        row->sprite->object->Parent()->SetLocalX(-textWidth / 2);
        WidthCheck(textWidth + 60);
    }
    if (count == 0)
        return;
    const float rows = kStep * static_cast<float>(count);
    // With two rows the second stands 70 below the first and 75 follow, so y falls by 145 while
    // the height grows by 150.
    cursor.y -= rows - kStep + kBelow;
    cursor.height += rows + kMargin;
}

void ResultAllGood::PlaceText(Label& label, float above, float below, float margins, Cursor& cursor)
{
    if (!label.object->IsActiveSelf())
        return;
    constexpr float kFrame = 14; // no line stands on it
    const Vec2 printed = label.PrintedSize();
    label.object->SetLocalPosition({0, cursor.y - above + label.FontSize() / 2});
    WidthCheck(printed.x + 60);
    cursor.y -= above + printed.y;
    // The ground must reach at least 14 past the last line. From y = -100, with above at 13 and 60
    // of text, y is now -173, so the height becomes 187 or more.
    cursor.height = std::max(cursor.height + printed.y + margins, kFrame - cursor.y);
    // Taken off after the height is settled: this gap just sets the next section apart.
    cursor.y -= below;
}

void ResultAllGood::Describe(TypeBuilder<ResultAllGood>& type)
{
    // A label or list added to the panel has to be named here, in Reset and in RefreshPos, to be
    // bound, emptied and placed.
    FIELDS(type, detailInfo, sprite_BG, label_bad_Fatigue, label_bad_Potion, label_bad_Powder, label_bad_Gold,
           label_good_Fatigue, label_good_Potion, label_good_Powder, label_good_Gold, label_bad_Others,
           label_good_Others, label_systemmsg, UnitInfo_veryBadList, UnitInfo_BadList, UnitInfo_veryGoodList,
           UnitInfo_GoodList, BattleSlotInfo_BadList, BattleSlotInfo_BadDetailList, BattleSlotInfo_GoodList,
           relic_BadList, relic_GoodList);
}
