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

// The grid
static constexpr int kColumns = 5;
static constexpr float kCell = 115;
static constexpr float kMargins = 315; // of the ground, around a grid of one row

static int RowsOf(int count) { return std::max((count + kColumns - 1) / kColumns, 1); }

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
        if (held && count < static_cast<int>(list.size()))
            list[static_cast<std::size_t>(count++)]->Show(*held);
    }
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
static float FirstX(int count) { return -kCell * static_cast<float>(std::clamp(count, 1, kColumns) - 1) / 2; }

static void Place(const std::vector<UIRelicInfo*>& list, float firstX, float top)
{
    for (std::size_t i = 0; i < list.size(); ++i)
    {
        const auto column = static_cast<float>(i % kColumns), row = static_cast<float>(i / kColumns);
        Object& entry = *list[i]->object;
        entry.SetLocalPosition({firstX + kCell * column, top - kCell * row, entry.LocalPosition().z});
    }
}

void RelicManager::LayOutOne(const std::vector<UIRelicInfo*>& list, int count)
{
    const float more = kCell * static_cast<float>(RowsOf(count) - 1);
    const float top = (more - 25) / 2;
    PlaceGround(top + 100, more + kMargins);
    Place(list, FirstX(count), top);
}

void RelicManager::LayOutBoth(int countForRoad, int countForBattle)
{
    constexpr float kGap = 140; // between the rows on both sides of the line
    const int rows = RowsOf(countForRoad) + RowsOf(countForBattle);
    const float more = kCell * static_cast<float>(rows - 2) + kGap;
    const float top = (more - 25) / 2;
    const float topOfBattle = top - kCell * static_cast<float>(RowsOf(countForRoad) - 1) - kGap;
    PlaceGround(top + 100, more + kMargins);
    sprite_Line->object->SetLocalY(topOfBattle + 70);
    Place(uiRelic1List, FirstX(countForBattle >= kColumns ? kColumns : countForRoad), top);
    Place(uiRelic2List, FirstX(countForRoad >= kColumns ? kColumns : countForBattle), topOfBattle);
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
