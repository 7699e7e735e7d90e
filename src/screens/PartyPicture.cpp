/*
 * Dresses a set of ready figures as the soldiers of a party, those with militiaPos first and then
 * the rest. Both functions hide the figures, then fill them in order through ShowUnit; StandParty
 * also sets their x, while StandInACircle leaves the places alone and turns figures instead.
 * Soldiers beyond the number of figures are left out.
 */
#include "screens/PartyPicture.h"

#include "engine/core/Random.h"
#include "engine/draw/Figure.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"

// A soldier who stands in the other row than his kind is drawn as one of that row.
static void ShowUnit(Figure& figure, const PlayData_Unit& unit)
{
    const OriginalGameData_Unit& row = *unit.originalGameData;
    // A MILITIA soldier with militiaPos and another soldier without it are at home; in the two
    // mixed cases otherPositionUnitID picks the look.
    const bool isAtHome = unit.militiaPos == (row.type == eUnit_Type::MILITIA);
    const auto look = GameDataManager::Instance().GetMarchUnitAndEnemy(
        false, isAtHome ? unit.originalUnitDataID : row.otherPositionUnitID, true);
    // The figure stays hidden then, yet its place is used up, since the callers have already
    // counted it.
    if (!look)
        return;
    figure.SetAsset(unit.isUpgrade() && !look->spineName_Upgrade.empty() ? look->spineName_Upgrade : look->spineName);
    figure.SetSkin(look->skinName);
    figure.Play(look->idleAnimName, true);
    figure.SetSpeed(look->idleAnim_timeScale);
    figure.SetTrackTime(LookRandom().Float(0, figure.TrackLength())); // nobody breathes in step
    figure.SetFlipX(look->defaultFlip);
    figure.object->SetLocalScale({look->scale, look->scale, 1});
    figure.object->SetActive(true);
}

float StandParty(const std::vector<Figure*>& figures, const std::vector<std::shared_ptr<PlayData_Unit>>& party,
                 float step, float betweenRows)
{
    for (Figure* figure : figures)
        figure->object->SetActive(false);
    std::size_t count = 0;
    float last = 0;
    for (const bool inFrontRow : {true, false})
    {
        float gap = inFrontRow ? 0 : betweenRows;
        for (const auto& unit : party)
            if (unit->militiaPos == inFrontRow && count < figures.size())
            {
                // The gap is spent on the first soldier it applies to. With step 100, betweenRows
                // 40 and two soldiers in each row, the places are 0, -100, -240 and -340.
                last = count == 0 ? 0 : last - step - std::exchange(gap, 0);
                Figure& figure = *figures[count++];
                ShowUnit(figure, *unit);
                figure.object->SetLocalX(last);
            }
    }
    return last;
}

void StandInACircle(const std::vector<Figure*>& figures, const std::vector<std::shared_ptr<PlayData_Unit>>& party)
{
    for (Figure* figure : figures)
        figure->object->SetActive(false);
    std::size_t count = 0;
    for (const bool inFrontRow : {true, false})
        for (const auto& unit : party)
            if (unit->militiaPos == inFrontRow && count < figures.size())
            {
                Figure& figure = *figures[count++];
                ShowUnit(figure, *unit);
                // ShowUnit has just set the default flip, so repeated calls don't turn a figure
                // back and forth.
                if (figure.object->LocalPosition().x > 0)
                    figure.SetFlipX(!figure.FlipX());
            }
}
