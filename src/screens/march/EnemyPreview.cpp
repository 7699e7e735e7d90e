#include "screens/march/EnemyPreview.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

using Values = OriginalGameData_PreviewSpawnTable;
using Row = TableRow<OriginalGameData_StageSpawnInfo>;

float ValueAt(const std::vector<float>& list, std::size_t column) { return column < list.size() ? list[column] : 0; }

// Who begin at the same x stand in a column.
int ColumnOf(const Row& row) { return static_cast<int>(row->x); }

struct Column
{
    int count = 0, shown = 0;
    int limit = 0; // one more than that is shown
    std::size_t index = 0;
    float offset = 0; // of its next figure
};
using ColumnsByX = std::map<int, Column>;

// Who begins farther away comes later, and isn't seen yet.
constexpr float kBeginTogether = 300;

int LimitOf(const Column& column, const Values& values)
{
    const float share = values.previewCountMul + ValueAt(values.group_previewCountMul, column.index);
    if (share == 1 || share <= 0)
        return column.count;
    return std::min(column.count, std::max(1, static_cast<int>(share * static_cast<float>(column.count))));
}

std::vector<PreviewedEnemy> ChooseEnemies(const std::vector<Row>& wave, const Values& values, ColumnsByX& columns)
{
    auto isSeen = [&](const Row& row) {
        return std::abs(row->x) <= kBeginTogether || values.preview_viewScreenOutEnemy;
    };
    for (const Row& row : wave)
        if (isSeen(row))
            ++columns[ColumnOf(row)].count;
    std::size_t index = 0;
    for (auto& [x, column] : columns)
    {
        column.index = index++;
        column.limit = LimitOf(column, values);
    }
    std::vector<PreviewedEnemy> chosen;
    for (const Row& row : wave)
        if (isSeen(row) && columns[ColumnOf(row)].shown <= columns[ColumnOf(row)].limit)
        {
            ++columns[ColumnOf(row)].shown;
            chosen.push_back({row, 0});
        }
    return chosen;
}

float BasePosition(eArrivalPos pos, const std::vector<PreviewedEnemy>& enemies)
{
    constexpr float kLeast = -280, kUsual = 150;
    if (pos == eArrivalPos::RIGHT)
        return 0;
    if (pos != eArrivalPos::CENTER)
        return kUsual;
    float first = 0;
    if (!enemies.empty())
        first = std::ranges::min(enemies, {}, [](const PreviewedEnemy& enemy) { return enemy.row->x; }).row->x;
    return std::min(0.5f * first, kLeast);
}

// Nobody hides behind another: from left to right each stands beside the one before, or a little closer. Where that
// leads out of the picture they come nearer to the band.
void StandApart(std::vector<PreviewedEnemy>& enemies)
{
    constexpr float kToTheEdge = 178, kNearer = 120, kClosest = 0.8f;
    std::vector<PreviewedEnemy*> row;
    for (PreviewedEnemy& enemy : enemies)
        row.push_back(&enemy);
    std::ranges::stable_sort(row, {}, [](const PreviewedEnemy* enemy) { return enemy->x; });
    const auto apart = [&](std::size_t i) {
        return HalfBreadth(row[i - 1]->row->enemyID) + HalfBreadth(row[i]->row->enemyID);
    };
    float breadth = 1;
    for (std::size_t i = 1; i < row.size(); ++i)
        breadth += apart(i);
    const float room = kToTheEdge - HalfBreadth(row.back()->row->enemyID);
    const float nearer = std::clamp(kClosest * breadth - room, 0.0f, kNearer);
    const float share = std::min((room + nearer) / breadth, 1.0f);
    for (PreviewedEnemy* enemy : row)
        enemy->x -= nearer;
    for (std::size_t i = 1; i < row.size(); ++i)
        row[i]->x = std::max(row[i]->x, row[i - 1]->x + share * apart(i));
}

} // namespace

float HalfBreadth(const std::string& enemyID)
{
    constexpr float kMan = 40, kSeen = 0.75f, kCrawler = 42; // who is smaller than a man is longer than high
    const auto row = GameDataManager::Instance().GetEnemyData(enemyID, false);
    const float size = row ? row->size : kMan;
    return size < kMan ? kCrawler : kSeen * size;
}

std::vector<PreviewedEnemy> LayOutEnemies(const std::vector<Row>& wave, const Values& values, const PreviewOrder& order)
{
    ColumnsByX columns;
    std::vector<PreviewedEnemy> enemies = ChooseEnemies(wave, values, columns);
    if (enemies.empty())
        return enemies;
    const float base = BasePosition(order.battlePos, enemies);
    auto stepIn = [&](const Column& column) {
        return values.previewAddXPerSameYUnit + ValueAt(values.group_previewAddXPerSameYUnit, column.index);
    };
    for (auto& [x, column] : columns)
        column.offset = -0.5f * static_cast<float>(column.shown) * values.previewAddXPerSameYUnit +
                        ValueAt(values.group_previewAddXPerSameYUnit, column.index) +
                        values.previewAddXPerSameYGroup * static_cast<float>(column.index);

    // Each goes by his place in the battle and in his column; then the first of all stands at the base.
    std::vector<float> places, firsts;
    for (const PreviewedEnemy& enemy : enemies)
    {
        Column& column = columns[ColumnOf(enemy.row)];
        const float place = enemy.row->x + column.offset;
        column.offset += stepIn(column);
        const float scale =
            order.mulPosX * (values.previewMulPosX + ValueAt(values.group_previewMulPosX, column.index));
        const float add = ValueAt(values.group_previewAddX, column.index);
        firsts.push_back(base + place * scale + add);
        places.push_back(values.preview_AutoStartX
                             ? values.previewAddX + 2 * base + (place + order.walk + order.addPosX) * scale + add
                             : base + (place + values.previewAddX + order.walk + order.addPosX) * scale + add);
    }
    const float first = values.preview_AutoStartX ? *std::ranges::min_element(firsts) : 0;
    for (std::size_t i = 0; i < enemies.size(); ++i)
        enemies[i].x = places[i] - first;
    StandApart(enemies);
    return enemies;
}
