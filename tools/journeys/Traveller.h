#pragma once

#include <string>

class PlayData_SiteInArea;

// Who leads a journey in the player's place, through the same windows and orders.
class Traveller
{
public:
    enum class Kind { Random, Careful, Greedy };
    explicit Traveller(Kind kind) : kind(kind) {}

    void Act(); // answers what is open, or gives the next order

private:
    bool AnswerWindows();
    void BuyUpgrades();
    void ChooseInStory() const;
    void CareForParty();
    bool VisitPlace();
    PlayData_SiteInArea* ChooseWay() const;

    Kind kind;
    int visitedAt = -1; // the place whose buttons were pressed
    int button = 0;     // the last one there
};
