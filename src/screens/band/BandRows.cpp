#include "screens/band/BandRows.h"

#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

BandRows::BandRows()
{
    for (const auto& unit : Run().unitList)
        (unit->militiaPos ? front : back).push_back(unit);
}

BandRows::Place BandRows::Find(int uniqueID)
{
    for (Row* row : {&front, &back})
        for (std::size_t i = 0; i < row->size(); ++i)
            if ((*row)[i]->uniqueID == uniqueID)
                return {row, i};
    return {};
}

bool BandRows::Exchange(int uniqueID, int otherID)
{
    const Place one = Find(uniqueID), other = Find(otherID);
    if (!one.row || !other.row)
        return false;
    std::swap((*one.row)[one.seat], (*other.row)[other.seat]);
    Write();
    return true;
}

bool BandRows::StepAcross(int uniqueID)
{
    const Place from = Find(uniqueID);
    if (!from.row)
        return false;
    Row& to = from.row == &front ? back : front;
    if (to.size() >= kSeats)
        return false;
    to.push_back((*from.row)[from.seat]);
    from.row->erase(from.row->begin() + static_cast<std::ptrdiff_t>(from.seat));
    Write();
    return true;
}

void BandRows::Write() const
{
    Run().unitList.clear();
    for (const Row* row : {&front, &back})
        for (const auto& unit : *row)
        {
            unit->militiaPos = row == &front;
            Run().unitList.push_back(unit);
        }
}
