#include "screens/march/MarchSeats.h"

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
