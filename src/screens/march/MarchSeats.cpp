#include "screens/march/MarchSeats.h"

#include "engine/core/Vector.h"

#include <algorithm>

std::vector<float> MarchSeats(const std::vector<MarchGuest>& row)
{
    constexpr float kStep = 42, kBetweenRows = 36, kBeforeFollowers = 60;
    constexpr float kClosesFrom = 14, kClosedAfter = 13; // figures
    const float closed = std::clamp((static_cast<float>(row.size()) - kClosesFrom) / kClosedAfter, 0.0f, 1.0f);
    const float gap = 1 - 0.2f * closed, swordman = 1 - 0.4f * closed, other = 1 - 0.55f * closed;

    std::vector<float> seats;
    for (std::size_t i = 0; i < row.size(); ++i)
    {
        if (i == 0)
        {
            seats.push_back(0);
            continue;
        }
        const MarchGuest &guest = row[i], &before = row[i - 1];
        float x = seats.back();
        if (guest.isSoldier)
            x -= before.isSoldier && guest.inFront != before.inFront ? kBetweenRows * gap : 0;
        else if (guest.marchKey != before.marchKey)
            x -= (before.isSoldier ? kBeforeFollowers : kBetweenRows) * gap;
        seats.push_back(x - kStep * (guest.isSoldier ? 1 : guest.isSwordman ? swordman : other));
    }
    return seats;
}

float ArrivalOffset(eArrivalPos pos, float lastSeat)
{
    constexpr float kFarthest = 280;
    switch (pos)
    {
    case eArrivalPos::LEFTMOST2:
        return -300;
    case eArrivalPos::LEFT:
        return 0;
    case eArrivalPos::CENTER:
        return std::min(-0.5f * lastSeat, kFarthest);
    default:
        return -150;
    }
}

// Where one row has no room for the party, it stands in two, the second in the gaps of the first. Those who follow it
// then wait farther back: it steps forward until one sees that somebody does, and the others stay out of the picture.
std::vector<MarchSeat> SeatsInPicture(const std::vector<MarchGuest>& row, eArrivalPos pos)
{
    constexpr float kLeftEdge = -335, kStep = 44, kFollowerStep = 34, kNextRank = 40, kFollowerRank = 28;
    constexpr std::size_t kSeenFollowers = 2;
    const std::vector<float> usual = MarchSeats(row);
    if (usual.empty())
        return {};
    const float room =
        ArrivalOffset(pos == eArrivalPos::LEFTMOST2 ? eArrivalPos::LEFTMOST : pos, 2 * kLeftEdge) - kLeftEdge;
    const auto soldiers = static_cast<std::size_t>(std::ranges::count_if(row, &MarchGuest::isSoldier));
    const std::size_t half = (soldiers + 1) / 2;
    const float party = soldiers > 0 ? usual[soldiers - 1] : 0;
    const bool allFit = -usual.back() <= room, partyFits = -party <= room;
    const float last = partyFits ? party : -kStep / 2 * static_cast<float>(soldiers - 1);

    std::vector<MarchSeat> seats;
    for (std::size_t i = 0; i < row.size(); ++i)
        if (allFit || (partyFits && i < soldiers))
            seats.push_back({usual[i]});
        else if (i < half)
            seats.push_back({-kStep * static_cast<float>(i)});
        else if (i < soldiers)
            seats.push_back({-kStep * (static_cast<float>(i - half) + 0.5f), kNextRank});
        else
            seats.push_back({last - kFollowerStep * static_cast<float>(i - soldiers + 1), kFollowerRank});
    float arrival = ArrivalOffset(pos, seats.back().x);
    if (pos != eArrivalPos::LEFTMOST2) // there it is still on its way
        arrival = std::max(arrival, kLeftEdge - seats[std::min(soldiers + kSeenFollowers, row.size()) - 1].x);
    for (MarchSeat& seat : seats)
        seat.x += arrival;
    return seats;
}
