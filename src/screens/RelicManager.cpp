/*
 * Shows the relics that the run holds in two lists and fits the window's ground around them.
 * Refresh hides the entries, fills them in the order of the game's table, picks one grid for both
 * lists and hands over to LayOutOne or LayOutBoth. These work out the top from the number of rows,
 * size the ground with PlaceGround and then place the entries. Marks of new relics last while the
 * window is open, as Hide clears them.
 */
#include "screens/RelicManager.h"

#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/RunData.h"
#include "screens/UIRelicInfo.h"

#include <algorithm>
#include <cmath>

static constexpr float kMargins = 315; // of the ground, around a grid of one row

// Rounds up, with one row at least: five columns give 1 row for 0 or 5 relics and 2 for 6.
int RelicManager::Grid::RowsOf(int count) const { return std::max((count + columns - 1) / columns, 1); }

// Many relics stand closer together, so that the window stays between the bars of the screen.
static RelicManager::Grid GridFor(int countForRoad, int countForBattle)
{
    constexpr RelicManager::Grid kWide{5, 115, 1}, kNarrow{6, 97, 0.85f};
    constexpr int kWideRows = 5;
    // An empty list still counts as a row. 12 and 10 relics take 3 + 2 rows and stay wide; 16 and
    // 10 take 4 + 2 and go narrow.
    return kWide.RowsOf(countForRoad) + kWide.RowsOf(countForBattle) <= kWideRows ? kWide : kNarrow;
}

void RelicManager::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}

void RelicManager::Show()
{
    object->SetActive(true);
    Refresh();
}

void RelicManager::Hide()
{
    if (const RunData* run = ReadRun())
        for (const auto& [id, relic] : run->relicDict)
            relic->newMark = false;
    object->SetActive(false);
}

bool RelicManager::OnBackKey()
{
    Hide();
    return true;
}

void RelicManager::Refresh()
{
    for (const auto* list : {&uiRelic1List, &uiRelic2List})
        for (UIRelicInfo* entry : *list)
            entry->object->SetActive(false);

    int countForRoad = 0, countForBattle = 0;
    for (const auto& row : GameDataManager::Instance().relicList)
    {
        const auto* held = ReadRun()->relicDict.Get(row->id);
        const std::vector<UIRelicInfo*>& list = row->inBattle ? uiRelic2List : uiRelic1List;
        int& count = row->inBattle ? countForBattle : countForRoad;
        // Relics beyond the entries of the layout are neither shown nor counted, so the rows fit
        // what is seen.
        if (held && count < static_cast<int>(list.size()))
            list[static_cast<std::size_t>(count++)]->Show(*held);
    }
    grid = GridFor(countForRoad, countForBattle);
    // False also when both counts are 0: the window then has its line and room for one empty row
    // on each side.
    const bool isOneList = (countForRoad > 0) != (countForBattle > 0);
    sprite_Line->object->SetActive(!isOneList);
    if (!isOneList)
        LayOutBoth(countForRoad, countForBattle);
    else if (countForRoad > 0)
        LayOutOne(uiRelic1List, countForRoad);
    else
        LayOutOne(uiRelic2List, countForBattle);
}

// ---- places ------------------------------------------------------------------------------------------------------

// Full rows start at the left; a single shorter one stands in the middle.
float RelicManager::Grid::FirstX(int count) const
{
    // Five columns of 115 start at -230, three relics at -115; 7 relics are clamped to 5 and start
    // at -230 too.
    return -cell * static_cast<float>(std::clamp(count, 1, columns) - 1) / 2;
}

void RelicManager::Grid::Place(const std::vector<UIRelicInfo*>& list, float firstX, float top) const
{
    for (int i = 0; i < static_cast<int>(list.size()); ++i)
    {
        const auto column = static_cast<float>(i % columns), row = static_cast<float>(i / columns);
        Object& entry = *list[static_cast<std::size_t>(i)]->object;
        entry.SetLocalPosition({firstX + cell * column, top - cell * row, entry.LocalPosition().z});
        entry.SetLocalScale({scale, scale, 1});
    }
}

void RelicManager::LayOutOne(const std::vector<UIRelicInfo*>& list, int count)
{
    const float more = grid.cell * static_cast<float>(grid.RowsOf(count) - 1);
    const float top = (more - 25) / 2;
    PlaceGround(top + 100, more + kMargins);
    grid.Place(list, grid.FirstX(count), top);
}

void RelicManager::LayOutBoth(int countForRoad, int countForBattle)
{
    constexpr float kGap = 140; // between the rows on both sides of the line
    const int rows = grid.RowsOf(countForRoad) + grid.RowsOf(countForBattle);
    // The first row on each side adds no cell, hence the 2. With 7 relics for the road and 3 for
    // battle in the wide grid, more is 255, top 115 and topOfBattle -140; the line lies at -70,
    // midway between the rows at 0 and -140.
    const float more = grid.cell * static_cast<float>(rows - 2) + kGap;
    const float top = (more - 25) / 2;
    const float topOfBattle = top - grid.cell * static_cast<float>(grid.RowsOf(countForRoad) - 1) - kGap;
    PlaceGround(top + 100, more + kMargins);
    sprite_Line->object->SetLocalY(topOfBattle + 70);
    // Once the other list fills a row, this one starts at the same left edge instead of standing
    // in the middle.
    grid.Place(uiRelic1List, grid.FirstX(countForBattle >= grid.columns ? grid.columns : countForRoad), top);
    grid.Place(uiRelic2List, grid.FirstX(countForRoad >= grid.columns ? grid.columns : countForBattle), topOfBattle);
}

void RelicManager::PlaceGround(float top, float height)
{
    sprite_BG->SetHeight(height);
    sprite_BG->object->SetLocalY(top);
    if (hint)
        hint->SetLocalY(76 - height);
}

void RelicManager::Describe(TypeBuilder<RelicManager>& type)
{
    FIELDS(type, sprite_BG, sprite_Line, hint, uiRelic1List, uiRelic2List);
    HANDLERS(type, Hide);
}
