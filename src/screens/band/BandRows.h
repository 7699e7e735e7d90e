#pragma once

#include <algorithm>
#include <memory>
#include <vector>

struct PlayData_Unit;

// The party in its two rows, as its soldiers stand now. A change goes to the run at once: the front row first, then
// the back row. Nobody joins or leaves by it.
class BandRows
{
public:
    using Row = std::vector<std::shared_ptr<PlayData_Unit>>;
    static constexpr std::size_t kSeats = 4; // of each row

    BandRows(); // of the run
    Row front, back;

    bool Exchange(int uniqueID, int otherID); // two change places; false if one has left meanwhile
    bool StepAcross(int uniqueID);            // to the end of the other row; false if that is full

private:
    struct Place
    {
        Row* row = nullptr;
        std::size_t seat = 0;
    };
    Place Find(int uniqueID);
    void Write() const;
};

// Shows a row's soldiers on the screen's seats, as far as these go, and hides the rest. Gives how many are taken.
template <class Seat>
std::size_t Fill(const std::vector<Seat*>& seats, const BandRows::Row& row)
{
    const std::size_t count = std::min(seats.size(), row.size());
    for (std::size_t i = 0; i < seats.size(); ++i)
        if (i < count)
            seats[i]->Show(row[i]);
        else
            seats[i]->object->SetActive(false);
    return count;
}
