#include "screens/march/MarchSeats.h"

#include "engine/core/Vector.h"

#include <algorithm>
#include <functional>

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

// How far behind the party a follower waits. Over the first of each kind hangs a card, which needs room: three swordmen
// go before the villagers, the others come after them.
static std::size_t PlaceOf(std::size_t follower, std::size_t swordmen, std::size_t people)
{
    constexpr std::size_t kBeforeVillagers = 3;
    if (swordmen == 0 || people == 0)
        return follower;
    if (follower >= swordmen)
        return follower - swordmen + kBeforeVillagers;
    return follower < kBeforeVillagers ? follower : follower + people;
}

// Who has fallen lies before the others, and needs more room than they: the first of several may lie further ahead.
static void LayApart(const std::vector<MarchGuest>& row, std::vector<MarchSeat>& seats, float leftEdge)
{
    constexpr float kLength = 100, kFarthestAhead = 40;
    std::vector<MarchSeat*> places;
    for (std::size_t i = 0; i < row.size(); ++i)
        if (row[i].hasFallen)
            places.push_back(&seats[i]);
    if (places.size() < 2)
        return;
    std::ranges::sort(places, std::greater(), &MarchSeat::x);
    const auto others = static_cast<float>(places.size() - 1);
    float& first = places.front()->x;
    first = std::max(first, std::min(leftEdge + kLength * others, kFarthestAhead));
    const float apart = std::min(kLength, (first - leftEdge) / others);
    for (std::size_t i = 1; i < places.size(); ++i)
        places[i]->x = std::min(places[i]->x, places[i - 1]->x - apart);
}

// Where one row has no room for the party, it stands in two, the second in the gaps of the first. Those who follow it
// then wait farther back: it steps forward until one sees somebody of each kind, and the others stay out of the
// picture.
std::vector<MarchSeat> SeatsInPicture(const std::vector<MarchGuest>& row, eArrivalPos pos, float ahead)
{
    constexpr float kLeftEdge = -315, kRightEdge = 360, kStep = 42, kFollowerStep = 30, kNextRank = 40,
                    kFollowerRank = 28;
    constexpr std::size_t kSeenFollowers = 2;
    const std::vector<float> usual = MarchSeats(row);
    if (usual.empty())
        return {};
    const auto arrivalOf = [&](eArrivalPos where, float lastSeat) {
        return std::min(ArrivalOffset(where, lastSeat), kRightEdge - ahead);
    };
    const float room =
        arrivalOf(pos == eArrivalPos::LEFTMOST2 ? eArrivalPos::LEFTMOST : pos, 2 * kLeftEdge) - kLeftEdge;
    const auto soldiers = static_cast<std::size_t>(std::ranges::count_if(row, &MarchGuest::isSoldier));
    const auto swordmen = static_cast<std::size_t>(std::ranges::count_if(row, &MarchGuest::isSwordman));
    const std::size_t half = (soldiers + 1) / 2, people = row.size() - soldiers - swordmen;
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
            seats.push_back({last - kFollowerStep * static_cast<float>(PlaceOf(i - soldiers, swordmen, people) + 1),
                             kFollowerRank});
    const std::size_t lastSeen =
        swordmen > 0 && people > 0 ? soldiers + swordmen : std::min(soldiers + kSeenFollowers, row.size()) - 1;
    float arrival = arrivalOf(pos, seats.back().x);
    if (pos != eArrivalPos::LEFTMOST2) // there it is still on its way
        arrival = std::max(arrival, kLeftEdge - seats[lastSeen].x);
    for (MarchSeat& seat : seats)
        seat.x += arrival;
    LayApart(row, seats, kLeftEdge);
    return seats;
}
