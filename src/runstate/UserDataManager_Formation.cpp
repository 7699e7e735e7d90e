/*
 * Finds the place of a soldier in a formation given as a list of x and y values. GetPos picks the
 * list by unit type and GetPos_OtherUnit builds one from the caller's numbers; both leave the rest
 * to PlaceOf.
 */
#include "gamedata/Fighters.h"
#include "runstate/UserDataManager.h"

#include <algorithm>

std::vector<FormationPlace> FormationPlaces(const std::vector<int>& pairs)
{
    std::vector<FormationPlace> places;
    // A last number without a partner is dropped: 10, 20, 30 gives the one place (10, 20).
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2)
        places.push_back({pairs[i], pairs[i + 1]});
    return places;
}

// The soldiers whose places have the same x stand in one column, which is centred on 0.
static int CentredY(const std::vector<FormationPlace>& places, std::size_t count, FormationPlace place)
{
    // Only the first count places are measured, so a small group is centred by itself. In a column
    // with y 0, 40 and 100, the place at 40 moves to 40 + 50 - 100 = -10, and the ends to -50 and
    // 50.
    int lowest = place.y, highest = place.y;
    for (std::size_t i = 0; i < std::min(count, places.size()); ++i)
        if (places[i].x == place.x)
        {
            lowest = std::min(lowest, places[i].y);
            highest = std::max(highest, places[i].y);
        }
    return place.y + (highest - lowest) / 2 - highest;
}

static FormationPlace PlaceOf(const std::vector<FormationPlace>& places, int index, int count, bool centred)
{
    constexpr int kStepBack = 30; // for each soldier too many, who stand behind the last place
    if (places.empty())
        return {};
    int last = static_cast<int>(places.size()) - 1;
    FormationPlace place = places[static_cast<std::size_t>(std::clamp(index, 0, last))];
    if (centred)
        place.y = CentredY(places, static_cast<std::size_t>(std::max(count, 0)), place);
    // With three places, index 4 takes the third one and moves 2 * 30 = 60 back in x.
    place.x -= std::max(index - last, 0) * kStepBack;
    return place;
}

FormationPlace UserDataManager::GetPos(eUnit_Type type, int unitIndexCnt, int unitMaxCnt) const
{
    const std::vector<FormationPlace>& places = type == eUnit_Type::MILITIA  ? MilitiaPos
                                                : type == eUnit_Type::ARCHER ? ArcherPos
                                                                             : MagicianPos;
    return PlaceOf(places, unitIndexCnt, unitMaxCnt, true);
}

FormationPlace UserDataManager::GetPos_OtherUnit(int unitIndexCnt, int unitMaxCnt, const std::vector<int>& posList,
                                                 bool autoRange)
{
    return PlaceOf(FormationPlaces(posList), unitIndexCnt, unitMaxCnt, autoRange);
}
